/*
 * Drives the app in a browser against a made-up town, and checks that place pages, booking sheet,
 * calendar and cart agree on what can be had, when and for how many. beforeAll fills the town,
 * installs the parts and starts the link to the server; the tests then open things, largely
 * through the operations table, and read the text that is drawn. They share V30 and V42, so what
 * one test leaves there reaches the next. Days are counted from today with townDay, so orders,
 * closed days and visits move along together.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { k23Sail } from '../../boats/sails/list';
import { installDiscover } from '../../discover/install';
import { installExplore } from '../../explore/install';
import { v30Item } from '../../places/catalogue/find';
import { forgetRecords } from '../../places/catalogue/item-record';
import { readProviders } from '../../places/catalogue/providers';
import { readTaken } from '../../places/catalogue/start-times';
import { installPlaces } from '../../places/install';
import { V30 } from '../../places/state';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { add, nice, townDay, WEEK, weekdayOf, weekLetters } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { addOperations, call, prepare, ready, run } from '../../shell/operations-table';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { installMarket } from '../install';
import { type OpenBooking, V42 } from '../state';
import { bookedDays, readFull, whyFull } from './booked';
import { v42Book } from './booking';
import { goOutOn } from './day-out';
import { bookingDone } from './left-booking';

/** What is sold, and until when: buttons, cart and booking sheet agree. */

const listing = (id: number, title: string, more = {}) => ({
  id,
  title,
  business: 1,
  status: 'live',
  changed: 0,
  area: 'Shela',
  price: 900,
  book_type: 'instant',
  cat: 'food',
  lat: -2.29,
  lng: 40.91,
  ...more,
});

/** A restaurant rests on the weekday of this day. */
const RESTS = townDay(6);
/**
 * The weekdays right after and right before the day of rest. If that is weekday 3, they are (3 +
 * 1) % 7 = 4 and (3 + 6) % 7 = 2, so the hours of Grill run over six days and leave out just this
 * one.
 */
const [after, before] = [1, 6].map(ahead => WEEK[(weekdayOf(RESTS) + ahead) % 7]);

/**
 * The real clock, kept because a test puts another function in its place.
 */
const { now } = clock;
const v31Biz = vi.fn();

