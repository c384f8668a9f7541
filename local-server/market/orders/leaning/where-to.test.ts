/*
 * Plays whole courses through the town's routes and checks what a guest reads about a thing whose
 * destination has changed. Three tables of functions supply a place, a thing and a change; the
 * table test takes one of each, books the place, then the thing, makes the change and compares the
 * readings. The tests below it follow single courses: the guest answers, stays silent, pays,
 * fetches it or books anew. Each builds its own town with `guestTown`, whose helpers share one
 * list of items and act as the guest unless told otherwise.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder } from '../../../../src/business/types';
import type { MyHireRequest } from '../../../../src/hire/types';
import type { CarryWork } from '../../../../src/market/delivery/types';
import type { Order, OrderAnswer, Payment } from '../../../../src/market/types';
import type { ServerNote } from '../../../../src/me/types';
import { isOff } from '../../../../src/places/orders/states';
import type { WhereTo } from '../../../../src/places/orders/where-to';
import type { ServerItem } from '../../../../src/places/types';
import { momentOf, townDay } from '../../../../src/shell/calendar/dates';
import { freshTown } from '../../../testing/fresh-town';

/** What was sent to a booking when that is cancelled, moved, or gives way to another house. */

const PHONE = '0700000001';
/**
 * Titles have to match the town's items to the letter: `book` finds an item by its title alone and
 * has no other way to it.
 */
const [HOUSE, OTHER, SAIL] = ['Tower house for six', 'Hammock on the roof', 'Sunset dhow sail from Shela'];
const [MEAL, BAG, VISIT] = ['Chicken biryani', 'Palm-leaf basket', 'Massage in your own house'];
const POT = 'Pot of pilau for eight';
/**
 * One day on, so that an hour such as 16:00 on it is still to come at whatever hour the tests run.
 */
const DAY = townDay(1);
/**
 * Must stay equal to the constant of the same name in sent.ts, which is not exported: a change of
 * wording there has to be made here too.
 */
const ASKED = 'Not known yet: the guest is asked';

async function guestTown() {
  const town = freshTown();
  const signIn = (name: string) => town.signIn(`${name}@zandrel.example`);
  const [guest, cook, captain] = [await signIn('guest'), await signIn('kitchen'), await signIn('captain')];
  // Open from 00:00 to 23:59 and with no smallest order, so that one meal for 16:00 is not turned
  // down for its hour or its size.
  const limits = { open_time: '00:00', last_time: '23:59', day_cap: 20, min_order: 0, bulk_qty: 15 };
  await town.ask('POST api/kitchen/limits', { ...limits, bulk_hours: 4, villages: '', paused: false }, cook);
  // Each record is read first because it is posted back whole with only its hours taken out; the
  // first id serves below to give two items to the captain.
  const { businesses } = (await town.ask<{ businesses: { id: number }[] }>('GET test/town?businesses')).body;
  await town.ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent', stops: 'new' },
    businesses: businesses.map(one => ({ ...one, hours: undefined })),
  });
  // The captain lets the house, and cooks, too.
  for (const title of [HOUSE, POT]) await town.ask('POST test/item', { title, business: businesses[0]!.id });
  // Read once, after both items have changed hands; `book` looks titles up in this list and does
  // not ask again.
  const items = (await town.ask<ServerItem[]>('GET api/items')).body;
  const as = <T>(road: string, body?: object, who = guest) => town.ask<T>(road, body, who);
  // Books as the guest and pays at once. `more` is spread last and so wins: `pay_now: false`
  // leaves the order unpaid, and a `qty` replaces the 1.
  const book = async (title: string, more: object = {}): Promise<string> => {
    const { id } = items.find(one => one.title === title)!;
    const wish = { item_id: id, qty: 1, phone: PHONE, pay_now: true, ...more };
    const { status, body } = await as<{ order: Order }>('POST api/orders', wish);
    // Title, status and error are compared together, so a booking that fails stops the test here
    // and names the item, not some later step.
    expect([title, status, body.error]).toEqual([title, 200, undefined]);
    return body.order.code;
  };
  const see = async (code: string): Promise<Order> => (await as<Order>(`GET api/orders/${code}`)).body;
  /** Where its guest reads that a thing goes, and the link under which they are asked for it. */
  const goes = async (
    code: string,
  ): Promise<{ where?: WhereTo; note?: string; to?: string; asks: string }> => {
    // Hires are kept apart from orders, so a code is looked for among the requests first and read
    // as an order only when it is not there.
    const hires = (await as<{ requests: MyHireRequest[] }>('GET api/me/requests')).body.requests;
    const hire = hires.find(one => one.code === code);
    if (!hire) return { asks: code, ...(await see(code)) };
    // A hire is put into the same shape as an order's `where`, so that the table test can hold
    // both to the same expectations.
    const where: WhereTo = hire.asks_where ? { at: 'asked' } : { at: 'place', text: hire.place };
    return { asks: '?go=requests', where, note: '' };
  };
  // The captain cancels here, as the one who sells. Tests in which the guest calls something off
  // post the status themselves, without the third argument of `as`.
  const cancel = async (code: string) => {
    const { body } = await as(`POST api/orders/${code}/status`, { status: 'cancelled' }, captain);
    expect(body.error).toBeUndefined();
  };
  return { town, as, book, see, goes, cancel, captain };
}
type Town = Awaited<ReturnType<typeof guestTown>>;

