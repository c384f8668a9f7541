import { isUnderWay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { happened } from '../../concerned/tell';
import type { Happening } from '../../store/happenings';
import { lately } from '../../store/lately';
import type { Listing, Town } from '../../store/town';
import { departureOf, settledAt, tooFew } from '../booking/company';
import { ordersOf } from '../booking/stock';
import { ended } from '../orders/ending';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { wishOf } from '../orders/orders';

/** A shared trip goes ahead, or everybody who has paid for it gets their money back. */
function settle(town: Town, item: Listing, order: KeptOrder): void {
  const at = Date.now();
  const wish = wishOf(order);
  if (!tooFew(town, item, wish, at, order.code)) {
    order.goes = departureOf(item, wish);
    return;
  }
  const sellers = 'Too few people have booked: your guest gets the money back';
  ended(town, order, at, 'Too few people have booked — you can book another day', undefined, sellers);
}

/**
 * Nobody knew whether it sails until it was too late for others to join: whoever says that it does goes with those who have paid,
 * and without such a word it ends where they are too few. Gives whether it goes.
 */
export function goesWithThose(town: Town, order: KeptOrder, isSaid: boolean): boolean {
  const item = listingOf(town, order);
  const wish = wishOf(order);
  if (!item?.more?.shared_from || settledAt(item, wish) > Date.now()) return true;
  if (isSaid) order.goes = departureOf(item, wish);
  else settle(town, item, order);
  return isUnderWay(order);
}

/** Without a guest who has cancelled a shared trip may lack people again: whoever still comes hears so, and can find others. */
export function fewerCome(town: Town, gone: KeptOrder): void {
  const item = listingOf(town, gone);
  const at = Date.now();
  const wish = wishOf(gone);
  if (!item?.more?.shared_from || tooFew(town, item, wish, at, gone.code)) return;
  for (const order of ordersOf(town, item, at)) {
    const own = wishOf(order);
    const comesToo = isUnderWay(order) && departureOf(item, own) === departureOf(item, wish);
    if (!comesToo || order.person === gone.person || !tooFew(town, item, own, at, order.code)) continue;
    const guests = 'Somebody has left your trip: it goes ahead once enough have booked again';
    happened(town, ['order', order], 'fewer', { guests });
  }
}

const sharedTrips = (town: Town): Listing[] =>
  lately(town, 'shared trips', () => town.items.filter(({ more }) => more?.shared_from));

export const companyTimes: Happening = {
  due(town) {
    // Those of a day that is over have been had, also when nothing was settled; those of later days wait for theirs.
    const days = [townDay(), townDay(1)];
    return sharedTrips(town).flatMap(item =>
      ordersOf(town, item, Date.now())
        .filter(order => order.date_for && days.includes(order.date_for) && isUnderWay(order))
        // Whoever chooses another day is asked no more how many come on this one.
        .filter(order => !order.blown_off)
        .filter(order => order.goes !== departureOf(item, wishOf(order)))
        .map(order => ({
          at: settledAt(item, wishOf(order)),
          happen: () => settle(town, item, order),
        })),
    );
  },
};
