/*
 * Joins the kinds of booking under short keys, and derives from that one list which bookings the
 * types in people.ts know.
 */
import { sailKind } from '../boats/sails/sail-kind';
import { rideKind, seatKind, standingKind } from '../boats/taxi/ride-kind';
import { callKind } from '../hire/call-kind';
import { hireKind } from '../hire/hire-kind';
import { shiftKind } from '../hire/work/shift-kind';
import { deliveryKind } from '../market/delivery/delivery-kind';
import { errandKind } from '../market/errands/errand-kind';
import { orderKind } from '../market/orders/kinds/order-kind';
import { placesKind } from '../plan/group-trips/places-kind';
import { tripKind } from '../plan/group-trips/trip-kind';
import { voyageKind } from '../plan/interests/voyage-kind';
import { packageKind } from '../plan/packages/package-kind';

/** Every kind of booking. Whatever is asked of bookings goes through this list, and has none of its own. */
export const KINDS = {
  order: orderKind,
  ride: rideKind,
  sail: sailKind,
  seat: seatKind,
  standing: standingKind,
  trip: tripKind,
  places: placesKind,
  hire: hireKind,
  shift: shiftKind,
  call: callKind,
  delivery: deliveryKind,
  errand: errandKind,
  package: packageKind,
  voyage: voyageKind,
};

/**
 * Looks up for each key what its `all` returns and takes one element of that list: `order` stands
 * for a single order as `orderKind.all` gives it.
 */
type Kept = { [K in keyof typeof KINDS]: ReturnType<(typeof KINDS)[K]['all']>[number] };

/**
 * Merges into the empty interface there, so that `Kind` and `Booked` follow the list above: a key
 * added to `KINDS` becomes a `Kind` without a change in people.ts.
 */
declare module './people' {
  interface Bookings extends Kept {}
}
