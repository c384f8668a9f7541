/*
 * Checks when an invite earns points, with three people who book through each other's codes. The
 * helper friends signs them in on a fresh town and returns the steps the tests are made of: book,
 * let the trips pass, give the money back, read the points. The steps had and allBack rewrite the
 * stored orders and then let time pass, so that the town's timed work sees the new state.
 */
import { expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import type { ClubStatus, InviteCode } from '../../../src/me/club/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { KeptOrder } from '../../market/orders/kept-order';
import { freshTown } from '../../testing/fresh-town';

const OWN = { guest: '0712345678', captain: '0712345678', runner: '0712999999' };
type Who = keyof typeof OWN;

/** People who invite each other, each with a phone of their own, and a trip that one of them pays. */
async function friends() {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const names = Object.keys(OWN) as Who[];
  const all = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
  const as = (who: Who) => all[names.indexOf(who)]!;
  // Counts up with each booking, so that no two of them fall on the same day.
  let day = 20;
  const trips = async () => (await ask<{ orders: KeptOrder[] }>('GET test/town?orders')).body.orders;
  return {
    codeOf: async (who: Who) => (await ask<InviteCode>('GET api/me/invite', undefined, as(who))).body.code,
    /** All their points but those for the trips themselves. */
    async points(who: Who): Promise<number> {
      const { points } = (await ask<ClubStatus>('GET api/me/club', undefined, as(who))).body;
      // Invites pay in whole hundreds, so the rest comes from the trips: 230 becomes 200. This
      // holds while somebody's trips earn less than 100 points in all, so keep the prices low.
      return points - (points % 100);
    },
    async book(who: Who, ref: string, more: { price?: number; phone?: string } = {}): Promise<string> {
      // The phone belongs to the order, and what is left, such as the price, to the item.
      const { phone = OWN[who], ...item } = more;
      const title = 'Evening dhow from the town steps';
      const { id } = (await ask<{ id: number }>('POST test/item', { title, price: 2000, ...item })).body;
      const order = { item_id: id, qty: 1, date_for: townDay(day++), pay_now: true, phone, ref };
      return (await ask<OrderAnswer>('POST api/orders', order, as(who))).body.order.code;
    },
    async had(): Promise<void> {
      // Every trip is moved to yesterday, as if it had taken place.
      const past = (await trips()).map(one => ({ ...one, date_for: townDay(-1) }));
      await ask('POST test/town', { orders: past });
      await ask('POST test/wait', { ms: 1000 });
    },
    async allBack(): Promise<void> {
      // The refund is the full amount, so nothing is left of what was paid for the trip.
      const orders = (await trips()).map(one => ({
        ...one,
        refunds: [{ amount: one.amount, reason: 'Flooded', by: 0, at: Date.now() }],
      }));
      await ask('POST test/town', { orders });
      await ask('POST test/wait', { ms: 1000 });
    },
  };
}

// Each row breaks one condition for the thanks: the least price of 400, a seller other than the
// one who invites, a payer other than the one who invites.
test.each<[what: string, by: Who, more: { price?: number; phone?: string }]>([
  ['a trip for a shilling', 'guest', { price: 1 }],
  ['a trip with whoever has invited them', 'captain', {}],
  ['a trip that one phone pays for both', 'guest', { phone: OWN.guest }],
])('an invite brings nobody points for %s', async (_, by, more) => {
  const { codeOf, book, had, points } = await friends();
  const ref = await codeOf(by);
  // By now the town knows who pays with this phone.
  if (more.phone) await book(by, '');
  await book('runner', ref, more);
  await had();
  expect([await points(by), await points('runner')]).toEqual([0, 0]);
});

// The guest's own code is ignored. The runner comes by the guest's code, and the guest's later
// booking with the runner's code finds somebody who has ordered before, so it counts for nobody.
test('an invite counts once for each friend, from their first trip on for as long as it stays, and never for oneself', async () => {
  const { codeOf, book, had, points, allBack } = await friends();
  const [own, theirs] = [await codeOf('guest'), await codeOf('runner')];
  await book('guest', own);
  await book('runner', own);
  await book('guest', theirs);
  // Booked and paid is not enough: the points wait until the trip has been had.
  expect(await points('guest')).toBe(0);
  await had();
  // 200 for each side, not 400, although codes went both ways.
  expect([await points('guest'), await points('runner')]).toEqual([200, 200]);
  await allBack();
  expect([await points('guest'), await points('runner')]).toEqual([0, 0]);
});
