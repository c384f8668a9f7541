import { costFor, priceOn } from '../prices/day-prices';
import type { Guests } from '../prices/price';
import type { CatalogueItem } from '../types';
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

/** How far all of it, for everybody and all nights, lies above that sum: 0 not at all, 1 twice as much. */
export const costsOver = (item: CatalogueItem, query: SearchQuery): number =>
  query.max && !query.each ? Math.max(0, costFor(item, askedFor(query, item)) / query.max - 1) : 0;
