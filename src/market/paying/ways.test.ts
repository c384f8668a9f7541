/*
 * Checks that the booking button names M-Pesa only while `SV.cfg` says that no cards are taken.
 */
import { expect, test } from 'vitest';
import { SV } from '../../server/state';
import type { Health } from '../../server/types';
import { bookAndPay } from './ways';

test.each([
  [true, 'Book now'],
  [false, 'Book now · M-Pesa'],
])('M-Pesa is named only where it is the one way to pay; cards taken: %s', (card, says) => {
  SV.cfg = { card } as Health;
  expect(bookAndPay().text).toBe(says);
});