/** Where a thing is sent: with its booking's code, or as somebody has typed it. */
const PLACES: Record<string, (town: Town) => Promise<{ drop: object; text: string; code?: string }>> = {
  'the booked house': async ({ book }) => {
    const code = await book(HOUSE, { date_for: DAY, qty: 2 });
    // The app writes its name into the field, and nobody says that it is a booking.
    return { drop: { kind: 'house', text: HOUSE }, text: HOUSE, code };
  },
  'a sail': async ({ book }) => {
    // Unlike the house, the sail is named by its code in `trip`, so the text 'Our sail' need not
    // match any title.
    const code = await book(SAIL, { date_for: DAY });
    return { drop: { kind: 'boat', text: 'Our sail', trip: code }, text: 'Our sail', code };
  },
  'a typed place': async ({ book }) => {
    // The counter-case: a house is booked and later cancelled here too, but the thing goes to a
    // door that is not that house, so nothing about it may change.
    const code = await book(HOUSE, { date_for: DAY, qty: 2 });
    return { drop: { kind: 'house', text: 'The blue door' }, text: 'The blue door', code };
  },
};

const SLOT = `${DAY} 16:00`;

/**
 * Orders first without paying, then pays with the place, since the drop travels with the payment.
 * Only a meal is given a slot when it is ordered.
 */
async function paid({ as, book }: Town, title: string, drop: object): Promise<string> {
  const code = await book(title, { pay_now: false, ...(title === MEAL && { food_slot: SLOT }) });
  // `drop` comes last, so a sail's 'boat' and its `trip` replace the 'house' given here, while
  // area and time stay. The slot's space becomes a T for this field.
  const where = { kind: 'house', area: 'Shela', when: SLOT.replace(' ', 'T'), ...drop };
  const { body } = await as<Payment>('POST api/shop/pay', {
    codes: [code],
    deliver: [code],
    phone: PHONE,
    drop: where,
  });
  expect(body.error).toBeUndefined();
  return code;
}

/**
 * Each entry notes the place in its own way: as a drop, in a note after 'Come to:', as a fact, or
 * as plain text. Only the meal and the bag pass `trip` on, and the table pairs the sail with these
 * two alone. What comes back is the code under which the thing is read later.
 */
