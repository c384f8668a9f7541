/*
 * Fits trips that strangers take together into the common shape of a KindOf, mostly by handing
 * over functions from other modules. What is written out here is worked out anew on each call from
 * two sources: the places on the trip that have not been given back, and the parts of its partner
 * trip, if it has one. Without a partner trip, steps gives one entry for the whole trip, while day
 * and owed give nothing. Steps and day only read; the callbacks in what owed returns change a part
 * when they are called.
 */
import { LASTS } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { tripEarns } from '../../business/ledger/entries';
import { eachGuest, starts } from '../../business/owner/apart';
import { business, type Called, type KindOf, type Owed, type Party } from '../../concerned/kind';
import { stepOn } from '../../me/trips/steps';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { codeOf, dayOfPart, isAhead, partOff, whosePart } from '../shared-trips/booked-parts';
import { partBoats } from '../shared-trips/part-boats';
import { allFit } from '../shared-trips/room';
import { allTrips, type Filling, joinedOn, placesOn, placesWait, slugOf } from './places';
import { tripNeeds, tripPeople, withPartners } from './trip-people';

/** A trip that strangers take together, with the town's office or with several businesses. */
export const tripKind: KindOf<Filling> = {
  proof: 'Each party on it says it for itself',
  all: allTrips,
  people: tripPeople,
  needs: tripNeeds,
  owed,
  boats: partBoats,
  waits: placesWait,
  earns: tripEarns,
  told: 'Each party on it has its places',
  steps(town, trip, person) {
    const own = placesOn(town, trip).find(one => one.person === person);
    if (!own) return [];
    const { title, starts: day, goes, id } = trip;
    const { people: qty, link: opens } = own;
    const status = goes ? 'Confirmed' : 'Paid';
    const part_of = `trip-${slugOf(own)}`;
    const about = { kind: 'booking', as_written: true, status, qty, opens, part_of } as const;
    const { parts } = withPartners(town, trip) ?? {};
    if (!parts) return [stepOn(day, undefined, { ...about, title, says: opens, code: `trip-${id}` })];
    return parts.flatMap((part, i) => {
      // A part that is off gives an empty list here instead of being filtered out beforehand,
      // because i must stay its position in parts: with the middle one of three off, the codes are
      // still those for 0 and 2.
      if (part.off) return [];
      const {
        name: who,
        phone,
        whatsapp,
      } = withId(town.businesses, whosePart(town, part).business ?? 0) ?? {};
      const whom = { who, phone: phone || whatsapp, where: part.where, code: codeOf(id, i) };
      const what = { title: joined(title, part.what), says: i ? undefined : opens };
      return stepOn(dayOfPart(trip, part), part.time, { ...about, ...whom, ...what });
    });
  },
  day(town, trip, day) {
    const { parts = [], id = 0 } = withPartners(town, trip) ?? {};
    // People without an account count as joined, so a trip with others at 3 and no places still
    // shows its parts. Seats holds account holders only, which is why eachGuest gets the others
    // separately.
    if (trip.off || !joinedOn(town, trip)) return [];
    const seats = placesOn(town, trip).map(({ person, people }) => ({ person, qty: people, paid: true }));
    return parts.flatMap((part, i) => {
      const { what: title, time } = part;
      if (part.off || dayOfPart(trip, part) !== day) return [];
      const about = { code: codeOf(id, i), title, time, takes: time ? starts(day, time, LASTS) : undefined };
      return eachGuest(town, { ...about, whose: whosePart(town, part) }, seats, trip.others);
    });
  },
};

/** Each business for its part, with its boat: one that nobody has joined goes without it. */
function owed(town: Town, trip: Filling): Owed[] {
  const together = withPartners(town, trip);
  if (!together) return [];
  const to = placesOn(town, trip).map(({ person }) => person);
  return together.parts.flatMap((part): Owed[] => {
    if (!isAhead(together, part)) return [];
    const { business: id, boat } = whosePart(town, part);
    const by = id ? [business(id)] : [];
    const day = dayOfPart(trip, part);
    // With people joined, the business and the boat both owe the part to the guests; with nobody
    // joined, only an agreement can be owed.
    if (joinedOn(town, trip)) {
      const says = joined(trip.title, part.what, nice(day));
      const called: Called = { code: `${together.token} ${part.day}`, says, day, ends: true };
      const needs: Party[] = boat ? [`boat ${boat}`] : [];
      const keeps = () => void Object.assign(part, { instead: boat });
      // Looks again whether the part is ahead, since time may have passed between building this
      // entry and calling off.
      const off = () => void (isAhead(together, part) && partOff(town, together, part, 0));
      return [
        {
          what: 'trip',
          by: [...by, ...needs],
          to,
          called,
          needs,
          keeps,
          off,
          allFit: later => allFit(later, together, part),
        },
      ];
    }
    const off = (): void => void Object.assign(part, { agreed: false });
    // Nobody has joined, so there is no one to owe it to: an agreed part stays open on its day,
    // and off merely takes the agreement back.
    return part.agreed ? [{ by, open_on: day, needs: by, off }] : [];
  });
}
