/*
 * Works out what somebody should pack from what they have booked and not yet had. Orders and other
 * steps of the trip are first brought to one shape, then each packing rule is tried on all of
 * them. The answer also carries the low tides from today up to, but not including, the day a week
 * ahead.
 */
import type { PackingList } from '../../../src/me/trips/types';
import { isOpen, lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { turnsOf } from '../../../src/town/conditions/shore';
import { type Routes, signedIn } from '../../asking/ask';
import { seaKindOf } from '../../boats/trips';
import { listingOf } from '../../market/orders/kept-order';
import { NEEDED, type Trip } from '../../sample/me/packing-rules';
import type { Town } from '../../store/town';
import { tideTable } from '../../town/conditions/tides';
import { endOf, stepsOf } from './steps';

export const packingRoutes: Routes = {
  'GET me/packing': (ask): PackingList => {
    const trips = tripsAhead(ask.town, signedIn(ask).id);
    return {
      bookings: trips.length,
      note: 'the shops in town have most of what you forget',
      items: NEEDED.flatMap(([what, fits, always]) => {
        // Two bookings of the same title give one reason, though both count in the number of
        // bookings.
        const why = [...new Set(trips.filter(fits).map(({ title }) => title))];
        // A thing that no trip calls for stays on the list only if its rule has a standing reason,
        // which is then shown instead.
        return why.length || always ? [{ what, why: why.length ? why : [always!] }] : [];
      }),
      low_tides: turnsOf(tideTable())
        .filter(({ type, at }) => type === 'low' && at >= townDay() && at < townDay(7))
        .map(({ at, m }) => ({ at, m })),
    };
  },
};

/** What somebody has booked and has not had yet. */
function tripsAhead(town: Town, person: number): Trip[] {
  const today = townDay();
  const orders = town.orders.filter(
    order =>
      order.person === person && isOpen(order) && order.date_for && !order.food && lastDay(order) >= today,
  );
  const besides = stepsOf(town, person).filter(step => endOf(step) >= today);
  // An order whose listing is gone is left out. Other steps count only when they carry a sea kind,
  // even one that means ashore.
  return [
    ...orders.flatMap(order => {
      const item = listingOf(town, order);
      // What comes to the room needs nothing.
      if (!item || item.more?.to_room) return [];
      return [{ title: item.title, cat: item.cat, sea: seaKindOf(item) }];
    }),
    ...besides.flatMap(({ title, sea }) => (sea === undefined ? [] : { title, cat: 'experience', sea })),
  ];
}