const THINGS: Record<string, (town: Town, drop: { text: string; trip?: string }) => Promise<string>> = {
  'a meal': (town, drop) => paid(town, MEAL, drop),
  'a bag': (town, drop) => paid(town, BAG, drop),
  'somebody who comes': ({ book }, { text }) =>
    book(VISIT, { date_for: DAY, note: `Time 16:00 · Come to: ${text}` }),
  'a porter at the boat': ({ book }, { text: to }) =>
    book('Porter from the jetty', {
      date_for: DAY,
      facts: { time: '12:40', lands: '12:00', place: 'the airport boat', to },
    }),
  'an errand': async ({ as }, { text }) => {
    // The pickup lies on the booked house's day; `errandTo` takes the errand's day from its pickup
    // when it looks for the booking behind the typed name.
    const errand = { place: 'Kikoi Kona', drop_text: text, pickup_at: SLOT };
    const { body } = await as<OrderAnswer>('POST api/errands', errand);
    expect(body.error).toBeUndefined();
    return body.order.code;
  },
  'somebody who is hired': async ({ as }, { text }) => {
    const hire = { service: 'cook', date_from: DAY, days: 1, hours: '16:00', place: text, phone: PHONE };
    const { body } = await as<{ code: string }>('POST api/hire', hire);
    expect(body.error).toBeUndefined();
    return body.code;
  },
};

/**
 * Each gets the code of the place's booking, never that of the thing sent there, so whatever
 * happens to the thing follows from the booking alone.
 */
const CHANGES: Record<string, (town: Town, code: string) => Promise<unknown>> = {
  'is cancelled': ({ cancel }, code) => cancel(code),
  'gives way to another house': async ({ book, cancel }, code) => {
    // The other house is there before the first is cancelled, so there is somewhere to send things
    // at once. The next entry turns this round: the guest is without a house for a moment, and the
    // later booking has to settle the question.
    await book(OTHER, { date_for: DAY });
    await cancel(code);
  },
  'gives way to a house that is booked later': async ({ book, cancel }, code) => {
    await cancel(code);
    await book(OTHER, { date_for: DAY });
  },
  'has other days': async ({ town, as }, code) => {
    // All orders are posted back with only this one marked, which lets its guest choose other days
    // without a captain calling wind. The new date is five days after `DAY`, so the thing stays
    // behind on a day without its house.
    const { orders } = (await town.ask<{ orders: Order[] }>('GET test/town?orders')).body;
    const asked = orders.map(one => (one.code === code ? { ...one, blown_off: 1, not_then: true } : one));
    await town.ask('POST test/town', { orders: asked });
    const wish = { action: 'move', date: townDay(6) };
    expect((await as(`POST api/orders/${code}/weather`, wish)).status).toBe(200);
  },
  'is moved': async ({ as, captain }, code) => {
    // The day after `DAY`. What was to be handed over aboard is expected to move along, which the
    // table calls 'moved'.
    const date = townDay(2);
    await as(`POST api/orders/${code}/windy`, {}, captain);
    expect((await as(`POST api/orders/${code}/weather`, { action: 'move', date })).status).toBe(200);
  },
};

const there = 'Hammock on the roof, Two Lanes Banda';

