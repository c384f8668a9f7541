import { qzMatch, wordsOf } from '../../places/search/match';
import { v343Parse } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import type { Pieces } from '../../places/visit';
import { takeSaid } from './day-out';

/** What was typed into a search serves the booking that comes next: its day and hour or its nights, and how many come. */
export function takeWishes(typed: string | SearchQuery, isStay: boolean): void {
  const query = typeof typed === 'string' ? v343Parse(typed) : typed;
  const { arrive, leave } = nightsOf(query);
  const { day, people, time, pieces: many, words } = query;
  // A word such as "loaves" may say only how many.
  const of: Pieces['of'] = item => words.some(word => qzMatch(wordsOf(item), word));
  const pieces = many ? { many, of } : undefined;
  takeSaid({ from: isStay ? arrive : day, to: leave, people, time, pieces }, isStay);
}
