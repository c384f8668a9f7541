import { sailKind } from '../boats/sails/sail-kind';
import { rideKind, seatKind } from '../boats/taxi/ride-kind';
import { hireKind } from '../hire/hire-kind';
import { deliveryKind } from '../market/delivery/delivery-kind';
import { orderKind } from '../market/orders/order-kind';
import { tripKind } from '../plan/group-trips/trip-kind';
import { voyageKind } from '../plan/interests/voyage-kind';
import type { Kinds } from './kind';

/** Every kind of booking. Whatever is asked of bookings goes through this list, and has none of its own. */
export const KINDS: Kinds = {
  order: orderKind,
  sail: sailKind,
  ride: rideKind,
  seat: seatKind,
  delivery: deliveryKind,
  hire: hireKind,
  trip: tripKind,
  voyage: voyageKind,
};
