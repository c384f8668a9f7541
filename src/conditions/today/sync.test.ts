/*
 * Checks how a signed-in person's trail travels between the phone's own storage and what the
 * account keeps under `me/keep`. The tests start from `townWithTrail`, which fills the phone,
 * signs a guest in and syncs once, so that both sides agree. They then change the phone, the
 * account or who is signed in, sync again and compare `k21Local` with the server's answer.
 */
import { expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { enter, forgetPerson } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { installConditions } from '../install';
import { k21Sync } from './sync';
import { k21Local, trail } from './trail';

readPage();
installServer();
installConditions();

const home = { x: 1, y: 2, n: 'Palm House' };

async function townWithTrail() {
  const town = freshTown();
  await svInit();
  trail.stamps.set({ fort: 5 });
  trail.taste.set({ Biryani: 6 });
  trail.home.set(home);
  const guest = await town.as('guest@zandrel.example');
  await enter(guest);
  await k21Sync();
  return { town, guest, kept: async () => ((await guest.ask('GET', 'me/keep')) as { data: object }).data };
}

test('the trail goes with the account, and what is taken away is gone there too', async () => {
  const { guest, kept } = await townWithTrail();
  expect(await kept()).toMatchObject({ stamps: { fort: 5 }, home });

  // Another phone has been to the museum.
  await guest.ask('PUT', 'me/keep', { data: { ...k21Local(), stamps: { fort: 5, museum: 8 } } });
  // Taken away after the first sync, so the text last agreed on still has both; that is how the
  // merge tells a removal from something this phone never had.
  trail.taste.set({});
  trail.home.remove();
  await k21Sync();
  expect(await kept()).toMatchObject({ stamps: { fort: 5, museum: 8 }, taste: {}, home: null });
  expect(k21Local()).toEqual(await kept());
});

test('what is stamped while the account answers stays', async () => {
  const { town, kept } = await townWithTrail();
  await town.fail({ path: 'me/keep', delay: 200, times: 1 });
  // Nothing has changed on the phone yet, so without `force` this would return before asking.
  const syncing = k21Sync(true);
  trail.stamps.set({ fort: 5, dune: 9 });
  await syncing;
  expect(trail.stamps.get()).toEqual({ fort: 5, dune: 9 });
  expect(await kept()).toMatchObject({ stamps: { dune: 9 } });
});

test('who signs in next neither sees the trail nor takes it over; it comes back with its owner', async () => {
  const { town, guest } = await townWithTrail();
  // Not sent before the person leaves, so it has to wait under their own id.
  trail.stamps.set({ fort: 5, dune: 9 });
  forgetPerson();
  await vi.waitFor(() => expect(k21Local()).toMatchObject({ stamps: {}, home: null }));

  const next = await town.as('captain@zandrel.example');
  await enter(next);
  await k21Sync();
  expect(((await next.ask('GET', 'me/keep')) as { data?: object }).data).toBeUndefined();

  forgetPerson();
  await enter(guest);
  await k21Sync();
  expect(k21Local()).toMatchObject({ stamps: { fort: 5, dune: 9 }, home });
});
