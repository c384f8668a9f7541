/*
 * Runs packages end to end against a town of its own for each test: list them, book one as a
 * signed-in guest, let time pass, then read the orders. Payments get their outcome only during the
 * wait, so tests that care about it book first, wait, and look at statuses last. How a payment
 * ends is set beforehand through the town's `playing` settings, and listings are changed on the
 * way to force refusals.
 */
import { expect, test } from 'vitest';
import type { Bundle, BundleBooked } from '../../../src/market/offers/types';
import type { Order, Payment } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { TeamContent } from '../../../src/staff/content/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Gives each test a fresh town, a signed-in guest and the first package on offer, which the tests
 * take to hold three things.
 */
async function packages() {
  const { ask, signIn } = freshTown('packages');
  await ask('POST test/town', { playing: { host: 'silent' } });
  const guest = await signIn('guest@zandrel.example');
  const [first] = (await ask<Bundle[]>('GET api/bundles')).body;
  return {
    ask,
    guest,
    first: first!,
    signIn,
    // The answer comes back whole, so a test can read either the codes or the status and error of
    // a refusal. `times` maps the id of a listing to its chosen hour, and a null day stands for a
    // guest who has picked none.
    book: (date_for: string | null, times = {}) =>
      ask<BundleBooked & { error?: string }>(
        `POST api/bundles/${first!.id}/book`,
        { date_for, times },
        guest,
      ),
    // A function, not a value, because the orders must be read again after every wait or change.
    orders: async () => (await ask<Order[]>('GET api/orders', undefined, guest)).body,
  };
}

const sum = (orders: Order[]): number => orders.reduce((total, { amount }) => total + amount, 0);

test('a package is one payment for an order of each thing, at exactly its price', async () => {
  const { ask, first, book, orders } = await packages();
  const { code, orders: codes } = (await book(townDay(9))).body;
  expect(code).toBeTruthy();
  const booked = await orders();
  // The amounts are the shares of the discounted price, so any rounding lost between them would
  // show here. `first.price` was asked for without a day and for one person, so the sum also
  // relies on the things costing the same on day nine.
  expect([booked.length, codes.length, sum(booked)]).toEqual([3, 3, first.price]);
  // The outcome of the payment arrives during this wait; without it the orders would not yet be
  // paid.
  await ask('POST test/wait', { ms: 4000 });
  expect((await orders()).map(({ status }) => status)).toEqual(['paid', 'paid', 'paid']);
});

test('a package is booked for all who come: each pays for a place, and children on a boat go free', async () => {
  const { ask, first, guest, orders } = await packages();
  const date = townDay(9);
  const who = { people: 4, kids: 1 };
  // The price is read from the list for the same day and party, so this checks that what was shown
  // is what is charged.
  const all = (await ask<Bundle[]>(`GET api/bundles?date=${date}&people=4&kids=1`)).body[0]!;
  expect(all.price).toBeGreaterThan(first.price);
  await ask(`POST api/bundles/${first.id}/book`, { date_for: date, ...who }, guest);
  const booked = await orders();
  expect(sum(booked)).toBe(all.price);
  const { items } = (await ask<Town>('GET test/town?items')).body;
  for (const { item, qty, kids = 0 } of booked) {
    const { unit, boat_id } = items.find(({ id }) => id === item.id)!;
    // Of four people one is a child. A thing sold per person takes 4 places on land, but on a boat
    // 3 paid places and 1 child. Anything else is taken once, whatever the party, and children are
    // only counted apart where there is a boat.
    expect([qty, kids]).toEqual([unit === 'person' ? (boat_id ? 3 : 4) : 1, boat_id ? 1 : 0]);
  }
});