beforeAll(async () => {
  const town = freshTown();
  // Both orders fall on day 3 and are needed further down: one takes two of the four places of the
  // cooking class, the other holds the photographer at 16:00. Moving either day, or changing the
  // quantity, breaks the tests on the last places and on the booked hour.
  await town.set({
    orders: [
      {
        code: 'QZOTHERS',
        status: 'paid',
        item: { id: 16, title: 'Cooking class' },
        cat: 'experience',
        qty: 2,
        amount: 1800,
        date_for: townDay(3),
        note: '',
      },
      {
        code: 'QZPHOTOS',
        status: 'paid',
        item: { id: 22, title: 'Family photos' },
        cat: 'service',
        qty: 1,
        amount: 900,
        date_for: townDay(3),
        time: '16:00',
        note: 'Time 16:00',
      },
    ],
    businesses: [
      { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] },
      { id: 2, slug: 'inn', name: 'Inn', status: 'live', owners: [1] },
      { id: 3, slug: 'beach', name: 'Beach', status: 'live', owners: [1] },
      {
        id: 4,
        slug: 'grill',
        name: 'Grill',
        status: 'live',
        owners: [1],
        hours: `${after}-${before} 11:00-22:00`,
      },
    ],
    items: [
      listing(1, 'Pilau'),
      listing(2, 'Grill house', { price: 0 }),
      listing(3, 'Sample dish', { demo: true }),
      listing(4, 'Strong pills', { cat: 'shop', more: { attrs: { rx: true } } }),
      listing(5, 'Evening sail', {
        cat: 'experience',
        more: { times: ['08:00', '16:30'], attrs: { pol_cancel: 'Free until the day before' } },
      }),
      listing(20, 'Feast', { cat: 'experience', more: { times: ['08:00'], attrs: { ahead: 2880 } } }),
      listing(11, 'Airport speedboat', { cat: 'transport' }),
      listing(6, 'Big House', { cat: 'stay' }),
      listing(8, 'Kikoi', { cat: 'shop' }),
      listing(12, 'Hill house', {
        cat: 'stay',
        book_type: 'request',
        more: { attrs: { min_nights: 3, pol_cancel: 'Nothing is paid back' } },
      }),
      listing(13, 'Long walk', { cat: 'experience', book_type: 'request', price: 0 }),
      listing(9, 'Carved door', { cat: 'shop', more: { attrs: { pol_returns: 'None' } } }),
      listing(10, 'Carved chest', { cat: 'shop', more: { attrs: { pol_returns: 'None' } } }),
      listing(14, 'Room for two', { cat: 'stay', business: 2, guests: 2 }),
      listing(15, 'Garden room', {
        cat: 'stay',
        business: 2,
        guests: 3,
        price: 1200,
        more: { closed_days: [townDay(12)] },
      }),
      listing(18, 'Beach villa', { cat: 'stay', kind: 'stay.villa', business: 3 }),
      listing(19, 'Loft', { cat: 'stay', business: 3, parent_id: 18 }),
      listing(17, 'Palm mat', { cat: 'shop', more: { closed_days: [townDay(12)] } }),
      listing(16, 'Cooking class', { cat: 'experience', unit: 'person', more: { per_day: 4 } }),
      listing(21, 'Fish of the day', { kind: 'food.restaurant', business: 4 }),
      listing(22, 'Family photos', { cat: 'service', kind: 'services.photographer' }),
      listing(7, 'Blue room', { cat: 'stay', parent_id: 6, price: 0, guests: 1 }),
    ],
  });
  openWith(installServer, installPlaces, installMarket, installExplore, installDiscover, () =>
    addOperations({ business: ready({ v31Biz }) }),
  );
  await svInit();
  await prepare([call('xPlace', 'item', ''), call('v30Add', '')]);
});

// Just the sheet and the clock are put back for every test. The cart, the saved list and the days,
// people and rooms in V42 outlast a test, so whoever relies on them sets them first, and several
// tests restore b, n or rooms at their end.
afterEach(() => {
  closeSheet();
  clock.now = now;
});

/**
 * Tries again until the check no longer throws, for ten seconds at most. The check has to contain
 * an expect: one that merely returned false would count as passed.
 */
const soon = (check: () => void) => vi.waitFor(check, 10_000);
/**
 * A selector that finds nothing gives an empty text. Looking for a word then fails as it should,
 * but looking for its absence passes, so wait for some expected text first.
 */
const text = (selector: string): string => document.querySelector<HTMLElement>(selector)?.innerText ?? '';
/** The open place without what lies around it; a product has a page of its own. */
const place = (): string => text(isOpen('sheet') ? '#sheetInner' : '#xsBody').split('Nearby')[0]!;

// Each row holds the name, the number behind srv-, the words its page must show, and the lines in
// the cart after v30Add. Pilau has a price; Grill house has price 0, so it offers Book but leaves
// the cart empty; Strong pills is marked rx and offers none of the three.
test.each([
  ['Pilau', 1, ['Book', 'Add to cart', 'Choose dates'], 1],
  ['Grill house', 2, ['Book'], 0],
  ['Strong pills', 4, [], 0],
])('the page of %s offers what can be done, and so does the cart', async (name, id, offers, lines) => {
  V30.cart = [];
  run(call('xPlace', 'item', `srv-${id}`));
  await soon(() => {
    expect(place()).toContain(name);
    expect(['Book', 'Add to cart', 'Choose dates'].filter(word => place().includes(word))).toEqual(offers);
  });
  await run(call('v30Add', `srv-${id}`));
  // The toast names the listing in the rows that add nothing, too, so waiting for it shows that
  // v30Add has answered before the lines are counted.
  await soon(() => expect(text('#toast')).toContain(name));
  expect(V30.cart).toHaveLength(lines);
});

