/*
 * Counts what people searched for or wanted, and shows an admin the totals with some advice. The
 * two routes meet only in the name of a count: one writes "wanted", a kind and a value with spaces
 * between them, and the other takes that apart again, so both must change together.
 */
import type { Wanted } from '../../../src/server/types';
import type { WantedKind } from '../../../src/server/usage/wanted';
import { townDay } from '../../../src/shell/calendar/dates';
import { admin, allowed } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { oneOf, records, text } from '../../asking/fields';
import { count, countedBetween } from '../../store/counts';

const KINDS: WantedKind[] = ['search', 'search0', 'interest', 'walk', 'today', 'want'];

/** So many times before somebody should look after it, and what is said then. */
const ADVICE: [kind: string, from: number, say: (what: string, times: number) => string][] = [
  [
    'search0',
    3,
    (what, times) => `“${what}” was searched ${times} times and not found: find somebody who offers it`,
  ],
  ['soldout', 2, (what, times) => `“${what}” was sold out for ${times} people: ask for more of it`],
];

/** What people wanted, from those who let the app count it. Nobody's name is kept with it. */
export const wantedRoutes: Routes = {
  'POST wanted': ({ town, body }) => {
    for (const event of records(body, 'events', 1000).slice(0, 20))
      count(town, `wanted ${oneOf(event, 'k', KINDS)} ${text(event, 'v')}`);
  },
  'GET admin/wanted': (ask): Wanted => {
    allowed(ask, admin);
    // A missing, unreadable or zero number means 7, and the rest is held between 1 and 90: 200
    // gives 90, -5 gives 1.
    const days = Math.min(90, Math.max(1, Number(ask.query.days) || 7));
    const counts: Wanted['counts'] = {};
    for (const [what, n] of Object.entries(countedBetween(ask.town, townDay(1 - days), townDay()))) {
      // "wanted search0 red rice" gives "search0" and "red rice". Names from other counters do not
      // match and are passed over.
      const [, kind, val] = /^wanted (\w+) (.+)$/.exec(what) ?? [];
      if (!kind || !val) continue;
      counts[kind] ??= [];
      counts[kind].push({ val, n });
    }
    for (const list of Object.values(counts)) list.sort((a, b) => b.n - a.n);
    const advice = ADVICE.flatMap(([kind, from, say]) =>
      (counts[kind] ?? []).filter(({ n }) => n >= from).map(({ val, n }) => ({ text: say(val, n) })),
    );
    return { counts, advice, note: '' };
  },
};
