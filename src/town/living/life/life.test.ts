/*
 * Follows living things through the installed app, from the map to their sheet and on to the close
 * view. The tests run in order and share the count of things already looked at, which lives as
 * long as the module.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../../test/frame';
import { installMap } from '../../../map/install';
import { mapPressed } from '../../../map/moving/gestures';
import { ctr } from '../../../map/units';
import { mk, setBox, vb } from '../../../map/view';
import { installPlaces } from '../../../places/install';
import { call, run } from '../../../shell/operations-table';
import { isOpen } from '../../../shell/sheets/sheets';
import { installTown } from '../../install';
import { actorById } from '../model/actors';
import { startLiving } from '../start';
import { QZV } from '../state';
import { LIFE, lifePos } from './living-things';

const gull = LIFE.find(({ id }) => id === 'lf-gull')!;

beforeAll(() => {
  openWith(installMap, installPlaces, installTown);
  startLiving();
  setBox(vb, mk(...lifePos(gull), 18));
});

/**
 * The flight alone takes 1100 ms, longer than the one second that `waitFor` grants by default.
 */
const soon = (check: () => void) => vi.waitFor(check, 10_000);
const sheet = (): string => document.querySelector<HTMLElement>('#sheet.on')?.innerText ?? '';

test('a gull is met on the map, gets a name, and waits to be looked at until a finger comes down', async () => {
  run(call('k30FromMap', 'life', gull.id));
  await press('See it');
  await soon(() => expect(sheet()).toContain('42 cm — true size'));
  expect(sheet()).toContain('1 of 17 living things identified.');

  await press('Look closer');
  await soon(() => expect(isOpen('sheet')).toBe(false));
  const [x, y] = actorById(gull.id)!._held!.p;
  // 3.2 heights of 0.42 m come to about 0.03 map units, so the least width of 0.045 wins.
  await soon(() => expect(vb[2]).toBeCloseTo(0.045));
  expect(Math.hypot(ctr(vb)[0] - x, ctr(vb)[1] - y)).toBeLessThan(0.045);
  expect(QZV.hold).toBe(gull.id);
  // A press lets go only while no sheet is open, hence the wait for closing above.
  mapPressed();
  expect(QZV.hold).toBeNull();
});

test('each is counted once, and what nobody knows opens nothing', async () => {
  for (const id of ['lf-crab', 'lf-none', 'lf-crab']) await run(call('openLife', id));
  await soon(() => expect(sheet()).toContain('Ghost crab'));
  // The gull of the first test and the crab make two: `lf-none` returns before it is counted, and
  // a set keeps the second crab out.
  expect(sheet()).toContain('2 of 17 living things identified.');
});