test('of what is saved, only what is sold goes into the cart', async () => {
  V30.cart = [];
  // Of these three just srv-1 is sold: srv-2 has price 0 and srv-3 is a demo listing. One button
  // and one line in the cart show that both were left out.
  V30.saved = ['srv-1', 'srv-2', 'srv-3'].map(id => ({ t: 'item', id }));
  await run(call('v30Saved'));
  expect(document.querySelectorAll('#savedBody [title="Add to cart"]')).toHaveLength(1);
  await press('Put what is sold here in the cart');
  await soon(() => expect(V30.cart.map(({ id }) => id)).toEqual(['srv-1']));
});

test('a thing leads to its seller', async () => {
  run(call('xPlace', 'item', 'srv-8'));
  await soon(() => expect(place()).toContain('Kikoi'));
  document.querySelector<HTMLElement>('#sheetInner .pr-by .link')!.click();
  // Kikoi names no business of its own, so listing() gives it business 1, whose slug is host.
  expect(v31Biz).toHaveBeenCalledWith('host');
});

test('a room without a price says so', async () => {
  // srv-6 is Big House, which itself costs 900. The room without a price is its child srv-7, with
  // price 0 and one guest, and its line has to appear on the page of the house.
  run(call('xPlace', 'item', 'srv-6'));
  await soon(() => expect(place()).toContain('Ask for a price · 1 guest'));
  expect(place()).not.toContain('KES 0');
});

// The sail starts at 08:00 and 16:30. At 07:59 both are left and the guest must pick; at 12:00 one
// is left, and it is taken without asking; at 20:30 none is, and the day itself can no longer be
// tapped.
test.each([
  ['07:59', ['08:00', '16:30'], 'Pick a time'],
  ['12:00', ['16:30'], '16:30'],
  ['20:30', [], 'Too late that day'],
])('at %s a sail of today starts at %j', async (hour, starts, says) => {
  // The town, whose clock goes on, has tomorrow's hours free.
  const day = townDay(1);
  // The clock is set to that hour of tomorrow, at UTC+3, so the day that was tomorrow counts as
  // today for whatever reads clock.now.
  clock.now = () => Date.parse(`${day}T${hour}:00+03:00`);
  V42.a = day;
  run(call('v42Book', 'srv-5'));
  await soon(() => expect(text('#k42f')).toContain(says));
  const times = [...document.querySelectorAll('#k42c1 .chooser button')].map(
    ({ textContent }) => textContent,
  );
  expect(times).toEqual(starts);
  if (!starts.length) expect(document.querySelector(`#k44c [data-day="${day}"]`)).toBeDisabled();
});

test('a day for which it is too late is called neither shut nor sold out', async () => {
  const day = townDay(1);
  run(call('v42Book', 'srv-20', day));
  await soon(() => expect(text(`#k44c [data-day="${day}"]`)).toContain('too late'));
  // The server must go on saying that places are left, so that "too late" in the calendar is told
  // apart from a day that is sold out.
  expect(await api('GET', `items/20/now?date=${day}`)).toMatchObject({ sold_out: false });
});

// A second try would know the days from the first.
test('a table that is proposed for the day after its restaurant has rested can be had at the hours of that day', {
  retry: 0,
}, async () => {
  await readProviders();
  // The visit runs from day 6, the day of rest, to day 8. Its first day is shut, so day 7 has to
  // be proposed, and "Pick a time" shows that hours were found for it.
  Object.assign(V42, { a: RESTS, b: add(RESTS, 2) });
  await run(call('v42Book', 'srv-21'));
  await soon(() =>
    expect([bookedDays()[0], text('#k42f')]).toEqual([add(RESTS, 1), expect.stringContaining('Pick a time')]),
  );
  // Some later tests set just a; an end left here would give them a visit they did not ask for.
  V42.b = '';
});

