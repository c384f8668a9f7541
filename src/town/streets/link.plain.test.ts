/*
 * Checks how places and listings are matched to the buildings of a small made-up town. Distances
 * are given in metres from one corner and turned into map units, and the houses stand in a row so
 * that each case comes down to a few numbers. `link` reads the town anew and then matches; the
 * results are read from `ST.b` and from the places themselves.
 */
import { beforeEach, expect, test } from 'vitest';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem, ShelaPlace } from '../../places/types';
import { ST } from '../state';
import { packed, useTown } from './fixture';
import { applySmFix, stLink, unlinkGone } from './link';

/** Metres east and south of a corner of the town. */
const at = (east: number, south: number): MapPoint => [900 + east / M_PER_UNIT, 980 + south / M_PER_UNIT];

/** A house four metres square around a point. */
const house = (east: number, south: number): number[] => [
  0,
  0,
  ...packed([
    at(east - 2, south - 2),
    at(east + 2, south - 2),
    at(east + 2, south + 2),
    at(east - 2, south + 2),
  ]),
];

/**
 * South is always 0, so places lie on the line through the middle of the houses.
 */
const place = (id: string, east: number, more: Partial<ShelaPlace> = {}): ShelaPlace => {
  const [x, y] = at(east, 0);
  return { id, x, y, name: id, cat: '', ...more } as ShelaPlace;
};

const listing = (id: string, east: number): CatalogueItem => place(id, east) as unknown as CatalogueItem;

beforeEach(() => {
  DB.items = [];
  DB.shelaMap = [];
});

/**
 * `useTown` empties and rebuilds the streets, so links on buildings start afresh, while those
 * noted on places in `DB` remain.
 */
const link = (houses: number[]): void => {
  useTown({ b: houses.map(east => house(east, 0)) });
  stLink();
};

const linked = (): (string | undefined)[] => ST.b.map(building => building.sm?.id);

// With houses at 0 and 20, the place at 1 stands inside the first, which is taken, and moves 19
// metres to the second. With the second at 27 it would be 26 metres, over the limit of 25, and it
// gets none.
test.each<[what: string, houses: number[], places: number[], linked: (string | undefined)[]]>([
  ['the house around a place wins over a nearer centre', [3.9, 0], [1.95], ['0', undefined]],
  ['without one around, the nearest centre', [-9, 8], [0], [undefined, '0']],
  ['of two equally near, the first', [-8, 8], [0], ['0', undefined]],
  ['a second place takes the next free house', [0, 20], [0, 1], ['0', '1']],
  ['which is at most 25 m away', [0, 27], [0, 1], ['0', undefined]],
  ['a place that stands alone takes a free house too', [16], [0], ['0']],
])('%s', (_, houses, places, expected) => {
  // The id is the position in the list, so '0' in the expected row means the first place.
  DB.shelaMap = places.map((east, i) => place(String(i), east));
  link(houses);
  expect(linked()).toEqual(expected);
});

test('places keep their houses when the town is read again, and pinned ones are left alone', () => {
  DB.shelaMap = [place('a', 0), place('b', 1), place('pinned', 40, { _pin: 'S9' })];
  link([0, 20, 40]);
  // The second reading must give the same pairs, not deal the houses out again.
  link([0, 20, 40]);
  // The pinned place stands exactly on the third house, which still stays free.
  expect(linked()).toEqual(['a', 'b', undefined]);
  expect(DB.shelaMap.map(({ _bid }) => _bid)).toEqual(['B0', 'B1', undefined]);
});

test('a listing belongs to a house within 10 m, the first listing to come, as long as it is offered', () => {
  DB.shelaMap = [place('far', 500)];
  // 'near' is 9 metres from the first house and wins over 'second' at 1 metre because it comes
  // first. 'too far' is 11 metres from the second house.
  DB.items = [listing('near', 9), listing('second', 1), listing('too far', 111)];
  link([0, 100]);
  const residents = () => ST.b.map(building => building.item?.id);
  expect(residents()).toEqual(['near', undefined]);
  unlinkGone();
  expect(residents()).toEqual(['near', undefined]);
  // Takes 'near' off the offer. The house then becomes empty; `unlinkGone` doesn't move 'second'
  // in.
  DB.items = DB.items.slice(1);
  unlinkGone();
  expect(residents()).toEqual([undefined, undefined]);
});

test('measured positions are put right once', () => {
  DB.shelaMap = [place('sh-001', 0), place('sh-020', 7)];
  applySmFix();
  expect(DB.shelaMap[0]).toMatchObject({ x: 903.768, y: 1000.44, lat: -2.300176, lng: 40.911507 });
  expect(DB.shelaMap[1]).toEqual(place('sh-020', 7));
  // A value changed after the correction has to survive the next call, which shows that it isn't
  // applied again.
  DB.shelaMap[0]!.x = 1;
  applySmFix();
  expect(DB.shelaMap[0]!.x).toBe(1);
});
