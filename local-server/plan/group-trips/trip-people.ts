/*
 * Works out who is concerned by a group trip and what each of them reads about it. The list from
 * tripPeople marks a person with as, of, owes and the like, and tripNeeds chooses its text by
 * these same fields, so the two have to change together. Both ask withPartners first: where it
 * finds nothing, the team leads the trip and there are no parts to describe.
 */
import { peopleNote } from '../../../src/places/orders/booking-note';
import { add, nice } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { sailorOf } from '../../boats/captains/sailors';
import { type Concerned, peopleOf, teamFor } from '../../concerned/people';
import { toPromised, toStudio } from '../../me/notes/notes';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { partsFor, whosePart } from '../shared-trips/booked-parts';
import type { KeptPart, KeptPartnerTrip } from '../shared-trips/kept-partner-trips';
import { type Filling, joinedOn, placesOn, stillPaid, whichTrip } from './places';

/** The trip as several businesses offer it. */
export const withPartners = (town: Town, { id }: Filling): KeptPartnerTrip | undefined =>
  town.partner_trips?.find(trip => trip.id === id);

/** Who is concerned by a trip: whoever has places on it, each business that has a part in it and whoever sails for it; else the team leads it. */
export function tripPeople(town: Town, trip: Filling): Concerned[] {
  // Only a deposit leaves something owing: with an amount of 9000 and 3000 paid, it names 6000 and
  // the day before the start. Once all is paid, owes is undefined.
  const guests = placesOn(town, trip).map(
    ({ person, link, paid, amount }): Concerned => ({
      as: 'pays',
      person,
      link,
      owes: paid < amount ? joined(money0(amount - paid), `until ${nice(add(trip.starts, -1))}`) : undefined,
    }),
  );
  const together = withPartners(town, trip);
  // A set, so that a business with several parts in the trip is listed once.
  const slugs = new Set(together?.parts.map(({ business }) => business));
  const leads = together
    ? town.businesses
        .filter(({ slug }) => slugs.has(slug))
        .flatMap(business => peopleOf(business, bookedPart(town, business, trip)))
    : teamFor(town, teamLink(town, trip));
  // Days of a trip count from 1, so day 3 of a trip that starts on the 10th is the 12th. A boat
  // that sails for several parts keeps the day of the last one in the list, as later entries
  // replace earlier ones.
  const days = new Map(
    together?.parts.map(part => [whosePart(town, part).boat, add(trip.starts, part.day - 1)]),
  );
  const sailors = town.boats.flatMap(boat =>
    days.has(boat.id) ? sailorOf(town, boat, toPromised(days.get(boat.id)!)) : [],
  );
  return [...guests, ...leads, ...sailors];
}

/** Opens its part among the bookings of a business; what is off stands there no more. */
function bookedPart(town: Town, business: Business, { id }: Filling): string {
  const part = partsFor(town, business).find(({ trip }) => trip.id === id);
  return part ? toStudio(business, 'bookings', part.code) : '?go=asked';
}

const teamLink = ({ group_trips }: Town, { id }: Filling): string =>
  `?trip=${group_trips?.find(trip => trip.id === id)?.slug}`;

/** When and where a part of a trip begins. */
export const whenAndWhere = ({ starts }: Pick<Filling, 'starts'>, { what, day, time, where }: KeptPart) =>
  joined(what, nice(add(starts, day - 1)), time, where);

export function tripNeeds(
  town: Town,
  trip: Filling,
  { as, of, owes, person }: Concerned,
  more: string,
): string {
  const parts = withPartners(town, trip)?.parts ?? [];
  if (as === 'pays') {
    const [first] = parts;
    const own = placesOn(town, trip).find(one => one.person === person);
    // The sum can be named only until the places are marked as given back, since placesOn leaves
    // them out afterwards. That is why nobodyGoes tells everybody before it calls placesBack.
    const back = own && stillPaid(town, own);
    if (trip.off) return joined(whichTrip(trip), more, back && money0(back));
    return joined(whichTrip(trip), more, owes, first && whenAndWhere(trip, first));
  }
  // A sailor is matched by the boat of the part, a business by its slug; the team matches no part
  // and reads the first day instead.
  const own = parts.filter(part => (as === 'does' ? whosePart(town, part).boat : part.business === of));
  const guests = placesOn(town, trip).map(one => withId(town.people, one.person));
  return joined(
    trip.title,
    ...own.map(part => whenAndWhere(trip, part)),
    own.length === 0 && nice(trip.starts),
    peopleNote(joinedOn(town, trip)),
    more,
    ...guests.map(guest => guest && joined(guest.name, guest.phone && `+${guest.phone}`)),
  );
}
