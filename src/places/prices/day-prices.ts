import { api, type RequestExtras } from '../../server/requests/api';
import { SV } from '../../server/state';
import { add, townDay } from '../../shell/calendar/dates';
import { storedJson } from '../../shell/storage/stored';
import type { CatalogueItem } from '../types';
import { daysOf, lineAmount } from './price';

/** Prices through the year: what listings cost on single days, as the server last said. */

type DayPrices = Record<string, number>;

/** By server id. Kept, so that a cart costs the same without signal. */
const store = storedJson<Record<string, DayPrices>>('qz-day-prices', {});
const known = store.get();

type Line = Parameters<typeof lineAmount>[0];

const pricesOf = ({ srvId }: CatalogueItem): DayPrices | undefined => known[srvId ?? ''];

/** What a line costs on its days. */
export const costOf = (line: Line, item: CatalogueItem): number => lineAmount(line, item, pricesOf(item));

/** The days of a line whose prices were never asked for. */
export const newDays = (line: Line, item: CatalogueItem): string[] =>
  daysOf(line, item.cat).filter(day => pricesOf(item)?.[day] === undefined);

export interface Wanted {
  item: CatalogueItem;
  days: readonly string[];
}

/** Asks what listings cost on some days, and tells whether anything else was known of them. */
export async function readPrices(wanted: readonly Wanted[], extras?: RequestExtras): Promise<boolean> {
  const asked = wanted.filter(({ item, days }) => SV.on && item.srvId && days.length);
  const answers = await Promise.all(asked.map(one => answerOf(one, extras)));
  // All at once, so that no sum is made of old and new prices.
  return asked.map(({ item }, i) => keep(item.srvId!, answers[i]!)).includes(true);
}

async function answerOf({ item, days }: Wanted, extras?: RequestExtras): Promise<DayPrices> {
  const sorted = [...days].sort();
  const path = `items/${item.srvId}/now?date=${sorted[0]}&out=${add(sorted.at(-1)!, 1)}`;
  const { prices } = await api<{ prices?: DayPrices }>('GET', path, undefined, extras).catch(() => ({
    prices: undefined,
  }));
  return prices ?? {};
}

/** Days that are over cost nothing any more. */
function keep(id: number, prices: DayPrices): boolean {
  const before = known[id] ?? {};
  const changed = Object.entries(prices).some(([day, price]) => before[day] !== price);
  if (!changed) return false;
  const all = Object.entries({ ...before, ...prices });
  known[id] = Object.fromEntries(all.filter(([day]) => day >= townDay()));
  store.set(known);
  return true;
}
