/*
 * Changes a trip or a boat in a fresh test town and checks what becomes of all that its guest has
 * booked around it: food, guides, photographers, porters and the house. guestTown signs people in
 * and gives the helpers; outing and landing add the bookings that lean on a sail or on a flight. A
 * test then lets the captain, the guest or a standstill change the main booking, moves the clock
 * on, and reads the orders, requests and notes through the same calls that an app would make. The
 * tests read notes as newest first, so a lookup by index or with find takes the latest one. A test
 * has a town of its own, and within it the order of the steps matters, as a later step starts from
 * the state and the clock that the earlier ones left.
 */
import { expect, test } from 'vitest';
import type { AirportBooked } from '../../../../src/boats/airport/types';
import type { DaySheet } from '../../../../src/business/owner/types';
import type { MyHireRequest } from '../../../../src/hire/types';
import type { Order, OrderAnswer, Payment } from '../../../../src/market/types';
import type { ServerNote } from '../../../../src/me/types';
import { isOff } from '../../../../src/places/orders/states';
import { momentOf, nice, townDay } from '../../../../src/shell/calendar/dates';
import type { Town } from '../../../store/town';
import { freshTown } from '../../../testing/fresh-town';

/** A trip is changed, and with it all that its guest has booked for it. */

const HOUSE = 'Tower house for six';
/**
 * idOf finds listings by these exact titles, and the reasons that the server gives contain them
 * too, so a listing that is renamed in the town has to be renamed here.
 */
const [SAIL, MEAL, GUIDE] = ['Sunset dhow sail from Shela', 'Chicken biryani', 'Family photos on the dunes'];
/**
 * Counted from the day of the run, so that the hours which the tests name on DAY are still ahead
 * whenever they run.
 */
const [DAY, NEXT] = [townDay(2), townDay(3)];
const phone = '0712345678';

/**
 * What the helpers share is in this closure: the guest's session, the listings as they were at the
 * start, and how far the clock has been moved. Listings that a test adds later are not in items,
 * so idOf does not find them.
 */
async function guestTown() {
  const { ask, signIn, base } = freshTown('leans');
  const people = ['guest', 'captain', 'kitchen'].map(name => signIn(`${name}@zandrel.example`));
  // Promise.all keeps the order of the names, whichever sign-in ends first, so each session lands
  // in the right variable.
  const [guest, captain, kitchen] = await Promise.all(people);
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  // The businesses are written back without their hours, so that a booking at 09:00 or at 16:30
  // does not hang on when its seller is open.
  await ask('POST test/town', {
    fronts: [],
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
    businesses: businesses.map(one => ({ ...one, hours: undefined })),
  });
  // A title that no listing has gives undefined and not an error.
  const idOf = (title = '') => items.find(item => item.title === title)?.id;
  const book = async (
    title: string,
    { beside, ...more }: { beside?: string; [more: string]: unknown } = {},
  ) => {
    // What a test passes comes last and wins over these defaults, also when it is undefined: that
    // is how the basket is booked without a day. The title in beside is taken out before, or it
    // would overwrite the id that is looked up here.
    const wish = {
      item_id: idOf(title),
      beside: idOf(beside),
      qty: 1,
      date_for: DAY,
      pay_now: true,
      phone,
      ...more,
    };
    // A refused booking fails here with its own error, and not later on a code that does not
    // exist.
    const { body } = await ask<OrderAnswer>('POST api/orders', wish, guest);
    expect(body.error).toBeUndefined();
    return body.order.code;
  };
  const read = async (code: string) => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  // The guest's notes, unless another session is passed: a captain, a kitchen or an owner reads
  // their own.
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  // Where the clock stands as far as waitUntil knows. Waits that a test asks for directly are not
  // counted in it.
  let by = Date.now();
  // The server is told how long to wait, not until when, so each call sends the step from the last
  // one: 14:55 and then 15:05 sends 600,000 ms. Times have to be named in rising order, or the
  // step is negative.
  const waitUntil = async (time: string) => {
    await ask('POST test/wait', { ms: momentOf(time) - by });
    by = momentOf(time);
  };
  return {
    ask,
    signIn,
    base,
    guest,
    captain,
    kitchen,
    idOf,
    book,
    read,
    notes,
    waitUntil,
    own: businesses[0]!.id,
  };
}

