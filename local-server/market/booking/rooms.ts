import type { SharedSeats } from '../../../src/market/seats/types';
import { closedOn } from '../../../src/places/catalogue/opening';
import { kidsIn } from '../../../src/places/orders/booking-note';
import { isBought, isToPay } from '../../../src/places/orders/states';
import { v42Person } from '../../../src/places/prices/price';
import { add, momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { sharing } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Details {
    /** Pieces in the shop; absent when nobody counts them. */
    stock?: number;
    /** The pieces are those of this one day: a pot is full again tomorrow. */
    stock_day?: string;
    /** Houses, seats or hours that a day has: 0 for no limit, absent for what is usual in its category. */
    per_day?: number;
    /** Weekdays on which it rests, 0 for Sunday. */
    rests?: number[];
    /** Days on which its owner has closed it. */
    closed_days?: string[];
  }
}

/** What somebody wants of a listing: pieces, people or nights, and from which day. */
interface Wish {
  qty: number;
  day: string;
  variant?: number;
  /** On a boat: the departure, and the seats on it. */
  time?: string | null;
  seats?: string[];
  /** It names the children who come along. */
  note?: string;
}

/** What a day has of a listing that doesn't say: one house, twelve seats. */
const USUAL: Record<string, number> = { stay: 1, experience: 12, service: 6, transport: 12, event: 40 };

/** Fish that is reserved keeps its kilos before it can be paid; other requests keep nothing. */
const keepsItsPlace = (order: KeptOrder, at: number): boolean =>
  isBought(order) || (isToPay(order) && order.held > at);

/** The days that a booking fills: a stay its nights, everything else one. */
export const daysOf = (cat: string, { qty, day }: Pick<Wish, 'qty' | 'day'>): string[] =>
  Array.from({ length: cat === 'stay' ? qty : 1 }, (_, nights) => add(day, nights));

/** Children sit on a boat like everybody; whoever has the whole boat has room for them. */
const eachDay = (item: Listing, { qty, note = '' }: Pick<Wish, 'qty' | 'note'>): number => {
  if (item.cat === 'stay') return 1;
  return item.boat_id && v42Person(item) ? qty + (kidsIn(note) ?? 0) : qty;
};

/** The orders by the listing that they are for. */
const byListing = sharing(({ item }: KeptOrder) => item.id);

const ordersOf = (town: Town, item: Listing, at: number, except = ''): KeptOrder[] =>
  byListing(town.orders, item.id).filter(order => order.code !== except && keepsItsPlace(order, at));

const WHOLE_HOUSE = 'stay.villa';
const isHouseOf = (house: Listing, room: Listing): boolean =>
  house.kind === WHOLE_HOUSE && aDay(house) === 1 && room.parent_id === house.id;

/** Whoever has a whole house has its rooms as well, and while somebody has a room, the house is not free. */
const letWith = ({ items }: Town, item: Listing): Listing[] =>
  item.parent_id || item.kind === WHOLE_HOUSE
    ? items.filter(other => isHouseOf(other, item) || isHouseOf(item, other))
    : [];

/** How much of a listing is taken on each day. */
function takenDays(town: Town, item: Listing, at: number, except?: string): Map<string, number> {
  const taken = new Map<string, number>();
  for (const one of [item, ...letWith(town, item)])
    for (const { qty, date_for, note } of ordersOf(town, one, at, except))
      for (const day of date_for ? daysOf(item.cat, { qty, day: date_for }) : [])
        taken.set(day, one === item ? (taken.get(day) ?? 0) + eachDay(item, { qty, note }) : aDay(item));
  return taken;
}

const restsOn = (town: Town, { business, more }: Listing, day: string): boolean =>
  (more?.attrs?.day || day) !== day ||
  more?.rests?.includes(new Date(day).getUTCDay()) ||
  more?.closed_days?.includes(day) ||
  closedOn(town.businesses.find(({ id }) => id === business)?.closed, day);

/** Whether another site has sold a day. */
function soldOutside(town: Town, item: Listing): (day: string) => boolean {
  const busy = [item, ...letWith(town, item)].flatMap(({ more }) => more?.outside?.busy ?? []);
  return day => busy.some(([from, free]) => day >= from && day < free);
}

/** A house without a limit is let once all the same. */
function aDay({ cat, more }: Listing): number {
  const usual = more?.per_day === 0 && cat !== 'stay' ? undefined : USUAL[cat];
  return more?.per_day || (usual ?? Number.POSITIVE_INFINITY);
}

/** So many pieces of a listing are sold: of a dish, those of today. */
export const soldOf = (town: Town, item: Listing): number =>
  ordersOf(town, item, Date.now())
    .filter(({ date_for }) => !item.kind?.startsWith('food.') || date_for === townDay())
    .reduce((sum, { qty }) => sum + qty, 0);

/** Pieces left in the shop, of an option when it counts its own; none when nobody counts. */
export function stockLeft(town: Town, item: Listing, variant?: number, except?: string): number | undefined {
  const option = item.more?.variants?.find(({ id, stock }) => id === variant && stock !== undefined);
  const stock = option ? option.stock : item.more?.stock;
  if (stock === undefined) return undefined;
  const day = item.more?.stock_day;
  if (day && day !== townDay()) return undefined;
  const sold = ordersOf(town, item, Date.now(), except)
    .filter(order => !option || order.variant === variant)
    .filter(({ date_for }) => !day || date_for === day);
  return Math.max(0, stock - sold.reduce((sum, { qty }) => sum + qty, 0));
}

