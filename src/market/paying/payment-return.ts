import { lookAtOrders } from '../../places/orders/my-orders';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { doneMoved, followDone } from '../checkout/checkout-done';
import { v42Ck } from '../checkout/checkout-view';
import { moneyOf } from '../orders/follow-orders';
import { openOrder } from '../orders/open-order';
import { orderSheet } from '../orders/order-sheet';
import { V42 } from '../state';
import type { Order } from '../types';
import { v30Poll } from './follow';
import { paidByCard } from './next-by-card';
import { inTurn, readTry, settled, type Try } from './try';

/** Coming back to a payment: from the page that took the card, or after the app was closed on the way. */

const LOOK = 800;

async function serverUp(): Promise<void> {
  while (!SV.on) await wait(LOOK);
}

/** The card page sends the guest back with the order in the address; a message or a note may lead to it as well. */
export async function cardReturn(code: string): Promise<void> {
  await serverUp();
  const order = await api<Order>('GET', `orders/${encodeURIComponent(code)}`).catch(() => undefined);
  if (!order) return openOrder(code);
  const { payment } = readTry();
  const done = V42.ck.done ?? inTurn(payment);
  if (done?.again?.codes.includes(code)) {
    V42.ck.done = done;
    v42Ck();
    return followDone(done);
  }
  const underWay = order.status === 'awaiting_payment' && payment?.codes.includes(code);
  if (order.status === 'failed')
    toast(html`The card payment did not go through — try again from My Zandrel`, 4000);
  // A shared link or a note may lead here as well.
  else if (paidByCard(order)) toast(html`✅ Card payment received — ${code}`, 4000);
  // Others may wait for the same card, and this one may have been ordered elsewhere a moment ago.
  await lookAtOrders();
  orderSheet(order, underWay ? payment?.answer : undefined);
}

/**
 * Shows the payment that is under way and follows it, also one that was open when the page was `left`. Who was not
 * asking for it and does something else by now is told of its end, and not led away.
 */
export async function followOn(asked = true, left?: Try['payment']): Promise<void> {
  await serverUp();
  const { payment = left } = readTry();
  if (!payment?.answer) return;
  const shows = asked || S.tab === 'ramani';
  if (payment.done) {
    if (shows) {
      // The money may have come while the app was closed.
      await lookAtOrders();
      doneMoved(payment.done);
      V42.ck.done = payment.done;
      v42Ck();
    }
    // Whoever has just opened the app has not asked for the next card page.
    void followDone(payment.done, asked);
    if (!asked && moneyOf(payment.codes) === 'failed') settled(payment.answer.code, true);
    return;
  }
  if (!shows || payment.codes.length > 1) {
    if (shows) void run(call('v42Trips', 0));
    return v30Poll(payment.answer.code ?? '', payment.codes);
  }
  const order = await api<Order>('GET', `orders/${payment.codes[0]}`).catch(() => undefined);
  if (order) orderSheet(order, payment.answer);
}