/** A sail with food from a kitchen, and somebody who takes photos on it. */
async function outing() {
  const town = await guestTown();
  const { ask, book, guest, captain } = town;
  // The hour is given twice, as a fact of the booking and as its time; the reads and the waits
  // below count from 16:30.
  const sail = await book(SAIL!, { qty: 4, facts: { time: '16:30' }, time: '16:30' });
  const guide = await book(GUIDE!, { beside: SAIL, facts: { time: '16:30', place: 'Shela jetty' } });
  // The meal is not paid with its booking but in the checkout below, because only there is it said
  // that it goes to the boat.
  const meal = await book(MEAL!, { pay_now: false, food_slot: `${DAY} 16:00` });
  // The code of the sail in trip is what ties the meal to it; the guide is tied by beside instead,
  // which holds the id of the listing.
  const drop = { kind: 'boat', text: 'Our sail', area: 'Shela', when: `${DAY}T16:00`, trip: sail };
  const paid = await ask<Payment>(
    'POST api/shop/pay',
    { codes: [meal], deliver: [meal], phone, drop },
    guest,
  );
  expect(paid.body.error).toBeUndefined();
  // Without an argument the captain says that it may be too windy; with true they take it back.
  const windy = (off?: boolean) => ask(`POST api/orders/${sail}/windy`, { off }, captain);
  return { ...town, sail, guide, meal, windy };
}

/**
 * An order that has had nothing back may have no refunded at all, which counts as 0.
 */
const back = ({ refunded = 0 }: Order) => refunded > 0;

// The clock passes each deadline in turn. The meal for 16:00 still stands at 14:55 and is off at
// 15:05; the guide for 16:30 is off by 15:35; the sail itself is paid back only once its own hour
// has passed, at 16:35.
test('nobody cooks or sets out for a trip that may not sail, and all of its money goes back by itself', async () => {
  const { ask, signIn, guest, windy, kitchen, read, notes, waitUntil, sail, guide, meal } = await outing();
  const owner = await signIn('field@zandrel.example');
  const { items, businesses, people } = (await ask<Town>('GET test/town?items&businesses&people')).body;
  const of = items.find(({ title }) => title === GUIDE)!.business;
  // flatMap picks and maps in one go: an id is kept, and an empty list adds nothing.
  const owners = people.flatMap(({ id, email }) => (email.startsWith('field') ? id : []));
  // The business of the guide gets an owner with a session here, as otherwise nobody could read
  // what it is told when the request ends.
  await ask('POST test/town', {
    businesses: businesses.map(one => (one.id === of ? { ...one, owners } : one)),
  });
  await windy();
  expect((await read(guide)).part_off?.why).toBe(`${SAIL} may not take place`);
  expect((await notes()).filter(({ link }) => link.includes(guide))[0]?.title).toBe(
    'Do you still want this?',
  );
  // The kitchen may still accept while the sail is in doubt; only the step to cooking is refused,
  // so no food is wasted on a trip that may not sail.
  await ask(`POST api/food/${meal}/stage`, { to: 'accepted' }, kitchen);
  const cooks = () => ask(`POST api/food/${meal}/stage`, { to: 'cooking' }, kitchen);
  expect((await cooks()).body.error).toContain('may not take place');
  await waitUntil(`${DAY} 14:55`);
  expect(isOff(await read(meal))).toBe(false);
  await waitUntil(`${DAY} 15:05`);
  // The meal is paid back while the sail is not: what leans on a trip ends before the trip does.
  expect([await read(meal), await read(sail)].map(back)).toEqual([true, false]);
  const follows = await ask(`GET api/food/${meal}`, undefined, guest);
  expect(follows.body.error).toBe(`Cancelled · ${SAIL} may not take place`);
  await waitUntil(`${DAY} 15:35`);
  expect(back(await read(guide))).toBe(true);
  expect((await notes(owner))[0]!.title).toBe('This request is off: you need not go');
  await waitUntil(`${DAY} 16:35`);
  expect(back(await read(sail))).toBe(true);
});

