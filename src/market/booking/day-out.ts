import { MOST_PEOPLE } from '../../places/limits';
import type { CatalogueItem } from '../../places/types';
import {
  CHOSEN,
  chosenFor,
  type Days,
  kidsAmong,
  sayParty,
  sayVisit,
  visitDays,
  visitParty,
} from '../../places/visit';
import { untilBack } from '../../shell/back/history';
import type { CalendarPick } from '../../shell/calendar/calendar';
import { from, townDay } from '../../shell/calendar/dates';
import { V42 } from '../state';

/** The day of the next outing, and with how many: whatever names one says it here, and booking goes on with it. */

/** So many come on the visit, too, as long as nobody has said otherwise than in a sentence. */
function named(people: number, kids = kidsAmong(people)): void {
  if ([0, CHOSEN.guessed].includes(visitParty())) {
    // Who of another number is a child nobody knows: its price was that of so many adults.
    sayParty({ adults: people - (kids ?? 0), kids: kids ?? 0 }, kids === undefined || undefined);
    CHOSEN.guessed = people;
  }
  CHOSEN.people = people;
}

/** What was picked in a calendar for something to do. */
function goOut(pick: CalendarPick | null): void {
  // Whoever wants to do something on a day no longer looks for any.
  Object.assign(CHOSEN, {
    first: CHOSEN.first || undefined,
    out: pick?.dates.length ? pick : null,
    people: 0,
    time: '',
    before: null,
  });
}

/** A day was chosen for something to do, or several from that one on. */
export const chooseDay = (day: string, days = 1): void =>
  goOut({ mode: 'days', a: day, b: '', nights: 0, dates: from(day, days) });

const chosenNow = () => {
  const { first, out, people, time, before } = CHOSEN;
  return { first, out, people, time, before };
};

/**
 * Something is looked at for a day: so is what is opened from there, until they are back. `open` says how much of it is open
 * already.
 */
export function goOutOn(day = '', people = 0, open = 0): void {
  if (day) {
    let other = chosenNow();
    chooseDay(day);
    let out: CalendarPick | null | undefined = CHOSEN.out;
    untilBack(() => {
      // Once another day was said, that one counts.
      if (CHOSEN.out !== out) {
        out = undefined;
        return;
      }
      const now = chosenNow();
      Object.assign(CHOSEN, other);
      ({ out } = other);
      other = now;
    }, open);
  }
  if (people) named(people);
}

/** Whoever books something for the day on which they have only looked at it has said that day. */
export function agreeToDay(booked: string): void {
  if (CHOSEN.out?.a === booked) CHOSEN.out = { ...CHOSEN.out };
}

/** Somebody looks for a house from that day on; nobody has said yet when they leave. */
export function arriveOn(day = '', people = 0): void {
  if (day && day !== V42.a) V42.a = day;
  if (people) named(people);
}

interface Wished extends Partial<Days> {
  people?: number;
  /** Those among them who are under twelve. */
  kids?: number;
  time?: string;
  counted?: typeof CHOSEN.counted;
  /** So many days one after the other. */
  days?: number;
  /** It asks for a thing: the next one starts from what was known before. */
  forIt?: boolean;
}

/**
 * What a sentence says of days, hours, people and what else is counted serves the booking that comes next. Where a day
 * was named and nobody can know which, the booking asks.
 */
export function takeSaid(
  { from: day, to, days, people = 0, kids, time = '', counted = CHOSEN.counted, forIt }: Wished,
  isStay: boolean,
): void {
  // What the last one said of its thing is not for this one.
  const { out, people: came, time: hour } = Object.assign(CHOSEN, CHOSEN.before);
  CHOSEN.counted = counted;
  if (day === '') V42.a = '';
  else if (isStay && day && to) sayVisit({ from: day, to });
  else if (isStay) arriveOn(day);
  else if (day) chooseDay(day, days);
  if (people && people <= MOST_PEOPLE) named(people, kids);
  if (!isStay) CHOSEN.time = time;
  // A house for all of them says nothing of the next thing to do.
  else if (people === visitParty()) CHOSEN.people = 0;
  CHOSEN.before = forIt && !isStay ? { out, people: came, time: hour } : null;
}

/** The whole months that are looked for; none while other days are. */
export const visitMonths = (): string[] | undefined => (V42.b ? visitDays()?.months : undefined);

/** What was picked in the calendar of the search. */
export function takeDays(pick: CalendarPick, isStay: boolean): void {
  if (!isStay) goOut(pick);
  else if (pick.months?.length) sayVisit({ from: pick.a, to: pick.b, months: pick.months });
  else Object.assign(V42, { a: pick.a, b: pick.b });
}

/** The days that were chosen for something to do, or for one thing, as far as they are still to come. */
export function daysOut(item?: CatalogueItem): CalendarPick | undefined {
  const { out } = chosenFor(item);
  const dates = out?.dates.filter(day => day >= townDay()) ?? [];
  if (!out || !dates.length) return undefined;
  return dates.length === out.dates.length ? out : { mode: 'days', a: dates[0]!, b: '', nights: 0, dates };
}

/** The next of them. */
export const dayOut = (item?: CatalogueItem): string => daysOut(item)?.a ?? '';

/** What a search asks for: nights for a house, else the days on which something is to be done. */
export const searchedDays = (tab = V42.tab): { a: string; b: string } => (tab !== 'stay' && daysOut()) || V42;
