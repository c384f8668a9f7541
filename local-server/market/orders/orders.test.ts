/*
 * Plays orders through the server's own roads: asking, paying, moving, calling off and getting
 * money back, with what the other side reads afterwards. `market` opens a fresh town per call,
 * signs four people in and hands out helpers that are bound to it, so tests share constants but no
 * orders. The usual path is to change an item by its title, order it by the same title, let time
 * pass in beats and read the order again. Where a state cannot be reached by a road, a test reads
 * the town's lists, alters them and posts them back.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder } from '../../../src/business/types';
import type { Quote } from '../../../src/market/delivery/types';
import type { GiftAnswer, Voucher } from '../../../src/market/gifts/types';
import type { Order, OrderAnswer, Payment, PaymentState } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * The step in which tests let time go by. Halves are used as well, to stop shortly before
 * something is due.
 */
const BEAT = 4000;
/**
 * After this time an unpaid order no longer keeps its place. In beats it is 1,800,000 / 4000 =
 * 450.
 */
const HOLD = 30 * 60_000;
/**
 * Nine days ahead, so no start on that day is over at whatever hour the tests run.
 */
const SOON = townDay(9);

/** A town whose guest and captain are signed in, where time goes by when it is told to. */
async function market(playing: object = { host: 'silent' }) {
  const { ask, signIn } = freshTown('market');
  // What is passed replaces the default as a whole: a test that names only `mode` has no silent
  // host unless it says so again.
  await ask('POST test/town', { playing });
  const who = {
    guest: await signIn('guest@zandrel.example'),
    other: await signIn('field@zandrel.example'),
    captain: await signIn('captain@zandrel.example'),
    agent: await signIn('agent@zandrel.example'),
  };
  // The person is chosen first and the type of the answer at each call, so one bound function such
  // as `guest` serves roads with different answers.
  const as =
    (name: keyof typeof who) =>
    <T>(road: string, body?: object) =>
      ask<T>(road, body, who[name]);
  // A change stays with the title: `order` posts the title alone afterwards and still gets the
  // price, stock or unit that was set here. So a change has to come before the order that is to
  // feel it.
  const item = async (title: string, change: object = {}): Promise<number> =>
    (await ask<{ id: number }>('POST test/item', { title, ...change })).body.id;
  return {
    ask,
    as,
    guest: as('guest'),
    item,
    wait: (beats: number) => ask('POST test/wait', { ms: beats * BEAT }),
    // The wish is spread last and so wins over the one piece on `SOON`. A refusal has no `order`
    // in it and comes back as its bare body, which is why tests can look for `error` in what is
    // typed as an order.
    async order(title: string, wish: object = {}, name: keyof typeof who = 'guest'): Promise<Order> {
      const asked = { item_id: await item(title), qty: 1, date_for: SOON, ...wish };
      const { body } = await as(name)<OrderAnswer>('POST api/orders', asked);
      return body.order ?? body;
    },
  };
}

const SAIL = 'Sunset dhow sail from Shela';
const ROOM = 'Hammock on the roof';
const BOAT = 'Airport boat to Shela';
const phone = '0712 345 678';

// The columns are the prompt, the beats, the order's state and the payment's state. The two `late`
// rows belong together: after two beats the payment has failed, after four the money has come and
// both are paid after all. `twice` must still read as paid once the second word has had time to
// arrive.
test.each([
  ['paid', 1, 'paid', 'paid'],
  ['twice', 3, 'paid', 'paid'],
  ['failed', 1, 'failed', 'failed'],
  ['cancelled', 1, 'failed', 'failed'],
  ['silent', 2, 'awaiting_payment', 'waiting'],
  ['silent', 3, 'failed', 'failed'],
  ['late', 2, 'failed', 'failed'],
  ['late', 4, 'paid', 'paid'],
])(
  'a prompt that is %s leaves after %i beats an order that is %s, also over a restart',
  async (prompt, beats, order, payment) => {
    // `...town` keeps `order` and `wait` together, while `ask` and `guest` are taken out because
    // they are called most.
    const { ask, guest, ...town } = await market({ prompt, host: 'silent' });
    const { code } = await town.order(SAIL);
    const started = await guest<Payment>(`POST api/orders/${code}/pay`, { phone });
    // A mock payment would never go through the prompt, and the rows above would prove nothing.
    expect(started.body.mode).not.toBe('mock');
    // The restart falls half a beat before the moment that is checked. What is still due then has
    // to be found again from what the town has kept; a timer in memory alone would be lost.
    await town.wait(beats - 0.5);
    await ask('POST test/restart');
    await town.wait(0.5);
    expect((await guest<Order>(`GET api/orders/${code}`)).body.status).toBe(order);
    expect((await guest<PaymentState>(`GET api/payments/${started.body.code}`)).body.status).toBe(payment);
  },
);

test('who has a boat and wants it once more for another hour hears when it is out, not that they have it already', async () => {
  const town = await market();
  await town.item(BOAT, { unit: 'boat' });
  const at = (time: string) => town.order(BOAT, { time, facts: { time } });
  expect(await at('12:00')).toMatchObject({ status: 'awaiting_payment' });
  // Half an hour later is not the same booking, but the boat is still out from 12:00. Only the
  // very same time gets the other answer, and 15:30 is free again.
  expect(await at('12:30')).toMatchObject({ error: expect.stringContaining('12:30 is already booked') });
  expect(await at('12:00')).toMatchObject({ error: expect.stringContaining('You have booked this already') });
  expect(await at('15:30')).toMatchObject({ status: 'awaiting_payment' });
});

