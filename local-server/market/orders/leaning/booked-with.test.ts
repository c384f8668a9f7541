/*
 * Checks what happens to one booking when another that it belongs with is cancelled, put in doubt,
 * moved or replaced. Each test gets a town of its own from `eve`, books through the API, changes
 * one order and then reads the others again. `part_off` gives the reason, `comes_back` what a
 * guest would get by giving the order back, and `told` the orders about which somebody was asked.
 * It matters who cancels: the admin stands for the seller's side, the guest for a change of mind.
 * Most bookings are for tomorrow, so a refund there comes from the bond between the orders, not
 * from the ordinary rule.
 */
import { expect, test } from 'vitest';
import type { AirportBooked } from '../../../../src/boats/airport/types';
import type { Bundle, BundleBooked } from '../../../../src/market/offers/types';
import type { Order, OrderAnswer, ReceiptSums } from '../../../../src/market/types';
import { townDay, weekdayOf } from '../../../../src/shell/calendar/dates';
import type { Town } from '../../../store/town';
import { freshTown } from '../../../testing/fresh-town';

/**
 * What a test wants otherwise than the defaults in `book`. All but `beside` goes into the request
 * as it stands and wins over the default of the same name.
 */
interface Wish {
  qty?: number;
  date_for?: string;
  facts?: object;
  pay_now?: boolean;
  /** The title of what it is added to. */
  beside?: string;
  /** A line of a cart, and the one with which it goes along. */
  line?: string;
  along?: string;
}

/** So near that by its rule nothing comes back. */
const EVE = townDay(1);

/**
 * Builds a town and signs in the three who act in it. The settings are posted before anybody signs
 * in or books, so each order starts under them; a test that needs another way of paying posts
 * `playing` again later.
 */
async function eve() {
  const { ask, signIn } = freshTown('together');
  await ask('POST test/town', { fronts: [], playing: { host: 'silent', mode: 'mock' } });
  const people = ['guest', 'admin', 'captain'].map(name => signIn(`${name}@zandrel.example`));
  const [guest, admin, captain] = await Promise.all(people);
  const { items } = (await ask<Town>('GET test/town?items')).body;
  // Tests name things by title and the API wants ids. No title, or one that the town does not
  // have, gives undefined.
  const idOf = (title?: string) => items.find(item => item.title === title)?.id;
  // Books for the guest unless somebody else is named, and hands back only the code, so tests have
  // to `read` the order for its later state.
  const book = async ([title, { beside, ...more } = {}]: readonly [string, Wish?], who = guest) => {
    const about = { item_id: idOf(title), beside: idOf(beside), qty: 1, date_for: EVE, pay_now: true };
    const wish = { ...about, phone: '0712345678', ...more };
    return (await ask<OrderAnswer>('POST api/orders', wish, who)).body.order.code;
  };
  // Reads as the guest, whoever booked. An order of somebody else has to be asked for with that
  // person's own sign-in.
  const read = async (code: string) => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  // Without `who` the admin cancels, which counts as called off by the seller; with `guest` it is
  // the guest's own wish. The answer is kept from before the wait, and the wait lets the effects
  // on other orders happen before a test reads them.
  const off = async (code: string, who = admin) => {
    const { body } = await ask<Order>(`POST api/orders/${code}/status`, { status: 'cancelled' }, who);
    await ask('POST test/wait', { ms: 1 });
    return body;
  };
  // Without `off` the captain puts the trip in doubt; with true the doubt is taken back.
  const windy = (code: string, off?: boolean) => ask(`POST api/orders/${code}/windy`, { off }, captain);
  // Looks at the notes of the whole town, not of one person, so an empty list means that nobody at
  // all was asked.
  const told = async () => {
    const { notes = [] } = (await ask<Town>('GET test/town?notes')).body;
    return notes.filter(({ title }) => title === 'Do you still want this?').map(({ link }) => link);
  };
  return { ask, signIn, admin, guest, book, read, off, windy, told };
}

/**
 * Boat and porter share this flight and landing. The porter's hour, 15:30, is half an hour after
 * the boat's 15:00.
 */
