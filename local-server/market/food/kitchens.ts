import { readyUntil, takesOrders, tripFoodTime } from '../../../src/market/food/kitchen-hours';
import type { KitchenInfo, KitchenLimits } from '../../../src/market/food/types';
import { v346IsRest } from '../../../src/places/catalogue/buying';
import { isBought, unpaid } from '../../../src/places/orders/states';
import { add, from, momentOf, nice, townDay, townTime, v346Hm } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import { fourDigits } from '../../asking/codes';
import { day, type Fields, flag, text } from '../../asking/fields';
import type { Business, Listing, Person, Town } from '../../store/town';
import { keepsItsPlace } from '../booking/stock';
import type { KeptOrder } from '../orders/kept-order';
import type { FoodWork } from './work';

declare module '../../store/town' {
  interface Business {
    /** The limits within which it cooks for the town, once it has set its own. */
    kitchen?: KitchenLimits;
  }
}

/** What kitchens can cook, and what they refuse. */

const NO_PLACE = 'Say where the food goes: order it from your cart';

const HOUR = 3_600_000;

/** What a home kitchen can do on a day, until it says so itself. */
const USUAL: KitchenLimits = {
  open_time: '08:00',
  last_time: '19:00',
  day_cap: 40,
  min_order: 0,
  bulk_qty: 10,
  bulk_hours: 4,
  villages: '',
  paused: false,
};

/** A kitchen cooks it and it is brought; what restaurants sell and whatever has no price is none. */
const isDish = ({ kind, price }: Listing): boolean =>
  kind?.startsWith('food.') === true && !v346IsRest({ k6: kind }) && price > 0;

/** Guests may see it, or might if its owner did not hide it. */
const isApproved = ({ status, more }: Listing): boolean => status === 'live' || more?.approved === true;

/** Whoever has a dish that was approved runs a kitchen, within these limits; nothing for all others. */
export const limitsOf = ({ items }: Town, { id, kitchen }: Business): KitchenLimits | undefined =>
  kitchen ??
  (items.some(item => item.business === id && isDish(item) && isApproved(item)) ? USUAL : undefined);

/** The kitchen that cooks a listing. */
export function kitchenOf(town: Town, item: Listing): (Business & { kitchen: KitchenLimits }) | undefined {
  const business = isDish(item) ? town.businesses.find(({ id }) => id === item.business) : undefined;
  return business && { ...business, kitchen: business.kitchen ?? USUAL };
}

export function kitchenInfo({ slug, kitchen }: Business & { kitchen: KitchenLimits }): KitchenInfo {
  const { open_time, last_time, paused } = kitchen;
  const open = takesOrders(kitchen, v346Hm(townTime(Date.now()).slice(11)));
  return { slug, open_time, last_time, paused, open };
}

/** Why a kitchen cannot have something ready at a moment; `slot` is empty for as soon as possible. */
function whyNotThen({ name, kitchen }: Business & { kitchen: KitchenLimits }, slot: string): string {
  const [on, clock] = (slot || townTime(Date.now())).split(' ') as [string, string];
  if (slot && momentOf(slot) < Date.now()) return 'That time is over — choose a later one';
  if (kitchen.paused && on === townDay()) return `${name} takes no orders today — choose a time tomorrow`;
  // What is chosen for later may come a while after the last order, also from a kitchen that rests today.
  const hours = slot ? { ...kitchen, last_time: readyUntil(kitchen), paused: false } : kitchen;
  return takesOrders(hours, v346Hm(clock))
    ? ''
    : `${name} cooks from ${hours.open_time} to ${hours.last_time} — choose another time`;
}

const isCooked = ({ food }: KeptOrder): boolean => food !== undefined && food.stage !== 'declined';

/** So many days ahead another one is looked for. */
const SOON = 14;

