/*
 * Plays touch, wheel and key input on a map whose handlers are installed once, then compares the
 * view before and after. Touches carry timestamps from a clock of their own, which pauses advance
 * along with real time, so speeds measured from them don't depend on how slowly the test runs.
 * Each test begins at the same view, 60 units wide, and waits for the map to come to rest before
 * it reads a final position.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { readPage } from '../../../test/frame';
import { installEdgeSwipe } from '../../shell/back/edge-swipe';
import { overlayOpen, showOverlay } from '../../shell/back/overlays';
import { after } from '../../shell/hooks';
import { installTouch } from '../../shell/touch/touch';
import { mcInit } from '../engine';
import { installGestures } from './gestures';
import { commit } from './transitions';
import '../map.css';
import { mcZ } from '../tiles/wants';
import type { MapPoint } from '../types';
import { mk, pointAt, vb } from '../view';

/** The browser's own fingers: it makes the pointer, touch and click events itself. */
const browser = cdp() as unknown as { send(method: string, given: object): Promise<void> };

/** When the fingers do what they do, ms: as quickly as they mean to, however busy the machine is. */
let moment = Date.now();

function pause(ms: number): Promise<void> {
  moment += ms;
  return new Promise(done => setTimeout(done, ms));
}

/**
 * The fingers are given in pixels of the test's frame, but the command wants those of the outer
 * page, hence the offset and scale. A finger's id is its index, so the order must stay the same
 * from call to call. No fingers means that all have lifted.
 */
function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', ...fingers: MapPoint[]): Promise<void> {
  const { left, top, width } = window.frameElement!.getBoundingClientRect();
  const scale = width / innerWidth;
  const touchPoints = fingers.map(([x, y], id) => ({ x: left + x * scale, y: top + y * scale, id }));
  moment += 10;
  return browser.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: moment / 1000 });
}

async function tap(at: MapPoint): Promise<void> {
  await touch('touchStart', at);
  await touch('touchEnd');
}

const tapped = vi.fn();
const home = (): void => commit(mk(900, 950, 60));
const still = (): Promise<void> =>
  vi.waitFor(() => expect(document.querySelector('#mapmove.moving')).toBeNull(), 3000);

beforeAll(() => {
  readPage();
  installTouch();
  mcInit();
  installGestures();
  installEdgeSwipe();
  document.querySelector<HTMLElement>('#mapwrap')!.tabIndex = 0;
  after('mapTap', 'test', tapped);
});

beforeEach(async () => {
  // Two taps of different tests are not a double tap.
  await pause(350);
  home();
  tapped.mockClear();
});

const SPOT: MapPoint = [150, 300];

/**
 * The slip is measured against the view's width, so the same tolerance of 0.4 % holds at any zoom.
 */
const expectUnder = (point: MapPoint, at: MapPoint): void => {
  const now = pointAt(...at);
  const slipped = Math.hypot(now[0] - point[0], now[1] - point[1]);
  expect(slipped / vb[2]).toBeLessThan(0.004);
};

// Both fingers move apart evenly, so their middle stays at (150, 300). Their distance grows from
// 60√2 to 180√2 px, three times as much, and the width shrinks from 60 to 20.
test('A pinch keeps the point between the fingers in place', async () => {
  const point = pointAt(...SPOT);
  await touch('touchStart', [120, 270], [180, 330]);
  for (let by = 0; by <= 60; by += 10) await touch('touchMove', [120 - by, 270 - by], [180 + by, 330 + by]);
  // Longer than the 120 ms in which width samples count as fresh: the pinch ends without gliding
  // on, which would change the width of 20.
  await pause(150);
  await touch('touchEnd');
  await still();
  expect(vb[2]).toBeCloseTo(20, 0);
  expectUnder(point, SPOT);
});

const map = (): HTMLElement => document.querySelector('#mapwrap')!;

