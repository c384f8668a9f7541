import { behindBusiness, isSame } from '../../accounts/one-person';
import { isDoubted } from '../../concerned/took-place/words';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { numberOf, paidBy } from '../paying/kept-payments';
import { type KeptOrder, wasHad } from './kept-order';
import { moneyBack, worthOf } from './money-back';

/** All that was paid for it has gone back. */
export const isAllBack = (order: KeptOrder): boolean => moneyBack(order) > 0 && !worthOf(order);

/** Its guest and its seller are one person, as far as the town knows: whoever pays it counts, too. */
function isOwnBooking(town: Town, order: KeptOrder): boolean {
  const seller = withId(town.businesses, order.business);
  const guest = { people: [order.person], phones: [numberOf(paidBy(town, order.code))] };
  return seller !== undefined && isSame(town, guest, behindBusiness(seller));
}

/**
 * What a booking brings it has brought once its guest has had it, and for as long as its money stays: points, stars, a trip in
 * the club, a place in lists, the thanks for an invitation. The money of its business goes by the same (ledger/entries.ts).
 */
export const hasBrought = (town: Town, order: KeptOrder): boolean =>
  wasHad(order) && !isDoubted(town, 'order', order.code) && !isAllBack(order) && !isOwnBooking(town, order);
