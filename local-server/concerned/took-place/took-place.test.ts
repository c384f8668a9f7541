/*
 * Runs bookings of many kinds through a simulated town and checks who ends up with the money once
 * somebody says a booking did or did not take place. A test builds its own town with silentTown,
 * makes a booking through one of the helpers, and moves the clock with wait. The sides then speak
 * through the words routes or the status and cancel routes, and the team may decide. What counts
 * at the end is read back from the ledger, the refunds, the notes or the records, so the order of
 * waits and words within a test matters.
 */
import { expect, test } from 'vitest';
import type { BoatRecords, MyBoats } from '../../../src/boats/captains/types';
import type { Sail } from '../../../src/boats/sails/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { Ledger } from '../../../src/business/types';
import type { HireWorker } from '../../../src/hire/types';
import type { Order } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { OrderCase, TownToday } from '../../../src/staff/reports/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
/**
 * Counted in hours, unlike HOUR, because wait multiplies what it is given by HOUR: 2 * DAY is 48
 * hours.
 */
const DAY = 24;
const phone = '0712345678';
/** It is nine in the morning of the next Monday, whenever the test runs: some shops have a day off. */
const TODAY = 7 - weekdayOf(townDay());
/**
 * Days are counted from that Monday, so day(0) is the day on which the tests begin and day(1), the
 * Tuesday, is the date of most bookings here.
 */
const day = (ahead: number): string => townDay(TODAY + ahead);

/** A town in which nobody taps anything by themselves. All that is sold is the captain's. */
async function silentTown() {
  const { ask, signIn } = freshTown('took place');
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  const own = businesses.find(({ slug }) => slug === 'salim-and-brothers')!.id;
  // Opening hours are dropped and bookings opened for each business, so that neither can refuse a
  // booking. Orders and rides start out empty, which lets tests take orders[0] as their own
  // booking. TRIPS stands further down, but it is read only when a test calls this, after the
  // whole module has loaded.
  await ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
    businesses: businesses.map(one => ({ ...one, hours: undefined, bookings_opened: true })),
    orders: [],
    rides: [],
    ...TRIPS,
  });
  // The clock is moved from the real present to nine o'clock on day(0). The hours in the tables
  // below are counted from there: wait(48) ends at nine on Wednesday.
  await ask('POST test/wait', { ms: momentOf(`${day(0)} 09:00`) - Date.now() });
  const names = ['guest', 'captain', 'nanny', 'runner', 'admin'] as const;
  const all = await Promise.all(names.map(name => signIn(`${name}@zandrel.example`)));
  // Sessions stand in the same order as names, because Promise.all keeps the order of what it is
  // given; the index of a name therefore finds its session.
  const as =
    (name: (typeof names)[number]) =>
    <T = unknown>(road: string, body?: object) =>
      ask<T>(road, body, all[names.indexOf(name)]);
  const wait = (hours: number) => ask('POST test/wait', { ms: hours * HOUR });
  // Called without names it still brings the orders, which the test of the long stay relies on.
  const records = async (...names: (keyof Town)[]) =>
    (await ask<Town>(`GET test/town?${names.join('&')}`)).body;
  /** Paid, and confirmed where somebody has to say yes. */
  const order = async (title: string, more: object, item: object = {}) => {
    // Each order gets a new item of the captain's business, at 4000 unless item says otherwise.
    // The title may repeat one that the town already has; the id that comes back tells them apart.
    const { id } = (
      await ask<{ id: number }>('POST test/item', { title, business: own, price: 4000, ...item })
    ).body;
    // As more is spread last, it can replace the defaults: the long stay passes qty: 4 in this
    // way.
    const wish = { item_id: id, qty: 1, phone, pay_now: true, ...more };
    const { code } = (await as('guest')<{ order: Order }>('POST api/orders', wish)).body.order;
    expect((await as('captain')(`POST api/orders/${code}/status`, { status: 'confirmed' })).status).toBe(200);
    return code;
  };
  /** What has gone back to the guest, and what the next payout brings the seller. */
  const money = async () => {
    // The seller's side leaves out what is held, so a booking that is paid but not yet settled
    // gives { guest: 0, seller: 0 }. Tests use that pair to show that no money has moved. The
    // ledger is the captain's, whoever sold the booking.
    const { sent_back = [] } = await records('sent_back');
    const { balance, held } = (await as('captain')<Ledger>('GET api/provider/ledger')).body;
    return { guest: sent_back.reduce((sum, { amount }) => sum + amount, 0), seller: balance - held };
  };
  return { as, wait, order, money, records, ask };
}

