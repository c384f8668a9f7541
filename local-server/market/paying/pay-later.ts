/*
 * Walks the open orders, then the trips, and moves their deadlines to what `payableUntil` allows,
 * capped by when each begins. The records change in place, and an order's `held`, `pay_by` and
 * split move together.
 */
import { unpaid } from '../../../src/places/orders/states';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { tell } from '../../concerned/tell';
import { allTrips } from '../../plan/group-trips/places';
import type { Town } from '../../store/town';
import { payableUntil } from '../../town/standstill';
import { beginsAt } from '../orders/begins';
import { openOrders } from '../orders/open-orders';
import { splitOf } from '../split/kept-splits';

/** M-Pesa does not work: what is kept for its guests until they pay is kept for longer, and they hear so. */
export function payLater(town: Town): void {
  for (const order of openOrders(town)) {
    const { held, date_for, pay_by, fish, lands } = order;
    // Fish does not keep.
    if (!unpaid(order) || held <= Date.now() || fish || lands) continue;
    // If `payableUntil` gives 18:00 and the order begins at 16:00, it is kept until 16:00; without
    // a date nothing caps it.
    const until = Math.min(payableUntil(town, held), date_for ? beginsAt(order) : Number.POSITIVE_INFINITY);
    // A hold is never shortened, and a repeated call that gains no time sends no second note.
    if (until <= held) continue;
    order.held = until;
    if (pay_by) order.pay_by = townTime(until);
    const split = splitOf(town, order);
    if (split) split.until = until;
    const title = 'M-Pesa does not work now: you have longer to pay';
    tell(town, ['order', order], ({ owes }) => (owes === undefined ? undefined : { title }));
  }
  for (const trip of allTrips(town))
    if (trip.decides)
      trip.decides = Math.min(payableUntil(town, trip.decides), momentOf(`${trip.starts} 00:00`));
}