const LANDING = { flight: 'F540', lands: '14:30' };
const BOAT = ['Airport speedboat', { facts: { ...LANDING, time: '15:00' } }] as const;
const PORTER = [
  'Porter from the jetty',
  { facts: { ...LANDING, time: '15:30', place: 'the airport boat' } },
] as const;
const SAIL = 'Sunset dhow sail from Shela';
const SUITE = ['Zandrel House: Harbour Suite', { qty: 3 }] as const;
const ROOF = ['Zandrel House: Roof Room', { qty: 3 }] as const;

test.each([
  ['the other room of a family', SUITE, ROOF],
  ['the porter who waits for a boat', BOAT, PORTER],
  [
    'the photographer who was to come on a sail',
    [SAIL, { facts: { time: '16:30' } }],
    ['Family photos on the dunes', { beside: SAIL, facts: { time: '16:30', place: 'Shela jetty' } }],
  ],
] as const)(
  'on the eve a guest gives back %s, whole, when its seller has called the first off',
  async (_, first, second) => {
    // The third booking has nothing to do with the other two. It shows that the first one's end
    // changes only what belongs with it.
    const { book, read, off, told, guest } = await eve();
    const [one, other, house] = [await book(first), await book(second), await book(['Two Lanes Banda'])];
    // Has to be read before the first is off: only then does the amount found later prove that the
    // cancelling brought it.
    expect((await read(other)).comes_back).toBeUndefined();
    await off(one);
    const { amount, comes_back, part_off } = await read(other);
    // The list of links is compared whole, so a second question, about the unrelated house for
    // instance, would fail here too.
    expect([comes_back, part_off?.why, await told()]).toEqual([
      amount,
      `${first[0]} is off`,
      [`?order=${other}`],
    ]);
    expect((await read(house)).comes_back).toBeUndefined();
    expect((await off(other, guest)).refunded).toBe(amount);
  },
);

test('whoever was to come to a house that is off can be given back, too', async () => {
  const { book, read, off } = await eve();
  const house = await book(SUITE);
  // This porter has no `beside`: the title of the suite, given as the place, is all in the wish
  // that names the house.
  const porter = await book(['Porter from the jetty', { facts: { time: '15:30', place: SUITE[0] } }]);
  await off(house);
  expect(await read(porter)).toMatchObject({ where: { at: 'asked' }, comes_back: 300 });
});

/** Trips of one business on one day. */
const [DAWN, NOON] = [
  ['Manda sandbank sail', { facts: { time: '08:00' } }],
  ['Snorkel the coral garden', { facts: { time: '13:00' } }],
] as const;

// The two flags say which trip is called off, the 08:00 one first and the 13:00 one second. The
// guide belongs to the second, so the first alone must give no reason.
test.each([
  ['the one before it is off, and then its own', [true, true], 'Snorkel the coral garden is off'],
  ['the one before it is off, and its own boat sails', [true, false], undefined],
])('who was to come on a trip can be given back whole when that is called off: %s', async (_, gone, why) => {
  const { book, read, off, told, guest } = await eve();
  const trips = [await book(DAWN), await book(NOON)];
  const more = { beside: NOON[0], facts: { time: '13:00', place: 'Shela jetty' } };
  const guide = await book(['Guide for a day, any island', more]);
  // One after the other, since the first row is about the earlier trip going before the guide's
  // own.
  for (const [i, code] of trips.entries()) if (gone[i]) await off(code);
  const { amount, part_off } = await read(guide);
  expect([part_off?.why, (await told()).includes(`?order=${guide}`)]).toEqual([why, why !== undefined]);
  // Without a reason this expects no refund at all, and with one the whole amount.
  expect((await off(guide, guest)).refunded).toBe(why && amount);
});

