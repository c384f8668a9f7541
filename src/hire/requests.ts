/*
 * Shows the signed-in guest's requests for help in a sheet and sends what they decide about them.
 * k26Reqs opens the sheet, list fills `#hireR` from the server, and card builds each entry from
 * small parts that give nothing when they do not apply. Booking, refusing and cancelling go
 * through change, which posts and then calls list again; hireWhere does likewise through its form.
 * No copy of the requests is kept here, so the server's latest answer decides which buttons
 * appear.
 */
import './hire.css';
import { tripsMoved } from '../market/trips/other-trips';
import { readOrders } from '../places/orders/my-orders';
import { words } from '../places/orders/took-place-shown';
import { stayOn } from '../places/the-stay';
import { needAccount } from '../server/account/need-account';
import { api } from '../server/requests/api';
import { sendForm, sendOnce } from '../server/requests/send-form';
import { dayWord } from '../shell/calendar/day-text';
import { dotted, type Html, html } from '../shell/markup';
import { call, on, self, tap } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { field, fieldError, typed } from '../shell/parts/form';
import { callButton, notLoaded, sheetHead } from '../shell/parts/parts';
import { greyLines } from '../shell/parts/skeleton';
import { isOpen, openSheet } from '../shell/sheets/sheets';
import { money } from '../shell/text/money';
import { mixedText, serverText } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { MyHireRequest } from './types';

/** What the signed-in guest has asked for, and the answers that came. */

const first = (name: string): string => name.split(' ')[0]!;

/**
 * A single day goes unsaid: 1 gives false, 3 gives a text with the number.
 */
const daysText = (days: number): Html | false => days > 1 && html`${days} [day|days]`;

function reply({ reply: answer }: MyHireRequest): Html | null {
  return (
    answer &&
    html`<blockquote class="x-aside hi-a"><b>${money(answer.kes)}</b> <span>${dotted(answer.time, answer.note)}</span><small>${answer.by}</small></blockquote>`
  );
}

/**
 * The two cases exclude each other. An answer that can be booked gets its price and a refusal; a
 * request still new or matched without an answer can be taken back; otherwise there are no
 * buttons. The arguments for k26ReqBook follow its parameters, with `self` third for the button
 * and the optional time last.
 */
function choice({ code, can_book, reply: answer, status }: MyHireRequest): Html | false {
  if (can_book && answer)
    return html`<div class="x-buttons"><button class="btn gold" ${tap('k26ReqBook', code, answer.kes, self, answer.time)}>Book · ${money(
      answer.kes,
    )}</button><button class="btn" ${tap(
      'k26ReqNo',
      code,
      self,
    )}>No thanks</button></div><small>You pay the provider when the work is done, as agreed.</small>`;
  return (
    ['new', 'matched'].includes(status) &&
    !answer &&
    html`<div class="x-buttons"><button class="btn" ${tap('k26ReqNo', code, self)}>Take it back</button></div>`
  );
}

/**
 * Everything here hangs on the phone number: without one there is no WhatsApp or Cancel button
 * either. Both numbers are stripped to digits, so “+12 345-678” becomes “12345678”; the call
 * button gets the plus back, while the WhatsApp link takes digits alone.
 */
const numbers = ({ code, phone, whatsapp, who, status }: MyHireRequest): Html | false =>
  !!phone &&
  html`<div class="x-buttons">${callButton(`+${phone.replace(/\D/g, '')}`, html`Call ${first(who ?? '')}`)}${
    whatsapp &&
    html`<button class="btn" ${tap('openExt', `https://wa.me/${whatsapp.replace(/\D/g, '')}`)}>WhatsApp</button>`
  }${status === 'confirmed' && html`<button class="btn" ${tap('k26ReqCancel', code, self)}>Cancel</button>`}</div>`;

/** Their house is off; the one that is booked for that day stands there already. */
const where = ({ code, date, asks_where }: MyHireRequest): Html | undefined =>
  asks_where &&
  html`<form novalidate ${on('submit', 'hireWhere', code, self)}>${field(
    'text',
    'place',
    'Where should they come now?',
    {
      value: stayOn(date)?.name,
      placeholder: 'Your house, villa or hotel',
      more: html`autocomplete="street-address" maxlength="120"`,
    },
  )}<button class="btn gold wide">Save</button></form>`;

