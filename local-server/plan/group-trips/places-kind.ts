/*
 * Describes one party's places to the code that deals with bookings of every kind: whom they
 * concern, what can be reported and how money goes back. Whatever is the same for everybody on
 * board is left to the trip.
 */
import { goesBack } from '../../../src/places/orders/gives-back';
import { LATE } from '../../../src/places/orders/took-place';
import { townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import type { KindOf } from '../../concerned/kind';
import { isGuest } from '../../concerned/tell';
import { withId } from '../../store/lists';
import { beginsAt } from '../shared-trips/booked-parts';
import { type KeptPlaces, moneyOf, placesBack, stillPaid, tripWithId, whichTrip } from './places';
import { tripPeople, withPartners } from './trip-people';

const ITS_TRIP = 'Its trip answers that for all who are on it';

/** Each party on a trip says for itself whether it took place: somebody can be left behind while the others went. */
export const placesKind: KindOf<KeptPlaces> = {
  all: ({ places = [] }) => places,
  // The trip's other guests are left out, so one party's matters do not reach strangers.
  people: (town, { trip, person, link }) => [
    { as: 'pays', person, link },
    ...tripPeople(town, tripWithId(town, trip)).filter(one => !isGuest(one)),
  ],
  needs(town, { trip, person }, one, more) {
    const { name, phone } = withId(town.people, person) ?? {};
    // Name and phone go only to those who are not guests.
    return joined(
      whichTrip(tripWithId(town, trip)),
      more,
      ...(isGuest(one) ? [] : [name, phone && `+${phone}`]),
    );
  },
  proof: {
    // Who does not come has paid all the same: its businesses need no word of theirs for that.
    may(town, { trip: id, back }, side) {
      const trip = tripWithId(town, id);
      const begins = beginsAt(withPartners(town, trip) ?? trip, '12:00');
      // The time to report opens once LATE has passed after the beginning and closes a day after
      // the trip: one that ends on the 10th can still be reported on the 11th.
      const isLate = begins + LATE <= Date.now() && (trip.ends ?? trip.starts) >= townDay(-1);
      return side === 'guest' && isLate && !back ? ['not had'] : [];
    },
    missed: (town, places) => goesBack(placesBack(town, tripWithId(town, places.trip), places)),
    facts(town, places) {
      const { paid: amount, back, trip } = places;
      const title = whichTrip(tripWithId(town, trip));
      // The amount is what this party has paid, not its price, and left is what remains of that.
      return { title, amount, status: back ? 'cancelled' : 'confirmed', left: stillPaid(town, places) };
    },
    caseTells: true,
    back(town, places, { amount }) {
      const trip = tripWithId(town, places.trip);
      // Giving back all that is still paid gives up the places too; a smaller sum returns money
      // only, and the party keeps its places.
      if (amount === stillPaid(town, places)) placesBack(town, trip, places);
      else moneyOf(town, places, whichTrip(trip), amount);
      return false;
    },
  },
  owed: ITS_TRIP,
  waits: ITS_TRIP,
  day: ITS_TRIP,
  earns: ITS_TRIP,
  told(town, { trip, amount, back, person }, caller) {
    const { title, starts: day, off } = tripWithId(town, trip);
    // Only the person who booked gets an entry, and here the amount is the full price, even when
    // just a deposit is paid.
    return person === caller ? [{ title, status: off || back ? 'cancelled' : 'paid', amount, day }] : [];
  },
  steps: ITS_TRIP,
  boats: ITS_TRIP,
};
