import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../test/frame';
import { closeSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { goOffline } from './offline-pack';

readPage();

beforeEach(() => {
  S.offlineReady = false;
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

test('the end does not take the place of what was opened meanwhile', async () => {
  phone(() => true);
  const saving = goOffline();
  closeSheet();
  await saving;
  expect(document.getElementById('sheet')!.className).not.toContain('on');
  expect(document.getElementById('toast')!.textContent).toContain('Saved on this phone');
});