type Market = Awaited<ReturnType<typeof market>>;
/**
 * Names neither `prompt` nor `hold`, unlike the town in which the test of late money begins.
 */
const USUAL = { playing: { host: 'silent' } };

async function payByCard({ ask, guest }: Market, code: string): Promise<void> {
  await ask('POST test/town', USUAL);
  const { redirect_url } = (await guest<Payment>(`POST api/orders/${code}/card`, {})).body;
  // `fetch` follows redirects, so `back.url` is the address at which the guest ends up after
  // paying, and its query has to name the order.
  const back = await fetch(redirect_url!, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) });
  expect(new URL(back.url).search).toBe(`?order=${code}`);
}

// The last column is what happens between the failed prompt and its late money. Only the card
// leaves the order paid, since it has been paid for once already; in the other rows it stays
// cancelled.
test.each<[string, string, string, (town: Market, code: string) => Promise<unknown>]>([
  [
    'cancelled',
    'cancelled',
    'after this was cancelled',
    ({ guest }, code) => guest(`POST api/orders/${code}/status`, { status: 'cancelled' }),
  ],
  ['paid by card', 'paid', 'was paid twice', payByCard],
  ['booked anew', 'cancelled', 'after you had booked again', ({ order }) => order(ROOM)],
  [
    'left without its place',
    'cancelled',
    'when the last place was gone',
    async ({ ask, order }) => {
      await ask('POST test/town', USUAL);
      expect((await order(ROOM, {}, 'other')).status).toBe('awaiting_payment');
    },
  ],
])(
  'money that comes late for an order that was %s meanwhile goes back',
  async (_, status, message, meanwhile) => {
    // With a hold of 0 the unpaid order does not keep its night, so another guest can book the
    // same room in the last row.
    const town = await market({ prompt: 'late', host: 'silent', hold: 0 });
    const { code } = await town.order(ROOM);
    await town.guest(`POST api/orders/${code}/pay`, { phone });
    // A late prompt has failed after two beats and brings its money by the fourth, so `meanwhile`
    // runs just between the two.
    await town.wait(2);
    await meanwhile(town, code);
    await town.wait(2);
    const { body } = await town.guest<Order>(`GET api/orders/${code}`);
    expect(body).toMatchObject({ status, message: expect.stringContaining(message) });
  },
);

test('an order has one open payment: the same number gets it again, another way closes it', async () => {
  const { guest, ...town } = await market();
  const { code } = await town.order(SAIL);
  // Gives only the payment's code: equal codes mean that the open payment was handed out again,
  // different ones that a new one was begun.
  const pay = async (road: string, body: object) =>
    (await guest<Payment>(`POST api/${road}`, body)).body.code;
  const first = await pay(`orders/${code}/pay`, { phone });
  // This is the number of `phone` in its international form. Numbers have to be compared by what
  // they dial, not as they were typed, or the guest would get a second prompt.
  expect(await pay(`orders/${code}/pay`, { phone: '+254712345678' })).toBe(first);
  expect(await pay('cart/pay', { codes: [code], phone })).toBe(first);

  const card = await pay(`orders/${code}/card`, {});
  expect((await guest<PaymentState>(`GET api/payments/${first}`)).body.status).toBe('failed');
  // One beat is enough for an open prompt to be paid. The order still waits, so the payment that
  // the card has closed no longer settles it.
  await town.wait(1);
  expect((await guest<Order>(`GET api/orders/${code}`)).body.status).toBe('awaiting_payment');
  const second = await pay('cart/pay', { codes: [code], phone: '0722 000 000' });
  // Going back to a telephone after the card begins a third payment; the closed first one is not
  // opened again.
  expect(new Set([first, card, second]).size).toBe(3);
});

test('one payment takes the caller’s own unpaid orders, each once, at the server’s amounts', async () => {
  const { guest, ...town } = await market();
  const [sail, kikoi] = [
    await town.order(SAIL, { qty: 2 }),
    await town.order('Palm-leaf basket', { qty: 3 }),
  ];
  const other = await town.order(SAIL, {}, 'other');
  const pay = (codes: string[]) => guest<Payment>('POST api/cart/pay', { codes, phone });
  // One code of somebody else refuses the whole payment, and with the answer for an order that
  // does not exist.
  expect((await pay([sail.code, other.code])).status).toBe(404);
  // The sail is named twice and counted once: 2 × 2500 + 3 × 1100 = 8300. The request carries no
  // amounts at all.
  expect((await pay([sail.code, sail.code, kikoi.code])).body.total).toBe(2 * 2500 + 3 * 1100);
  await town.wait(1);
  // Both orders were paid by the beat before, so there is nothing left to pay for this one.
  expect((await pay([kikoi.code])).status).toBe(409);
  expect((await guest<Order[]>('GET api/orders')).body.map(({ status }) => status)).toEqual(['paid', 'paid']);
});

