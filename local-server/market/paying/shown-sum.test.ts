import { expect, test } from 'vitest';
import type { SailList } from '../../../src/boats/sails/types';
import type { Bundle } from '../../../src/market/offers/types';
import type { GroupTrip } from '../../../src/plan/group-trips/types';
import type { SharedTripRow } from '../../../src/plan/shared-trips/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const phone = '0712 345 678';
const day = townDay(1);

test('no payment takes another sum than the one that was shown, and the refusal names the new one', async () => {
  const { ask, signIn } = freshTown('shown');
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const get = async <T>(path: string): Promise<T> => (await ask<T>(`GET api/${path}`, undefined, guest)).body;
  const sail = (await get<SailList>(`sails?day=${day}`)).sails.find(({ sample, left }) => !sample && left)!;
  const [bundle] = await get<Bundle[]>('bundles');
  const [trip] = await get<GroupTrip[]>('trips');
  const [shared] = await get<SharedTripRow[]>('shared-trips');
  const ride = { class: 'slow', kind: 'private', pay: 'mpesa' };
  const payments: [path: string, body: object, who?: typeof guest][] = [
    ['sails/pay', { lines: [{ token: sail.token, seats: 1, care: 0 }], phone }],
    [`bundles/${bundle!.id}/book`, { date_for: townDay(9) }],
    [`trips/${trip!.slug}/join`, { party: 2, pay: 'full', kind: 'friends', private: [], phone }],
    [`shared-trips/${shared!.token}/join`, { people: 2, phone }],
    ['boats/rides', { ...ride, from: 'shela', to: 'zandrel-main' }],
    [
      'airport',
      { ...ride, direction: 'arrive', jetty: 'shela', at: `${day} 14:00`, people: 2, bags: 0, phone },
    ],
    ['provider/tier', { tier: 'featured', months: 1 }, captain],
  ];
  for (const [path, body, who = guest] of payments) {
    const pay = (shown: number) =>
      ask<{ reason?: string; now?: number }>(`POST api/${path}`, { ...body, shown }, who);
    const { status, body: refused } = await pay(1);
    expect([path, status, refused.reason]).toEqual([path, 409, 'price']);
    expect([path, (await pay(refused.now!)).status]).toEqual([path, 200]);
  }
});
