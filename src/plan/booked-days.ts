import { checkInText, comesAt, inTownFrom, landsOn, leavesTown } from '../market/trips/hours';
import { besidesOrders, type OtherTrip } from '../market/trips/other-trips';
import type { Order } from '../market/types';
import { v30Item } from '../places/catalogue/find';
import { bookedItem } from '../places/orders/booked-item';
import { ORDER_TXT } from '../places/orders/order-words';
import { isAsked, isHad, lastDay, stateOf } from '../places/orders/states';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { townDay, v346Fmt, v346Hm } from '../shell/calendar/dates';
import { dotted, emblem, type Html, html, label, type Part } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { friendsOrders, held, howItStands, isBooked, pickBooked } from './booked';
import type { PlanEntry } from './dates/types';
import { partAt, partTaken, usualHour } from './hours';
import { pickLine, pickNote } from './my-days/lines';
import { dayPicks, hourOf, listingOf } from './my-days/picks';
import type { DayPick } from './my-days/types';
import { DAY, meet, type Outing, outing, SHARED, unlisted } from './outings';
import { type SlotLine, slotLine } from './parts';
import { v30PlanItems } from './trip-plan/lines';
import { thePlan } from './trip-plan/plan';
import type { PartOfDay } from './types';
import { type ToldLine, withWays } from './way-home';

/** What stands on a day already, whichever planner shows it. */

/** A line and the hour at which it begins; empty where that is not known. */
export interface DayLine {
  at: string;
  /** The listing, or the shared sail. */
  id?: string;
  item?: CatalogueItem;
  /** The part of the day that is booked with it. */
  part?: PartOfDay;
  markup: Html;
}

export const byHour = (a: DayLine, b: DayLine): number => (a.at || '99').localeCompare(b.at || '99');

export const inOrder = (lines: DayLine[]): Html[] => lines.sort(byHour).map(({ markup }) => markup);

/** The lines of a day as they stand there, with the boats from bed to bed. */
export function withBed(
  day: string,
  lines: readonly DayLine[],
  people: number,
  house?: CatalogueItem,
  comes = false,
): ToldLine[] {
  const stops = lines.map(({ at, item, markup }) => ({
    item: at ? item : undefined,
    t: at,
    markup,
    leads: at !== '' && !item,
  }));
  return withWays(day, stops, people, house, comes);
}

const booked = (
  at: string,
  line: Omit<SlotLine, 'when'>,
  hour: Part = at,
  state: Part = html`Booked`,
): DayLine => ({
  at,
  markup: slotLine({ ...line, when: dotted(hour, state) }),
});

const ordersOn = (day: string): Order[] => held().filter(order => order.date_for === day);

/** What is booked, also by friends, with its listing. */
const bookings = () => [
  ...held().map(order => ({ ...order, listing: bookedItem(order) })),
  ...friendsOrders().map(order => ({ ...order, minutes: order.listing.minutes })),
];

/** When a booking begins; what has no hour of its own takes the part of the day that suits it. */
function beginsOf({ time, listing }: ReturnType<typeof bookings>[number]): string | undefined {
  const part = partTaken(listing);
  return time || (part && usualHour(part));
}

/** Who flies out does nothing more on that day. */
function flight(day: string): Outing[] {
  const leaves = leavesTown(day);
  return leaves ? [{ begins: v346Hm(leaves), ends: DAY }] : [];
}

/** What people go to on a day that is booked, and their flight out. A house waits for its guests. */
export const outingsOn = (day: string): Outing[] => [
  ...bookings().flatMap(one => {
    const begins = one.date_for === day && one.cat !== 'stay' && beginsOf(one);
    return begins ? [one.listing ? outing(one.listing, begins) : unlisted(begins, one.minutes)] : [];
  }),
  ...othersOn(day).flatMap(({ at, sail }) => (at ? [unlisted(at, sail ? SHARED : undefined)] : [])),
  ...flight(day),
];

/** Whether somebody is not ashore yet on a day, or out with something that they have booked, when a thing begins. */
export const isBusy = (day: string, hour: string, item?: CatalogueItem): boolean =>
  hour < inTownFrom(day) || outingsOn(day).some(out => meet(out, item ? outing(item, hour) : unlisted(hour)));

/** The listings that are booked for days to come. */
export const bookedAhead = (): string[] =>
  bookings().flatMap(order => (lastDay(order) >= townDay() && order.listing?.id) || []);

