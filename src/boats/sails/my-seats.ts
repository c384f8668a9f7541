/*
 * Shows a signed-in person the seats they hold on sails, with what can still be done about each.
 * k26Mine opens a sheet with grey lines, asks me/sails and then fills the same place with cards, a
 * hint when the list is empty, or the failure. A card takes its buttons from the state of its
 * seat, and the two exported button groups also serve the sheet of a single sail.
 */
import type { MySailSeat } from './types';
import './sails.css';
import { forecastLine } from '../../places/orders/boat-forecast';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText, wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23D, k23M, k23Nice } from './days';

/** The seats that somebody has paid, and what can be done about each. */

/** What somebody can do who has paid for a sail that does not go. */
export const seatOrMoney = (token: string): Html =>
  html`<div class="x-buttons"><button class="btn" ${tap('k26Others', token)}>Choose another sail</button><button class="btn" ${tap(
    'k26Back',
    token,
  )}>${label('Money back|button')}</button></div>`;

/** One of several falls ill: the others sail. */
export const giveUpSeats = (token: string, seats: number, amount?: number): Html =>
  html`${
    seats > 1 &&
    html`<button class="btn" ${tap('k26GiveUp', token, self, amount && Math.round(amount / seats), 1)}>Give up 1 seat</button>`
  }<button class="btn" ${tap('k26GiveUp', token, self, amount)}>${seats > 1 ? html`Give up my seats` : html`Give up my seat`}</button>`;

function buttons({ token, refund, can_give_up, paid, off, day, amount, seats }: MySailSeat): Html | false {
  // This has to come first: 'offer' is itself a refund value, so the next line would leave the
  // guest without the choice.
  if (refund === 'offer') return seatOrMoney(token);
  if (!paid || refund || off || day < k23D(0)) return false;
  // Two seats for KES 3,000 get a button for 1 seat that passes on 1,500 and one for both that
  // passes on 3,000. Without an amount, both pass on undefined.
  return html`<div class="x-buttons"><button class="btn" ${tap('k23Invite', token)}>Invite friends</button>${
    can_give_up && giveUpSeats(token, seats, amount)
  }</div>${!can_give_up && day === k23D(0) && html`<small>Seats for today can no longer be given up.</small>`}`;
}

function card(seat: MySailSeat): Html {
  const { token, title, at, day, jetty, seats, care, amount, state, why, paid, refund, off, forecast } = seat;
  const reason = why && `: ${serverText(why).toLowerCase()}`;
  const what = html`<b class="${off && 'bad'}">${wholeText(title)} · ${at}</b><small>${k23Nice(day)} · ${wholeText(jetty)} · ${seatsText(
    seats,
    care,
  )}${amount !== undefined && html` · ${k23M(amount)}`}</small><small class="${paid && !refund && 'good'}">${serverText(
    state,
  )}${reason}</small>${forecast && html`<small>${forecastLine(forecast)}</small>`}`;
  // A sail that is called off is plain text and does not open from here; it still gets its buttons
  // while refund is 'offer'.
  return html`<li class="x-box sm">${off ? what : html`<button class="sm-t" ${tap('k23Open', token)}>${what}</button>`}${buttons(
    seat,
  )}</li>`;
}

const none = (): Html =>
  empty(
    html`You have no sail seats yet. Book one from Boats, then pay in your cart.`,
    html`<button class="btn gold" ${tap('xBoats')}>Boats</button>`,
  );

/** The person's own seats on sails. */
export async function k26Mine(): Promise<void> {
  if (!needAccount(call('k26Mine'))) return;
  // The sheet opens before the request, so that #k26m is there for the answer or the failure to be
  // drawn into.
  openSheet(html`${sheetHead(html`My sail seats`)}<div id="k26m">${greyLines()}</div>`);
  try {
    const { seats } = await api<{ seats: MySailSeat[] }>('GET', 'me/sails');
    draw($('k26m'), seats.length ? html`<ul class="sms">${seats.map(card)}</ul>` : none());
  } catch (error) {
    draw($('k26m'), notLoaded(error));
  }
}
