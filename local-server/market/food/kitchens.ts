import {
  lastOrder,
  type Meal,
  priceOf,
  takesOrders,
  tripFoodTime,
  whyNotAt,
  whyTooLittle,
} from '../../../src/market/food/kitchen-hours';
import type { KitchenInfo, KitchenLimits } from '../../../src/market/food/types';
import { isCooked } from '../../../src/places/catalogue/buying';
import { closedOn, hoursOn } from '../../../src/places/catalogue/opening';
import { isBought } from '../../../src/places/orders/states';
import { add, from, momentOf, townDay, townTime, v346Hm } from '../../../src/shell/calendar/dates';
import { refuse } from '../../asking/ask';
import { fourDigits } from '../../asking/codes';
import { day, type Fields, flag, text } from '../../asking/fields';
import { sharing } from '../../store/lists';
import type { Business, Listing, Person, Town } from '../../store/town';
import { keepsItsPlace } from '../booking/stock';
import type { KeptOrder } from '../orders/kept-order';
import { type ItsTrip, tripWith } from './its-trip';
import type { FoodWork } from './work';

declare module '../../store/town' {
  interface Business {
    /** The limits within which it cooks for the town, once it has set its own. */
    kitchen?: KeptLimits;
  }
}

type Hours = Pick<KitchenLimits, 'open_time' | 'last_time'>;

/** The day on which it takes no orders is written down with it. Its hours may stand on its page alone. */
interface KeptLimits extends Omit<KitchenLimits, keyof Hours>, Partial<Hours> {
  paused_on?: string;
}

/** What kitchens can cook, and what they refuse. */

const NO_PLACE = 'Say where the food goes: order it from your cart';

/** Nobody is held to what a kitchen has never said. */
const NO_LIMITS: KeptLimits = {
  day_cap: 0,
  min_order: 0,
  bulk_qty: 0,
  bulk_hours: 0,
  villages: '',
  paused: false,
};

/** When a kitchen cooks that has said nothing of it. */
const USUAL: Hours = { open_time: '08:00', last_time: '19:00' };

/** When a kitchen cooks on a day: what it has said last counts, with its limits or on its page. */
function hoursOf({ kitchen, hours }: Business, day = townDay()): Hours {
  const open = hoursOn(hours, day);
  const said = Array.isArray(open) ? { open_time: open[0], last_time: lastOrder(open[1]) } : USUAL;
  return { open_time: kitchen?.open_time ?? said.open_time, last_time: kitchen?.last_time ?? said.last_time };
}

/** Limits whose hours lie outside those that its page says from now on; those follow the page. */
export function limitsWithin(hours: string, kitchen?: KeptLimits): KeptLimits | undefined {
  const open = hoursOn(hours, townDay());
  if (!kitchen || !Array.isArray(open)) return kitchen;
  const { open_time = open[0], last_time = open[0], ...limits } = kitchen;
  return open_time >= open[0] && last_time <= lastOrder(open[1]) ? kitchen : limits;
}

/** A listing as the rules know it that tell how something comes to its buyers. */
export const soldAs = ({ cat, kind, price, max_people }: Listing) => ({
  cat,
  k6: kind ?? undefined,
  price,
  maxPeople: max_people ?? undefined,
});

const isDish = (item: Listing): boolean => isCooked(soldAs(item));

/** Guests may see it, or might if its owner did not hide it. */
const isApproved = ({ status, more }: Listing): boolean => status === 'live' || more?.approved === true;

/** A day of rest ends with that day. */
function asToday(business: Business): KitchenLimits {
  const { paused_on, ...limits } = business.kitchen ?? NO_LIMITS;
  return { ...limits, ...hoursOf(business), paused: limits.paused && paused_on === townDay() };
}

export const restsToday = (business: Business): boolean => asToday(business).paused;

/** Whoever has a dish that was approved runs a kitchen, within these limits; nothing for all others. */
export function limitsOf({ items }: Town, business: Business): KitchenLimits | undefined {
  const { id, kitchen } = business;
  const cooks = kitchen || items.some(item => item.business === id && isDish(item) && isApproved(item));
  return cooks ? asToday(business) : undefined;
}

type Kitchen = Business & { limits: KitchenLimits };

/** The kitchen that cooks a listing. */
export function kitchenOf(town: Town, item: Listing): Kitchen | undefined {
  const business = isDish(item) ? town.businesses.find(({ id }) => id === item.business) : undefined;
  return business && { ...business, limits: asToday(business) };
}

const isOrdered = ({ food }: KeptOrder): boolean => food !== undefined && food.stage !== 'declined';

const ordersOf = sharing(({ business }: KeptOrder) => business);

/** So many days ahead others are looked for. */
const SOON = 16;

const MEALS = ['Breakfast', 'Lunch', 'Dinner'];

/** What single dishes ask beside their kitchen. */
function dishesIn(items: readonly Listing[]): KitchenInfo['dishes'] {
  const days = from(townDay(), SOON);
  const dishes = items.filter(isDish).flatMap(({ id, more = {} }) => {
    const { attrs = {}, rests = [], closed_days = [] } = more;
    const ahead = Number(attrs.ahead) || undefined;
    const meals = Array.isArray(attrs.meals) ? attrs.meals.map(String) : [];
    const served = meals.some(meal => !MEALS.includes(meal)) || !meals.length ? undefined : meals;
    const off = days.filter(day => closed_days.includes(day) || rests.includes(new Date(day).getUTCDay()));
    return ahead || served || off.length ? [[id, { ahead, served, off: off.length ? off : undefined }]] : [];
  });
  return Object.fromEntries(dishes);
}