// The evening sail has two neighbours: one is off for good, the other only in doubt. The doubt is
// named while it lasts; once it is withdrawn the older reason has to show again, not vanish with
// it.
test('what one trip promises stands when another one, which was in doubt, takes place', async () => {
  const { book, read, off, windy } = await eve();
  const [dawn, noon, evening] = [await book(DAWN), await book(NOON), await book([SAIL])];
  await off(dawn);
  await windy(noon);
  expect((await read(evening)).part_off?.why).toBe('Snorkel the coral garden may not take place');
  await windy(noon, true);
  expect((await read(evening)).part_off?.why).toBe('Manda sandbank sail is off');
});

test('a package that its seller breaks costs its guest nothing, and a guest who breaks it pays its discount', async () => {
  const { ask, guest, read, off, windy } = await eve();
  const [bundle] = (await ask<Bundle[]>('GET api/bundles')).body;
  const book = async (date_for: string) => {
    const wish = { date_for, place: 'The blue door', times: {} };
    const { orders } = (await ask<BundleBooked>(`POST api/bundles/${bundle!.id}/book`, wish, guest)).body;
    return orders as [string, string, string];
  };
  // The seller's side breaks this package, so the dinner comes back at all that was paid for it.
  const [sail, dinner] = await book(EVE);
  await off(sail);
  const { amount } = await read(dinner);
  expect((await off(dinner, guest)).refunded).toBe(amount);

  // Some rest on Sundays.
  const [later, meal] = await book(townDay(weekdayOf(townDay(9)) === 6 ? 10 : 9));
  // It was said by mistake.
  for (const again of [undefined, true]) await windy(later, again);
  // Now the guest breaks the second package, after the doubt about its sail was raised and
  // withdrawn, so that doubt must not count as the seller's doing.
  const { refunded = 0 } = await off(later, guest);
  const paper = async (code: string) =>
    (await ask<ReceiptSums & { amount: number }>(`GET api/me/receipt/${code}`, undefined, guest)).body;
  // What the sail's refund lacks stands on its receipt as `for_rest`. The dinner's receipt is
  // higher than the discounted `amount` of the first package's dinner by `no_discount`.
  const { for_rest, amount: price } = await paper(later);
  const { no_discount, amount: alone } = await paper(meal);
  // Each receipt adds up by itself.
  expect([price, alone]).toEqual([refunded + for_rest!, amount + no_discount!]);
  // The guest ended the sail, so the dinner that is left gets no reason to be given back.
  expect((await read(meal)).part_off).toBeUndefined();
});

test('who pays for two rooms, of which one is gone when the money comes, can give the other one back', async () => {
  const { ask, guest, book, read, told } = await eve();
  await ask('POST test/town', { playing: { host: 'silent', prompt: 'paid' } });
  const codes = await Promise.all([SUITE, ROOF].map(([title]) => book([title, { qty: 3, pay_now: false }])));
  await ask('POST api/cart/pay', { codes, phone: '0712345678' }, guest);
  // Hidden after the payment was asked for and before the wait in which the money arrives. Any
  // earlier, and the cart would be paid with the room already gone.
  await ask('POST test/item', { title: SUITE[0], status: 'hidden' });
  await ask('POST test/wait', { ms: 4000 });
  const { status, amount, comes_back } = await read(codes[1]!);
  expect([status, comes_back, await told()]).toEqual(['paid', amount, [`?order=${codes[1]}`]]);
});

test('who cancels the last boat of a flight is asked whether the porter is still to come, by the rule of the porter', async () => {
  const { guest, book, read, off, told } = await eve();
  const date_for = townDay(9);
  // Takes the facts of the speedboat, so two boats serve the same landing. While one of them is
  // left, the porter still has something to wait for.
  const other = await book(['Airport boat to Shela', { ...BOAT[1], date_for }]);
  const boat = await book([BOAT[0], { ...BOAT[1], date_for }]);
  const porter = await book([PORTER[0], { ...PORTER[1], date_for }]);
  await off(other, guest);
  expect(await told()).toEqual([]);
  // They read it before, too: the porter alone takes no boat away.
  expect([(await read(boat)).only_with, (await read(porter)).only_with]).toEqual([[porter], undefined]);
  await off(boat, guest);
  // The guest is asked, but there is no `part_off`: having cancelled the boat themselves, they get
  // the porter back only by its own rule.
  expect([await told(), (await read(porter)).part_off]).toEqual([[`?order=${porter}`], undefined]);
});

