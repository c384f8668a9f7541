/*
 * Runs whole requests against a fresh town and checks what an owner reads about bookings, days,
 * plans and money. Most tests sign in an owner and a guest, let the guest change something, then
 * read the owner's pages. Time is moved on with `test/wait`, and records are set directly with
 * `test/town`, which takes complete lists, so a test that changes one record sends its neighbours
 * along. The table tests call `csvOf` alone and need no town.
 */
import { expect, test } from 'vitest';
import type { MyBoats } from '../../../src/boats/captains/types';
import type { Sail } from '../../../src/boats/sails/types';
import type { BusinessWeek, DaySheet } from '../../../src/business/owner/types';
import type { BusinessOrder, Ledger, OwnItem, ProviderMonth } from '../../../src/business/types';
import type { Order } from '../../../src/market/types';
import type { MorningSummary, QuietDays, ServerNote } from '../../../src/me/types';
import { nice, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { csvOf } from './csv';

// The order matters: the guest books under the first rule, and the owner changes the policy
// afterwards. The booking must answer with the old rule, so the rule has to be kept on the order
// and not looked up when it is read.
test('a booking keeps the rule that its guest has read, and its day cannot be closed', async () => {
  const { ask, signIn } = freshTown();
  const [owner, guest] = [await signIn('captain@zandrel.example'), await signIn('guest@zandrel.example')];
  const { body: items } = await ask<OwnItem[]>('GET api/provider/items', undefined, owner);
  const { id } = items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  const date = townDay(20);
  const { body } = await ask<{ order: Order }>(
    'POST api/orders',
    { item_id: id, qty: 2, date_for: date },
    guest,
  );
  await ask('POST api/provider/cancel-policy', { policy: 'none' }, owner);
  const kept = await ask<Order>(`GET api/orders/${body.order.code}`, undefined, guest);
  expect(kept.body.cancel_rule).toBe('free24');
  // The booking made above stands on this date, so closing it meets the check against booked days
  // and is refused with 409.
  const shut = await ask(`POST api/provider/items/${id}/days`, { date, closed: true }, owner);
  expect(shut.status).toBe(409);
});

test('what a shop sells counts on the day it is bought, and nobody has to book its days', async () => {
  const { ask, signIn } = freshTown('shop');
  const [owner, guest] = [await signIn('shop@zandrel.example'), await signIn('guest@zandrel.example')];
  const { body: items } = await ask<OwnItem[]>('GET api/provider/items', undefined, owner);
  await ask('POST api/orders', { item_id: items[0]!.id, qty: 1, pay_now: true, phone: '0700000001' }, guest);
  // The purchase is paid through a phone prompt, so a minute has to pass before the sale can
  // count.
  await ask('POST test/wait', { ms: 60_000 });
  const { body: week } = await ask<BusinessWeek>('GET api/provider/week', undefined, owner);
  // `busy_days` is indexed by weekday, and today's place must hold exactly the one sale.
  expect(week.busy_days[weekdayOf(townDay())]).toBe(1);
  expect((await ask('GET api/me/quiet', undefined, owner)).body).toEqual({ ideas: [] });
});

test('a day holds all that is promised: bookings, and the guests of a sail with their numbers', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'silent' } });
  const [captain, guest] = [await signIn('captain@zandrel.example'), await signIn('guest@zandrel.example')];
  const day = townDay(3);
  // The sail is proposed by the guest, taken by the captain and then paid for. The three steps
  // need this order, because seats are sold on a sail that has its captain.
  const wish = { kind: 'sunset', day, at: '16:15', jetty: 'Shela jetty', mode: 'shared', my_seats: 1 };
  const { token } = (await ask<Sail>('POST api/sails', wish, guest)).body;
  await ask(`POST api/sails/${token}/take`, {}, captain);
  await ask('POST api/sails/pay', { lines: [{ token, seats: 3, care: 1 }], phone: '0712 345 678' }, guest);

  const { list } = (await ask<DaySheet>(`GET api/provider/today?date=${day}`, undefined, captain)).body;
  const seats = list.find(({ client }) => client.name === 'Amina Yusuf');
  // The phone expected here is not the one typed in for the payment: the captain gets a different
  // number to reach the guest on.
  expect(seats).toMatchObject({
    time: '16:15',
    qty: 4,
    client: { phone: '254700000001' },
    // It can be opened from the day.
    apart: ['sail', token],
  });
  // The day before must be free of this guest, which shows that the sheet goes by the day of the
  // sail and not by the day of payment.
  const other = await ask<DaySheet>(`GET api/provider/today?date=${townDay(2)}`, undefined, captain);
  expect(other.body.list.map(({ client }) => client.name)).not.toContain('Amina Yusuf');
  // The month counts them, and nobody is told to lower prices on that day.
  const month = await ask<ProviderMonth>(
    `GET api/provider/calendar?month=${day.slice(0, 7)}`,
    undefined,
    captain,
  );
  expect(month.body.orders).toContainEqual({ date_for: day });
  const { ideas } = (await ask<QuietDays>('GET api/me/quiet', undefined, captain)).body;
  // The ideas are searched as one text, so the day is found wherever in an idea it might be named.
  expect(JSON.stringify(ideas)).not.toContain(nice(day));
  // The message in the morning of that day has them, too.
  await ask('POST test/wait', { ms: 3 * 86_400_000 });
  // The sail was set three days ahead, so after a wait of three days this morning's message is the
  // one for its day.
  const { preview } = (await ask<MorningSummary>('GET api/provider/morning', undefined, captain)).body;
  expect(preview).toMatch(/16:15 · 4 × Sunset .* · Amina Yusuf/);
});

