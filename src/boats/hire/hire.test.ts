/*
 * Opens the hire sheet and the open fishing trips through their registered calls and checks the
 * text a guest would read. The catalogue in `DB` and the providers in `PV` are shared by the whole
 * file, so each hire test sets both before it opens the sheet. With no provider list the rows
 * carry the names of items, with one those of the shops.
 */
import { beforeAll, expect, test } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import type { CatalogueItem, Provider } from '../../places/types';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installBoats } from '../install';

// Installed once for all tests, so what one leaves in the page or the catalogue is still there for
// the next.
beforeAll(() => {
  openWith(installPlaces, installBoats);
  SV.on = true;
});

const text = (selector: string): string => document.querySelector<HTMLElement>(selector)!.innerText;
const toast = (): string => document.querySelector('#toast')!.textContent;

test('whole boats are for hire, seats on shared ones are not', async () => {
  const names = ['Private dhow', 'Sunset sail (open)', 'Join a sail', 'Airport transfer', 'Mangrove walk'];
  DB.items = names.map(
    (name, i) => ({ id: `${i}`, cat: 'experience', name, area: 'Shela', price: 0 }) as CatalogueItem,
  );
  PV.list = null;
  await run(call('xBoatHire'));
  // Of the five, the two sails sell single seats and the walk needs no boat, which leaves two rows
  // in catalogue order.
  expect([...document.querySelectorAll('#sheetInner .x-row b')].map(row => row.textContent)).toEqual([
    'Private dhow',
    'Airport transfer',
  ]);
  // With nothing to list, the sheet invites captains instead of staying blank.
  DB.items = [];
  await run(call('xBoatHire'));
  expect(text('#sheetInner')).toContain('Captains list their boats here');
});

test('a price for each person is not read as that of the whole boat', async () => {
  PV.list = null;
  DB.items = [
    { id: '1', cat: 'experience', name: 'Sunset dhow sail', area: 'Shela', price: 2500, unit: 'person' },
  ] as CatalogueItem[];
  await run(call('xBoatHire'));
  // The price is written with non-breaking spaces, which would not match the plain ones expected
  // here.
  expect(text('#sheetInner .x-row').replaceAll('\u00A0', ' ')).toContain('KES 2,500 · per person');
});

test('who sails is for hire, who sews sails is not', async () => {
  const shops = ['Nyota Sails', 'Tanga Sail Loft', 'New dhow'].map(name => ({ slug: name, name }));
  PV.list = shops as Provider[];
  // The third shop has nothing in the catalogue and is still expected, while the one that sells
  // only a service is not. An open sail is no row of its own in the first test, but here it marks
  // its seller as somebody who sails.
  const sold = {
    'Nyota Sails': ['experience', 'Sunset sail (open)'],
    'Tanga Sail Loft': ['service', 'New sail'],
  };
  DB.items = Object.entries(sold).map(
    ([slug, [cat, name]]) => ({ id: slug, cat, name, area: '', price: 0, shop: { slug } }) as CatalogueItem,
  );
  await run(call('xBoatHire'));
  const shown = [...document.querySelectorAll('#sheetInner .x-row b')].map(row => row.textContent);
  expect(shown).toEqual(['Nyota Sails', 'New dhow']);
});

test('a fishing trip fills up, and says that nobody but this phone counts', async () => {
  await run(call('openOpenFish'));
  // Two rods make two seats. Whoever creates the trip holds one, hence 1/2; the first join makes
  // it 2/2, and the second is turned away without changing the count.
  document.querySelector<HTMLInputElement>('#sheet2Inner [name=rods]')!.value = '2';
  await press('Create open fishing trip');
  await run(call('openOpenFish'));
  expect(text('#fishTrips small')).toBe('1/2 joined · KES 13,500/seat · fishing');
  await press('Join Open sport fishing');
  expect(toast()).toContain('No seat is reserved');
  await press('Join Open sport fishing');
  expect(toast()).toBe('This trip is full');
  expect(text('#fishTrips small')).toContain('2/2');
});
