/*
 * Checks that pictures on the map stay within a few screens' width while the view moves between
 * very different scales, by animated flight or by finger steps. Each case settles at its starting
 * width, moves, and measures the page frame by frame until it is at rest. The tests share one map
 * and its state, so each case sets its own start.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import '../map.css';
import { smState } from '../../places/village/printed-state';
import { SV } from '../../server/state';
import { mcInit } from '../engine';
import { MC } from '../mc';
import { installMarkers } from '../pins/markers';
import type { MapPoint } from '../types';
import { mk, vb } from '../view';
import { flyToShela } from './fly-to';
import { animateVB, commit, showVB } from './transitions';

beforeAll(() => {
  readPage();
  loadCatalogue();
  installMarkers();
  MC.GEO = { land: 'M0 0H910V1236H0Z', sand: '', mang: '' };
  mcInit();
});

const VILLAGE: MapPoint = [907, 955];

const frame = (): Promise<number> => new Promise(requestAnimationFrame);

/** How many screens wide the largest thing on the map is. */
function largest(): number {
  // Groups are left out because their box is only that of their contents, which are measured
  // themselves.
  const shown = [...document.querySelectorAll('#mapmove canvas, #mapsvg :not(g)')].filter(thing =>
    thing.checkVisibility({ visibilityProperty: true }),
  );
  return Math.max(...shown.map(thing => thing.getBoundingClientRect().width / innerWidth));
}

async function fingers(to: number): Promise<void> {
  // Each step changes the width by a factor of 1.7 and is clamped to the target, so the loop ends
  // exactly there: from 150 to 0.04 it takes 16 steps. The target itself is not shown in the loop
  // but committed after it.
  for (let w = vb[2]; w !== to; w = w > to ? Math.max(to, w / 1.7) : Math.min(to, w * 1.7)) {
    showVB(mk(...VILLAGE, w));
    await frame();
  }
  commit(mk(...VILLAGE, to));
}

const flight = (to: number): void => animateVB(mk(...VILLAGE, to));

test.each([
  ['A flight from a doorstep to the whole town', flight, 0.04, 150, true],
  ['A flight from the ocean to a street', flight, 5600, 18, true],
  ['A flight from the town to a street', flight, 150, 18, false],
  ['A flight from a street to the town', flight, 18, 150, false],
  ['Fingers from the town to a doorstep', fingers, 150, 0.04, false],
  ['Fingers from a doorstep to the ocean', fingers, 0.04, 3000, false],
])('%s shows nothing larger than a few screens', async (_, move, from, to, fades) => {
  commit(mk(...VILLAGE, from));
  // Waits until the canvas has really been drawn at the starting width, not just until the view
  // has changed.
  await vi.waitFor(() => expect(MC.Rd[2]).toBeCloseTo(from, 3));
  const sizes: number[] = [];
  move(to);
  // No frame has passed yet, so the fading copy must be laid within the call itself.
  expect(document.querySelector('.mapfade') !== null).toBe(fades);
  do {
    await frame();
    sizes.push(largest());
  } while (MC.moving || document.querySelector('.mapfade'));
  expect(vb[2]).toBeCloseTo(to, 3);
  expect(Math.max(...sizes)).toBeLessThan(6.1);
});

test('a place of the printed map is shown although nobody answers whether it has moved', async () => {
  // A fetch that stays pending leaves the wait of PATIENCE in flyToShela to decide the race, if
  // the moved places have not been read yet.
  const line = vi.spyOn(window, 'fetch').mockReturnValue(new Promise(() => {}));
  Object.assign(SV, { on: true, base: location.origin });
  await flyToShela('sh-010');
  expect(smState.hit).toMatchObject({ kind: 'sm', id: 'sh-010' });
  SV.on = false;
  line.mockRestore();
});