type Kept = Awaited<ReturnType<typeof silentTown>>;

/**
 * Handed to order as its third argument, so it becomes part of the item and not of the order,
 * although its key is called more.
 */
const rule = { more: { attrs: { pol_cancel: 'Free until the day before' } } };

/** A ride that its captain has taken. */
async function ride({ as }: Kept, pay: 'pass' | 'mpesa' | 'cash'): Promise<string> {
  // The order of calls matters: the captain's live boat goes online first, the guest asks for a
  // ride of that boat's own class, and a ride by phone is paid before the captain accepts it. The
  // pass is bought whatever pay says. With 'cash' nothing is paid here at all.
  const { boats } = (await as('captain')<MyBoats>('GET api/boats/mine')).body;
  const boat = boats.find(({ status }) => status === 'live')!;
  const there = { online: true, lat: -2.2935, lng: 40.9134 };
  await as('captain')(`POST api/boats/${boat.id}/live`, there);
  await as('guest')('POST api/boats/pass/buy', { kind: 'day', amount: 5000, phone });
  const way = { from: 'shela', to: 'zandrel-main', class: boat.class };
  const wish = { ...way, kind: 'private', seats: 1, pay };
  const { code } = (await as('guest')<BoatRide>('POST api/boats/rides', wish)).body;
  if (pay === 'mpesa') await as('guest')(`POST api/boats/rides/${code}/pay`, { pay, phone });
  await as('captain')(`POST api/boats/rides/${code}/accept`, { boat: boat.id });
  return code;
}

/** Half the seats of a sail that the captain has taken. */
async function seats({ as }: Kept): Promise<string> {
  // Four seats cost 6000 together, the figure that priceOf gives for this kind. They are paid for
  // before the captain takes the sail, and the check on the take makes a refusal show up here
  // instead of later as a wrong sum.
  const wish = { kind: 'sunset', day: day(1), at: '16:30', jetty: 'Shela jetty', mode: 'shared' };
  const { token } = (await as('guest')<Sail>('POST api/sails', wish)).body;
  await as('guest')('POST api/sails/pay', { lines: [{ token, seats: 4, care: 0 }], phone });
  expect((await as('captain')(`POST api/sails/${token}/take`, {})).status).toBe(200);
  return token;
}

/** Two seats on a boat of the captain that leaves at a fixed time. */
async function timedBoat({ as }: Kept, pay = 'pass'): Promise<string> {
  // The two seats cost 200 together. The month pass is bought even when pay is 'cash', where the
  // fare is left to be paid in the boat.
  await as('guest')('POST api/boats/pass/buy', { kind: 'month', amount: 1000, phone });
  const wish = { date: day(1), seats: 2, pay };
  return (await as('guest')<{ code: string }>('POST api/boats/runs/1/book', wish)).body.code;
}

/** A place on a trip that the office leads, or that the captain's business is a part of. */
async function place({ as }: Kept, led: 'office' | 'partners'): Promise<string> {
  // Both trips in TRIPS answer to 'cooks', one by its slug and the other by its token, so the road
  // alone decides which is joined. The booking's code is read from the trip afterwards, as the
  // guest's own place on it.
  const road = led === 'office' ? 'trips/cooks' : 'shared-trips/cooks';
  const wish = { party: 1, people: 1, kind: 'solo', pay: 'full', phone };
  expect((await as('guest')(`POST api/${road}/join`, wish)).status).toBe(200);
  return (await as('guest')<{ mine: { code: string } }>(`GET api/${road}`)).body.mine.code;
}

/** Shopping that its carrier has in their hands. */
async function onItsWay({ order, records, ask }: Kept): Promise<string> {
  // The delivery is written straight into the town instead of being brought about by a carrier's
  // taps. Its runner is the first of the food staff who has an account, since a later test hands
  // the basket over while signed in as the runner. It is due at 12:00, so the wait of 5 hours from
  // nine ends at 14:00, past that time.
  const code = await order('Palm-leaf basket', {});
  const { orders, food_staff = [] } = await records('orders', 'food_staff');
  const runner = food_staff.find(({ user_id }) => user_id)!.id;
  const when_at = `${day(0)} 12:00`;
  const drop = { text: 'Blue door' };
  const delivery = { code: 'D1', orders: [code], packed: [code], person: orders[0]!.person, drop, when_at };
  const way = { runner, status: 'on_the_way', drop_code: '1234', fee: 0, made: momentOf(`${day(0)} 09:00`) };
  await ask('POST test/town', {
    orders: orders.map(one => ({ ...one, status: 'on_the_way', delivers: true })),
    deliveries: [{ ...delivery, ...way }],
  });
  return code;
}

