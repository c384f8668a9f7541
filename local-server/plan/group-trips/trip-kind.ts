import { LASTS } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { tripEarns } from '../../business/ledger/entries';
import { eachGuest, starts } from '../../business/owner/apart';
import type { Called, Party } from '../../concerned/kind';
import { business, ifStopped, type KindOf, type Owed } from '../../concerned/kind';
import type { Step } from '../../me/trips/steps';
import { stepOn } from '../../me/trips/steps';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { codeOf, dayOfPart, hasBegun, whosePart } from '../shared-trips/booked-parts';
import { allTrips, type Filling, joinedOn, placesOn, placesWait, tripOff } from './places';
import { tripNeeds, tripPeople, withPartners } from './trip-people';

/** A trip that strangers take together, with the town's office or with several businesses. */
export const tripKind: KindOf<Filling> = {
  proof: 'Each party on it says it for itself',
  all: allTrips,
  people: tripPeople,
  needs: tripNeeds,
  owed,
  waits: placesWait,
  earns: tripEarns,
  steps(town, trip, person) {
    const own = placesOn(town, trip).find(one => one.person === person);
    if (!own) return [];
    const { title, starts: day, goes, id } = trip;
    const { people: qty, link: opens } = own;
    const about = { kind: 'booking', status: goes ? 'Confirmed' : 'Paid', qty, opens } as const;
    const together = withPartners(town, trip);
    const places = together?.parts.map((part, i): Step => {
      const { name, phone, whatsapp } = town.businesses.find(({ slug }) => slug === part.business) ?? {};
      const whom = { who: name, phone: phone || whatsapp, where: part.where, code: codeOf(id, i) };
      const what = joined(title, part.what);
      return stepOn(dayOfPart(trip, part), part.time, {
        ...about,
        ...whom,
        title: what,
        says: i ? undefined : opens,
      });
    });
    return places ?? [stepOn(day, undefined, { ...about, title, says: opens, code: `trip-${id}` })];
  },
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

/** Each business for its part, with its boat: one that nobody has joined goes without it. */
function owed(town: Town, trip: Filling): Owed[] {
  const together = withPartners(town, trip);
  if (!together || trip.off || hasBegun(together)) return [];
  return together.parts.flatMap((part): Owed[] => {
    const { business: id, boat } = whosePart(town, part);
    const by = id ? [business(id)] : [];
    const day = dayOfPart(trip, part);
    if (joinedOn(town, trip)) {
      const says = joined(trip.title, part.what, nice(day));
      const called: Called = { code: `${together.token} ${part.day}`, says, day, ends: true };
      const aboard: Party[] = boat && part.instead !== boat ? [`boat ${boat}`] : [];
      const needs = [...aboard, ...ifStopped(withId(town.businesses, id ?? 0))];
      const keeps = () => void Object.assign(part, { instead: boat });
      const off = () => void (trip.off || tripOff(town, trip, 0));
      const to = placesOn(town, trip).map(({ person }) => person);
      return [{ what: 'trip', by: [...by, ...aboard], to, called, needs, keeps, off }];
    }
    const off = () => {
      part.agreed = false;
    };
    return part.agreed ? [{ what: 'asked', by, open_on: day, needs: by, off }] : [];
  });
}
