/*
 * Takes one share of a boat trip from its start to two different ends, against a town made for the
 * test. What the phone keeps of the share passes from step to step, so the order matters: share,
 * take it up again, send a position, end it. The second end loses its request on purpose, to get
 * the other toast.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openMarket } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { signedIn } from '../../server/account/account';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import type { OrderAnswer } from '../types';
import { endLiveShare, goOnSharing, sharedNow, v312Share } from './live-share';

beforeAll(openMarket, 60_000);

const toast = (): string => document.querySelector('#toast')!.textContent!;

test('a boat trip is followed after a reload too, and private once the town has said so', async () => {
  const town = freshTown();
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  await svInit();
  const items = (await guest.ask('GET', 'items')) as { id: number; title: string }[];
  const sail = items.find(({ title }) => title.includes('Sunset dhow sail'))!;
  const { order } = (await guest.ask('POST', 'orders', {
    item_id: sail.id,
    qty: 1,
    date_for: townDay(1),
  })) as OrderAnswer;
  const watch = vi.spyOn(navigator.geolocation, 'watchPosition').mockReturnValue(7);
  Object.assign(navigator, { share: async () => {} });
  await v312Share(order.code);
  expect(sharedNow()).toBe(order.code);
  goOnSharing();
  // One watch comes from v312Share, the other from goOnSharing, which clears watch 7 before it
  // asks for a new one.
  expect(watch).toHaveBeenCalledTimes(2);

  // The trip may have moved: only the town knows when it is over.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3 * 86_400_000);
  // `last` starts at 0 in the new watch, so its first position gets past the limit of 15 seconds.
  watch.mock.lastCall![0]({
    coords: { latitude: -2.29, longitude: 40.91, accuracy: 9 },
  } as GeolocationPosition);
  expect(sharedNow()).toBe(order.code);
  clock.mockRestore();

  await endLiveShare();
  expect(toast()).toContain('private again');
  expect(sharedNow()).toBe('');

  await v312Share(order.code);
  await town.fail({ method: 'POST', drop: 'before' });
  // With the POST lost, endShare answers false, and the toast must not promise privacy.
  await endLiveShare();
  expect(toast()).toContain('can still be seen');
});
