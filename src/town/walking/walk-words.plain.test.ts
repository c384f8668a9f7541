/*
 * Checks the sentence that walkNext makes from the points still to be walked in WALK.pts. The ways
 * are written in metres from a common start and turned into map units, with y growing to the
 * south: after walking east, a positive y is a turn to the right.
 */
import { beforeEach, expect, test } from 'vitest';
import { useWords } from '../../lang/packs';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { now } from '../../shell/clock';
import { S } from '../../shell/state';
import { WALK } from './walk-state';
import { walkNext } from './walk-words';

/** A way given in metres, east and south. */
const way = (...points: MapPoint[]): MapPoint[] =>
  points.map(([x, y]) => [1000 + x / M_PER_UNIT, 500 + y / M_PER_UNIT]);

beforeEach(() => {
  Object.assign(WALK, { on: true, name: 'the fort', last: now() });
  S.lang = 'en';
});

// Distances come out in steps of five metres: 12.6 m is said as 15, 12.4 m as 10. The bend of 50 m
// east and 30 m south turns by about 31 degrees and is not announced. With the corner after 5 m
// passed over, the next one is 5 + 20 = 25 m away.
test.each([
  [
    'no lane leads there',
    [
      [0, 0],
      [90, 0],
    ],
    'Straight ahead to the fort',
  ],
  [
    'a corner to the right',
    [
      [0, 0],
      [12.6, 0],
      [12.6, 40],
    ],
    'In 15 m turn right',
  ],
  [
    'a corner to the left',
    [
      [0, 0],
      [12.4, 0],
      [12.4, -40],
    ],
    'In 10 m turn left',
  ],
  [
    'a bend is no corner',
    [
      [0, 0],
      [50, 0],
      [100, 30],
    ],
    'Keep straight on to the fort',
  ],
  [
    'a corner at the start is passed over',
    [
      [0, 0],
      [5, 0],
      [5, 20],
      [40, 20],
    ],
    'In 25 m turn left',
  ],
  [
    'two corners, one right behind the other',
    [
      [0, 0],
      [20, 0],
      [20, 12],
      [40, 12],
    ],
    'In 20 m turn right. Then turn left',
  ],
  [
    'a leg without a length has no direction',
    [
      [0, 0],
      [20, 0],
      [20, 0],
      [20, 40],
    ],
    'In 20 m turn right',
  ],
] as [string, MapPoint[], string][])('%s', (_name, points, text) => {
  WALK.pts = way(...points);
  expect(walkNext()).toBe(text);
});

test('the same in Kiswahili', async () => {
  await useWords('sw');
  WALK.pts = way([0, 0], [20, 0], [20, 40]);
  expect(walkNext()).toBe('Baada ya mita 20 pinda kulia');
  // The setup before each test sets only S.lang, so the English words are brought back here.
  await useWords('en');
});

test('a corner is named by what can be seen there: not by a dish, and not by a trip that begins there', () => {
  const [start, corner, end] = way([0, 0], [20, 0], [20, 40]) as [MapPoint, MapPoint, MapPoint];
  const beside = { x: corner[0] + 0.1, y: corner[1] };
  // The sail lies exactly on the corner and the grill 0.1 map units beside it, so the nearest item
  // alone would give the wrong name. From the dish, the name of its shop is said.
  DB.items = [
    { name: 'Sunset sail', cat: 'experience', x: corner[0], y: corner[1], shop: { name: 'Two Brothers' } },
    { name: 'Octopus in coconut', cat: 'food', ...beside, shop: { name: 'Makaa Grill' } },
  ] as CatalogueItem[];
  WALK.pts = [start, corner, end];
  expect(walkNext()).toBe('In 20 m turn right at Makaa Grill');
  DB.items = [];
});
