import type { Drop } from '../../../src/market/delivery/types';
import { unpaid } from '../../../src/places/orders/states';
import { momentOf } from '../../../src/shell/calendar/dates';
import type { Ask } from '../../asking/ask';
import type { Listing, Town } from '../../store/town';
import { bookDelivery, checkoutQuote, villageOf } from '../delivery/delivery';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import type { KeptPayment } from './kept-payments';
import { askForOrders } from './order-payments';

/** What belongs together is paid together: the things of a package, and a meal with its way to the door. */

/** These orders, with what is still unpaid of their packages. */
export const withPackages = ({ orders }: Town, asked: readonly KeptOrder[]): KeptOrder[] => [
  ...asked,
  ...orders.filter(
    one => !asked.includes(one) && unpaid(one) && asked.some(({ together }) => together?.includes(one.code)),
  ),
];

type Paying = Pick<Ask, 'town' | 'body'>;

const itemsOf = (town: Town, orders: readonly KeptOrder[]): Listing[] =>
  orders.flatMap(order => listingOf(town, order) ?? []);

interface Missed {
  orders: KeptOrder[];
  brought: KeptOrder[];
  /** What it costs now: another round may take it. */
  fee: number;
  drop: Drop;
}

/** The delivery with which an order was to be paid when that failed: it is still wanted, and still costs something. */
export function missedDelivery(town: Town, order: KeptOrder): Missed | undefined {
  const last = town.payments.findLast(({ orders }) => orders.includes(order.code));
  if (!last?.delivery || !unpaid(order)) return undefined;
  const { asked, orders: codes } = last.delivery;
  const orders = town.orders.filter(one => last.orders.includes(one.code) && unpaid(one));
  const brought = orders.filter(({ code }) => codes.includes(code));
  const items = itemsOf(town, brought);
  if (!items.length) return undefined;
  const drop = stillAhead(JSON.parse(asked));
  const { fee } = checkoutQuote(items, drop);
  return { orders, brought, drop, fee: fee ?? last.delivery.fee };
}

/** That of a meal: its kitchen knows already where to bring it. */
export const missedMeal = (town: Town, orders: readonly KeptOrder[]): Missed | undefined =>
  orders.flatMap(order => (order.food?.to && missedDelivery(town, order)) || [])[0];

/** Starts to pay these orders with all that belongs to them. */
export function startPayment(ask: Paying, asked: KeptOrder[], by: string): KeptPayment {
  const missed = missedMeal(ask.town, asked);
  return missed ? payMissed(ask, asked, missed, by) : askForOrders(ask, withPackages(ask.town, asked), by);
}

/** Pays orders with the delivery that was missed. */
export const payMissed = (ask: Paying, asked: KeptOrder[], missed: Missed, by: string): KeptPayment =>
  payBrought(ask, [...new Set([...asked, ...missed.orders])], missed.brought, missed.drop, by);

/** Who pays after the hour for which it was wanted has it brought as soon as it is ready. */
const stillAhead = (drop: Drop): Drop =>
  drop.when && momentOf(drop.when) < Date.now() ? { ...drop, when: '' } : drop;

/** Pays orders together with the delivery of some of them. */
export function payBrought(
  ask: Paying,
  orders: KeptOrder[],
  brought: KeptOrder[],
  drop: Drop,
  by: string,
): KeptPayment {
  const items = itemsOf(ask.town, brought);
  const food = brought.flatMap(order => order.food ?? []);
  const village = villageOf(drop);
  for (const one of food)
    Object.assign(one, { to: [drop.text, village].filter(Boolean).join(', '), village });
  const payment = askForOrders(ask, withPackages(ask.town, orders), by, bookDelivery(items, brought, drop));
  // One code opens the door for everything that was paid together.
  const { drop_code, when_at } = payment.delivery!;
  for (const one of food) Object.assign(one, { drop_code, there_by: when_at });
  return payment;
}
