import { kept } from '../server/account/kept';
import type { CalendarPick } from '../shell/calendar/calendar';
import { add, daysBetween, from as daysFrom, runs, townDay } from '../shell/calendar/dates';
import { provider } from '../shell/hooks';
import { MOST_PEOPLE } from './limits';
import type { Guests } from './prices/price';
import { theStay } from './the-stay';
import type { CatalogueItem } from './types';

/** The visit, its days and who comes: said once, on any screen, and known to search, booking sheets, planners and cart. */

/** The first and the last day in town. */
export interface Days {
  from: string;
  to: string;
  /** Whole months that were chosen, YYYY-MM: others may lie between them. */
  months?: string[];
}

/** What was said last counts, also for whoever signs in after it. */
const days = kept<Days | null>('qz-days', null, (_, before) => before);

/** What a sentence counts of a thing that it asks for. */
export interface Counted {
  /** So many of it have to be bought; 0 where nobody knows how many that are. */
  pieces?: number;
  /** The word that was counted. */
  noun?: string;
  /** What else is to be bought, as it was typed: "2 litres of oil"; and what the search has found for it. */
  others?: readonly { said: string; id?: string }[];
  hours?: number;
  nights?: number;
  /** It is wanted on so many days. */
  days?: number;
  people?: number;
  /** Those among them who are under twelve. */
  kids?: number;
  day?: string;
  /** That day is the last on which it will do, or that hour the last on its day. */
  due?: 'day' | 'hour';
  time?: string;
  /** The same where it may also be twelve hours later. */
  early?: string;
  /** "morning", "evening". */
  parts?: readonly string[];
  /** The whole sentence, and whether it wants something that the thing does not tell of itself: "with a cot". */
  typed?: string;
  more?: boolean;
  /** It speaks of how many, and nobody knows of how many. */
  unsure?: boolean;
}

/** Day, number and hour of the next thing to do. */
interface Chosen {
  out: CalendarPick | null;
  people: number;
  time: string;
}

/** What was chosen beside the visit that is kept. */
export const CHOSEN = {
  /** Another first day, while nobody has said the last one; empty when the search asks for any day. */
  first: undefined as string | undefined,
  /** The days of the next thing to do: they are forgotten with those of another visit. */
  out: null as CalendarPick | null,
  /** For how many that is, where it was named, and with how many so the visit began. */
  people: 0,
  guessed: 0,
  /** The hour of that thing, HH:MM, where it was named. */
  time: '',
  /** It serves the next thing that was asked for; of another one a sentence says nothing. */
  counted: (() => ({})) as (item: CatalogueItem) => Counted,
  /** A sentence that asked for something has said the above: for everything else it is as it was before. */
  before: null as Chosen | null,
  /** For so many the search for a house is, as its form proposes it, while nobody has said who comes. */
  sleepers: 0,
  /** The search asks for nobody, although it is known who comes: until somebody says it anew. */
  anybody: false,
};

/** The sentence that has just been typed, for the screen to which it leads: whoever opens that by another tap means now. */
let just = '';
export const justSaid = (): string => just;

export function sayJust(typed: string): void {
  just = typed;
  const forget = (): void => {
    if (just === typed) just = '';
  };
  // The tap that says it is still on its way.
  addEventListener('click', forget, { capture: true, once: true });
}

/** What of them is still to come. */
function ahead({ from, to, months }: Partial<Days> = {}): Days | undefined {
  const first = from && from < townDay() ? townDay() : from;
  return first && to && to > first ? { from: first, to, months } : undefined;
}

/**
 * When somebody is in town, as far as any screen was told: what was said last, else the nights of their house, or all the
 * days on which they want to do something. Days that are over do not count.
 */
export const visitDays = (): Days | undefined =>
  ahead(days.get() ?? undefined) ?? ahead(theStay()) ?? ahead({ from: CHOSEN.out?.a, to: CHOSEN.out?.b });

const isAhead = (day: string): boolean => day >= townDay();
const nextOut = ({ out }: Chosen): string => out?.dates.find(isAhead) ?? '';

/** A sentence has asked for it. */
export const wasAsked = (item: CatalogueItem): boolean => Object.keys(CHOSEN.counted(item)).length > 0;

/** What was chosen for a thing: what a sentence said of another one is not for this. */
export const chosenFor = (item?: CatalogueItem): Chosen =>
  item && CHOSEN.before && !wasAsked(item) ? CHOSEN.before : CHOSEN;

/** The first day of the visit; where only a day out is known, that one. Empty for none. */
export function firstDay(item?: CatalogueItem): string {
  const { first } = CHOSEN;
  return first === '' || (first && isAhead(first)) ? first : (visitDays()?.from ?? nextOut(chosenFor(item)));
}

/** The day on which a booking of it begins, as long as nobody names another. */
export const beginsOn = ({ cat }: Pick<CatalogueItem, 'cat'>): string =>
  (cat !== 'stay' && nextOut(CHOSEN)) || firstDay();

/** The nights of the visit, in stretches: between months that were chosen, others may lie. */
export function visitRuns(): string[][] {
  const { from = '', to = '', months } = visitDays() ?? {};
  const nights = from && to ? daysFrom(from, daysBetween(from, to)) : [];
  return runs(nights.filter(night => !months || months.includes(night.slice(0, 7))));
}

