/*
 * Plays a paid booking through the roads of a fresh town and checks who ends up with which part of
 * the money. The tests start with paidSail, which sells one item for 4,000 and hands back readers
 * and actions tied to that booking. A test then cancels, refunds, tips or edits the kept orders,
 * and reads the result as the guest, the business or the team sees it. The business earns nine
 * tenths of what is paid, so 3,600 of 4,000 is the sum to start from.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder, Ledger } from '../../../src/business/types';
import type { Bundle, BundleBooked } from '../../../src/market/offers/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { PayoutDue } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const phone = '0712345678';

/** A sail of the captain that the guest has paid, and what his business has got for it. */
async function paidSail(more: object = {}) {
  // The town is new for each call, so what one test writes into its orders does not reach the
  // next.
  const { ask, signIn } = freshTown('money back');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, captain, admin] = await Promise.all(
    ['guest', 'captain', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const title = 'Evening dhow from the town steps';
  const { id } = (await ask<{ id: number }>('POST test/item', { title, price: 4000, ...more })).body;
  const ledger = async () => (await ask<Ledger>('GET api/provider/ledger', undefined, captain)).body;
  // Read before the booking is made, because the captain's business may have earned something in
  // this town already; earned() below gives the difference.
  const before = (await ledger()).earned;
  // Nine days ahead leaves time for a rule such as “Free until the day before” to give the whole
  // sum back.
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  return {
    ask,
    code,
    captain,
    guest,
    ledger,
    earned: async () => (await ledger()).earned - before,
    order: async () => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body,
    desk: async () =>
      (await ask<BusinessOrder[]>('GET api/provider/orders', undefined, captain)).body.find(
        one => one.code === code,
      )!,
    // The guest cancels unless other headers are passed. What the body holds goes along with the
    // status, such as by_rule for a wish of the guest that the business passes on.
    cancel: (who = guest, body = {}) =>
      ask(`POST api/orders/${code}/status`, { status: 'cancelled', ...body }, who),
    // The team names the sum itself here, so the rule of the item does not decide it.
    refund: (amount: number) => ask(`POST api/team/orders/${code}/refund`, { amount, reason: 'Late' }, admin),
    as: <T>(road: string, body?: object) => ask<T>(road, body, admin),
  };
}

/**
 * Spread into the body of the new item by paidSail, so the rule is in place before the guest
 * books.
 */
const rule = (pol_cancel: string) => ({ more: { attrs: { pol_cancel } } });

// The last two columns are what the guest gets back and what the business keeps after the town's
// share: half of 4,000 stays, and 2,000 less 200 is 1,800.
test.each([
  ['guest', 'Free until the day before', {}, 4000, 0],
  ['guest', 'Half is paid back', {}, 2000, 1800],
  ['captain', 'Half is paid back', {}, 4000, 0],
] as const)(
  'when the %s cancels, and the rule is “%s”, the rest of the money stays',
  async (by, says, body, refunded, earned) => {
    // The rest goes into who, so that who[by] picks the headers of the guest or the captain. The
    // earned of the booking is renamed because the table already uses that name for the expected
    // sum.
    const { cancel, order, earned: got, desk, ...who } = await paidSail(rule(says));
    // Both sides are told the sum before anybody cancels. The business sees by_rule when a part
    // would stay with it, and undefined when everything comes back.
    expect([(await order()).comes_back, (await desk()).by_rule]).toEqual(
      says.startsWith('Half') ? [2000, 2000] : [4000, undefined],
    );
    // The captain cancels without by_rule here, so the guest gets all 4,000 back although the rule
    // says half.
    expect((await cancel(who[by], body)).status).toBe(200);
    expect(await order()).toMatchObject({ status: 'cancelled', refunded });
    expect(await got()).toBe(earned);
  },
);

test('where nothing comes back by the rule, the guest talks to the business', async () => {
  const { cancel, order, captain } = await paidSail(rule('Nothing is paid back'));
  expect((await order()).comes_back).toBeUndefined();
  // The business cannot get round the rule by naming it: with by_rule it gets the same 409 as the
  // guest.
  expect([(await cancel()).status, (await cancel(captain, { by_rule: true })).status]).toEqual([409, 409]);
});

test('that a guest wishes to cancel only the guest says: the business can ask them', async () => {
  const { cancel, captain, desk, earned, order } = await paidSail(rule('Half is paid back'));
  expect((await desk()).by_rule).toBe(2000);
  // A 200 means here that the guest has been asked. The booking stays paid and the business keeps
  // its 3,600 until there is an answer.
  expect((await cancel(captain, { by_rule: true })).status).toBe(200);
  expect([(await order()).status, await earned()]).toEqual(['paid', 3600]);
});

test('a guest who does not come gets what the rule says, also when that is nothing', async () => {
  const { ask, cancel, captain, code, desk, earned, order } = await paidSail(rule('Nothing is paid back'));
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  // Moves this booking to yesterday without an hour, so that its guest can have stayed away. The
  // other orders go along unchanged, as the list is written back whole.
  const today = orders.map(one => (one.code === code ? { ...one, date_for: townDay(-1), time: null } : one));
  await ask('POST test/town', { orders: today });
  expect((await desk()).took?.may).toEqual(['absent']);
  // The same request got a 409 for a sail still ahead; once the day is over it is taken, even
  // under a rule that pays nothing back.
  expect((await cancel(captain, { by_rule: true })).status).toBe(200);
  expect((await order()).status).toBe('paid');
  // The guest has not answered after 25 hours, and by then the booking is cancelled. Nothing goes
  // back, so the business keeps 4,000 less 400.
  await ask('POST test/wait', { ms: 25 * 3_600_000 });
  expect((await order()).status).toBe('cancelled');
  expect(await earned()).toBe(3600);
});

test('a refund in two steps names both, and after a payout it is taken from the next one', async () => {
  const { ask, as, code, order, desk, refund, cancel, captain, ledger } = await paidSail();
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  const done = orders.map(one =>
    one.code === code ? { ...one, status: 'completed', date_for: townDay(-1) } : one,
  );
  await ask('POST test/town', { orders: done });

  // New details wait for a call, and no payout goes there before.
  await ask('PATCH api/provider/profile', { payout_phone: '0712 000 111' }, captain);
  // The number was typed as 0712 000 111 and is found here in its form with the country code.
  const row = async () =>
    (await as<PayoutDue[]>('GET api/admin/payouts/due')).body.find(({ phone }) => phone === '254712000111')!;
  const { to, mark, verified, call } = await row();
  // The call goes to another number than the new one, so whoever changed the details does not
  // confirm them alone.
  expect([verified, call]).toEqual([false, '254700000002']);
  // The mark ties the confirmation to the details that were read in the row; with any other mark
  // it is refused.
  expect((await as('POST api/admin/payouts/confirm', { to, mark: 'another number' })).status).toBe(409);
  expect((await as('POST api/admin/payouts/confirm', { to, mark })).status).toBe(200);
  await as('POST api/admin/payouts/run', {});
  // Balance and held are equal when nothing that could be sent is left, so the 3,600 of this sail
  // has gone out.
  const { balance, held } = await ledger();
  expect(balance).toBe(held);

  await refund(1000);
  // Of the 1,000 that goes back the town bears its share of 100. Sent were 3,600 and earned are
  // now 2,700, so 900 is taken.
  expect((await desk()).taken).toBe(900);
  expect((await ledger()).taken).toBe(900);
  await ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, captain);
  // Cancelling gives back the 3,000 that the first refund left, and the order lists both sums.
  expect((await cancel(captain)).status).toBe(200);
  expect(await order()).toMatchObject({
    refunded: 4000,
    sums_back: [1000, 3000],
    message: expect.stringContaining('KES 1,000 + KES 3,000'),
  });
  // Nothing is earned any more, so all 3,600 that was sent is to be taken: 900 from the first step
  // and 2,700 from the second.
  expect((await desk()).taken).toBe(3600);
});

