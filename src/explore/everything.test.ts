/*
 * Opens the sheet of all categories in an installed town and follows its tiles to the homes for
 * rent. The places and the link to the server are started first, before the test looks at tiles
 * and cards.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installMarket } from '../market/install';
import { installPlaces, startPlacesLater } from '../places/install';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { call, run } from '../shell/operations-table';
import { installExplore } from './install';

freshTown();
openWith(installServer, installPlaces, installMarket, installExplore);
await startPlacesLater();
await svInit();

test('one sheet leads to every category; a home to rent is asked about, not booked', async () => {
  run(call('v343All'));
  // Looked up anew at each call, as the grid is drawn again once the groups are there.
  const tile = (name: string): string | undefined =>
    [...document.querySelectorAll<HTMLElement>('#k13all button')].find(({ innerText }) =>
      innerText.includes(name),
    )?.innerText;
  // The groups are counted once they have been read.
  await vi.waitFor(() => expect(tile('Groups & co-ops')).toMatch(/[1-9]/));
  await press('Property');
  await press('To rent');
  await vi.waitFor(() => {
    const buttons = [...document.querySelectorAll<HTMLElement>('#v-k11h .v40-b')];
    // Without this the next check would pass on an empty page, as every is true for no buttons.
    expect(buttons.length).toBeGreaterThan(0);
    expect(
      buttons.every(({ innerText, ariaLabel }) => innerText === 'Ask' && ariaLabel!.startsWith('Ask about')),
    ).toBe(true);
  });
});
