import { answersWord, countOf } from '../../places/search/pieces';
import { v343Parse } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import type { CHOSEN } from '../../places/visit';
import { takeSaid } from './day-out';

/**
 * What was typed into a search serves the booking that comes next: its day and hour or its nights, how many come, and how
 * much of it. `meant` are the listings that answer it, whatever they are called.
 */
export function takeWishes(
  typed: string | SearchQuery,
  isStay: boolean,
  meant: readonly string[] = [],
): void {
  const query = typeof typed === 'string' ? v343Parse(typed) : typed;
  const { arrive, leave } = nightsOf(query);
  const { day, days, people, time, hours, things, words } = query;
  const counted: typeof CHOSEN.counted = item => {
    if (!meant.includes(item.id) && !words.some(word => answersWord(item, word))) return {};
    return { ...countOf(item, query), hours, people, things };
  };
  takeSaid({ from: isStay ? arrive : day, to: leave, days, people, time, counted }, isStay);
}
