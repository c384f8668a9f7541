import type { SharedSeats } from '../../../src/market/seats/types';
import { atTable, isCooked, isHelp, keepsHours } from '../../../src/places/catalogue/buying';
import { isServing, isThere, ON_THE_WAY, opensOn, tableTimes } from '../../../src/places/catalogue/opening';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { isBed, v42Person } from '../../../src/places/prices/price';
import { add, daysBetween, from, momentOf, nice, townDay, townTime } from '../../../src/shell/calendar/dates';
import { isOnWater, staysIn } from '../../boats/kept-in';
import { mayTakeGuests } from '../../boats/may-sail';
import { withId } from '../../store/lists';
import type { Business, Listing, Town } from '../../store/town';
import { notFresh } from '../fish/fresh';
import { type KitchenWish, kitchenRefuses, soldAs } from '../food/kitchens';
import { closedFor } from '../orders/handing-over';
import { againstTide } from '../seats/seats-and-tides';
import { settledAt, tooFew } from './company';
import { restsOn } from './rests';
import {
  aDay,
  byHour,
  daysOf,
  fewerFit,
  houseOf,
  isGroup,
  isInPerson,
  isJoined,
  isOneBoat,
  kinOf,
  leftOf,
  placesFor,
  roomIn,
  type Stretch,
  stretchesOf,
  type Taken,
  takenOf,
  takes,
  type Wish,
  workersIn,
} from './same-thing';
import { keepsItsPlace, ordersOf, stockLeft } from './stock';

/** Whether something can still be taken: whoever orders, says yes, pays or moves a booking asks `whyNot` with all of it. */

/** All that an order says of what it wants. */
export interface WholeWish extends Wish, KitchenWish {
  variant?: number;
  /** The day for which its business stands by it, though others cannot have it then. */
  stays?: string;
}

/** How many can be there at once: a dorm has its beds, and each departure of a boat or a group its places anew. */
function atOnce(town: Town, item: Listing): number {
  const house = houseOf(town, item);
  if (isInPerson(item)) return workersIn(town, item);
  if (isBed(house)) return (house.guests || 1) * aDay(house);
  if (!isOneBoat(item) && !isGroup(item)) return aDay(house);
  const room = v42Person(item) ? roomIn(town, item) : 1;
  return Number.isFinite(room) ? room : aDay(item);
}

// ---- closed, too late ----

/** Whether it is closed for whoever comes on a day: a package with a house has several nights. */
function restsFrom(town: Town, item: Listing): (day: string) => boolean {
  const rests = restsOn(town, item);
  return item.more?.lets ? day => daysOf(item, { qty: 1, day }).some(rests) : rests;
}

/** Whether another site has sold a day; a site knows what it has sold of a listing itself. */
function soldOutside(town: Town, item: Listing, except?: Listing): (day: string) => boolean {
  const busy = kinOf(town, item).flatMap(one => (one === except ? [] : (one.more?.outside?.busy ?? [])));
  return day => busy.some(([first, free]) => day >= first && day < free);
}

/** The same for an order that has its place: other sites give back what they have read here as taken. */
function soldBeside(town: Town, item: Listing, at: number, code?: string): (day: string) => boolean {
  const sold = soldOutside(town, item);
  const own = code ? town.orders.find(order => order.code === code) : undefined;
  const kept = own?.date_for && keepsItsPlace(own, at) ? daysOf(item, { ...own, day: own.date_for }) : [];
  return day => sold(day) && !kept.includes(day);
}

/** The hours at which it begins: its own, also those before its owner changed them, or when a ride or a person is wanted. */
function startsOf(item: Listing, time?: string | null): string[] {
  const { cat, more } = item;
  if (more?.times?.length) return time ? [...more.times, time] : more.times;
  return time && cat !== 'stay' && !isCooked(soldAs(item)) ? [time] : [];
}

