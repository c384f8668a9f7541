import { v30Item } from '../../places/catalogue/find';
import type { Wish } from './fill-days';
import type { TripPlan } from './types';

/** What lay in the cart when a plan was made of it; the place to stay is no part of a day. */
export const wishesOf = ({ wished = [] }: TripPlan): Wish[] =>
  wished.flatMap(key => {
    const [id = '', date] = key.split('@');
    const item = v30Item(id);
    return item && item.cat !== 'stay' ? [{ item, date }] : [];
  });
