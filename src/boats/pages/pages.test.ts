/*
 * Runs the pages of boats and people against a simulated town server, from opening a sheet to
 * starting a booking. All tests share one town and one catalogue, filled before the first of them,
 * so whatever a test breaks in the town it has to mend itself.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import { itemBySrv } from '../../places/catalogue/find';
import { mergeServerItems } from '../../places/catalogue/merge';
import { installPlaces } from '../../places/install';
import type { ServerItem } from '../../places/types';
import { sayPeople } from '../../places/visit';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { call, run } from '../../shell/operations-table';
import { installBoats } from '../install';

/** The pages of boats and of the people on them, as the town's server tells them. */

const trip = (id: number, title: string, minutes: number, more = {}) => ({
  id,
  title,
  minutes,
  boat_id: 11,
  shared: true,
  price: 900,
  unit: 'person',
  book_type: 'instant',
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'experience',
  area: 'Shela',
  lat: -2.29,
  lng: 40.91,
  ...more,
});

let town: ReturnType<typeof freshTown>;

beforeAll(async () => {
  town = freshTown();
  // The three lengths cover both forms of duration: 45 stays in minutes, while 90 and 100 both
  // come to 1.5 h. Boat 11 is only referred to here; its name comes from the town.
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] }],
    items: [trip(1, 'Short hop', 45), trip(2, 'Reef', 90), trip(3, 'Long reef', 100, { shared: false })],
  });
  openWith(installServer, installPlaces, installMarket, installBoats);
  await svInit();
  // The kept page is built from trips that know their boat, so the tests must not start before
  // that has arrived.
  await vi.waitFor(() => expect(itemBySrv(1)?.boat).toBeDefined(), 10_000);
});

// Keeps a sheet left open by one test from satisfying the next.
beforeEach(() => run(call('closeSheet')));

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const shows = (...texts: string[]) =>
  vi.waitFor(() => {
    for (const text of texts) expect(sheet()).toContain(text);
  });

test('without signal a boat shows what its trips know; one that it does not know leaves the sheet from before', async () => {
  await town.fail({ drop: 'before' });
  await run(call('v327Boat', 11));
  await shows('Peponi Breeze', 'Long reef');
  // No trip here belongs to boat 12, so there is no kept page to fall back on and the sheet of
  // boat 11 has to stay.
  await run(call('v327Boat', 12));
  await vi.waitFor(
    () => expect(document.querySelector('#toast.on')?.textContent).toContain('No connection'),
    10_000,
  );
  await shows('Peponi Breeze');
  // Later tests need answers from the same town.
  await town.mend();
});

test('a boat tells who sails it and what it does, and a trip is booked from there', async () => {
  await run(call('v327Boat', 11));
  await shows(
    'Peponi Breeze',
    'sails · up to 12 people',
    '45 min · Shared',
    '1.5 h · Shared',
    '1.5 h · Private',
    'KES 900',
  );
  // Like every other page, it names what all of them pay.
  sayPeople(4);
  // Opened again so that the prices are worked out for four: 4 × 900 = 3,600.
  await run(call('v327Boat', 11));
  await shows('KES 3,600', 'for 4 people');
  await press('Salim Bwana');
  await shows('Licensed captain', 'Peponi Breeze');
  await run(call('v327Boat', 11));
  await shows('What this boat does');
  // Each button reads just Book; its aria-label adds the name of the trip.
  await press('Book Reef');
  await vi.waitFor(() => expect(document.querySelector('#k42b h2')?.textContent).toBe('Reef'), 10_000);
});

test('what a listing knows of its boat stays when the server leaves it out', () => {
  // boatFields passes over an item sent without a boat, so the fields from the earlier merge are
  // not overwritten. The minCharge of 0 is what it stores when no min_charge is sent.
  const sent = { ...trip(1, 'Short hop', 45), boat: undefined } as unknown as ServerItem;
  mergeServerItems([sent]);
  expect(itemBySrv(1)).toMatchObject({ boat: { name: 'Peponi Breeze' }, minCharge: 0 });
});