test('a package whose prompt has failed is paid at once all the same', async () => {
  const { ask, first, guest, book, orders } = await packages();
  await ask('POST test/town', { playing: { host: 'silent', prompt: 'failed' } });
  const { code, orders: codes } = (await book(townDay(9))).body;
  await ask('POST test/wait', { ms: 4000 });
  // A code comes back even though the payment will fail, because the failure is only known after
  // the wait. Then all three orders fail together.
  expect([code !== undefined, (await orders()).map(({ status }) => status)]).toEqual([
    true,
    Array(3).fill('failed'),
  ]);
  await ask('POST test/town', { playing: { host: 'silent', prompt: 'paid' } });
  // Only the second order is named, yet the total is that of the package: paying for one brings in
  // the others booked with it.
  const { total } = (await ask<Payment>(`POST api/orders/${codes[1]}/pay`, {}, guest)).body;
  expect(total).toBe(first.price);
  await ask('POST test/wait', { ms: 4000 });
  expect((await orders()).map(({ status }) => status)).toEqual(Array(3).fill('paid'));
});

test('a package is booked whole or not at all', async () => {
  const { ask, first, book, orders } = await packages();
  // The package holds something that needs a day, so booking without one stops before any order is
  // made.
  expect((await book(null)).body.error).toBe('Pick a day first');
  // The third thing now rests on every day from 0 to 6, so no date suits it. It is the last to be
  // looked at, which makes it the one that shows whether the two before it were left behind.
  await ask('POST test/item', { title: first.items[2]!.title, more: { rests: [0, 1, 2, 3, 4, 5, 6] } });
  expect((await book(townDay(9))).status).toBe(409);
  expect(await orders()).toEqual([]);

  // One thing is hidden while its money is on the way.
  await ask('POST test/item', { title: first.items[2]!.title, more: {} });
  await book(townDay(9));
  await ask('POST test/item', { title: first.items[0]!.title, status: 'hidden' });
  await ask('POST test/wait', { ms: 4000 });
  // Only the first thing was hidden, but the other two are cancelled with it when the money comes
  // in.
  expect((await orders()).map(({ status }) => status)).toEqual(Array(3).fill('cancelled'));
});

test('who comes to the guest for a package reads when and where to', async () => {
  const { ask, first, guest, orders } = await packages();
  // `hour` is set only for a thing without fixed times of its own, so here the guest's hour is the
  // one that counts.
  const cook = first.items.find(({ comes, hour }) => comes && hour)!;
  const wish = { date_for: townDay(9), times: { [cook.id!]: '15:00' }, place: 'The blue door' };
  await ask(`POST api/bundles/${first.id}/book`, wish, guest);
  const visit = (await orders()).find(({ item }) => item.id === cook.id);
  // The place travels in the note of the order, which may hold more text, so only that part is
  // compared.
  expect(visit).toMatchObject({ time: '15:00', note: expect.stringContaining('Come to: The blue door') });
});

test('without a Kenyan number the orders of a package wait for their payment', async () => {
  const { ask, book, guest, orders } = await packages();
  const { people } = (await ask<{ people: { email: string; phone: string }[] }>('GET test/town')).body;
  // A number from another country leaves nothing to send a payment prompt to.
  for (const person of people) if (person.email === 'guest@zandrel.example') person.phone = '447700900123';
  await ask('POST test/town', { people });
  expect(guest).toBeTruthy();
  // No code means that no payment was started, while the orders below were entered all the same.
  expect((await book(townDay(9))).body.code).toBeUndefined();
  expect((await orders()).map(({ status }) => status)).toEqual(Array(3).fill('awaiting_payment'));
});

test('only the team puts packages together', async () => {
  const { ask, guest, signIn } = await packages();
  const ids = [];
  for (const title of ['Dawn photo walk', 'Yoga on the roof'])
    ids.push((await ask<{ id: number }>('POST test/item', { title })).body.id);
  const body = { title: 'A slow morning', line: '', pct: 10, items: ids };
  expect((await ask('POST api/team/bundles', body, guest)).status).toBe(403);
  const agent = await signIn('agent@zandrel.example');
  expect((await ask('POST api/team/bundles', body, agent)).status).toBe(200);
  // New packages are added at the end of the list, so the last one is the one just made. Asking as
  // the agent also brings the `mark` that a change has to send back.
  const last = async (who?: typeof guest) =>
    (await ask<Bundle[]>('GET api/bundles', undefined, who)).body.at(-1)!;
  // Ten per cent off 2400 leaves 2160.
  expect(await last()).toMatchObject({ full: 2400, price: 2160 });

  // One of them changes it; the other one sees that first, and then hides it.
  const { id, mark } = await last(agent);
  // Both changes send the same mark. The first makes it stale, so the second gets 409 and the
  // price stays at half of 2400, which is 1200, instead of going back to 2400.
  const change = (pct: number) => ask(`PATCH api/team/bundles/${id}`, { ...body, pct, mark }, agent);
  expect([(await change(50)).status, (await change(0)).status, (await last()).price]).toEqual([
    200, 409, 1200,
  ]);
  const found = async () =>
    (await ask<TeamContent>('GET api/team/content?q=slow%20morning', undefined, agent)).body.items;
  expect(await found()).toMatchObject([{ id, hidden: false }]);
  await ask(`POST api/team/content/promo/${id}`, { action: 'hide', notify: false }, agent);
  // Guests no longer get the hidden package, so another one is last in their list, while the team
  // still finds it and sees that it is hidden.
  expect([(await last()).title, (await found())[0]!.hidden]).toEqual([
    expect.not.stringContaining('slow'),
    true,
  ]);
});

