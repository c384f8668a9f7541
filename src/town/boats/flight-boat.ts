import { theStay } from '../../places/the-stay';
import { flightSaid, visitDays } from '../../places/visit';
import { fieldTime, momentOf, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { otherEnd, ownJetty } from './jetties';
import { AIRPORT, type Jetty } from './jetty-list';
import { AFTER_LANDING, BEFORE_FLIGHT } from './timetable';

/** The boat that meets a plane, or is there in time for one. */

export type FlightWay = 'arrive' | 'depart';

const MINUTE = 60_000;
const USUAL = '14:00';

/** When the boat leaves for a plane, ms; not a number while nobody knows when that is. */
export const boatGoes = (way: FlightWay, plane: string): number =>
  momentOf(plane) + (way === 'arrive' ? AFTER_LANDING : -BEFORE_FLIGHT) * MINUTE;

/** When the plane lands or leaves, YYYY-MM-DDTHH:MM: as it was said, else as any screen was told. */
function planeAt(way: FlightWay, said?: string, time = ''): string {
  // A day that nobody understood is asked.
  if (said === '') return '';
  const stay = theStay(way === 'arrive');
  const visit = stay?.from ? stay : visitDays();
  const known = flightSaid(way)?.at ?? visit?.[way === 'arrive' ? 'from' : 'to'] ?? '';
  const [on = '', at = ''] = known.split('T');
  const soon = fieldTime(now() + (BEFORE_FLIGHT + 30) * MINUTE);
  const isAhead = on !== '' && `${on}T${time || at || USUAL}` > fieldTime();
  const day = said ?? (isAhead ? on : townDay(time > townClock() ? 0 : 1));
  const plane = `${day}T${time || (day === on && at) || USUAL}`;
  return !time && day === townDay() && plane < soon ? soon : plane;
}

/** What a sentence says of a flight and of the boat for it. */
export interface FlightAsked {
  day?: string;
  /** The hours of both, HH:MM. */
  plane?: string;
  boat?: string;
  /** The jetties that it names. */
  ends?: readonly (Jetty | undefined)[];
  people?: number;
  bags?: number;
}

/** The boat for a flight: as it was said, else as other screens were told. */
export function flightBoat(way: FlightWay, { ends = [], people, bags, ...hours }: FlightAsked = {}) {
  const said = planeAt(way, hours.day, hours.plane ?? hours.boat);
  // An hour without a word of the plane is that of the boat.
  const boat = way === 'depart' && said && hours.boat ? `${said.slice(0, 10)}T${hours.boat}` : undefined;
  const plane = boat && !hours.plane ? fieldTime(momentOf(boat) + BEFORE_FLIGHT * MINUTE) : said;
  const jetty = [...ends, ownJetty(plane.slice(0, 10), way === 'arrive')].find(
    end => end && end.id !== AIRPORT,
  );
  return { plane, boat, jetty: jetty?.id ?? otherEnd(AIRPORT), people, bags };
}