// 'asked', 'off' and 'moved' are outcomes; any other last word is text that the guest must read.
// With a cancelled sail the meal is 'off', for `meal` has an `off` when it goes aboard, while the
// bag is 'asked', for `bag` has none.
test.each<[thing: string, place: string, change: string, becomes: string]>([
  ['a meal', 'the booked house', 'is cancelled', 'asked'],
  ['a meal', 'the booked house', 'has other days', 'asked'],
  ['a meal', 'the booked house', 'gives way to another house', there],
  ['a meal', 'the booked house', 'gives way to a house that is booked later', there],
  ['a meal', 'a sail', 'is cancelled', 'off'],
  ['a meal', 'a sail', 'is moved', 'moved'],
  ['a meal', 'a typed place', 'is cancelled', 'The blue door'],
  ['a bag', 'the booked house', 'is cancelled', 'asked'],
  ['a bag', 'the booked house', 'has other days', 'asked'],
  ['a bag', 'the booked house', 'gives way to another house', there],
  ['a bag', 'the booked house', 'gives way to a house that is booked later', there],
  ['a bag', 'a sail', 'is cancelled', 'asked'],
  ['a bag', 'a sail', 'is moved', 'moved'],
  ['a bag', 'a typed place', 'is cancelled', 'The blue door'],
  ['somebody who comes', 'the booked house', 'is cancelled', 'asked'],
  ['somebody who comes', 'the booked house', 'has other days', 'asked'],
  ['somebody who comes', 'the booked house', 'gives way to another house', there],
  ['somebody who comes', 'the booked house', 'gives way to a house that is booked later', there],
  ['somebody who comes', 'a typed place', 'is cancelled', 'The blue door'],
  ['a porter at the boat', 'the booked house', 'is cancelled', 'asked'],
  ['a porter at the boat', 'the booked house', 'gives way to another house', there],
  ['a porter at the boat', 'the booked house', 'gives way to a house that is booked later', there],
  ['an errand', 'the booked house', 'is cancelled', 'asked'],
  ['an errand', 'the booked house', 'has other days', 'asked'],
  ['an errand', 'the booked house', 'gives way to another house', there],
  ['an errand', 'the booked house', 'gives way to a house that is booked later', there],
  ['an errand', 'a typed place', 'is cancelled', 'The blue door'],
  ['somebody who is hired', 'the booked house', 'is cancelled', 'asked'],
  ['somebody who is hired', 'the booked house', 'has other days', 'asked'],
  ['somebody who is hired', 'the booked house', 'gives way to another house', there],
  ['somebody who is hired', 'the booked house', 'gives way to a house that is booked later', there],
  ['somebody who is hired', 'a typed place', 'is cancelled', 'The blue door'],
])('%s is sent to %s, and that %s: %s', async (thing, place, change, becomes) => {
  const town = await guestTown();
  const { drop, text, code } = await PLACES[place]!(town);
  const sent = await THINGS[thing]!(town, { text, ...drop });
  // Taken before the change, as 'moved' is proved by a later handover than this one.
  const before = await town.see(sent);
  // Read while the booking still stands, since it foretells what a cancellation would leave
  // without a place. Entries of `hired_with` are swapped for the sent code below, so for a hire
  // only their number is checked.
  const { placeless: { only_with, hired_with } = {} } = await town.see(code!);
  await CHANGES[change]!(town, code!);
  const { where, note, to, asks } = await town.goes(sent);
  const { notes } = (await town.as<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  // A note counts as a question only while it has no `since` and its link leads to this very
  // thing; this matters where a house booked later has answered it.
  const isAsked = notes.some(
    ({ title, link, since }) => /^Where should .* now\?$/.test(title) && link?.includes(asks) && !since,
  );
  expect(isAsked).toBe(becomes === 'asked');
  // Whoever cancels it reads that before.
  if (change === 'is cancelled')
    expect(only_with ?? hired_with?.map(() => sent)).toEqual(isAsked ? [sent] : undefined);
  // The place shows in `where`, in the note or in the fact `to`, depending on the thing, so all
  // three are searched as one text. A missing one reads 'undefined', which matches no expected
  // place.
  const said = `${where && 'text' in where ? where.text : ''} ${note} ${to}`;
  if (becomes === 'off') expect(isOff(await town.see(sent))).toBe(true);
  else if (becomes === 'moved') expect((await town.see(sent)).handover!.at > before.handover!.at).toBe(true);
  else if (becomes === 'asked') expect(where).toEqual({ at: 'asked' });
  else expect(said).toContain(becomes);
  // For these two the place stands in the booking itself, so the words of `ASKED` are written
  // there. The others show the question through `where` alone.
  const inNote = ['somebody who comes', 'a porter at the boat'].includes(thing);
  expect(said.includes(ASKED)).toBe(inNote && becomes === 'asked');
});

test('the guest says where it goes now: whoever carries it reads that, and all of that day goes along', async () => {
  const town = await guestTown();
  const { text, code } = await PLACES['the booked house']!(town);
  // Two things for the same house and day; the answer is given under the bag's code only, and the
  // meal has to follow it.
  const [bag, meal] = [await paid(town, BAG, { text }), await paid(town, MEAL, { text })];
  await town.cancel(code!);
  const runner = await town.town.signIn('runner@zandrel.example');
  const say = (drop: object) =>
    town.as(`POST api/orders/${bag}/where`, { drop: { kind: 'house', text: 'The green door', ...drop } });
  // Both were paid for a way within Shela, so a place that costs more to reach is refused and the
  // question stays open for the next try.
  expect((await say({ area: 'Mokowe' })).body.error).toContain('more to bring it there');
  expect((await say({ area: 'Shela' })).status).toBe(200);
  for (const one of [bag, meal])
    expect((await town.see(one)).where).toMatchObject({ text: expect.stringContaining('The green door') });
  const { open } = (await town.as<CarryWork>('GET api/work/deliveries', undefined, runner)).body;
  expect(open.map(({ quote }) => quote.to)).toContain('The green door, Shela');
  // The question is settled and the order is paid, so the route has nothing left to change and
  // answers 409.
  expect((await say({ area: 'Shela' })).status).toBe(409);
});

test('nobody cooks for a guest who does not say where, and the money goes back', async () => {
  const town = await guestTown();
  const { text, code } = await PLACES['the booked house']!(town);
  const [bag, meal] = [await paid(town, BAG, { text }), await paid(town, MEAL, { text })];
  await town.cancel(code!);
  expect((await town.see(meal)).where).toEqual({ at: 'asked' });
  // Moves the clock to 15:30, half an hour before the slot. The meal was still 'asked' just above,
  // so it is the passing of time that ends it.
  await town.town.ask('POST test/wait', { ms: momentOf(SLOT) - 30 * 60_000 - Date.now() });
  expect(isOff(await town.see(meal))).toBe(true);
  // A basket is still to be had at its shop.
  expect(await town.see(bag)).toMatchObject({ delivers: false, where: { at: 'shop' } });
});

test('what its shop has agreed to is paid with its way to the guest, and friends share nothing that is brought nowhere', async () => {
  const { as, book, see, captain } = await guestTown();
  const code = await book(POT, { pay_now: false });
  await as(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }, captain);
  expect((await see(code)).where).toEqual({ at: 'asked' });
  // Tried while the place is still open: friends cannot share a sum to which the way may yet be
  // added.
  const split = () => as(`POST api/orders/${code}/split`, { people: [{ name: 'Ana' }] });
  expect((await split()).status).toBe(409);
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  await as(`POST api/orders/${code}/where`, { drop });
  // The way is shown apart from the amount and joins it only in the payment: with a pot of 4000
  // and a way of 300, the total has to be 4300.
  const { amount, brings } = await see(code);
  expect(brings).toBeGreaterThan(0);
  const { body } = await as<Payment>(`POST api/orders/${code}/pay`, { phone: PHONE });
  expect(body.total).toBe(amount + brings!);
  expect(await see(code)).toMatchObject({ delivers: true, handover: { to: 'The blue door' } });
});

