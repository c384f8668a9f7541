/*
 * Moves the shared clock forward to show that a stored code survives 29 days and is gone after 31;
 * after each test the real clock is put back.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { clock } from '../shell/clock';
import { keepReferral, referral } from './referral';

const real = clock.now;
beforeEach(() => localStorage.clear());
afterEach(() => {
  clock.now = real;
});

test('the code of a link is kept for thirty days', () => {
  // One letter is too short, a space is not allowed, and 61 letters are one too many.
  for (const bad of ['a', 'two words', 'x'.repeat(61)]) keepReferral(bad);
  expect(referral()).toBeUndefined();
  keepReferral('dhow-7');
  clock.now = () => real() + 29 * 86_400_000;
  keepReferral(null);
  expect(referral()).toBe('dhow-7');
  clock.now = () => real() + 31 * 86_400_000;
  keepReferral(null);
  expect(referral()).toBeUndefined();
});