/** Why the days of a wish have no place for it; empty when they have. Somebody may still step back. */
export function noPlace(town: Town, item: Listing, wish: Wish, at: number, except?: string): string {
  const taken = takenDays(town, item, at, except);
  const sold = soldOutside(town, item);
  for (const day of wish.day ? daysOf(item.cat, wish) : []) {
    const left = sold(day) ? 0 : aDay(item) - (taken.get(day) ?? 0);
    if (left <= 0) return `${nice(day)} is full: it is already booked`;
    const needed = eachDay(item, wish);
    if (left < needed) return `Only ${left} left on ${nice(day)}: not enough for ${needed}`;
  }
  return '';
}

/** Why a listing cannot be had as wished; empty when it can. `except` is the order that wishes it. */
export function whyNot(town: Town, item: Listing, wish: Wish, at: number, except?: string): string {
  const today = !item.more?.stock_day || wish.day === item.more.stock_day;
  const stock = today ? stockLeft(town, item, wish.variant, except) : undefined;
  if (stock === 0) return 'Sold out';
  if (stock !== undefined && stock < wish.qty) return `Only ${stock} left: not enough for ${wish.qty}`;
  if (!wish.day) return '';
  if (wish.day < townDay()) return 'That day is over — pick another day';
  const closed = daysOf(item.cat, wish).find(day => restsOn(town, item, day));
  if (closed) return `Closed on ${nice(closed)} — pick another day`;
  const full = noPlace(town, item, wish, at, except);
  if (full) return full;
  const sold = wish.seats?.length ? takenSeats(town, item, wish, at, except) : [];
  const seat = wish.seats?.find(one => sold.includes(one));
  return seat ? `Seat ${seat} is taken by now — book again and pick another one` : '';
}

/** Why a house is not let for so few nights; empty when it is. */
export function tooShort({ cat, more }: Listing, nights: number): string {
  const least = cat === 'stay' ? Number(more?.attrs?.min_nights) : 0;
  return nights < least ? `At least ${least} nights` : '';
}

/** Why so many cannot go together; empty when they can. */
export const tooMany = ({ unit, max_people: most }: Listing, qty: number): string =>
  most && v42Person({ unit }) && qty > most ? `At most ${most} people go together` : '';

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

/** How many go along on a day, and how many it takes, none when there is no limit; the children by start time. */
export function companyOn(town: Town, item: Listing, day: string): Omit<SharedSeats, 'shared' | 'min'> {
  const seats = aDay(item);
  const taken = takenDays(town, item, Date.now()).get(day) ?? 0;
  const kids: Record<string, number> = {};
  for (const { date_for, time, note } of ordersOf(town, item, Date.now()))
    if (date_for === day) kids[time ?? ''] = (kids[time ?? ''] ?? 0) + (kidsIn(note) ?? 0);
  return { taken, seats: Number.isFinite(seats) ? seats : undefined, kids };
}

/** Why nobody can join any more on a day, at one start time or at all; empty when they can. */
export function tooLate(item: Listing, on: string, at: number, time?: string | null): string {
  const { times: starts = [], attrs } = item.more ?? {};
  const ahead = Number(attrs?.ahead) || 0;
  const day = on || (ahead ? townDay() : '');
  const times = starts.length || !ahead ? starts : [time || '23:59'];
  const over = (start: string): boolean => momentOf(`${day} ${start}`) <= at + ahead * 60_000;
  if (!day || !times.some(over)) return '';
  if (times.every(over)) return `It is too late for ${nice(day)} — pick another day`;
  return time && over(time) ? `${time} is over — pick a later time` : '';
}

/** A coming day that somebody has booked, with a place left for others. */
interface Begun {
  day: string;
  taken: number;
  seats: number;
}

export function begunDays(town: Town, item: Listing): Begun[] {
  const at = Date.now();
  const seats = aDay(item);
  const sold = soldOutside(town, item);
  return [...takenDays(town, item, at)]
    .filter(([day, taken]) => day >= townDay() && taken < seats && !tooLate(item, day, at))
    .filter(([day]) => !restsOn(town, item, day) && !sold(day))
    .map(([day, taken]) => ({ day, taken, seats }));
}

/** The days, from today, for which somebody has booked it. */
export const bookedDays = (town: Town, item: Listing): string[] =>
  [...takenDays(town, item, Date.now()).keys()].filter(day => day >= townDay()).sort();

/** The coming days that bookings made here have filled: other sites know their own. */
export const filledDays = (town: Town, item: Listing): string[] =>
  [...takenDays(town, item, Date.now())]
    .filter(([day, taken]) => day >= townDay() && taken >= aDay(item))
    .map(([day]) => day);

const AHEAD = 400;
/** Nothing is ordered more days ahead. */
const LONGEST = 4;
const FEW = 4;

/** The days of the coming year that are not simply free: "closed", "full" or "left:<n>". */
export function dayStates(town: Town, item: Listing): Record<string, string> {
  const at = Date.now();
  const taken = takenDays(town, item, at);
  const sold = soldOutside(town, item);
  const states: Record<string, string> = {};
  for (let day = townDay(), n = 0; n < AHEAD; n++, day = add(day, 1)) {
    const left = sold(day) ? 0 : aDay(item) - (taken.get(day) ?? 0);
    if (restsOn(town, item, day) || (n < LONGEST && tooLate(item, day, at))) states[day] = 'closed';
    else if (left <= 0) states[day] = 'full';
    else if (taken.has(day) && left <= FEW) states[day] = `left:${left}`;
  }
  return states;
}