/**
 * The price is found by how the name of the kind begins, so renaming a key of KINDS can change the
 * sums expected. Whatever matches no beginning costs 4000, which is the default of order and the
 * price of both trips.
 */
const priceOf = (kind: string): number =>
  kind.startsWith('a ride') ? 2500 : kind.startsWith('a boat') ? 200 : kind.startsWith('seats') ? 6000 : 4000;

/**
 * The part before the colon is who speaks and the part after it is what they say; the big test
 * below splits the text at ': ', so both halves must keep this form.
 */
type Says = 'seller: absent' | 'seller: had' | 'guest: not had';

/** Each kind of booking with what can be said of it, and the hours until that can be true. */
const KINDS: Record<string, [book: (kept: Kept) => Promise<string>, hours: number, says: Says[]]> = {
  'a night in a house': [
    ({ order }) => order('Fort Lane House', { date_for: day(1) }, rule),
    2 * DAY,
    ['seller: absent', 'seller: had', 'guest: not had'],
  ],
  'a sail': [
    ({ order }) => order('Sunset dhow sail from Shela', { date_for: day(1) }, rule),
    2 * DAY,
    ['seller: absent', 'seller: had', 'guest: not had'],
  ],
  'seats on a shared sail': [seats, 2 * DAY, ['guest: not had']],
  'shopping to be fetched': [
    ({ order }) => order('Palm-leaf basket', {}),
    8 * DAY,
    ['seller: had', 'guest: not had'],
  ],
  'shopping on its way': [onItsWay, 5, ['guest: not had']],
  'a ride paid by phone': [kept => ride(kept, 'mpesa'), 0.5, ['seller: had', 'guest: not had']],
  'a ride paid from a pass': [kept => ride(kept, 'pass'), 0.5, ['seller: had', 'guest: not had']],
  'a boat with fixed times': [kept => timedBoat(kept), 30, ['guest: not had']],
  'a trip of several businesses': [kept => place(kept, 'partners'), 2 * DAY, ['guest: not had']],
  'a trip of the office': [kept => place(kept, 'office'), 2 * DAY, ['guest: not had']],
};

/** So many hours it cannot be true yet, although the day has begun: guests of a house may come late at night. */
const NOT_YET: Record<string, number> = { 'a night in a house, seller: absent': 38 };

/** Two days by the sea that go as soon as somebody has joined. */
const cooks = {
  title: 'Cooks',
  starts: day(1),
  ends: day(2),
  min: 1,
  max: 9,
  others: 0,
  parts: [],
  decides: momentOf(`${day(0)} 12:00`),
};
/**
 * One day of the partners' trip, run by the captain's business and already agreed. The prices are
 * added where it is used: 4000 for partners against 5000 normally.
 */
const part = { day: 1, what: 'Sail', business: 'salim-and-brothers', time: '09:00', agreed: true };
/**
 * One guest is enough, as min is 1, and the decision falls at noon on day(0), three hours after
 * the tests begin. A place that is joined at once is therefore in time. The office's trip has a
 * deposit of 50 per cent, but place pays in full, so 4000 is at stake in both.
 */
const TRIPS = {
  group_trips: [
    { ...cooks, id: 901, slug: 'cooks', status: 'live', price_pp: 4000, deposit_pct: 50, days: [] },
  ],
  partner_trips: [
    { ...cooks, id: 902, token: 'cooks', parts: [{ ...part, normal: 5000, partner: 4000, give: false }] },
  ],
};

/** What the other side does, and what the team decides then. */
const ANSWERS = ['nothing', 'pays out', 'gives back', 'divides'] as const;

/**
 * Each word of each kind is paired with all four answers: 17 words in KINDS make 68 rows. A word
 * added there brings four new tests with it.
 */
const ROWS = Object.entries(KINDS).flatMap(([kind, [, , says]]) =>
  says.flatMap(word => ANSWERS.map(answer => [kind, word, answer] as const)),
);

