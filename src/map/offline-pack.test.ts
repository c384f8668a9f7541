/*
 * Runs goOffline against a service worker and a cache that are both played by mocks, and reads the
 * outcome from the sheet or the toast. The worker's answers come from a queue that each test may
 * fill, and the cache takes or refuses files as the test decides.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../test/frame';
import { closeSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { goOffline } from './offline-pack';

readPage();

/** What the worker beside the page answers, one after the other: how many parts of the screens are still to come. */
let left: (number | 'later' | 'never')[];

beforeEach(() => {
  S.offlineReady = false;
  left = [];
  const active = {
    // Once the queue is used up the answer is 0, nothing still to come, so a test that leaves it
    // empty goes straight on to the files.
    postMessage: (_: unknown, [port]: MessagePort[]) => port!.postMessage(left.shift() ?? 0),
  };
  vi.spyOn(navigator.serviceWorker, 'register').mockResolvedValue({ active } as never);
});

afterEach(() => vi.restoreAllMocks());

const said = (): string | null => document.getElementById('offMsg')!.textContent;

/** A phone that takes every file, none, or all but one. */
const phone = (takes: (file: string) => boolean) =>
  vi.spyOn(caches, 'open').mockResolvedValue({
    add: async (file: string) => {
      if (!takes(file)) throw new TypeError('Failed to fetch');
    },
  } as unknown as Cache);

// After a full save the second call answers from S.offlineReady; after a partial one it tries
// again and ends with the same message.
test.each([
  ['every file', () => true, /^Saved on this phone \(\d+ map pieces\)/, /^Already saved/],
  ['no file', () => false, /^Nothing was saved/, /^Nothing was saved/],
  [
    'all but the coast',
    (file: string) => !/coast/.test(file),
    /^Only (\d+) of \d+ map pieces/,
    /^Only (\d+) of \d+ map pieces/,
  ],
])('Says what was saved when the phone takes %s', async (_, takes, first, again) => {
  phone(takes);
  await goOffline();
  expect(said()).toMatch(first);
  await goOffline();
  expect(said()).toMatch(again);
});

test('nothing is saved before the screens are there as well', async () => {
  phone(() => true);
  // Four parts at first and one still missing at 'later' leave 4 - 1 = 3 kept, and no map file is
  // stored.
  left = [4, 1, 'later'];
  await goOffline();
  expect(said()).toMatch(/^Only 3 of \d+ map pieces were saved/);
  left = ['never'];
  await goOffline();
  expect(said()).toMatch(/^This browser keeps no offline copy here/);
  left = [4, 1];
  await goOffline();
  expect(said()).toMatch(/^Saved on this phone/);
});

test('the end does not take the place of what was opened meanwhile', async () => {
  phone(() => true);
  const saving = goOffline();
  // The sheet opens before goOffline first waits, so it can be closed here while the saving still
  // runs.
  closeSheet();
  await saving;
  expect(document.getElementById('sheet')!.className).not.toContain('on');
  expect(document.getElementById('toast')!.textContent).toContain('Saved on this phone');
});
