import { orderFacts } from '../../../src/places/orders/booking-note';
import { isOff } from '../../../src/places/orders/states';
import { momentOf, nice, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import type { FlightNote } from '../../../src/staff/planning/types';
import { isForLater } from '../../../src/town/boats/ride-states';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { day, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type KeptRide, ridesOf } from '../../boats/taxi/rides';
import type { KeptOrder } from '../../market/orders/kept-order';
import { houseHears } from '../../market/orders/leaning/house-hears';
import { movesBy } from '../../market/orders/leaning/late-boat';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import { isSame, known } from './same-flight';
import { type Visit, visitsIn } from './visits';

declare module '../../store/town' {
  interface Town {
    /** What the team has said about flights, the last word on each. */
    flight_notes?: KeptFlightNote[];
  }
}

interface KeptFlightNote extends FlightNote {
  day: string;
}

/** A flight is late: whoever is on it hears of it, and can have their boat come later. */
export const flightRoutes: Routes = {
  'POST team/flights/notes': (ask): { told: number } => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const note: KeptFlightNote = {
      day: day(body, 'day') || townDay(),
      airline: text(body, 'airline'),
      flight: text(body, 'flight') || refuse(400, 'Type the number of the flight'),
      delay: whole(body, 'delay', 0, 24 * 60),
      note: text(body, 'note'),
    };
    const stands = town.flight_notes?.find(one => one.day === note.day && isSame(one, note));
    if (stands) stillAs(body, stands);
    // Who posts the same once more tells nobody anything new.
    if (stands?.delay === note.delay && stands.note === note.note) return { told: 0 };
    const others = (town.flight_notes ?? []).filter(one => one !== stands);
    town.flight_notes = [...others, note].slice(-MOST);
    const people = aboard(town, note);
    // Who has read that it is late may have moved their boat.
    const again = !note.delay && Boolean(stands?.delay);
    for (const id of people) {
      const link = leadsTo(town, id, note, again);
      noteTo(
        town,
        { id },
        { grp: 'bookings', ...told(note, again), link, about: aboutOf(note), holds: 'now' },
      );
      const lands = landsAt(town, id, note.day);
      if (lands) houseHears(town, id, note.day, lands.join(' '));
    }
    return { told: people.length };
  },
};

/** A later word about the same flight takes the place of an earlier one. */
const aboutOf = ({ day: date, flight }: KeptFlightNote): string =>
  `flight ${date} ${flight.replace(/\D/g, '')}`;

const MOST = 100;

export const notesOn = ({ flight_notes = [] }: Town, day: string): FlightNote[] =>
  flight_notes.filter(note => note.day === day).map(note => marked(note));

/** Who is on a flight, by their trip or by the boat that waits for it; each once. */
function aboard(town: Town, note: KeptFlightNote): number[] {
  const coming = visitsIn(town).filter(({ trip }) => trip.arrive === note.day && isSame(trip, note));
  const fetched = boatsOn(town, note).filter(({ flight }) => isSame({ flight }, note));
  const booked = bookedOn(town, note).filter(order => isSame({ flight: orderFacts(order).flight }, note));
  return [...new Set([...coming, ...fetched, ...booked].map(({ person }) => person))];
}

/** The rides of a day whose boats have not been sent yet. */
const boatsOn = (town: Town, { day: date }: KeptFlightNote): KeptRide[] =>
  ridesOf(town).filter(ride => isForLater(ride, Date.now()) && townTime(ride.for_at!).startsWith(date));

/** The same of boats that were booked like any other listing. */
const bookedOn = (town: Town, { day: date }: KeptFlightNote): KeptOrder[] =>
  town.orders.filter(order => order.date_for === date && movesBy(town, order));

function told(
  { day: date, airline, flight, delay, note }: KeptFlightNote,
  again: boolean,
): { title: string; body: string } {
  const name = [known(airline), flight].filter(Boolean).join(' ');
  const boat = again ? 'Tap if you have moved your boat' : delay > 0 && 'Tap to have your boat come later';
  return {
    title: delay ? `${name} is ${delay} min late` : again ? `${name} is on time again` : name,
    body: joined(nice(date), note, (again || !note) && boat),
  };
}

/** To the boat that waits: its time can be changed there. */
function leadsTo(town: Town, person: number, note: KeptFlightNote, again: boolean): string {
  const isTheirs = (one: { person: number }): boolean => one.person === person;
  const late = note.delay || again ? `&late=${note.delay}` : '';
  const ride = boatsOn(town, note).find(isTheirs);
  if (ride) return `?ride=${ride.code}${late}`;
  const order = bookedOn(town, note).find(isTheirs);
  return order ? `?order=${order.code}${late}` : `?go=arrive&${landing(town, person, note)}`;
}

const tripOn = (town: Town, person: number, date: string): Visit['trip'] | undefined =>
  visitsIn(town).find(visit => visit.person === person && visit.trip.arrive === date)?.trip;

/**
 * So many minutes late is the flight that somebody takes on a day, by the last word on it: 0 when it is on time again, and
 * nothing while nobody has said a word.
 */
export function lateBy(town: Town, person: number, date: string, flight?: string): number | undefined {
  const trip = tripOn(town, person, date);
  const isTheirs = (note: KeptFlightNote): boolean =>
    note.day === date && (isSame({ flight }, note) || (trip !== undefined && isSame(trip, note)));
  return town.flight_notes?.findLast(isTheirs)?.delay;
}

/** Day and hour at which somebody lands by now, when they come on this day and their trip tells the hour. */
export function landsAt(town: Town, person: number, date: string): string[] | undefined {
  const trip = tripOn(town, person, date);
  if (!trip?.land) return undefined;
  const planned = townTime(momentOf(`${date} ${trip.land}`) + (lateBy(town, person, date) ?? 0) * 60_000);
  return [planned, ...fetchedAt(town, person, date)].sort().at(-1)!.split(' ');
}

/** For when somebody who lands on this day has ordered the boat: they may know of a delay before the team does. */
const fetchedAt = (town: Town, person: number, date: string): string[] =>
  town.orders
    .filter(order => order.person === person && !isOff(order) && orderFacts(order).lands)
    .filter(({ date_for, planned }) => (planned ?? date_for)?.startsWith(date))
    .map(order => `${order.date_for} ${orderFacts(order).lands}`);

/** The flight with the hour at which it lands now, for whoever has no boat yet. */
function landing(town: Town, person: number, { day: date, airline, flight }: KeptFlightNote): string {
  const [on = date, at = ''] = landsAt(town, person, date) ?? [];
  const name = [known(airline), flight].filter(Boolean).join(' ');
  return String(new URLSearchParams({ flight: name, day: on, at }));
}
