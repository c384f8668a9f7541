/*
 * Plays whole stories about sails against a fresh town, through the same routes that guests,
 * captains and staff use. water builds the town, signs in four people and returns a caller for
 * each, with helpers for finding a sail, paying and reading seats and refunds. The settings given
 * to water decide how payments, captains and kitchens behave, and wait lets the town's time pass.
 * eatsAboard adds a food order tied to a sail, for the tests in which a change to the sail must
 * reach the kitchen.
 */
import { expect, test } from 'vitest';
import { K23_J } from '../../../src/boats/sails/kinds';
import type {
  MySailSeat,
  Sail,
  SailLeft,
  SailList,
  SailPaid,
  SailRefunds,
} from '../../../src/boats/sails/types';
import { tripFoodTime } from '../../../src/market/food/kitchen-hours';
import type { FoodOrder } from '../../../src/market/food/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { isOff } from '../../../src/places/orders/states';
import type { ServerItem } from '../../../src/places/types';
import type { TeamWaits } from '../../../src/server/account/desks';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { freshTown } from '../../testing/fresh-town';

/**
 * A step of waiting in milliseconds, after which the tests expect an ordinary phone payment to
 * have been answered.
 */
const BEAT = 4000;
/**
 * Written with spaces on purpose of the check: refunds show the same number as 0712345678.
 */
const PHONE = '0712 345 678';
const TOMORROW = townDay(1);

/**
 * Each call has a town of its own, so seats paid in one test do not fill sails in another. The
 * settings are posted before anybody signs in or pays.
 */