/** The business whose hours say when somebody or a table can be had: who has start times of their own goes by these. */
const hoursKept = ({ businesses }: Town, item: Listing): Business | undefined =>
  atTable(soldAs(item)) || (keepsHours(soldAs(item)) && !item.more?.times?.length)
    ? withId(businesses, item.business)
    : undefined;

/** Why nobody is served at a table then, or comes; empty when they are. */
function notServing(town: Town, item: Listing, day: string, time?: string | null): string {
  const shop = hoursKept(town, item);
  return time && shop && !(atTable(soldAs(item)) ? isServing(shop, day, time) : isThere(shop, day, time))
    ? `${shop.name} is not open at ${time} on ${nice(day)} — pick another time`
    : '';
}

/** Tells of any day whether nobody comes on it, or not any more. */
function asleepOn(town: Town, item: Listing, at: number): (day: string) => boolean {
  const shop = hoursKept(town, item);
  if (!shop) return () => false;
  const today = townDay(0, at);
  return day => !(day > today ? opensOn(shop, day) : isThere(shop, day, undefined, at));
}

/** Why nobody can join any more on a day, at one start time or at all; empty when they can. */
function tooLate(item: Listing, day: string, at: number, time?: string | null): string {
  const ahead = Number(item.more?.attrs?.ahead) || 0;
  const starts = startsOf(item, time);
  // Nobody sets out on the water in the dark for pleasure, unless that is its hour.
  const last = item.cat === 'experience' && isOnWater(item) ? ANY_HOUR.at(-1) : ahead && '23:59';
  const times = starts.length || !last ? starts : [time || last];
  const over = (start: string): boolean => momentOf(`${day} ${start}`) <= at + ahead * 60_000;
  if (!times.some(over)) return '';
  if (times.every(over)) return `It is too late for ${nice(day)} — pick another day`;
  return time && over(time) ? `${time} is over — pick a later time` : '';
}

/** For how many nights a house is let at least. */
export const leastNights = ({ cat, more }: Listing): number =>
  (cat === 'stay' && Number(more?.attrs?.min_nights)) || 1;

// ---- places ----

interface Left {
  day: string;
  left: number;
}

/** What is left at an hour when a day has a limit, too: of places, or of parties that have a boat for themselves. */
function withinLimit(item: Listing, left: number, taken: readonly Taken[], day: string): number {
  const most = item.more?.per_day;
  if (!most) return left;
  const own = taken.filter(one => one.own && one.day === day);
  const rest = most - own.reduce((sum, { all, places }) => sum + (all ? 1 : places), 0);
  return isJoined(item) || !isOneBoat(item) ? Math.min(left, rest) : rest > 0 ? left : 0;
}

