/*
 * Tests the office's reports through the routes, from refunds and payouts to mismatched money,
 * refused adverts and reports from people. Every test calls office for a fresh town filled with a
 * past, signs in an admin and a guest, and then compares figures before and after an action.
 * Several expected values, such as 3500, come from that prepared town, so changing its data can
 * break tests here.
 */
import { expect, test } from 'vitest';
import type { Ledger } from '../../../src/business/types';
import type { Order } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type {
  FieldReport,
  FunderReport,
  MoneyMatching,
  OrderCase,
  PayoutDue,
  TownToday,
  WaitingPromo,
} from '../../../src/staff/reports/types';
import type { Entry } from '../../business/ledger/entries';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const SELLER = 'sandbank-sails';

async function office() {
  const { ask, signIn } = freshTown('past');
  const [admin, guest] = [await signIn('admin@zandrel.example'), await signIn('guest@zandrel.example')];
  // Reads as the admin; extra headers are laid over the admin's own.
  const read = async <T>(path: string, more = {}) =>
    (await ask<T>(`GET api/${path}`, undefined, { ...admin, ...more })).body;
  // The tests on refunds and payouts need a booking whose payout is held, and the prepared town
  // must contain at least one.
  const { held } = await read<TownToday>('team/today');
  const { code } = held![0]!;
  return {
    ask,
    admin,
    guest,
    read,
    code,
    // The current month, since a refund made during the test counts in the month in which it goes
    // back.
    report: () => read<FunderReport>(`team/report?month=${townDay().slice(0, 7)}`),
    ledger: () => read<Ledger>('provider/ledger', { 'X-QZ-As': SELLER }),
    // The list of dues leaves out those with nothing to get, so a missing row means 0.
    due: async () =>
      (await read<PayoutDue[]>('admin/payouts/due')).find(({ name }) => name === 'Sandbank Sails')?.due ?? 0,
  };
}

test('what goes back to a guest is taken from the share of the business and from the report, and never exceeds the price', async () => {
  const { ask, admin, guest, read, code, report, ledger } = await office();
  const { order } = await read<OrderCase>(`team/orders/${code}/case`);
  const before = { report: await report(), ledger: await ledger() };
  // Takes unknown so that a test can also send an amount that is no number.
  const refund = async (amount: unknown) =>
    (await ask(`POST api/team/orders/${code}/refund`, { amount, reason: 'Late' }, admin)).status;
  // The order matters: the first two attempts must fail without using up any of the price. After
  // 5000 has gone back, amount - 5000 is left, so amount - 4999 is one too many.
  expect(await refund(order.amount + 1)).toBe(409);
  expect(await refund('')).toBe(400);
  expect(await refund(5000)).toBe(200);
  expect(await refund(order.amount - 4999)).toBe(409);

  // The guest still sees the full price, with the refund beside it and not subtracted.
  const seen = await ask<Order>(`GET api/orders/${code}`, undefined, guest);
  expect(seen.body).toMatchObject({ amount: order.amount, refunded: 5000 });
  expect((await read<OrderCase>(`team/orders/${code}/case`)).refunds).toEqual([
    { amount: 5000, reason: 'Late', by_name: 'Athman Lali' },
  ]);
  const after = { report: await report(), ledger: await ledger() };
  // The whole 5000 leaves the booking value, but the business loses 4500: its nine tenths, as the
  // fee on that part goes back too.
  expect(before.report.booking_value - after.report.booking_value).toBe(5000);
  expect(before.report.local_income - after.report.local_income).toBe(4500);
  expect(before.ledger.earned - after.ledger.earned).toBe(4500);
});

test('a run leaves out what is held and whose details nobody checked, and pays each business once', async () => {
  const { ask, admin, read, code, ledger, due } = await office();
  // Measured while the booking is still held, so that the difference after its release is this
  // booking's share alone.
  const free = await due();
  await ask(`POST api/team/orders/${code}/hold`, { on: false, reason: 'Being checked' }, admin);
  const { order } = await read<OrderCase>(`team/orders/${code}/case`);
  expect((await due()) - free).toBe(order.amount * 0.9);

  const run = (key: string) =>
    ask<{ sent: number }>('POST api/admin/payouts/run', {}, { ...admin, 'Idempotency-Key': key });
  // The same key must give the same answer again without a second payout. A new key starts a real
  // run, which finds nothing left to send.
  const first = await run('one');
  expect(await run('one')).toEqual(first);
  expect((await run('two')).body).toEqual({ sent: 0, kes: 0 });
  const { balance, held } = await ledger();
  // What remains in the seller's balance is exactly what is held.
  expect(balance).toBe(held);
  const left = await read<PayoutDue[]>('admin/payouts/due');
  // Without this check an empty list would satisfy the next line and prove nothing about
  // unconfirmed payees.
  expect(left.length).toBeGreaterThan(0);
  expect(left.filter(({ verified }) => verified)).toEqual([]);
});

test('the office finds the money without a booking, the booking without a receipt and the payout that failed', async () => {
  const { read } = await office();
  // toMatchObject wants arrays of equal length, so each of these lists must hold exactly one
  // entry; fields not named here are left open.
  expect(await read<MoneyMatching>('team/reconcile')).toMatchObject({
    money_not_matched: [{ amount: 3500, status: 'no such booking' }],
    paid_no_receipt: [{ mpesa_receipt: null }],
    payouts_failed: [{ name: 'Makaa Seafood Grill' }],
  });
});

