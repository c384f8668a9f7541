import { lookAtOrders, myOrders, ordersWith } from '../../places/orders/my-orders';
import { isOff, isOpen, ORDER_STATES, unpaid } from '../../places/orders/states';
import { type Action, call, run } from '../../shell/operations-table';
import { readTry, settled } from '../paying/try';
import { walkInPractice } from './track';

/**
 * When one of the person's orders has changed, every place that shows orders is drawn again, also where another screen
 * lies over it: back brings it out as it stands.
 */

/** The places, and what draws each of them again. */
const PLACES: Record<string, Action> = {
  '#k42tBody': call('tripsRedraw'),
  '.dn, .ck-open': call('ckRedraw'),
  '#srvOrders': call('ordersRedraw'),
  '.k27r, #k27o': call('redrawMyOrders'),
  '#ordS': call('orderRedraw'),
  '#ordPay': call('payRedraw'),
  '#ctPaid': call('paidRedraw'),
  '#splitS': call('splitRedraw'),
  '#payReq': call('payReqRedraw'),
};

export function drawOrders(): void {
  for (const [place, again] of Object.entries(PLACES)) if (document.querySelector(place)) void run(again);
}

/** Something has become of the orders. */
export function ordersMoved(): void {
  followOrders();
  walkInPractice(myOrders() ?? []);
  const { payment } = readTry();
  if (payment?.answer && ['paid', 'over'].includes(moneyOf(payment.codes)!))
    settled(payment.answer.code, true);
  drawOrders();
}

// ---- what others do to an order ----

const EVERY = 15_000;
let following = false;

const seen = (): boolean =>
  [...document.querySelectorAll(Object.keys(PLACES).join())].some(place =>
    place.checkVisibility({ visibilityProperty: true }),
  );

/**
 * From now on the orders are looked at for as long as a screen shows them and one of them is open: a business, another
 * phone or money that comes late may move it on at any moment.
 */
export function followOrders(): void {
  if (following) return;
  following = true;
  const look = (): void => {
    const moving = myOrders()?.some(isOpen) ?? true;
    if (moving && !document.hidden && seen()) void lookAtOrders();
  };
  setInterval(look, EVERY);
  document.addEventListener('visibilitychange', look);
}

// ---- their money ----

/** How the money for some orders stands, whichever payment has brought it; nothing while it may be on its way, or nobody knows. */
export function moneyOf(codes: string[]): 'paid' | 'failed' | 'over' | undefined {
  const orders = ordersWith(codes);
  if (!orders.length || orders.length < codes.length) return undefined;
  const open = orders.filter(order => !order.gone && (unpaid(order) || !ORDER_STATES.includes(order.status)));
  if (!open.length) return orders.every(order => isOff(order) || order.gone) ? 'over' : 'paid';
  return open.some(({ status }) => status === 'failed') ? 'failed' : undefined;
}
