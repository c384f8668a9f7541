import { api, type RequestExtras } from '../../server/requests/api';
import { SV } from '../../server/state';
import { add, townDay } from '../../shell/calendar/dates';
import { storedJson } from '../../shell/storage/stored';
import { itemBySrv } from '../catalogue/find';
import { groupBy } from '../feed/group-by';
import type { CatalogueItem } from '../types';
import { beginsOn } from '../visit';
import { daysOf, type Guests, isBed, lineAmount, quantityOf } from './price';

/** Prices through the year: what listings cost on single days, as the server last said. */

type DayPrices = Record<string, number>;

/** By server id. Kept, so that a cart costs the same without signal. */
const store = storedJson<Record<string, DayPrices>>('qz-day-prices', {});
const known = store.get();

type Line = Parameters<typeof lineAmount>[0];

const pricesOf = ({ srvId }: CatalogueItem): DayPrices | undefined => known[srvId ?? ''];

/** What one costs on a day, as far as that was asked for; else the price of today. */
export const priceOn = (item: CatalogueItem, day: string): number => pricesOf(item)?.[day] ?? item.price;

/** What one costs on the day for which its booking opens: filters compare it, listing after listing. */
export const priceThen = (item: CatalogueItem): number =>
  pricesOf(item) ? priceOn(item, beginsOn(item)) : item.price;

/** Between two sums, of which either may be missing; what has no price is not. */
export function costsBetween(item: CatalogueItem, min = 0, max = 0): boolean {
  const price = priceThen(item);
  return price > 0 && price >= min && price <= (max || price);
}

/** What a line costs on its days. */
export const costOf = (line: Line, item: CatalogueItem): number => lineAmount(line, item, pricesOf(item));

/** A line costs its least price, for so few come. */
export const costsLeast = (line: Line, item: CatalogueItem): boolean =>
  costOf(line, { ...item, minCharge: 0 }) < (item.minCharge ?? 0);

/** The days whose prices a line has; what has no day of its own costs the price of today. */
export function pricedDays(line: Line, item: CatalogueItem): string[] {
  const days = daysOf(line, item.cat);
  return days.length ? days : [townDay()];
}

/** What a listing cost when the price of one of its days was last asked for, since the app was opened. */
const asked = new Map<string, number>();

/** The days of a line whose prices were not asked for yet, or before its listing had another price. */
export const newDays = (line: Line, item: CatalogueItem): string[] =>
  daysOf(line, item.cat).filter(day => asked.get(`${item.srvId} ${day}`) !== item.price);

export interface Wanted {
  item: CatalogueItem;
  days: readonly string[];
}

/** Asks what listings cost on some days, and tells whether anything else was known of them. */
export async function readPrices(wanted: readonly Wanted[], extras?: RequestExtras): Promise<boolean> {
  const open = wanted.filter(({ item, days }) => SV.on && item.srvId && days.length);
  // What is wanted for the same days is one question.
  const answers = await Promise.all(
    [...groupBy(open, rangeOf)].map(async ([range, group]) => {
      const ids = [...new Set(group.map(({ item }) => item.srvId))].sort();
      const path = `prices?${range}&items=${ids.join(',')}`;
      const prices = await api<Record<string, DayPrices>>('GET', path, undefined, extras).catch(() => null);
      return [range, prices] as const;
    }),
  );
  // All at once, so that no sum is made of old and new prices.
  const told = new Map(answers);
  const isNew = open
    .map(one => keep(one.item, told.get(rangeOf(one))?.[one.item.srvId!] ?? {}))
    .includes(true);
  if (isNew) store.set(known);
  return isNew;
}

function rangeOf({ days }: Wanted): string {
  const sorted = [...days].sort();
  return `date=${sorted[0]}&out=${add(sorted.at(-1)!, 1)}`;
}

/** Days that are over cost nothing any more. The listing itself names the price of today. */
function keep(item: CatalogueItem, prices: DayPrices): boolean {
  const [before, today] = [pricesOf(item) ?? {}, prices[townDay()] ?? item.price];
  const other = Object.entries(prices).some(([day, price]) => before[day] !== price);
  const changed = other || today !== item.price;
  item.price = today;
  for (const day of Object.keys(prices)) asked.set(`${item.srvId} ${day}`, today);
  if (!changed) return false;
  const all = Object.entries({ ...before, ...prices });
  known[item.srvId!] = Object.fromEntries(all.filter(([day]) => day >= townDay()));
  return true;
}

/** The same by the id of the server; what the phone doesn't know costs what it was said to. */
export function costOfSold(id: number, line: Line, price: number): number {
  const item = itemBySrv(id);
  return item ? costOf(line, item) : price * line.qty;
}

// ---- what a thing costs for a party: the same in every list and planner, and the same as in the cart ----

const lineFor = (item: CatalogueItem, party: Guests): Line => ({
  qty: quantityOf(item, party),
  date: party.date ?? '',
  people: isBed(item) ? party.people : undefined,
});

/** 0 for what is free or has no price yet. */
export const costFor = (item: CatalogueItem, party: Guests): number => costOf(lineFor(item, party), item);

/** Asks for the prices of the days that are not known yet; tells whether that changes what something costs. */
export const readCosts = (wanted: readonly { item: CatalogueItem; party: Guests }[]): Promise<boolean> =>
  readPrices(wanted.map(({ item, party }) => ({ item, days: newDays(lineFor(item, party), item) })));