test('who takes one thing out of a package pays the others at their own price', async () => {
  const { ask, guest } = await paidSail();
  const [bundle] = (await ask<Bundle[]>('GET api/bundles')).body;
  const { orders } = (
    await ask<BundleBooked>(`POST api/bundles/${bundle!.id}/book`, { date_for: townDay(9) }, guest)
  ).body;
  const now = async () =>
    (await ask<Order[]>('GET api/orders', undefined, guest)).body.filter(({ code }) => orders.includes(code));
  const free = (await now()).find(({ comes_back }) => comes_back)!;
  // The price of the thing by itself is read from the kept order in the town, before the
  // cancelling.
  const alone = (await ask<Town>('GET test/town?orders')).body.orders.find(({ code }) => code === free.code)!
    .alone!;
  await ask(`POST api/orders/${free.code}/status`, { status: 'cancelled' }, guest);
  const after = await now();
  const left = after.filter(({ code }) => code !== free.code).reduce((sum, { amount }) => sum + amount, 0);
  // The others lose the price of the package. With a full price of 10,000, a package price of
  // 9,000 and 3,000 for the thing alone, 7,000 stays to be paid and 2,000 comes back, not 3,000.
  expect(left).toBe(bundle!.full - alone);
  expect(after.find(({ code }) => code === free.code)!.refunded).toBe(free.comes_back);
  expect(free.comes_back! + left).toBe(bundle!.price);
});

