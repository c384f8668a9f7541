/*
 * Runs ownBusiness for three kinds of people and checks which business each may act for. A
 * returned slug and a thrown message end up in the same string, so one table covers both outcomes.
 */
import { expect, test } from 'vitest';
import type { Ask } from './ask';
import { ownBusiness } from './rights';

const people = {
  guest: { id: 1, role: 'client', agent: false },
  captain: { id: 2, role: 'provider', agent: false },
  'field agent': { id: 3, role: 'client', agent: true },
};
const businesses = [
  { slug: 'dhow', owners: [2] },
  { slug: 'kitchen', owners: [4] },
];

// An empty second column names no business: the captain then gets the one he owns, while the
// guest, who owns none, is refused.
test.each([
  ['captain', '', 'dhow'],
  ['captain', 'dhow', 'dhow'],
  ['captain', 'kitchen', 'You may not act for this business'],
  ['field agent', 'kitchen', 'kitchen'],
  ['field agent', 'no-such', 'You may not act for this business'],
  ['guest', '', 'You have no business here yet'],
  ['guest', 'dhow', 'You may not act for this business'],
] as const)('a %s who acts for “%s” gets: %s', (who, as, expected) => {
  const ask = { person: people[who], as, town: { businesses } } as unknown as Ask;
  let result: string;
  try {
    result = ownBusiness(ask).slug;
  } catch (error) {
    result = (error as Error).message;
  }
  expect(result).toBe(expected);
});
