import { add, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import type { KitchenInfo } from './types';

/** When kitchen food can be there. All of it is town time; the local server asks here, too. */

/** The day so many days later. */
const v346Day = add;

const BEFORE_TRIP = 30;

/** Food for a trip is at the jetty before it leaves; where its time is not known, in the afternoon. */
export const tripFoodTime = (date: string, time?: string | null): string =>
  `${date} ${time ? v346Fmt(Math.max(0, v346Hm(time) - BEFORE_TRIP)) : '15:00'}`;

/** A time that can be chosen: its value, empty for as soon as it is ready, and its day. */
export interface FoodSlot {
  value: string;
  day: 'soon' | 'today' | 'tomorrow';
}

/** The clock of the town: its day, and the minutes since midnight. */
export interface TownNow {
  date: string;
  minutes: number;
}

const STEP = 30;
const FIRST = 8 * 60;
/** It takes so long to cook and to bring. */
const SOONEST = 120;
const AFTER_LAST = 60;
const DAY_ENDS = 24 * 60 - 1;

/** A kitchen says itself until when it takes orders; this long on that day it still has food ready, HH:MM. */
export const readyUntil = ({ last_time }: Pick<KitchenInfo, 'last_time'>): string =>
  v346Fmt(Math.min(v346Hm(last_time) + AFTER_LAST, DAY_ENDS));

/** Whether a kitchen takes orders so many minutes after midnight. */
export const takesOrders = (
  { open_time, last_time, paused }: Pick<KitchenInfo, 'open_time' | 'last_time' | 'paused'>,
  minutes: number,
): boolean => !paused && minutes >= v346Hm(open_time) && minutes <= v346Hm(last_time);

function every30(from: number, until: number, date: string, day: FoodSlot['day']): FoodSlot[] {
  const slots: FoodSlot[] = [];
  for (let at = from; at <= until; at += STEP) slots.push({ value: `${date} ${v346Fmt(at)}`, day });
  return slots;
}

/** The times at which all these kitchens can deliver, and whether they cook now. */
export function slotsOf(
  kitchens: KitchenInfo[],
  { date, minutes }: TownNow,
): { slots: FoodSlot[]; open: boolean } {
  const first = Math.max(FIRST, ...kitchens.map(({ open_time }) => v346Hm(open_time)));
  const until = Math.min(DAY_ENDS, ...kitchens.map(one => v346Hm(readyUntil(one))));
  const open =
    kitchens.length > 0 && kitchens.every(kitchen => kitchen.open && takesOrders(kitchen, minutes));
  const soonest = Math.ceil((minutes + SOONEST) / STEP) * STEP;
  // After midnight and at dawn they are closed, but today is still to come.
  const opensLater = kitchens.length > 0 && minutes < first && !kitchens.some(({ paused }) => paused);
  const today = (from: number): FoodSlot[] => every30(from, until, date, 'today');
  const now: FoodSlot[] = open
    ? [{ value: '', day: 'soon' }, ...today(soonest)]
    : opensLater
      ? today(Math.max(first, soonest))
      : [];
  return { slots: [...now, ...every30(first, until, v346Day(date, 1), 'tomorrow')], open };
}
