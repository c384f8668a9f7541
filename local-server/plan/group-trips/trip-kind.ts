import { add, nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { business, type KindOf, type Owed } from '../../concerned/kind';
import type { Town } from '../../store/town';
import { allTrips, type Filling, isOver, joinedOn, placesOn, placesWait } from './places';
import { tripNeeds, tripPeople, withPartners } from './trip-people';

/** A trip that strangers take together, with the town's office or with several businesses. */
export const tripKind: KindOf<Filling> = {
  all: allTrips,
  people: tripPeople,
  needs: tripNeeds,
  owed,
  waits: placesWait,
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