test('a paid advert that is refused gives its money back; an unpaid one waits', async () => {
  const { ask, admin, read } = await office();
  // Relies on the paid advert coming first in the prepared town.
  const [paid, unpaid] = await read<WaitingPromo[]>('team/promos/pending');
  const before = (await read<TownToday>('team/today')).refunds_week;
  const WHY = 'The photo shows another boat';
  const { businesses, people } = (
    await ask<Pick<Town, 'businesses' | 'people'>>('GET test/town?businesses&people')
  ).body;
  const { id } = people.find(({ email }) => email === 'admin@zandrel.example')!;
  // Makes the admin the sole owner of every business, so the note about the refusal reaches an
  // account whose notes this test can read.
  await ask('POST test/town', { businesses: businesses.map(one => ({ ...one, owners: [id] })) });
  const decide = async (promo = paid!) =>
    (await ask(`POST api/team/promos/${promo.id}/approve`, { reject: true, reason: WHY }, admin)).status;
  // The calls run one after another: the unpaid advert is turned down, the paid one is refused,
  // and a repeat finds it already answered.
  expect([await decide(unpaid), await decide(), await decide()]).toEqual([409, 200, 409]);
  expect((await read<TownToday>('team/today')).refunds_week - before).toBe(5000);
  const { body: books } = await ask<Entry[]>('GET test/ledger');
  // The ledger keeps the sale and sets the same sum against it, so the entry stays visible.
  expect(books.filter(({ what }) => what === 'advert')).toMatchObject([{ paid: 5000, back: 5000 }]);
  const notes = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, admin)).body.notes;
  expect(notes.map(({ body }) => body).join(), 'its business reads why').toContain(WHY);
});

test('all that people report is one list with what it is about, counted for the office; the safety desk comes first', async () => {
  const { ask, guest, admin, read } = await office();
  const reports = async () =>
    (await read<TownToday>('team/today')).waits!.filter(
      ({ desk }) => desk === 'reports' || desk === 'safety',
    );
  // The prepared town may have reports of its own, hence the comparison with a count taken
  // beforehand.
  const before = (await reports()).length;
  const post = { body: 'Free gold', sec: 'ask', area: '', media: [], tags: [], catch: null };
  expect((await ask('POST api/community', post, guest)).status).toBe(200);
  const { items, posts } = (await ask<Pick<Town, 'items' | 'posts'>>('GET test/town?items&posts')).body;
  const { body: review } = await ask<{ id: number }>(
    'POST api/said',
    { k: `item:${items[0]!.id}`, body: 'A bad word' },
    guest,
  );
  const [parcel] = await read<{ id: number; title: string }[]>('parcels');
  const [door] = await read<{ id: number; who: string }[]>('doors');
  // The order of filing is part of the test: the list shows the newest first, except that safety,
  // filed first here, must still come out on top. Entries without a third element are sent without
  // signing in.
  const asked: [path: string, body?: object, as?: typeof guest][] = [
    [
      'report',
      { kind: 'safety', reason: 'A man in the boat', contact: '0700 000 001', lat: -2.28, lng: 40.9 },
    ],
    ['report', { kind: 'post', target_id: posts!.at(-1)!.id, reason: 'A swindle' }, guest],
    ['report', { kind: 'item', id: items[0]!.id }],
    ['report', { kind: 'parcel', target_id: parcel!.id }],
    [`comments/${review.id}/report`],
    [`doors/${door!.id}/report`, {}, guest],
  ];
  for (const [path, body = {}, as] of asked)
    expect((await ask(`POST api/${path}`, body, as)).status).toBe(200);

  const list = await read<FieldReport[]>('team/field-reports');
  // Apart from the safety report the order is reversed. The one about the post gave no contact, so
  // a phone number or mail address has to come from the guest's account.
  expect(list.slice(0, 6)).toMatchObject([
    {
      kind: 'safety',
      note: 'A man in the boat',
      contact: '0700 000 001',
      by_name: '',
      lat: -2.28,
      lng: 40.9,
    },
    { kind: 'doors', about: expect.stringContaining(door!.who) },
    { kind: 'comment', about: expect.stringContaining('A bad word'), link: `?item=${items[0]!.id}` },
    { kind: 'parcel', about: parcel!.title, link: `?land=${parcel!.id}` },
    { kind: 'item', about: items[0]!.title },
    { kind: 'post', about: 'Free gold', note: 'A swindle', contact: expect.stringMatching(/\d|@/) },
  ]);
  expect((await reports()).length - before).toBe(6);
  // The number typed with a leading 0 and spaces arrives in international form.
  expect(await reports()).toContainEqual(
    expect.objectContaining({ what: 'A man in the boat', phone: '+254700000001' }),
  );
  // Once the safety report is done it gives up the top place to the newest of the others.
  await ask(`PATCH api/team/field-reports/${list[0]!.id}`, { status: 'done' }, admin);
  expect((await read<FieldReport[]>('team/field-reports'))[0]!.kind).toBe('doors');
});
