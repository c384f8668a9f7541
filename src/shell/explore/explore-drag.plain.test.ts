/*
 * Checks the choice of a resting place on fixed offsets handed in, so no sheet has to be measured.
 */
import { expect, test } from 'vitest';
import { restFor } from './explore-drag';
import type { SheetPosition } from './explore-state';

const rests: [SheetPosition, number][] = [
  ['full', 70],
  ['half', 330],
  ['peek', 560],
  ['low', 680],
];

// Speed and travel are negative upwards. At 300 after -260 the sheet came from 560: half, at 330,
// is kept until y passes 200, midway to full.
test.each([
  ['a flick up from peek stops at half', 500, -0.5, -60, 'half'],
  ['a slow drag up from low, released still, goes one up', 580, 0, -100, 'peek'],
  ['a flick down from half stops at peek', 350, 0.6, 20, 'peek'],
  ['a small slow move returns to the nearest', 540, 0, -20, 'peek'],
  ['a flick up near the top is full', 60, -1, -300, 'full'],
  ['a flick up that has just passed the half stops there', 300, -0.5, -260, 'half'],
  ['a flick down from a sheet drawn up stops at the next position', 300, 0.5, -260, 'half'],
  ['a drag below low rests at low', 705, 0, 30, 'low'],
] as const)('%s', (_name, y, speed, travel, position) => {
  expect(restFor(y, speed, travel, rests)).toBe(position);
});