test('a tip reaches its business whole', async () => {
  const { ask, code, guest, earned } = await paidSail();
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  await ask('POST test/town', {
    orders: orders.map(one => ({ ...one, ...(one.code === code && { status: 'completed' }) })),
  });
  await ask(`POST api/orders/${code}/tip`, { phone, amount: 200 }, guest);
  // The town's tenth is taken from the 4,000 and not from the tip, which gives 3,800.
  expect(await earned()).toBe(3600 + 200);
});

test('the freight of a parcel goes to its business whole: the town keeps its share of the goods alone', async () => {
  const { ask, code, earned, desk } = await paidSail();
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  await ask('POST test/town', {
    orders: orders.map(one => ({ ...one, ...(one.code === code && { ship_fee: 1000 }) })),
  });
  // The freight is part of the 4,000: the goods are 3,000, the town's share of them is 300, and
  // 3,700 is left for the business.
  expect(await desk()).toMatchObject({ amount: 4000, provider_amount: 3700, ship_fee: 1000 });
  expect(await earned()).toBe(3700);
});

test('of a booking that a gift has paid the team gives a part back to the gift', async () => {
  // Makes the item a walk per person instead of a boat trip. The paid booking itself serves to
  // find the item again.
  const { ask, as, guest, order } = await paidSail({ boat_id: null, kind: 'todo.walk', unit: 'person' });
  const gift = { amount: 4000, to_name: 'Asha', to_phone: '0700000003', phone };
  const { voucher } = (await ask<{ voucher: { code: string } }>('POST api/vouchers', gift, guest)).body;
  const { id } = (await order()).item;
  const wish = { item_id: id, qty: 1, date_for: townDay(10), voucher: voucher.code };
  // The gift of 4,000 covers the price exactly, so its balance is used up before the refund.
  const paid = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const back = (sum: number) =>
    as(`POST api/team/orders/${paid.code}/refund`, { amount: sum, reason: 'Late' });
  // The two refunds run one after the other: after the first 1,000 there is 3,000 left, and 3,001
  // is one too many.
  expect([(await back(1000)).status, (await back(3001)).status]).toEqual([200, 409]);
  const { vouchers = [] } = (await ask<Town>('GET test/town?vouchers')).body;
  expect(vouchers.find(one => one.code === voucher.code)!.balance).toBe(1000);
});

test('what nobody runs earns no share for sending a guest, and no money is confirmed to go nowhere', async () => {
  const { ask, as, guest } = await paidSail();
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  // Without an owner, a phone or a WhatsApp number there is nobody to whom a share could be sent.
  const nobody = businesses.find(one => !one.owners.length && !one.phone && !one.whatsapp)!;
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Manda sandbank sail' })).body;
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone, ref: nobody.slug };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  // The booking itself goes through; the sender is dropped from it, so no share can arise later.
  expect(orders.find(one => one.code === code)).not.toHaveProperty('ref');
  const { status } = await as('POST api/admin/payouts/confirm', { to: `business ${nobody.id}` });
  expect(status).toBe(409);
});
