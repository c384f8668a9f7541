/*
 * Runs the plaque hunt through the installed map and town: scanning codes, solving the trail, and
 * finding what is hidden. Progress is read back from the stored hunt, so each test begins with
 * that store and the position cleared.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { installMap } from '../../map/install';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { installTown } from '../install';
import { walkStart } from '../walking/walk-start';
import { scanCode } from './plaques';
import { plaqueStamps } from './stamps';
import { hunt } from './table';

openWith(installMap, installTown);

beforeEach(() => {
  localStorage.removeItem('qz-plaques');
  S.myPos = null;
  S.flags.treasure = false;
});

test('a code tells where somebody stands, however it is typed; an unknown one says so', async () => {
  // Spaces and small letters are put right before the code is looked up.
  expect(scanCode(' sh-004 ')).toBe(true);
  expect(walkStart()).toEqual([911.67, 983]);
  expect(scanCode('SH-999')).toBe(false);
  await vi.waitFor(() => expect(document.body.innerText).toContain('Unknown code'));
  // The unknown code has left no stamp.
  expect(hunt().stamps).toEqual(['SH-004']);
});

test('riddles are solved in their order, while the trail is on', async () => {
  scanCode('SH-004');
  // The scan gave a stamp but solved nothing, as the trail was still off.
  expect(hunt().solved).toBe(0);
  S.flags.treasure = true;
  // SH-007 belongs to the second riddle, so coming first it changes nothing. SH-004 counts
  // although it already has its stamp.
  for (const [code, solved] of [
    ['SH-007', 0],
    ['SH-004', 1],
    ['SH-007', 2],
    ['SH-002', 3],
  ] as const) {
    scanCode(code);
    expect(hunt().solved, code).toBe(solved);
  }
  await run(call('openTreasure'));
  await vi.waitFor(() => expect(document.getElementById('sheet')!.innerText).toContain('Trail complete!'));
});

test('what hides on the map is found once', async () => {
  await run(call('hiddenFound', 'bluestar'));
  await press('Keep hunting');
  // An unfound row ends in a dash, so a tick with no dash before it must belong to the blue star.
  expect(plaqueStamps().text).toMatch(/blue star[^—]*✓/s);
});