/** What a kitchen tells of itself: with it, app and town find the same hours. `except` is an order that it cooks already. */
export function kitchenInfo(
  town: Town,
  business: Kitchen,
  items: readonly Listing[] = town.items.filter(one => one.business === business.id),
  at = Date.now(),
  except?: string,
): KitchenInfo {
  const { id, slug, limits, closed, hours: said } = business;
  const { day_cap, ...kitchen } = limits;
  const left: Record<string, number> = {};
  if (day_cap)
    for (const order of ordersOf(town.orders, id))
      if (order.code !== except && order.date_for && isOrdered(order) && keepsItsPlace(order, at))
        left[order.date_for] = (left[order.date_for] ?? day_cap) - order.qty;
  const days = from(townDay(), SOON);
  const off = days.filter(day => closedOn(closed, day) || hoursOn(said, day) === 'rests');
  const hours = Object.fromEntries(
    days.flatMap(day => {
      const { open_time, last_time } = hoursOf(business, day);
      const asUsual = open_time === kitchen.open_time && last_time === kitchen.last_time;
      return asUsual ? [] : [[day, [open_time, last_time] as [string, string]]];
    }),
  );
  const open = takesOrders(kitchen, townMinutes(at)) && !off.includes(townDay());
  return { slug, ...kitchen, day_cap: day_cap || undefined, open, left, off, hours, dishes: dishesIn(items) };
}

const townMinutes = (at: number): number => v346Hm(townTime(at).slice(11));

export interface KitchenWish {
  qty: number;
  /** When a meal is to be there; without a time, as soon as it is ready. */
  food?: Pick<FoodWork, 'slot' | 'extra_of'>;
  /** When it was ordered: more time was not to be had then. */
  made?: number;
}

const MINUTE = 60_000;
/** While somebody pays, the hour that they have read stays, minutes. */
const PAYING = 15;

/** Why a kitchen cannot cook what is wished; empty when it can, and for whatever no kitchen cooks. */
export function kitchenRefuses(
  town: Town,
  item: Listing,
  { qty, food, made }: KitchenWish,
  at: number,
  except?: string,
): string {
  const kitchen = food && kitchenOf(town, item);
  if (!kitchen) return '';
  const meal: Meal = {
    title: item.title,
    by: kitchen.name,
    kitchen: kitchenInfo(town, kitchen, [item], at, except),
    item: item.id,
    qty,
    // What is added to a meal comes with it.
    since: food.extra_of ? Number.POSITIVE_INFINITY : (at - (made ?? at)) / MINUTE + PAYING,
  };
  return whyNotAt(meal, food.slot ?? '', { date: townDay(0, at), minutes: townMinutes(at) });
}

/** The booked trip that food goes with. */
export const tripOf = (town: Town, person: number, code: string): ItsTrip =>
  tripWith(town, person, code) ??
  refuse(409, 'The trip this food was for is over or cancelled — remove the food and choose again');

function slotIn(body: Fields): string {
  const slot = text(body, 'food_slot');
  if (!slot) return '';
  day({ day: slot.slice(0, 10) }, 'day');
  const real = /^\d{4}-\d\d-\d\d \d\d:\d\d$/.test(slot) && momentOf(slot) > 0;
  if (!real || slot.slice(0, 10) > add(townDay(), 370)) refuse(400, 'Choose the delivery time again');
  return slot;
}

/** What a new order from a kitchen brings along, nothing when no kitchen cooks it; an `extra` comes with the meal to which it is added. */
export function newFood(
  town: Town,
  { id }: Person,
  item: Listing,
  body: Fields,
  extra?: Partial<FoodWork>,
): FoodWork | undefined {
  if (!kitchenOf(town, item)) return undefined;
  const code = text(body, 'trip_code');
  const trip = code ? tripOf(town, id, code) : undefined;
  const slot = trip ? tripFoodTime(trip.date, trip.time) : slotIn(body);
  // Paid at once, it would be cooked for nowhere.
  if (!trip && !extra && flag(body, 'pay_now')) refuse(409, NO_PLACE);
  return {
    stage: 'new',
    slot: slot || undefined,
    trip: trip?.code,
    to: trip && `${trip.title}: at the jetty`,
    drop_code: fourDigits(),
    ...extra,
  };
}

/** It was ordered for a trip, and comes to its jetty without a delivery of its own. */
export const goesAlong = ({ trip, village }: FoodWork): boolean => trip !== undefined && !village;

/** Why a kitchen does not deliver to a village; empty when it does. */
const tooFar = ({ name, kitchen }: Business, village = ''): string => {
  const { villages = '' } = kitchen ?? {};
  return village && villages && !villages.includes(village)
    ? `${name} does not deliver to ${village}, only to ${villages}`
    : '';
};

/** The same for whoever cooks one of these listings. */
export const kitchensTooFar = (town: Town, items: readonly Listing[], village: string): string =>
  items
    .map(item => kitchenOf(town, item))
    .map(one => (one ? tooFar(one, village) : ''))
    .find(Boolean) ?? '';

/** Why kitchens cannot take the orders that are about to be paid together; empty when they can. */
export function kitchensRefuse(town: Town, orders: KeptOrder[]): string {
  for (const { food, business, date_for, person } of orders) {
    if (!food || food.extra_of) continue;
    const cook = town.businesses.find(({ id }) => id === business)!;
    if (!food.to) return NO_PLACE;
    const far = tooFar(cook, food.village);
    if (far) return far;
    const sum = ordersOf(town.orders, business)
      .filter(order => order.person === person && order.date_for === date_for)
      .filter(order => orders.includes(order) || (isOrdered(order) && isBought(order)))
      .reduce((total, order) => total + priceOf(order), 0);
    const little = goesAlong(food) ? '' : whyTooLittle(cook.name, sum, cook.kitchen?.min_order);
    if (little) return little;
  }
  return '';
}
