/*
 * Counts what is opened in the town's shared counters, under keys made of a place or an hour, a
 * kind and a name. Posting adds to the counters, and reading takes the same keys apart again, so
 * both sides depend on the prefix “learn ” and on “|” as the only divider.
 */
import type { LearnEvent, PopularKinds } from '../../../src/explore/types';
import { V341_N } from '../../../src/places/categories/category-names';
import { townClock } from '../../../src/shell/calendar/dates';
import { type Routes, refuse } from '../../asking/ask';
import { type Fields, oneOf, records, text } from '../../asking/fields';
import { count } from '../../store/counts';

const MOST = 20;

/** The town learns what kinds of things people open, and when; it never learns who. */
export const learnRoutes: Routes = {
  'POST learn': ({ town, body }) => {
    const events = records(body, 'e', MOST);
    if (!events.length) refuse(400, `“e” must be 1 to ${MOST} events`);
    // The whole batch is checked before the first count, so one bad event refuses all of them and
    // leaves no half-counted batch.
    for (const { k, s, a } of events.map(eventIn)) {
      if (!s) continue;
      count(town, `learn ${hour()}|${k}|${s}`);
      if (a) count(town, `learn ${a}|${k}|${s}`);
    }
  },
  'GET learn/top': ({ town }): PopularKinds => {
    // “learn 14|food|pizza” with a count of 3 becomes 14, food, pizza, 3. A first part that begins
    // with a digit is an hour, any other is an area.
    const all = Object.entries(town.counts)
      .filter(([what]) => what.startsWith('learn '))
      .map(([what, n]) => [...what.slice('learn '.length).split('|'), n] as [string, string, string, number]);
    return {
      now: all.filter(([where]) => where === hour()).map(([, ...kind]) => kind),
      area: all.filter(([where]) => !/^\d/.test(where)),
    };
  },
};

const hour = (): string => townClock().slice(0, 2);

/** Neither a sign that parts the names nor a number where an area belongs. */
const NAME = /^(\p{L}[^|]*)?$/u;

function eventIn(sent: Fields): LearnEvent {
  const event = {
    k: oneOf(sent, 'k', Object.keys(V341_N)),
    s: text(sent, 's'),
    a: text(sent, 'a'),
    ev: oneOf(sent, 'ev', ['open', 'cart']),
  };
  return NAME.test(event.s) && NAME.test(event.a) ? event : refuse(400, 'No such kind or area');
}
