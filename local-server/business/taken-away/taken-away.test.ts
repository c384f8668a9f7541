/*
 * Plays through what becomes of paid bookings when the thing behind them goes away: a business or
 * boat is stopped, a day is closed, a listing is hidden, moved or made smaller. Most tests begin
 * with paidFor, which sets up a town with one paid order and gives helpers to read and change it.
 * Where a change touches people who have paid, it is often sent first without a promise, to see it
 * refused, and then with a way for each order code.
 */
import { expect, test } from 'vitest';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { TeamWaits } from '../../../src/server/account/desks';
import type { CountsOn, Way } from '../../../src/server/taken-away/types';
import { nice, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import type { Entry } from '../ledger/entries';

/**
 * Exactly a week apart, so both fall on the same weekday and a weekly day off cannot set them
 * apart.
 */
const [DAY, LATER] = [townDay(9), townDay(16)];
const HOUR = 3_600_000;

/** A guest has paid for something on a day nine days from now, and its business says nothing by itself. */
async function paidFor(cat: 'stay' | 'trip') {
  const { ask, signIn } = freshTown('taken');
  // Empties the orders of the town, so that those found later come from the bookings of the test
  // itself.
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, sent_back: [], orders: [] });
  const [guest, captain, admin, agent] = await Promise.all(
    ['guest', 'captain', 'admin', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const now = async () => (await ask<Town>('GET test/town')).body;
  const before = await now();
  const trip = before.items.find(({ title }) => title === 'Sunset dhow sail from Shela')!;
  // A listing with a parent_id is passed over, so the house stands for itself.
  const house = before.items.find(one => one.cat === 'stay' && one.status === 'live' && !one.parent_id)!;
  const item = cat === 'stay' ? house : trip;
  const wish = { item_id: item.id, qty: 1, date_for: DAY, phone: '0712345678' };
  // What is given as more replaces the default and is not added to it: book({ date_for: LATER })
  // sends no pay_now. A refused booking has no order in its answer and so gives undefined, which
  // several tests rely on.
  const book = async (more: object = { pay_now: true }, who = guest) =>
    (await ask<OrderAnswer>('POST api/orders', { ...wish, ...more }, who)).body.order;
  const { code, amount } = await book();
  const order = async (of = code) => (await ask<Order>(`GET api/orders/${of}`, undefined, guest)).body;
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  // What is left for the owner of this order: paid, less what went back, less the fee. After a
  // full refund it is 0 only if no fee is kept either.
  const due = async () => {
    const entry = (await ask<Entry[]>('GET test/ledger')).body.find(({ ref }) => ref === code)!;
    return entry.paid - entry.back - entry.fee;
  };
  // Lets hours go by in the town without the test really waiting for them.
  const wait = (hours: number) => ask('POST test/wait', { ms: hours * HOUR });
  return { ask, guest, captain, admin, agent, now, item, book, code, amount, order, notes, due, wait };
}

type Kept = Awaited<ReturnType<typeof paidFor>>;

/**
 * Takes the status first and the booking later, so the same helper stops with 'suspended' and
 * opens again with 'live'. Boats go by the boat of the item, providers by its business.
 */
const suspend =
  (status: string) =>
  ({ ask, admin, item }: Kept, thing: 'providers' | 'boats') =>
    ask(
      `POST api/team/${thing}/${thing === 'boats' ? item.boat_id : item.business}/status`,
      { status },
      admin,
    );

// A stay is tried with its business only, a trip with its business and with its boat. The last
// column is the reason that the guest has to read.
test.each([
  ['stay', 'providers', 'Its business is closed for now'],
  ['trip', 'providers', 'Its business is closed for now'],
  ['trip', 'boats', 'Its boat may not sail now'],
] as const)(
  'a paid %s of which the team stops the %s is unsure at once, and ends with the money',
  async (cat, thing, why) => {
    const kept = await paidFor(cat);
    const { ask, admin, order, notes, due, wait, code, amount } = kept;
    await suspend('suspended')(kept, thing);
    expect(await order()).toMatchObject({
      unsure: 'waits',
      comes_back: amount,
      message: expect.stringContaining(why),
    });
    const told = (await notes()).filter(({ title }) => title === 'Your booking is not sure any more');
    expect(told).toMatchObject([{ link: `?order=${code}` }]);
    // The team finds the order at its desk for cases, with a phone number other than the one typed
    // in the booking.
    const { waits } = (await ask<TeamWaits>('GET api/team/waits', undefined, admin)).body;
    expect(waits.find(one => one.code === code)).toMatchObject({ desk: 'cases', phone: '+254700000001' });

    // Opening again before the time runs out makes the booking sure, and the newest note, which
    // comes first, tells the guest so.
    await suspend('live')(kept, thing);
    expect([(await order()).unsure, (await notes())[0]!.title]).toEqual([
      undefined,
      'Your booking goes ahead',
    ]);
    await suspend('suspended')(kept, thing);
    // Its time begins when its guest is told.
    await order();
    // After the second stop 25 hours go by with no word from anybody, and the whole amount goes
    // back.
    await wait(25);
    expect(await order()).toMatchObject({ refunded: amount, message: expect.stringContaining(why) });
    expect(await due()).toBe(0);
  },
);

test('a boat that rests has to work again half a day before: else its guest has the money back, and its owner earns nothing', async () => {
  const { ask, captain, item, order, due, wait, amount } = await paidFor('trip');
  const boat = `PATCH api/fleet/boats/${item.boat_id}`;
  await ask(boat, { photos: [], active: false }, captain);
  // A boat that its owner rests does not make the booking unsure at once, unlike one that the team
  // has suspended.
  expect((await order()).unsure).toBeUndefined();
  await wait(7 * 24);
  expect((await order()).refunded).toBeUndefined();
  // With the seven days before, 168 + 44 = 212 hours have gone by, four short of nine full days.
  // The refund falls somewhere within these last 44.
  await wait(44);
  expect(await order()).toMatchObject({ refunded: amount });
  expect(await due()).toBe(0);
});

test('on a day that its business closes a guest can be asked for another one, and takes it or the money', async () => {
  const { ask, guest, admin, item, now, order, notes, code } = await paidFor('stay');
  const seller = (await now()).businesses.find(({ id }) => id === item.business)!;
  const close = (way: Way) =>
    ask(
      `PATCH api/admin/biz/${seller.slug}`,
      { closures: [{ from: DAY, to: DAY }], promised: { [code]: way } },
      admin,
    );
  // Not every way is open here: 'others' is refused and leaves the day as it was, while 'day'
  // closes it and hands the choice to the guest.
  expect((await close('others')).status).toBe(409);
  expect((await close('day')).status).toBe(200);
  expect((await order()).unsure).toBe('choose');
  expect((await notes())[0]).toMatchObject({ title: 'Choose another day or your money' });
  const choose = (date: string) => ask(`POST api/orders/${code}/weather`, { action: 'move', date }, guest);
  // The calls run in this order: the closed day is refused with 409, and the guest can still take
  // the later one.
  expect([(await choose(DAY)).status, (await choose(LATER)).status]).toEqual([409, 200]);
  expect(await order()).toMatchObject({ date_for: LATER, status: 'paid' });
  expect((await order()).unsure).toBeUndefined();
});

test('an agent who keeps a page closes no day with the money of its guests, and reads what friends have paid', async () => {
  const { ask, agent, item, now, order, book, code } = await paidFor('stay');
  const friends = await book({ date_for: LATER });
  const { businesses, orders } = await now();
  const seller = businesses.find(({ id }) => id === item.business)!;
  // With no owners and no staff left, the page is one that an agent may keep.
  Object.assign(seller, { owners: [], staff: [] });
  // Set by hand, so that the money to give back (300) can be told apart from the price of the
  // booking.
  orders.find(one => one.code === friends.code)!.shared = 300;
  await ask('POST test/town', { businesses, orders });
  const close = (day: string, promised: Record<string, Way> = {}) =>
    ask<{ now?: CountsOn[] }>(
      `PATCH api/admin/biz/${seller.slug}`,
      { closures: [{ from: day, to: day }], promised },
      agent,
    );
  // Sent without a promise, the change answers with the orders that it touches and what would go
  // back for them.
  expect((await close(LATER)).body.now).toMatchObject([{ code: friends.code, back: 300 }]);
  // Calling off would send money back, which the agent may not decide. Keeping the booking moves
  // no money, so the same closure passes with 'keep' below.
  expect((await close(DAY, { [code]: 'off' })).status).toBe(403);
  expect(await order()).toMatchObject({ status: 'paid' });
  expect((await close(DAY, { [code]: 'keep' })).status).toBe(200);
});

test('what is hidden from guests can still be paid by those for whom it is kept, and by nobody else', async () => {
  const { ask, guest, captain, item, book, order } = await paidFor('trip');
  // Reserved but not yet paid: this is the order that has to outlive the hiding.
  const held = await book({ reserve: true, date_for: LATER });
  const hide = (way: Way) =>
    ask(`PATCH api/items/${item.id}`, { status: 'hidden', promised: { [held.code]: way } }, captain);
  expect((await hide('keep')).status).toBe(200);
  expect(await order(held.code)).toMatchObject({ status: 'awaiting_payment' });
  // Another day of the same hidden trip gets no order, though the held one can still be paid.
  expect(await book({ date_for: townDay(17) })).toBeUndefined();
  expect((await ask(`POST api/orders/${held.code}/pay`, {}, guest)).status).toBe(200);
  expect(await order(held.code)).toMatchObject({ status: 'paid' });
});

test('a house that changes hands takes its bookings along, and its guest reads who expects them', async () => {
  const { ask, admin, now, item, code, order, notes } = await paidFor('stay');
  // Any other live business will do as the new owner.
  const to = (await now()).businesses.find(({ id, status }) => id !== item.business && status === 'live')!;
  expect((await ask(`POST api/wiz/items/${item.id}/move`, { to: to.slug }, admin)).status).toBe(200);
  expect((await order()).provider).toMatchObject({ slug: to.slug, name: to.name });
  expect((await notes())[0]).toMatchObject({
    title: 'Another business expects you now',
    body: expect.stringContaining(to.name),
  });
  // The order itself has to change its business too, not just the listing that it points to.
  expect((await now()).orders.find(one => one.code === code)!.business).toBe(to.id);
});

test('who has paid still finds and asks a business that its owner has closed, and nobody else does', async () => {
  const { ask, guest, captain, admin, item, now, order } = await paidFor('trip');
  expect((await order()).off_sale).toBeUndefined();
  const { slug, name } = (await now()).businesses.find(({ id }) => id === item.business)!;
  expect((await ask(`POST api/provider/${slug}/delete`, { confirm: name }, captain)).status).toBe(200);
  // Once the listing is off sale, the order carries its place and attributes, so the guest can
  // still find the way.
  expect((await order()).off_sale).toMatchObject({ lat: item.lat, lng: item.lng, attrs: item.more?.attrs });
  const write = async (who: typeof guest) =>
    (await ask('POST api/chats', { shop: slug, body: 'Where do we meet?' }, who)).status;
  // Being on the team does not help: the admin has paid for nothing here and gets 404 where the
  // guest gets through.
  expect([await write(guest), await write(admin)]).toEqual([200, 404]);
});

test('a shop that closes for a season says what becomes of what lies there paid, and sells nothing until it opens', async () => {
  const { ask, guest, admin, now, book, order } = await paidFor('trip');
  // Sold by a shop and not tied to a day; the trip from paidFor serves only to set up the town.
  const { id, business } = (await now()).items.find(({ title }) => title === 'Striped kikoi')!;
  const { slug } = (await now()).businesses.find(one => one.id === business)!;
  const buy = { item_id: id, date_for: '', pay_now: true };
  const { code } = await book(buy);
  // It opens again on a Monday: some shops have a day off.
  const opening = 63 - weekdayOf(townDay());
  // Both ends of the closure count, so close(opening - 1) means open again on day opening. If
  // today is weekday 2, opening is 63 - 2 = 61 and the last closed day is 60; 2 + 61 is nine whole
  // weeks, which lands on weekday 0.
  const close = (days: number, promised: Record<string, Way> = {}) =>
    ask(
      `PATCH api/admin/biz/${slug}`,
      { closures: [{ from: townDay(), to: townDay(days) }], promised },
      admin,
    );
  // Two days need no word about the paid order; the long closure below is refused until there is
  // one.
  expect((await close(2)).status).toBe(200);
  // Whoever wants the same once more reads that they have it.
  expect(await book(buy)).toBeUndefined();
  expect(await book(buy)).toMatchObject({ status: 'paid' });
  expect((await close(opening - 1)).status).toBe(409);
  const second = (await now()).orders.at(-1)!.code;
  // Two orders for the same thing may end differently, as the way is given for each code.
  expect((await close(opening - 1, { [code]: 'off', [second]: 'keep' })).status).toBe(200);
  expect([(await order(code)).status, (await order(second)).status]).toEqual(['cancelled', 'paid']);
  expect((await order(code)).refunded).toBe(1190);

  // The same words have to reach a buyer who is refused and one who only asks for a delivery
  // price.
  const opens = expect.stringContaining(`opens again on ${nice(townDay(opening))}`);
  const again = await ask('POST api/orders', { ...buy, qty: 1, phone: '0712345678' }, guest);
  expect(again).toMatchObject({ status: 409, body: { error: opens } });
  const drop = { kind: 'house', text: 'Fort Lane House', area: 'Shela' };
  expect((await ask('POST api/shop/quote', { items: [id], drop })).body).toMatchObject({ note: opens });
});

test('who hides a house, because it is let for a year, says what becomes of those who have paid for a night', async () => {
  const { ask, admin, item, code, order, amount } = await paidFor('stay');
  const hide = (promised: Record<string, Way>) =>
    ask(`PATCH api/items/${item.id}`, { status: 'hidden', promised }, admin);
  // Hiding with a paid night ahead is refused until that order has its way.
  expect((await hide({})).status).toBe(409);
  expect((await hide({ [code]: 'off' })).status).toBe(200);
  expect(await order()).toMatchObject({ status: 'cancelled', refunded: amount });
});

test('whoever no longer fits into a house reads nothing of a boat', async () => {
  const { ask, admin, now, item, book, notes } = await paidFor('stay');
  const { guests, more } = (await now()).items.find(({ id }) => id === item.id)!;
  // The party fills the house to the last place, and the change takes one away: with room for 6, a
  // booking for 6 meets a limit of 5.
  const { code } = await book({ pay_now: true, date_for: LATER, facts: { people: guests } });
  const attrs = { ...more?.attrs, guests: guests! - 1 };
  const change = (promised: Record<string, Way>) =>
    ask<{ now?: CountsOn[] }>(`PATCH api/wiz/items/${item.id}`, { attrs, promised }, admin);
  // Just this order is listed. The first booking, which named no number of people, is not touched.
  expect((await change({})).body.now).toMatchObject([{ code }]);
  expect((await change({ [code]: 'off' })).status).toBe(200);
  const told = (await notes()).find(({ title }) => title === 'Money goes back to you');
  expect(told!.body).toContain('The business cancelled it');
});

test('who closes for a season is not sold as a part of a trip on those days', async () => {
  const { ask, guest, captain, now } = await paidFor('trip');
  const open = async () =>
    (await ask<{ token: string }[]>('GET api/shared-trips')).body.map(({ token }) => token);
  // The answer is not used; the shared trips are asked for once before partner_trips is read from
  // the town.
  await open();
  const { id, token, parts } = (await now()).partner_trips!.find(trip =>
    trip.parts.some(({ agreed }) => !agreed),
  )!;
  // Agrees to the first part still open, found by its place in the list, after which the trip is
  // on offer.
  await ask(
    `POST api/provider/shared-trips/${id}`,
    { i: parts.findIndex(({ agreed }) => !agreed), ok: true },
    captain,
  );
  expect(await open()).toContain(token);
  const closures = [{ from: townDay(), to: townDay(60) }];
  await ask('PATCH api/provider/profile', { closures }, captain);
  expect(await open()).not.toContain(token);
  const join = { people: 2, phone: '0712345678' };
  // Knowing the token from before does not help: joining fails as well, not just the listing.
  expect((await ask(`POST api/shared-trips/${token}/join`, join, guest)).status).toBe(404);
});

test.each([
  ['day', 'Your guest chooses another day or the money', 'Your guest chooses another day or the money'],
  ['off', 'A booking is off: its guest has the money back', 'This request is off: you need not go'],
] as const)(
  'the team closes a day, and each guest gets: %s. Its owner hears so, and the captain whom they have hired',
  async (way, owners, captains) => {
    const { ask, captain, admin, now, item, code, notes } = await paidFor('trip');
    const { boats, people, businesses } = await now();
    const sailor = people.find(({ email }) => email === 'runner@zandrel.example')!;
    // The captain is tied to the boat by phone number alone, so the number has to be that of a
    // person in the town for the note to find them.
    const hired = boats.map(one => (one.id === item.boat_id ? { ...one, captain_phone: sailor.phone } : one));
    await ask('POST test/town', { boats: hired });
    const { slug } = businesses.find(({ id }) => id === item.business)!;
    const closed = { closures: [{ from: DAY, to: DAY }], promised: { [code]: way } };
    expect((await ask(`PATCH api/provider/profile?as=${slug}`, closed, admin)).status).toBe(200);
    expect((await notes(captain))[0]!.title).toBe(owners);
    const { notes: told } = await now();
    // Read from the notes of the town, as the hired captain is not signed in here.
    expect(told!.find(({ person }) => person === sailor.id)!.title).toBe(captains);
  },
);
