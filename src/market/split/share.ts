/*
 * Shows one share of a split booking in a sheet, takes its M-Pesa payment and keeps the sheet up
 * to date. Each drawing turns the view just read from the server into either a form to pay or an
 * ending. Opening starts a loop that looks for the friends' payments, while paying follows the
 * money to its end. Both run beside whatever else is done, so after a wait they check that the
 * sheet still shows this share. What was said of a payment is kept with the sheet's element, so
 * the loop can draw it again.
 */
import type { ShareView } from './types';
import '../../shell/parts/steps.css';
import './split.css';
import { backText } from '../../places/orders/gives-back';
import { lookAtOrders } from '../../places/orders/my-orders';
import { type Terms, termsOfShare } from '../../places/orders/terms';
import { shareLink } from '../../places/sharing/links';
import { isMpesa, NO_MPESA, ownNumber } from '../../server/account/mpesa-number';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { wait } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { fact, facts, sheetHead, tag, tags } from '../../shell/parts/parts';
import { isOpen } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { ruleLine } from '../offers/rules';
import { mpesaOnly } from '../paying/mpesa-only';
import { tripsMoved } from '../trips/other-trips';
import type { Payment } from '../types';
import { inTimeOrBack } from './pay-by';
import { unsureFor } from './unsure';

/** One friend's share of a booking, for whoever has its link; nobody has to sign in. */

const PAID = (): Html => html`✅ Your share is paid. Asante!`;

/**
 * A status that has no entry here gets the form to pay, so a new ending needs its own line.
 */
const ENDS: Partial<Record<string, (view: ShareView) => Html>> = {
  paid: PAID,
  back: ({ returned, due_back }) =>
    html`${html`This booking was cancelled.`} ${
      returned
        ? mixedText(backText({ refunded: returned, due_back: due_back ? returned : 0 }))
        : html`By its rule nothing of it is paid back.`
    }`,
  closed: ({ sure }) =>
    sure
      ? html`This share is paid for you.`
      : html`${html`This booking was cancelled.`} ${html`Nobody has to pay this share any more.`}`,
};

/** What is said over the form, and whether the money is being asked for just now. */
interface Said {
  text: Html;
  /**
   * Turns the gold button into a plain one that sends the request again. It also keeps the text
   * out of an ending, where "Check your phone" would no longer fit.
   */
  asked?: boolean;
}

/**
 * The terms of the view drawn here are tied to the submit, so the payment carries the terms that
 * stood on the sheet when it was tapped.
 */
function payForm(token: string, view: ShareView, phone: string, said?: Said): Html {
  const { what, time, name, share, until, cancel_rule: rule, date_for } = view;
  // By its link the team finds the booking.
  const about = joined(what, nice(date_for), time, name, money0(share), shareLink('split', token));
  return html`${said?.text}${mpesaOnly(about)}<form novalidate ${on('submit', 'v3SplitPay', token, termsOfShare(view), self)}>${field('phone', 'phone', html`M-Pesa number`, { value: phone })}${
    said?.asked
      ? html`<button class="btn wide">Send M-Pesa request</button>`
      : html`<button class="btn gold wide">${html`Pay ${money(share)} with M-Pesa`}</button>`
  }</form><p class="mut sp-n">${html`Everyone pays by ${byWhen(until)}`}. ${inTimeOrBack()}</p>${rule && html`<p class="mut sp-n">${ruleLine({ rule }, date_for)}</p>`}`;
}

function content(token: string, view: ShareView, phone = ownNumber(), said?: Said): Html {
  const { what, date_for, time, area, name, share, people, status, sure } = view;
  const end = ENDS[status];
  // "closed" has two meanings: with sure the booking takes place and the friends stay listed,
  // without it the booking is off. Then the tags go, as "…" before a name would look like a share
  // still awaited.
  const isOff = !sure && (status === 'back' || status === 'closed');
  return html`${sheetHead(html`👥 ${what}`, { sub: dotted(nice(date_for), time, area, html`share for ${name}`) })}${facts(
    fact('Your share', money(share)),
  )}${!isOff && tags(...people.map(one => (one.paid ? tag(html`✓ ${one.name}`, 'good') : tag(html`… ${one.name}`))))}${
    end ? ended(view, end(view), said) : payForm(token, view, phone, said)
  }`;
}

/** Whoever has paid a second time reads here that this money went back. */
const ended = (view: ShareView, end: Html, said?: Said): Html =>
  html`<p role="status"><b>${end}</b></p>${!said?.asked && said?.text}${stands(view)}`;

