/*
 * Checks how `money` writes shilling amounts in the currency of the shared `S.cur`, which is put
 * back after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { S } from './state';
import { money } from './text';

const before = S.cur;
afterEach(() => {
  S.cur = before;
});

test.each([
  [950, 'KES 950'],
  [5000, 'KES 5,000'],
  [-1234567, 'KES -1,234,567'],
])('%d shillings read %s', (amount, text) => {
  S.cur = 'KES';
  expect(money(amount)).toBe(text);
});

test('Small amounts of another currency have cents', () => {
  S.cur = 'USD';
  // Only the shape is fixed, so the exchange rate may move within these digits.
  expect(money(1300)).toMatch(/^\$\d+\.\d\d $/);
  expect(money(13_000_000)).toMatch(/^\$\d{2,3},\d{3} $/);
});
