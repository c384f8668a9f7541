import { sailNeeds, sailPeople } from '../boats/sails/sail-people';
import { rideNeeds, ridePeople, seatNeeds, seatPeople } from '../boats/taxi/ride-people';
import { hireNeeds, hirePeople } from '../hire/hire-people';
import { deliveryNeeds, deliveryPeople } from '../market/delivery/delivery-people';
import { orderNeeds, orderPeople } from '../market/orders/order-people';
import { tripNeeds, tripPeople } from '../plan/group-trips/trip-people';
import { voyageNeeds, voyagePeople } from '../plan/interests/voyage-people';
import type { Kinds } from './people';

/** Who is concerned by what. A new kind of booking does not compile until it stands here, and in `WHO_HEARS`. */
export const KINDS: Kinds = {
  order: { people: orderPeople, needs: orderNeeds },
  sail: { people: sailPeople, needs: sailNeeds },
  ride: { people: ridePeople, needs: rideNeeds },
  seat: { people: seatPeople, needs: seatNeeds },
  delivery: { people: deliveryPeople, needs: deliveryNeeds },
  hire: { people: hirePeople, needs: hireNeeds },
  trip: { people: tripPeople, needs: tripNeeds },
  voyage: { people: voyagePeople, needs: voyageNeeds },
};
