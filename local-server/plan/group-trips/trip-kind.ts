import { LASTS } from '../../../src/places/orders/states';
import { add, nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { eachGuest, starts } from '../../business/owner/apart';
import { business, type KindOf, type Owed } from '../../concerned/kind';
import type { Town } from '../../store/town';
import { codeOf, dayOfPart, whosePart } from '../shared-trips/booked-parts';
import { allTrips, type Filling, isOver, joinedOn, placesOn, placesWait } from './places';
import { tripNeeds, tripPeople, withPartners } from './trip-people';

/** A trip that strangers take together, with the town's office or with several businesses. */
export const tripKind: KindOf<Filling> = {
  all: allTrips,
  people: tripPeople,
  needs: tripNeeds,
  owed,
  waits: placesWait,
  day(town, trip, day) {
    const { parts = [], id } = withPartners(town, trip) ?? {};
    if (trip.off || !joinedOn(town, trip)) return [];
    const seats = placesOn(town, trip).map(({ person, people }) => ({ person, qty: people, paid: true }));
    return parts.flatMap((part, i) =>
      dayOfPart(trip, part) === day
        ? eachGuest(
            town,
            {
              code: codeOf(id!, i),
              title: part.what,
              time: part.time,
              takes: part.time ? starts(day, part.time, LASTS) : undefined,
              whose: whosePart(town, part),
            },
            seats,
            trip.others,
          )
        : [],
    );
  },
};

/** Each business for its part: one that nobody has joined goes without it. */
function owed(town: Town, trip: Filling): Owed[] {
  const { token = '', parts = [] } = withPartners(town, trip) ?? {};
  if (isOver(trip)) return [];
  return parts.flatMap((part): Owed[] => {
    const by = town.businesses.filter(({ slug }) => slug === part.business).map(({ id }) => business(id));
    const day = add(trip.starts, part.day - 1);
    if (joinedOn(town, trip)) {
      const called = { code: `${token} ${part.day}`, says: joined(trip.title, part.what, nice(day)), day };
      return [{ what: 'trip', by, to: placesOn(town, trip).map(({ person }) => person), called }];
    }
    const off = () => {
      part.agreed = false;
    };
    return part.agreed ? [{ what: 'asked', by, open_on: day, needs: by, off }] : [];
  });
}