test('what begins at several hours is booked for the one that was chosen', async () => {
  const { ask, first, book, orders } = await packages();
  const { id, title } = first.items[0]!;
  // On a day to come the first hour, 08:00, would be taken by default. Choosing 16:30 therefore
  // proves that the guest's choice is used.
  await ask('POST test/item', { title, more: { times: ['08:00', '16:30'] } });
  await book(townDay(9), { [id!]: '16:30' });
  expect((await orders()).find(({ item }) => item.title === title)?.time).toBe('16:30');
});

test('one thing of a package is not paid alone, with a friend or without', async () => {
  const { ask, first, guest, book } = await packages();
  await ask('POST test/town', { playing: { prompt: 'failed' } });
  const { orders: codes } = (await book(townDay(9))).body;
  await ask('POST test/wait', { ms: 4000 });
  // One code out of three is sent, and the cart still charges for the whole package.
  const wish = { codes: codes.slice(0, 1), phone: '0712345678' };
  expect((await ask<Payment>('POST api/cart/pay', wish, guest)).body.total).toBe(first.price);
  const people = [{ name: 'Lena', phone: '' }];
  // Splitting a single order with a friend would pay for one thing alone, so it is refused.
  expect((await ask(`POST api/orders/${codes[0]}/split`, { people }, guest)).status).toBe(409);
});

test('a package holds nothing that one guest cannot have on one day, and two trips of a boat go one after the other', async () => {
  const { ask, guest, signIn } = await packages();
  const agent = await signIn('agent@zandrel.example');
  const { items } = (await ask<Town>('GET test/town?items')).body;
  const trips = items.filter(({ boat_id, more }) => boat_id === 11 && more?.times).slice(0, 2);
  // Gives each of the two trips its hours and a length of 120 minutes, then tries to make a
  // package of them. The hours stay set afterwards, so the booking below uses those of the second
  // call.
  const sail = async (at: string[][]) => {
    for (const [i, { title }] of trips.entries())
      await ask('POST test/item', { title, minutes: 120, more: { times: at[i] } });
    const body = { title: 'Twice on the water', line: '', pct: 10, items: trips.map(({ id }) => id) };
    return (await ask('POST api/team/bundles', body, agent)).status;
  };
  // Trips from 08:00 to 10:00 and from 09:00 to 11:00 cross, so nobody could take both. With 12:00
  // added, the first trip can follow the second.
  expect([await sail([['08:00'], ['09:00']]), await sail([['08:00', '12:00'], ['09:00']])]).toEqual([
    400, 200,
  ]);
  const { id } = (await ask<Bundle[]>('GET api/bundles')).body.at(-1)!;
  // Only the first trip gets an hour; the second falls back to its sole one, 09:00.
  const book = async (time: string) => {
    const wish = { date_for: townDay(12), times: { [trips[0]!.id]: time } };
    return (await ask(`POST api/bundles/${id}/book`, wish, guest)).status;
  };
  // At 08:00 the first trip would still be out when the second begins, and the refusal leaves no
  // order in the way of the booking at 12:00.
  expect([await book('08:00'), await book('12:00')]).toEqual([409, 200]);
});