test('on the weekday on which a restaurant rests its table is closed, in the calendar, below it and in the cart', async () => {
  await readProviders();
  // The line is put straight into the cart, past the booking sheet, so the cart has to find out
  // for itself that its day is shut.
  V30.cart = [{ id: 'srv-21', sid: 21, qty: 2, date: RESTS, tick: true, note: '' }];
  await run(call('v42Book', 'srv-21', RESTS));
  await soon(() => expect(document.querySelector(`#k44c [data-day="${RESTS}"]`)).toHaveTextContent('shut'));
  await soon(() => expect(text('#k42f')).toContain(`Closed on ${nice(RESTS)} — ${nice(townDay(7))} is free`));
  expect(text('#k42f')).not.toContain('Too late');
  await run(call('v30Cart'));
  await soon(() => expect(document.querySelector('.ct select')).toHaveTextContent('Closed that day'));
  V30.cart = [];
});

test('a day that was chosen for something else gives way to another one', async () => {
  Object.assign(V42, { a: townDay(2), b: townDay(6) });
  await run(call('v42Book', 'srv-5'));
  const tapDay = (ahead: number): void =>
    document.querySelector<HTMLElement>(`#k44c [data-day="${townDay(ahead)}"]`)!.click();
  // The first tap replaces day 2, which was proposed from the visit; the second adds to what was
  // tapped. So the days are 3, then 3 and 4, while a and b of the visit stay at 2 and 6.
  tapDay(3);
  expect(bookedDays()).toEqual([townDay(3)]);
  tapDay(4);
  expect(bookedDays()).toEqual([townDay(3), townDay(4)]);
  expect([V42.a, V42.b], 'the visit').toEqual([townDay(2), townDay(6)]);
  V42.b = '';
});

// The columns are the first and last day of the visit and the day that must be proposed. From 1 to
// 6, days 1 and 2 are passed over for 3; from 0 to 1 there is none to move on to, and day 1 is
// expected.
test.each([
  [1, 6, 3],
  // On none of these it can be had any more.
  [0, 1, 1],
])(
  'for a visit from day %i to %i, its first day is not proposed when it is too late for that, but day %i',
  async (first, last, day) => {
    Object.assign(V42, { a: townDay(first), b: townDay(last) });
    // It was chosen for something else.
    goOutOn(townDay(first));
    await run(call('v42Book', 'srv-20'));
    await soon(() => expect(bookedDays()).toEqual([townDay(day)]));
    V42.b = '';
  },
);

// Each row is another way to name a day. All of them must win over day 3, which goOutOn kept from
// something else, and leave the visit alone. The refund line then names day 4, the day before the
// booked day 5.
test.each<[where: string, choose: (day: string) => unknown]>([
  [
    'in the list of sails',
    day => {
      // v40Buy takes no day, so here it can reach the booking just through what k23Sail has kept.
      k23Sail('sunset', day);
      return run(call('v40Buy', 'srv-5'));
    },
  ],
  ['on a line of a plan', day => run(call('v42Open', 'srv-5', day))],
  ['with the assistant', day => run(call('v316Book', 'srv-5', day))],
])('a day that was chosen %s is the one that is booked, with what comes back for it', async (_, choose) => {
  Object.assign(V42, { a: townDay(2), b: townDay(9) });
  goOutOn(townDay(3));
  await choose(townDay(5));
  await soon(() => expect(text('#k42f')).toContain(`until ${nice(townDay(4))}`));
  expect(bookedDays()).toEqual([townDay(5)]);
  expect([V42.a, V42.b], 'the visit').toEqual([townDay(2), townDay(9)]);
  V42.b = '';
});