test('a host reads who leaves, who comes and when they land by now, and who stays', async () => {
  const { ask, signIn } = freshTown('host');
  const [host, guest, agent] = [
    await signIn('host@zandrel.example'),
    await signIn('tom.keller@zandrel.example'),
    await signIn('agent@zandrel.example'),
  ];
  const flight = { airline: 'Jambojet', flight: 'JM 8150' };
  // The guest lands at 17:40 and the team notes a delay of 50 minutes for the same airline and
  // flight on the same day. That makes the 18:30 expected below; without a matching flight the
  // note could not reach this trip.
  const trip = { arrive: townDay(), leave: townDay(3), people: 2, land: '17:40', ...flight };
  await ask('POST api/me/trip', { trip }, guest);
  await ask('POST api/team/flights/notes', { day: townDay(), delay: 50, ...flight }, agent);
  const { list } = (await ask<DaySheet>('GET api/provider/today', undefined, host)).body;
  const stays = list.filter(({ stay }) => stay);
  expect(stays.map(({ client, stay, lands }) => [client.name, stay!.does, lands])).toEqual([
    ['Lena Hoffmann', 'leaves', undefined],
    ['Tom Keller', 'arrives', '18:30'],
    ['Otieno Odhiambo', 'stays', undefined],
  ]);
  // Only whose last day it is can have had their stay.
  const ended = stays.map(({ code }) => ask(`POST api/orders/${code}/status`, { status: 'completed' }, host));
  // `Promise.all` keeps the order of the stays, so the answers line up with the names above: the
  // guest who leaves today can be completed, the one who arrives and the one who stays cannot.
  expect((await Promise.all(ended)).map(({ status }) => status < 300)).toEqual([true, false, false]);
  const { ideas } = (await ask<QuietDays>('GET api/me/quiet', undefined, host)).body;
  expect(ideas.map(({ idea }) => idea)).toEqual([expect.stringContaining(`${nice(townDay(3))} – `)]);
});

test('a new town has a request that its host can answer', async () => {
  const { ask, signIn } = freshTown('host');
  const host = await signIn('host@zandrel.example');
  await ask('POST test/wait', { ms: 60_000 });
  const { body } = await ask<BusinessOrder[]>('GET api/provider/orders', undefined, host);
  expect(body.map(({ status }) => status)).toContain('requested');
});