test('nobody is asked about the rest of what has ended all at once', async () => {
  const { ask, admin, book, read, told } = await eve();
  const codes = [await book(SUITE), await book(ROOF)];
  // Maps both codes to 'off', so that one request closes the day and ends both rooms together.
  // Cancelled singly, the first would raise a question about the second.
  const promised = Object.fromEntries(codes.map(code => [code, 'off']));
  await ask('PATCH api/admin/biz/zandrel-house', { closures: [{ from: EVE, to: EVE }], promised }, admin);
  await ask('POST test/wait', { ms: 1 });
  expect([(await Promise.all(codes.map(read))).map(({ status }) => status), await told()]).toEqual([
    ['cancelled', 'cancelled'],
    [],
  ]);
});

const PHOTOS = 'Family photos on the dunes';
const jetty = { place: 'Shela jetty' };

test('what goes along with a line of the cart goes with that, whatever is nearer', async () => {
  const { book, read, off } = await eve();
  const [early, late] = [
    await book([NOON[0], { line: 'one', facts: { time: '08:00' } }]),
    await book([NOON[0], { line: 'two', facts: { time: '13:00' } }]),
  ];
  // At 09:00 the 08:00 trip is one hour away and the 13:00 trip four, and both have the same
  // title. Only `along` points to the later one.
  const photos = await book([PHOTOS, { beside: NOON[0], along: 'two', facts: { ...jetty, time: '09:00' } }]);
  // In the cart its guest has chosen another day for this one.
  const apart = await book([
    PHOTOS,
    { along: 'two', date_for: townDay(2), facts: { ...jetty, time: '09:00' } },
  ]);
  const why = async (code = photos) => (await read(code)).part_off?.why;
  await off(early);
  expect(await why()).toBeUndefined();
  await off(late);
  // The one for the day after has the same `along`, yet stays untouched: a line binds only within
  // its day.
  expect([await why(), await why(apart)]).toEqual([`${NOON[0]} is off`, undefined]);
});

test.each([
  ['shares the cart', true],
  ['has a line of the same name', false],
])('a porter waits for the boat for which somebody else has paid, if that person %s', async (_, shares) => {
  const { ask, signIn, guest, book, read, off } = await eve();
  const friend = await signIn('friend@zandrel.example');
  const boat = await book([BOAT[0], { ...BOAT[1], line: 'boat' }], friend);
  const porter = await book([PORTER[0], { ...PORTER[1], along: 'boat' }]);
  const { orders } = (await ask<Town>('GET test/town?orders')).body;
  const payers = orders.filter(({ code }) => [boat, porter].includes(code));
  // Keys of a shared plan: item, day and who paid. Leaving out the first entry keeps one of the
  // two payers out of the plan, and then an equal line name must not bind their orders.
  const booked = payers.map(({ item, person }) => [`${item.id}@${EVE}#${person}`, {}]);
  const data = { days: [], booked: Object.fromEntries(shares ? booked : booked.slice(1)) };
  await ask('POST api/plans', { title: 'Ours', data }, guest);
  await ask('POST test/wait', { ms: 1 });
  const seen = (await ask<Order>(`GET api/orders/${boat}`, undefined, friend)).body;
  // Read as the friend, who paid for the boat. The porter is the guest's, so the friend is not
  // told that it depends on this boat.
  expect([seen.line, seen.only_with]).toEqual(['boat', undefined]);
  await off(boat);
  expect((await read(porter)).part_off?.why).toBe(shares ? `${BOAT[0]} is off` : undefined);
});

test('a house that somebody calls an addition to a sail keeps its own rule when that is off', async () => {
  const { book, read, off } = await eve();
  const [sail, house] = [await book([SAIL]), await book(['Two Lanes Banda', { beside: SAIL }])];
  await off(sail);
  expect((await read(house)).comes_back).toBeUndefined();
});

