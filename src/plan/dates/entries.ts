import { DB } from '../../places/catalogue/db';
import { qzExp } from '../../places/categories/sea-trips';
import { v42Tab } from '../../places/categories/sections';
import { v43Sub } from '../../places/categories/sub-groups';
import { itemEntry } from '../../places/feed/feed';
import type { CatalogueItem } from '../../places/types';
import { isProposed } from '../hours';
import { canBuy } from '../into-cart';
import { party } from '../party';
import { forGuests, hasDay } from '../trip-plan/for-guests';
import type { PlanEntry } from './types';

/** What days can be filled with: everything for guests that can be booked at its price. */

/** A rating counts more, the more people gave one. */
const [USUAL_RATING, ENOUGH_REVIEWS] = [3.5, 50];

/** What is no sail although it is listed among the sails: mangroves and boards want daylight, workshops the land. */
const DAYLIGHT = ['mangrove', 'kayak', 'kite'];

/** A cook comes for the evening, other helpers of a household don't. */
function group(item: CatalogueItem, tab: string): string {
  if (item.k6 === 'services.cook') return 'chef';
  const its = v43Sub(itemEntry(item), tab);
  if (its !== 'sail') return its;
  const trip = qzExp(item);
  return trip ? (DAYLIGHT.includes(trip) ? 'snork' : its) : 'walk';
}

function entry(item: CatalogueItem): PlanEntry {
  const tab = v42Tab(item);
  return {
    key: item.id,
    it: item,
    tab,
    sk: group(item, tab),
    title: item.name,
    price: item.price,
    unit: item.unit ?? '',
    img: item.img,
    score: (item.rating || USUAL_RATING) * Math.min(item.nReviews || 1, ENOUGH_REVIEWS),
  };
}

/** Events have days of their own. */
const forAnyDay = (items: readonly CatalogueItem[]): CatalogueItem[] =>
  forGuests(items).filter(item => item.cat !== 'event' && hasDay(item));

export function planEntries(items: readonly CatalogueItem[] = DB.items): PlanEntry[] {
  const days = new Set(forAnyDay(items));
  const { people } = party();
  return items
    .filter(item => canBuy(item) && isProposed(item, people))
    .filter(item => days.has(item) || ['shop', 'stay'].includes(item.cat))
    .map(entry);
}
