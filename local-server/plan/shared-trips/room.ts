import { add } from '../../../src/shell/calendar/dates';
import { noPlace } from '../../market/booking/rooms';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KeptPlaces, placesHeld } from '../group-trips/places';
import { dayOfPart, whosePart } from './booked-parts';
import type { KeptPart, KeptPartnerTrip } from './kept-partner-trips';

/** Whether the businesses of a trip have room for whoever joins: what they sell is sold elsewhere, too. */

/** Why one of its businesses has no room for so many more; empty when all have. */
export function noRoom(town: Town, trip: KeptPartnerTrip, people: number): string {
  const qty = placesHeld(town, trip, people) - placesHeld(town, trip);
  const whys = trip.parts.map(({ item: id, day, time }) => {
    const item = id && qty ? withId(town.items, id) : undefined;
    return item ? noPlace(town, item, { qty, day: add(trip.starts, day - 1), time }, Date.now()) : '';
  });
  return whys.find(Boolean) ?? '';
}

/** Whether all who go along on a part still find a place, in the town as it is or as it will be. */
export function allFit(town: Town, trip: KeptPartnerTrip, part: KeptPart): boolean {
  const item = whosePart(town, part).boat ? withId(town.items, part.item!) : undefined;
  if (!item) return true;
  const others = { ...town, partner_trips: town.partner_trips?.filter(one => one !== trip) };
  const wish = { qty: placesHeld(town, trip), day: dayOfPart(trip, part), time: part.time };
  return !noPlace(others, item, wish, Date.now());
}

/** The same for who pays late: others may have booked meanwhile. */
export function lostRoom(town: Town, { trip: id, people, rest }: KeptPlaces): string {
  const trip = rest ? undefined : town.partner_trips?.find(one => one.id === id);
  return trip ? noRoom(town, trip, people) : '';
}