test('when it sails after all, food is cooked and everybody comes as agreed', async () => {
  const { ask, windy, read, notes, kitchen, waitUntil, guide, meal } = await outing();
  await ask(`POST api/food/${meal}/stage`, { to: 'accepted' }, kitchen);
  const waits = async () => {
    const { list } = (await ask<DaySheet>(`GET api/provider/today?date=${DAY}`, undefined, kitchen)).body;
    return list.find(({ code }) => code === meal)!.on_hold;
  };
  await windy();
  expect((await notes(kitchen))[0]?.title).toBe('Wait: what this goes with may not take place');
  expect(await waits()).toBe(true);
  await windy(true);
  expect(await waits()).toBeUndefined();
  expect((await read(guide)).part_off).toBeUndefined();
  const goesOn = 'Go on: what this goes with takes place';
  // The older note stays in the list, but its since carries the title of the one that overtook it.
  // The slice is needed because toMatchObject wants arrays of equal length.
  expect((await notes(kitchen)).slice(0, 2)).toMatchObject([{ title: goesOn }, { since: goesOn }]);
  // By now the hour at which the meal and the guide would have been called off has passed, so a
  // doubt that was left behind would show here.
  await waitUntil(`${DAY} 16:20`);
  expect([await read(meal), await read(guide)].map(isOff)).toEqual([false, false]);
});

// At 15:40 the meal is 20 minutes away and the guide 50, so the point at which they would be
// called off is already behind them. A doubt at that moment must still leave time to take it back.
test.each([
  ['in the morning', '09:00'],
  ['less than an hour before', '15:40'],
])(
  '“too windy” that is said by mistake %s costs nobody their food, their guide or their photographer',
  async (_, at) => {
    const { ask, guest, idOf, kitchen, windy, read, waitUntil, guide, meal } = await outing();
    const wish = { service: 'photographer', date_from: DAY, days: 1, hours: 'in the afternoon', phone };
    await ask('POST api/hire', { ...wish, beside: idOf(SAIL) }, guest);
    await ask(`POST api/food/${meal}/stage`, { to: 'accepted' }, kitchen);
    // Three flags in a fixed order: the meal is off, the guide is off, the photographer is
    // cancelled. The photographer is a hire request and not an order, so it is read from another
    // list.
    const stand = async () => {
      const { requests } = (await ask<{ requests: MyHireRequest[] }>('GET api/me/requests', undefined, guest))
        .body;
      return [isOff(await read(meal)), isOff(await read(guide)), requests[0]!.status === 'cancelled'];
    };
    await waitUntil(`${DAY} ${at}`);
    // First the doubt, then its end: nothing may be lost after either of them.
    for (const off of [undefined, true]) {
      await windy(off);
      expect(await stand()).toEqual([false, false, false]);
    }
    // The counterpart: a doubt that nobody takes back does end all three by 16:15, before the
    // sail's own hour. Without it the checks above would also pass if nothing were ever called
    // off.
    await windy();
    await waitUntil(`${DAY} 16:15`);
    expect(await stand()).toEqual([true, true, true]);
  },
);

test('when the wind has gone and its boat may still not sail, nobody is told to go on', async () => {
  const { ask, windy, read, notes, kitchen, guide, meal } = await outing();
  const { boats } = (await ask<Town>('GET test/town?boats')).body;
  // A second reason for doubt, apart from the wind: every boat is suspended. It has to be worked
  // through before the captain speaks, hence the two short waits.
  await ask('POST test/town', { boats: boats.map(boat => ({ ...boat, status: 'suspended' })) });
  for (const _ of [1, 2]) await ask('POST test/wait', { ms: 1000 });
  await windy();
  await windy(true);
  expect((await read(guide)).part_off?.why).toBe(`${SAIL} may not take place`);
  const told = (await notes(kitchen)).filter(({ link }) => link.includes(meal));
  // The whole list is compared, so both a note to go on and a second note to wait would fail here.
  expect(told.map(({ title }) => title)).toEqual([
    'Wait: what this goes with may not take place',
    'New food order',
  ]);
});