/** Those for which a house is booked; none once another first day was said, and nobody knows yet when they leave. */
export const nightsToBook = (): string[][] => (CHOSEN.first === undefined ? visitRuns() : []);

/** From now on everybody begins with these days. */
export function sayVisit({ from, to, months }: Days): void {
  CHOSEN.first = undefined;
  if (to <= from || to <= townDay()) return;
  const next = { from, to, months };
  if (JSON.stringify(next) === JSON.stringify(days.get())) return;
  leaveLastVisit();
  days.set(next);
  Object.assign(CHOSEN, { out: null, people: 0, time: '', before: null });
}

/** Gives what puts the days back as they are now: whoever looks at others has not said that they come then. */
export function daysAsNow(): () => void {
  const visit = days.get();
  const { first, out, people, time, before } = CHOSEN;
  return () => {
    if (visit) days.set(visit);
    else days.remove();
    Object.assign(CHOSEN, { first, out, people, time, before });
  };
}

export interface Party {
  adults: number;
  kids: number;
}

export interface SaidParty extends Party {
  /** Only how many come was said: some of the adults may be children. */
  only?: true;
}

const said = kept<SaidParty | null>('qz-party', null, (_, before) => before);

/** Who came along on a visit that is over says nothing of the next. */
const isOver = (): boolean => (days.get()?.to ?? townDay()) < townDay();

function leaveLastVisit(): void {
  if (!isOver()) return;
  days.remove();
  said.remove();
}

/** Nothing until somebody has said who comes. */
export function partySaid(): Party | undefined {
  const party = isOver() ? null : said.get();
  return party ? { adults: party.adults, kids: party.kids } : undefined;
}

/** The same for a plan, which takes it to other phones as it was said. */
export function partyAsSaid(): SaidParty | undefined {
  const party = partySaid();
  return party && { ...party, only: said.get()?.only };
}

/** How many children are among so many of the visit; nothing where nobody has said it. */
export function kidsAmong(people: number): number | undefined {
  return people === visitParty() && !said.get()?.only ? partySaid()?.kids : undefined;
}

/** So many of the visit, else all of it, as prices ask who comes. */
export const guestsOf = (people = visitParty() || 1): Guests => ({ people, kids: kidsAmong(people) });

/** Who comes to a thing: as many as were said for it, else those of the visit. */
export function guestsFor(item: CatalogueItem): Guests {
  const { people } = chosenFor(item);
  return { ...guestsOf(people || undefined), named: people > 0 };
}

/**
 * At least one adult comes, and no more in all than a booking takes. Whoever has seen both numbers has said who is a child;
 * `only`: they have said how many come, and no more.
 */
export function sayParty({ adults, kids }: Party, only?: true): void {
  leaveLastVisit();
  const all = Math.min(MOST_PEOPLE, Math.max(1, adults));
  Object.assign(CHOSEN, { people: 0, guessed: 0, anybody: false });
  if (CHOSEN.before) CHOSEN.before.people = 0;
  said.set({ adults: all, kids: Math.min(MOST_PEOPLE - all, Math.max(0, kids)), only });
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

/** The flight that was last spoken of; one of a past day, or of another visit, says nothing of the next. */
export function flightSaid(way: Way): Flight | undefined {
  const flight = flights.get()[way];
  const { from, to } = visitDays() ?? {};
  const day = flight?.at.slice(0, 10) ?? '';
  // Who lands late comes to their house the day after.
  const isOther = from && to && (day < add(from, -1) || day > add(to, 1));
  return day >= townDay() && !isOther ? flight : undefined;
}

export const sayFlight = (way: Way, flight: Flight): void =>
  void flights.set({ ...flights.get(), [way]: flight });

/**
 * Something was changed in a form that had `proposed` this day and hour for the flight: a number or another day is kept without
 * the hour, and nothing else says a flight.
 */
export function typeFlight(way: Way, { flight, at }: Flight, proposed = ''): void {
  const known = flightSaid(way);
  const [day = '', hour] = at.split('T');
  const isTheirs = hour !== proposed.split('T')[1] || hour === known?.at.split('T')[1];
  if (at !== proposed || flight || known) sayFlight(way, { flight, at: isTheirs ? at : day });
}

/** Whether a listing ("it"), or what the map calls another place, stands on one of the days ahead. */
export const isPicked = provider((_kind: string, _ref: string): boolean => false);

/** For how many people things are booked; 0 until it was said. */
export function visitParty(): number {
  const { adults, kids } = partySaid() ?? { adults: 0, kids: 0 };
  return adults + kids;
}

/** For how many a thing is looked for: a house also for those whom the form of its search has proposed. */
export const partyFor = ({ cat }: Pick<CatalogueItem, 'cat'>): number =>
  visitParty() || (cat === 'stay' ? CHOSEN.sleepers : 0);

/** So many come in all: of fewer the adults stay, and who was a child stays one. */
export function sayPeople(people: number): void {
  const before = partySaid();
  const kids = before ? Math.max(0, Math.min(before.kids, people - before.adults)) : 0;
  sayParty({ adults: people - kids, kids }, kids ? undefined : true);
}
