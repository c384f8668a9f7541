/*
 * Fills the srvOrders list in the bookings view and handles the buttons that hold a place or book
 * again. loadMyOrders first draws what is already known, then asks for the orders anew and puts a
 * notice there if they still cannot be had. ordersRedraw picks orders and bookings without an
 * order by the list's data-when, and hands byDay the card function, which takes its tools from
 * buttons. v3Hold runs the whole load again once a place is held.
 */
import { v344IsShop } from '../../places/catalogue/buying';
import { itemBySrv } from '../../places/catalogue/find';
import { v42Dated } from '../../places/categories/sections';
import { lookAtOrders, myOrders } from '../../places/orders/my-orders';
import { tabOf } from '../../places/orders/order-tabs';
import { inPlaceOfState, ORDER_TXT } from '../../places/orders/order-words';
import { isBought, unpaid } from '../../places/orders/states';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { byWhen } from '../../shell/calendar/deadline';
import { kq } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { money } from '../../shell/text/money';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { asksForMoney, paidShares } from '../paying/to-pay';
import { canPay } from '../paying/ways';
import { forWhom, V42 } from '../state';
import { byDay } from '../trips/by-day';
import { stillMissing } from '../trips/company';
import { checkInText } from '../trips/hours';
import { besidesOrders, someUnread, unreadOrders } from '../trips/other-trips';
import type { Order } from '../types';
import { followOrders } from './follow-orders';
import {
  bookedFor,
  isComing,
  ofOrder,
  orderRow,
  payAction,
  payByLine,
  payText,
  shareWithFriends,
  small,
} from './order-row';

/** The orders of the signed-in person, in the bookings view. */

function card(order: Order): Html {
  const { code, status, qty, amount, message, split, counts } = order;
  return orderRow(order, {
    open: tap('orderSheet', order),
    status: label(inPlaceOfState(order) ?? ORDER_TXT[status]),
    lines: [
      dotted(
        bookedFor(order),
        code,
        order.cat !== 'stay' && !order.fish && !counts && `${qty}×`,
        money(amount),
      ),
      checkInText(order),
      stillMissing(order),
      mixedText(message ?? ''),
      payByLine(order),
      split && unpaid(order) && html`👥 ${html`${paidShares(split)} of ${split.shares.length} have paid`}`,
    ],
    tools: buttons(order),
  });
}

/**
 * Pay later needs an awaiting_payment order that is not gone, has no pay_by yet and whose day
 * canPay accepts, so a place already held is not offered for holding again. The Pay button follows
 * asksForMoney instead, so either can appear without the other.
 */
function buttons(order: Order): Html {
  const { code, status, item, qty, date_for, provider, pay_by } = order;
  const waits = status === 'awaiting_payment' && !order.gone;
  return html`${
    asksForMoney(order) &&
    html`<button class="btn gold" ${ofOrder(code)} ${tap(payAction(order))}>${payText(order)}</button>`
  }${isComing(order) && small(order, 'Track', tap('trackOrder', code))}${shareWithFriends(order)}${waits && !pay_by && canPay('later', { day: date_for }) && small(order, html`📌 Pay later`, tap('v3Hold', code))}${
    (isBought(order) || order.gone) && small(order, '↻ Book again', tap('v5Re', item.id, qty, order.option))
  }${
    provider?.whatsapp &&
    small(
      order,
      html`${kq('chat', '💬')} WhatsApp`,
      tap('waTo', provider.whatsapp, `Hello, about my Marhalo Zandrel booking ${code}`),
    )
  }`;
}

/** Fills the list of orders where the bookings view has a place for it. */
export async function loadMyOrders(): Promise<void> {
  if (!$('srvOrders') || !SV.user) return;
  forWhom();
  // Calling this on every load is fine, as followOrders starts its timer only once.
  followOrders();
  // Drawn before the request is awaited, so known orders are on screen while the answer takes its
  // time.
  ordersRedraw();
  await lookAtOrders();
  // An empty array counts as read and keeps the list as drawn; only a missing one brings the
  // notice.
  if (!myOrders()) draw($('srvOrders'), unreadOrders(call('loadMyOrders')));
}

export function ordersRedraw(): void {
  const list = $('srvOrders');
  const past = list?.dataset.when === 'past';
  // The > is worked out before the ===, so an order in tab 2 goes to the past list and one in tab
  // 0 to the other. A list without data-when counts as not past.
  const orders = V42.trips.L?.filter(order => tabOf(order) > 0 === past);
  // With no orders known yet, whatever stands in the list remains; an empty array goes on and is
  // drawn.
  if (!orders) return;
  const others = besidesOrders().filter(({ tab, above }) => tab > 0 === past && !above);
  draw(list, html`${someUnread()}${byDay(orders, card, others, past)}`);
}

/** Keeps the place of an unpaid booking, to pay it later. */
export async function v3Hold(code: string): Promise<void> {
  try {
    const { pay_by } = await api<{ pay_by: string }>('POST', `orders/${code}/reserve`);
    toast(html`📌 Held — pay by ${byWhen(pay_by)}`);
    await loadMyOrders();
  } catch (error) {
    tell(error);
  }
}

/** Books the same listing once more. */
export function v5Re(id: number, qty: number, option?: string): void {
  // For a dated listing only the id travels on, so the old quantity and option are dropped; what
  // is neither a shop item nor dated keeps its quantity, with 0 becoming 1.
  const item = itemBySrv(id);
  if (!item) return toast(html`Not available right now`);
  // Its page shows which one that was, and the checkout asks where it goes.
  if (v344IsShop(item)) return void run(call('v337Product', item.id, { qty, option }));
  // The day of last time is over: whatever has one asks for a new one.
  run(v42Dated(item) ? call('v42Book', item.id) : call('svBook', item.id, qty || 1));
}
