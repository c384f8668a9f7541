import type { BookType } from '../../../src/places/types';
import { lately } from '../../store/lately';
import type { Listing, Town } from '../../store/town';
import { kinOf } from './same-thing';

/** What another site sells as well, while its calendar cannot be read: only its business knows whether it is free. */
const unsure = (town: Town): ReadonlySet<number> =>
  lately(town, 'sold unseen', () => {
    const stopped = town.items.filter(({ more }) => more?.outside?.stopped);
    return new Set(stopped.flatMap(item => kinOf(town, item)).map(({ id }) => id));
  });

/** How a listing is booked now. */
export const bookTypeOf = (town: Town, { id, book_type }: Listing): BookType =>
  book_type === 'instant' && unsure(town).has(id) ? 'request' : book_type;

/** Its business says yes before anybody pays; without a price, it has to say something first. */
export const mustBeAsked = (town: Town, item: Listing): boolean =>
  bookTypeOf(town, item) === 'request' || !item.price;
