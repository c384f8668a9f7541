/*
 * Checks the line that says why a business is trusted, and the words for its rating.
 */
import { expect, test } from 'vitest';
import type { Provider } from '../types';
import { v343Trust, v343Word } from './trust';

const shop = (more: Partial<Provider>): Provider => ({ id: 1, slug: 'coral', name: 'Coral', ...more });

// Vetting hides the team's check, and 2 reviews are under the 3 needed, so that 4.8 stays out.
test.each([
  [{ verified: true, checked_on: '2026-11-02', rating: 4.8, reviews: 2 }, 'Vetted by Marhalo Zandrel'],
  [
    { checked_on: '2026-11-02', claimed: true, rating: 4.8, reviews: 3 },
    'Checked by the team · Run by the owner · 4.8 from 3 reviews',
  ],
  [{}, ''],
])('a business with %j is trusted for "%s"', (known, line) => {
  expect(v343Trust(shop(known))).toBe(line);
});

test('a rating is a word', () => {
  // 4.39 is not rounded up to 4.4.
  expect([4.7, 4.4, 4.39, 3.5, 3.4].map(v343Word)).toEqual([
    'Superb',
    'Excellent',
    'Very good',
    'Good',
    'Fair',
  ]);
});