test.each(ROWS)('%s · %s · the other side: %s', async (kind, word, answer) => {
  const kept = await silentTown();
  const { as, wait, money } = kept;
  const [book, hours] = KINDS[kind]!;
  const code = await book(kept);
  // Rides have roads of their own for being done and being cancelled, and their codes are told
  // apart by how they begin.
  const isRide = code.startsWith('BT');
  const price = priceOf(kind);
  // What the team sends back when it divides: 1000 of a night at 4000, but 100 of a boat at 200,
  // so that something is left for both sides. Within this test the name hides the trip's part
  // above.
  const part = Math.min(1000, price / 2);
  const [by, says] = word.split(': ') as ['seller' | 'guest', string];
  const isOffice = kind === 'a trip of the office';
  const seller = isOffice ? 'admin' : 'captain';
  // Whoever has not spoken is the other side, which answers later. For the office's trip the admin
  // stands in for the seller, since no captain sells it.
  const [who, other] = by === 'seller' ? ([seller, 'guest'] as const) : (['guest', seller] as const);
  // A seller who had a guest does not use the words road but marks the booking as done; a ride
  // needs two taps for it, on board and then completed. A guest cancels a ride that did not come,
  // and says 'not had' of the rest.
  const steps = {
    'seller: absent': [[`words/${code}`, { says }]],
    'seller: had': isRide
      ? ['onboard', 'completed'].map(status => [`boats/rides/${code}/status`, { status }])
      : [[`orders/${code}/status`, { status: 'completed' }]],
    'guest: not had': [isRide ? [`boats/rides/${code}/cancel`, {}] : [`words/${code}`, { says }]],
  }[word] as [road: string, body: object][];
  // What cannot be true yet is not taken.
  const early = NOT_YET[`${kind}, ${word}`] ?? 0;
  // For a guest who is absent from a house this moves on 38 hours, to 23:00 on Tuesday, when the
  // word must still be refused. The loop then adds the other 10 to reach 48. For other rows early
  // is 0 and the refusal is tried at once.
  await wait(early);
  const isEarly = !isRide && !(word === 'seller: had' && kind.startsWith('shopping'));
  // Rides are left out, and so is shopping that the seller marks as done: for these no refusal is
  // expected beforehand. The refused word must leave nothing behind, as the same one is sent again
  // in the loop.
  if (isEarly) expect((await as(who)(`POST api/${steps[0]![0]}`, steps[0]![1])).status).toBe(409);
  for (const [road, body] of steps) {
    // The wait comes before each step, so a ride that is marked on board and then completed takes
    // half an hour twice.
    await wait(hours - early);
    await as(who)(`POST api/${road}`, body);
  }
  // A word alone moves no money in either direction; the other side has time to answer first.
  expect(await money()).toEqual({ guest: 0, seller: 0 });

  if (answer !== 'nothing') {
    // Once the other side objects, time no longer settles it: after 30 hours the money still lies
    // where it was, and the booking is on the team's list of cases.
    expect((await as(other)(`POST api/words/${code}`, { says: 'otherwise' })).status).toBe(200);
    await wait(30);
    expect(await money()).toEqual({ guest: 0, seller: 0 });
    const { waits = [] } = (await as('admin')<TownToday>('GET api/team/today')).body;
    expect(waits.filter(({ desk }) => desk === 'cases').map(one => one.code)).toContain(code);
    // The mark is read with the case and sent back with the decision, so it is fetched afresh
    // right before deciding.
    const { mark } = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body;
    const decides = {
      'pays out': ['right', { right: 'seller' }],
      'gives back': ['right', { right: 'guest' }],
      divides: ['refund', { amount: part, reason: 'Asked both' }],
    }[answer] as [string, object];
    const road = `POST api/team/orders/${code}/${decides[0]}`;
    expect((await as('admin')(road, { ...decides[1], mark })).status).toBe(200);
  }
  // With no answer the first word stands once these 30 hours are over: a guest's 'not had' brings
  // the whole price back, a seller's word brings nothing back.
  await wait(30);
  const back = { nothing: by === 'guest' ? price : 0, 'pays out': 0, 'gives back': price, divides: part }[
    answer
  ];
  // The seller gets nine tenths of what was not sent back: of 4000 with 1000 returned, 3000 * 0.9
  // = 2700. For the office's trip it is 0, because money reads the captain's ledger.
  expect(await money()).toEqual({ guest: back, seller: isOffice ? 0 : (price - back) * 0.9 });
});