test('a trip that was moved is booked for the day before, too, and followed on the new one', async () => {
  const { ask, base, guest, idOf, windy, read, notes, waitUntil, sail } = await outing();
  // A plan keys what is booked by listing and day, so the move to NEXT could have made this key
  // stale; the shared plan must still come back with it unchanged.
  const plan = { days: [], booked: { [`${idOf(SAIL)}@${DAY}`]: {} } };
  const { token } = (await ask<{ token: string }>('POST api/plans', { title: 'Ours', data: plan })).body;
  const followed = (await ask<{ token: string }>('POST api/trips/share', { code: sail }, guest)).body.token;
  await windy();
  await ask(`POST api/orders/${sail}/weather`, { action: 'move', date: NEXT }, guest);
  expect(await read(sail)).toMatchObject({ date_for: NEXT, moved_from: DAY });
  const friends = (await ask<{ data: typeof plan }>(`GET api/plans/t/${token}`)).body;
  expect(friends.data.booked).toEqual(plan.booked);
  // The same trip on its old day. It is refused as paid already although the order now stands on
  // NEXT, because the order keeps DAY in moved_from.
  const again = { item_id: idOf(SAIL), qty: 1, date_for: DAY, time: '16:30', pay_now: true, phone };
  expect((await ask('POST api/orders', again, guest)).body.error).toContain('paid for this already');
  const windNote = (await notes()).find(({ title }) => title === 'Too windy for your trip');
  expect(windNote).toMatchObject({ since: 'Your trip has a new day', link: `?order=${sail}` });
  // Half an hour after the start on the new day. The link was shared before the move, and must
  // still take a position and show it to friends.
  await waitUntil(`${NEXT} 17:00`);
  const at = { lat: -2.29, lng: 40.91, acc: 9 };
  expect((await ask(`POST api/trips/share/${followed}/pos`, at, guest)).status).toBe(200);
  expect(await (await fetch(`${base}/trip/${followed}/`)).text()).toContain('-2.29');
});

test.each([
  ['its details', { attrs: { jetty: 'Manda' } }],
  ['its pin', { area: 'Manda', lat: -2.262, lng: 40.93 }],
])(
  'who has paid hears that a trip leaves from elsewhere by %s, or that a shop has moved, and reads the new place',
  async (_, change) => {
    const { ask, signIn, idOf, captain, book, read, notes, sail, guide, meal } = await outing();
    await ask(`PATCH api/wiz/items/${idOf(SAIL)}`, change, captain);
    expect(await read(sail)).toMatchObject({ leaves_from: 'Manda' });
    // Only the newest note on the sail is taken, as the booking itself may have left others with
    // the same link.
    const [told] = (await notes()).filter(({ link }) => link === `?order=${sail}`);
    expect(told).toMatchObject({ title: 'The place has changed', body: expect.stringContaining('Manda') });
    expect((await read(guide)).where).toEqual({ at: 'asked' });
    expect((await read(meal)).where).toEqual({ at: 'asked' });

    // A basket is fetched from a shop and not tied to a day, so the default day is taken away.
    const basket = await book('Palm-leaf basket', { date_for: undefined });
    const move = { area: 'Zandrel Town', lat: -2.27, lng: 40.902 };
    const where = { at: 'shop', text: 'Kikoi Kona · Zandrel Town', lat: move.lat, lng: move.lng };
    await ask('PATCH api/admin/biz/kikoi-kona', move, await signIn('admin@zandrel.example'));
    expect((await read(basket)).where).toEqual(where);
    expect((await notes()).find(({ link }) => link.includes(basket))).toMatchObject({
      title: 'The place has changed',
      body: expect.stringContaining('Zandrel Town'),
    });
  },
);

test('who was asked for with a trip comes on its new day, and their guest is asked when it is off', async () => {
  const { ask, guest, idOf, windy, notes, sail } = await outing();
  const wish = { service: 'photographer', date_from: DAY, days: 1, phone, beside: idOf(SAIL) };
  await ask('POST api/hire', wish, guest);
  const told = async () => (await notes()).find(({ link }) => link === '?go=requests');
  await windy();
  // The photographer was asked for DAY; the note about them must name NEXT, which shows that they
  // moved along and that the guest need not ask again.
  await ask(`POST api/orders/${sail}/weather`, { action: 'move', date: NEXT }, guest);
  expect(await told()).toMatchObject({
    title: 'It goes along with your booking',
    body: expect.stringContaining(nice(NEXT)),
  });
  await ask(`POST api/orders/${sail}/status`, { status: 'cancelled' }, guest);
  expect(await told()).toMatchObject({
    title: 'Do you still want this?',
    body: expect.stringContaining(`You have cancelled ${SAIL}`),
  });
});

test('who cancels their own place on a trip that sails reads so of what went with it', async () => {
  const { ask, guest, sail, meal, read, notes } = await outing();
  await ask(`POST api/orders/${sail}/status`, { status: 'cancelled' }, guest);
  const why = `You have cancelled ${SAIL}`;
  expect((await read(meal)).message).toContain(why);
  expect((await notes()).find(({ link }) => link.includes(meal))?.body).toContain(why);
});