const HOURS = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`);
/** When somebody may want what has no hours of its own. */
const ANY_HOUR = HOURS.slice(6, 19);
/** Babysitters and cooks are wanted in the evening. */
const WITH_EVENING = HOURS.slice(6, 23);

/** When it can begin on a day: at its own hours, while its business is open, or by day. */
function hoursOf(town: Town, item: Listing, day: string): string[] {
  if (item.more?.times?.length) return item.more.times;
  if (hoursKept(town, item)?.hours) return HOURS.filter(time => !notServing(town, item, day, time));
  return isInPerson(item) ? WITH_EVENING : ANY_HOUR;
}

/** Tells for any wish which of its days has the least left; without an hour, at the best hour of that day. */
function placesLeft(
  town: Town,
  item: Listing,
  taken: readonly Taken[],
  sold = soldOutside(town, item),
): (wish: Wish, at?: number) => Left {
  const places = atOnce(town, item);
  const hourly = byHour(item);
  const then = (wish: Wish): Left => {
    const days = hourly ? [wish.day] : daysOf(item, wish);
    return stretchesOf(item, wish)
      .map((stretch, i): Left => {
        const left = sold(days[i]!) ? 0 : leftOf(places, stretch, taken);
        return { day: days[i]!, left: hourly ? withinLimit(item, left, taken, wish.day) : left };
      })
      .reduce((least, one) => (one.left < least.left ? one : least));
  };
  return (wish, at = 0) => {
    const allDay = then(wish);
    if (!hourly || wish.time || allDay.left >= places) return allDay;
    return hoursOf(town, item, wish.day)
      .filter(time => momentOf(`${wish.day} ${time}`) > at)
      .map(time => then({ ...wish, time }))
      .reduce((most, one) => (one.left > most.left ? one : most), allDay);
  };
}

const SOON = 14;

/** Tells of any other day or hour whether it is open and has a place for the same wish. */
function fitsOn(town: Town, item: Listing, at: number, except?: string): (other: Wish) => boolean {
  const sold = soldBeside(town, item, at, except);
  const leftFor = placesLeft(town, item, takenOf(town, item, at, except), sold);
  const rests = restsOn(town, item);
  const asleep = asleepOn(town, item, at);
  return other =>
    !daysOf(item, other).some(rests) &&
    !asleep(other.day) &&
    !tooLate(item, other.day, at, other.time) &&
    !againstTide(item, other.day, other.time) &&
    !staysIn(town, item, other.day, other.time) &&
    leftFor(other, at).left >= placesFor(item, other);
}

/** The next day that has a place for the same wish, when there is one soon. */
const nextDay = (wish: Wish, fits: (other: Wish) => boolean): string | undefined =>
  from(add(wish.day, 1), SOON).find(day => fits({ ...wish, day }));

/** From when until when it is free for the same wish, hour after hour: "06:00–10:00, 12:00–19:00". */
function freeFrom(hours: string[], item: Listing, wish: Wish, fits: (other: Wish) => boolean): string {
  const free: Stretch[] = [];
  for (const time of hours.filter(one => fits({ ...wish, time: one }))) {
    const { from, until } = stretchesOf(item, { ...wish, time })[0]!;
    const last = free.at(-1);
    if (last && from <= last.until) last.until = until;
    else free.push({ from, until });
  }
  return free
    .map(({ from, until }) => [from, until].map(at => townTime(at).slice(11)).join('–\u2060'))
    .join(', ');
}

/** They had it before the hours of people were kept, or keep it until they have paid: it is not taken from them. */
const hasIts = (town: Town, item: Listing, { day, time }: Wish, at: number, code?: string): boolean =>
  code !== undefined &&
  isInPerson(item) &&
  town.orders.some(
    order =>
      order.code === code &&
      keepsItsPlace(order, at) &&
      order.date_for === day &&
      (order.time || '') === (time || ''),
  );

/** Why the days of a wish have no place for it, and when there is one; empty when they have. Somebody may still step back. */
export function noPlace(town: Town, item: Listing, wish: Wish, at: number, except?: string): string {
  if (!wish.day || hasIts(town, item, wish, at, except)) return '';
  const sold = soldBeside(town, item, at, except);
  const leftFor = placesLeft(town, item, takenOf(town, item, at, except), sold);
  const needed = placesFor(item, wish);
  const { day, left } = leftFor(wish, at);
  if (left >= needed) return '';
  if (left > 0) return `Only ${left} left on ${nice(day)}: not enough for ${needed}`;
  const fits = fitsOn(town, item, at, except);
  const hour = byHour(item) ? wish.time : undefined;
  const time = hour && item.more?.times?.find(one => fits({ ...wish, time: one }));
  if (time) return `${hour} is already booked on ${nice(day)} — ${time} is free`;
  if (hour && !item.more?.times?.length) {
    const free = isInPerson(item) && freeFrom(hoursOf(town, item, day), item, wish, fits);
    if (free) return `${hour} is already booked on ${nice(day)} — free: ${free}`;
    if (free === false) return `${hour} is already booked on ${nice(day)} — pick another time`;
  }
  const next = nextDay(wish, fits);
  const full = `${nice(day)} is full: it is already booked`;
  return next ? `${full} — ${nice(next)} is free` : full;
}

/** Why so many cannot go together; empty when they can. */
function tooMany(town: Town, item: Listing, wish: WholeWish): string {
  const fit = fewerFit(town, item, wish);
  return fit ? `At most ${fit} people go together` : '';
}

/** The seats on a departure that are sold, or held for somebody who pays. */
export const takenSeats = (
  town: Town,
  item: Listing,
  { day, time }: Pick<Wish, 'day' | 'time'>,
  at: number,
  except?: string,
): string[] =>
  ordersOf(town, item, at, except)
    .filter(order => order.date_for === day && (order.time ?? '') === (time ?? ''))
    .flatMap(({ seats = [] }) => seats);

function seatGone(town: Town, item: Listing, wish: WholeWish, at: number, except?: string): string {
  const sold = wish.seats?.length ? takenSeats(town, item, wish, at, except) : [];
  const seat = wish.seats?.find(one => sold.includes(one));
  return seat ? `Seat ${seat} is taken by now — book again and pick another one` : '';
}

// ---- the one question ----

function noPieces(town: Town, item: Listing, { qty, day, variant }: WholeWish, except?: string): string {
  if (item.more?.stock_day && day !== item.more.stock_day) return '';
  const left = stockLeft(town, item, variant, except);
  if (left === undefined) return '';
  const options = item.more?.variants ?? [];
  const gone = options.find(({ id }) => id === variant);
  const other = options.find(({ id, stock }) => stock !== undefined && stockLeft(town, item, id, except));
  if (!left) return gone && other ? `${gone.name} is sold out — ${other.name} is there` : 'Sold out';
  return left < qty ? `Only ${left} left: not enough for ${qty}` : '';
}

const whenOpen = (closed: string, next?: string): string =>
  `Closed on ${nice(closed)} — ${next ? `${nice(next)} is free` : 'pick another day'}`;

function notThen(town: Town, item: Listing, wish: WholeWish, at: number, except?: string): string {
  const { day, qty, food } = wish;
  const time = wish.time ?? food?.slot?.slice(11);
  if (day < townDay()) return 'That day is over — pick another day';
  const least = leastNights(item);
  // What was agreed with the order stays when its owner changes the rule.
  if (!except && qty < least) return `At least ${least} nights`;
  const stands = wish.stays === day;
  const own = stands && town.orders.find(({ code }) => code === except);
  const closed =
    !stands && (daysOf(item, wish).find(restsOn(town, item)) || (asleepOn(town, item, at)(day) && day));
  return (
    // How long ahead a meal is ordered is its kitchen's to say.
    (!food && tooLate(item, day, at, time)) ||
    (!stands && !closed && notServing(town, item, day, time)) ||
    againstTide(item, day, time) ||
    (!stands &&
      staysIn(town, item, day, time, other => fitsOn(town, item, at, except)({ ...wish, day: other }))) ||
    (closed && whenOpen(closed, nextDay(wish, fitsOn(town, item, at, except)))) ||
    (!(own && keepsItsPlace(own, at)) && noPlace(town, item, wish, at, except)) ||
    seatGone(town, item, wish, at, except) ||
    (settledAt(item, wish) <= at && tooFew(town, item, wish, at, except)
      ? 'Too few people have booked: it does not go — pick another day'
      : '')
  );
}

/** Why its boat takes nobody who has not booked yet. */
function noPapers(town: Town, { boat_id }: Listing): string {
  const boat = boat_id && withId(town.boats, boat_id);
  return boat && !mayTakeGuests(town, boat)
    ? 'The papers of its boat have run out: until it has new ones it takes no new guests'
    : '';
}

/** Why a listing cannot be had as wished; empty when it can. `except` is the order that wishes it. */
export const whyNot = (town: Town, item: Listing, wish: WholeWish, at: number, except?: string): string =>
  notFresh(town, item) ||
  (!except && noPapers(town, item)) ||
  (wish.stays !== wish.day && tooMany(town, item, wish)) ||
  noPieces(town, item, wish, except) ||
  (wish.day
    ? notThen(town, item, wish, at, except)
    : wish.stays === undefined && closedFor(town, item, at)) ||
  kitchenRefuses(town, item, wish, at, except);

/** Others have all of it: what is closed, or too late by now, was not sold. */
export const isSoldOut = (town: Town, item: Listing, wish: WholeWish, at: number): boolean =>
  [notFresh(town, item), noPieces(town, item, wish), noPlace(town, item, wish, at)].some(Boolean);

/** Whether a booking can be had as it was agreed, also when others cannot book it any more: it is open then, at its hour, and has its place. */
export function isAsAgreed(town: Town, item: Listing, wish: WholeWish, at: number, code: string): boolean {
  const { food, time } = wish;
  if (food) return !kitchenRefuses(town, item, wish, at, code);
  const { times = [] } = item.more ?? {};
  const begins = !time || !times.length || item.cat === 'stay' || times.includes(time);
  return (
    begins &&
    !daysOf(item, wish).some(restsOn(town, item)) &&
    !notServing(town, item, wish.day, time) &&
    !tooMany(town, item, wish) &&
    !noPlace(town, item, wish, at, code)
  );
}

/**
 * The same for the hour of the wish, or each hour of a day at which it begins; free hours are left out. The empty hour is that
 * of what has none, and says why a day has no free one.
 */
export function whyNotOn(
  town: Town,
  item: Listing,
  wish: WholeWish,
  at: number,
  except?: string,
): Record<string, string> {
  const place = item.max_people && atTable(soldAs(item)) && withId(town.businesses, item.business);
  const hours = wish.time ? [wish.time] : place ? tableTimes(place, wish.day, at) : startsOf(item);
  const whys = (hours.length ? hours : ['']).map(time => [
    time,
    whyNot(town, item, { ...wish, time: time || undefined }, at, except),
  ]);
  const gone = whys.filter(([, why]) => why);
  const isDayGone = !wish.time && gone.length === whys.length;
  return Object.fromEntries(isDayGone ? [...gone, ['', gone.at(-1)![1]]] : gone);
}

/** Whether one guest can have all of them on one day: two trips of a boat need hours of their own. */
export function fitTogether(town: Town, items: readonly Listing[]): boolean {
  const day = townDay(1);
  const fits = ([item, ...others]: readonly Listing[], before: [Listing, Wish][]): boolean => {
    if (!item) return true;
    const kin = kinOf(town, item);
    const taken = before.flatMap(([one, wish]) => (kin.includes(one) ? takes(town, item, one, wish) : []));
    const leftFor = placesLeft(town, item, taken, () => false);
    const { times = [] } = item.more ?? {};
    return (times.length ? times : [undefined])
      .map(time => ({ qty: 1, day, time }))
      .some(wish => leftFor(wish).left > 0 && fits(others, [...before, [item, wish]]));
  };
  return fits(items, []);
}

/** The first of its hours at which it can still be had as wished. */
export const freeHour = (town: Town, item: Listing, wish: WholeWish, at: number): string | undefined =>
  (byHour(item) ? item.more?.times : undefined)?.find(time => !whyNot(town, item, { ...wish, time }, at));

// ---- what calendars show ----

/** What others have of a listing itself, by day. */
function takenDays(taken: readonly Taken[]): Map<string, number> {
  const days = new Map<string, number>();
  for (const { own, day, places } of taken) if (own) days.set(day, (days.get(day) ?? 0) + places);
  return days;
}

/** How many go along on a day, and how many it takes, none when there is no limit; the children by start time. */
export function companyOn(town: Town, item: Listing, day: string): Omit<SharedSeats, 'shared' | 'min'> {
  const at = Date.now();
  const all = takenOf(town, item, at);
  const taken = takenDays(all).get(day) ?? 0;
  const seats = taken + placesLeft(town, item, all)({ qty: 1, day }, at).left;
  const kids: Record<string, number> = {};
  for (const order of ordersOf(town, item, at)) {
    const time = order.time ?? '';
    if (order.date_for === day) kids[time] = (kids[time] ?? 0) + (orderFacts(order).kids ?? 0);
  }
  return { taken, seats: Number.isFinite(seats) ? seats : undefined, kids };
}

/** A coming day that somebody has booked, with a place left for others. */
interface Begun {
  day: string;
  taken: number;
  seats: number;
}

export function begunDays(town: Town, item: Listing): Begun[] {
  const at = Date.now();
  const all = takenOf(town, item, at);
  const leftFor = placesLeft(town, item, all);
  const rests = restsOn(town, item);
  return [...takenDays(all)]
    .filter(([day]) => day >= townDay() && !tooLate(item, day, at) && !rests(day))
    .map(([day, taken]) => ({ day, taken, left: leftFor({ qty: 1, day }, at).left }))
    .filter(({ left }) => left > 0)
    .map(({ day, taken, left }) => ({ day, taken, seats: taken + left }));
}

/** The days, from today, for which somebody has booked it, or the house to which it belongs. */
export function bookedDays(town: Town, item: Listing): string[] {
  const isAlone = isOneBoat(item) || isInPerson(item);
  const taken = takenOf(town, item, Date.now()).filter(({ own }) => own || !isAlone);
  const days = taken.map(one => (isOneBoat(item) ? one.day : townDay(0, one.from)));
  return [...new Set(days)].filter(day => day >= townDay()).sort();
}

const AHEAD = 400;

/** The days of the coming year on which other sites must not sell it: closed here, or taken. They know their own. */
export function goneDays(town: Town, item: Listing): string[] {
  const leftFor = placesLeft(town, item, takenOf(town, item, Date.now()), soldOutside(town, item, item));
  const rests = restsFrom(town, item);
  return from(townDay(), AHEAD).filter(day => rests(day) || leftFor({ qty: 1, day }).left <= 0);
}

const FEW = 4;

/** The days of the coming year. Whoever asks about many listings makes them once. */
export const yearAhead = (): string[] => from(townDay(), AHEAD);

/** Until which day it is too late to join; none where somebody can today. Those days are closed, too. */
export function lateUntil(item: Listing, days = yearAhead()): string | undefined {
  const at = Date.now();
  const first = days.find(day => !tooLate(item, day, at)) ?? townDay(AHEAD);
  return first > days[0]! ? add(first, -1) : undefined;
}

/** Tells on which days something of it may be taken: on all others it has its usual places. */
function touchedBy(town: Town, item: Listing, taken: readonly Taken[]): (day: string) => boolean {
  if (kinOf(town, item).some(({ more }) => more?.outside?.busy?.length)) return () => true;
  // Whoever comes that much earlier may still be there.
  const stays = Math.max(...stretchesOf(item, { qty: 1, day: townDay() }).map(({ until }) => until));
  const before = daysBetween(townDay(), townDay(0, stays));
  const days = new Set(
    taken.flatMap(({ day, from: begins, until }) => {
      const first = townDay(-before, begins);
      return [day, ...from(first, daysBetween(first, townDay(0, until)) + 1)];
    }),
  );
  return day => days.has(day);
}

/** The days of the coming year that are not simply free: "closed", "full" or "left:<n>". */
export function dayStates(town: Town, item: Listing, days = yearAhead()): Record<string, string> {
  const at = Date.now();
  const taken = takenOf(town, item, at);
  const leftFor = placesLeft(town, item, taken);
  const places = leftFor({ qty: 1, day: townDay(10 * AHEAD) }).left;
  const isTouched = touchedBy(town, item, taken);
  const rests = restsFrom(town, item);
  const asleep = asleepOn(town, item, isHelp(soldAs(item)) ? at + ON_THE_WAY : at);
  const late = lateUntil(item, days) ?? '';
  const states: Record<string, string> = {};
  for (const day of days) {
    if (day <= late || rests(day) || asleep(day)) {
      states[day] = 'closed';
      continue;
    }
    const left = isTouched(day) ? leftFor({ qty: 1, day }, at).left : places;
    if (left <= 0) states[day] = 'full';
    else if (left < places && left <= FEW) states[day] = `left:${left}`;
  }
  return states;
}
