/*
 * Shows a sheet of things already bought, where each row is a button that runs v5Re with the item,
 * quantity and option of that order. v5Again stops early while SV.on is false or needAccount says
 * no; otherwise the orders from readOrders go through bookedBefore, and an empty result gets a
 * line of its own.
 */
import { readOrders } from '../../places/orders/my-orders';
import { isBought } from '../../places/orders/states';
import { needAccount } from '../../server/account/need-account';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { dotted, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { xOffline } from '../../shell/toast';
import type { Order } from '../types';

/** What somebody has booked before, one tap from a new booking. */

const MOST = 10;

/** The latest order of each thing. */
const bookedBefore = (orders: readonly Order[]): Order[] => {
  const had = orders.filter(isBought);
  // An order stays only if it is the first with its item id: ids 7, 3, 7 leave 7 and 3. Cutting to
  // ten comes last, so repeats take no place. It keeps the latest only if the list comes newest
  // first.
  return had.filter(({ item }, i) => had.findIndex(one => one.item.id === item.id) === i).slice(0, MOST);
};

const row = ({ item, qty, amount, option }: Order): Html =>
  html`<button class="x-row" ${tap('v5Re', item.id, qty, option)}><span class="x-row-t"><b>${item.title}</b><small>${dotted(html`Last time ${qty}× · ${money(amount)}`, option)}</small></span><span class="link">Book</span></button>`;

export async function v5Again(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v5Again'))) return;
  await openPage(readOrders, before => {
    const orders = bookedBefore(before);
    return html`${sheetHead(html`↻ Book again`)}${
      orders.length
        ? html`<div class="x-card">${orders.map(row)}</div>`
        : empty(html`Your bookings will appear here.`)
    }`;
  });
}
