/*
 * Checks the home view against worked numbers for several map sizes and sheet positions, set
 * directly in shared state.
 */
import { afterEach, expect, test } from 'vitest';
import { XS } from '../../shell/explore/explore-state';
import { MC } from '../mc';
import { v332Fit } from './home';

afterEach(() => {
  Object.assign(MC, { on: false, W: 0, H: 0 });
});

// A sheet top at 810 is off the 800 px map, so 0.62 × 800 = 496 serves instead. In the low window
// 150 - 64 = 86 px is raised to 120.
test.each([
  ['above the sheet', 400, 800, 500, [838.08, 850.33, 138.53, 277.06]],
  ['above where the sheet would be while it is hidden', 400, 800, 810, [837.44, 850.13, 139.81, 279.63]],
  ['in a low window the town keeps a least height', 400, 400, 150, [655.68, 791.97, 503.33, 503.33]],
])('The town is framed %s', (_, W, H, sheet, view) => {
  Object.assign(MC, { on: true, W, H });
  XS.y = sheet;
  expect(v332Fit()!.map(n => Math.round(n * 100) / 100)).toEqual(view);
});
