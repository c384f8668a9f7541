import { v343Parse } from '../../places/search/query';
import type { SearchQuery } from '../../places/search/types';
import { nightsOf } from '../../places/search/when';
import { takeSaid } from './day-out';

/** What was typed into a search serves the booking that comes next: its day or nights, and how many come. */
export function takeWishes(typed: string | SearchQuery, isStay: boolean): void {
  const query = typeof typed === 'string' ? v343Parse(typed) : typed;
  const { arrive, leave } = nightsOf(query);
  takeSaid({ from: isStay ? arrive : query.day, to: leave, people: query.people }, isStay);
}
