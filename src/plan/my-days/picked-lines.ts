import { nice } from '../../shell/calendar/dates';
import { pickBooked } from '../booked';
import { canBuy, orderedFrom, type Planned } from '../into-cart';
import { hourOf, isSold, listingOf, partiesFor } from './picks';
import type { DayPick } from './types';

/** Picks on their way into the cart. */

const forCart = (pick: DayPick): boolean => {
  const item = listingOf(pick);
  return item !== undefined && canBuy(item) && !orderedFrom(item, pick.d);
};

/** What can be bought through the cart. */
export const pickedLines = (picks: readonly DayPick[]): Planned[] =>
  picks.filter(forCart).flatMap(pick =>
    partiesFor(pick).map(party => ({
      item: listingOf(pick)!,
      party,
      note: `Picked for ${nice(pick.d)}`,
      time: hourOf(pick),
    })),
  );

/** What is booked on a page of its own, or cannot be ordered yet. */
export const toBookApart = (picks: readonly DayPick[]): DayPick[] =>
  picks.filter(pick => isSold(pick) && !forCart(pick) && !pickBooked(pick));
