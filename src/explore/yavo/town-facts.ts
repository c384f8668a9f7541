import { hoursText, openingOf } from '../../places/catalogue/opening-shown';
import { PV } from '../../places/catalogue/providers';
import { EVENTS } from '../../places/events';
import { plain } from '../../places/search/letters';
import { meanings, spoken } from '../../places/search/match';
import { opensAt } from '../../places/search/open-then';
import { v343Parse, withoutDay } from '../../places/search/query';
import type { Provider } from '../../places/types';
import type { EventRecord } from '../../server/types';
import { nice, townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { shopCard, soughtIn } from './offers';
import { type Reply, saying } from './reply';
import { sameWord, saysAll } from './same-word';
import { belongsTo, isHeard, namedIn } from './topics';

/** What one knows who lives here: who is open when, and what is on. */

// ---- opening hours ----

/** The businesses that are called so, else those of that kind. */
export function shopsCalled(name: string): Provider[] {
  const shops = PV.list ?? [];
  const called = shops.filter(shop => ` ${name} `.includes(` ${plain(shop.name)} `));
  // What nobody has heard of says nothing: "is the museum open or nah".
  const words = soughtIn(name).filter(isHeard);
  return called.length || !words.length ? called : shops.filter(({ kind = '' }) => saysAll(kind, words));
}

function hoursOf(shop: Provider, day: string): string {
  const { name, hours, closes, opens } = shop;
  if (!hours) return k29T('{1} has not told its hours.', name);
  if (!opensAt(shop, undefined, day)) return k29T('{1} is closed on {2}.', name, nice(day));
  if (day !== townDay()) return k29T('{1} is open on {2}.', name, nice(day));
  if (openingOf(shop) === 'open')
    return closes ? k29T('{1} is open until {2}.', name, closes) : k29T('{1} is open now.', name);
  return opens ? k29T('{1} opens at {2}.', name, opens) : k29T('{1} is closed now.', name);
}

/** Where one can sit down and go online. */
export const withWifi = (): Provider[] =>
  (PV.list ?? []).filter(
    ({ category, amenities = [] }) => category === 'food' && amenities.some(one => plain(one) === 'wifi'),
  );

const SHOWN = 3;

/** "Chemist open sunday". */
const OPEN = /^(?!.*\bwhats?\b)(.+) open$/;

/** When somebody is open; of all of them at once each has its own hours. */
export function hours(question: string): Reply | undefined {
  const name = namedIn('hours', question) ?? OPEN.exec(spoken(withoutDay(question).text))?.[1];
  if (name === undefined) return undefined;
  const day = v343Parse(question).day || townDay();
  const all = shopsCalled(name).sort(
    (a, b) => Number(opensAt(b, undefined, day)) - Number(opensAt(a, undefined, day)),
  );
  const [first] = all;
  if (!first)
    return soughtIn(name).every(word => meanings(word).some(one => sameWord(one, 'shop')))
      ? { says: k29T('Each business has its own hours.'), ways: [['Open now', call('openOpenNow')]] }
      : undefined;
  return {
    says: saying(hoursOf(first, day), first.hours && `${k29T('Opening hours')}: ${hoursText(first.hours)}.`),
    cards: all.slice(0, SHOWN).map(shopCard),
  };
}

// ---- what is on ----

/** Whether it begins at that hour or later; nobody knows it of what lasts all day. */
const beginsFrom = ({ time = '' }: EventRecord, hour: string): boolean =>
  (/\d\d:\d\d/.exec(time)?.[0] ?? hour) >= hour;

/**
 * What is on; who asks for one by its name is told of that, or Yavo has not heard of it. Where an hour matters, nothing is
 * said unless something begins then.
 */
export function events(
  question: string,
  topic: 'events' | 'evening' = 'events',
  from?: string,
): Reply | undefined {
  const { day = from && townDay() } = v343Parse(question);
  const words = soughtIn(question);
  const all = EVENTS.all
    .filter(one => (one.ends || one.starts) >= townDay() && (!from || beginsFrom(one, from)))
    .sort((a, b) => a.starts.localeCompare(b.starts));
  const named = all.filter(({ title, kind }) => words.some(word => saysAll(`${title} ${kind}`, [word])));
  if (!named.length && words.some(word => !belongsTo(topic, word))) return undefined;
  const ahead = named.length ? named : all;
  const onDay = ahead.filter(({ starts, ends }) => !day || (starts <= day && (ends || starts) >= day));
  if (day === townDay() && from && !onDay.length && !named.length) return undefined;
  const shown = (onDay.length ? onDay : ahead).slice(0, SHOWN);
  return {
    says: saying(
      !onDay.length && k29T('Nothing is on that day.'),
      shown.length > 0 &&
        k29T('Coming up: {1}.', shown.map(({ title, starts }) => `${title} (${nice(starts)})`).join(', ')),
    ),
    ways: [['Events', call('openEvents')]],
  };
}
