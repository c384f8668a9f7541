/*
 * Drives the search in a real page: the parts are installed once, then each test gets a new town
 * and an opened search. Text goes in through the input field, and the tests wait for the results
 * to change, since answers and reports come with a delay.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press, readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { QZF } from '../../places/feed/filter';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { installShell, startShell } from '../../shell/install';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installExplore } from '../install';

vi.setConfig({ testTimeout: 60_000 });

let town: ReturnType<typeof freshTown>;

beforeAll(() => {
  readPage();
  installShell();
  installServer();
  installPlaces();
  installExplore();
  startShell();
});

beforeEach(async () => {
  town = freshTown();
  await svInit();
  await run(call('xSearchOpen'));
});

const results = () => expect.element($('xqRes'));

/**
 * Sends one input event for each longer beginning of the text, five for "henna". The loop never
 * pauses, so timers started by the shorter texts cannot fire in between.
 */
function type(text: string): void {
  const box = $<HTMLInputElement>('xqIn')!;
  for (let length = 1; length <= text.length; length++) {
    box.value = text.slice(0, length);
    box.dispatchEvent(new Event('input', { bubbles: true }));
  }
}

// The overlay must have lost its class "on" before it is opened again. The pattern wants the
// heading ahead of the name.
test('what was picked stands first the next time, until it is cleared', async () => {
  type('riyadha');
  await results().toHaveTextContent('Riyadha Mosque');
  $('xqRes')!.querySelector<HTMLElement>('.x-row')!.click();
  await vi.waitFor(() => expect($('xsrch')!.classList).not.toContain('on'));
  await run(call('xSearchOpen'));
  await results().toHaveTextContent(/Recent.*Riyadha Mosque/);
  await press('Clear all');
  await results().not.toHaveTextContent('Riyadha Mosque');
});

test('the filter that holds everything back can be reset on the spot', async () => {
  QZF.now = { cat: 'stay', until: 0 };
  type('henna');
  await results().toHaveTextContent('Nothing fits the filter.');
  await press('Reset the filter');
  await results().toHaveTextContent('Henna and stories');
});

// From "hel" on, each letter clears the timer of 2200 ms and starts it anew, so of eight timers
// just the last one runs out and reports the whole word.
test('what the town does not have is reported once, when the text stands still', async () => {
  type('helicopter');
  await results().toHaveTextContent('Nothing by that name yet.');
  const missed = async () => (await town.received()).filter(({ path }) => path === 'search-miss');
  await vi.waitFor(async () => expect(await missed()).toHaveLength(1));
  expect((await missed())[0]!.body).toBe('{"q":"helicopter"}');
});
