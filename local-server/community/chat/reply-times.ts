import { groupBy } from '../../../src/places/feed/group-by';
import type { Town } from '../../store/town';
import type { KeptChat } from './chats';

/** How long guests have waited for the first answer in each chat. */
function waited({ messages }: KeptChat): number[] {
  const asked = messages.findIndex(({ by }) => by === 'guest');
  const answer = messages.slice(asked + 1).find(({ by }) => by === 'business');
  return asked >= 0 && answer ? [answer.at - messages[asked]!.at] : [];
}

/** Fewer answers say nothing about how somebody usually replies. */
const ENOUGH = 3;

/** Minutes in which businesses usually reply, by their slugs: the middle of all that guests have waited. */
export function repliesIn({ chats = [], businesses }: Town): Record<string, number> {
  return Object.fromEntries(
    [...groupBy(chats, ({ business }) => business)].flatMap(([id, own]) => {
      const all = own.flatMap(waited).sort((a, b) => a - b);
      const business = businesses.find(one => one.id === id);
      if (!business || all.length < ENOUGH) return [];
      return [[business.slug, Math.round(all[Math.floor(all.length / 2)]! / 60_000)]];
    }),
  );
}