test('whose first payment failed has the photographer on the sail that they booked then', async () => {
  const { ask, guest, book, read, off } = await eve();
  await ask('POST test/town', { playing: { host: 'silent', prompt: 'failed' } });
  const sail = [SAIL, { facts: { time: '16:30' } }] as const;
  await book(sail);
  const photos = await book([PHOTOS, { beside: SAIL, facts: { ...jetty, time: '16:30' } }]);
  // Long enough for the payments to fail before the setting is changed back.
  await ask('POST test/wait', { ms: 10_000 });
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  // The same sail at the same hour under a new code. The photographer was booked beside the failed
  // one and has to follow this one once paid.
  const anew = await book(sail);
  await ask(`POST api/orders/${photos}/pay`, { phone: '0712345678' }, guest);
  await ask('POST test/wait', { ms: 2000 });
  await off(anew);
  expect((await read(photos)).part_off?.why).toBe(`${SAIL} is off`);
});

test('of two landings within an hour only the boat and the porter of the late one come later', async () => {
  const { ask, guest, book, read } = await eve();
  const codes: string[] = [];
  for (const [title, lands, line] of [
    [BOAT[0], '12:00', 'one'],
    ['Airport boat to Shela', '12:40', 'two'],
  ] as const) {
    codes.push(await book([title, { line, facts: { lands, time: lands } }]));
    // The porter is an hour after the boat: 12:00 gives 13:00, and 12:40 gives 13:40.
    const waits = { lands, time: lands.replace('12', '13'), place: 'the airport boat' };
    codes.push(await book([PORTER[0], { along: line, facts: waits }]));
  }
  // In the cart its guest has chosen another day for this one.
  const waits = { lands: '12:00', time: '13:00', place: 'the airport boat' };
  codes.push(await book([PORTER[0], { along: 'one', date_for: townDay(2), facts: waits }]));
  await ask(`POST api/orders/${codes[0]}/time`, { at: `${EVE} 15:00` }, guest);
  const hours = (await Promise.all(codes.map(read))).map(({ time }) => time);
  // The first boat moves from 12:00 to 15:00, so its porter goes three hours on, from 13:00 to
  // 16:00. The second pair and the porter of the other day keep their hours.
  expect(hours).toEqual(['15:00', '16:00', '12:40', '13:40', '13:00']);
});

test('what a town of an older version had not told yet is heard in the new one', async () => {
  const { ask, guest, book, read } = await eve();
  const sail = await book([SAIL, { facts: { time: '16:30' } }]);
  const photos = await book([PHOTOS, { beside: SAIL, facts: { ...jetty, time: '16:30' } }]);
  const porter = await book(PORTER);
  const way = { direction: 'arrive', jetty: 'shela', people: 2, bags: 2, kind: 'private', class: 'slow' };
  const wish = { ...way, at: `${EVE} 14:30`, flight: '', sign: '', pay: 'cash', phone: '' };
  const { code } = (await ask<AirportBooked>('POST api/airport', wish, guest)).body.ride;
  const { orders, rides = [] } = (await ask<Town>('GET test/town?orders&rides')).body;
  const { person } = orders.find(one => one.code === sail)!;
  const [was, asks] = [{ date_for: EVE, time: '14:45' }, 'only with it'];
  // Writes the town back without the bonds between its orders, with the sail already refunded, the
  // ride an hour later, and both changes still waiting to be told.
  await ask('POST test/town', {
    orders: orders.map(one => ({
      ...one,
      goes_with: undefined,
      landing: undefined,
      status: one.code === sail ? 'refunded' : one.status,
    })),
    rides: rides.map(one => ({ ...one, landing: undefined, for_at: one.for_at! + 3_600_000 })),
    changes: [
      { now: 'off', code: sail, person, title: SAIL, asks: 'all', given_up: false },
      { now: 'at another time', code, person, title: 'Boat', asks, was },
    ],
  });
  await ask('POST test/restart');
  // After the restart the photographer has the reason, and the porter has moved with the ride by
  // its hour, from 15:30 to 16:30.
  expect([(await read(photos)).part_off?.why, (await read(porter)).time]).toEqual([
    `${SAIL} is off`,
    '16:30',
  ]);
});