// A spreadsheet may read a cell that begins with =, +, @ or - as a formula, so such text gets an
// apostrophe in front. The number -5 in the second column stays as it is, because it is a number
// and not text. A comma or a quote puts the cell in quotes, with inner quotes doubled.
test.each([
  ['=1+1', `'=1+1`],
  ['+254 700', `'+254 700`],
  ['@home', `'@home`],
  ['-5 each', `'-5 each`],
  ['two, "large"', '"two, ""large"""'],
])('in a table %s stands as %s', (text, cell) =>
  expect(csvOf(['What', 'KES'], [[text, -5]])).toBe(`\uFEFFWhat,KES\r\n${cell},-5\r\n`),
);

// What has to be quoted depends on the separator in use: with semicolons, the semicolon in the
// text needs quotes. The mark at the start of the file tells spreadsheets that the text is UTF-8.
test('an Italian spreadsheet finds its semicolons', () =>
  expect(csvOf(['What', 'KES'], [['one; two', 5]], ';')).toBe('\uFEFFWhat;KES\r\n"one; two";5\r\n'));

// A month counts 30 days. Featured runs first; buying premium for 12 months starts 360 days from
// today and sets the 30 unused featured days aside, and the third purchase adds 30 more, which
// makes 60.
test('another plan never costs the days that are paid: the better one runs first', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { mode: 'mock' } });
  const owner = await signIn('captain@zandrel.example');
  const buy = (tier: string, months: number) => ask('POST api/provider/tier', { tier, months }, owner);
  const now = async () => (await ask<BusinessWeek>('GET api/provider/week', undefined, owner)).body.tier;
  await buy('featured', 1);
  await buy('premium', 12);
  await buy('featured', 1);
  expect(await now()).toEqual({ tier: 'premium', until: townDay(360) });
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  const [own, ...others] = businesses;
  // Premium is made to have ended yesterday. The 60 days set aside are counted from that last day,
  // so featured runs until day 59 from today.
  await ask('POST test/town', { businesses: [{ ...own, plan_until: townDay(-1) }, ...others] });
  expect(await now()).toEqual({ tier: 'featured', until: townDay(59) });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, owner)).body;
  expect(notes[0]).toMatchObject({
    title: 'Your Premium plan has ended',
    body: expect.stringContaining('Featured'),
  });
  // `own` was read before the plan was moved on, so this puts its old end date back as well as
  // suspending the business. What is tested is the refusal of a new purchase.
  await ask('POST test/town', { businesses: [{ ...own, status: 'suspended' }, ...others] });
  expect((await buy('premium', 1)).status).toBe(409);
});

test('a captain reads the same balance on the water and in the books, and the table has what a cancelled booking left', async () => {
  const { ask, base, signIn } = freshTown();
  const owner = await signIn('captain@zandrel.example');
  const { businesses, orders } = (await ask<Town>('GET test/town?businesses&orders')).body;
  const own = businesses.find(({ slug }) => slug === 'salim-and-brothers')!;
  const { code } = orders.find(({ business, status }) => business === own.id && status === 'confirmed')!;
  // One confirmed booking becomes a cancelled one of which 1000 was kept. The whole list goes
  // back, because `orders` is replaced as a whole.
  const off = orders.map(one => (one.code === code ? { ...one, status: 'cancelled', kept: 1000 } : one));
  await ask('POST test/town', { orders: off });
  const { balance } = (await ask<Ledger>('GET api/provider/ledger', undefined, owner)).body;
  // Without this check the two balances could agree simply by both being zero.
  expect(balance).toBeGreaterThan(0);
  expect((await ask<MyBoats>('GET api/boats/mine', undefined, owner)).body.balance).toBe(balance);
  const table = await fetch(`${base}/api/provider/export/bookings`, { headers: owner });
  const row = (await table.text()).split('\r\n').find(line => line.startsWith(code));
  // The 1000 after the status is the part that was kept, not the full price of the booking.
  expect(row).toMatch(/,cancelled,1000,900,0,,[\d-]+,0$/);
});
