/*
 * Runs the map search from the typed text to the marked pin, on a page with the map and the places
 * installed. It sends real input events and presses rows by their names, so the sheet, the result
 * list and the flight are tested together.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../test/frame';
import { installPlaces } from '../places/install';
import { call, run } from '../shell/operations-table';
import { mcInit } from './engine';
import { installMap } from './install';
import { vb } from './view';

beforeEach(() => {
  openWith(installMap, installPlaces);
  mcInit();
});

test('Finds a listing by a part of its name, flies there and points it out', async () => {
  await run(call('openMapSearch'));
  const field = document.querySelector<HTMLInputElement>('#msQ')!;
  const type = async (text: string): Promise<string[]> => {
    field.value = text;
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    return [...document.querySelectorAll('#msRes b')].map(row => row.textContent!);
  };
  expect(await type('s')).toEqual([]);
  // The caps in map-search.ts let at most 20 rows through: 6 listings, 8 places and 6 businesses.
  expect((await type('sh')).length).toBeGreaterThan(12);
  await type('no such thing');
  expect(document.querySelector('#msRes')!.textContent).toBe('Nothing found — try another word.');
  await press('Clear');
  await vi.waitFor(() =>
    expect([field.value, document.querySelector('#msRes')!.textContent]).toEqual(['', '']),
  );
  expect(document.activeElement).toBe(field);

  await type('zandrel house');
  await press('Zandrel House: Harbour Suite');
  const pin = () => document.querySelector('#mapsvg [data-item="stay-zandrel-house"]');
  await vi.waitFor(() => expect(pin()).not.toBeNull(), 3000);
  // This is ITEM_W, the width at which flyToItem ends its flight.
  expect(vb[2]).toBe(30);
  expect(document.querySelector('#mapsvg .found')).not.toBeNull();
});
