import { DB } from '../../places/catalogue/db';
import { costOf } from '../../places/prices/day-prices';
import { roomFor, v42Person, v42Total } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { daysBetween, runs, townClock, townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import type { LineExtras } from '../cart/cart';
import { V42, V44 } from '../state';
import type { CartLine } from '../types';
import { extrasOf } from './booking-extras';

/** What the open booking would put into the cart, as it is chosen now. */

export const v42Nights = (): number => (V42.a && V42.b > V42.a ? daysBetween(V42.a, V42.b) : 0);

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

/** People, as far as somebody has said how many. */
export const party = (): number => (V42.nSet ? V42.n : 1);

/**
 * What has to be booked so that everybody has room: the listing alone or, when several rooms are asked for, with the
 * cheapest others of its house. Nothing when that is too small.
 */
export function roomsTogether(item: CatalogueItem): CatalogueItem[] {
  const { cat, guests } = item;
  if (!guests || guests >= party()) return [item];
  const each = Math.ceil(party() / V42.rooms);
  const fits = (room: CatalogueItem): boolean => roomFor(room, each);
  if (cat !== 'stay' || V42.rooms < 2 || !fits(item)) return [];
  const others = roomsOf(item).filter(room => room.id !== item.id && fits(room));
  const rooms = [item, ...others.sort((a, b) => v42Total(a, 1, 1) - v42Total(b, 1, 1))].slice(0, V42.rooms);
  return rooms.length === V42.rooms ? rooms : [];
}

export const chosenRooms = (item: CatalogueItem): CatalogueItem[] => {
  const { pick } = V42.bk!;
  const rooms = roomsOf(item).filter(({ id }) => pick[id]);
  return rooms.length || !pick[item.id] ? rooms : [item];
};

/** The nights of a stay in runs, each with how it was picked. */
export function nightRuns(): { date: string; nights: number; by: CartLine['nights'] }[] {
  const pick = V44.bsel;
  if (pick && pick.mode !== 'range')
    return runs(pick.dates).map(run => ({
      date: run[0]!,
      nights: run.length,
      by: pick.mode === 'months' ? 'months' : 'days',
    }));
  const nights = v42Nights();
  return nights ? [{ date: V42.a, nights, by: 'range' }] : [];
}

/** The days that are chosen, as far as they are. */
export const bookedDays = (): string[] => (V44.bsel?.dates.length ? V44.bsel.dates : V42.a ? [V42.a] : []);

/** The start times that are still to come on all of some days. */
export const timesOn = (days: readonly string[]): string[] =>
  V42.bk!.times.filter(time => !days.includes(townDay()) || time > townClock());

/** Those that are offered for the open booking. */
export const timesLeft = hookPoint('timesLeft', (): string[] => timesOn(bookedDays()), ['before a flight']);

export const tideAllows = (time: string): boolean =>
  !V42.bk!.tide?.some(limit => limit.time === time && !limit.ok);

/** Those that can be chosen: the tide lets the boat leave. */
export const timesToChoose = (): string[] => timesLeft().filter(tideAllows);

const asManyAsPeople = (item: CatalogueItem): number => (v42Person(item) ? V42.n : V42.bk!.q);

/** The lines that the open booking stands for, as it is chosen now. One of them is gift-wrapped. */
export const bookedLines = (item: CatalogueItem): Booked[] =>
  plainLines(item).map((line, i) => ({
    ...line,
    extras: { ...line.extras, ...extrasOf(line.item, i === 0) },
  }));

function plainLines(item: CatalogueItem): Booked[] {
  const { q, t } = V42.bk!;
  if (item.cat === 'shop') return [{ item, qty: q, date: '', extras: {} }];
  if (item.cat === 'stay')
    return nightRuns().flatMap(({ date, nights, by }) =>
      chosenRooms(item).map(room => ({
        item: room,
        qty: nights,
        date,
        extras: { people: V42.n, nights: by },
      })),
    );
  return bookedDays().map(date => ({
    item,
    qty: asManyAsPeople(item),
    date,
    extras: { time: t || undefined, people: v42Person(item) || V42.nSet ? V42.n : undefined },
  }));
}

export const totalOf = (lines: Booked[]): number =>
  lines.reduce((sum, { item, qty, date, extras }) => sum + costOf({ qty, date, ...extras }, item), 0);
