/*
 * Checks how the cart is split by seller and what each heading says about delivery. Short strings
 * such as "shop a" are turned into cart lines, and the baskets are read back as a flat list of
 * headings and line positions.
 */
import { expect, test } from 'vitest';
import type { CatalogueItem } from '../../places/types';
import { v344Next } from '../delivery/rounds';
import { v344Baskets } from './baskets';
import type { Shown } from './cart';

/** Lines of the cart, each the category of a thing and the letter of its seller. */
const lines = (...all: string[]): Shown[] =>
  all.map((one, at) => {
    // A lone "shop" leaves the slug undefined, so that item has no seller at all.
    const [cat, slug] = one.split(' ');
    const item = { id: `${at}`, cat, shop: slug && { slug, name: `Shop ${slug}` } } as CatalogueItem;
    return { item, at, line: { id: `${at}`, qty: 1, date: '', note: '' } };
  });

test.each([
  ['a booking alone', ['stay a'], ['0']],
  ['two bookings of one house', ['stay a', 'experience a'], ['0', '1']],
  ['one product', ['shop a'], ['From Shop a: round', '0']],
  ['two bookings', ['stay a', 'experience b'], ['From Shop a: own', '0', 'From Shop b: own', '1']],
  [
    'sellers in turn',
    ['shop a', 'stay b', 'shop a', 'shop', 'shop'],
    [
      'From Shop a: round',
      '0',
      '2',
      'From Shop b: own',
      '1',
      'From Marhalo Zandrel: round',
      '3',
      'From Marhalo Zandrel: round',
      '4',
    ],
  ],
])('the baskets of %s', (_, cart, seen) => {
  const said = v344Baskets(lines(...cart)).flatMap(({ head, shown }) => {
    const name = head?.text.match(/From [\w ]+/)?.[0];
    // Any heading that doesn't speak of an own date counts as "round" here.
    const how = head?.text.includes('own date') ? 'own' : 'round';
    return [...(name ? [`${name}: ${how}`] : []), String(shown.at)];
  });
  expect(said).toEqual(seen);
});

test('what its shop only hands over there is not said to be brought', () => {
  const [fetched, brought] = lines('shop a', 'shop b') as [Shown, Shown];
  // Only the first item is limited to pickup; the second names no ways and is brought.
  fetched.item.ways = ['pickup'];
  const [here, there] = v344Baskets([fetched, brought]).map(({ head }) => head?.text);
  expect(here).toContain('You collect it at the shop');
  expect(there).toContain('delivery fee at checkout');
  expect([v344Next(fetched.item), v344Next(brought.item)]).toEqual(['', expect.stringContaining('round')]);
});
