import { myOrders, ordersWith } from '../../places/orders/my-orders';
import { isUnderWay, unpaid } from '../../places/orders/states';
import { dotted, type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { isAhead } from '../orders/order-row';
import { V42 } from '../state';
import type { Order } from '../types';
import { paidSoFar } from './follow';
import { asksForMoney, toPay } from './to-pay';
import { canPay, paidBy } from './ways';

/** A card pays one booking at a time: from one that it has paid the way leads on to the others that wait for it. */

export const paidByCard = (order: Order): boolean => isUnderWay(order) && paidBy(order) === 'card';

/** What waits for friends, or was reserved to be paid later, is left alone. */
const waits = (order: Order): boolean =>
  unpaid(order) &&
  isAhead(order) &&
  !order.split &&
  !order.pay_by &&
  canPay('card', { delivery: order.brings !== undefined });

const withOthers = (order: Order): Order[] => [order, ...(myOrders() ?? []).filter(waits)];

/** The offer to pay the next one. */
export function nextByCard(order: Order): Html | false {
  if (!paidByCard(order) || !isAhead(order)) return false;
  const all = withOthers(order);
  const next = all.find(asksForMoney);
  return (
    next !== undefined &&
    html`<p>${paidSoFar(all.map(({ code }) => code))}</p><button class="btn gold wide" ${tap('payNext', order.code)}>${dotted(html`Pay ${money0(toPay(next))} by card`, next.item.title)}</button>`
  );
}

/** Goes on as a checkout does that has paid this one. */
export async function payNext(code: string): Promise<void> {
  const [order] = ordersWith([code]);
  if (!order) return;
  const { doneWith } = await import('../checkout/checkout');
  const payable = withOthers(order);
  const payment = { mode: 'card', message: '' };
  V42.ck.done = {
    ...doneWith({ payable, placed: [], lines: {}, refused: [], payment }, []),
    money: 'part',
    total: payable.reduce((sum, { amount }) => sum + amount, 0),
    again: { path: `orders/${code}/card`, body: {}, codes: payable.map(one => one.code) },
  };
  closeSheet();
  run([call('v42Ck'), call('ckCard')]);
}
