/*
 * Checks how much a cancellation gives back at the edge of each deadline, and how the sums sent
 * back are written.
 */
import { expect, test } from 'vitest';
import { momentOf } from '../../shell/calendar/dates';
import { givesBack, sumsOf } from './gives-back';

// Two days before 10 March is 8 March, whose last second still counts. The rule "constructor" must
// find nothing, as a name that plain objects inherit.
test.each([
  ['free48', '2026-03-08', 100],
  ['free48', '2026-03-09', 0],
  ['free24', '2026-03-09', 100],
  ['half7', '2026-03-03', 50],
  ['half7', '2026-03-04', 0],
  ['Half is paid back', '2026-03-09', 50],
  ['none', '2026-03-01', 0],
  ['constructor', '2026-03-01', undefined],
])(
  'by the rule %s, who cancels in the last minute of %s a booking for 10 March gets %s percent',
  (rule, today, pct) => {
    expect(givesBack(rule, '2026-03-10', momentOf(`${today} 23:59:59`))?.pct).toBe(pct);
  },
);

test('money that went back in two steps is named in both', () => {
  expect(sumsOf({ refunded: 2500, sums_back: [500, 2000] })).toBe('KES 500 + KES 2,000');
  expect(sumsOf({ refunded: 500 })).toBe('KES 500');
});