test.each([
  ['Two quick taps', 18, () => tap(SPOT).then(() => tap(SPOT))],
  [
    'Turns of the wheel',
    60 * Math.exp(-0.24),
    async () => {
      const [clientX, clientY] = SPOT;
      const wheel = { deltaY: -100, clientX, clientY, bubbles: true, cancelable: true };
      map().dispatchEvent(new WheelEvent('wheel', wheel));
    },
  ],
])('%s zoom around where they are', async (_: string, width: number, zoom: () => Promise<void>) => {
  const point = pointAt(...SPOT);
  await zoom();
  await vi.waitFor(() => expect(vb[2]).toBeCloseTo(width, 0));
  await still();
  expectUnder(point, SPOT);
});

test('The keyboard zooms and moves the map', async () => {
  const press = (key: string): boolean => map().dispatchEvent(new KeyboardEvent('keydown', { key }));
  press('+');
  await vi.waitFor(() => expect(vb[2]).toBeCloseTo(18, 3));
  await still();
  const [x] = vb;
  press('ArrowRight');
  await vi.waitFor(() => expect(vb[0]).toBeCloseTo(x + 18 / 4, 3));
});

// 20 px in every 20 ms of the touch clock is 1 px per ms, well over the 0.12 that starts a fling.
// The finger goes left, so the left edge of the view grows. The touch that stops the glide must
// not count as a tap either.
test('A fling glides on and stops where a finger touches the map', async () => {
  await touch('touchStart', [300, 400]);
  for (let x = 300; x >= 200; x -= 20) {
    await touch('touchMove', [x, 400]);
    await pause(10);
  }
  await touch('touchEnd');
  const [released] = vb;
  await vi.waitFor(() => expect(vb[0]).toBeGreaterThan(released + 3));
  await touch('touchStart', [200, 400]);
  const [stopped] = vb;
  await pause(120);
  expect(vb[0]).toBe(stopped);
  await touch('touchEnd');
  await still();
  expect(tapped).not.toHaveBeenCalled();
});

// The map moves from 4 px of travel, while a click still counts as a tap up to 6 px. Between the
// two, as with 5 px, both happen.
test.each([
  [3, false, true],
  [5, true, true],
  [9, true, false],
])('A finger that slips %d px: the map moves: %s, it is a tap: %s', async (px, moves, taps) => {
  const [x] = vb;
  await touch('touchStart', SPOT);
  await touch('touchMove', [SPOT[0] + px, SPOT[1]]);
  await pause(120);
  await touch('touchEnd');
  // The check below passes as soon as it holds once, so a click that comes late needs time to
  // arrive before zero taps are believed.
  await pause(50);
  await vi.waitFor(() => expect([vb[0] !== x, tapped.mock.calls.length]).toEqual([moves, taps ? 1 : 0]));
});

// The touch starts at x = 4, inside the 18 px edge, so the map lets the first 16 px of travel pass
// before it claims the finger. By then the swipe back has taken it if an overlay is open;
// otherwise the map follows to the right and its left edge falls.
test('A quick swipe from the edge goes back and leaves the map alone; with nothing to close it moves the map', async () => {
  showOverlay('gal');
  const swipe = async (): Promise<number> => {
    const [x] = vb;
    await touch('touchStart', [4, 300]);
    for (const to of [60, 140, 220]) await touch('touchMove', [to, 302]);
    await touch('touchEnd');
    await still();
    return vb[0] - x;
  };
  expect(await swipe()).toBe(0);
  expect(overlayOpen('gal')).toBe(false);
  expect(await swipe()).toBeLessThan(-5);
});

// Each doubling is one level, so 16 gives 4, and the ends are held at -6 and 13. Adding 0 turns a
// possible -0 into 0, which toEqual tells apart.
test('The more pixels a map unit has, the finer the tiles', () => {
  expect([0.001, 1, 1.2, 16, 100_000].map(r => mcZ(r) + 0)).toEqual([-6, 0, 1, 4, 13]);
});
