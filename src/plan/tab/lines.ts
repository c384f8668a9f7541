import { v30Item } from '../../places/catalogue/find';
import { S } from '../../shell/state';
import type { Planned } from '../into-cart';
import { partyOfStay } from '../stay';
import type { DayPlan } from '../types';
import { P } from './state';

const PEOPLE: Record<string, number> = { family: 4, couple: 2, group: 6 };

/** How many the day is for: those of the visit, else what such a party usually is. */
export const people = (): number => partyOfStay() || (PEOPLE[S.party] ?? 1);

/** The steps of the day as lines of the cart. */
export const planLines = ({ steps, date }: DayPlan): Planned[] =>
  steps.flatMap(({ id, t, what }) => {
    const item = id ? v30Item(id) : undefined;
    const party = { people: people(), nights: P.nights, date };
    const note = what === 'stay' ? undefined : `Plan: ${what} about ${t}`;
    return item ? [{ item, party, note }] : [];
  });
