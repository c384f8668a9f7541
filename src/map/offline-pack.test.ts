import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addOperations, ready } from '../shell/operations-table';
import { S } from '../shell/state';
import { offlinePack } from './offline-pack';

let told: string[] = [];

beforeEach(() => {
  told = [];
  S.offlineReady = false;
  addOperations({ sheet: ready({ offSheet: (text: string) => told.push(text), offProgress: () => {} }) });
});

afterEach(() => vi.restoreAllMocks());

/** A phone that takes every file, none, or all but one. */
const phone = (takes: (file: string) => boolean) =>
  vi.spyOn(caches, 'open').mockResolvedValue({
    add: async (file: string) => {
      if (!takes(file)) throw new TypeError('Failed to fetch');
    },
  } as unknown as Cache);

test.each([
  ['every file', () => true, /^Saved on this phone \(\d+ map pieces\)/, true],
  ['no file', () => false, /^Nothing was saved/, false],
  ['all but the coast', (file: string) => !/coast/.test(file), /^Only (\d+) of \d+ map pieces/, false],
])('Says what was saved when the phone takes %s', async (_, takes, last, done) => {
  phone(takes);
  await offlinePack();
  expect(told.at(-1)).toMatch(last);
  expect(S.offlineReady).toBe(done);
});
