import { qzMatch, wordsOf } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import type { Counted } from '../../places/visit';
import { takeSaid } from './day-out';

/**
 * What was typed into a search serves the booking that comes next: its day and hour or its nights, and how many come.
 * `meant` is the listing that answers it, whatever it is called.
 */
export function takeWishes(typed: string | SearchQuery, isStay: boolean, meant = ''): void {
  const query = typeof typed === 'string' ? v343Parse(typed) : typed;
  const { arrive, leave } = nightsOf(query);
  const { day, days, people, time, pieces, hours, things, words } = query;
  // A word such as "loaves" may say only how many.
  const of: Counted['of'] = item =>
    item.id === meant || words.some(word => qzMatch(`${wordsOf(item)} ${item.k6 ?? ''}`, word));
  const counted = { of, pieces, hours, people, things };
  takeSaid({ from: isStay ? arrive : day, to: leave, days, people, time, counted }, isStay);
}