test('a ride without start times is booked for an hour, and for a flight', async () => {
  V30.cart = [];
  V42.a = townDay(1);
  // This listing has no times, so the sheet asks for an hour itself, and the word Airport in its
  // name brings the field for the flight. Until an hour is given the button stays disabled;
  // pressing "Pick a time" brings the field into view.
  await run(call('v42Book', 'srv-11'));
  await soon(() => expect(text('#k42f')).toContain('Pick a time'));
  expect(document.querySelector('#k42f .btn')).toBeDisabled();
  await press('Pick a time');
  await expect.element(page.getByLabelText('Pick me up at')).toBeInViewport();
  await page.getByLabelText('Pick me up at').fill('12:30');
  await page.getByLabelText('Flight').fill('5Y 210');
  await soon(() => expect(document.querySelector('#k42f .btn')).toBeEnabled());
  await press('Book');
  await soon(() => expect(V30.cart).toMatchObject([{ time: '12:30', flight: '5Y 210' }]));
});

test('whoever asks for an hour that others have booked reads so in the booking, whatever was read of that day', async () => {
  const [item, day] = [v30Item('srv-22')!, townDay(3)];
  // The same day is read once for 16:00 and once without an hour. The second answer must not wipe
  // out the first, or the hour held by the order for the photographer would look free.
  await readTaken([{ item, qty: 1, day, time: '16:00' }]);
  await readTaken([{ item, qty: 1, day }]);
  await run(call('v42Book', item.id, day, '16:00'));
  await soon(() => expect(text('#k42f')).toContain('16:00 is already booked'));
  expect(document.querySelector('#k42f .btn')).toBeDisabled();
  await page.getByLabelText('Time', { exact: true }).fill('17:00');
  await soon(() => expect(document.querySelector('#k42f .btn')).toBeEnabled());
});

test('a family says for how many the photographer comes, and pays for one visit', async () => {
  // Four people are shown, yet the price stays at 900 and does not become 3600, since this listing
  // is not sold by the person.
  V42.n = 4;
  await run(call('v42Book', 'srv-22', townDay(4), '10:00'));
  expect(text('#k42c1').replace(/\s+/g, ' ')).toMatch(/People − 4 \+$/);
  expect(text('#k42f')).toContain('KES 900');
  V42.n = 1;
});

test('rules are asked about one after the other, and only what was agreed to lies in the cart', async () => {
  V30.cart = [];
  const { v30Add } = await import('../cart/cart');
  // Both are started without waiting, so two questions want the same sheet. Awaiting the first one
  // here would hang, as its promise settles only when its question is answered further down.
  const added = ['srv-9', 'srv-10'].map(id => v30Add(id, 1, true));
  await soon(() => expect(text('#sheet2')).toContain('Carved'));
  // Either question may come first, so the test notes which one it turns down by closing the
  // sheet. If Carved door is asked first, refused is 0, the answers are false and true, and srv-10
  // alone lies in the cart.
  const refused = text('#sheet2').includes('Carved door') ? 0 : 1;
  closeSheet('sheet2');
  await soon(() => expect(text('#sheet2')).toContain(refused ? 'Carved door' : 'Carved chest'));
  document.querySelector<HTMLElement>('#sheet2 [type=checkbox]')!.click();
  await press('Add to cart');
  expect(await Promise.all(added)).toEqual(refused ? [true, false] : [false, true]);
  expect(V30.cart.map(({ id }) => id)).toEqual([refused ? 'srv-9' : 'srv-10']);
});

test('a request asks for its days, and says the rules of the listing itself', async () => {
  // Day 5 to day 7 makes two nights, one fewer than the min_nights of 3 that srv-12 asks for, so
  // the button has to stay disabled.
  Object.assign(V42, { a: townDay(5), b: townDay(7) });
  await run(call('requestFlow', 'srv-12'));
  await soon(() => expect(text('#k42b')).toContain('Nothing is paid back'));
  expect(text('#k42b')).not.toContain('Free cancellation');
  expect(text('#k42f')).toContain('At least 3 nights');
  expect(document.querySelector('#k42f .gold')).toBeDisabled();
});

