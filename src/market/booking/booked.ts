import { DB } from '../../places/catalogue/db';
import { readTaken, whyTaken } from '../../places/catalogue/start-times';
import { MOST_PEOPLE } from '../../places/limits';
import { isDoneSo } from '../../places/manner';
import { costFor, costOf } from '../../places/prices/day-prices';
import { countedBy, type Guests, isBed, isForEach, isWholeBoat, quantityOf } from '../../places/prices/price';
import { oneFor, takesAll } from '../../places/proposed';
import { areMany, roomsTogether } from '../../places/rooms-together';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN, visitRuns } from '../../places/visit';
import { type Coming, howManyFit, inRooms, placesOf, tooFewFor } from '../../places/who-comes';
import { daysBetween, from, runs, townClock, townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { V42, V312 } from '../state';
import type { CartLine } from '../types';
import { extrasOf, type LineExtras } from './chosen-extras';
import { visitMonths } from './day-out';

/** What the open booking would put into the cart, as it is chosen now. */

/** The nights of the visit; none while nobody has said when they leave. */
export function visitNights(): string[] {
  const { a, b } = V42;
  if (visitMonths()) return visitRuns().flat();
  return a && b > a ? from(a, daysBetween(a, b)) : [];
}

export const v42Nights = (): number => visitNights().length;

export interface Booked {
  item: CatalogueItem;
  qty: number;
  date: string;
  extras: LineExtras;
}

/** The rooms of a stay: all that the same business lets. */
export const roomsOf = ({ shop }: CatalogueItem): CatalogueItem[] =>
  shop
    ? DB.items.filter(one => one.cat === 'stay' && one.srvId && one.price && one.shop?.slug === shop.slug)
    : [];

/** For so many the search is; 0 while nobody knows. */
export const searchedFor = (): number => (V42.nSet ? V42.n : V42.tab === 'stay' ? CHOSEN.sleepers : 0);

/** People, as far as somebody has said how many. */
export const party = (): number => searchedFor() || 1;

/** Each run of nights that a room is wanted for; where nobody has said them, any one night. */
type Stay = readonly Pick<Guests, 'date' | 'nights'>[];
const stayOf = (nights: Stay): Stay => (nights.length ? nights : [{}]);

const visitStay = (): Stay => stayOf(runs(visitNights()).map(run => ({ date: run[0], nights: run.length })));

const stayCost = (room: CatalogueItem, people: number, stay: Stay): number =>
  stay.reduce((sum, run) => sum + costFor(room, { people, ...run }), 0);

/** It can be had on all of these nights, as far as that was asked for. */
const isFree = (room: CatalogueItem, stay: Stay): boolean =>
  stay.every(run => takesAll(room, { people: 1, ...run }));

/** A listing with the others of its house that the party needs beside it; nothing when that is too small. */
export const roomsFor = (item: CatalogueItem, people = party(), stay = visitStay()): CatalogueItem[] =>
  roomsTogether(
    item,
    () => roomsOf(item).filter(room => isFree(room, stay)),
    { people, rooms: V42.rooms, many: areMany(DB.items, people) },
    room => stayCost(room, people, stay),
  );

/**
 * The rooms that are proposed for the open booking: the cheapest of the house that take everybody, else the largest; of
 * whoever has chosen a room, that one with those that it needs beside it.
 */
export function proposedRooms(item: CatalogueItem): CatalogueItem[] {
  const [people, stay] = [bookedFor(), stayOf(nightRuns())];
  const cost = (rooms: CatalogueItem[]): number =>
    rooms.reduce((sum, room) => sum + stayCost(room, people, stay), 0);
  const all = V42.bk!.any ? roomsOf(item) : [item];
  const [best] = all
    // Who comes together shares no dorm.
    .filter(room => isFree(room, stay) && (people === 1 || !isBed(room)))
    .map(room => roomsFor(room, people, stay))
    .filter(({ length }) => length > 0)
    .sort((a, b) => cost(a) - cost(b));
  return best ?? [oneFor(all, { people }) ?? item];
}

export const chosenRooms = (item: CatalogueItem): CatalogueItem[] => {
  const { pick } = V42.bk!;
  const rooms = roomsOf(item).filter(({ id }) => pick[id]);
  return rooms.length || !pick[item.id] ? rooms : [item];
};

/** The nights of a stay in runs, each with how it was picked. */
export function nightRuns(): { date: string; nights: number; by: CartLine['nights'] }[] {
  const { mode, nights } = V42.bk!.days;
  return nights ? runs(bookedDays()).map(run => ({ date: run[0]!, nights: run.length, by: mode })) : [];
}

/** The days that are chosen; those that went by while the sheet stood open are none. */
export const bookedDays = (): string[] => V42.bk!.days.dates.filter(day => day >= townDay());

/** The seats that are picked for the open booking. */
export const seatsPicked = (): string[] =>
  V42.bk!._sk !== undefined && V312.seatMap !== null ? V312.seats : [];

/** So many of their own helpers come along on a boat. */
export const helpersAlong = (): number =>
  Object.values(V42.bk!.help ?? {}).reduce((sum, count) => sum + count, 0);

/** For how many the open booking is, children on a boat not counted: nobody sits on a seat that is not theirs. */
export const bookedFor = (): number =>
  Math.max(V42.bk!.people ?? 1, seatsPicked().length - (V42.bk!.kids ?? 0) - helpersAlong());

/** Whoever stays ashore leaves their seat; so many adults come. */
export function leaveSeats(adults: number): void {
  const { people = 1, kids = 0 } = V42.bk!;
  V312.seats = V312.seats.slice(0, Math.max(adults, people) + kids + helpersAlong());
}

/** The start times that are still to come on all of some days. */
export const timesOn = (days: readonly string[]): string[] =>
  V42.bk!.times.filter(time => !days.includes(townDay()) || time > townClock());

/** Those that are offered for the open booking. */
export const timesLeft = hookPoint('timesLeft', (): string[] => timesOn(bookedDays()), ['before a flight']);

export const tideAllows = (time: string): boolean =>
  !V42.bk!.tide?.some(limit => limit.time === time && !limit.ok);

/** Those that can be chosen: the tide lets the boat leave. */
export const timesToChoose = (): string[] => timesLeft().filter(tideAllows);

/** A sentence that asked for it has said how many come, and its price counts something else. */
function namedFor(item: CatalogueItem): boolean {
  const { people = 1 } = CHOSEN.counted(item);
  return people > 1 && people <= MOST_PEOPLE && quantityOf(item, { people }) === 1;
}

/** One party has it for itself, and says how many come: on a boat, to dinner, or where there is room for so many. */
export const asksPeople = (item: CatalogueItem): boolean =>
  !isForEach(item) &&
  !['shop', 'stay'].includes(item.cat) &&
  (item.maxPeople !== undefined ||
    (item.cat === 'transport' && item.k6 !== 'boats.cargo') ||
    isDoneSo(item, 'for a party') ||
    namedFor(item));

/** There is no more of it to ask for: it is one boat, or its days are counted in the calendar. */
export const isSingle = (item: CatalogueItem): boolean =>
  isWholeBoat(item) || (countedBy(item) === 'day' && bookedDays().length > 1);

/** People, or whatever else is counted: boats, pieces. */
export const howMany = (item: CatalogueItem): number =>
  isForEach(item) ? bookedFor() : isSingle(item) ? 1 : V42.bk!.q;

/** Who comes with the open booking. */
export const comes = (item: CatalogueItem): Coming => ({
  qty: howMany(item),
  people: bookedFor(),
  kids: V42.bk!.kids || undefined,
  helpers: helpersAlong() || undefined,
  seats: seatsPicked(),
});

/** So many places that takes. */
export const placesIn = (item: CatalogueItem): number => placesOf(item, comes(item));

/**
 * How much of a listing is wanted, and from which days on: so many nights of a room, else places on each day. Goods have
 * no day, whatever is known of the visit.
 */
function wishesFor(item: CatalogueItem): Parameters<typeof readTaken>[0] {
  if (item.cat === 'shop') return [];
  return item.cat === 'stay'
    ? nightRuns().map(({ date, nights }) => ({ item, qty: nights, day: date, people: bookedFor() }))
    : bookedDays().map(day => ({ item, qty: placesIn(item), day, time: V42.bk!.t }));
}

/** Why others leave no place for that, at a time or at any; empty when there is one. */
export function whyFull(item: CatalogueItem, time = ''): string {
  const times = time || !V42.bk!.times.length ? [time] : timesToChoose();
  const whys = times.map(at =>
    wishesFor(item)
      .map(({ day, qty, people }) => whyTaken(item, day, at, qty, people))
      .find(Boolean),
  );
  return (whys.every(Boolean) && whys[0]) || '';
}

/** The first of its days on which others leave too few places, or none. */
export function fullDay(item: CatalogueItem): string | undefined {
  const left = (state = ''): number => (state === 'full' ? 0 : Number(state.split(':')[1]));
  return bookedDays().find(day => left(V42.bk!.av[day]) < placesIn(item));
}

/** Asks what others have taken of the open booking, and of the other rooms; tells whether that is new. */
export function readFull(item: CatalogueItem): Promise<boolean> {
  const all = item.cat === 'stay' ? [...new Set([item, ...roomsOf(item)])] : [item];
  // That more never go together is said apart.
  const within = (wish: ReturnType<typeof wishesFor>[number], fit: number): typeof wish =>
    item.cat === 'stay'
      ? { ...wish, people: Math.min(wish.people ?? 1, fit) }
      : { ...wish, qty: isForEach(item) ? Math.min(wish.qty, fit) : wish.qty };
  return readTaken(all.flatMap(one => wishesFor(one).map(wish => within(wish, howManyFit(one)))));
}

/** The lines that the open booking stands for, as it is chosen now. One of them is gift-wrapped. */
export const bookedLines = (item: CatalogueItem): Booked[] =>
  plainLines(item).map((line, i) => ({
    ...line,
    extras: { ...line.extras, ...extrasOf(line.item, i === 0) },
  }));

/** For how many there is room in what is chosen, where more come; nothing while all fit. */
export function fewerFit(item: CatalogueItem): number | undefined {
  if (item.cat !== 'stay') return tooFewFor(item, comes(item));
  const rooms = chosenRooms(item);
  const beds = rooms.reduce((sum, room) => sum + howManyFit(room), 0);
  return rooms.length && beds < bookedFor() ? beds : undefined;
}

function plainLines(item: CatalogueItem): Booked[] {
  const { q, t } = V42.bk!;
  if (item.cat === 'shop') return [{ item, qty: q, date: '', extras: {} }];
  if (item.cat === 'stay') {
    const rooms = chosenRooms(item);
    const sleepers = inRooms(rooms, bookedFor());
    const sharing = rooms.length > 1 ? bookedFor() : undefined;
    return nightRuns().flatMap(({ date, nights, by }) =>
      rooms.map((room, i) => ({
        item: room,
        qty: nights,
        date,
        extras: { people: sleepers[i], sharing, nights: by },
      })),
    );
  }
  const { qty, kids, helpers } = comes(item);
  const people = isForEach(item) || asksPeople(item) ? bookedFor() : V42.bk!.people;
  return bookedDays().map(date => ({
    item,
    qty,
    date,
    extras: { time: t || undefined, people, kids, helpers },
  }));
}

export const totalOf = (lines: Booked[]): number =>
  lines.reduce((sum, { item, qty, date, extras }) => sum + costOf({ qty, date, ...extras }, item), 0);