// For the sail each person counts, 3 × 2500 = 7500. For the room the nights count and the people
// do not, 2 × 1200 = 2400, until its unit is the person: 2 × 2 × 1200 = 4800.
test.each<[string, string, object, number, object?]>([
  [
    'a kikoi with its offer, an option and the wrap',
    'Striped kikoi',
    { qty: 2, variant_id: 3, gift: 1 },
    3160,
  ],
  ['a sail for three', SAIL, { qty: 3, people: 3 }, 7500],
  ['two nights for two', ROOM, { qty: 2, people: 2 }, 2400],
  ['two nights for two where each pays', ROOM, { qty: 2, people: 2 }, 4800, { unit: 'person' }],
  ['a new price', ROOM, {}, 1500, { price: 1500 }],
  ['a total rounded up for a good cause', 'Pilau spice tin', { round_up: true }, 500],
])('%s costs what the server says', async (_, title, wish, amount, change) => {
  const town = await market();
  // Rows without a change pass `undefined`, which takes the default `{}` and leaves the item as it
  // is.
  await town.item(title, change);
  expect((await town.order(title, wish)).amount).toBe(amount);
});

// Places can overlap without being equal. Three nights from `SOON` take `SOON`, the day after and
// the one after that, so a single night at `SOON` + 2 is refused. On the sail 3 seats and 2 more
// would be 5 of 4.
test.each<[string, string, object, object, object?]>([
  ['the last night', ROOM, {}, {}],
  ['a night in the middle', ROOM, { qty: 3 }, { date_for: add(SOON, 2) }],
  ['the last piece', 'Little sea chest', {}, {}],
  ['the last of an option', 'Striped kikoi', { variant_id: 2, qty: 2 }, { variant_id: 2, qty: 2 }],
  ['the last seats', SAIL, { qty: 3 }, { qty: 2 }, { more: { per_day: 4 } }],
])('%s is sold once; unpaid it is free again after a while', async (_, title, first, second, change = {}) => {
  const { guest, ...town } = await market();
  await town.item(title, change);
  const mine = await town.order(title, first);
  const refused = await town.order(title, second, 'other');
  expect(refused).toMatchObject({ error: expect.stringMatching(/already booked|not enough|Sold out/) });
  // Nobody has paid, and 450 beats are the whole hold. Then the same wish that was just refused
  // goes through.
  await town.wait(HOLD / BEAT);
  expect((await town.order(title, second, 'other')).status).toBe('awaiting_payment');
  // The first guest comes too late to pay: the place belongs to somebody else by now, and taking
  // the money would sell it twice.
  expect((await guest(`POST api/orders/${mine.code}/pay`, { phone })).status).toBe(409);
});

test.each([
  ['accepts', 'awaiting_payment', 'confirmed'],
  ['declines', 'cancelled', 'cancelled'],
  ['silent', 'requested', 'paid'],
])('a business that %s leaves a request %s and a paid booking %s', async (host, asked, booked) => {
  // In mock mode `pay_now` is settled within the answer, so the booking is already paid before the
  // business has had its two beats to react.
  const { guest, ...town } = await market({ host, mode: 'mock' });
  const request = await town.order('Tailor by tomorrow');
  const booking = await town.order(SAIL, { pay_now: true, phone });
  expect([request.status, booking.status]).toEqual(['requested', 'paid']);
  await town.wait(2);
  const orders = (await guest<Order[]>('GET api/orders')).body;
  // The list has the newest order first, so the booking stands before the request that was made
  // ahead of it.
  expect(orders.map(({ status }) => status)).toEqual([booked, asked]);
});

test('an order answers only its guest, its business and the staff, whatever is asked', async () => {
  const { as, ...town } = await market();
  const { code } = await town.order(SAIL);
  // A new road to a single order belongs in this list or in `reads`, so that a stranger is tried
  // on it too.
  const roads = ['pay', 'card', 'check', 'status', 'reserve', 'weather'].map(
    end => `POST api/orders/${code}/${end}`,
  );
  const reads = [`GET api/orders/${code}`, `GET api/orders/${code}/meeter`, `GET api/me/receipt/${code}`];
  for (const road of [...roads, ...reads]) {
    // One body that suits several roads, so that a stranger is not turned away merely for a
    // missing field.
    const body = road.startsWith('POST') ? { status: 'cancelled', action: 'refund', phone } : undefined;
    // The road is compared along with the status only so that a failure names it. A stranger gets
    // 404 and not 403, which would tell them that the order exists.
    expect([road, (await as('other')(road, body)).status]).toEqual([road, 404]);
  }
  for (const name of ['guest', 'captain', 'agent'] as const)
    expect((await as(name)(`GET api/orders/${code}`)).status).toBe(200);
});

// 403 means that this person may not set that state by hand, as with `paid`, which has to come
// from a payment. 409 means that the captain may set it, but not from here: an unpaid order cannot
// be completed.
test.each([
  ['guest', 'cancelled', 200],
  ['guest', 'paid', 403],
  ['guest', 'confirmed', 403],
  ['captain', 'paid', 403],
  ['captain', 'failed', 403],
  ['agent', 'refunded', 403],
  ['captain', 'completed', 409],
  ['captain', 'cancelled', 200],
] as const)('a %s who sets an unpaid order to %s gets %i', async (who, status, answer) => {
  const { as, ...town } = await market();
  const { code } = await town.order(SAIL);
  expect((await as(who)(`POST api/orders/${code}/status`, { status })).status).toBe(answer);
});