// The same two outings are booked in three ways, because what goes with what has to come out alike
// whether it was paid at once, paid together, or kept without a link between the orders.
test.each(['one by one', 'in one checkout', 'in a town of an older version'])(
  'of two boats on one day the later one changes, and whoever goes with the earlier one stays: booked %s',
  async how => {
    const { ask, guest, captain, idOf, book, read, notes, waitUntil } = await guestTown();
    const [snorkel, guide] = ['Snorkel the coral garden', 'Guide from the jetty to your door'];
    const pay_now = how !== 'in one checkout';
    const [date_for, other] = [townDay(3), townDay(4)];
    const codes: string[] = [];
    const hires: string[] = [];
    // Each round adds a trip and then its guide, so codes ends up as early, first, late, second,
    // and hires as the photographer of 08:00 and the one of 13:00.
    for (const time of ['08:00', '13:00']) {
      codes.push(await book(snorkel, { qty: 4, pay_now, date_for, facts: { time } }));
      codes.push(
        await book(guide, { pay_now, date_for, beside: snorkel, facts: { time, place: 'Shela jetty' } }),
      );
      const wish = { service: 'photographer', date_from: date_for, days: 1, hours: time, phone };
      hires.push(
        (await ask<MyHireRequest>('POST api/hire', { ...wish, beside: idOf(snorkel) }, guest)).body.code,
      );
    }
    if (!pay_now) await ask('POST api/cart/pay', { codes, phone }, guest);
    const older = (await ask<Town>('GET test/town?orders&hires')).body;
    // Without goes_with the server has to find out from the rest of each order which of the two
    // boats it belongs to.
    const without = <T extends object>(one: T) => ({ ...one, goes_with: undefined });
    if (how.includes('older'))
      await ask('POST test/town', { orders: older.orders.map(without), hires: older.hires!.map(without) });
    const [early, first, late, second] = codes as [string, string, string, string];
    const stands = async () => [(await read(first)).part_off?.why, (await read(second)).part_off?.why];
    await ask(`POST api/orders/${late}/windy`, {}, captain);
    expect(await stands()).toEqual([undefined, `${snorkel} may not take place`]);
    // The early trip hears of the late one as well, as both are of one occasion. The hour in
    // brackets tells the two apart, since they have the same title.
    expect((await read(early)).part_off?.why).toBe(`${snorkel} (13:00) may not take place`);
    // Ten minutes before the early trip, when its guide would be long off had the doubt about the
    // late one reached them.
    await waitUntil(`${date_for} 07:50`);
    await ask(`POST api/orders/${late}/weather`, { action: 'move', date: other }, guest);
    expect(await stands()).toEqual([undefined, `${snorkel} is on another day`]);
    const { requests } = (await ask<{ requests: MyHireRequest[] }>('GET api/me/requests', undefined, guest))
      .body;
    const days = hires.map(code => requests.find(one => one.code === code)?.date);
    // Only the photographer of 13:00 changes day, and the early trip is left with its own guide
    // alone.
    expect([days, (await read(early)).only_with]).toEqual([[date_for, other], [first]]);
    expect((await notes()).filter(({ link }) => link.includes(first)).map(({ title }) => title)).toEqual([]);
  },
);

/** Somebody lands, and an airport boat, a porter and a house wait for them. */
async function landing() {
  const town = await guestTown();
  const { ask, guest, own, book } = town;
  await ask('POST test/item', { title: HOUSE, business: own });
  await book(HOUSE, { qty: 3 });
  const lands = { flight: 'F540', lands: '12:00' };
  // The porter is booked for 12:40, 40 minutes after the flight lands. Flight and landing hour are
  // in the facts, and by them the porter is matched with a boat.
  const porter = await book('Porter from the jetty', {
    facts: { ...lands, time: '12:40', place: 'the airport boat' },
    time: '12:40',
  });
  const wish = { direction: 'arrive', at: `${DAY} 12:00`, jetty: 'shela', people: 2, bags: 2 };
  const more = { flight: 'F540', kind: 'private', class: 'slow', sign: '', pay: 'cash', phone: '' };
  // A function and not a code, so that a test can ask for a second boat for the same landing. It
  // gives undefined when the answer holds no ride.
  const boat = async () =>
    (await ask<AirportBooked>('POST api/airport', { ...wish, ...more }, guest)).body.ride?.code;
  return { ...town, porter, boat, code: await boat() };
}

