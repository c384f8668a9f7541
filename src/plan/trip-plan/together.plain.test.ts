/*
 * Checks that `joinPlans` keeps what two phones have each changed since the copy both last saw.
 * Each row gives only the fields that differ from `SEEN`, which is spread under them.
 */
import { expect, test } from 'vitest';
import type { DayPick } from '../my-days/types';
import { joinPlans } from './together';
import type { TripDay, TripPlan } from './types';

const DAY = '2026-12-24';
const slots = (morning: string | null, evening: string | null): TripDay[] => [
  {
    date: DAY,
    ev: ['Regatta'],
    slots: {
      morning: morning ? { id: morning } : null,
      afternoon: null,
      evening: evening ? { id: evening } : null,
    },
  },
];
/**
 * Picks are matched by `k`, so `fort` missing here but still seen counts as taken out, while
 * `ruins`, never seen, counts as added there.
 */
const pick = (k: string): DayPick => ({
  k,
  kind: 'her',
  ref: k,
  d: DAY,
  t: k,
  s: '',
  p: 0,
  unit: '',
  free: false,
});
const SEEN: Partial<TripPlan> = {
  adults: 2,
  title: 'Ours',
  days: slots('sail', 'dinner'),
  picks: [pick('fort')],
};

// In the first row the morning differs from `SEEN` here, so `walk` stays; the evening does not, so
// the emptied one from there wins.
test.each<[what: string, mine: Partial<TripPlan>, there: Partial<TripPlan>, both: Partial<TripPlan>]>([
  [
    'two parts of one day',
    { days: slots('walk', 'dinner') },
    { days: slots('sail', null) },
    { days: slots('walk', null) },
  ],
  [
    'the same part: this phone decides',
    { days: slots('walk', 'dinner') },
    { days: slots('reef', 'dinner') },
    { days: slots('walk', 'dinner') },
  ],
  [
    'who comes, and what it is called',
    { adults: 3 },
    { title: 'Our week' },
    { adults: 3, title: 'Our week' },
  ],
  [
    'one takes a pick out, the other adds one',
    { picks: [] },
    { picks: [pick('fort'), pick('ruins')] },
    { picks: [pick('ruins')] },
  ],
])('what two phones have changed is both in the plan: %s', (_, mine, there, both) => {
  expect(joinPlans(SEEN, { ...SEEN, ...mine }, { ...SEEN, ...there })).toMatchObject({ ...SEEN, ...both });
});