test('a stay goes on when the team finds that its guest is there after all', async () => {
  const { as, wait, order, money, records } = await silentTown();
  const code = await order('Fort Lane House', { date_for: day(1), qty: 4 }, rule);
  // The sum is taken from the order itself instead of from priceOf, because a quantity of 4 makes
  // it differ from the price of one.
  const paid = (await records()).orders[0]!.amount;
  await wait(2 * DAY);
  expect((await as('captain')(`POST api/words/${code}`, { says: 'absent' })).status).toBe(200);
  await as('guest')(`POST api/words/${code}`, { says: 'otherwise' });
  const { mark } = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body;
  // Unlike 'seller' and 'guest', this answer settles no money: the order is confirmed again and
  // can still be completed later.
  const right = { right: 'there', mark };
  expect((await as('admin')(`POST api/team/orders/${code}/right`, right)).status).toBe(200);
  expect([(await records()).orders[0]!.status, await money()]).toEqual([
    'confirmed',
    { guest: 0, seller: 0 },
  ]);
  // With the two days before, this brings the clock to nine on Sunday. The captain then completes
  // the stay in the usual way and is paid after 30 more hours.
  await wait(4 * DAY);
  await as('captain')(`POST api/orders/${code}/status`, { status: 'completed' });
  await wait(30);
  expect(await money()).toEqual({ guest: 0, seller: paid * 0.9 });
});

test('nobody has what is brought on another day, unless somebody is on the way with it', async () => {
  const kept = await silentTown();
  const { as, ask, records } = kept;
  const code = await onItsWay(kept);
  const { orders, deliveries = [] } = await records('orders', 'deliveries');
  // Each call writes the same snapshot back with another status and day, so no call builds on the
  // one before. An order without took or may counts as false.
  const has = async (status: string, ahead: number) => {
    await ask('POST test/town', {
      orders: orders.map(one => ({ ...one, status })),
      deliveries: deliveries.map(one => ({ ...one, when_at: `${day(ahead)} 19:00` })),
    });
    const all = (await as('guest')<{ orders: Order[] }>('GET api/me/orders')).body.orders;
    return all.find(one => one.code === code)!.took?.may?.includes('had') === true;
  };
  expect(await has('confirmed', 1)).toBe(false);
  // The clock still stands at nine in the morning while the delivery is set for 19:00, so for a
  // confirmed order the day decides and not the hour. The calls are awaited one after the other,
  // as they share one town.
  expect([await has('on_the_way', 1), await has('confirmed', 0)]).toEqual([true, true]);
});

test('a guest who has said that it did not come gives their code when it does', async () => {
  const kept = await silentTown();
  const { as, wait, money } = kept;
  const code = await onItsWay(kept);
  await wait(5);
  expect((await as('guest')(`POST api/words/${code}`, { says: 'not had' })).status).toBe(200);
  // The carrier's drop is still accepted after the guest's word, and the code given at the door
  // outweighs that word: 4000 * 0.9 = 3600 goes to the seller.
  expect((await as('runner')('POST api/deliveries/D1/drop', { code: '1234' })).status).toBe(200);
  await wait(30);
  expect(await money()).toEqual({ guest: 0, seller: 3600 });
});

// The columns are the kind, who takes their word back, the status of that request, and what the
// seller has straight afterwards.
test.each([
  // Whoever gains by a word cannot take it back to be paid before anybody has answered.
  ['shopping to be fetched', 'seller', 409, 0],
  // They were on board after all.
  ['a ride paid by phone', 'guest', 200, 2250],
] as const)('%s: the %s takes their word back', async (kind, by, status, seller) => {
  const kept = await silentTown();
  const { as, wait, money } = kept;
  const code = await KINDS[kind]![0](kept);
  // A false becomes 0 in Number, so the guest waits half an hour and the seller 192.5 hours, past
  // the 8 days after which shopping may be called fetched.
  await wait(8 * DAY * Number(by === 'seller') + 0.5);
  if (by === 'seller') await as('captain')(`POST api/orders/${code}/status`, { status: 'completed' });
  else await as('guest')(`POST api/boats/rides/${code}/cancel`, {});
  const who = by === 'seller' ? 'captain' : 'guest';
  expect((await as(who)(`POST api/words/${code}`, { says: 'nothing' })).status).toBe(status);
  // No time passes before this check: when the guest withdraws, the seller has 2500 * 0.9 = 2250
  // at once.
  expect(await money()).toEqual({ guest: 0, seller });
});

