import type { Drop } from '../../../src/market/delivery/types';
import { unpaid } from '../../../src/places/orders/states';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { type Ask, Refusal, refuse } from '../../asking/ask';
import type { Listing, Town } from '../../store/town';
import { bookDelivery, checkoutQuote, villageOf } from '../delivery/delivery';
import { tripWith } from '../food/its-trip';
import { tripOf } from '../food/kitchens';
import type { KitchenOrder } from '../food/work';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { houseCalled } from '../orders/leaning/houses';
import type { KeptPayment, PaidBy } from './kept-payments';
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

interface Wished {
  orders: KeptOrder[];
  brought: KeptOrder[];
  drop: Drop;
  fee?: number;
}

/** With what it costs now: another round may take it. */
type Missed = Required<Wished>;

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

/** The delivery that was asked for with the last payment of an order, and all that it was to pay. */
function lastWish(town: Town, { code, read_anew }: KeptOrder): Wished | undefined {
  const last = town.payments.findLast(({ orders }) => orders.includes(code));
  const paid = last?.delivery;
  const wish: Unread | undefined =
    read_anew ??
    (paid && { orders: last.orders, brings: paid.orders, drop: JSON.parse(paid.asked), fee: paid.fee });
  if (!wish) return undefined;
  const orders = town.orders.filter(one => wish.orders.includes(one.code) && unpaid(one));
  const brought = orders.filter(one => wish.brings.includes(one.code));
  return { orders, brought, drop: wish.drop, fee: wish.fee };
}

/**
 * The delivery with which an order is to be paid: its guest has said where to, or has tried to pay both in vain. Where it was
 * to go to a booking that is off, they say it anew.
 */
export function missedDelivery(town: Town, order: KeptOrder): Missed | undefined {
  const { bring_to: drop, person } = order;
  if (!unpaid(order) || drop === 'collected') return undefined;
  const wish: Wished | undefined = drop ? { orders: [order], brought: [order], drop } : lastWish(town, order);
  const items = itemsOf(town, wish?.brought ?? []);
  if (!wish || !items.length) return undefined;
  const now = stillAhead(wish.drop);
  if (now.trip && !tripWith(town, person, now.trip)) return undefined;
  // It comes when the meal does, and the way costs what it costs then.
  const [meal] = mealsIn(wish.brought);
  const comes = meal && !now.trip ? { ...now, when: (meal.food.slot ?? '').replace(' ', 'T') } : now;
  return { ...wish, drop: now, fee: checkoutQuote(town, items, comes).fee ?? wish.fee ?? 0 };
}

/** That of a meal: its kitchen knows already where to bring it. */
const missedMeal = (town: Town, orders: readonly KeptOrder[]): Missed | undefined =>
  orders.flatMap(order => (order.food && missedDelivery(town, order)) || [])[0];

/** Starts to pay these orders with all that belongs to them. */
export function startPayment(ask: Paying, asked: KeptOrder[], by: PaidBy): KeptPayment {
  const missed = missedMeal(ask.town, asked);
  return missed ? payMissed(ask, asked, missed, by) : askForOrders(ask, withPackages(ask.town, asked), by);
}

/** Pays orders with the delivery that was missed. */
export const payMissed = (ask: Paying, asked: KeptOrder[], missed: Missed, by: PaidBy): KeptPayment =>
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

type Brought = [ask: Paying, orders: KeptOrder[], brought: KeptOrder[], drop: Drop, by: PaidBy];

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
  const { person } = brought[0]!;
  const day = when ? when.slice(0, 10) : townDay();
  const place = drop.trip ? tripOf(town, person, drop.trip) : undefined;
  const trip = place?.isHouse ? undefined : place?.code;
  const house = trip
    ? undefined
    : (place?.code ?? houseCalled(town, { person, date_for: day }, drop.text)?.code);
  for (const order of meals) {
    const to = [drop.text, village].filter(Boolean).join(', ');
    Object.assign(order.food, { to, village, trip });
    order.house = house;
  }
  const delivery = bookDelivery(town, items, brought, { ...drop, when, trip: house ?? trip });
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