test('who waits for an airport boat comes when it does, and so does the key of the house; who waits for a later flight stays', async () => {
  const { ask, guest, captain, porter, code, book, read, notes } = await landing();
  const later = { flight: '5Y 210', lands: '12:40', time: '13:20', place: 'the airport boat' };
  const other = await book('Porter from the jetty', { facts: later, time: '13:20' });
  await ask(`POST api/airport/${code}/time`, { at: `${DAY} 16:15` }, guest);
  // The porter moves by as much as the boat and stays 25 minutes behind it: 12:40 and four hours
  // is 16:40, for a boat at 16:15. The other porter waits for another flight and keeps 13:20.
  expect(await read(porter)).toMatchObject({ date_for: DAY, time: '16:40', facts: {} });
  expect(await read(other)).toMatchObject({ date_for: DAY, time: '13:20' });
  const heard = (await notes(captain)).find(({ title }) => title === 'Your guest comes at another hour');
  expect(heard?.body).toContain(`${nice(DAY)} 16:15`);
});

test('with two boats for one flight the porter comes with the last of them, and the house hears of the first', async () => {
  const { ask, guest, captain, porter, boat, code, read, notes } = await landing();
  // Who asks again has read that they have one already.
  await boat();
  const both = [code, await boat()];
  const heard: string[] = [];
  // Gives only what is new since the last call: push returns the new length, which is not 0, so
  // the filter keeps a note while it remembers it.
  const hears = async () => {
    const all = (await notes(captain)).filter(
      ({ title }) => title.includes('guest') && title.includes('come'),
    );
    return all
      .map(({ title, body }) => `${title} ${body}`)
      .filter(one => !heard.includes(one) && heard.push(one));
  };
  // What the house heard of the bookings themselves is read away first, so that the rounds below
  // count from nothing.
  await hears();
  for (const [at, comes] of [
    [`${DAY} 13:00`, '13:25'],
    [`${NEXT} 09:00`, '09:25'],
    [`${NEXT} 10:00`, '10:25'],
  ] as const) {
    // Both boats get the same hour, one after the other. The porter must end up 25 minutes behind
    // it, also across midnight, and the house must hear once and not twice.
    for (const one of both) await ask(`POST api/airport/${one}/time`, { at }, guest);
    const [day, hour] = at.split(' ');
    expect(await read(porter)).toMatchObject({ date_for: day, time: comes });
    expect(await hears()).toEqual([expect.stringContaining(`${nice(day!)} ${hour}`)]);
  }
  const asked = async () => (await notes()).some(({ title }) => title === 'Do you still want this?');
  for (const [i, one] of both.entries()) {
    await ask(`POST api/boats/rides/${one}/cancel`, {}, guest);
    // While one of two boats still comes, nobody is asked and the house hears nothing; with the
    // second cancelled the guest is asked and the house hears once.
    expect([await asked(), (await hears()).length]).toEqual([i > 0, i]);
  }
});

test('when an airport boat does not come, its guest is asked whether they still want the porter, and the house hears', async () => {
  const { ask, signIn, guest, captain, porter, code, read, notes } = await landing();
  const agent = await signIn('agent@zandrel.example');
  const stands = async () => [
    (await notes()).find(({ link }) => link.includes(porter))?.title,
    (await read(porter)).part_off?.why,
  ];
  // With an hour the boats stand still until then; without one the standstill ends.
  const still = async (until?: string) => {
    await ask('POST api/team/standstill', { what: 'boats', until }, agent);
    // The boats hear first.
    for (const _ of [1, 2]) await ask('POST test/wait', { ms: 1000 });
  };
  // 18:00 is well after the landing at 12:00, so the boat of this guest falls within the
  // standstill.
  await still(`${DAY} 18:00`);
  expect(await stands()).toEqual(['Do you still want this?', expect.stringContaining('Shela jetty is off')]);
  await still();
  expect(await stands()).toEqual(['Your booking goes ahead', undefined]);
  await ask(`POST api/boats/rides/${code}/cancel`, {}, guest);
  // Who has wished it themselves cancels the porter by its own rule.
  expect(await stands()).toEqual(['Do you still want this?', undefined]);
  // Of the storm the house has heard as all houses do.
  const heard = (await notes(captain)).filter(({ title }) => /they come|may come/.test(title));
  // Newest first: the cancelled ride, then the standstill. That exactly two are left shows that
  // neither was told twice.
  expect(heard.map(({ title }) => title)).toEqual([
    'Ask your guest when they come: their boat is off',
    'No boat goes on that day: your guest may come later',
  ]);
});
