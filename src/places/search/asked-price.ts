import { costFor, priceOn } from '../prices/day-prices';
import type { Guests } from '../prices/price';
import type { CatalogueItem } from '../types';
import type { SearchQuery } from './types';
import { isForAll, nightCount, nightsOf } from './when';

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

/** A sum for one person or one thing is compared with its price, the other with what all of it costs. */
export const costsAtMost = (item: CatalogueItem, query: SearchQuery): boolean =>
  !query.max ||
  (item.price > 0 &&
    (isForAll(query, item)
      ? costFor(item, askedFor(query, item))
      : priceOn(item, askedFor(query, item).date ?? '')) <= query.max);