test('a business calls a paid booking done once its hour has come, not before, and can take both back', async () => {
  const { as, guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  // Sends the states one after the other and not together, because each answer depends on the
  // state that the one before has left.
  const set = async (code: string, ...states: string[]) => {
    const answers = [];
    for (const status of states)
      answers.push((await as('captain')(`POST api/orders/${code}/status`, { status })).status);
    return answers;
  };
  const ahead = await town.order(SAIL, { pay_now: true, phone });
  expect(await set(ahead.code, 'confirmed', 'completed', 'cancelled')).toEqual([200, 409, 200]);
  expect((await guest<Order>(`GET api/orders/${ahead.code}`)).body.status).toBe('cancelled');
  // A start at 23:59 today is still ahead, so `completed` is refused on the right day too: the
  // hour counts, not only the date.
  await town.item(SAIL, { more: { times: ['23:59'] } });
  const today = await town.order(SAIL, { date_for: townDay(), pay_now: true, phone });
  expect(await set(today.code, 'confirmed', 'completed')).toEqual([200, 409]);
  const { orders } = (await town.ask<Town>('GET test/town?orders')).body;
  // No road sets an hour that is past, so the start is put to 00:00 in the town's own list. The
  // list goes back whole, with the other orders in it.
  Object.assign(orders.find(({ code }) => code === today.code)!, { time: '00:00' });
  await town.ask('POST test/town', { orders });
  // Done can be taken back to `confirmed`, for a business that has tapped too early.
  expect(await set(today.code, 'completed', 'confirmed')).toEqual([200, 200]);
  expect((await guest<Order>(`GET api/orders/${today.code}`)).body.status).toBe('confirmed');
});

test('a house is not let without a day, or for fewer nights than it says', async () => {
  const { guest, ...town } = await market();
  const item_id = await town.item(ROOM, { book_type: 'request', more: { attrs: { min_nights: 3 } } });
  // Posts by itself instead of through `town.order`, which would fill in a day and hide the first
  // refusal.
  const ask = async (wish: object) =>
    (await guest<{ error?: string }>('POST api/orders', { item_id, qty: 3, ...wish })).body.error;
  expect(await ask({})).toBe('Pick a day first');
  expect(await ask({ date_for: SOON, qty: 2 })).toBe('At least 3 nights');
  expect(await ask({ date_for: SOON })).toBeUndefined();
});

// A day that is not in the calendar gets 400, as what cannot be read does; a real day that is
// over, or an option that the item does not have, gets 409.
test.each([
  [{ qty: 0 }, 400],
  [{ date_for: '2026-02-30' }, 400],
  [{ date_for: townDay(-1) }, 409],
  [{ variant_id: 9 }, 409],
  [{ voucher: 'GIFT1' }, 400],
  [{ pay_now: true, phone: '12345' }, 400],
  [{ reserve: true, date_for: townDay(4) }, 409],
])('a wish like %j is refused and leaves no order', async (wish, status) => {
  const { guest, ...town } = await market();
  const asked = { item_id: await town.item(SAIL), qty: 1, date_for: SOON, ...wish };
  expect(await guest('POST api/orders', asked)).toMatchObject({
    status,
    body: { error: expect.any(String) },
  });
  // A refusal must leave nothing behind: an order kept by mistake would hold a seat and show up
  // among the guest's own.
  expect((await guest('GET api/orders')).body).toEqual([]);
});

test.each([
  ['a start that is over', { more: { times: ['00:00', '23:59'] } }, 'Time 00:00', 409],
  ['a later start', { more: { times: ['00:00', '23:59'] } }, 'Time 23:59', 200],
  ['a day whose last start is over', { more: { times: ['00:00'] } }, '', 409],
  ['what needs a prescription', { more: { attrs: { rx: true } } }, '', 409],
  ['a sample', { demo: true }, '', 409],
])('%s %j %j is answered with %i', async (_, change, note, status) => {
  // Ordered for today, so the hour decides. A day with two starts stays open until its last one is
  // over, and the time is read from the note.
  const { guest, ...town } = await market();
  const asked = { item_id: await town.item(SAIL, change), qty: 1, date_for: townDay(), note };
  expect((await guest('POST api/orders', asked)).status).toBe(status);
});

test('freight that was quoted until tomorrow is not paid weeks later', async () => {
  const { ask, guest, ...town } = await market({ host: 'silent' });
  const item_id = await town.item('Little sea chest', {
    stock: 9,
    more: { goods: { ships: true, weight_g: 40_000 } },
  });
  const ship_to = { name: 'Lena', address: 'Hafenstr. 1', country: 'Germany', phone: '+49 151 12345678' };
  const wish = { item_id, qty: 1, ship_zone: 3, ship_to };
  const { code } = (await guest<OrderAnswer>('POST api/orders', wish)).body.order;
  await town.wait(3);
  const now = async () => (await guest<Order>(`GET api/orders/${code}`)).body;
  expect(await now()).toMatchObject({ status: 'awaiting_payment' });
  // 25 hours take the clock past the day for which the quote held. The message below is the one
  // that `orderWaits` gives to an unpaid order and `inVain` writes on it.
  await ask('POST test/wait', { ms: 25 * 3_600_000 });
  expect(await now()).toMatchObject({ status: 'cancelled', message: 'It was not paid in time' });
});

test('a trip is moved or paid back when the forecast is too windy, and only then', async () => {
  const { ask, guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  // Days 1 and 2 stay calm; 3 and 4 get the wind.
  const [calm, calmer, windy, other] = [1, 2, 3, 4].map(day => townDay(day));
  const [one, two, three] = [windy, windy, calmer].map(date_for => ({ date_for, pay_now: true, phone }));
  const move = async (wish: object, ...bodies: { action: string; date?: string }[]) => {
    // The order is made without any wind and the fronts come afterwards, so the wind reaches a
    // booking that already stands.
    await ask('POST test/town', { fronts: [] });
    const { code } = await town.order(SAIL, wish);
    await ask('POST test/town', { fronts: [windy, other] });
    const said: number[] = [];
    for (const body of bodies) said.push((await guest(`POST api/orders/${code}/weather`, body)).status);
    return said;
  };
  const moves = [other, calm].map(date => ({ action: 'move', date }));
  // The refund from a windy day goes through. Next, a move to day 4 is refused because it is just
  // as windy, and one to day 1 is allowed. A trip on calm day 2 gets no refund for wind.
  expect(await move(two!, { action: 'refund' })).toEqual([200]);
  expect(await move(one!, ...moves)).toEqual([409, 200]);
  expect(await move(three!, { action: 'refund' })).toEqual([409]);
  const orders = (await guest<Order[]>('GET api/orders')).body;
  // Newest first, so the rows stand in the reverse of the three calls: the calm trip, the moved
  // one, the refunded one.
  expect(orders.map(({ status, date_for }) => [status, date_for])).toEqual([
    ['paid', calmer],
    ['paid', calm],
    ['cancelled', windy],
  ]);
  // No wind stops a walk through the lanes: its guide's rule holds.
  const walk = await town.order('Old town alley walk', one!);
  expect(walk.status).toBe('paid');
  expect((await guest(`POST api/orders/${walk.code}/weather`, { action: 'refund' })).status).toBe(409);
});

test('a captain who stays in lets the guest choose another day, whatever the forecast says', async () => {
  const { ask, as, guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  const { daily } = (
    await ask<{ daily: { time: string[]; wind_speed_10m_max: number[] } }>('GET v1/forecast?forecast_days=16')
  ).body;
  // Both days are calm in the forecast, so whatever the guest may do later rests on the captain's
  // word alone. `time` and the speeds run side by side under one index, and 0 is today.
  const [first, second] = daily.time.filter((_, n) => n > 0 && daily.wind_speed_10m_max[n]! < 30);
  const { code } = await town.order(SAIL, { date_for: first, pay_now: true, phone });
  const move = async () =>
    (await guest(`POST api/orders/${code}/weather`, { action: 'move', date: second })).status;
  expect(await move()).toBe(409);
  expect((await guest(`POST api/orders/${code}/windy`, {})).status).toBe(403);
  await as('captain')(`POST api/orders/${code}/windy`, {});
  // Notes come newest first, which is why the title is looked for at `[0]` after the captain has
  // taken the word back.
  const notesOf = async (who: 'guest' | 'captain') =>
    (await as(who)<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes;
  expect((await notesOf('guest')).map(({ link }) => link)).toContain(`?weather=${code}`);
  // It was the wrong booking: whoever heard of the wind hears that, too.
  await as('captain')(`POST api/orders/${code}/windy`, { off: true });
  expect((await notesOf('guest'))[0]!.title).toBe('Your trip takes place after all');
  expect(await move()).toBe(409);
  await as('captain')(`POST api/orders/${code}/windy`, {});
  const { moves_to } = (await guest<Order>(`GET api/orders/${code}`)).body;
  const calm = daily.time.filter((day, n) => n > 0 && day !== first && daily.wind_speed_10m_max[n]! < 30);
  // The days offered may reach beyond the forecast, so only those that it covers are compared. The
  // day that is already booked is not among them.
  expect(moves_to!.filter(day => daily.time.includes(day))).toEqual(calm);
  // It holds for one day: the next one goes ahead.
  expect([await move(), await move()]).toEqual([200, 409]);
  expect((await notesOf('captain')).map(({ title }) => title)).toContain('Your guest comes on another day');
});

test('the wind stops a whole sail: one word of its captain reaches all who have booked it, and nobody else', async () => {
  const { as, guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  const wish = { pay_now: true, phone };
  // Two guests on the same sail, and a third booking a day later that the wind must leave alone.
  const [first, second, later] = [
    await town.order(SAIL, wish),
    await town.order(SAIL, wish, 'other'),
    await town.order(SAIL, { ...wish, date_for: add(SOON, 1) }, 'other'),
  ];
  // A guest's list holds only their own orders, so both lists are read and put in the order of the
  // three bookings.
  const stands = async () => {
    const orders = [
      ...(await guest<Order[]>('GET api/orders')).body,
      ...(await as('other')<Order[]>('GET api/orders')).body,
    ];
    return [first, second, later].map(({ code }) => orders.find(one => one.code === code)!.unsure);
  };
  const booking = async () =>
    (await as('captain')<BusinessOrder[]>(`GET api/provider/orders?code=${first.code}`)).body[0];
  expect(await booking()).toMatchObject({ wind: 'can tell', together: 2 });
  await as('captain')(`POST api/orders/${first.code}/windy`, {});
  expect(await stands()).toEqual(['windy', 'windy', undefined]);
  expect(await booking()).toMatchObject({ wind: 'told', together: 2 });
  // Told through the first order and taken back through the second: the word belongs to the sail
  // and not to the booking by which it was given.
  await as('captain')(`POST api/orders/${second.code}/windy`, { off: true });
  expect(await stands()).toEqual([undefined, undefined, undefined]);
});

/**
 * Each row below lays its own fields over this one; an empty `area` takes the village away.
 */
const DROP = { kind: 'house', text: 'The blue door', area: 'Shela', lat: null, lng: null, when: '' };

// A position is worth as much as a village by name: it costs the same 100 in one part. Without
// either there is no price, so the fee is `null` and there are no parts to count.
test.each([
  ['in the shop’s own village', {}, 100, 1],
  ['over the water', { area: 'Mokowe' }, 850, 2],
  ['to a position', { area: '', text: 'My position', lat: -2.2936, lng: 40.9146 }, 100, 1],
  ['to nowhere', { area: '' }, null, undefined],
])('a kikoi brought %s has its price', async (_, drop, fee, parts) => {
  const { ask, item } = await market();
  const items = [await item('Striped kikoi')];
  const { body } = await ask<Quote>('POST api/shop/quote', { items, drop: { ...DROP, ...drop } });
  expect([body.fee, body.parts?.length]).toEqual([fee, parts]);
});

test('shopping and its delivery are one payment; only shopping is brought', async () => {
  const { guest, ...town } = await market();
  const [kikoi, sail] = [await town.order('Striped kikoi'), await town.order(SAIL)];
  const pay = (deliver: string[]) =>
    guest<Payment>('POST api/shop/pay', { codes: [kikoi.code, sail.code], deliver, phone, drop: DROP });
  // The sail is paid for in the same go, but it cannot be carried to a door. Naming it in
  // `deliver` refuses the whole payment.
  expect((await pay([kikoi.code, sail.code])).status).toBe(400);
  const { total, delivery } = (await pay([kikoi.code])).body;
  // Adds up the two orders and one fee, so the delivery is neither left out nor charged for each
  // order.
  expect(total).toBe(kikoi.amount + sail.amount + delivery!.fee);
  expect(delivery!.drop_code).toMatch(/^\d{4}$/);
  await town.wait(1);
  const orders = (await guest<Order[]>('GET api/orders')).body;
  expect(orders.map(({ status, delivers }) => [status, delivers])).toEqual([
    ['paid', false],
    ['paid', true],
  ]);
});

test('points pay a part, and come back with the rest of the money', async () => {
  const { guest, ask, ...town } = await market({ mode: 'mock' });
  const points = async () => (await guest<{ balance: number }>('GET api/me/points')).body.balance;
  const { code } = await town.order('Fort Lane House', { qty: 2, pay_now: true, phone });
  await town.wait(2);
  // They come once its guest has been there.
  expect(await points()).toBe(0);
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  // The stay is put three days back in the town's list, because points are only given once it is
  // over. The next look at the balance then finds 380.
  const had = orders.map(one => (one.code === code ? { ...one, date_for: townDay(-3) } : one));
  await ask('POST test/town', { orders: had });
  expect(await points()).toBe(380);
  const sail = await town.order(SAIL, { use_points: 1000, pay_now: true, phone });
  // Asking for 1000 takes no more than the 380 that there are: 2120 is left to pay and the balance
  // is 0.
  expect([sail.amount, await points()]).toEqual([2500 - 380, 0]);
  const reads = async () => (await guest<Order>(`GET api/orders/${sail.code}`)).body;
  expect(await reads()).toMatchObject({ comes_back: 2120, credit_back: { points: 380 } });
  // Money and points go back by different ways, 2120 as money and 380 as points, and the message
  // has to name both.
  await town.as('captain')(`POST api/orders/${sail.code}/status`, { status: 'cancelled' });
  expect(await points()).toBe(380);
  expect((await reads()).message).toMatch(/KES 2,120 .* · KES 380 in points can be used again$/);
});

test('a gift in an order that nobody pays is free again when its time is up, and the order costs its price', async () => {
  const { guest, ask, ...town } = await market({ mode: 'mock', host: 'silent' });
  const gift = { amount: 2000, to_name: 'Asha', to_phone: phone, phone };
  const { voucher } = (await guest<GiftAnswer>('POST api/vouchers', gift)).body;
  const left = async () => (await guest<Voucher[]>('GET api/me/vouchers')).body[0]!.balance;
  const { code, amount } = await town.order(SAIL, { voucher: voucher.code });
  // The gift covers 2000 of 2500, and its balance is empty while the order is still unpaid.
  expect([amount, await left()]).toEqual([500, 0]);
  await ask('POST test/wait', { ms: HOLD });
  expect(await left()).toBe(2000);
  // Paying is still possible after the hold, as nobody has taken the seat, but now at the full
  // price. The gift is back with its owner and must not be spent a second time.
  expect((await guest<Payment>(`POST api/orders/${code}/pay`, { phone })).body.total).toBe(2500);
  expect(await left()).toBe(2000);
});

test('what was rounded up for a good cause comes back whole, whatever its business keeps', async () => {
  const { guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  // Rounding up takes 2460 to 2500, so 40 are for the good cause. The business gives half back,
  // but only of its own part: 40 + 1230 = 1270.
  await town.item(SAIL, { price: 2460, more: { attrs: { pol_cancel: 'half7' } } });
  const { code, amount } = await town.order(SAIL, { round_up: true, pay_now: true, phone });
  await guest(`POST api/orders/${code}/status`, { status: 'cancelled' });
  const { refunded } = (await guest<Order>(`GET api/orders/${code}`)).body;
  expect([amount, refunded]).toEqual([2500, 40 + 2460 / 2]);
});

test('an order says when its boat comes, for how many, and for which flight', async () => {
  const { guest, ...town } = await market();
  const note = 'Time 12:00 · 4 people · Flight 5Y 210 lands 12:00 · Going to Peponi · 1 child under 12';
  // There are no `facts` here, so all of the fields below are read out of the note's words.
  const wish = { item_id: await town.item('Airport speedboat'), qty: 1, date_for: SOON, note };
  const { order } = (await guest<{ order: Order }>('POST api/orders', wish)).body;
  expect(order).toMatchObject({ time: '12:00', people: 4, flight: '5Y 210', to: 'Peponi', kids: 1 });
});

test('a late flight moves its boat, and the porter by as much; the office’s note leads there', async () => {
  const { as, guest, ask, ...town } = await market({ mode: 'mock', host: 'silent' });
  const flight = 'Flight 5Y 210 lands 12:00';
  const comes = { name: 'Halima', phone: '0799 111 222' };
  const boat = await town.order('Airport speedboat', { comes, note: `Time 12:00 · 2 people · ${flight}` });
  // The porter is to come 40 minutes after the landing, and that distance has to survive the move.
  const porter = await town.order('Porter from the jetty', {
    note: `Time 12:40 · Come to: the airport boat · ${flight}`,
  });
  // It names a flight but no landing, so it is not tied to the boat and stays where it is.
  const sail = await town.order(SAIL, { note: 'Time 16:30 · Flight at 20:00' });
  const read = async ({ code }: Order) => (await guest<Order>(`GET api/orders/${code}`)).body;
  const ways = async () => Promise.all([boat, porter, sail].map(async one => (await read(one)).moves));
  expect(await ways()).toEqual(['lands', undefined, undefined]);
  await guest('POST api/cart/pay', { codes: [boat.code, porter.code], phone });

  // 720 minutes after 12:00 is midnight, so the day changes with the hour.
  const late = { day: SOON, flight: '5Y 210', delay: 720, note: '' };
  // Two orders name this flight, but they belong to one guest, who is told once.
  expect((await as('agent')('POST api/team/flights/notes', late)).body).toEqual({ told: 1 });
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  expect(notes.map(({ link }) => link)).toContain(`?order=${boat.code}&late=720`);

  const move = (at: string, who: 'guest' | 'other' = 'guest') =>
    as(who)(`POST api/orders/${boat.code}/time`, { at });
  const next = add(SOON, 1);
  expect((await move(`${next} 00:00`, 'other')).status).toBe(404);
  expect((await move(`${townDay(-1)} 12:00`)).status).toBe(400);
  expect((await move(`${next} 00:00`)).status).toBe(200);
  // `planned` keeps the first day and hour; without it nobody could tell later how far the boat
  // was moved.
  expect(await read(boat)).toMatchObject({ date_for: next, time: '00:00', planned: `${SOON} 12:00` });
  expect(await read(porter)).toMatchObject({ date_for: next, time: '00:40' });
  expect(await read(sail)).toMatchObject({ date_for: SOON });
  const kept = (await ask<Town>('GET test/town?orders')).body.orders.find(
    ({ code }) => code === porter.code,
  )!;
  // The note is rewritten along with the fields, landing included. Otherwise whoever reads the
  // words would still go by 12:40.
  expect(kept.note).toBe('Time 00:40 · Come to: the airport boat · Flight 5Y 210 lands 00:00');
  const { orders, notes: told = [] } = (await ask<Town>('GET test/town?orders&notes')).body;
  expect(told.map(({ title }) => title)).toContain('Your trip has a new day');
  // The boat leaves at 00:00 since its move, so setting its day to today puts its start in the
  // past. After that it can no longer be moved.
  for (const one of orders) if (one.code === boat.code) one.date_for = townDay();
  await ask('POST test/town', { orders });
  expect((await move(`${next} 12:00`)).status).toBe(409);
});

test('a house hears when its guest comes by now, once', async () => {
  const { as, guest, ask, ...town } = await market({ mode: 'mock', host: 'silent' });
  const { businesses, people } = (await ask<Town>('GET test/town?businesses&people')).body;
  const owners = people.filter(({ email }) => email === 'field@zandrel.example').map(({ id }) => id);
  // Makes `other` the owner of every business, so that the notes to the house can be read with
  // that sign-in. Those to the boat's business arrive there too, hence the filter below.
  await ask('POST test/town', { businesses: businesses.map(one => ({ ...one, owners })) });
  await town.order('Fort Lane House', { pay_now: true, phone });
  const boat = await town.order('Airport speedboat', { note: 'Time 18:00 · Flight 5Y 210 lands 18:00' });
  const late = (at: string) => guest(`POST api/orders/${boat.code}/time`, { at: `${SOON} ${at}` });
  const told = async () =>
    (await as('other')<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes
      .filter(({ title, body }) => title === 'Your guest comes at another hour' && /Fort Lane/.test(body))
      .map(({ body }) => /\d\d:\d\d/.exec(body)?.[0]);
  // The same hour is sent twice and gives one note; a really different hour gives another. The
  // newest is read first.
  for (const at of ['23:40', '23:40', '22:10']) await late(at);
  expect(await told()).toEqual(['22:10', '23:40']);
});

test('a flight that a guest only writes about moves nothing, and their words are no facts', async () => {
  const { guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  const flight = 'Flight 5Y 210 lands 12:00';
  const lands = { time: '12:00', flight: '5Y 210', lands: '12:00', note: '' };
  const boat = await town.order('Airport speedboat', { note: `Time 12:00 · ${flight}`, facts: lands });
  const words = `${flight} · 2 children under 12 · Going to Peponi`;
  // This order has `facts`, so the hour and the place come from there. The guest's words stay in
  // `facts.note` and are not searched for a flight, children or a place to go.
  const porter = await town.order('Porter from the jetty', {
    note: `Time 16:00 · Come to: Roof House · ${words}`,
    facts: { time: '16:00', place: 'Roof House', note: words },
  });
  expect((await guest(`POST api/orders/${boat.code}/time`, { at: `${SOON} 13:00` })).status).toBe(200);
  const read = (await guest<Order>(`GET api/orders/${porter.code}`)).body;
  // The boat has just moved by an hour, and the porter stays at 16:00 although the words name the
  // same flight.
  expect(read).toMatchObject({ time: '16:00', comes_to: 'Roof House' });
  expect([read.flight, read.kids, read.to]).toEqual([undefined, undefined, undefined]);
  expect(read.facts!.note).toBe(words);
});

test('where few people pay the least that a boat costs, a dearer day costs them no more', async () => {
  const { guest, ...town } = await market();
  const title = 'Airport boat to Shela';
  const [day, dearer] = [SOON, add(SOON, 1)];
  const seasons = { high: { from: dearer, to: dearer, pct: 20 } };
  // Two people would pay 2 × 500 = 1000, or 1200 on the dearer day. Both are below the least
  // charge of 2000, so the move must not add 20 percent to it.
  await town.item(title, { price: 500, min_charge: 2000, more: { seasons } });
  const note = 'Time 12:00 · 2 people · Flight 5Y 210 lands 12:00';
  const { code } = await town.order(title, { qty: 2, date_for: day, note });
  const moved = await guest<Order>(`POST api/orders/${code}/time`, { at: `${dearer} 12:00` });
  expect(moved.body).toMatchObject({ date_for: dearer, amount: 2000 });
});

test('another day is no way round the rule for cancelling, and costs its own price', async () => {
  const { guest, ...town } = await market({ mode: 'mock', host: 'silent' });
  const title = 'Airport speedboat';
  // The festival doubles the price from 2000 to 4000; the quiet day costs 2000 again.
  const [festival, quiet] = [townDay(20), townDay(30)];
  const seasons = { festival: { from: festival, to: festival, pct: 100 } };
  await town.item(title, { price: 2000, more: { seasons, attrs: { pol_cancel: 'free48' } } });
  const note = 'Time 12:00 · 2 people · Flight 5Y 210 lands 12:00';
  const { code } = await town.order(title, { date_for: townDay(1), note, pay_now: true, phone });
  const read = async () => (await guest<Order>(`GET api/orders/${code}`)).body;
  const move = (day: string, dearer = false) =>
    guest(`POST api/orders/${code}/time`, { at: `${day} 12:00`, dearer });
  // The trip is tomorrow at noon, less than 48 hours away, so nothing would come back.
  expect((await read()).comes_back).toBeUndefined();
  // A dearer day is first refused with the difference, and only goes through once the guest has
  // agreed with `dearer`. The 2000 are then open in `left` until they are paid.
  expect((await move(festival)).body.error).toContain('KES 2,000 more');
  expect((await move(festival, true)).status).toBe(200);
  expect(await read()).toMatchObject({ date_for: festival, left: 2000 });
  await guest(`POST api/orders/${code}/rest`, { phone });
  expect((await read()).amount).toBe(4000);
  await move(quiet);
  // What the cheaper day costs less is given back, 4000 - 2000.
  expect(await read()).toMatchObject({ date_for: quiet, refunded: 2000 });
  // The day is far off by now, yet cancelling is still not free: otherwise a move followed by a
  // cancellation would get round the 48 hours.
  expect((await read()).comes_back).toBeUndefined();
  expect((await guest(`POST api/orders/${code}/status`, { status: 'cancelled' })).status).toBe(409);
});

test('two people stay two people when what they have booked is sold by the hour since', async () => {
  const { guest, item, order } = await market();
  const { code } = await order(SAIL, { qty: 2 });
  // The unit changes only after the booking. The order has to keep how it was counted when it was
  // made, or its 2 people would turn into 2 hours.
  await item(SAIL, { unit: 'hour' });
  expect((await guest<Order>(`GET api/orders/${code}`)).body).toMatchObject({ qty: 2, counts: '' });
});