export function hireWhere(code: string, form: HTMLFormElement): Promise<void> | void {
  const place = typed(form, 'place');
  // An empty place is reported at the field and nothing is sent, which is why the return type
  // allows void beside the promise.
  if (!place) return fieldError(form, 'place', 'Say where to come');
  return sendForm(form, 'place', async () => {
    await api('POST', `hire/${code}/where`, { place });
    toast(html`Saved`);
    await list();
  });
}

const card = (request: MyHireRequest): Html => {
  const {
    code,
    service_name,
    task,
    who,
    date,
    days,
    place,
    status,
    state,
    hq_note,
    reviewed,
    let_down,
    took,
  } = request;
  // The rating button needs a request that is done or let_down, a name, no review yet and no
  // `took.says`. The operation handed to `words` leads back to k26Reqs, which just reads the list
  // again while this sheet is open.
  return html`<li class="x-box"><h3>${dotted(serverText(service_name), who)}</h3><p>${dotted(task && serverText(task), dayWord(date), daysText(days), place)}</p><p><b class="${
    status === 'confirmed' && 'good'
  }">${serverText(state)}</b></p>${where(request)}${reply(request)}${choice(request)}${
    hq_note && html`<p>Team: ${mixedText(hq_note)}</p>`
  }${numbers(request)}${
    (status === 'done' || let_down) &&
    who &&
    !reviewed &&
    !took?.says &&
    html`<div class="x-buttons"><button class="btn" ${tap('v329Rate', code, who)}>Rate ${first(who)}</button></div>`
  }${words({ code, took, about: 'help', side: 'guest', again: call('k26Reqs') })}</li>`;
};

const none = (): Html =>
  html`<p class="xt-empty">You have not asked for anything yet. On Services, choose what you need done, then “Request this”.</p><button class="btn gold wide" ${tap('hireOpen')}>Hire local help</button>`;

/** What the person has asked others to do for them. */
export async function k26Reqs(): Promise<void> {
  if (!needAccount(call('k26Reqs'))) return;
  // What has changed meanwhile changes in the list, and the list stays where it is.
  if (isOpen('sheet') && $('hireR')) return list();
  // The sheet must stand before list runs, because list draws into the `#hireR` that is created
  // here.
  openSheet(
    html`${sheetHead(html`My service requests`, {
      sub: html`When the person you asked answers with a price and a time, you book it here or say no.`,
    })}<div id="hireR">${greyLines()}</div>`,
  );
  await list();
}

export const hireMine = k26Reqs;

/** Reads the open list again, where it is. */
export async function list(): Promise<void> {
  try {
    const { requests } = await api<{ requests: MyHireRequest[] }>('GET', 'me/requests');
    // The house that is off must not stand there again.
    if (requests.some(({ asks_where }) => asks_where)) await readOrders();
    draw($('hireR'), requests.length ? html`<ul class="hi-l x-lines">${requests.map(card)}</ul>` : none());
  } catch (error) {
    // The failure is drawn and not thrown, so a booking that went through does not reach sendOnce
    // as an error merely because the list could not be read.
    draw($('hireR'), notLoaded(error));
  }
}

const change = (
  button: HTMLButtonElement,
  code: string,
  what: 'book' | 'no' | 'cancel',
  done?: Html,
  body = {},
): Promise<boolean> =>
  sendOnce(button, async () => {
    // If the post throws, the steps below are skipped, so the toast and the new list follow only a
    // change that went through.
    await api('POST', `hire/${code}/${what}`, body);
    tripsMoved();
    if (done) toast(done);
    await list();
  });

/** Books for the price and the hour that are read; an answer that was corrected meanwhile is shown first. */
export async function k26ReqBook(
  code: string,
  price: number,
  button: HTMLButtonElement,
  time?: string,
): Promise<void> {
  // After a success change has already read the list; on false it is read here, so that the
  // current price and hour appear.
  if (!(await change(button, code, 'book', html`Booked. They are told.`, { price, time }))) await list();
}

export const k26ReqNo = (code: string, button: HTMLButtonElement): Promise<boolean> =>
  change(button, code, 'no');

export const k26ReqCancel = (code: string, button: HTMLButtonElement): Promise<boolean> =>
  change(button, code, 'cancel', html`Cancelled`);
