import type { HireWorker } from '../../hire/types';
import { v9Team } from '../../server/account/rights';
import { nice, townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { xXY } from '../../town/streets/distance';
import { namedSpots } from '../../town/walking/named-spots';
import type { Word } from '../../words';
import { atTable } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { PV, providerOf } from '../catalogue/providers';
import { EMO } from '../catalogue/tables';
import { V343_C } from '../categories/added-categories';
import { V341_N } from '../categories/category-names';
import { tabOf } from '../categories/category-tabs';
import { qzExp, tripKey, V331_SEA } from '../categories/sea-trips';
import { qzSec } from '../categories/sections';
import { V43_SUBS, V344_NEED, v43Name, v43Sub } from '../categories/sub-groups';
import { EVENTS } from '../events';
import { itemEntry, placeEntry, vendorEntry } from '../feed/feed';
import { PEOPLE } from '../people';
import { isInBook, V9_P } from '../pop/areas';
import { V30 } from '../state';
import type { CatalogueItem, FeedEntry, Provider } from '../types';
import { eachWay, inBoth, plain } from './letters';
import { searchScreens } from './screens';
import type { FoundEvent, FoundPerson, FoundPlace, GroupKey, Screen } from './types';

/** Everything that can be searched, with the words under which it is found. */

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
  area?: string;
  price?: number;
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
const ofServer = (text = ''): string[] => [text, serverText(text)];

/** Services have a group "Home & stay": this word is only for where one sleeps. */
const SLEEPING = 'lodging';

/** What the category and the groups of a listing are called. */
function kindWords(entry: FeedEntry, item: CatalogueItem, group: GroupKey): string[] {
  const names = [
    V341_N[group] ?? 'Food and drink',
    tabOf(group)?.n,
    v43Name(group, v43Sub(entry, group)),
    V331_SEA[qzExp(item)],
  ];
  const called = names.flatMap(name => (name && name !== 'More' ? eachWay(name) : []));
  return group === 'stay' ? [SLEEPING, ...called] : called;
}

function listing(item: CatalogueItem): Told | undefined {
  const { id, name, area, price, shop, sub = '', cat, k6 = '', desc, amenities = '', unit = '' } = item;
  const group = groupOf(item);
  const at = xXY(item);
  if (!group) {
    const place = at && { n: name, s: area, e: EMO[cat] ?? '📍', x: at[0], y: at[1], item: id };
    return place ? { group: 'places', area, place, said: [name, [cat, sub], [desc]] } : undefined;
  }
  const entry = itemEntry(item);
  // Whoever asks for a pool wants a place that has one.
  // By what it is sold, it is counted: two baskets of laundry.
  const where = atTable(item) && k6 !== 'food.cafe' ? 'restaurant' : '';
  const kind = [cat, ...ofServer(sub), k6, ...kindWords(entry, item, group), where, amenities, unit];
  const more = [
    area,
    shop?.name ?? '',
    desc,
    ...entry.tags,
    ...ofServer(shop && providerOf(shop.slug)?.kind),
  ];
  return { group, area, price, entry, trip: tripKey(item), said: [name, kind, more] };
}

function business(shop: Provider): Told {
  const { name, kind = '', subcategory = '', area = '', tagline = '', bio = '' } = shop;
  return {
    group: 'businesses',
    area,
    entry: vendorEntry(shop),
    said: [name, [...ofServer(kind), subcategory], [area, tagline, bio]],
  };
}

function worker({ name, photo, service, also, area, bio, demo }: HireWorker): Told | undefined {
  if (demo && !v9Team()) return undefined;
  const called = (id: string): string => PEOPLE.svc.find(one => one.id === id)?.name ?? id;
  const does = [service, ...also].flatMap(id => [id, ...ofServer(called(id))]);
  const line = joined(serverText(called(service)), area);
  return { group: 'people', area, person: { name, line, photo, service }, said: [name, does, [bio]] };
}

/** What the groups of a category are called. */
const groupNames = (key: string): string => (V43_SUBS[key] ?? []).map(([, name]) => inBoth(name)).join(' ');

const category = ([key, name]: [string, Word]): Told => ({
  group: 'categories',
  category: key,
  said: [inBoth(name), [groupNames(key)], []],
});

/** All of it, one thing after the other; nothing where one of them can't be found. */
export function* everything(): Generator<Told | undefined> {
  const known = new Set<string>();
  for (const item of DB.items) {
    known.add(plain(item.name));
    yield listing(item);
  }
  for (const shop of PV.list ?? []) {
    const name = plain(shop.name);
    // A hotel that is one listing leads to itself.
    const shown = !known.has(name) && (!shop.status || shop.status === 'live');
    known.add(name);
    yield shown ? business(shop) : undefined;
  }
  for (const one of PEOPLE.ppl) yield worker(one);
  for (const row of Object.entries(V9_P)) {
    const [id, { n, kind, area = n }] = row;
    // What can be booked under that name leads there, too.
    yield isInBook(id) || known.has(plain(n))
      ? undefined
      : { group: 'exp', area, entry: placeEntry(row), said: [n, ofServer(kind), []] };
  }
  for (const { title, starts, ends, venue = '', kind } of EVENTS.all)
    yield (ends || starts) < townDay()
      ? undefined
      : {
          group: 'events',
          area: venue,
          event: {
            name: title,
            line: joined(nice(starts), venue),
            days: [starts.slice(0, 10), (ends || starts).slice(0, 10)],
          },
          said: [title, [kind], [venue]],
        };
  for (const row of Object.entries(V341_N)) yield category(row);
  for (const [group, need] of Object.entries(V344_NEED))
    yield {
      group: 'screens',
      screen: [need, call('v341Home', 'svc', group)],
      said: [inBoth(need), [], []],
    };
  for (const [words, name, open, more = ''] of searchScreens())
    yield { group: 'screens', screen: [name, open], said: [inBoth(name), [words], [more]] };
  for (const { at, also = '', area, ...spot } of namedSpots()) {
    // What is a listing or a business already is found as such.
    const point = known.has(plain(spot.n)) ? null : at();
    const place = point && { ...spot, x: point[0], y: point[1] };
    yield place ? { group: 'places', area, place, said: [spot.n, [also], [spot.s]] } : undefined;
  }
}

/** How well each thing does in the feed, as it was last built. */
export const feedScores = (): Map<string, number> =>
  new Map((V30.feed ?? []).map(({ t, id, s }) => [`${t}:${id}`, s]));
