/*
 * Checks the door code on its way from house number to code and back, in the sheet where it is
 * typed, and in the search for a way. The sheet and the search run in a page whose town has the
 * single house S123.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { installMap } from '../../map/install';
import { run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { installTown } from '../install';
import { packed, useTown } from '../streets/fixture';
import { walkCands } from '../walking/walk-search';
import { WALK } from '../walking/walk-state';
import { k21Code, k21FromCode } from './door-code';

// A code has one to four digits, so S12345 and S-4 come back unchanged.
test.each([
  ['S1083', 'SL1083'],
  ['L45', 'ZN45'],
  ['s12', 'SL12'],
  ['S12345', 'S12345'],
  ['S-4', 'S-4'],
])('The house %s has the code %s', (id, code) => expect(k21Code(id)).toBe(code));

// Spaces and hyphens may stand before the digits, and leading zeros are kept: zn0045 is L0045, not
// L45.
test.each([
  ['sl 1083', 'S1083'],
  ['SL-1083', 'S1083'],
  [' L 45 ', 'L45'],
  ['zn0045', 'L0045'],
  ['SL12345', undefined],
  ['1083', undefined],
  ['SLX1', undefined],
])('"%s" is the house %s', (typed, id) => expect(k21FromCode(typed)).toBe(id));

beforeEach(() => {
  openWith(installMap, installTown);
  useTown({
    b: [
      [
        0,
        0,
        ...packed([
          [900, 900],
          [900.2, 900],
          [900.2, 900.2],
          [900, 900.2],
        ]),
      ],
    ],
    bid: ['S123'],
  });
  // WALK is shared between the tests, and a start left over would spoil the check that a wrong
  // code sets none.
  WALK.pin = null;
});

test('Who types the code by a door begins to walk there; a wrong one keeps the sheet', async () => {
  await run(['k21CodeAsk']);
  const field = $<HTMLInputElement>('k21code')!;
  // The first is no code at all; the second has the right form but no house in this town.
  for (const [typed, told] of [
    ['door', 'A code looks like SL1083'],
    ['zn7', 'No such code: ZN7'],
  ]) {
    field.value = typed!;
    await press('I am here');
    await vi.waitFor(() => expect($('toast')!.innerText).toContain(told));
  }
  expect(WALK.pin).toBeNull();
  field.value = 'sl-123';
  await press('I am here');
  // The walk starts at the middle of the house, whose sides run from 900 to 900.2.
  await vi.waitFor(() => expect(WALK.pin?.[0]).toBeCloseTo(900.1));
  expect([S.tab, $('sheet')!.classList.contains('on')]).toEqual(['ramani', false]);
});

// k21FromCode does accept the bare letter, so the search has to hold it back itself.
test('The search for a way knows door codes, but not by the bare letter', () => {
  expect(walkCands('SL123')[0]).toMatchObject({ n: 'SL123', s: 'Door code · Shela' });
  expect(walkCands('S123').map(({ n }) => n)).not.toContain('SL123');
});
