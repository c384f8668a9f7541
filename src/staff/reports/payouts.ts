/*
 * Draws two money sheets for the team and carries out what is tapped on the second. One lists
 * payments, bookings and payouts that do not fit together. The other lists what is due to each
 * payee, where a row with unchecked payout details can be confirmed and one button sends the
 * payouts. A confirmation and an answered run both open that second sheet again, so that it shows
 * what the server holds after them.
 */
import './payouts.css';
import type { Payout } from '../../business/types';
import { ORDER_TXT } from '../../places/orders/order-words';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { dial, sheetHead } from '../../shell/parts/parts';
import { money, money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { isOwn } from '../own';
import { list, row, rows } from './rows';
import type { MoneyMatching, PayoutDue, PayoutsSent } from './types';

/** Money and bookings that do not fit together, and the money that businesses are to get. */

export const v7Rec = (): Promise<void> =>
  openPage<MoneyMatching>(
    'team/reconcile',
    ({ money_not_matched, waiting_long, paid_no_receipt, payouts_failed }) =>
      html`${sheetHead(html`💳 Money matching (14 days)`, { back: tap('v7Panel') })}${list(
        html`Money received but not matched to a paid booking`,
        money_not_matched.map(({ receipt, amount, phone, at, booking, status }) =>
          row(receipt, money(amount), dotted(phone, moment(at), html`${booking} ${statusText(status)}`)),
        ),
        html`✓ Everything matches.`,
      )}${list(
        html`Waiting on M-Pesa for 30 min+`,
        waiting_long.map(({ code, phone, amount }) => row(open(code), money(amount), phone)),
        html`None.`,
      )}${list(
        html`Paid with no M-Pesa receipt`,
        paid_no_receipt.map(({ code, amount, mpesa_receipt }) =>
          row(open(code), html`${money(amount)} · ${mpesa_receipt ?? html`none`}`),
        ),
        html`None.`,
      )}${list(
        html`Payouts that failed`,
        payouts_failed.map(({ name, note, amount }) => row(name, money(amount), serverText(note))),
        html`None.`,
      )}`,
  );

/** A booking leads to its case file. */
const open = (code: string): Html => html`<button class="link" ${tap('v3Case', code)}>${code}</button>`;

/**
 * The cast holds only because `in` has been asked first. A status that is no key of ORDER_TXT goes
 * through serverText instead.
 */
const statusText = (status: string): Html =>
  status in ORDER_TXT ? label(ORDER_TXT[status as keyof typeof ORDER_TXT]) : html`${serverText(status)}`;

/**
 * The button to send needs one row that is both verified and above 0. A verified row with 0 and an
 * unchecked one with 500 together show no button.
 */
export const v7Pay = (): Promise<void> =>
  openPage<PayoutDue[]>(
    'admin/payouts/due',
    due =>
      html`${sheetHead(html`💸 Payouts due`, {
        sub: html`For bookings whose day has passed. Automatic payouts run weekly once M-Pesa B2C is approved and switched on in Settings.`,
        back: tap('v7Panel'),
      })}${rows(due.map(payout), html`Nothing due.`)}${
        due.some(({ verified, due }) => verified && due > 0) &&
        html`<button class="btn gold wide" ${tap('payoutsGo', self)}>Send all now</button>`
      }`,
  );

/**
 * The line to ask and confirm needs both an unchecked row and a `to`, since `to` is what the
 * confirmation sends. Without a number to call, the dial link is left out but the confirm button
 * can stay; where isOwn holds, that button is left out.
 */
const payout = (one: PayoutDue): Html => {
  const { name, verified, due, to, call: number, mark, by } = one;
  return row(
    name,
    due > 0 && money(due),
    html`${dotted(goesTo(one), !verified && html`⚠ payout details not checked`)}${
      !verified &&
      to !== undefined &&
      html`<span class="po-c" data-code="${to}">${number && html`<span>${html`Ask them on`} ${dial(`+${number}`, undefined, undefined, tap('beginWait', 'payouts', to))}</span>`}${
        by && html`<b>${html`${by} is at it`}</b>`
      }${
        isOwn(one) ||
        html`<button class="btn" ${tap('payoutConfirm', to, mark ?? '', self)}>They confirm it</button>`
      }</span>`
    }`,
  );
};

/** The number and the name that are read out on the phone. */
function goesTo({ details, phone }: PayoutDue): Part {
  const number = phone ? `+${phone}` : html`no number`;
  if (!details) return number;
  const { method = 'mpesa', till, paybill, account, bank = {}, name } = details;
  // All four lists are built before one is picked, so `bank` needs its default `{}`: details for a
  // till without a bank would otherwise throw at `bank.bank`. Details without a method count as
  // mpesa and show the phone number.
  const numbers: Record<NonNullable<Payout['method']>, Part[]> = {
    mpesa: [number],
    till: ['Till', till],
    paybill: ['Paybill', paybill, account],
    bank: [bank.bank, bank.branch, bank.account_no, bank.account_name],
  };
  // For the method paybill this joins the word Paybill, the paybill number, the account and the
  // name, in that order.
  return dotted(...numbers[method], name);
}

/** Somebody has called, and the money may go there. */
export async function payoutConfirm(to: string, mark: string, button: HTMLButtonElement): Promise<void> {
  // The mark goes back to the server as it came with the row, or as an empty string if the row had
  // none. If the request throws, neither the toast nor the new list follows.
  await sendOnce(button, async () => {
    await api('POST', 'admin/payouts/confirm', { to, mark });
    toast(html`Confirmed ✓`);
    await v7Pay();
  });
}

/** Sends all payouts at the second tap. When the answer is lost, the next tap asks for the same run again. */
export async function payoutsGo(button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const answer = await oneTap<PayoutsSent>('admin/payouts/run', {});
    // Without an answer there is nothing to report, so the list stays as it is and no sum is
    // shown.
    if (!answer) return;
    await v7Pay();
    toast(html`Sent ${answer.sent} payouts, ${money0(answer.kes)}`, 5000);
  });
}
