/*
 * Checks the word rules that place a product on a shelf, match it to a need and pair it with a
 * service, including words that merely contain a keyword.
 */
import { expect, test } from 'vitest';
import { v337Shelf } from '../../places/categories/shelves';
import { V344_WITH } from '../product/goes-with';
import { V350_NEED } from './tiles';

// The more exact field wins: the green bottle goes to hair for its "Shampoo", although "Skin care"
// is given too.
test.each([
  ['Shampoo bar', '', '', 'hair'],
  ['Green bottle', 'Skin care', 'Shampoo', 'hair'],
  ['Sun cream', 'Beauty products', '', 'sun'],
  ['Net, white', 'Household', 'Mosquito net', 'sun'],
  ['Silver ring', 'Whatever', '', 'jewel'],
  ['Thing', '', '', 'more'],
  ['Hair brush for donkeys', 'Animal health', '', 'pets'],
])('%s (%s, %s) stands on the shelf %s', (name, sub, what, shelf) => {
  expect(v337Shelf({ name, sub, what })).toBe(shelf);
});

test.each([
  ['Woven mats', 'gift'],
  ['Tomatoes and red onions', 'cook'],
  ['A hat that sits', 'sail'],
  ['Kikoi', 'sail gift'],
  ['Boiled matter of that format', ''],
])('%s suits: %s', (name, needs) => {
  // Keys come in the order of `V350_NEED`, hence "sail gift" for the kikoi and not "gift sail".
  const fits = V350_NEED.filter(([, , words]) => words.test(name)).map(([key]) => key);
  expect(fits.join(' ')).toBe(needs);
});

test.each([
  ['vegetable basket', 'private chef', true],
  ['vegetable basket', 'carpenter', false],
  ['carved bed', 'porter with a cart', true],
  ['bedouin coffee', 'carpenter', false],
  ['round table', 'benefit concert', false],
  ['kikoi', 'wi-fi that reaches the roof', false],
])('%s and %s go together: %s', (product, service, together) => {
  // The first rule that fits the product decides alone; without one the answer is false.
  const rule = V344_WITH.find(([words]) => words.test(product));
  expect(rule?.[1].test(service) ?? false).toBe(together);
});
