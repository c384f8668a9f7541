/*
 * Plays the delivery of bought things from end to end, through the same routes that the guest, the
 * shop, the carrier and the office ask. Most of these tests start with town(), which sets up a
 * fresh town and gives back one asking function per person, then buy things, let time pass with
 * wait and read what the others see. The steps build on one another: an order has to be paid or
 * ready before it can be brought, and packed before it leaves. What is expected is mostly worked
 * out from townDay and townTime, so the tests hold on whatever day they run.
 */
import { expect, test } from 'vitest';
import type { Earnings } from '../../../src/hire/work/shift-types';
import type {
  BringQuote,
  Brought,
  CarryWork,
  MyDelivery,
  PackingRow,
  Quote,
  TeamRound,
} from '../../../src/market/delivery/types';
import type { Order, OrderAnswer, Payment } from '../../../src/market/types';
import { nice, townDay, townTime, weekdayOf } from '../../../src/shell/calendar/dates';
import type { PayoutDue } from '../../../src/staff/reports/types';
import { freshTown } from '../../testing/fresh-town';

/**
 * Waiting is counted in these beats: three after buying before something is sent, for instance, or
 * twenty to bring a carrier as far as the door.
 */
const BEAT = 4000;
const HOUR = 3_600_000;
/**
 * Looked up with weekdayOf, so its order has to match the way that function counts the days, with
 * Monday at 0.
 */
const WEEK = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];
const MODEL = 'Model dhow, ready to sail';
const SAIL = 'Sunset dhow sail from Shela';