async function water(playing: object = {}) {
  const { ask, signIn } = freshTown('sails');
  await ask('POST test/town', { playing });
  // The order of the names decides who is who: field becomes the other guest and agent becomes
  // staff.
  const [guest, other, staff, captain] = await Promise.all(
    ['guest', 'field', 'agent', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Binds a person to the request function, so a test reads as guest(...) or staff(...). The
  // answer is typed as a Sail unless the call names another type.
  const as =
    (who: typeof guest) =>
    <T = Sail>(road: string, body?: object) =>
      ask<T>(road, body, who);
  const asGuest = as(guest);
  return {
    guest: asGuest,
    other: as(other),
    staff: as(staff),
    captain: as(captain),
    wait: (ms: number) => ask('POST test/wait', { ms }),
    /** The first sail of a kind tomorrow with so many seats left. */
    async sail(kind: string, left: number): Promise<Sail> {
      const { sails } = (await asGuest<SailList>(`GET api/sails?day=${TOMORROW}&kind=${kind}`)).body;
      // Samples are passed over, and left must match exactly. If no sail fits, the result is
      // undefined and the test fails where it reads the token.
      return sails.find(one => !one.sample && one.left === left)!;
    },
    pay: (who: typeof asGuest, token: string, seats: number, phone = PHONE) =>
      who<SailPaid>('POST api/sails/pay', { lines: [{ token, seats, care: 0 }], phone }),
    mine: async (who = asGuest) => (await who<{ seats: MySailSeat[] }>('GET api/me/sails')).body.seats,
    refunds: async () => (await as(staff)<SailRefunds>('GET api/admin/sails/refunds')).body,
  };
}

test('seats in an open payment are held, and no seat is sold twice', async () => {
  const { guest, other, wait, sail, pay, mine } = await water();
  const { token } = await sail('sunset', 2);
  // Without the mock mode a payment stays open until the phone answers, and the next lines test
  // this gap.
  expect((await pay(guest, token, 2)).body).toMatchObject({ paid: false, mode: 'mpesa' });
  // Nothing is paid yet, but both seats are held for the first guest, so the second is refused and
  // pointed to another sail.
  expect((await pay(other, token, 1)).body.error).toMatch(/This sail is full · There are seats on .+ from/);
  // One seat instead of two makes different lines, so this counts as a second wish while the first
  // is still open.
  expect((await pay(guest, token, 1)).body.error).toContain('still being asked');
  const next = await other<{ token?: string }>(`GET api/sails-next?kind=sunset&day=${TOMORROW}`);
  expect(next.body.token).not.toBe(token);
  // Their own open payment does not lower what the paying guest sees as left.
  expect((await guest(`GET api/sails/${token}`)).body.left).toBe(2);
  await wait(BEAT);
  // Two seats at 1500 make 3000.
  expect(await mine()).toMatchObject([{ token, seats: 2, amount: 3000, paid: true, can_give_up: true }]);
  expect((await pay(guest, token, 1)).body.error).toContain('paid for this sail already');
});

test('who names another phone is asked there, and of two who pay one has the money back', async () => {
  const { guest, wait, sail, pay, mine, refunds } = await water();
  const { token } = await sail('sunset', 2);
  await pay(guest, token, 2);
  // The lines are the same as before and only the phone differs, so the request passes and a
  // second phone is asked.
  expect((await pay(guest, token, 2, '0722 000 000')).body.message).toContain('0722000000');
  await wait(BEAT);
  // Both phones pay for the same two seats. One payment becomes the seats, and the other waits as
  // a refund to the phone it came from.
  expect((await mine()).filter(({ refund }) => !refund)).toMatchObject([{ token, seats: 2 }]);
  expect((await refunds()).refunds).toMatchObject([{ amount: 3000, phone: '0722000000', state: 'due' }]);
});

// Each case gives the refund state of every seat line expected at the end: one undefined is a seat
// without a refund, and an empty list means no seat at all. Nothing is due back in any of them.
test.each([
  ['twice', [undefined], 0],
  ['late', [undefined], 0],
  ['silent', [], 0],
])('when the money comes %s, it counts once', async (prompt, refunds, due) => {
  const { guest, wait, sail, pay, mine, refunds: list } = await water({ prompt });
  await pay(guest, (await sail('sunset', 2)).token, 2);
  // Five steps rather than one leave room for the answer that comes late and the one that comes
  // twice.
  await wait(5 * BEAT);
  expect((await mine()).map(({ refund }) => refund)).toEqual(refunds);
  expect((await list()).due_kes).toBe(due);
});

test('a sail is taken off: one guest moves on, another wants the money, and the team sends exactly that', async () => {
  // In this mode a payment is settled within the request, so no waiting is needed before the sail
  // is called off.
  const { guest, other, staff, sail, pay, mine, refunds } = await water({ mode: 'mock' });
  const { token } = await sail('sunset', 5);
  await pay(guest, token, 1);
  await pay(other, token, 2);
  expect((await guest(`POST api/admin/sails/${token}/off`, { why: 'weather' })).status).toBe(403);
  // This counts bookings and not seats: one guest has 1 seat and the other 2, which makes 2 to
  // refund.
  expect((await staff(`POST api/admin/sails/${token}/off`, { why: 'weather' })).body).toEqual({
    to_refund: 2,
  });
  expect(await mine()).toMatchObject([{ off: true, refund: 'offer', why: 'Weather' }]);
  expect((await guest(`GET api/sails/${token}`)).body).toMatchObject({ off: true, refund: 'offer' });

  const { sails } = (await guest<SailList>(`GET api/sails/${token}/others`)).body;
  const next = sails.find(({ day }) => day === townDay(2))!;
  expect(sails.every(one => one.kind === 'sunset' && one.seat_price === 1500 && !one.sample)).toBe(true);
  await guest(`POST api/sails/${token}/move`, { to: next.token });
  // The payment moves along with the seat, so the amount is still 1500 and no refund is left on
  // the old sail.
  expect(await mine()).toMatchObject([{ token: next.token, off: false, amount: 1500 }]);

  await other(`POST api/sails/${token}/refund`);
  const { refunds: list, due_kes } = await refunds();
  // Only the second guest's 2 seats at 1500 are due, as the first has moved on.
  expect([due_kes, list]).toMatchObject([
    3000,
    [{ amount: 3000, seats: 2, phone: '0712345678', state: 'due' }],
  ]);
  await staff(`POST api/admin/sails/refunds/${list[0]!.id}`);
  // A refund can be marked as sent once; the second try is refused and the sum stays at 0.
  expect((await staff(`POST api/admin/sails/refunds/${list[0]!.id}`)).status).toBe(409);
  expect(await refunds()).toMatchObject({ due_kes: 0, refunds: [{ state: 'done' }] });
});

/** Somebody has paid for a seat, and food from a kitchen for it. */
async function eatsAboard(
  { guest, pay }: Awaited<ReturnType<typeof water>>,
  { token, day, at }: Sail,
  seats = 1,
) {
  await pay(guest, token, seats);
  const { body: items } = await guest<ServerItem[]>('GET api/items');
  const dish = items.find(({ title }) => title === 'Friday biryani')!;
  // The meal slot follows from the sail's departure, so the order fits whichever sail the test
  // picked.
  const slot = tripFoodTime(day, at);
  const { order } = (
    await guest<OrderAnswer>('POST api/orders', { item_id: dish.id, qty: 1, food_slot: slot })
  ).body;
  const codes = [order.code];
  // trip ties the food to the sail by its token. Without it the kitchen would have no link to what
  // happens on the water.
  const drop = { kind: 'boat', text: 'Our sail', area: 'Shela', when: slot.replace(' ', 'T'), trip: token };
  await guest('POST api/shop/pay', { codes, deliver: codes, phone: PHONE, drop });
  // The tests take one hour before the slot, 3,600,000 ms, as the moment when the kitchen would
  // begin.
  return {
    cooks: momentOf(slot) - 3_600_000,
    status: async () => (await guest<Order>(`GET api/orders/${order.code}`)).body.status,
    food: async () => (await guest<FoodOrder>(`GET api/food/${order.code}`)).body,
  };
}

// The number picks how the food ends: 0 asks for the money back at once, 1 lets time run until the
// kitchen would begin.
test.each([
  ['its guest has their money back', 0],
  ['its kitchen would begin', 1],
])('nobody cooks for a shared sail that is taken off, and the food for it ends when %s', async (_, waits) => {
  const town = await water({ mode: 'mock', stops: 'new' });
  const { guest, staff, wait, sail } = town;
  const shared = await sail('sunset', 5);
  const { token } = shared;
  const { status, food, cooks } = await eatsAboard(town, shared);
  // on_hold is true while the sail is off and absent otherwise, which is why the check below
  // expects undefined and not false.
  const onHold = async () => (await food()).on_hold;
  // It was the wrong one: who has paid has their seat and their food again, until it is called off once more.
  await staff(`POST api/admin/sails/${token}/off`, { why: 'team' });
  expect(await onHold()).toBe(true);
  expect((await staff(`POST api/admin/sails/${token}/on`, {})).status).toBe(200);
  expect([await onHold(), await status()]).toEqual([undefined, 'paid']);
  await staff(`POST api/admin/sails/${token}/off`, { why: 'weather' });
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  expect(notes.find(({ title }) => title.startsWith('Your sail is cancelled'))!.body).toContain('Weather');
  // Calling the sail off does not cancel the food by itself. The order stays paid while the guest
  // can still choose another sail.
  expect(await status()).toBe('paid');
  if (waits) await wait(cooks - Date.now());
  else await guest(`POST api/sails/${token}/refund`);
  expect(await status()).toBe('cancelled');
});

// Each case gives a road and its body for ending the seats that the host holds on a private sail.
test.each([
  ['called off for the weather', 'off', { why: 'weather' }],
  ['opened to others again', 'mode', { mode: 'shared' }],
])(
  'who holds seats on a sail of their own has none when it is %s, and nobody cooks for them',
  async (_, road, body) => {
    const town = await water({ mode: 'mock', stops: 'new' });
    const { guest, staff } = town;
    const wish = { kind: 'sunset', day: TOMORROW, at: '16:30', jetty: K23_J[0], mode: 'shared' };
    const own = (await guest('POST api/sails', wish)).body;
    const { status } = await eatsAboard(town, own);
    // Turning private swaps the host's paid seat for a held one, and the food must survive that,
    // since the host still comes along.
    await guest(`POST api/sails/${own.token}/mode`, { mode: 'private' });
    expect(await status()).toBe('paid');
    if (road === 'off') await staff(`POST api/admin/sails/${own.token}/off`, body);
    else await guest(`POST api/sails/${own.token}/mode`, body);
    // A held seat has no payment behind it that could move to another sail, so the food ends at
    // once here, without the wait of a shared sail.
    expect(await status()).toBe('cancelled');
  },
);

// The same order runs twice. With silent captains the food stays accepted, with willing ones it
// reaches cooking.
test.each([
  ['silent', 'accepted'],
  ['accept', 'cooking'],
])('no kitchen begins for a sail before it has a captain: they are %s', async (captains, stage) => {
  const town = await water({ mode: 'mock', stops: 'cooking', captains });
  const { guest, wait } = town;
  const wish = { kind: 'sunset', day: TOMORROW, at: '16:30', jetty: K23_J[0], mode: 'shared' };
  const { food, status, cooks } = await eatsAboard(town, (await guest('POST api/sails', wish)).body, 4);
  // Both lengths are worked out before the first wait runs. The first, 40 seconds, gives a captain
  // time to answer; together they end 5 minutes and 40 seconds after the kitchen's moment.
  for (const ms of [10 * BEAT, cooks + 5 * 60_000 - Date.now()]) await wait(ms);
  expect((await food()).stage).toBe(stage);
  await wait(30 * 60_000);
  // Half an hour later the order without a captain is off, while the one being cooked still
  // stands.
  expect(isOff({ status: await status() })).toBe(stage === 'accepted');
});

test('an hour before it leaves, a sail without enough paid seats is off', async () => {
  const { guest, wait, sail, pay, mine } = await water({ mode: 'mock' });
  const { token } = await sail('snorkel', 7);
  await pay(guest, token, 1);
  // Two full days lie past any departure of tomorrow, so the check before leaving has surely run.
  await wait(48 * 3_600_000);
  expect(await mine()).toMatchObject([{ refund: 'offer', why: 'Too few seats were paid' }]);
});

test('a sail that goes after all takes guests again, and goes only with enough of them', async () => {
  const { guest, other, staff, wait, sail, pay, mine } = await water({ mode: 'mock' });
  const { token } = await sail('snorkel', 7);
  await pay(guest, token, 1);
  await staff(`POST api/admin/sails/${token}/off`, { why: 'weather' });
  await staff(`POST api/admin/sails/${token}/on`);
  // The seat paid before the sail was called off counts again: 7 less 1 leaves 6.
  expect((await other(`GET api/sails/${token}`)).body.left).toBe(6);
  await wait(48 * 3_600_000);
  // Being put back on does not excuse the sail from its minimum, so one paid seat is still too
  // few.
  expect(await mine()).toMatchObject([{ refund: 'offer', why: 'Too few seats were paid' }]);
});

test('a private sail is for those with its link, and every seat lowers the share', async () => {
  const { guest, other, wait, mine } = await water();
  const wish = {
    kind: 'lunch',
    day: TOMORROW,
    at: '11:30',
    jetty: 'Shela jetty',
    mode: 'private',
    my_seats: 2,
  };
  const started = (await guest('POST api/sails', wish)).body;
  // The boat costs 18,000, shared by the 2 seats held so far: 9000 each.
  expect(started).toMatchObject({ host: true, mine: 2, seat_price: 9000, has_captain: false });
  const road = `api/sails/${started.token}`;
  const listed = async (who: typeof guest) =>
    (await who<SailList>(`GET api/sails?day=${TOMORROW}`)).body.sails.some(
      ({ token }) => token === started.token,
    );
  // The host finds the private sail in the list of the day, while the other guest needs its link.
  expect([await listed(guest), await listed(other)]).toEqual([true, false]);
  // A third seat brings the share down to 18,000 / 3 = 6000.
  expect((await other(`POST ${road}/join`, { seats: 1 })).body).toMatchObject({ mine: 1, seat_price: 6000 });
  expect((await other(`POST ${road}/mode`, { mode: 'shared' })).status).toBe(403);
  // 45 steps are three minutes, enough here for a captain to take the sail.
  await wait(45 * BEAT);
  expect((await other(`GET ${road}`)).body).toMatchObject({ has_captain: true, boat_price: 18_000 });
  // It stands among their trips.
  expect(await mine()).toMatchObject([{ seats: 2, paid: false, state: 'Your sail is going ahead' }]);
});

test('a shared sail turns private only while nobody else has paid', async () => {
  const { guest, other, pay } = await water({ mode: 'mock' });
  const wish = {
    kind: 'sunset',
    day: TOMORROW,
    at: '16:45',
    jetty: 'Shela jetty',
    mode: 'shared',
    my_seats: 1,
  };
  const { token, mine } = (await guest('POST api/sails', wish)).body;
  // The my_seats sent above counts for nothing on a shared sail, where a seat comes from paying.
  expect(mine).toBe(0);
  const change = (mode: string) => guest(`POST api/sails/${token}/mode`, { mode });
  // The calls run one after the other, so the sail is private in between. With no seat paid by
  // anybody, both changes go through.
  expect([(await change('private')).body.mode, (await change('shared')).body.mode]).toEqual([
    'private',
    'shared',
  ]);
  await pay(other, token, 1);
  expect((await change('private')).status).toBe(409);
  // The refused change must leave no trace: the mode is set before the seats are counted, and put
  // back on refusal.
  expect((await guest(`GET api/sails/${token}`)).body.mode).toBe('shared');
});

test('whoever comes along to help keeps their seat when the sail turns private', async () => {
  const { guest, other, mine } = await water({ mode: 'mock' });
  const wish = { kind: 'sunset', day: TOMORROW, at: '16:45', jetty: 'Shela jetty', mode: 'shared' };
  const { token } = (await guest('POST api/sails', wish)).body;
  // Four seats and a helper take five places on the sail.
  await guest('POST api/sails/pay', { lines: [{ token, seats: 4, care: 1 }], phone: PHONE });
  expect(await mine()).toMatchObject([{ seats: 4, care: true }]);
  // Three seats and a helper need 4 places, and only 3 of 8 are left.
  const three = await other('POST api/sails/pay', { lines: [{ token, seats: 3, care: 1 }], phone: PHONE });
  expect(three.body.error).toContain('Only 3 seats are left. A caregiver needs a seat, too');
  const own = (await guest(`POST api/sails/${token}/mode`, { mode: 'private' })).body;
  // The helper takes a place but no share of the price: 5 are taken, yet the boat is divided by 4.
  expect(own).toMatchObject({ taken: 5, left: 3, mine: 4, seat_price: own.boat_price / 4 });
  expect((await other(`POST api/sails/${token}/join`, { seats: 4 })).status).toBe(409);
  // Who stays reads the price of the screen when a friend leaves.
  await other(`POST api/sails/${token}/join`, { seats: 1 });
  await other(`POST api/sails/${token}/leave`, {});
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // The friend's seat had lowered the share to a fifth; once it is gone, the note names a quarter
  // again.
  expect(notes[0]!.body).toContain(`${money0(own.boat_price / 4)} a seat`);
});

test('one of four who falls ill gives up one seat, and its money comes back', async () => {
  const { guest, staff, sail, pay, mine, refunds } = await water({ mode: 'mock' });
  const { token } = await sail('sunset', 5);
  await pay(guest, token, 4);
  await guest(`POST api/sails/${token}/giveup`, { seats: 1 });
  // The line of 4 is split: 3 seats go on as before, and 1 stands apart with its money due.
  expect((await mine()).map(({ seats, refund }) => [seats, refund])).toEqual([
    [3, undefined],
    [1, 'due'],
  ]);
  expect((await refunds()).due_kes).toBe(1500);
  // When the sail is off, they choose for the others.
  await staff(`POST api/admin/sails/${token}/off`, { why: 'weather' });
  // The seat given up earlier is already due, but the answer for the sail follows the 3 that are
  // still open to a choice.
  expect((await guest(`GET api/sails/${token}`)).body.refund).toBe('offer');
});

test('who has paid their own seat pays for others, but never twice for the same', async () => {
  const { guest, sail, mine, refunds } = await water({ mode: 'mock' });
  const { token } = await sail('sunset', 5);
  // had tells the server how many seats the person believes they have already, and is left out of
  // the JSON when undefined.
  const pay = async (seats: number, had?: number) =>
    (await guest('POST api/sails/pay', { lines: [{ token, seats, care: 0, had }], phone: '0712345678' }))
      .status;
  // Without had, a second payment looks like a repeat and is refused. With had 1 it adds two
  // seats; sent again, had is still 1 while they have 3, so it is refused too.
  expect([await pay(1), await pay(2), await pay(2, 1), await pay(2, 1)]).toEqual([200, 409, 200, 409]);
  expect(await mine()).toMatchObject([{ seats: 3, amount: 4500 }]);
  await guest(`POST api/sails/${token}/giveup`, { seats: 2 });
  // Giving up 2 of the 3 seats leaves 1, and 2 times 1500 is due back.
  expect([(await mine())[0]!.seats, (await refunds()).due_kes]).toEqual([1, 3000]);
});

test('captains hear of a sail that waits for one of them, and the team has it on its list until somebody takes it', async () => {
  // Silent captains keep the sail waiting, so the test's own captain is the one who takes it.
  const { guest, captain, staff } = await water({ captains: 'silent' });
  const about = {
    kind: 'sunset',
    day: townDay(3),
    at: '16:30',
    jetty: K23_J[0],
    mode: 'private',
    my_seats: 2,
  };
  const { token } = (await guest('POST api/sails', about)).body;
  const notes = (await captain<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes;
  // The first note is the latest, and its link carries the token that the captain needs to take
  // this sail.
  expect(notes[0]).toMatchObject({
    title: 'A captain is wanted for a sail',
    link: expect.stringContaining(`?take=${token}`),
  });
  const waits = async () => (await staff<TeamWaits>('GET api/team/waits')).body.waits.map(one => one.code);
  expect(await waits()).toContain(token);
  expect((await captain(`POST api/sails/${token}/take`, {})).status).toBe(200);
  // Once a captain has it, the sail leaves the team's list without anybody there doing something.
  expect(await waits()).not.toContain(token);
});

test('when a friend leaves a private sail the others read what a seat costs now; the last one to go ends it', async () => {
  const { guest, other } = await water({ captains: 'silent' });
  const about = {
    kind: 'sunset',
    day: townDay(3),
    at: '16:30',
    jetty: K23_J[0],
    mode: 'private',
    my_seats: 1,
  };
  const { token } = (await guest('POST api/sails', about)).body;
  await other(`POST api/sails/${token}/join`, { seats: 2 });
  // The host still has a seat, so the sail goes on and off is false.
  expect((await other<SailLeft>(`POST api/sails/${token}/leave`, {})).body).toEqual({ off: false });
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // Two of three seats are gone, so the one that remains carries the whole price.
  expect(notes[0]).toMatchObject({
    title: 'Somebody has left your sail: a seat costs more now',
    body: expect.stringContaining('KES 9,000 a seat'),
  });
  // Nobody holds a seat after this, which ends the sail.
  expect((await guest<SailLeft>(`POST api/sails/${token}/leave`, {})).body).toEqual({ off: true });
});
