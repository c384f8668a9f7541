/*
 * Sets up a town with a single booking and asks the server over its routes what that booking
 * counts for: points, club trips, a place in the popular list and the right to give stars.
 * `booked` builds the town and hands back closures bound to its item and its guest, so a test
 * states only what differs from a plain booking that was had yesterday. The tests then compare
 * answers, change the order where needed, and ask again.
 */
import { expect, test } from 'vitest';
import type { Said } from '../../../src/discover/types';
import type { PopularListing } from '../../../src/explore/types';
import type { ClubStatus } from '../../../src/me/club/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import type { KeptOrder } from './kept-order';

const PRICE = 5000;
/**
 * One refund entry is enough for both cases: 2000 leaves a part of the price, while the whole
 * PRICE leaves nothing, which `isAllBack` looks for.
 */
const back = (amount: number) => ({
  refunds: [{ amount, reason: 'Flooded', by: 0, at: Date.now() }],
});

/** A town in which a guest has one booking, as it stands. */
async function booked(more: Partial<KeptOrder>, but?: 'its seller pays' | 'its guest missed it') {
  const { ask, signIn } = freshTown('brought');
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body;
  const { people, businesses, items } = (await ask<Town>('GET test/town?people&businesses&items')).body;
  const { business } = items.find(one => one.id === id)!;
  // The number that paid decides here: with the WhatsApp number of the business on the payment,
  // guest and seller count as one person, though the guest's account is another.
  const by =
    but === 'its seller pays' ? businesses.find(one => one.id === business)!.whatsapp : '254712345678';
  const person = people.find(({ email }) => email === 'guest@zandrel.example')!.id;
  // The spread of `more` comes last, so a test can override any field. Yesterday's `date_for` lets
  // a merely confirmed order count as had.
  const order = {
    ...{ code: 'QZONE', status: 'confirmed', item: { id, title: 'Sail' }, qty: 1, amount: PRICE, note: '' },
    ...{ person, business, made: Date.now(), date_for: townDay(-1), held: 0, phone: '', cat: 'experience' },
    ...{ points_pct: 2, ...more },
  };
  const payment = {
    code: 'P1',
    person,
    orders: ['QZONE'],
    by: { phone: by },
    status: 'paid',
    steps: [],
    total: PRICE,
  };
  const word = { says: 'not had', by: 'guest', at: Date.now() };
  // The key is the kind and the code of the booking, the same pair that `hasBrought` passes to
  // `isDoubted`.
  const took_place = but === 'its guest missed it' ? { 'order QZONE': word } : {};
  await ask('POST test/town', { orders: [order], payments: [payment], points: [], said: [], took_place });
  const guest = await signIn('guest@zandrel.example');
  const k = `item:${id}`;
  return {
    ask,
    order,
    rate: async (stars: number) => (await ask('POST api/said', { k, stars }, guest)).status === 200,
    stars: async () => (await ask<Said>(`GET api/said?k=${k}`)).body.stars,
    async brings() {
      const club = (await ask<ClubStatus>('GET api/me/club', undefined, guest)).body;
      // An item that is missing from the popular list counts as 0 guests, so NOTHING can be
      // compared as a whole.
      const { n = 0 } =
        (await ask<PopularListing[]>('GET api/popular')).body.find(one => one.id === id) ?? {};
      return { points: club.points, trips: club.trips_12m, guests: n };
    },
  };
}

const NOTHING = { points: 0, trips: 0, guests: 0 };
/**
 * 2 percent of 5000 are 100 points; with 2000 sent back, 3000 remain and give 60.
 */
const ALL = { points: 100, trips: 1, guests: 1 };

/** What a booking of 5,000 shillings has brought, and which stars its guest may give. */
test.each<
  [
    what: string,
    order: Partial<KeptOrder>,
    brings: typeof ALL,
    praise: boolean,
    complaint: boolean,
    but?: Parameters<typeof booked>[1],
  ]
>([
  ['that was had', {}, ALL, true, true],
  ['whose business never said a word', { status: 'paid' }, ALL, true, true],
  ['that is ahead', { date_for: townDay(9) }, NOTHING, false, false],
  ['of which a part went back', back(2000), { ...ALL, points: 60 }, true, true],
  ['of which all went back', { status: 'completed', ...back(PRICE) }, NOTHING, false, true],
  ['that its guest has cancelled', { status: 'refunded', ...back(PRICE) }, NOTHING, false, false],
  [
    'that its seller has called off',
    { status: 'refunded', date_for: townDay(3), let_down: true, ...back(PRICE) },
    NOTHING,
    false,
    true,
  ],
  ['that its own seller has paid', {}, NOTHING, false, false, 'its seller pays'],
  ['that did not take place, as its guest says', {}, NOTHING, false, false, 'its guest missed it'],
])('a booking %s brings what it should', async (_, more, brings, praise, complaint, but) => {
  const town = await booked(more, but);
  expect(await town.brings()).toEqual(brings);
  // The five stars are sent first and the single star after them, so each pair reads praise, then
  // complaint. A booking refunded in full refuses the first and takes the second.
  expect([await town.rate(5), await town.rate(1)]).toEqual([praise, complaint]);
});

test.each([
  [5, null],
  [2, 2],
])('%i stars are %s once all the money of their booking is back', async (given, left) => {
  const { ask, order, rate, stars } = await booked({});
  expect(await rate(given)).toBe(true);
  expect(await stars()).toBe(given);
  // The stars were accepted while the money was still there. Afterwards five stars read as null,
  // while two stay as given.
  await ask('POST test/town', { orders: [{ ...order, status: 'completed', ...back(PRICE) }] });
  await ask('POST test/wait', { ms: 1000 });
  expect(await stars()).toBe(left);
});

test('in lists people are counted, and not their bookings or accounts', async () => {
  const { ask, order, brings } = await booked({});
  const { payments, people } = (await ask<Town>('GET test/town?payments&people')).body;
  const second = people.find(({ email }) => email === 'field@zandrel.example')!.id;
  const codes = ['QZONE', 'QZTWO', 'QZTHREE'];
  // Two orders belong to the guest and the third to another account, but the copied payments share
  // one paying number. So three bookings count as one guest.
  await ask('POST test/town', {
    orders: codes.map((code, at) => ({ ...order, code, person: at === 2 ? second : order.person })),
    payments: codes.map(code => ({ ...payments[0]!, orders: [code] })),
  });
  expect((await brings()).guests).toBe(1);
});