/** A town whose guest has paid the captain's shop for one thing and a stranger's for another. */
async function town() {
  const { ask, signIn } = freshTown('deliveries');
  // Starts with an empty list of deliveries, because the tests below take the first entry of a
  // list for the one they have just made.
  await ask('POST test/town', { playing: { mode: 'mock' }, deliveries: [] });
  const { businesses } = (await ask<{ businesses: { id: number; hours?: string }[] }>('GET test/town')).body;
  /** The opening hours of every shop; without any they are always open. */
  const opens = (hours?: string) =>
    ask('POST test/town', { businesses: businesses.map(one => ({ ...one, hours })) });
  await opens();
  // Puts the model into the first shop, the one whose packing list the captain sees. The basket
  // stays where it was, which is why the captain gets a 404 for it below.
  await ask('POST test/item', { title: MODEL, business: businesses[0]!.id });
  // The names on the left take the people by position, so both lists have to keep the same order.
  const [guest, other, captain, agent, runner, admin] = await Promise.all(
    ['guest', 'field', 'captain', 'agent', 'runner', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Binds a person once and gives back an asking function that needs just the road and the body.
  // Two people can so take turns in one test without mixing up who is signed in.
  const as =
    (who: typeof guest) =>
    <T>(road: string, body?: object) =>
      ask<T>(road, body, who);
  const wait = (ms: number) => ask('POST test/wait', { ms });
  // Finds the thing by its title and orders one of it as the guest. What is given in more is
  // spread last and wins over the defaults: pay_now: false leaves the order unpaid for a later
  // POST api/shop/pay.
  const buy = async (title: string, more: object = {}): Promise<Order> => {
    const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const body = { item_id: id, qty: 1, pay_now: true, ...more };
    return (await as(guest)<OrderAnswer>('POST api/orders', body)).body.order;
  };
  const people = { guest: as(guest), other: as(other), captain: as(captain), agent: as(agent) };
  return { ask, wait, buy, opens, ...people, runner: as(runner), admin: as(admin) };
}

/**
 * The place in the flat form that POST api/deliveries reads. The checkout wants the same facts in
 * a nested drop, with kind and text, so this cannot be spread there.
 */
const TO = { drop_kind: 'room', drop_text: 'Blue room', area: 'Shela' };

test('paid things go with a round: its businesses pack them, and the guest gets them once', async () => {
  const { wait, buy, guest, other, captain, agent } = await town();
  const [model, basket, sail] = [
    await buy(MODEL),
    await buy('Palm-leaf basket'),
    await buy(SAIL, { date_for: townDay(9) }),
  ];
  await wait(3 * BEAT);
  const codes = [model.code, basket.code];
  const tomorrow = `${townDay(1)}T16:00`;

  // The two codes become one text with a comma between them, which the route splits again. A T
  // stands between day and hour here, and the route turns the blank of the other form into one, so
  // both are understood.
  const { body: price } = await guest<BringQuote>(
    `GET api/deliveries/quote?orders=${codes}&area=Shela&when=${tomorrow}`,
  );
  // The round comes first as long as one can still be had; without it the direct way would land in
  // the first place and the next line would fail.
  const [round, direct] = price.options!;
  expect(round).toMatchObject({ mode: 'round', at: `${townDay(1)} 13:00` });
  expect(round!.fee).toBeLessThan(direct!.fee);

  // Fills in a good request, so that a call names just what differs from it. The body comes last
  // and can therefore also spoil a field, as the empty drop_text does.
  const ask = (body: object, who = guest) =>
    who<Brought>('POST api/deliveries', { ...TO, mode: 'round', when: `${townDay(1)} 16:00`, ...body });
  // Three refusals: a sail is nothing to be carried, somebody else's codes are not found, and a
  // place without words is not enough. None of them may leave a delivery behind, or the good
  // request after them would meet a 409.
  expect((await ask({ orders: [sail.code] })).status).toBe(409);
  expect((await ask({ orders: codes }, other)).status).toBe(404);
  expect((await ask({ orders: codes, drop_text: '' })).body).toMatchObject({
    error: expect.stringContaining('place'),
  });
  const { delivery } = (await ask({ orders: codes })).body;
  // The wished hour is kept as the time of arrival, though the round starts at 13:00: the carrier
  // has it with him and hands it over at 16:00.
  expect(delivery.when_at).toBe(`${townDay(1)} 16:00`);
  expect(delivery.fee).toBe(round!.fee);
  // The basket belongs to the delivery just made, and an order can be in one at a time.
  expect((await ask({ orders: [basket.code] })).status).toBe(409);

  const rows = (await captain<PackingRow[]>('GET api/provider/packing')).body;
  expect(rows.map(({ title, round }) => [title, round])).toEqual([[MODEL, `${townDay(1)} 13:00`]]);
  expect((await captain(`POST api/provider/packing/${basket.code}`, { packed: true })).status).toBe(404);
  await wait(3 * BEAT);
  // Counts the packed things in the first delivery of the first round. One of the two is packed
  // here although the captain has not marked anything; his mark then makes it 2.
  const packed = async () => (await agent<TeamRound[]>('GET api/team/rounds-full')).body[0]!.list[0]!.packed;
  expect(await packed()).toBe(1);
  await captain(`POST api/provider/packing/${model.code}`, { packed: true });
  expect(await packed()).toBe(2);
  expect((await guest('GET api/team/rounds-full')).status).toBe(403);

  const mine = async () => (await guest<MyDelivery[]>('GET api/me/deliveries')).body[0]!.status;
  expect(await mine()).toBe('packing');
  // Enough at whatever hour the test runs: from midnight today until 16:00 tomorrow are 40 hours,
  // which leaves 8 to spare.
  await wait(48 * 3_600_000);
  expect(await mine()).toBe('delivered');
  const orders = (await guest<Order[]>('GET api/orders')).body;
  // The newest order stands first: the sail in nine days is still confirmed, while handing over
  // the delivery has completed both things.
  expect(orders.map(({ status }) => status)).toEqual(['confirmed', 'completed', 'completed']);
});

test('what the checkout sends to a later hour goes with the round before it', async () => {
  const { ask, wait, buy, guest, captain } = await town();
  // With this mode the payment takes a moment, so the time between asking for money and having it
  // can be looked at.
  await ask('POST test/town', { playing: { mode: 'prompt' } });
  const { code } = await buy(MODEL, { pay_now: false });
  // The wished hour is 17:45, and the round that goes before it is the one at 13:00, which the
  // packing row has to show.
  const drop = {
    kind: 'boat',
    text: 'Sunset sail',
    area: 'Shela',
    lat: null,
    lng: null,
    when: `${townDay(1)}T17:45`,
  };
  const { body } = await guest<Payment>('POST api/shop/pay', { codes: [code], deliver: [code], drop });
  // A shop is not to pack what is unpaid: its list stays empty until the payment has come through,
  // one beat later.
  expect((await captain<PackingRow[]>('GET api/provider/packing')).body).toEqual([]);
  await wait(BEAT);
  const [row] = (await captain<PackingRow[]>('GET api/provider/packing')).body;
  expect(row).toMatchObject({ round: `${townDay(1)} 13:00`, to: 'Sunset sail, Shela' });
  const [mine] = (await guest<MyDelivery[]>('GET api/me/deliveries')).body;
  // The codes that the checkout answered with must be those the guest finds later, as the drop
  // code is what gets shown at the door.
  expect(mine).toMatchObject({ code: body.delivery!.code, drop_code: body.delivery!.drop_code });
});

test('what is brought at once is to be ready after it was ordered, and everybody knows what to do with it', async () => {
  const { buy, guest, captain, runner } = await town();
  const { code } = await buy(MODEL, { pay_now: false });
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  // Taken before paying, so that the time at which it must be ready can be held against it. Both
  // are texts that run from year down to minute, so comparing them as texts compares the times.
  const ordered = townTime(Date.now());
  const { delivery } = (await guest<Payment>('POST api/shop/pay', { codes: [code], deliver: [code], drop }))
    .body;
  const [row] = (await captain<PackingRow[]>('GET api/provider/packing')).body;
  expect(row!.ready_by > ordered).toBe(true);
  const { body: order } = await guest<Order>(`GET api/orders/${code}`);
  // The guest's own order names the place by its words alone, while the carrier's list below adds
  // the area, as somebody who has to find the door needs it.
  expect(order.handover).toEqual({ code: delivery!.drop_code, at: delivery!.when_at, to: 'Blue door' });
  expect((await captain('GET api/provider/orders')).body).toContainEqual(
    expect.objectContaining({ code, brought: true }),
  );
  const [waits] = (await runner<CarryWork>('GET api/work/deliveries')).body.open;
  expect(waits!.quote.to).toBe('Blue door, Shela');
});

test('what is made to order is promised for no round: it is brought once its maker says that it is ready', async () => {
  const { ask, buy, guest, captain } = await town();
  // Asked again because town() keeps the shops to itself; the chest goes to the first one, so that
  // the captain can speak for it.
  const { businesses } = (await ask<{ businesses: { id: number }[] }>('GET test/town?businesses')).body;
  const title = 'Carved chest with brass studs';
  const { id } = (await ask<{ id: number }>('POST test/item', { title, business: businesses[0]!.id })).body;
  const drop = { kind: 'room', text: 'Blue room', area: 'Shela', lat: null, lng: null, when: '' };
  const { fee, note } = (await guest<Quote>('POST api/shop/quote', { items: [id], drop })).body;
  // No price is given at all, and the note tells why, so the checkout has nothing it could
  // promise.
  expect([fee, note]).toEqual([null, `${title} is made first: have it brought once it is ready`]);

  const { code } = await buy(title);
  const bring = async () =>
    (await guest<Brought>('POST api/deliveries', { ...TO, orders: [code], mode: 'direct' })).status;
  // Reads three signs at once: still being made, has a ready time, and what asking for a delivery
  // answers. The last one is a real request, so the first 200 books the delivery and a further
  // call would get a 409.
  const reads = async () => {
    const { making, ready } = (await guest<Order>(`GET api/orders/${code}`)).body;
    return [making, ready !== undefined, await bring()];
  };
  expect(await reads()).toEqual([true, false, 409]);
  // Confirming the order says that the shop takes it on, not that the thing exists, so nothing
  // changes. Saying that it is ready is what opens the way.
  await captain(`POST api/orders/${code}/status`, { status: 'confirmed' });
  expect(await reads()).toEqual([true, false, 409]);
  await captain(`POST api/orders/${code}/ready`, {});
  expect(await reads()).toEqual([undefined, true, 200]);
});

test('a delivery that nobody pays is given up, and can be asked for again', async () => {
  const { ask, wait, buy, guest } = await town();
  const { code } = await buy('Palm-leaf basket');
  await wait(3 * BEAT);
  // Set after the basket is paid, so that just the payment for the delivery fails.
  await ask('POST test/town', { playing: { prompt: 'cancelled' } });
  const send = () => guest<Brought>('POST api/deliveries', { ...TO, orders: [code], mode: 'direct' });
  expect((await send()).status).toBe(200);
  // An unpaid delivery already holds its orders. The second request is therefore refused until the
  // first is given up, or the basket could be sent out twice.
  expect((await send()).status).toBe(409);
  await wait(BEAT);
  // Giving it up takes the delivery off the guest's list and frees the order, as the next request
  // shows.
  expect((await guest<MyDelivery[]>('GET api/me/deliveries')).body).toEqual([]);
  expect((await send()).status).toBe(200);
});

test('one’s own boat brings things for nothing, and lets them go when it does not sail', async () => {
  const { ask, wait, buy, guest } = await town();
  await ask('POST test/town', { playing: { mode: 'mock', captains: 'silent' } });
  const { code } = await buy('Palm-leaf basket');
  await wait(3 * BEAT);
  const way = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'cash' };
  const { code: ride } = (await guest<{ code: string }>('POST api/boats/rides', way)).body;
  // No mode is given: a ride in the body leads to withOwnBoat before a mode would be read.
  const { body } = await guest<Brought>('POST api/deliveries', { ...TO, orders: [code], ride });
  expect(body.delivery.fee).toBe(0);
  await guest(`POST api/boats/rides/${ride}/cancel`, {});
  await wait(5 * BEAT);
  expect((await guest<MyDelivery[]>('GET api/me/deliveries')).body).toEqual([]);
  // With the boat gone the order must not look as if it were still being brought, or the guest
  // could not send it another way.
  expect((await guest<Order>(`GET api/orders/${code}`)).body.delivers).toBe(false);
  // Paying the carrier in cash leaves out the payment request, so this tests nothing but that the
  // basket is free again.
  const again = { ...TO, orders: [code], mode: 'direct', cash: 1 };
  expect((await guest('POST api/deliveries', again)).status).toBe(200);
});

test('what was paid later for bringing two things goes back with each of them, and all of it in the end', async () => {
  const { wait, buy, guest, captain, admin } = await town();
  await captain('GET api/provider/packing');
  const things = [await buy(MODEL), await buy('Palm-leaf basket')];
  await wait(3 * BEAT);
  const orders = things.map(({ code }) => code);
  const { fee } = (await guest<Brought>('POST api/deliveries', { ...TO, orders, mode: 'direct' })).body
    .delivery;
  // Cancels one order after the other and takes its own price off what came back; the rest is its
  // share of the delivery fee.
  const fees = [];
  for (const { code, amount } of things) {
    await admin(`POST api/orders/${code}/status`, { status: 'cancelled' });
    fees.push((await guest<Order>(`GET api/orders/${code}`)).body.refunded! - amount);
  }
  expect(Math.min(...fees)).toBeGreaterThan(0);
  // The shares must add up to the fee to the last shilling, so rounding them may neither lose nor
  // add anything.
  expect(fees[0]! + fees[1]!).toBe(fee);
});

test('a delivery goes on without what one of its shops calls off, and ends with its last thing', async () => {
  const { wait, buy, guest, captain, admin } = await town();
  await captain('GET api/provider/packing');
  const [model, basket] = [await buy(MODEL), await buy('Palm-leaf basket')];
  await wait(3 * BEAT);
  const bring = async (orders: string[]) =>
    guest('POST api/deliveries', { ...TO, orders, mode: 'direct', cash: 1 });
  const brought = async () => (await guest<MyDelivery[]>('GET api/me/deliveries')).body[0]!;
  const status = async () => (await brought()).status;
  const off = (code: string) => admin(`POST api/orders/${code}/status`, { status: 'cancelled' });
  await bring([model.code, basket.code]);
  await wait(4 * BEAT);
  // After four beats it still waits for the model, which the captain has not marked as packed.
  // Cancelling it leaves the basket, and that one is ready to go.
  const { status: before, cash } = await brought();
  expect(before).toBe('packing');
  await off(model.code);
  // Its carrier asks for less at the door.
  expect(await status()).toBe('on_the_way');
  expect((await brought()).cash).toBeLessThan(cash!);
  await wait(6 * BEAT);
  expect(await status()).toBe('delivered');
  const [arrived] = (await guest<{ notes: { title: string; body: string }[] }>('GET api/me/notes')).body
    .notes;
  // The text has to begin with the basket, so the cancelled model is not announced as having
  // arrived.
  expect(arrived).toMatchObject({
    title: 'Your delivery has arrived',
    body: expect.stringMatching(/^Palm-leaf basket · /),
  });

  const alone = await buy(MODEL);
  await wait(3 * BEAT);
  // The same with a single thing: cancelling it leaves nothing to carry, and the guest is told so.
  await bring([alone.code]);
  await wait(4 * BEAT);
  await off(alone.code);
  await wait(BEAT);
  const { notes } = (await guest<{ notes: { title: string }[] }>('GET api/me/notes')).body;
  expect(notes.map(({ title }) => title)).toContain('Nothing is left to bring');
});

test('who of the delivery team is first carries it, and hands it over against the guest’s code', async () => {
  const { wait, buy, guest, runner, admin } = await town();
  // Buys a basket, waits until it can be sent and books it the direct way; cash: 1 in more makes
  // it one that is paid at the door.
  const send = async (more = {}) => {
    const { code } = await buy('Palm-leaf basket');
    await wait(3 * BEAT);
    const sent = { ...TO, orders: [code], mode: 'direct', ...more };
    return (await guest<Brought>('POST api/deliveries', sent)).body.delivery;
  };
  const delivery = await send({ cash: 1 });
  expect((await runner<CarryWork>('GET api/work/deliveries')).body.open).toHaveLength(1);
  // Taking a delivery is for the team: the guest it belongs to gets a 403.
  expect((await guest(`POST api/work/deliveries/${delivery.code}/take`, {})).status).toBe(403);
  await runner(`POST api/work/deliveries/${delivery.code}/take`, {});
  await wait(20 * BEAT);
  const drop = (typed: string) => runner(`POST api/deliveries/${delivery.code}/drop`, { code: typed });
  // Picks a code that is surely wrong: if the real one happens to be 0000, it tries 1111 instead.
  // The right code has to work after the failed try.
  expect((await drop(delivery.drop_code === '0000' ? '1111' : '0000')).status).toBe(400);
  expect((await drop(delivery.drop_code)).status).toBe(200);
  const work = async () => {
    const { done, mine, owed } = (await runner<CarryWork>('GET api/work/deliveries')).body;
    return { done, mine: mine.length, owed };
  };
  // The guest has paid this one at the door.
  expect(await work()).toEqual({ done: 1, mine: 0, owed: 0 });
  const [got] = (await guest<MyDelivery[]>('GET api/me/deliveries')).body;
  expect(got!.status).toBe('delivered');

  // What is paid in the app comes with the next payout, once it is brought.
  const next = await send();
  await runner(`POST api/work/deliveries/${next.code}/take`, {});
  await wait(20 * BEAT);
  expect(await work()).toEqual({ done: 1, mine: 1, owed: 0 });
  await runner(`POST api/deliveries/${next.code}/drop`, { code: next.drop_code });
  expect(await work()).toEqual({ done: 2, mine: 0, owed: next.fee });
  // Found by its sum, since the list may hold others who are to be paid too. The name for the
  // payout is then taken from the entry itself.
  const due = (await admin<PayoutDue[]>('GET api/admin/payouts/due')).body.find(
    ({ due }) => due === next.fee,
  );
  // The receiver is confirmed first and the payout run after that; then nothing is owed any more.
  await admin('POST api/admin/payouts/confirm', { to: due!.to });
  await admin('POST api/admin/payouts/run', {});
  expect(await work()).toEqual({ done: 2, mine: 0, owed: 0 });
  // What both have brought stays in the carrier's own books.
  expect((await runner<Earnings>('GET api/me/work/earnings')).body.entries).toEqual([
    { day: townDay(), what: 'Deliveries', amount: delivery.fee + next.fee },
  ]);
});

test('a door of 45 kg goes by donkey: its shop has said what it weighs', async () => {
  const { ask, buy, guest } = await town();
  // The shop states grams and the quote answers in kilos: 45 000 g are 45 kg.
  await ask('POST test/item', { title: MODEL, more: { goods: { weight_g: 45_000 } } });
  const { code } = await buy(MODEL);
  const { body } = await guest<BringQuote>(`GET api/deliveries/quote?orders=${code}&area=Shela`);
  expect(body).toMatchObject({ weight_kg: 45, carrier: 'donkey' });
});

test('what a closed shop hands over comes after it has opened, and not before', async () => {
  const { buy, guest, captain, opens } = await town();
  // Cuts the time down to its full hour. If it is 08:20, then three hours later is 11:20 and what
  // remains ends in "11:"; five hours later leaves "13:". The shop is then open from 11:00 to
  // 13:00.
  const opening = townTime(Date.now() + 3 * HOUR).slice(0, 14);
  const until = townTime(Date.now() + 5 * HOUR).slice(11, 14);
  const { code } = await buy(MODEL, { pay_now: false });
  // Can be asked again and again for the same order, because a refused checkout leaves it unpaid.
  const pay = (when: string) =>
    guest<Payment & { error?: string }>('POST api/shop/pay', {
      codes: [code],
      deliver: [code],
      drop: { kind: 'house', text: 'Blue door', area: 'Shela', when },
    });
  // One hour from now, and so before the shop opens in the last part of this test.
  const soon = townTime(Date.now() + HOUR).replace(' ', 'T');
  // Open on tomorrow's weekday alone, so a wish for today is answered with tomorrow.
  await opens(`${WEEK[weekdayOf(townDay(1))]} 09:00-17:00`);
  expect((await pay(soon)).body.error).toContain(`opens again on ${nice(townDay(1))}`);
  // Open now, and closed on the day on which its carrier comes.
  await opens(`${WEEK[weekdayOf(townDay())]} 00:00-23:59`);
  // The shop is open on today's weekday alone. A carrier who comes tomorrow finds it closed, and
  // the next opening is a week from today.
  expect((await pay(`${townDay(1)}T16:00`)).body.error).toContain(`opens again on ${nice(townDay(7))}`);
  await opens(`${opening.slice(11)}00-${until}00`);
  expect((await pay(soon)).body.error).toContain('opens at');
  const { delivery } = (await pay('')).body;
  // With no wished hour it comes one hour after the opening: 12:00 for a shop that opens at 11:00.
  // The offset of three hours reads the text as the town's own time, wherever the test runs.
  expect(delivery!.when_at).toBe(townTime(Date.parse(`${opening.replace(' ', 'T')}00+03:00`) + HOUR));
  const rows = (await captain<PackingRow[]>('GET api/provider/packing')).body;
  // The shop gets time to pack after it has opened, so its own deadline may not lie at the opening
  // or before it.
  expect(rows.find(({ order }) => order === code)!.ready_by > `${opening}00`).toBe(true);
});
