/*
 * Plays the phone's geolocation by hand: the spy on `watchPosition` keeps the callbacks it is
 * given, and a test calls `found` or `failed` when a fix or an error is due. Results are read from
 * the toast, the view box and the options asked for. The watch and flags inside `gps.ts` outlive a
 * test, so the order of tests matters.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { townClock } from '../../shell/calendar/dates';
import { XS } from '../../shell/explore/explore-state';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { llXY } from '../units';
import { vb, vis } from '../view';
import { centreMe, locateMe, locateQuietly, lookOn } from './gps';

let found: PositionCallback;
let failed: PositionErrorCallback;
const clearWatch = vi.fn();

beforeEach(() => {
  readPage();
  vi.useFakeTimers();
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation((ok, wrong) => {
    found = ok;
    failed = wrong!;
    return 1;
  });
  vi.spyOn(navigator.geolocation, 'clearWatch').mockImplementation(clearWatch);
});

// Code 1 is a refusal, which ends the watch even for somebody found or followed; another error
// would return early. A test that got no fix leaves its watch open for the next.
afterEach(() => {
  // Whoever was found is let go again.
  if (S.gps) failed({ code: 1 } as GeolocationPositionError);
  S.gps = null;
  // Cleared only now, because the refusal above calls `clearWatch` itself.
  clearWatch.mockClear();
  vi.useRealTimers();
});

const inShela = { latitude: -2.2945, longitude: 40.9156, accuracy: 9 };
const at = (coords: object): void => found({ coords } as GeolocationPosition);
const said = (): string => $('toast')!.textContent!;

test('The position is exact where somebody can see it, and for who has called for help', () => {
  const exact = (): boolean | undefined =>
    vi.mocked(navigator.geolocation.watchPosition).mock.lastCall![2]!.enableHighAccuracy;
  S.tab = 'discover';
  void locateQuietly();
  expect(exact()).toBe(false);
  go('ramani');
  expect(exact()).toBe(true);
  go('mimi');
  expect(exact()).toBe(false);
  // Comes last because `followed` is never set back: from here on the position stays exact on
  // every tab.
  void lookOn();
  expect(exact()).toBe(true);
});

test('A search that nobody asked for neither moves the map nor says anything', async () => {
  const view = [...vb];
  // Not awaited until the fix is sent, since the promise waits for that fix.
  const search = locateQuietly();
  at(inShela);
  expect(await search).toBe(true);
  expect(said()).toBe('');
  expect([...vb]).toEqual(view);
});

test('Whoever has been found is looked for further on when walls come between', () => {
  locateMe();
  at(inShela);
  expect(said()).toContain('You are here · ±9 m');
  // Code 3 is a timeout; with `S.gps` set, `failed` returns before it stops anything.
  failed({ code: 3 } as GeolocationPositionError);
  expect(clearWatch).not.toHaveBeenCalled();
});

test('A position of hours ago is no answer: a new one is looked for, and without one its hour is told', async () => {
  // Asking anew yields nothing, so the nine seconds run out and the old fix is told.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {});
  locateMe();
  at(inShela);
  vi.advanceTimersByTime(3 * 3_600_000);
  const then = townClock(S.gps!.at);
  centreMe();
  expect(said()).toContain('Finding you');
  vi.advanceTimersByTime(9000);
  expect(said()).toContain(`At ${then} you were here`);
  const search = locateQuietly();
  at(inShela);
  expect(await search).toBe(true);
});

test('Who asks for the own place sees it above the explore sheet', () => {
  XS.y = 320;
  locateMe();
  at(inShela);
  vi.advanceTimersByTime(1500);
  // `k` is pixels per map unit. With the sheet at 320, the dot must end between 64 and 260.
  const [, top, , , k] = vis(vb);
  const dot = (llXY(inShela.latitude, inShela.longitude)[1] - top) * k;
  expect(dot).toBeGreaterThan(64);
  expect(dot).toBeLessThan(XS.y - 60);
});

test.each([
  ['after nine seconds without a position', () => vi.advanceTimersByTime(9000), 'try again'],
  ['when it was refused', () => failed({ code: 1 } as GeolocationPositionError), 'permission was refused'],
  ['from another country', () => at({ latitude: 51, longitude: 0, accuracy: 9 }), 'outside the Zandrel map'],
])('Whoever asks gets an answer %s', (_, happens, answer) => {
  centreMe();
  happens();
  expect(said()).toContain(answer);
});

test('Whoever has called for help stays followed, however often they look where they are', () => {
  void lookOn();
  at(inShela);
  for (let taps = 0; taps < 3; taps++) {
    locateMe();
    // Lets the flight end, so the last tap finds the dot in the middle, where `locateMe` switches
    // off for anybody not followed.
    vi.advanceTimersByTime(1500);
  }
  expect(said()).toContain('You are here');
  expect(clearWatch).not.toHaveBeenCalled();
});