/** Whether the guests have a house for the night of a day. */
export const isHoused = (day: string): boolean =>
  bookings().some(order => order.cat === 'stay' && order.date_for! <= day && lastDay(order) > day);

/** What is left to plan for these days: nothing that is booked for the days to come, and no second house. */
export function unbooked(entries: readonly PlanEntry[], dates: readonly string[]): PlanEntry[] {
  const taken = bookedAhead();
  const housed = dates.some(isHoused);
  return entries.filter(({ key, tab }) => !taken.includes(key) && !(housed && tab === 'stay'));
}

/** When somebody comes ashore on one of these days, with the day; empty when they do not. */
export function landing(dates: readonly string[]): string {
  const day = dates.find(landsOn);
  return day ? `${day} ${landsOn(day)}` : '';
}

const othersOn = (day: string): OtherTrip[] =>
  besidesOrders().filter(trip => trip.day === day && trip.tab < 2);

/** Whether a boat from the airport, or to it, is booked for a day. */
export const hasAirportBoat = (day: string, way: OtherTrip['airport']): boolean =>
  othersOn(day).some(({ airport }) => airport === way) || ordersOn(day).some(({ flight }) => Boolean(flight));

/** Whether something is booked for a part of a day, or lasts into it. */
export const isTaken = (day: string, part: PartOfDay): boolean =>
  isBusy(day, usualHour(part)) || outingsOn(day).some(({ begins }) => partAt(v346Fmt(begins)) === part);

/** What somebody has booked, joined or hired for a day. */
export function bookedOn(day: string): DayLine[] {
  const ofOrder = (order: Order): DayLine => {
    const item = bookedItem(order);
    const line = { item, icon: emblem('✅'), title: order.item.title, open: tap('orderSheet', order) };
    return {
      ...booked(
        comesAt(order),
        line,
        order.time ?? checkInText(order),
        isAsked(order) || isHad(order) ? label(ORDER_TXT[stateOf(order)]) : howItStands(order, html`Booked`),
      ),
      id: item?.id,
      item,
      part: partTaken(item, order.time ?? undefined),
    };
  };
  const orders = ordersOn(day);
  const isStay = ({ cat }: Order): boolean => cat === 'stay';
  return [
    ...orders.filter(order => !isStay(order)).map(ofOrder),
    ...othersOn(day).map(({ at = '', icon, title, action, sail, status }) => ({
      // A boat that nobody has taken yet is only asked for.
      ...booked(at, { icon: emblem(icon), title, open: tap(action) }, at, status),
      id: sail,
      part: partTaken(undefined, at),
    })),
    // The boat that brings somebody to their room comes before it.
    ...orders.filter(isStay).map(ofOrder),
  ];
}

/** What is to be booked for a day: from the cart, then from the plan, each thing once, and nothing that is picked. */
export function plannedOn(day: string): DayLine[] {
  const plan = thePlan();
  const picked = dayPicks().flatMap(({ kind, ref, d }) => (kind === 'it' && d === day ? String(ref) : []));
  const inCart = V30.cart
    .filter(({ date }) => date === day)
    .map(({ id, time }) => ({ id, time, where: html`In your cart`, open: tap('v30Cart') }));
  const inPlan = (plan ? v30PlanItems(plan) : [])
    .filter(({ date }) => date === day)
    .map(({ it: { id }, time }) => ({ id, time, where: html`In your plan`, open: tap('v342Plan', 4) }));
  const all = [...inCart, ...inPlan.filter(({ id }) => !inCart.some(one => one.id === id))];
  return all.flatMap(({ id, time = '', where, open }) => {
    const item = v30Item(id);
    return item && !isBooked(item, day) && !picked.includes(item.id)
      ? {
          at: time,
          id: item.id,
          item,
          markup: slotLine({ when: dotted(time, where), item, title: item.name, open }),
        }
      : [];
  });
}

/** A pick among what else stands on its day, with what it comes to for everybody. */
export function pickedLine(pick: DayPick, more: Partial<SlotLine> = {}): DayLine {
  const about = dotted(html`In My days`, pickNote(pick));
  return { at: hourOf(pick) ?? '', item: listingOf(pick), markup: pickLine(pick, { about, ...more }) };
}

/** A pick that was booked stands there as such. */
export const stillPicked = <P extends DayPick>(picks: readonly P[]): P[] =>
  picks.filter(pick => !pickBooked(pick));
