import { v30Item } from '../../places/catalogue/find';
import { MOST_PEOPLE } from '../../places/limits';
import { costFor } from '../../places/prices/day-prices';
import { guestsOf, sayParty, sayPeople, visitParty } from '../../places/visit';
import { townMoment } from '../../shell/calendar/dates';
import { S } from '../../shell/state';
import { beginsAt } from '../hours';
import type { Planned } from '../into-cart';
import { orderNote } from '../my-days/lines';
import { byRoom } from '../rooms';
import { P } from './state';
import type { DayPlan, DayStep } from './types';

/** How many such a party usually is, and at least. */
const PEOPLE: Record<string, [usual: number, least: number, most: number]> = {
  family: [4, 3, MOST_PEOPLE],
  couple: [2, 2, 2],
  group: [6, 5, MOST_PEOPLE],
  business: [1, 1, MOST_PEOPLE],
};

/** How many the day is for: those who come on the visit, else what such a party usually is. */
export const people = (): number => visitParty() || (PEOPLE[S.party] ?? [1])[0];

/** Whoever says what kind of party comes has said for how many, unless that is known better. */
export function sayKind(party: string): void {
  const [usual, least, most] = PEOPLE[party] ?? [1, 1, 1];
  S.party = party;
  if (party === 'couple') return sayParty({ adults: 2, kids: 0 });
  if (visitParty() < least || visitParty() > most) sayPeople(usual);
}

export const clockOf = ({ t }: DayStep): string => t.replace('*', '');

/** When a step of the day begins, ms. */
export const momentOfStep = (step: DayStep, day: string): number => townMoment(day, clockOf(step));

/** The steps of the day as lines of the cart. */
export const planLines = ({ steps, date }: DayPlan): Planned[] =>
  steps.flatMap(({ id, t, what }) => {
    const item = id ? v30Item(id) : undefined;
    const party = { ...guestsOf(people()), nights: P.nights, date };
    const note = what === 'stay' ? undefined : `Plan: ${what} about ${t}`;
    return item ? byRoom({ item, party, note, time: beginsAt(item, date, t) }) : [];
  });

/** What the day comes to; what cannot be had then costs nothing. */
export const dayCost = (plan: DayPlan): number =>
  planLines(plan).reduce(
    (sum, { item, party }) => sum + (orderNote(item, plan.date) ? 0 : costFor(item, party)),
    0,
  );
