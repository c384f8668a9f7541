import { kept } from '../server/account/kept';
import { townDay } from '../shell/calendar/dates';
import { provider } from '../shell/hooks';
import { MOST_PEOPLE } from './limits';

/** Who comes: said once, on any screen, and known to search, booking sheets, planners and cart. */

export interface Party {
  adults: number;
  kids: number;
}

/** What was said last counts, also for whoever signs in after it. */
const said = kept<Party | null>('qz-party', null, (_, before) => before);

/** Nothing until somebody has said who comes. */
export const partySaid = (): Party | undefined => said.get() ?? undefined;

/** At least one adult comes, and no more in all than a booking takes. */
export function sayParty({ adults, kids }: Party): void {
  const all = Math.min(MOST_PEOPLE, Math.max(1, adults));
  said.set({ adults: all, kids: Math.min(MOST_PEOPLE - all, Math.max(0, kids)) });
}

/** One more or one fewer of them. */
export function counted({ adults, kids }: Party, who: keyof Party, by: number): Party {
  const next = who === 'adults' ? { adults: adults + by, kids } : { adults, kids: kids + by };
  const fits = next.adults >= 1 && next.kids >= 0 && next.adults + next.kids <= MOST_PEOPLE;
  return fits ? next : { adults, kids };
}

/** The plane with which somebody comes or leaves. */
export interface Flight {
  /** Its number, as it was typed; may be empty. */
  flight: string;
  /** When it lands or leaves: YYYY-MM-DDTHH:MM; the time may be missing. */
  at: string;
}
type Way = 'arrive' | 'depart';

const flights = kept<Partial<Record<Way, Flight>>>('qz-flights', {}, (own, before) => ({
  ...own,
  ...before,
}));

/** The flight that was last spoken of; one of a past day says nothing of the next. */
export function flightSaid(way: Way): Flight | undefined {
  const flight = flights.get()[way];
  return flight && flight.at >= townDay() ? flight : undefined;
}

export const sayFlight = (way: Way, flight: Flight): void => flights.set({ ...flights.get(), [way]: flight });

/** The first and the last day of the visit, from the planners; none while they are not known. */
export const visitDays = provider((): { from: string; to: string } | undefined => undefined);

/** Whether a listing ("it"), or what the map calls another place, stands on one of the days ahead. */
export const isPicked = provider((_kind: string, _ref: string): boolean => false);

/** For how many people things are booked; 0 until it was said. */
export function visitParty(): number {
  const { adults, kids } = partySaid() ?? { adults: 0, kids: 0 };
  return adults + kids;
}

/** So many come in all; who was a child stays one, as long as an adult is among them. */
export function sayPeople(people: number): void {
  const kids = Math.max(0, Math.min(partySaid()?.kids ?? 0, people - 1));
  sayParty({ adults: people - kids, kids });
}
