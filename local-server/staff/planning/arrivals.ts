/*
 * Answers the team from the trips that people have planned: who travels today, and what each of
 * the next seven days brings. Both routes check the right of staff first, then read the visits and
 * change nothing in the town. Today's answer has a row for each journey, beside the flight notes
 * of the day. The days ahead are added up by people rather than by trips, next to the boat seats
 * that are taken.
 */
import { isBought } from '../../../src/places/orders/states';
import { add, from, townDay } from '../../../src/shell/calendar/dates';
import type { Arrivals, ComingDay, Traveller } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { sailsOf } from '../../boats/sails/kept-sails';
import { seatsOn } from '../../boats/sails/sails';
import { dayOf, stepsOf } from '../../me/trips/steps';
import type { Town } from '../../store/town';
import { notesOn } from './late-flights';
import { type Visit, visitsIn } from './visits';

/** Who comes, who leaves, and who is in town, by the trips that people have planned. */
export const arrivalRoutes: Routes = {
  'GET team/arrivals': (ask): Arrivals => {
    allowed(ask, staffOnly);
    const today = townDay();
    // Somebody who comes and goes on the same day gets two rows, one for each way; a visit that
    // does neither today gets none.
    const people = visitsIn(ask.town)
      .flatMap(visit => [
        ...(visit.trip.arrive === today ? [traveller(ask.town, visit, true)] : []),
        ...(visit.trip.leave === today ? [traveller(ask.town, visit, false)] : []),
      ])
      .sort((one, other) => (one.time || LAST).localeCompare(other.time || LAST));
    return { notes: notesOn(ask.town, today), people };
  },
  'GET team/coming': (ask): { days: ComingDay[] } => {
    allowed(ask, staffOnly);
    return { days: from(add(townDay(), 1), AHEAD).map(day => coming(ask.town, day)) };
  },
};

const AHEAD = 7;
/** Whoever gives no time stands after all others. */
const LAST = '~';

/**
 * 'Not sure' counts as no area. coming() leaves the empty area out of its list but keeps those
 * people in its sums, so the areas can add up to less than the whole.
 */
const areaOf = ({ area = '' }: Visit['trip']): string => (area === 'Not sure' ? '' : area);

/** A boat carries somebody that day, or a transfer that was bought; a sail for pleasure brings nobody to their flight. */
const hasBoat = (town: Town, person: number, day: string): boolean =>
  stepsOf(town, person).some(step => step.kind === 'boat' && step.sea === undefined && dayOf(step) === day) ||
  town.orders.some(
    order =>
      order.person === person && order.cat === 'transport' && order.date_for === day && isBought(order),
  );

function traveller(town: Town, { person, trip }: Visit, arrives: boolean): Traveller {
  const { people, airline = '', flight = '', land = '', fly = '', arrive = '', leave = '' } = trip;
  return {
    name: town.people.find(({ id }) => id === person)?.name ?? '',
    people,
    in: arrives,
    area: areaOf(trip),
    time: arrives ? land : fly,
    // A trip names the flight here; the way back may be another one.
    ...(arrives ? { airline, flight } : { airline: '', flight: '' }),
    boat: hasBoat(town, person, arrives ? arrive : leave),
  };
}

function coming(town: Town, day: string): ComingDay {
  // The day of leaving does not count: with a trip from 3 to 6 March, somebody is there on the
  // 3rd, 4th and 5th.
  const there = visitsIn(town).filter(
    ({ trip: { arrive = '', leave = '' } }) => arrive <= day && day < leave,
  );
  const sum = (some: Visit[]): number => some.reduce((all, { trip }) => all + trip.people, 0);
  const areas = [...new Set(there.map(({ trip }) => areaOf(trip)))].filter(Boolean);
  return {
    day,
    arrive: sum(there.filter(({ trip }) => trip.arrive === day)),
    staying: sum(there.filter(({ trip }) => trip.arrive !== day)),
    seats: sailsOf(town)
      .filter(sail => sail.day === day && !sail.off && !sail.sample)
      .reduce((all, sail) => all + sail.others + paidSeats(town, sail), 0),
    areas: areas.map(area => ({ area, n: sum(there.filter(({ trip }) => areaOf(trip) === area)) })),
  };
}

/**
 * Unpaid bookings add nothing: paid ones for 2 and 3 and an unpaid one for 4 give 5.
 */
const paidSeats = (...of: Parameters<typeof seatsOn>): number =>
  seatsOn(...of).reduce((all, { paid, seats }) => all + (paid ? seats : 0), 0);
