import type { Drop } from '../../../src/market/delivery/types';
import { unpaid } from '../../../src/places/orders/states';
import { momentOf } from '../../../src/shell/calendar/dates';
import { type Ask, Refusal, refuse } from '../../asking/ask';
import type { Listing, Town } from '../../store/town';
import { bookDelivery, checkoutQuote, villageOf } from '../delivery/delivery';
import { tripOf } from '../food/kitchens';
import type { KitchenOrder } from '../food/work';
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

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** Its guest has read another price than that of now when they paid it with this delivery, and has not agreed yet. */
    read_anew?: Unread;
  }
}

/** The codes of what was to be paid together, and of what of it is brought. */
interface Unread {
  orders: string[];
  brings: string[];
  drop: Drop;
  fee?: number;
}

/** What was to be paid last with an order, as far as somebody brings it. */
function lastWish(town: Town, { code, read_anew }: KeptOrder): Unread | undefined {
  const last = town.payments.findLast(({ orders }) => orders.includes(code));
  if (read_anew || !last?.delivery) return read_anew;
  const { asked, orders: brings, fee } = last.delivery;
  return { orders: last.orders, brings, drop: JSON.parse(asked), fee };
}

/** The delivery with which an order was to be paid when that failed: it is still wanted, and still costs something. */
export function missedDelivery(town: Town, order: KeptOrder): Missed | undefined {
  const last = unpaid(order) ? lastWish(town, order) : undefined;
  if (!last) return undefined;
  const orders = town.orders.filter(one => last.orders.includes(one.code) && unpaid(one));
  const brought = orders.filter(({ code }) => last.brings.includes(code));
  const items = itemsOf(town, brought);
  if (!items.length) return undefined;
  const drop = stillAhead(last.drop);
  const fee = checkoutQuote(town, items, drop).fee ?? last.fee;
  return fee === undefined ? undefined : { orders, brought, drop, fee };
}

/** That of a meal: its kitchen knows already where to bring it. */
export const missedMeal = (town: Town, orders: readonly KeptOrder[]): Missed | undefined =>
  orders.flatMap(order => (order.food && missedDelivery(town, order)) || [])[0];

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

/** What comes together with a meal comes when the meal does. */
function withMeals(meals: readonly KitchenOrder[], { when, trip }: Drop): string | undefined {
  // Half an hour before their boat leaves is what the guest has chosen with it.
  if (trip && when) for (const { food } of meals) food.slot = when.replace('T', ' ');
  const slots = new Set(meals.map(({ food }) => food.slot ?? ''));
  if (slots.size > 1) refuse(409, 'These meals come at different times — choose one for all of them');
  const [slot] = slots;
  return slot === undefined ? when : slot.replace(' ', 'T');
}

const mealsIn = (orders: readonly KeptOrder[]): KitchenOrder[] =>
  orders.filter((order): order is KitchenOrder => order.food !== undefined);

const codesOf = (orders: readonly KeptOrder[]): string[] => orders.map(({ code }) => code);

type Brought = [ask: Paying, orders: KeptOrder[], brought: KeptOrder[], drop: Drop, by: string];

/** Pays orders together with the delivery of some of them. Where that is refused, no kitchen is told to bring anything. */
export function payBrought(...wish: Brought): KeptPayment {
  const [, orders, brought, drop] = wish;
  const meals = mealsIn(brought);
  const before = meals.map(({ food }) => ({ ...food }));
  try {
    return startBrought(...wish);
  } catch (refused) {
    for (const [i, order] of meals.entries()) order.food = before[i]!;
    if (refused instanceof Refusal && refused.more.reason === 'price')
      for (const order of orders)
        order.read_anew = { orders: codesOf(orders), brings: codesOf(brought), drop };
    throw refused;
  }
}

function startBrought(...[ask, orders, brought, drop, by]: Brought): KeptPayment {
  const { town } = ask;
  const items = itemsOf(town, brought);
  const meals = mealsIn(brought);
  const when = withMeals(meals, drop);
  const village = villageOf(drop);
  const trip = drop.trip && tripOf(town, brought[0]!.person, drop.trip).code;
  for (const { food } of meals)
    Object.assign(food, { to: [drop.text, village].filter(Boolean).join(', '), village, trip });
  const delivery = bookDelivery(town, items, brought, { ...drop, when });
  const payment = askForOrders(ask, withPackages(town, orders), by, delivery);
  // One code opens the door for everything that was paid together.
  const { drop_code, when_at } = payment.delivery!;
  const [date_for, time] = when_at.split(' ');
  for (const order of meals) {
    Object.assign(order, { date_for, time });
    order.food.drop_code = drop_code;
  }
  return payment;
}