/** Whether they are expected. */
function stands({ status, people, unsure, sure, booked }: ShareView): Html | false {
  // Comes before sure, so a booking in doubt is never called confirmed here.
  if (unsure) return html`<p role="status"><b>${unsureFor(people[0]?.name ?? '', unsure)}</b></p>`;
  if (!sure)
    return status === 'paid' && html`<p class="mut">The booking is confirmed when everyone has paid.</p>`;
  return html`<p role="status">Everyone has paid: the booking is confirmed.</p>${
    booked &&
    html`<div class="x-stack"><button class="btn gold wide" ${tap('openBooked', booked)}>Where to be, and whom to call</button></div>`
  }`;
}

const read = (token: string): Promise<ShareView> =>
  api<ShareView>('GET', `split/${encodeURIComponent(token)}`, undefined, inTime());

export async function v3SplitOpen(token: string): Promise<void> {
  if (!SV.on) return void xOffline();
  await openPage(
    () => read(token),
    view => html`<div id="splitP" data-token="${token}">${content(token, view)}</div>`,
  );
  // Not awaited, because the loop may last as long as the sheet is open.
  void followFriends(token);
}

/**
 * The token is compared too, since the sheet may meanwhile show the share of another link.
 */
const placeOf = (token: string): HTMLElement | false => {
  const place = $('splitP');
  return isOpen('sheet') && place?.dataset.token === token && place;
};

/** What an open share says of the payment: it stays while the friends follow. */
const saidOn = new WeakMap<Element, Said>();

/** Draws the share as it stands now, where it is still looked at. */
async function redraw(token: string, phone: string, said?: Said): Promise<void> {
  // A failed read leaves standing what is drawn. The place is looked up after the read, as the
  // sheet can be closed while the answer is on its way.
  const view = await read(token).catch(() => undefined);
  const place = placeOf(token);
  if (!view || !place) return;
  // A redraw without words also forgets the old ones, or the loop would bring them back at its
  // next look.
  if (said) saidOn.set(place, said);
  else saidOn.delete(place);
  draw(place, content(token, view, phone, said));
}

/** Between two looks at who else has paid, and then at whether it still takes place, ms. */
const LOOK = 5000;
const LOOK_LATER = 30_000;

/** Whoever has paid sees the others follow, and whether the booking is called off, until the sheet is closed. */
async function followFriends(token: string): Promise<void> {
  // The element is kept and compared, not just the token: a loop ends once its own element is
  // gone, even if the same share is opened again with a loop of its own.
  const place = placeOf(token);
  let pause = LOOK;
  while (place && placeOf(token) === place) {
    await wait(pause);
    // A form on the sheet is left alone, or the number being typed would be drawn over. So the
    // looks at the server begin once the form has given way to an ending.
    if (document.hidden || place.querySelector('form, [role=alert]')) continue;
    const view = await read(token).catch(() => undefined);
    if (!view || placeOf(token) !== place) continue;
    draw(place, content(token, view, undefined, saidOn.get(place)));
    // Any other status is drawn once more and ends the loop. A paid share goes on, because its
    // booking can still be called off; once it is sure, 30 seconds between looks are enough.
    if (view.status !== 'paid') return;
    if (view.sure) pause = LOOK_LATER;
  }
}

export function v3SplitPay(token: string, pays: Terms, form: HTMLFormElement): Promise<void> | void {
  const phone = typed(form, 'phone');
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  return sendForm(form, 'phone', async () => {
    // The redraw handed over here shows the share as it now stands, with the typed number kept.
    // Without a payment there is nothing to follow.
    const payment = await orNewPrice(
      oneTap<Payment>(`split/${encodeURIComponent(token)}/pay`, { phone }, { what: html`Your share`, pays }),
      () => redraw(token, phone),
    );
    if (!payment) return;
    const message = html`${serverText(payment.message)}`;
    // In this mode no request to a phone is followed: the lists are refreshed and the share is
    // read again at once.
    if (payment.mode === 'mock') {
      toast(message, 4000);
      void lookAtOrders();
      tripsMoved();
      return redraw(token, phone);
    }
    const text = html`<div class="ck-e" role="status"><b>📲 Check your phone</b><p>${message}</p></div>`;
    // The message is drawn first, so that what the end of the payment draws comes after it.
    // Following is not awaited, and the form's sending ends here.
    await redraw(token, phone, { text, asked: true });
    void toItsEnd(token, payment, phone);
  });
}

/** Whoever does something else by then is not led away. */
const toItsEnd = (token: string, { code }: Payment, phone: string): Promise<unknown> =>
  followMoney(code || (async () => (await read(token)).status === 'paid' && 'paid'), {
    paid: PAID,
    // Orders and trips are refreshed even if the sheet is gone. False tells the caller that
    // nothing was shown here; true, that the share was redrawn, with the reason if there is one.
    async shows(_, why) {
      void lookAtOrders();
      tripsMoved();
      if (!placeOf(token)) return false;
      await redraw(token, phone, why && { text: html`<p class="ck-e" role="status">${why}</p>` });
      return true;
    },
  });
