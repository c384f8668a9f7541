/*
 * Lets a guest split an order with friends and sends the split to the server. An order that is
 * shared already goes straight to the view of who has paid; otherwise a form with two rows opens,
 * which can grow. Sending checks the rows and the time, makes the split, shows the links, and only
 * then sets the time to pay by, as that belongs to a split that exists.
 */
import type { Split } from './types';
import './split.css';
import { lookAtOrders, ordersWith } from '../../places/orders/my-orders';
import { isAbroad, isMpesa } from '../../server/account/mpesa-number';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { inTownTime } from '../../shell/calendar/clock-time';
import { fieldTime } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import type { Order } from '../types';
import { inTimeOrBack, splitUntil, usualEnd } from './pay-by';
import { SHARED, showShares } from './who-paid';

/** Friends share the cost of a booking: the guest names them, and each gets a link. */

/** One friend; who has a number gets the link by SMS. */
const v3PRow = (n: number): Html =>
  html`<div class="field sp-f"><input name="name${n}" aria-label="Friend's name" placeholder="Friend's name" maxlength="60" autocomplete="off" autocapitalize="words" enterkeyhint="next"><input name="phone${n}" type="tel" inputmode="tel" aria-label="Phone (07…)" placeholder="Phone (07…)" maxlength="20" autocomplete="off" enterkeyhint="next"></div>`;

/**
 * The place of a row in this list is also the number in its field names, and the sending relies on
 * that.
 */
const rows = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('.sp-f')];

/**
 * The count of rows is the next free number: after rows 0 and 1 comes 2. Taking a row out would
 * break this, as a number could then come twice.
 */
export function splitFriend(): void {
  const n = rows().length;
  insert(rows().at(-1)!, 'after', v3PRow(n)).querySelector('input')!.focus();
}

/** Shares the cost of an order that waits for its money; one that is shared already shows who has paid. */
export function v3Split(order: Order): void {
  const { code, amount, item, date_for } = order;
  // The order handed over may be older than the list of orders, so a split found in the list goes
  // first.
  const split = ordersWith([code])[0]?.split ?? order.split;
  if (split) return showShares({ ...order, ...ordersWith([code])[0], split });
  openSheet(
    html`${sheetHead(html`👥 Split — ${item.title}`, {
      sub: html`${money(amount)} shared equally between you and your friends. Each gets an SMS link to pay their share by M-Pesa. When everyone has paid, the booking is confirmed.`,
    })}<form novalidate ${on(
      'submit',
      'v3SplitGo',
      order,
      self,
    )}>${[0, 1].map(v3PRow)}<button type="button" class="link" ${tap('splitFriend')}>+ Add a friend</button><label class="field">Everyone pays by<input type="datetime-local" name="until" id="v321Pot" min="${fieldTime()}" value="${usualEnd(
      date_for,
    )}"></label><p class="mut sp-n">${inTimeOrBack()} ${inTownTime()}</p><button class="btn gold wide">Split and send links</button></form>`,
  );
}

export function v3SplitGo(order: Order, form: HTMLFormElement): Promise<void> | void {
  // Checked in order: names, numbers, then the time. The first fault stops the sending and is
  // shown at its own field.
  const friends = rows().map((_, n) => ({ name: typed(form, `name${n}`), phone: typed(form, `phone${n}`) }));
  // A number without a name is refused, because nameless rows are left out below and that friend
  // would be dropped unnoticed. A wholly empty row is fine.
  const nameless = friends.findIndex(({ name, phone }) => phone && !name);
  if (nameless >= 0) return fieldError(form, `name${nameless}`, 'What is your friend called?');
  const wrong = friends.findIndex(({ phone }) => phone && !isMpesa(phone) && !isAbroad(phone));
  if (wrong >= 0)
    return fieldError(form, `phone${wrong}`, 'Type a Kenyan phone number, or one with + and its country');
  // Both times are texts in town time that sort like the times themselves. An empty one passes,
  // and then no time is sent.
  const until = typed(form, 'until');
  if (until && until <= fieldTime())
    return fieldError(form, 'until', html`Pick a time that is still to come`);
  return sendForm(form, 'name0', async () => {
    const people = friends.filter(({ name }) => name);
    const split = await oneTap<Split>(`orders/${order.code}/split`, { people });
    if (!split) return;
    const when = people.some(({ phone }) => phone) ? 'sent' : 'made';
    // The sheet may have been closed while the answer was on its way; then a toast says it instead
    // of a new sheet opening.
    if (stillOpen(form)) showShares({ ...order, split }, when);
    else toast(SHARED[when]());
    if (until) await splitUntil(order.code, until);
    await lookAtOrders();
  });
}
