import { takeWishes } from '../../market/booking/typed-wishes';
import { v30Item } from '../../places/catalogue/find';
import { sitsDown } from '../../places/search/pieces';
import { search } from '../../places/search/search';
import { $ } from '../../shell/page';

/** A day, an hour and people that somebody typed serve the booking that comes next. */

/** Says whether they sit down to eat. */
export function takeTyped(isStay = false, meant = '', said = ''): boolean {
  const text = said || $<HTMLInputElement>('xqIn')?.value.trim();
  if (!text) return false;
  const { query, named, sections } = search(text);
  if (named) return false;
  const found = sections.flatMap(one => ('entries' in one ? one.entries.map(({ id }) => id) : []));
  // Whoever says when they leave looks for a bed, whichever row they open.
  const isVisit = isStay || (sections[0]?.key === 'stay' && query.until !== undefined);
  takeWishes(text, isVisit, [meant, ...found], query);
  return sitsDown(query);
}

/** What Yavo has answered, in the chat or over the search, is booked as it was asked for. */
export const searchTaken = (id: string, said = ''): void =>
  void takeTyped(v30Item(id)?.cat === 'stay', id, said);
