/*
 * Plays the game and uses the directory through the same operations and buttons as the app does,
 * on four made-up places. Each test begins with a fresh frame and a fixed random number, so the
 * wanted place and the distances to it are known.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { installMap } from '../../map/install';
import { qzBack } from '../../shell/back/back';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { DB } from '../catalogue/db';
import { installPlaces } from '../install';
import type { ShelaPlace } from '../types';
import { smState } from './printed-state';

const { random } = clock;

const place = (no: number, x: number, industry = 'Shop'): ShelaPlace =>
  ({ id: `p${no}`, no, name: `Place ${no}`, industry, cat: '', x, y: 0, phone: '' }) as ShelaPlace;

beforeEach(() => {
  openWith(installMap, installPlaces);
  // They lie on one line, so x is the distance from Place 1: 1 is very close, 2.9 is just warm and
  // 3 is already cold.
  DB.shelaMap = [place(1, 0), place(2, 1, 'Landmark'), place(3, 2.9), place(4, 3)];
  // Zero draws index 0, so the game always asks for Place 1.
  clock.random = () => 0;
});

afterEach(() => {
  clock.random = random;
});

const said = (): string => document.querySelector('#toast')!.textContent!;
const sheet = (): string => document.querySelector('#sheet.on')?.textContent ?? '';

test('The game names a place, tells how near each guess is and counts the tries', async () => {
  // An industry that Place 1 does not have, to show that starting the game resets it.
  smState.filter = 'Landmark';
  await run(call('startFindIt'));
  expect(sheet()).toContain('Find Place 1');
  // The map shows every place again: it could be any of them.
  expect(smState.filter).toBe('all');
  await press("I'm looking");
  for (const [guess, hint] of [
    ['p4', 'Cold'],
    ['p3', 'Warm'],
    ['p2', 'Very close'],
  ] as const) {
    // While the game runs, this operation is a guess and answers with a toast instead of a card.
    await run(call('openShelaPlace', guess));
    expect(said()).toContain(hint);
  }
  await run(call('openShelaPlace', 'p1'));
  // Three wrong guesses and the right one.
  expect(sheet()).toContain('No. 1, in 4 tries');
  expect(S.findIt).toBeNull();
});

test('The directory narrows by industry and by what is typed', async () => {
  await run(call('openShelaDirectory'));
  const rows = (): string[] => [...document.querySelectorAll('#smDirRes b')].map(row => row.textContent!);
  expect(rows()).toHaveLength(4);
  // Counted from one: "All", then "Shop" and "Landmark" in the order of the places.
  const chip = (n: number): void =>
    document.querySelector<HTMLElement>(`#smDirC button:nth-child(${n})`)!.click();
  // Landmark, which only Place 2 is.
  chip(3);
  expect(rows()).toEqual(['2. Place 2']);
  chip(1);
  const field = document.querySelector<HTMLInputElement>('#smDir input')!;
  field.value = '3';
  // The rows follow the input event; setting the value alone would not redraw them.
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  expect(rows()).toEqual(['3. Place 3']);
  // Back from the place that the map has flown to leads to the same rows.
  await press('3. Place 3');
  // The card opens only some time after the tap, so the test waits for its heading.
  await vi.waitFor(() => expect(document.querySelector('#sheet.on h2')!.textContent).toBe('Place 3'), 5000);
  qzBack();
  // Text and rows come back together, since the directory is restored with its last search.
  expect([rows(), document.querySelector<HTMLInputElement>('#smDir input')!.value]).toEqual([
    ['3. Place 3'],
    '3',
  ]);
});
