/*
 * Works out whom a wished-for voyage concerns and which words describe it to them. Both functions
 * start from what `wantedWith` finds for the same topic and month, so the people told and the
 * numbers named come from one list.
 */
import { peopleNote } from '../../../src/places/orders/booking-note';
import { monthName } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Concerned, teamFor } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KeptInterest, wantedWith } from './interests';

export type Voyage = Pick<KeptInterest, 'topic' | 'month'>;

const linkTo = ({ topic }: Voyage): string => `?voyages=${topic}`;

/** Who is concerned by a voyage: all who would like to go then, and the team, which finds their boat. */
export const voyagePeople = (town: Town, voyage: Voyage): Concerned[] => [
  ...wantedWith(town, voyage)
    .filter(({ person }) => person)
    .map(({ person }) => ({ as: 'pays', person, link: linkTo(voyage) }) as const),
  ...teamFor(town, linkTo(voyage)),
];

const TITLES: Record<KeptInterest['topic'], string> = {
  'zanzibar-dhow': 'A dhow to Zanzibar',
  kiwayu: 'Kiwayu and the northern islands',
  'pate-faza': 'Pate, Siyu and Faza by speedboat',
  'whale-sharks': 'Swimming with whale sharks',
};

/**
 * The headcount adds up `people` over all interests, also those without a `person`: interests for
 * 2 and 3 make 5. Names and phone numbers go only to someone concerned as 'provides'; everybody
 * else gets the title, month, headcount and `more`.
 */
export function voyageNeeds(town: Town, voyage: Voyage, { as }: Concerned, more: string): string {
  const all = wantedWith(town, voyage);
  const known = all.flatMap(({ person }) => withId(town.people, person) ?? []);
  return joined(
    TITLES[voyage.topic],
    monthName(voyage.month),
    peopleNote(all.reduce((sum, { people }) => sum + people, 0)),
    more,
    ...(as === 'provides' ? known.map(({ name, phone }) => joined(name, phone && `+${phone}`)) : []),
  );
}
