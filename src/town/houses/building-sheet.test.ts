/*
 * Checks how a footprint is worded and what the sheet of a building says, in a made-up town of one
 * lane and one square house.
 */
import { beforeEach, expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { M_PER_UNIT } from '../../map/units';
import { packed, useTown } from '../streets/fixture';
import { areaText, buildingCard } from './building-sheet';

// The last two rows lie on either side of one acre, 43,560 square feet, where the wording changes.
test.each([
  [100, '1,076 sq ft (100 m²)'],
  [4046.8, '43,559 sq ft (4047 m²)'],
  [4047, '1.00 acres (43,562 sq ft)'],
])('%d square metres read %s', (metres, text) => {
  expect(areaText(metres)).toBe(text);
});

beforeEach(() => {
  openWith();
});

/** Opens the sheet of a square house, so many metres wide and so far from the only lane. */
function open(width: number, away: number): string {
  // Metres become map units here; the lane runs along x = 900, so the house begins that far from
  // it.
  const [w, x] = [width / M_PER_UNIT, 900 + away / M_PER_UNIT];
  useTown({
    paths: [
      [
        1,
        ...packed([
          [900, 900],
          [900, 901],
        ]),
      ],
    ],
    sid: ['S-1'],
    b: [
      [
        0,
        0,
        ...packed([
          [x, 900],
          [x + w, 900],
          [x + w, 900 + w],
          [x, 900 + w],
        ]),
      ],
    ],
    bid: ['S1'],
  });
  buildingCard('S1');
  return document.querySelector('#sheet')!.textContent;
}

// The footprints are 169 m² and 100 m². Neither house is given a look, so size decides about the
// garden.
test('A large house has a garden, and the lane beside it is its lane', () => {
  expect(open(13, 5)).toMatch(/on lane S-1.*Courtyard garden/);
  const small = open(10, 200);
  expect(small).toContain('on lane —');
  expect(small).not.toContain('Courtyard garden');
});
