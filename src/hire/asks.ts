/*
 * Lets somebody who can be hired read the requests put to them and answer with a price and a time,
 * or turn one down. k26Asks opens the sheet with grey placeholder lines, and list then fills the
 * #hireA box from the server. Each request becomes a card, and answer picks the lower part of that
 * card by how far the request has come. Both ways of replying end in list again, so the sheet
 * shows what the server now holds and not a change made locally.
 */
import './hire.css';
import { words } from '../places/orders/took-place-shown';
import { api } from '../server/requests/api';
import { sendForm, sendOnce } from '../server/requests/send-form';
import { SV } from '../server/state';
import { dayWord } from '../shell/calendar/day-text';
import { dotted, type Html, html } from '../shell/markup';
import { call, on, self, tap } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { field, fieldError, typed } from '../shell/parts/form';
import { callButton, empty, notLoaded, peopleText, sheetHead } from '../shell/parts/parts';
import { greyLines } from '../shell/parts/skeleton';
import { openSheet } from '../shell/sheets/sheets';
import { money } from '../shell/text/money';
import { serverText } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { HireAsk, HireAsks } from './types';

/** What people and the office are asked for; they answer with a price and a time. */

const answerForm = ({ code, est, reply, hours }: HireAsk): Html =>
  html`<form novalidate ${on('submit', 'k26Answer', code, self)}><div class="hi-2">${field(
    'price',
    'price',
    'Price, KES',
    { value: String(reply?.kes ?? (est || '')), enter: 'next' },
  )}${field('text', 'time', 'When', { value: reply?.time ?? hours, placeholder: html`9:00`, more: html`maxlength="40"` })}</div><button class="btn gold wide">Answer</button></form>`;

const settled = (phone: string): Html =>
  html`<p class="good">Booked</p><div class="x-buttons">${callButton(phone, html`Call ${phone}`)}</div>`;

/**
 * The order of the tests matters. A request that is over shows only the words on how it stands,
 * with no form or button. With neither reply nor client_phone the form is open; with a reply alone
 * it is folded away for corrections; with client_phone the call button takes its place.
 */
function answer(ask: HireAsk): Html {
  const { reply, client_phone, over, took } = ask;
  const said = words({ code: ask.code, took, about: 'help', side: 'seller', again: call('k26Asks') });
  if (over) return said;
  const cannot = html`<button class="btn wide" ${tap('declineHireAsk', ask.code, self)}>I can’t come</button>`;
  if (!reply && !client_phone) return html`${answerForm(ask)}<div class="x-stack">${cannot}</div>`;
  // client_phone may be there without a reply, so the price line has a test of its own. The
  // refusing button gives way to the words as soon as took is set.
  return html`${reply && html`<p><b>${money(reply.kes)} · ${reply.time}</b></p>`}${
    client_phone
      ? settled(client_phone)
      : html`<p class="good">Answered. Waiting for the guest.</p><details><summary>Correct the answer</summary>${answerForm(ask)}</details>`
  }${took ? said : html`<div class="x-stack">${cannot}</div>`}`;
}

const card = (ask: HireAsk): Html => {
  const { service_name, task, who, date, days, hours, place, people, note } = ask;
  // The number of days is named from two on; a request for one day shows its date alone.
  return html`<li class="x-box"><h3>${serverText(service_name)}${who && html` · for ${who}`}</h3><p>${dotted(
    task && html`<b>${serverText(task)}</b>`,
    dayWord(date),
    days > 1 && html`${days} [day|days]`,
    hours,
    place,
    people && peopleText(people),
  )}</p>${note && html`<p class="x-aside">“${note}”</p>`}${answer(ask)}</li>`;
};

/** What guests ask of somebody who can be hired, to be answered. */
export async function k26Asks(): Promise<void> {
  openSheet(
    html`${sheetHead(html`Requests to answer`, {
      sub: html`Answer with your price and when you can come. The guest then books it or says no.`,
    })}<div id="hireA">${greyLines()}</div>`,
  );
  // The sheet must be open by now, because list draws into its #hireA box.
  await list();
}

/** Nobody is asked without a profile that the team has checked. */
const noProfile = (): Html =>
  html`<p>Guests ask people whose work profile is checked.</p><button class="btn" ${tap(
    call('closeSheet'),
    call('v328Work'),
  )}>My work profile</button>`;

/**
 * A failed read is drawn in the box and not thrown on. The senders below await this inside their
 * own sending step, so a list that cannot be refreshed does not count as an answer that was not
 * sent.
 */
async function list(): Promise<void> {
  try {
    const { asks, team } = await api<HireAsks>('GET', 'hire/asks');
    // The hint about a profile needs three things at once: no requests, no team flag in the
    // answer, and a user without a worker entry.
    draw(
      $('hireA'),
      asks.length
        ? html`<ul class="hi-l x-lines">${asks.map(card)}</ul>`
        : empty(html`No requests are waiting.`, !team && !SV.user?.worker && noProfile()),
    );
  } catch (error) {
    draw($('hireA'), notLoaded(error));
  }
}

export async function declineHireAsk(code: string, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    await api('POST', `hire/${code}/cannot`, {});
    toast(html`The guest is told`);
    await list();
  });
}

export async function k26Answer(code: string, form: HTMLFormElement): Promise<void> {
  // An empty field gives 0 and letters give NaN. Both are falsy, so the one test on price below
  // catches them, while "1500.00" passes as 1500.
  const price = Number(typed(form, 'price'));
  const time = typed(form, 'time');
  if (!price) return fieldError(form, 'price', 'Write your price in shillings');
  if (!time) return fieldError(form, 'time', 'Say when you can come');
  await sendForm(form, 'price', async () => {
    await api('POST', `hire/${code}/reply`, { price, time });
    toast(html`Sent to the guest`);
    await list();
  });
}
