import { peopleNote } from '../../../src/places/orders/booking-note';
import { joined } from '../../../src/shell/text/text';
import { type Concerned, peopleOf } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { sailorOf } from '../captains/sailors';
import { type KeptSail, leaves } from './kept-sails';
import { businessWith, isExample, seatsOn, taken, told } from './sails';

/** Who is concerned by a sail: whoever has a seat or has started it, and whoever has taken it. */
export function sailPeople(town: Town, sail: KeptSail): Concerned[] {
  const link = `?sail=${sail.token}`;
  // Who has started it and has no seat has no word in whether it took place.
  const host = leaves(sail) > Date.now() ? sail.host : 0;
  const guests = new Set([...seatsOn(town, sail).map(({ person }) => person), host].filter(Boolean));
  const sellers = [
    ...peopleOf(businessWith(town, sail.captain), link).map(one => ({ ...one, link })),
    ...sailorOf(town, sail.boat ? withId(town.boats, sail.boat) : undefined, link),
  ];
  return [
    ...[...guests].map(person => ({ as: 'pays', person, link }) as const),
    // An example takes nobody's time.
    ...(isExample(sail) ? [] : sellers),
  ];
}

export function sailNeeds(town: Town, sail: KeptSail, { as }: Concerned, more: string): string {
  const captain = businessWith(town, sail.captain);
  const phone = captain?.phone || captain?.whatsapp;
  const people = taken(town, sail);
  return as === 'pays'
    ? joined(told(sail), more, captain?.name, phone && `+${phone}`)
    : joined(told(sail), more, people > 0 && peopleNote(people));
}
