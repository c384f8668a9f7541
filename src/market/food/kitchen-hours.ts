import { add, daysBetween, from, nice, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { money0 } from '../../shell/text/money';
import type { KitchenInfo } from './types';

/** When a meal can be had, and until when it is taken. All of it is town time; the local server asks here, too. */

const BEFORE_TRIP = 30;

/** Food for a trip is at the jetty before it leaves; where its time is not known, in the afternoon. */
export const tripFoodTime = (date: string, time?: string | null): string =>
  `${date} ${time ? v346Fmt(Math.max(0, v346Hm(time) - BEFORE_TRIP)) : '15:00'}`;

/** A time that can be chosen: its value, empty for as soon as it is ready, and its day. */
export interface FoodSlot {
  value: string;
  day: 'soon' | 'today' | 'tomorrow' | 'later';
}

/** The clock of the town: its day, and the minutes since midnight. */
export interface TownNow {
  date: string;
  minutes: number;
}

/** So many of a dish that somebody wants, with what its kitchen says of itself and of the dish. */
export interface Meal {
  title: string;
  /** The name of its kitchen. */
  by: string;
  kitchen: KitchenInfo;
  /** The listing, as the kitchen's list names it. */
  item?: number;
  qty: number;
  /** Portions left today; none when nobody counts them. */
  left?: number | null;
  /** It was ordered so many minutes ago: more notice was not to be had then. */
  since?: number;
}

const STEP = 30;
const FIRST = 8 * 60;
/** What is cooked at once is there after so long; a time that is chosen is at least so far ahead. */
const AT_ONCE = 90;
const SOONEST = 120;
const AFTER_LAST = 60;
const DAY = 24 * 60;

/** Who is open until then takes the last order so long before, HH:MM. */
export const lastOrder = (closes: string): string => v346Fmt(Math.max(0, v346Hm(closes) - AFTER_LAST));

/** A kitchen says itself until when it takes orders; this long on that day it still has food ready, HH:MM. */
const readyUntil = ({ last_time }: Pick<KitchenInfo, 'last_time'>): string =>
  v346Fmt(Math.min(v346Hm(last_time) + AFTER_LAST, DAY - 1));

/** Whether a kitchen takes orders so many minutes after midnight. */
export const takesOrders = (
  { open_time, last_time, paused }: Pick<KitchenInfo, 'open_time' | 'last_time' | 'paused'>,
  minutes: number,
): boolean => !paused && minutes >= v346Hm(open_time) && minutes <= v346Hm(last_time);

/** From when until when a meal of the day is eaten; snacks are at any hour. */
const SERVED: Record<string, [from: string, until: string]> = {
  Breakfast: ['06:00', '11:00'],
  Lunch: ['11:30', '15:00'],
  Dinner: ['17:30', '23:59'],
};

/** Why a dish is not served at an hour; empty when it is. It names only hours at which its kitchen cooks. */
function whyNotServed(
  { title, kitchen, item = 0 }: Meal,
  clock: string,
  opens: string,
  ready: string,
): string {
  const { served = [] } = kitchen.dishes?.[item] ?? {};
  const hours = served.map((meal): [string, string] => SERVED[meal] ?? ['00:00', '23:59']);
  if (!hours.length || hours.some(([first, last]) => clock >= first && clock <= last)) return '';
  const cooked = hours
    .map(([first, last]) => [first > opens ? first : opens, last < ready ? last : ready] as const)
    .filter(([first, last]) => first <= last);
  const said = (cooked.length ? cooked : hours).map(one => one.join('–')).join(', ');
  return `${title} is served ${said} — choose another time`;
}

/** So many minutes ahead a dish has to be ordered: its cook says so, or it is wanted for many. */
function noticeFor({ kitchen, item = 0, qty }: Meal): number {
  const { bulk_qty = Number.POSITIVE_INFINITY, bulk_hours = 0, dishes } = kitchen;
  return Math.max(dishes?.[item]?.ahead ?? 0, qty >= bulk_qty ? bulk_hours * 60 : 0);
}

/** So many days before it is wanted it can be ordered. */
export const daysAhead = (meal: Meal): number => Math.max(1, Math.ceil(noticeFor(meal) / DAY));

/** Why there are too few portions on a day; empty when there are enough. */
function whyTooMany({ by, kitchen, qty, left }: Meal, day: string, today: string): string {
  const { day_cap = Number.POSITIVE_INFINITY, left: portions = {} } = kitchen;
  if (day === today && left != null && left < qty)
    return left ? `Only ${left} left: not enough for ${qty}` : 'Sold out';
  const rest = portions[day] ?? day_cap;
  if (rest >= qty) return '';
  return rest > 0
    ? `${by} has only ${rest} ${rest === 1 ? 'portion' : 'portions'} left that day`
    : `${by} has no portions left that day — choose another day`;
}

/** Why a meal cannot be there at a time, empty for as soon as it is ready; an empty answer when it can. */
export function whyNotAt(meal: Meal, slot: string, { date, minutes }: TownNow): string {
  const { by, title, item = 0, since = 0 } = meal;
  const [day, clock] = slot ? [slot.slice(0, 10), slot.slice(11)] : [date, v346Fmt(minutes)];
  const [open_time, last_time] = meal.kitchen.hours?.[day] ?? [
    meal.kitchen.open_time,
    meal.kitchen.last_time,
  ];
  const kitchen = { ...meal.kitchen, open_time, last_time };
  const ahead = slot ? daysBetween(date, day) * DAY + v346Hm(clock) - minutes : AT_ONCE;
  if (ahead < 0) return 'That time is over — choose a later one';
  if (kitchen.paused && day === date) return `${by} takes no orders today — choose a time tomorrow`;
  if (kitchen.off?.includes(day) || kitchen.dishes?.[item]?.off?.includes(day))
    return `Closed on ${nice(day)} — pick another day`;
  // What is chosen for later may come a while after the last order, also from a kitchen that rests today.
  const hours = slot ? { ...kitchen, last_time: readyUntil(kitchen), paused: false } : kitchen;
  if (!takesOrders(hours, v346Hm(clock)))
    return `${by} cooks from ${hours.open_time} to ${hours.last_time} — choose another time`;
  const many = whyTooMany(meal, day, date);
  if (many) return many;
  const notice = noticeFor(meal);
  if (ahead + since < notice) {
    const [much, what] = [Math.ceil(notice / 60), kitchen.dishes?.[item]?.ahead === notice];
    return what
      ? `${title} is ordered ${much} hours ahead — choose a later time`
      : `${by} needs ${much} hours for ${kitchen.bulk_qty} portions or more — choose a later time`;
  }
  if (ahead + since < (slot ? SOONEST : 0)) return 'That is too soon to cook it — choose a later time';
  return whyNotServed(meal, thereAt(slot, { minutes }), open_time, readyUntil(kitchen));
}

/** When a meal is at the door that comes then, HH:MM. */
export const thereAt = (slot: string, { minutes }: Pick<TownNow, 'minutes'>): string =>
  slot.slice(11) || v346Fmt((minutes + AT_ONCE) % DAY);

const HALF_HOURS = Array.from({ length: (DAY - FIRST) / STEP }, (_, i) => v346Fmt(FIRST + i * STEP));

/** How far another day is looked for, when neither today nor tomorrow will do; two such days are offered. */
const LOOKED = 14;
const LATER = 2;

/** While somebody is at a place: from a time on, and until the end of a day. */
export interface There {
  from: string;
  until: string;
}

export const isWithin = ({ from, until }: There, slot: string): boolean =>
  slot >= from && slot.slice(0, 10) <= until;

/**
 * The times at which all these meals can be there, and whether that can be as soon as they are ready: today and tomorrow.
 * Those of a later day for which they were asked, or of the next one that will do, follow.
 * Where they go to a place at which somebody is for some days, those alone count.
 */
export function slotsOf(
  meals: readonly Meal[],
  now: TownNow,
  asked = '',
  there?: There,
): { slots: FoodSlot[]; open: boolean } {
  const fits = (slot: string): boolean => meals.every(meal => !whyNotAt(meal, slot, now));
  const on = (date: string, day: FoodSlot['day']): FoodSlot[] =>
    HALF_HOURS.map(time => ({ value: `${date} ${time}`, day })).filter(({ value }) => fits(value));
  const isThere = !there || isWithin(there, `${now.date} ${v346Fmt(now.minutes)}`);
  const open = isThere && meals.length > 0 && meals.every(({ kitchen }) => kitchen.open) && fits('');
  const soon: FoodSlot[] = open ? [{ value: '', day: 'soon' }] : [];
  const tomorrow = add(now.date, 1);
  const slots = [...on(now.date, 'today'), ...on(tomorrow, 'tomorrow')];
  if (there) {
    const later = from(add(tomorrow, 1), LOOKED).filter(date => date <= there.until);
    const all = [...slots, ...later.flatMap(date => on(date, 'later'))];
    return { slots: [...soon, ...all.filter(({ value }) => isWithin(there, value))], open };
  }
  if (!slots.some(({ value }) => value >= asked))
    slots.push(
      ...from(asked > tomorrow ? asked : add(tomorrow, 1), LOOKED)
        .map(date => on(date, 'later'))
        .filter(day => day.length)
        .slice(0, LATER)
        .flat(),
    );
  return { slots: [...soon, ...slots], open };
}

/** Those of a day. */
export const timesOn = (date: string, meal: Meal, now: TownNow): string[] =>
  slotsOf([meal], now, date)
    .slots.map(({ value }) => value)
    .filter(value => (value || now.date).startsWith(date));

/** What a meal has cost, whoever paid it: a gift or points may have paid a part. */
export const priceOf = ({
  amount,
  gifted = 0,
  points = 0,
}: {
  amount: number;
  gifted?: number;
  points?: number;
}) => amount + gifted + points;

/** Why a kitchen does not cook for so little; empty when it does. */
export const whyTooLittle = (kitchen: string, sum: number, least = 0): string =>
  sum < least
    ? `${kitchen} cooks from ${money0(least)} an order — add something for ${money0(least - sum)}`
    : '';
