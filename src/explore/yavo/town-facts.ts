import { hoursText, openingOf } from '../../places/catalogue/opening';
import { PV } from '../../places/catalogue/providers';
import { EVENTS } from '../../places/events';
import { plain } from '../../places/search/letters';
import { meanings } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { Provider } from '../../places/types';
import { nice, townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { isFiller, sameWord, saysAll, saysNothing } from './asked-words';
import { opensAt, shopCard, wantOf } from './offers';
import { type Reply, saying } from './reply';
import { beside } from './topics';

/** What one knows who lives here: who is open when, and what is on. */

// ---- opening hours ----

/** They ask for the hours, and name nobody. */
const ASKING =
  /^(?:long|lange|longtemps|open\w*|clos\w*|until|geoffnet|offen|offnungszeiten|offnet|schliesst|schließt|zu|hat|macht|apert\w|apre|chiud\w+|chius\w|orari\w?|ouvert\w*|ouvre|ferm\w+|horaires|wazi|[a-z]+fun(?:gul|g)i?wa)$/;

/** The businesses that a question names, else those of the kind that it names. */
function shopsIn(question: string): Provider[] {
  const shops = PV.list ?? [];
  const asked = ` ${plain(question)} `;
  const called = shops.filter(({ name }) => asked.includes(` ${plain(name)} `));
  const words = v343Parse(question).words.filter(word => !isFiller(word) && !ASKING.test(word));
  if (called.length || !words.length) return called;
  // Who is hungry wants to be shown who cooks.
  if (wantOf(words)) return [];
  return shops.filter(({ kind = '' }) => saysAll(kind, words));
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

const SHOWN = 3;

/** "What is open?", "when do shops close?" */
function anyOpen(question: string): Reply | undefined {
  const words = v343Parse(question).words.filter(word => !isFiller(word) && !ASKING.test(word));
  return words.every(word => meanings(word).some(one => sameWord(one, 'shop')))
    ? { says: k29T('Each business has its own hours.'), ways: [['Open now', call('openOpenNow')]] }
    : undefined;
}

export function hours(question: string): Reply | undefined {
  const { day = townDay() } = v343Parse(question);
  const all = shopsIn(question).sort(
    (a, b) => Number(opensAt(b, undefined, day)) - Number(opensAt(a, undefined, day)),
  );
  const [first] = all;
  if (!first) return anyOpen(question);
  return {
    says: saying(hoursOf(first, day), first.hours && `${k29T('Opening hours')}: ${hoursText(first.hours)}.`),
    cards: all.slice(0, SHOWN).map(shopCard),
  };
}

// ---- what is on ----

/** What is on; what has a name is among it, or Yavo has not heard of it. */
export function events(question: string): Reply | undefined {
  const { day } = v343Parse(question);
  const from = day ?? townDay();
  const words = v343Parse(beside('events', question)).words.filter(word => !saysNothing(word));
  const coming = EVENTS.all
    .filter(({ starts, ends }) => (day ? starts <= day && (ends || starts) >= day : (ends || starts) >= from))
    .filter(({ title }) => saysAll(title, words))
    .sort((a, b) => a.starts.localeCompare(b.starts))
    .slice(0, SHOWN);
  if (words.length && !coming.length) return undefined;
  return {
    says: coming.length
      ? k29T('Coming up: {1}.', coming.map(({ title, starts }) => `${title} (${nice(starts)})`).join(', '))
      : day
        ? k29T('Nothing is on that day.')
        : k29T('Here is what is on.'),
    ways: [['Events', call('openEvents')]],
  };
}