test.each([
  ['shopping to be fetched', 13.5 * DAY, 'Have you fetched it? If not, say so: else it counts as fetched'],
  ['a ride paid by phone', 4, 'Did the boat come? Nobody has said so'],
  ['a ride paid from a pass', 4, 'Did the boat come? Nobody has said so'],
  ['a boat with fixed times', 40, 'Did the boat come? Nobody has said so'],
] as const)(
  '%s, while nobody taps anything: the guest is asked before the money goes anywhere',
  async (kind, hours, asks) => {
    // Brings a new town to the moment when the guest has been asked and no money has moved. Each
    // ending below needs its own, since a booking can be settled in one way only.
    const begun = async () => {
      const kept = await silentTown();
      const code = await KINDS[kind]![0](kept);
      await kept.wait(hours);
      const { notes } = (await kept.as('guest')<{ notes: ServerNote[] }>('GET api/me/notes')).body;
      expect(notes.map(({ title }) => title)).toContain(asks);
      expect(await kept.money()).toEqual({ guest: 0, seller: 0 });
      return { ...kept, code };
    };
    const price = priceOf(kind);
    const silent = await begun();
    await silent.wait(30);
    await silent.wait(30);
    // What lay in its shop was fetched; whether a boat came nobody knows.
    const isFetched = kind === 'shopping to be fetched';
    // Silence ends differently by kind: the shop gets 3600 for its basket, while a ride's whole
    // 2500 goes back to the guest.
    const stays = isFetched ? { guest: 0, seller: price * 0.9 } : { guest: price, seller: 0 };
    expect(await silent.money()).toEqual(stays);
    // Whoever has it says so, and a captain who had forgotten to tap.
    const sides =
      kind.startsWith('a ride') || kind.startsWith('a boat')
        ? (['guest', 'captain'] as const)
        : (['guest'] as const);
    // One word from either side is enough here, and it leads to the same payout after 30 hours.
    for (const side of sides) {
      const { as, code, wait, money } = await begun();
      expect((await as(side)(`POST api/words/${code}`, { says: 'had' })).status).toBe(200);
      await wait(30);
      expect(await money()).toEqual({ guest: 0, seller: price * 0.9 });
    }
  },
);

/** Who was hired, what each side can say of it, and what counts in the end: the stars of its guest, and the job. */
test.each([
  ['guest', 'nothing', 1, 0],
  ['guest', 'guest', 1, 0],
  ['guest', 'seller', 0, 1],
  ['seller', 'nothing', 0, 0],
  ['seller', 'guest', 1, 1],
  ['seller', 'seller', 0, 0],
] as const)(
  'somebody for hire · %s: it did not take place · right is: %s',
  async (by, right, stars, jobs) => {
    const { as, wait } = await silentTown();
    const sitter = async () =>
      (await as('guest')<HireWorker[]>('GET api/hire/workers?service=babysitter')).body.find(
        ({ name }) => name === 'Mwanaidi Bakari',
      )!;
    // The sitter may have stars and jobs already, so the counts are compared with those from
    // before the booking; missing stars count as 0.
    const before = await sitter();
    const counted = async () => {
      const now = await sitter();
      return [(now.stars?.n ?? 0) - (before.stars?.n ?? 0), now.jobs - before.jobs];
    };
    const wish = { service: 'babysitter', worker_id: before.id, date_from: day(1), days: 1, hours: '18:00' };
    const { code } = (
      await as('guest')<{ code: string }>('POST api/hire', { ...wish, place: 'Blue door', phone })
    ).body;
    // The reply with a price has to come before the guest can book at it.
    await as('nanny')(`POST api/hire/${code}/reply`, { price: 1500, time: '18:00' });
    await as('guest')(`POST api/hire/${code}/book`, {});
    const [other, says] = by === 'guest' ? (['nanny', 'not had'] as const) : (['guest', 'absent'] as const);
    const speaks = by === 'guest' ? 'guest' : 'nanny';
    // The job is for day(1) at 18:00, so on Monday morning neither side can say yet how it went.
    expect((await as(speaks)(`POST api/words/${code}`, { says })).status).toBe(409);
    await wait(2 * DAY);
    expect((await as('guest')(`POST api/hire/${code}/review`, { stars: 1 })).status).toBe(200);
    expect(await counted()).toEqual([1, 1]);
    expect((await as(speaks)(`POST api/words/${code}`, { says })).status).toBe(200);
    // While the word is open, neither the review nor the job counts, though both did a moment ago.
    expect(await counted()).toEqual([0, 0]);
    if (right !== 'nothing') {
      expect((await as(other)(`POST api/words/${code}`, { says: 'otherwise' })).status).toBe(200);
      const { mark } = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body;
      expect((await as('admin')(`POST api/team/orders/${code}/right`, { right, mark })).status).toBe(200);
    }
    await wait(30);
    // The last two columns say what comes back. If the guest said 'not had' and nobody objects,
    // the star counts again but the job does not; if the team finds the sitter right, it is the
    // other way round. An 'absent' that stands leaves out both, and one that the guest wins
    // restores both.
    expect(await counted()).toEqual([stars, jobs]);
  },
);

