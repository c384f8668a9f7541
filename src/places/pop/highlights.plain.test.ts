/*
 * Checks which labels k31Highs makes of a record, and in what order.
 */
import { expect, test } from 'vitest';
import { k31Highs } from './highlights';

// 45 and 60 minutes, like 999 and 1000 metres, lie on two sides of a change in wording. The halal
// row has one label from two sources, told once in its first spelling.
test.each([
  [
    'stay',
    { amenities: ['Wi-Fi', 'Swimming pool', 'Breakfast included'] },
    'Swimming pool, Wi-Fi, Breakfast included',
  ],
  ['food', { amenities: ['halal'], halal: true }, 'halal'],
  ['experience', { attrs: { duration: 45 } }, '45 min'],
  ['experience', { attrs: { duration: 60, capacity: 8 } }, 'Up to 8 people, 1 hour'],
  ['experience', { attrs: { duration: 150, safety: ['Life-jackets'] } }, '2.5 hours, Life jackets'],
  ['stay', { attrs: { from_beach: 999, bedrooms: 1 } }, '999 m to beach, 1 bedroom'],
  ['stay', { attrs: { from_beach: 1000, guests: 3 } }, '1.0 km to beach, Up to 3 guests'],
  ['shop', { stock: 4, ships: true }, '4 in stock, Ships worldwide'],
])('a %s with %o has: %s', (cat, record, told) => {
  expect(k31Highs({ cat }, record).join(', ')).toBe(told);
});