test('what was to be brought and is called off before it is paid is fetched by nobody', async () => {
  const { as, book, see, captain } = await guestTown();
  const code = await book(POT, { pay_now: false });
  await as(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }, captain);
  await as(`POST api/orders/${code}/where`, {
    drop: { kind: 'house', text: 'The blue door', area: 'Shela' },
  });
  // Shows that the place had been noted, so that its absence after the cancellation is owed to
  // `isOff` in `whereOf` and not to an answer that never arrived.
  expect((await see(code)).where).toMatchObject({ text: 'The blue door' });
  await as(`POST api/orders/${code}/status`, { status: 'cancelled' });
  const { status, where } = await see(code);
  expect([status, where]).toEqual(['cancelled', undefined]);
});

test('a pot that its guest fetches has a day and an hour, which its cook reads', async () => {
  const { as, book, see, captain } = await guestTown();
  const code = await book(POT, { pay_now: false });
  await as(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }, captain);
  // `fetchedAt` splits this at the T into day and time, and refuses with 400 a moment that is not
  // still to come, such as yesterday's.
  const fetch = (when: string) => as(`POST api/orders/${code}/where`, { collect: true, when });
  expect((await fetch(`${townDay(-1)}T12:30`)).status).toBe(400);
  expect((await fetch(`${DAY}T12:30`)).status).toBe(200);
  await as<Payment>(`POST api/orders/${code}/pay`, { phone: PHONE });
  // Shared by both readings, so that guest and cook are held to the same day and hour.
  const when = { status: 'confirmed', date_for: DAY, time: '12:30' };
  expect(await see(code)).toMatchObject({ ...when, where: { at: 'shop' } });
  const [booked] = (await as<BusinessOrder[]>(`GET api/provider/orders?code=${code}`, undefined, captain))
    .body;
  expect(booked).toMatchObject({ ...when, picked_up: true });
});