/** Why a kitchen cannot cook so much. */
function whyNotSoMuch(
  town: Town,
  { id, name, kitchen }: Business & { kitchen: KitchenLimits },
  { qty, made }: KitchenWish,
  slot: string,
  at: number,
  except?: string,
): string {
  const { day_cap, bulk_qty, bulk_hours } = kitchen;
  const on = slot.slice(0, 10) || townDay();
  const cooked = town.orders.filter(
    order => order.business === id && order.code !== except && isCooked(order) && keepsItsPlace(order, at),
  );
  const leftOn = (day: string): number =>
    cooked.reduce((left, order) => left - (order.date_for === day ? order.qty : 0), day_cap);
  const left = leftOn(on);
  if (left < qty) {
    if (left > 0) return `${name} has only ${left} ${left === 1 ? 'portion' : 'portions'} left that day`;
    const next = from(add(on, 1), SOON).find(day => leftOn(day) >= qty);
    return `${name} has no portions left that day — ${next ? `${nice(next)} is free` : 'choose another day'}`;
  }
  const notice = (slot ? momentOf(slot) : at) - (made ?? at);
  return qty >= bulk_qty && notice < bulk_hours * HOUR
    ? `${name} needs ${bulk_hours} hours for ${bulk_qty} portions or more — choose a later time`
    : '';
}

export interface KitchenWish {
  qty: number;
  /** When a meal is to be there; without a time, as soon as it is ready. */
  food?: Pick<FoodWork, 'slot'>;
  /** When it was ordered: more time was not to be had then. */
  made?: number;
}

/** Why a kitchen cannot cook what is wished; empty when it can, and for whatever no kitchen cooks. */
export function kitchenRefuses(
  town: Town,
  item: Listing,
  wish: KitchenWish,
  at: number,
  except?: string,
): string {
  const kitchen = wish.food && kitchenOf(town, item);
  if (!kitchen) return '';
  const slot = wish.food?.slot ?? '';
  return whyNotThen(kitchen, slot) || whyNotSoMuch(town, kitchen, wish, slot, at, except);
}

/** The booked trip that food goes with. */
function tripOf(town: Town, person: Person, code: string): KeptOrder {
  const trip = town.orders.find(order => order.code === code && order.person === person.id);
  const real = trip?.date_for && trip.date_for >= townDay() && !trip.food;
  return real && (isBought(trip) || unpaid(trip))
    ? trip
    : refuse(409, 'The trip this food was for is over or cancelled — remove the food and choose again');
}

function slotIn(body: Fields): string {
  const slot = text(body, 'food_slot', 16);
  if (!slot) return '';
  day({ day: slot.slice(0, 10) }, 'day');
  const real = /^\d{4}-\d\d-\d\d \d\d:\d\d$/.test(slot) && momentOf(slot) > 0;
  if (!real || slot.slice(0, 10) > add(townDay(), 370)) refuse(400, 'Choose the delivery time again');
  return slot;
}

/** What a new order from a kitchen brings along; nothing when no kitchen cooks it. */
export function newFood(town: Town, person: Person, item: Listing, body: Fields): FoodWork | undefined {
  if (!kitchenOf(town, item)) return undefined;
  const code = text(body, 'trip_code', 20);
  const trip = code ? tripOf(town, person, code) : undefined;
  const slot = trip ? tripFoodTime(trip.date_for!, trip.time) : slotIn(body);
  // Paid at once, it would be cooked for nowhere.
  if (!trip && flag(body, 'pay_now')) refuse(409, NO_PLACE);
  return {
    stage: 'new',
    slot: slot || undefined,
    trip: trip?.code,
    to: trip && `${trip.item.title}: at the jetty`,
    drop_code: fourDigits(),
  };
}

/** Why kitchens cannot take the orders that are about to be paid together; empty when they can. */
export function kitchensRefuse(town: Town, orders: KeptOrder[]): string {
  for (const { food, business, date_for, person } of orders) {
    if (!food || food.extra_of) continue;
    const { name, kitchen } = town.businesses.find(({ id }) => id === business)!;
    if (!food.to) return NO_PLACE;
    const { villages = '', min_order = 0 } = kitchen ?? {};
    if (food.village && villages && !villages.includes(food.village))
      return `${name} does not deliver to ${food.village}, only to ${villages}`;
    const sum = town.orders
      .filter(order => order.business === business && order.person === person && order.date_for === date_for)
      .filter(order => orders.includes(order) || (isCooked(order) && isBought(order)))
      .reduce((total, { amount }) => total + amount, 0);
    if (!food.trip && sum < min_order)
      return `${name} cooks from ${money0(min_order)} an order — add something for ${money0(min_order - sum)}`;
  }
  return '';
}
