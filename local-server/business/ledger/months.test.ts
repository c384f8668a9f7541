/*
 * Checks in which month money and bookings are counted, by moving the town's clock with test/wait
 * and reading the same booking from several places. The ledger of the business, the report of the
 * team, the earnings of a person and the exported table have to agree. What is counted belongs to
 * the day on which it is had, and a later refund to the day on which it is made. The order of the
 * waits matters, since each reading shows the state at that moment.
 */
import { expect, test } from 'vitest';
import type { Ledger } from '../../../src/business/types';
import type { Earnings } from '../../../src/hire/work/shift-types';
import type { OrderAnswer } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { FunderReport, PayoutDue } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const DAY = 86_400_000;
/**
 * Days count from the day on which the test runs: test/wait moves the town and not this clock. So
 * monthIn(40) names the same month before and after the waits.
 */
const monthIn = (days: number): string => townDay(days).slice(0, 7);

test('a sail counts in the month in which it sails, on every paper, and a later refund in its own', async () => {
  const { ask, base, signIn } = freshTown('months');
  const [guest, owner, admin] = await Promise.all(
    ['guest', 'captain', 'admin'].map(one => signIn(`${one}@zandrel.example`)),
  );
  // Without the orders the town came with, the months start empty and can be compared as a whole.
  await ask('POST test/town', { orders: [], playing: { mode: 'mock' } });
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body;
  const wish = { item_id: id, qty: 2, date_for: townDay(40), pay_now: true, phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const months = async () => (await ask<Ledger>('GET api/provider/ledger', undefined, owner)).body.months;
  // The booking is paid already, but its guest has not sailed yet, so no month has it.
  expect(await months()).toEqual([]);

  await ask('POST test/wait', { ms: 41 * DAY });
  // Two places come to 5,000; the town's tenth is 500, and 4,500 is for the business.
  const sailed = { month: monthIn(40), app: 5000, cash: 0, fee: 500, yours: 4500 };
  expect(await months()).toEqual([sailed]);
  const report = `GET api/team/report?month=${monthIn(40)}`;
  const reported = async () => (await ask<FunderReport>(report, undefined, admin)).body;
  const { boat_trips, bookings, booking_value, local_income } = await reported();
  // The trips are counted with what the business gets, and the booking value with what the guest
  // paid.
  expect({ boat_trips, bookings, booking_value }).toEqual({
    boat_trips: { n: 1, kes: 4500 },
    bookings: 1,
    booking_value: 5000,
  });
  // Details have to be confirmed before the run, or the money would stay where it is and the
  // refund below would not follow a payout.
  for (const { to, mark } of (await ask<PayoutDue[]>('GET api/admin/payouts/due', undefined, admin)).body)
    await ask('POST api/admin/payouts/confirm', { to, mark }, admin);
  await ask('POST api/admin/payouts/run', {}, admin);

  // This is day 76, which is 36 days after the sail and therefore in a later month, whatever day
  // the test runs on.
  await ask('POST test/wait', { ms: 35 * DAY });
  const held = { on: true, reason: 'The guest has complained' };
  await ask(`POST api/team/orders/${code}/hold`, held, admin);
  // Holding a booking changes no month: it was had, and that stays counted.
  expect(await months()).toEqual([sailed]);
  await ask(`POST api/team/orders/${code}/refund`, { amount: 700, reason: 'No cushions' }, admin);
  // The town gives its tenth of the refund back too, so 70 of the 700 is taken off the fee and 630
  // off the business.
  const refunded = { month: monthIn(76), app: -700, cash: 0, fee: -70, yours: -630 };
  expect(await months()).toEqual([refunded, sailed]);
  // Compared with the values read before the refund: the report of a month that is over stays as
  // it was.
  expect(await reported()).toMatchObject({ boat_trips, bookings, booking_value, local_income });
  const own = (await ask<Earnings>('GET api/me/work/earnings', undefined, owner)).body;
  expect(own.months).toEqual({ [monthIn(76)]: -630, [monthIn(40)]: 4500 });

  // Fetched directly because the answer is a table in plain text. The days from 35 to 80 take in
  // both the sail and the refund.
  const table = await fetch(`${base}/api/provider/export/bookings?from=${townDay(35)}&to=${townDay(80)}`, {
    headers: owner,
  });
  // Cutting at every comma keeps the column numbers right as long as no field before them holds a
  // comma.
  const rows = (await table.text()).split('\r\n').map(row => row.split(','));
  // What was paid, what the business gets, when that was earned, and what was sent.
  expect(rows.slice(1, -1).map(row => [7, 8, 11, 12].map(at => row[at]))).toEqual([
    ['5000', '4500', townDay(40), '0'],
    ['-700', '-630', townDay(76), '0'],
    ['0', '0', '', '4500'],
  ]);
});

test('a month counts what guests have had, and its money comes once the business has said so', async () => {
  const { ask, signIn } = freshTown('months');
  const [guest, owner] = await Promise.all(['guest', 'captain'].map(one => signIn(`${one}@zandrel.example`)));
  await ask('POST test/town', { orders: [], playing: { mode: 'mock', host: 'silent' } });
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body;
  const wish = { item_id: id, qty: 2, date_for: townDay(2), pay_now: true, phone: '0712345678' };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const books = async () => (await ask<Ledger>('GET api/provider/ledger', undefined, owner)).body;

  await ask('POST test/wait', { ms: 45 * DAY });
  const months = [{ month: monthIn(2), app: 5000, cash: 0, fee: 500, yours: 4500 }];
  // The month counts the sail although all its money is still held, since the business has not
  // said that the guest came.
  expect(await books()).toMatchObject({ months, balance: 4500, held: 4500 });
  // Confirming frees the 4,500: held falls to 0, while the months and the balance stay the same.
  await ask(`POST api/orders/${code}/status`, { status: 'confirmed' }, owner);
  expect(await books()).toMatchObject({ months, balance: 4500, held: 0 });
});

test('somebody who is hired ahead counts once they have come', async () => {
  const { ask, signIn } = freshTown('months');
  const admin = await signIn('admin@zandrel.example');
  const { hires, hire_workers, people } = (await ask<Town>('GET test/town?hires&hire_workers&people')).body;
  const account = people.find(({ email }) => email === 'admin@zandrel.example')!.id;
  // Made today for a day 40 days ahead, so that the month of hiring and the month of the work
  // differ.
  const hired = {
    ...hires![0]!,
    reply: null,
    est_kes: 900,
    status: 'confirmed',
    date_from: townDay(40),
    days: 1,
    made: Date.now(),
  };
  // Ties the hired worker to the admin's account and takes the account off the others, so that the
  // earnings read below come from this one hire.
  const workers = hire_workers!.map(one => ({
    ...one,
    account: one.id === hired.worker ? account : undefined,
  }));
  await ask('POST test/town', { hires: [hired], hire_workers: workers });
  const earned = async () => (await ask<Earnings>('GET api/me/work/earnings', undefined, admin)).body.entries;
  const counted = async (days: number) =>
    (await ask<FunderReport>(`GET api/team/report?month=${monthIn(days)}`, undefined, admin)).body.hires.n;
  expect([await counted(0), await counted(40), await earned()]).toEqual([0, 0, []]);
  await ask('POST test/wait', { ms: 42 * DAY });
  // The hire counts in the month of its day, and the month in which it was made stays at 0.
  expect([await counted(0), await counted(40)]).toEqual([0, 1]);
  expect(await earned()).toEqual([{ day: townDay(40), what: expect.any(String), amount: 900 }]);
});
