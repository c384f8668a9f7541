/*
 * Checks the text of the booking button and which way to pay takes over when M-Pesa was chosen,
 * both steered by the shared `SV.cfg`.
 */
import { expect, test } from 'vitest';
import { SV } from '../../server/state';
import type { Health } from '../../server/types';
import { bookAndPay, type Due, type PayBy, wayWith } from './ways';

test.each([
  [true, 'Book now'],
  [false, 'Book now · M-Pesa'],
])('M-Pesa is named only where it is the one way to pay; cards taken: %s', (card, says) => {
  SV.cfg = { card } as Health;
  expect(bookAndPay().text).toBe(says);
});

// Card steps in only for a number from abroad, and only where card can pay; otherwise the choice
// stays M-Pesa, even if it cannot reach that number.
test.each<[what: string, card: boolean, phone: string, due: Due, by: PayBy]>([
  ['a Kenyan number', true, '0712 345 678', {}, 'mpesa'],
  ['one from abroad', true, '+39 333 123 4567', {}, 'card'],
  ['the same where no card is taken', false, '+39 333 123 4567', {}, 'mpesa'],
  ['the same for a delivery', true, '+39 333 123 4567', { delivery: true }, 'mpesa'],
])('M-Pesa was chosen with %s', (_, card, phone, due, by) => {
  SV.cfg = { card } as Health;
  expect(wayWith('mpesa', phone, due)).toBe(by);
});
