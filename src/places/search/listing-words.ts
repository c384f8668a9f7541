import { serverText } from '../../shell/text/words';
import { xXY } from '../../town/streets/distance';
import { atTable } from '../catalogue/buying';
import { providerOf } from '../catalogue/providers';
import { EMO } from '../catalogue/tables';
import { V343_C } from '../categories/added-categories';
import { LONG_NAMES, V341_N } from '../categories/category-names';
import { qzExp, tripKey, V331_SEA } from '../categories/sea-trips';
import { qzSec } from '../categories/sections';
import { v43Name, v43Sub } from '../categories/sub-groups';
import { itemEntry, vendorEntry } from '../feed/feed';
import { V30_TAGS } from '../feed/tags';
import type { CatalogueItem, FeedEntry, Provider } from '../types';
import { eachWay } from './sentence/letters';
import type { FoundEvent, FoundPerson, FoundPlace, GroupKey, Screen } from './types';

/** Under which words listings and businesses are found. */

/** What a thing is when it is found; one of these. */
interface Findable {
  entry?: FeedEntry;
  event?: FoundEvent;
  person?: FoundPerson;
  place?: FoundPlace;
  category?: string;
  screen?: Screen;
}

export interface Told extends Findable {
  /** The section of the results in which it stands. */
  group: GroupKey | 'businesses' | 'people' | 'events' | 'places' | 'categories' | 'screens';
  /** Its name, what it is, and what else is said about it; what is said of many things stands by itself. */
  said: [name: string, kind: readonly string[], more: readonly string[]];
  /** What is there: a pool, a view of the sea. */
  has?: readonly string[];
  area?: string;
  price?: number;
  /** All services for which somebody is hired. */
  does?: string[];
  /** The kind and area of a sea trip that other boats sell too. */
  trip?: string;
}

/** Added categories that take things out of a section. */
const TAKEN: Record<string, GroupKey[]> = { shop: ['mkt', 'bsale'], svc: ['farm'] };

/** The one group in which a listing stands; notices have none. */
function groupOf(item: CatalogueItem): GroupKey | undefined {
  const { k6 = '', cat } = item;
  if (cat === 'realestate' || k6.startsWith('property.')) return 'prop';
  const section = qzSec(item);
  if (!section) return undefined;
  if (cat === 'food') return 'food';
  return TAKEN[section]?.find(key => V343_C[key]!.kinds!.test(k6)) ?? section;
}

/** The same for a text of the server. */
export const ofServer = (text = ''): string[] => [text, serverText(text)];

/** Services have a group "Home & stay": this word is only for where one sleeps. */
const SLEEPING = 'lodging';

/** What the category and the groups of a listing are called. */
function kindWords(entry: FeedEntry, item: CatalogueItem, group: GroupKey): string[] {
  const names = [
    V341_N[group] ?? 'Food and drink',
    LONG_NAMES[group],
    v43Name(group, v43Sub(entry, group)),
    V331_SEA[qzExp(item)],
  ];
  const called = names.flatMap(name => (name && name !== 'More' ? eachWay(name) : []));
  return group === 'stay' ? [SLEEPING, ...called] : called;
}

/** What a listing is marked with, as its chips say it: "Pets OK". */
export const marksOf = ({ ftags = [] }: CatalogueItem): string[] =>
  V30_TAGS.flatMap(([tag, label]) => (ftags.includes(tag) ? eachWay(label) : []));

/** What a listing says of itself. */
export const wordsOf = (item: CatalogueItem): string => {
  const { name, area, desc, shop, sub = '' } = item;
  return [name, area, desc, shop?.name, sub, ...marksOf(item)].join(' ');
};

export function listing(item: CatalogueItem): Told | undefined {
  const { id, name, area, price, shop, sub = '', cat, k6 = '', desc, amenities = '', unit = '' } = item;
  const group = groupOf(item);
  const at = xXY(item);
  if (!group) {
    const place = at && { n: name, s: area, e: EMO[cat] ?? '📍', x: at[0], y: at[1], item: id };
    return place ? { group: 'places', area, place, said: [name, [cat, sub], [desc]] } : undefined;
  }
  const entry = itemEntry(item);
  const isServed = atTable(item);
  // Whoever sits down there has the view, too.
  const itsHouse = (isServed && providerOf(shop?.slug ?? '')?.amenities) || [];
  const has = [amenities, ...marksOf(item), ...itsHouse];
  // By what it is sold, it is counted: two baskets of laundry.
  const where = isServed && k6 !== 'food.cafe' ? 'restaurant' : '';
  // What a kitchen sells is no shop and no kitchen, and an "event_planner" is a planner, for events.
  const kind6 = cat === 'food' ? k6.replace(/^store.*/, '') : k6;
  const is = kind6.replace(/(?<=\.)(?!rent_)\w+_/, '');
  const kind = [cat, ...ofServer(sub), is, where, ...kindWords(entry, item, group), unit, kind6];
  const more = [
    area,
    shop?.name ?? '',
    desc,
    ...entry.tags,
    ...ofServer(shop && providerOf(shop.slug)?.kind),
  ];
  return { group, area, price, entry, trip: tripKey(item), has, said: [name, kind, more] };
}

export function business(shop: Provider): Told {
  const { name, kind = '', subcategory = '', area = '', tagline = '', bio = '', amenities = [] } = shop;
  return {
    group: 'businesses',
    area,
    has: amenities,
    entry: vendorEntry(shop),
    said: [name, [...ofServer(kind), subcategory], [area, tagline, bio]],
  };
}
