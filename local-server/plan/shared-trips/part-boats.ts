/*
 * Ties the trips in town.partner_trips to the boats of their parts. partBoats answers for one trip
 * with entries that each carry a staysIn, an off and an again callback. off leads to partStaysIn,
 * which has partOff cancel and notes in kept_in which sums went back; again leads to tripAfterAll
 * or partAfterAll, which use those notes to undo it. Where kept_in is set, on the trip or on the
 * part, decides which of the two undoes it.
 */
import { staysIn } from '../../boats/kept-in';
import type { CountedOn } from '../../concerned/kind';
import { happened } from '../../concerned/tell';
import { staysPaid, sumsFor } from '../../market/paying/paid';
import { STAYS_PAID } from '../../market/paying/sent-back';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type Filling, joinedOn, placesFor, placesOn } from '../group-trips/places';
import { beginsAt, dayOfPart, isAhead, partBegins, partOff } from './booked-parts';
import type { KeptPart, KeptPartnerTrip } from './kept-partner-trips';
import { noRoom } from './room';

/** The boats of a trip that several businesses offer together: without one it is off, or only its part once it has begun. */

const whyItStaysIn = (town: Town, trip: KeptPartnerTrip, part: KeptPart): string => {
  const item = withId(town.items, part.item ?? 0);
  return item ? staysIn(town, item, dayOfPart(trip, part), part.time) : '';
};

export function partBoats(town: Town, { id }: Filling): CountedOn[] {
  const trip = town.partner_trips?.find(one => one.id === id);
  if (!trip) return [];
  if (trip.kept_in)
    return [
      {
        leaves: beginsAt(trip, '23:59'),
        // Gives the first reason found among the parts; it is empty only when none of them has
        // one.
        staysIn: () => trip.parts.map(part => whyItStaysIn(town, trip, part)).find(Boolean) ?? '',
        kept_in: true,
        off() {},
        again: () => tripAfterAll(town, trip),
      },
    ];
  if (!joinedOn(town, trip)) return [];
  // A part with kept_in stays listed even when it is no longer ahead, so that its again can still
  // be called.
  return trip.parts
    .filter(part => part.item && (part.kept_in || isAhead(trip, part)))
    .map(part => ({
      leaves: partBegins(trip, part),
      staysIn: () => whyItStaysIn(town, trip, part),
      kept_in: part.kept_in !== undefined,
      off: () => partStaysIn(town, trip, part),
      again: () => partAfterAll(town, trip, part),
    }));
}

function partStaysIn(town: Town, trip: KeptPartnerTrip, part: KeptPart): void {
  // Another part has taken the whole trip with it.
  if (!isAhead(trip, part)) return;
  // Read before partOff runs, because that may call off the whole trip: decides is put back later
  // from this copy, and the places are those that were held until now.
  const [{ decides }, all] = [trip, placesOn(town, trip)];
  const sums = sumsFor(town, () => partOff(town, trip, part, 0));
  if (!trip.off) part.kept_in = sums.map(({ id }) => id);
  else {
    trip.kept_in = { decides };
    // Each guest's places note only that guest's sums: with sum 7 for person 1 and sum 8 for
    // person 2, the places of person 1 keep [7]. An empty list still marks them, as only its
    // presence is tested.
    for (const places of all)
      places.kept_in = sums.flatMap(({ id, person }) => (person === places.person ? id : []));
  }
}

const SAYS = {
  guests: { title: 'Your trip takes place after all', more: STAYS_PAID },
  sellers: 'This trip takes place after all',
};

/** Whose money has not been sent yet is on it as before, if its businesses still have room. */
function tripAfterAll(town: Town, trip: KeptPartnerTrip): void {
  const { kept_in } = trip;
  const all = placesFor(town, trip).filter(places => places.kept_in);
  delete trip.kept_in;
  delete trip.off;
  const people = all.reduce((sum, one) => sum + one.people, 0);
  // Room is asked for all these people together, so without it nobody's places come back, not even
  // a part of them.
  const isFull = noRoom(town, trip, people) !== '';
  for (const places of all) {
    if (!isFull && staysPaid(town, places.kept_in!)) delete places.back;
    delete places.kept_in;
  }
  // None of those who had joined comes any more.
  if (all.length && !placesOn(town, trip).length) {
    trip.off = true;
    return;
  }
  trip.decides = kept_in?.decides;
  happened(town, ['trip', trip], 'off by seller', SAYS);
}

function partAfterAll(town: Town, trip: KeptPartnerTrip, part: KeptPart): void {
  const { kept_in = [] } = part;
  delete part.kept_in;
  // The mark is gone by now, whatever the answer: if the sums do not stay paid, the part stays
  // off.
  if (!staysPaid(town, kept_in)) return;
  delete part.off;
  happened(town, ['trip', trip], 'off by seller', SAYS);
}