test('the button that books stays under the finger while its rules come', async () => {
  // Tests before this one may have read the rules of srv-5 already; they are forgotten so that the
  // sheet is first drawn without them.
  forgetRecords();
  // The gap between the lower edge of the button and that of its footer. If the text of the rules
  // came in below the button, this would grow and the button would move.
  const below = (): number =>
    document.querySelector('#k42f .ct-f')!.getBoundingClientRect().bottom -
    document.querySelector('#k42f .gold')!.getBoundingClientRect().bottom;
  // Not awaited yet: the gap has to be measured while the rules are still on their way, and again
  // once they are drawn.
  const read = v42Book('srv-5', townDay(5), '16:30');
  expect(text('#k42f')).not.toContain('Free until');
  const before = below();
  await read;
  expect(text('#k42f')).toContain('Free until');
  expect(below()).toBe(before);
});

test('a room that is too small for those who come says for how many it is', async () => {
  Object.assign(V42, { a: townDay(5), b: townDay(7), n: 4 });
  await run(call('v42Book', 'srv-14'));
  await soon(() => expect(text('#k42f')).toContain('Only for 2 guests'));
  V42.n = 1;
});

test('nights that were searched for are not booked while one of them is taken in a chosen room', async () => {
  // Garden room is closed on day 12, which lies within these nights, while Room for two has no
  // closed days. For one guest a tapped room replaces the other, so going back to Room for two
  // frees the button again.
  Object.assign(V42, { a: townDay(11), b: townDay(13) });
  await run(call('v42Book', 'srv-14'));
  await soon(() => expect(document.querySelector('#k42f .gold')).toBeEnabled());
  await press('Garden room');
  await soon(() => expect(text('#k42f')).toContain(`Closed on ${nice(townDay(12))}`));
  expect(document.querySelector('#k42f .gold')).toBeDisabled();
  await press('Room for two');
  expect(document.querySelector('#k42f .gold')).toBeEnabled();
});

test('whoever takes any room of a house gets the cheapest for all of them, also when one more comes', async () => {
  // Picks among the rooms of a house outlast a closed sheet, and earlier tests picked among these
  // same rooms, so the booking that was left is ended first.
  bookingDone();
  Object.assign(V42, { a: townDay(5), b: townDay(7), n: 2 });
  await run(call('v42Book', 'srv-15', '', '', true));
  // Garden room was opened, but Room for two holds both guests for 900 against 1200. With a third
  // guest it is too small, and Garden room, which takes three, is cheaper than the two together.
  expect(V42.bk!.pick).toEqual({ 'srv-14': true });
  await press('One more');
  expect(V42.bk!.pick).toEqual({ 'srv-15': true });
  V42.n = 1;
});

test('the room that is tapped takes the place of the others, unless it takes both for all of them or several were asked for', async () => {
  // Opens Room for two for so many people, taps the named rooms in turn and gives the ids that are
  // chosen. A room that was dropped can stay in pick with false, hence the filter.
  const chosen = async (people: number, ...rooms: string[]): Promise<string[]> => {
    bookingDone();
    Object.assign(V42, { a: townDay(5), b: townDay(7), n: people });
    await run(call('v42Book', 'srv-14'));
    for (const name of rooms) await press(name);
    const { pick } = V42.bk!;
    return Object.keys(pick).filter(id => pick[id]);
  };
  expect(await chosen(2, 'Garden room')).toEqual(['srv-15']);
  expect(await chosen(2, 'Garden room', 'Room for two')).toEqual(['srv-14']);
  // Five people need both rooms, 2 + 3 places, so a tap adds to the choice here. Below, two people
  // keep both as well, because two rooms were asked for.
  expect(await chosen(5, 'Garden room')).toEqual(['srv-14', 'srv-15']);
  V42.rooms = 2;
  expect(await chosen(2, 'Garden room')).toEqual(['srv-14', 'srv-15']);
  Object.assign(V42, { n: 1, rooms: 1 });
});

