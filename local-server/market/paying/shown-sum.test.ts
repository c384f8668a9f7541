/*
 * Sends each payment of a table three times: with no sum shown, with a wrong one, and with the sum
 * that the refusal has named. The first two have to end in 409 with the reason `price`, the third
 * in 200. Orders, a split and a ride are made beforehand, because several rows pay for something
 * that must exist already. All rows run one after the other in the same town.
 */
import { expect, test } from 'vitest';
import type { SailList } from '../../../src/boats/sails/types';
import type { Bundle } from '../../../src/market/offers/types';
import type { Split } from '../../../src/market/split/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { GroupTrip } from '../../../src/plan/group-trips/types';
import type { SharedTripRow } from '../../../src/plan/shared-trips/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/** The guest's own. */
const phone = '0700 000 001';
/**
 * Tomorrow, so that 14:00 on it still lies ahead at whatever hour the test runs.
 */
const day = townDay(1);

test('no payment takes another sum than the one that was shown, or one that nobody has read, and the refusal names it', async () => {
  const { ask, signIn } = freshTown('shown');
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const get = async <T>(path: string): Promise<T> => (await ask<T>(`GET api/${path}`, undefined, guest)).body;
  const sail = (await get<SailList>(`sails?day=${day}`)).sails.find(({ sample, left }) => !sample && left)!;
  const [bundle] = await get<Bundle[]>('bundles');
  const [trip] = await get<GroupTrip[]>('trips');
  const [shared] = await get<SharedTripRow[]>('shared-trips');
  const ride = { class: 'slow', kind: 'private', seats: 1, pay: 'mpesa' };
  const { items, health } = (await ask<Pick<Town, 'items' | 'health'>>('GET test/town?items&health')).body;
  // The other fields of `health` are sent along, so that only `card` is set here.
  await ask('POST test/town', { health: { ...health, card: true } });
  const idOf = (name: string): number => items.find(({ title }) => title === name)!.id;
  const made = async (wish: object): Promise<string> =>
    (await ask<OrderAnswer>('POST api/orders', { qty: 1, ...wish }, guest)).body.order.code;
  const basket = () => made({ item_id: idOf('Palm-leaf basket') });
  // `two` is asked for twice, first by card and later in one payment with `three`; the others
  // serve one row each.
  const [one, two, three, four] = [await basket(), await basket(), await basket(), await basket()];
  const house = await made({ item_id: idOf('Fort Lane House'), date_for: townDay(20) });
  const friends = { people: [{ name: 'Asha', phone: '0712 000 001' }] };
  // One friend is enough to get a second share, the one at index 1 that the table pays.
  const split = (await ask<Split>(`POST api/orders/${house}/split`, friends, guest)).body;
  const { body: boat } = await ask<{ code: string }>(
    'POST api/boats/rides',
    { ...ride, from: 'shela', to: 'zandrel-main' },
    guest,
  );
  const drop = { kind: 'here', text: 'Blue door', area: 'Matondoni', when: '' };
  // The bodies leave out `shown`, which the loop adds. A row without a third entry is paid by the
  // guest; the captain pays for what belongs to a provider.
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
    [
      'provider/promo',
      { title: 'Moonrise', line: '', anim: 'scene', scene: 'dhow', starts: '', weeks: 2, phone },
      captain,
    ],
    ['errands', { place: 'Makaa Grill', drop_text: 'Blue door', pickup_at: `${day} 14:00` }],
    [`boats/rides/${boat.code}/pay`, { pay: 'mpesa' }],
    [`orders/${one}/pay`, { phone }],
    [`orders/${two}/card`, {}],
    ['cart/pay', { codes: [two, three], phone }],
    // The way is paid with what it brings.
    ['shop/pay', { codes: [four], deliver: [four], drop, phone }],
    [`split/${split.shares[1]!.token}/pay`, { phone }],
    ['orders', { item_id: idOf('Palm-leaf basket'), qty: 2, pay_now: true, phone }],
  ];
  for (const [path, body, who = guest] of payments) {
    const pay = (shown: number | null) =>
      ask<{ reason?: string; now?: number }>(`POST api/${path}`, { ...body, shown }, who);
    // `asShown` takes null for a sum that was not said and compares the total with 0, so a total
    // above 0 is refused.
    const unread = await pay(null);
    expect([path, unread.status, unread.body.reason]).toEqual([path, 409, 'price']);
    const { status, body: refused } = await pay(1);
    expect([path, status, refused.reason]).toEqual([path, 409, 'price']);
    // `now` in the refusal is the full total. The same body goes out for the third time here, so
    // neither refusal may have used up the seat or the order. The path stands in the compared
    // arrays to name the failing row.
    expect([path, (await pay(refused.now!)).status]).toEqual([path, 200]);
  }
});
