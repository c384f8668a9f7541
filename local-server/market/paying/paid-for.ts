/*
 * Works out what the receipt of an order says about its money, and changes nothing. paidFor looks
 * for the payment that paid the order, and atOnce turns it into one line that also names what else
 * was paid with it. Prompts for the rest or for the person's own shares follow as lines of their
 * own, while friends' shares are only summed.
 */
import type { PaidOnce, ReceiptSums } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { splitOf } from '../split/kept-splits';
import type { KeptPayment } from './kept-payments';
import { paidOn } from './paid';

/** Who has paid an order, when and how: what a receipt says, with the numbers that stand on the payer's own statement. */

const hasPaid = ({ came, status, orders, by, receipt }: KeptPayment, order: KeptOrder): boolean =>
  came === true &&
  status === 'paid' &&
  orders.includes(order.code) &&
  ('page' in by ? !order.receipt : receipt === order.receipt);

/** One payment may be for several things, and for bringing them. */
function atOnce(town: Town, payment: KeptPayment): Omit<PaidOnce, 'day'> {
  // What went back is taken off: a total of 7,000 with 750 returned reads 6,250.
  const { orders, rest = {}, delivery, total, back = 0, by, receipt } = payment;
  const all = town.orders
    .filter(({ code }) => orders.includes(code))
    .map(({ code, item, amount }) => ({ title: item.title, sum: rest[code] ?? amount }));
  return {
    sum: total - back,
    with: delivery?.fee || all.length > 1 ? all : undefined,
    delivery: delivery?.fee || undefined,
    card: 'page' in by || undefined,
    receipt: 'page' in by ? undefined : receipt,
  };
}

export function paidFor(town: Town, order: KeptOrder): ReceiptSums {
  const { code, person, amount, receipt, paid_at, made, gifted, points, donation, no_discount, for_rest } =
    order;
  // Shares that nobody has taken on yet are left out.
  const shares = splitOf(town, order)?.shares.filter(({ by }) => by !== undefined) ?? [];
  const own = shares.filter(({ by }) => by === person).map(({ token }) => token);
  const payment = town.payments.find(one => hasPaid(one, order));
  const day = townDay(0, paid_at ?? made);
  // Where no payment is kept for the order, its own amount and receipt make the first line.
  const first = payment ? atOnce(town, payment) : { sum: amount, receipt: receipt ?? undefined };
  const asked = paidOn(
    town,
    pays => ('rest' in pays && pays.rest === code) || ('share' in pays && own.includes(pays.share)),
  );
  // An order without a kept payment gets its first line only if it was paid and not split; for a
  // split one, the shares below tell what the person sent.
  return {
    paid: [
      ...(payment || (paid_at && !shares.length) ? [{ day, ...first }] : []),
      ...asked.map(({ at = made, total: sum, receipt }) => ({ day: townDay(0, at), sum, receipt })),
    ],
    friends: shares.reduce((sum, { by, share }) => (by === person ? sum : sum + share), 0) || undefined,
    gifted,
    points: points || undefined,
    donation,
    no_discount,
    for_rest,
  };
}