test('what was chosen among the rooms of a house stays there, and none of it is booked with a house that is opened by itself', async () => {
  bookingDone();
  Object.assign(V42, { a: townDay(5), b: townDay(7), n: 1 });
  const opened = async (any?: boolean): Promise<OpenBooking['pick']> => {
    closeSheet();
    await run(call('v42Book', 'srv-14', '', '', any));
    return V42.bk!.pick;
  };
  await opened(true);
  await press('Garden room');
  // Opening with any brings back the room that was tapped. Without it, the strict toEqual also
  // makes sure that no entry of another room is left beside the one that was opened.
  expect(await opened(true)).toMatchObject({ 'srv-15': true });
  expect(await opened()).toEqual({ 'srv-14': true });
});

test('a villa and one of its rooms are not booked together', async () => {
  await run(call('v42Book', 'srv-18'));
  await press('Loft');
  // Loft has the villa as its parent, so choosing it has to switch the villa off: otherwise the
  // same rooms would be booked twice.
  expect(V42.bk!.pick).toMatchObject({ 'srv-18': false, 'srv-19': true });
});

test('the calendar shows the days of the rooms that are chosen', async () => {
  const shut = (): boolean => text('#k44c').includes('shut');
  Object.assign(V42, { a: townDay(5), b: townDay(7) });
  await run(call('v42Book', 'srv-14'));
  // Days that can be had take one line, until somebody wants others.
  expect(text('#k44c')).toBe(`${nice(townDay(5))} – ${nice(townDay(7))} · 2 nights`);
  await press('Change');
  expect(text('#k44c')).toContain(weekLetters().join('\n'));
  // Room for two has no closed days. Checking this first shows that "shut" comes with Garden room
  // and its day 12, and the second tap, which takes that room out again, must remove it.
  expect(shut()).toBe(false);
  await press('Garden room');
  await soon(() => expect(shut()).toBe(true));
  await press('Garden room');
  await soon(() => expect(shut()).toBe(false));
});

test('a whole villa is not called a room, also by whoever opened one of its rooms first', async () => {
  await run(call('v42Book', 'srv-19'));
  await soon(() => expect(text('#k42f')).toContain('1 room'));
  await press('Beach villa');
  await soon(() => expect(text('#k42f')).not.toContain('room'));
});

test('goods can be had whatever their shop does on the days of the visit', async () => {
  // The visit begins on the very day that is closed for the mat, and still nothing may stand in
  // its way, because goods are not bound to a day.
  V42.a = townDay(12);
  await run(call('v42Book', 'srv-17'));
  const mat = v30Item('srv-17')!;
  await readFull(mat);
  expect(whyFull(mat)).toBe('');
});

test('a family does not book the last two places of a trip', async () => {
  Object.assign(V42, { a: townDay(3), b: '' });
  await run(call('v42Book', 'srv-16'));
  await soon(() => expect(document.querySelector('#k42f .gold')).toBeEnabled());
  // The last button of the row adds one person. Two taps make three people, but the order for day
  // 3 has left 4 - 2 = 2 places.
  for (let more = 0; more < 2; more++)
    document.querySelector<HTMLElement>('#k42c1 .bk-r button:last-child')!.click();
  await soon(() => expect(text('#k42f')).toContain('Only 2 left'));
  expect(document.querySelector('#k42f .gold')).toBeDisabled();
});

test('a booked house lies in the cart once its rules are read', async () => {
  V30.cart = [];
  // Day 5 to day 9 makes four nights, enough for the minimum of 3, and these nights become the
  // quantity in the cart.
  Object.assign(V42, { a: townDay(5), b: townDay(9) });
  await run(call('v42Book', 'srv-12'));
  await soon(() => expect(document.querySelector('#k42f .gold')).toBeEnabled());
  await press('Book');
  await soon(() => expect(text('#sheet2')).toContain('Nothing is paid back'));
  // The cart must still be empty while the rules are being shown; the line may appear only after
  // the box is ticked and the button of that second sheet is pressed.
  expect(V30.cart).toEqual([]);
  document.querySelector<HTMLElement>('#sheet2 [type=checkbox]')!.click();
  document.querySelector<HTMLElement>('#sheet2 .gold')!.click();
  await soon(() => expect(V30.cart).toMatchObject([{ id: 'srv-12', qty: 4 }]));
});
