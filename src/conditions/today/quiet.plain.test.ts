/*
 * Checks which places quietest() keeps, how it counts the people near them and how it sorts them.
 * The cases with 89 and 91 metres enclose its limit of 90.
 */
import { expect, test } from 'vitest';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { quietest } from './quiet';

const place = (n: string, x: number) => ({ id: n, n, s: 'Shela', x, y: 0 });
/**
 * The tailor is in none of the expected orders, since neither its name nor “Shela” matches the
 * open-air pattern.
 */
const PLACES = [place('Beach', 0), place('Fort', 100), place('Tailor', 200), place('Old jetty', 300)];

test.each<[where: string, people: [x: number, metres: number][], order: string]>([
  ['nobody', [], 'Beach 0, Fort 0, Old jetty 0'],
  [
    '89 metres away',
    [
      [0, 89],
      [0, 10],
      [300, 5],
    ],
    'Fort 0, Old jetty 1, Beach 2',
  ],
  ['91 metres away', [[0, 91]], 'Beach 0, Fort 0, Old jetty 0'],
])('the quietest place comes first, with people %s', (_, people, order) => {
  const at = people.map(([x, metres]): MapPoint => [x, metres / M_PER_UNIT]);
  expect(
    quietest(PLACES, at)
      .map(({ n, count }) => `${n} ${count}`)
      .join(', '),
  ).toBe(order);
});