test('of a boat that is paid by hand the team is asked who was on board, and gives nothing back', async () => {
  const kept = await silentTown();
  const { as, records } = kept;
  const code = await ride(kept, 'cash');
  await as('captain')(`POST api/boats/rides/${code}/status`, { status: 'onboard' });
  await as('guest')(`POST api/words/${code}`, { says: 'otherwise' });
  const { order, mark } = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body;
  // Nothing was paid through the town, so left is 0 and there is nothing to send back; the team
  // still has to say who was on board. Its answer completes the ride but leaves paid false.
  expect(order).toMatchObject({ free: true, left: 0, hold: true });
  const right = { right: 'seller', mark };
  expect((await as('admin')(`POST api/team/orders/${code}/right`, right)).status).toBe(200);
  expect((await records('rides')).rides).toMatchObject([{ status: 'completed', paid: false }]);
});

/** What is paid in the boat is its captain's cash only of guests who were on board. */
test.each([
  ['it sails', ['captain: sails'], 200],
  ['it arrives, and nobody has tapped that it left', ['captain: arrives'], 200],
  ['nobody says a word', [], 0],
  ['nobody says a word in time, and then its captain does', ['captain: had'], 200],
  ['the guest stays away', ['captain: sails', 'captain: absent'], 0],
  ['the guest says that it did not come', ['captain: sails', 'guest: not had'], 0],
] as const)('a seat that is paid in the boat: %s', async (_, steps, cash) => {
  const kept = await silentTown();
  const { as, wait } = kept;
  const code = await timedBoat(kept, 'cash');
  // It leaves at a quarter to seven.
  await wait(22.5);
  const { boats } = (await as('captain')<MyBoats>('GET api/boats/mine')).body;
  const boat = boats.find(({ name }) => name === 'Salama')!.id;
  // Another 20 hours put the captain's late word at 3:30 on Wednesday.
  if (steps[0] === 'captain: had') await wait(20);
  for (const step of steps) {
    const [who, says] = step.split(': ') as ['captain' | 'guest', string];
    const [sails, arrives] = [says === 'sails', says === 'arrives'];
    // Sailing and arriving are tapped on the run as a whole, anything else is said of this one
    // booking. The same body serves both roads. For 'sails' a second tap completes the run, while
    // 'arrives' goes straight to completed.
    const road = sails || arrives ? 'boats/runs/1/depart' : `words/${code}`;
    expect(
      (await as(who)(`POST api/${road}`, { says, status: arrives ? 'completed' : 'onboard' })).status,
    ).toBe(200);
    if (sails) await as(who)(`POST api/${road}`, { status: 'completed' });
  }
  await wait(50);
  const { months = [], days } = (await as('captain')<BoatRecords>(`GET api/boats/${boat}/records`)).body;
  // Two seats make 200, and the month and the day must agree on it. A month or day without an
  // entry counts as 0.
  expect([months[0]?.cash ?? 0, days[0]?.takings ?? 0]).toEqual([cash, cash]);
});

/**
 * The limit is raised so that a check for a missing title looks at far more than the latest few.
 * Tests that read the first title count on the newest note standing first.
 */
const titlesOf = async ({ as }: Kept, name: 'guest' | 'captain' | 'nanny' | 'admin'): Promise<string[]> =>
  (await as(name)<{ notes: ServerNote[] }>('GET api/me/notes?limit=200')).body.notes.map(
    ({ title }) => title,
  );

const IS_OFF = 'A booking is off: its guest has the money back';

test.each([
  'a night in a house',
  'a sail',
  'seats on a shared sail',
  'shopping to be fetched',
  'a ride paid by phone',
  'a ride paid from a pass',
  'a boat with fixed times',
])('%s: the team gives all of it back, and nobody waits for anybody', async kind => {
  const kept = await silentTown();
  const { as, money } = kept;
  const code = await KINDS[kind]![0](kept);
  const { order, mark } = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body;
  // The amount is whatever is left on the case, so the whole price goes back, and the checks
  // follow without any wait.
  const all = { amount: order.left, reason: 'Rain', mark };
  expect((await as('admin')(`POST api/team/orders/${code}/refund`, all)).status).toBe(200);
  expect(await money()).toEqual({ guest: priceOf(kind), seller: 0 });
  expect((await titlesOf(kept, 'captain'))[0]).toBe(IS_OFF);
  expect((await titlesOf(kept, 'guest'))[0]).toMatch(/cancelled|called off/i);
  // The admin made this decision and so gets no note of it, unlike the captain.
  expect(await titlesOf(kept, 'admin')).not.toContain(IS_OFF);
  const now = (await as('admin')<OrderCase>(`GET api/team/orders/${code}/case`)).body.order;
  expect([now.status, now.left]).toEqual([expect.stringMatching(/cancelled|refunded/), 0]);
});

