import type { HireWorker } from '../../hire/types';
import { v9Team } from '../../server/account/rights';
import { nice, townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { namedSpots } from '../../town/walking/named-spots';
import type { Word } from '../../words';
import { DB } from '../catalogue/db';
import { PV } from '../catalogue/providers';
import { V341_N } from '../categories/category-names';
import { V43_SUBS, V344_NEED } from '../categories/sub-groups';
import { daysOf, EVENTS } from '../events';
import { placeEntry } from '../feed/feed';
import { PEOPLE } from '../people';
import { isInBook, V9_P } from '../pop/areas';
import { V30 } from '../state';
import { business, listing, ofServer, type Told } from './listing-words';
import { searchScreens } from './screens';
import { inBoth, plain } from './sentence/letters';

/** Everything that can be searched, with the words under which it is found. */

function worker({ name, photo, service, also, area, bio, demo }: HireWorker): Told | undefined {
  if (demo && !v9Team()) return undefined;
  const called = (id: string): string => PEOPLE.svc.find(one => one.id === id)?.name ?? id;
  const does = [service, ...also];
  const kinds = does.flatMap(id => [id, ...ofServer(called(id))]);
  const line = joined(serverText(called(service)), area);
  return {
    group: 'people',
    area,
    person: { name, line, photo, service },
    does,
    said: [name, kinds, [bio]],
  };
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
            days: daysOf({ starts, ends }),
          },
          said: [title, [kind], [venue]],
        };
  for (const row of Object.entries(V341_N)) yield category(row);
  for (const [words, name, open, more = ''] of searchScreens())
    yield { group: 'screens', screen: [name, open], said: [inBoth(name), [words], [more]] };
  for (const [group, need] of Object.entries(V344_NEED))
    yield {
      group: 'screens',
      screen: [need, call('v341Home', 'svc', group)],
      said: [inBoth(need), [], []],
    };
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