test('who was asked for with one house comes to the one that is booked, and a boat to Shela takes nobody to another island', async () => {
  const { as, book, goes, cancel } = await guestTown();
  const items = (await as<ServerItem[]>('GET api/items')).body;
  const beside = items.find(({ title }) => title === OTHER)!.id;
  // The cook is asked for together with `OTHER`, which is never booked; once `HOUSE` is, the
  // cook's place has to change to that.
  const wish = { service: 'cook', date_from: DAY, days: 1, phone: PHONE, place: OTHER, beside };
  const cook = (await as<{ code: string }>('POST api/hire', wish)).body.code;
  const house = await book(HOUSE, { date_for: DAY });
  expect((await goes(cook)).where).toEqual({ at: 'place', text: HOUSE });

  const facts = { time: '12:00', lands: '12:00', to: HOUSE };
  const boat = await book('Airport boat to Shela', { date_for: DAY, facts });
  // With no house left, the next booking decides: the cook can follow to it, but the boat's own
  // route ends in Shela, so its guest is asked instead.
  await cancel(house);
  await book('Velora Sands', { date_for: DAY });
  expect((await goes(cook)).where).toEqual({ at: 'place', text: 'Velora Sands' });
  expect((await goes(boat)).to).toBe(ASKED);
});

test.each(['says another place', 'books another house'])(
  'whose house is off reads it with the refund, and pays nobody who comes before they know where: the guest %s',
  async answer => {
    const town = await guestTown();
    const { as, book, see } = town;
    const { text, code } = await PLACES['the booked house']!(town);
    // Left unpaid on purpose, for the test is about whether it can be paid while nobody knows
    // where to come.
    const visit = await book(VISIT, { date_for: DAY, note: `Time 16:00 · Come to: ${text}`, pay_now: false });
    const notes = async () =>
      (await as<{ notes: { title: string; body: string }[] }>('GET api/me/notes')).body.notes;
    const pay = () => as<Payment>(`POST api/orders/${visit}/pay`, { phone: PHONE });

    await as(`POST api/orders/${code}/status`, { status: 'cancelled' });
    expect((await see(visit)).where).toEqual({ at: 'asked' });
    const said = await notes();
    expect(said.find(({ title }) => title === 'Cancelled')?.body).toMatch(/KES .* back/);
    expect(said.map(({ title }) => title)).toContain('Where should they come now?');
    expect(await pay()).toMatchObject({ status: 409, body: { error: 'Say where to come' } });

    // Both ways must open the payment again: a new house answers by itself and sends a note, while
    // a typed place goes through the route.
    if (answer === 'books another house') {
      await book(OTHER, { date_for: DAY });
      expect((await notes()).map(({ title }) => title)).toContain('They come to your other house');
    } else {
      const drop = { kind: 'house', text: 'The green door', area: 'Shela' };
      expect((await as(`POST api/orders/${visit}/where`, { drop })).status).toBe(200);
      // A typed place has no `trip`, so `byName` adds the village to the text; a booked house
      // would stand there by its name alone.
      expect((await see(visit)).note).toBe('Come to: The green door, Shela');
    }
    expect((await pay()).status).toBe(200);
  },
);
