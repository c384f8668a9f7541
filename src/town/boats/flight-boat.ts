import { FROM } from '../../places/search/landings';
import { spoken } from '../../places/search/match';
import { bagsOf } from '../../places/search/pieces';
import { v343Parse } from '../../places/search/query';
import { theStay } from '../../places/the-stay';
import { flightSaid, visitDays } from '../../places/visit';
import { fieldTime, momentOf, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { jettiesIn, otherEnd, ownJetty } from './asked-way';
import { AIRPORT } from './jetty-list';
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

/** Where planes fly from the island. */
const FAR = new Set('nairobi wilson mombasa malindi ukunda diani kisumu eldoret zanzibar'.split(' '));

/** Whoever flies to a far city leaves, and whoever comes from one arrives. */
export function fliesIn(typed: string): FlightWay | undefined {
  const words = spoken(typed).split(' ');
  const at = words.findIndex(word => FAR.has(word));
  if (at < 0) return undefined;
  // "Flights nairobi to zandrel".
  const comes = FROM.has(words[at - 1] ?? '') || jettiesIn(words.slice(at + 1).join(' ')).to;
  return comes ? 'arrive' : 'depart';
}

const PLANE =
  /(?:flights?|fly|flying|take ?off|taking off|planes?|\w*flug|flugzeug|flieg\w+|volo|voliamo|aereo|vol|avion|d[eé]coll\w+|(?<!wanja \w{2,3} )ndege)\b/;
const BOAT =
  /(?:boat|pick|fetch|collect|taxi|transfer|boot|(?:ab)?hol\w*|barca|prend\w+|bateau|navette|cherch\w+|boti|mashua|\w*chuk\w+)\b/;
const PARTS = new RegExp(`\\b(?=${PLANE.source}|${BOAT.source})`, 'i');
const STARTS = new RegExp(`^${PLANE.source}`, 'i');

/** "My 11.40 flight", "il volo delle 11" and "ndege ya saa nne" are flights at that hour. */
const atItsHour = (typed: string): string =>
  typed
    .replace(
      new RegExp(`\\b(\\d\\d?(?:[.:h]\\d\\d| ?[ap]m|h|[ -]uhr)+)[ -](${PLANE.source})`, 'gi'),
      '$2 at $1',
    )
    .replace(new RegExp(`\\b(${PLANE.source}) (?:of|de|delle|von|ya) (?=\\d|saa )`, 'gi'), '$1 at ');

/** The hours that a sentence says of the plane and of the boat: "boat at 10 for a flight at 11.40". */
function hoursOf(typed: string): { plane?: string; boat?: string } {
  const hourIn = (text: string): string | undefined => {
    const { early, time = early } = v343Parse(text);
    return time;
  };
  const parts = typed.split(PARTS);
  const plane = parts
    .filter(part => STARTS.test(part))
    .map(hourIn)
    .find(Boolean);
  const boat = parts
    .filter(part => !STARTS.test(part))
    .map(hourIn)
    .find(Boolean);
  // Alone, an hour is in that half of the day of which the whole sentence speaks.
  if (plane && boat) return { plane, boat };
  return plane ? { plane: hourIn(typed) ?? plane } : { boat: hourIn(typed) };
}

/** What a sentence says of it, and what other screens were told. */
export function flightBoat(way: FlightWay, typed = '') {
  const text = atItsHour(typed);
  const query = v343Parse(text);
  // Who says when they fly out and when they come back means two planes.
  const isBack = query.until !== undefined && fliesIn(typed) === 'depart' && way === 'arrive';
  const hours = isBack ? {} : hoursOf(text);
  const said = planeAt(way, isBack ? query.until : query.day, hours.plane ?? hours.boat);
  // An hour without a word of the plane is that of the boat.
  const boat = way === 'depart' && said && hours.boat ? `${said.slice(0, 10)}T${hours.boat}` : undefined;
  const plane = boat && !hours.plane ? fieldTime(momentOf(boat) + BEFORE_FLIGHT * MINUTE) : said;
  const { from, to } = jettiesIn(typed);
  const ends = [from, to, ownJetty(plane.slice(0, 10), way === 'arrive')];
  const jetty = ends.find(end => end && end.id !== AIRPORT)?.id ?? otherEnd(AIRPORT);
  return { plane, boat, jetty, people: query.people, bags: bagsOf(query) };
}