test('no captain came to a shared sail: whoever has paid for it reads that the money is back', async () => {
  const kept = await silentTown();
  const { as, wait } = kept;
  const code = await seats(kept);
  await wait(2 * DAY);
  await as('guest')(`POST api/words/${code}`, { says: 'not had' });
  await wait(30);
  const { notes } = (await as('guest')<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // The sum is that of all four seats that the guest paid for.
  expect(notes[0]!.body).toMatch(/It did not take place · KES 6,000/);
});

test('only who can answer is asked: whoever has booked it, not the friend for whom it was, nor a hired captain', async () => {
  const kept = await silentTown();
  const { as, wait, order, records, ask } = kept;
  const { boats, people } = await records('boats', 'people');
  const friend = people.find(({ email }) => email === 'nanny@zandrel.example')!.phone;
  const sailor = people.find(({ email }) => email === 'runner@zandrel.example')!.phone;
  // Every boat gets the runner's phone as its captain's, while the business stays with the
  // captain. This separates whoever sails from whoever sells, and the latter alone is to be asked.
  await ask('POST test/town', { boats: boats.map(one => ({ ...one, captain_phone: sailor })) });
  const comes = { name: 'Mwanaidi', phone: friend };
  const code = await order('Evening dhow from the town steps', { date_for: day(1), comes }, rule);
  const asked = async (name: 'guest' | 'nanny' | 'runner') =>
    (await as(name)<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes.some(
      ({ title, since }) => !since && /were you there|have not had it/.test(title),
    );
  expect(await titlesOf(kept, 'nanny')).toContain('Somebody has booked this for you');
  await wait(2 * DAY);
  await as('captain')(`POST api/words/${code}`, { says: 'absent' });
  expect([await asked('guest'), await asked('nanny')]).toEqual([true, false]);
  // Withdrawing 'absent' clears the way for the guest's own word on the same booking, which would
  // now put the question to the seller's side.
  await as('captain')(`POST api/words/${code}`, { says: 'nothing' });
  await as('guest')(`POST api/words/${code}`, { says: 'not had' });
  expect(await asked('runner')).toBe(false);
});

test.each([
  ['a friend without an account', '0799123456'],
  ['themselves, by their own number', '0700000001'],
])('who books for %s is not told that somebody has done so', async (_, number) => {
  const kept = await silentTown();
  const { as, ask, wait, records } = kept;
  // The money comes a moment later, as it does from a phone.
  await ask('POST test/town', { playing: { mode: 'prompt', host: 'silent' } });
  const { items } = await records('items');
  // An item that the town already has is booked directly, without the order helper, because that
  // one confirms at once and here the payment is still to come.
  const item_id = items.find(({ title }) => title === 'Evening dhow from the town steps')!.id;
  const wish = {
    item_id,
    qty: 1,
    phone,
    pay_now: true,
    date_for: day(1),
    comes: { name: 'Asha', phone: number },
  };
  await as('guest')('POST api/orders', wish);
  await wait(1);
  // This shows that the payment has come through and the notes have gone out; without it, the
  // missing title below would prove little.
  expect(await titlesOf(kept, 'captain')).toContain('New booking');
  expect(await titlesOf(kept, 'guest')).not.toContain('Somebody has booked this for you');
});

test('a business called it done by mistake: its guest reads so, and not that what is over goes ahead', async () => {
  const kept = await silentTown();
  const code = await kept.order('Sunset dhow sail from Shela', { date_for: day(1) }, rule);
  await kept.wait(2 * DAY);
  // The order was confirmed before, so the second status here takes back the first: it must come
  // after 'completed' to count as an undoing.
  for (const status of ['completed', 'confirmed'])
    expect((await kept.as('captain')(`POST api/orders/${code}/status`, { status })).status).toBe(200);
  expect((await titlesOf(kept, 'guest'))[0]).toBe('It is not marked as done any more');
});
