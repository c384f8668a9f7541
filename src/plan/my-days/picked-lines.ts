import { nice } from '../../shell/calendar/dates';
import { canBuy, type Planned } from '../into-cart';
import { party } from '../party';
import type { DayPick } from '../types';
import { isSold, listingOf } from './picks';

/** Picks on their way into the cart. */

const forCart = (pick: DayPick): boolean => {
  const item = listingOf(pick);
  return item !== undefined && canBuy(item);
};

/** What can be bought through the cart. */
export const pickedLines = (picks: readonly DayPick[]): Planned[] =>
  picks.filter(forCart).map(pick => ({
    item: listingOf(pick)!,
    party: party(pick.d),
    note: `Picked for ${nice(pick.d)}`,
  }));

/** What is booked on a page of its own. */
export const toBookApart = (picks: readonly DayPick[]): DayPick[] =>
  picks.filter(pick => isSold(pick) && !forCart(pick));
