import { DB } from '../catalogue/db';
import { costFor, priceOn } from '../prices/day-prices';
import { type Guests, sleepsAll } from '../prices/price';
import type { CatalogueItem } from '../types';
import { countOf, piecesOf } from './pieces';
import type { SearchQuery } from './types';
import { nightCount, nightsOf } from './when';

/** Whether something can be had for the sum that somebody named, and what they are to read of it. */

/** For whom and how long it is wanted, as far as that was said. */
export function askedFor(query: SearchQuery, { cat }: Pick<CatalogueItem, 'cat'>): Guests {
  const { people = 1, day } = query;
  const isStay = cat === 'stay';
  return {
    people,
    nights: isStay ? nightCount(query) || 1 : undefined,
    date: (isStay ? nightsOf(query).arrive : day) || undefined,
  };
}

/** One of it costs no more than the sum that was named. */
export const costsAtMost = (item: CatalogueItem, query: SearchQuery): boolean =>
  !query.max || (item.price > 0 && priceOn(item, askedFor(query, item).date ?? '') <= query.max);

const paid = new WeakMap<SearchQuery, number>();

/** For so many nights the sum is: for all of them, or for one where that was said or no house costs so little for all. */
export function nightsPaid(query: SearchQuery): number {
  const nights = nightCount(query) || 1;
  if (query.each || nights < 2) return 1;
  const isEnough = (item: CatalogueItem): boolean =>
    item.cat === 'stay' &&
    item.price > 0 &&
    sleepsAll(item, query.people ?? 1) &&
    costFor(item, askedFor(query, item)) <= query.max;
  if (!paid.has(query)) paid.set(query, DB.items.some(isEnough) ? nights : 1);
  return paid.get(query)!;
}

/** How far it lies above that sum, for everybody unless it is for each: 0 not at all, 1 twice as much. */
export function costsOver(item: CatalogueItem, query: SearchQuery): number {
  if (!query.max) return 0;
  const party = { ...askedFor(query, item), nights: nightsPaid(query) };
  const pieces = piecesOf(item, countOf(item, query)) ?? 1;
  const one = priceOn(item, party.date ?? '');
  const cost = query.each ? one : pieces > 1 ? one * pieces : costFor(item, party);
  return Math.max(0, cost / query.max - 1);
}
