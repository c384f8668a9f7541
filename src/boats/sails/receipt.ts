/*
 * Makes the receipt for one sail out of the person's own seat list. After the account check
 * openPage asks me/sails, and the callback picks the seat by its token and lays it out as paper,
 * or says in one line that the sail is not in the list.
 */
import { paidRows, paper } from '../../market/orders/receipts';
import { needAccount } from '../../server/account/need-account';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { dotted, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { fact } from '../../shell/parts/parts';
import { serverText, wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23M } from './days';
import type { MySailSeat } from './types';

/** The receipt for seats on a sail. */
export async function seatReceipt(token: string): Promise<void> {
  if (!needAccount(call('seatReceipt', token))) return;
  await openPage<{ seats: MySailSeat[] }>('me/sails', ({ seats }) => {
    // The list may hold a token more than once. An entry without a refund wins wherever it stands;
    // a refunded one is used only when there is no other, so its receipt can still be opened.
    const seat =
      seats.find(one => one.token === token && !one.refund) ?? seats.find(one => one.token === token);
    if (!seat) return html`<p class="mut">This sail is no longer listed</p>`;
    const { title, captain = '', day, at, jetty, amount, receipt, payments, state } = seat;
    const when = dotted(nice(day), at, wholeText(jetty), seatsText(seat.seats, seat.care));
    return paper(
      wholeText(title),
      captain,
      html`<p>${when}</p>`,
      SV.user?.name && fact('Guest', SV.user.name),
      amount !== undefined && fact('Amount', k23M(amount)),
      ...(payments ? paidRows(payments) : [Boolean(receipt) && fact('M-Pesa', receipt!)]),
      fact('Ref', dotted(token, serverText(state))),
    );
  });
}
