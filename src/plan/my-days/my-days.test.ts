/*
 * Runs the planner against a town set up for the tests, mostly through the same operations and
 * buttons a guest uses, and checks the stored picks, the cart and the text of the sheet. The tests
 * share one catalogue, one cart, one list of orders and one set of picks. Only the picks and the
 * cart are emptied before each test, so a test that changes orders, words or the clock puts them
 * back itself.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installCommunity } from '../../community/install';
import * as marketOperations from '../../market/operations';
import type { Order } from '../../market/types';
import { k29EvKeep, k29EvList, savedLine } from '../../places/card/saved-events';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import { K30, pickedAs } from '../../places/pop/pop-card';
import type { PopCardData } from '../../places/pop/pop-data';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { sayParty, sayVisit } from '../../places/visit';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { daysBetween, monthAfter, nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { addOperations, call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { setWords } from '../../shell/text/words';
import { installPlan } from '../install';
import { k30AddPlan, pickOn } from './add';
import { pickedLines } from './picked-lines';
import { costOfPick, dayPicks, isAmong, k29Save } from './picks';
import type { DayPick } from './types';
import { K29, k29Marks, k29Rows } from './whats-on';

const town = freshTown();
/**
 * Yesterday, today, tomorrow and the day after, counted from the current day so that the tests
 * hold on whatever date they run.
 */
const [began, now, next, last] = [-1, 0, 1, 2].map(days => townDay(days)) as [string, string, string, string];

beforeAll(async () => {
  const offered = {
    business: 1,
    status: 'live',
    changed: 0,
    cat: 'experience',
    photos: [],
    book_type: 'instant',
    price: 900,
    unit: 'person',
    area: 'Shela',
  };
  // The data covers the cases told apart below: an event that began yesterday and still runs, one
  // that starts tomorrow and is sold through a link, and a sail whose one start, at 00:00, has
  // passed at any hour of today.
  await town.set({
    businesses: [{ id: 1, slug: 'walks', name: 'Walks', status: 'live', owners: [], closed: [] }],
    items: [
      { ...offered, id: 71, title: 'Lane walk' },
      { ...offered, id: 73, title: 'Midnight sail', more: { times: ['00:00'] } },
    ],
    events: [
      { id: 5, title: 'Poetry nights', kind: 'culture', starts: began, ends: last, price: 0 },
      { id: 6, title: 'Drum class', kind: 'music', starts: next, price: 700, link: 'https://drums.example' },
    ],
  });
  openWith(installServer, installCommunity, () => addOperations(marketOperations), installPlan);
  await svInit();
  const walk = { id: 'walk', srvId: 71, cat: 'experience', name: 'Lane walk', price: 900, unit: 'person' };
  const sail = { ...walk, id: 'sail', srvId: 73, name: 'Midnight sail' };
  // Set after the start, with short ids that the picks refer to. `srvId` ties them to the things
  // 71 and 73 of the town, which orders and cart lines name by number.
  DB.items = [walk, sail].map(one => ({ ...one, desc: '', area: 'Shela', pop: 9 }) as CatalogueItem);
});

// The catalogue is not reset here: what a test adds to `DB.items` is there for the next one unless
// it is taken out again.
beforeEach(() => {
  k29Save([]);
  V30.cart = [];
});
afterEach(() => closeSheet());

const picked = (): string[] => dayPicks().map(({ k }) => k);
const sheet = (): string => $('sheetInner')!.innerText;
/**
 * The key is not worked out from the day: a caller gives both, and they have to agree.
 */
const pick = (k: string, d: string, more: Partial<DayPick> = {}): DayPick => ({
  k,
  kind: 'it',
  ref: 'walk',
  d,
  t: 'Lane walk',
  s: '',
  p: 900,
  unit: 'person',
  free: false,
  ...more,
});

test('what is ticked for a day goes into the cart once, and the rest is booked on its own page', async () => {
  await run(call('k29Days', [next]));
  await press('Pick: Drum class');
  await press('Pick: Lane walk');
  expect(picked()).toEqual([`ev:6@${next}`, `it:walk@${next}`]);
  // The second round finds the walk in the cart already. Its quantity must stay 1, and the sheet
  // must still count it as being there.
  for (const _ of [1, 2]) {
    // Without this the sheet left from the first round would satisfy the wait below before the
    // second round had done anything.
    closeSheet();
    await press('Add to cart');
    await vi.waitFor(() => expect(sheet()).toContain('Still to book'));
  }
  expect(V30.cart.map(({ id, qty, date }) => [id, qty, date])).toEqual([['walk', 1, next]]);
  expect(sheet()).toContain('1 in your cart.');
  expect(sheet()).not.toContain('Lane walk');
  // The one line left is the drum class, so this is its own booking button. It closes the sheet
  // and opens the page of the event.
  document.querySelector<HTMLElement>('#sheetInner .pn-s > .btn')!.click();
  await vi.waitFor(() => expect(sheet()).toContain('Get tickets'));
});

test('the days begin within the visit, whatever was looked at before', async () => {
  await run(call('k30Plan'));
  expect(K29.sel).toEqual([next]);
  // `K29.sel` still holds tomorrow from the first run. A visit that starts the day after must
  // replace it rather than be added to it.
  sayVisit({ from: last, to: townDay(4) });
  await run(call('k30Plan'));
  expect(K29.sel).toEqual([last]);
});

test('what sails earlier is no idea for today', async () => {
  await run(call('k29Days', [now, next]));
  // Splitting gives one part more than there are mentions, so a single mention, the one for
  // tomorrow, gives 2 - 1 = 1.
  const list = () => $('k29l')!.innerText.split('Midnight sail').length - 1;
  await vi.waitFor(() => expect(list()).toBe(1));
});

test('a card of the map puts its thing on the day that is chosen, and a place that is not sold is never to be booked', async () => {
  for (const [kind, id, name] of [
    ['item', 'walk', 'Lane walk'],
    ['plc', 'fort', 'The fort'],
  ] as const) {
    // The catalogue has no `fort`, so that card carries no `it` and its pick keeps the kind `plc`,
    // while the walk is picked as `it`.
    K30.pop = { kind, id, d: { name, it: DB.items.find(item => item.id === id) } as PopCardData };
    // The second time takes it off again.
    for (const there of [true, false, true]) {
      k30AddPlan();
      pickOn(now);
      expect(isAmong(...pickedAs(K30.pop))).toBe(there);
    }
  }
  expect(picked()).toEqual([`it:walk@${now}`, `plc:fort@${now}`]);
  await run(call('k29Cart'));
  await vi.waitFor(() => expect(V30.cart).toHaveLength(1));
  // The sheet of what is still to book opens when a pick has to be booked apart. The fort is no
  // such pick, so nothing opens although it never reached the cart.
  expect(isOpen('sheet')).toBe(false);
});

test('a dish for a later day says when it can be ordered, and is not cooked before', async () => {
  const dish = { id: 'pilau', srvId: 72, cat: 'food', k6: 'food.meal', name: 'Pilau', price: 700, desc: '' };
  DB.items.push({ ...dish, area: 'Shela', pop: 1 } as CatalogueItem);
  // The same dish on two days: tomorrow's goes into the cart, for two adults and so with a
  // quantity of 2. The one for the day after stays out and names tomorrow as the day from which it
  // can be ordered.
  k29Save([next, last].map(d => pick(`it:pilau@${d}`, d, { ref: 'pilau', t: 'Pilau' })));
  sayParty({ adults: 2, kids: 0 });
  await run(call('k29Cart'));
  await vi.waitFor(() => expect(sheet()).toContain(`Can be ordered from ${nice(next)}`));
  expect(V30.cart).toMatchObject([{ id: 'pilau', qty: 2, date: next }]);
  // Takes the dish off the shared catalogue again. It was pushed last, so it is the one that goes.
  DB.items.pop();
});

test('the days show what is booked on them or lies in the cart, and do not offer it again', async () => {
  // The order names the walk by its number in the town, 71, not by the id `walk`.
  const order = {
    code: 'A',
    date_for: next,
    time: '08:00',
    status: 'paid',
    item: { id: 71, title: 'Lane walk' },
  };
  keepOrders([order as Order]);
  await run(call('k29Days', [next]));
  expect($('k29l')!.innerText).toMatch(/08:00 · Booked\s+Lane walk/);
  expect($('k29l')!.innerText).not.toContain('Nothing set that day yet');
  // The booking has to go first, or the next check could not tell a line for the cart from one for
  // the order.
  keepOrders([]);
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: next, tick: true, note: '' }];
  await run(call('k29Days', [next]));
  // Each match is a line of text and the `Lane walk` after it. An array of exactly one proves both
  // that the cart is named and that the walk is not offered a second time.
  expect($('k29l')!.innerText.match(/.*\s+Lane walk/g)).toEqual([expect.stringContaining('In your cart')]);
});

test('a pick goes to another day where it stands', async () => {
  k29Save([pick(`it:walk@${now}`, now)]);
  await run(call('k29Edit'));
  const other = document.querySelector<HTMLInputElement>('#k29e [type="date"]')!;
  other.value = last;
  // Setting the value from a script fires no event, so the change is sent by hand, bubbling as one
  // made by a guest would.
  other.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect(picked()).toEqual([`it:walk@${last}`]));
});

test('an event of several days counts on each of them, and is picked for one', async () => {
  await run(call('k29Days', [now, last]));
  // The marks come from data that is still being read, so the test waits for them before it ticks
  // anything.
  await vi.waitFor(() => expect(k29Marks(last)).toBeGreaterThan(0));
  await press('Pick: Poetry nights');
  expect(picked()).toEqual([`ev:5@${last}`]);
  // Rows are keyed by event and day. Today has its own row for the same event, yet only the ticked
  // day was stored.
  expect(K29.rows.has(`ev:5@${now}`)).toBe(true);
});

test('what is over today is not offered any more', () => {
  const event = { starts: now, ends: next, price: 0 };
  const sail = { day: now, title: 'Sail', jetty: 'Shela', price: 900 };
  K29.data = {
    days: {},
    events: [
      { ...event, id: 1, title: 'Yoga', time: 'From 06:15' },
      { ...event, id: 2, title: 'Songs', time: 'From 18:30' },
      { ...event, id: 3, title: 'Fair', time: 'All day' },
    ],
    sails: [
      { ...sail, token: 'early', at: '16:00' },
      { ...sail, token: 'late', at: '21:00' },
    ],
  };
  // At 19:00 the yoga from 06:15 and the sail at 16:00 are out. The songs from 18:30 stay although
  // they have begun, as do the fair without an hour and the sail at 21:00.
  vi.spyOn(clock, 'now').mockReturnValue(townMoment(now, '19:00'));
  // Both sails have the same title, so they are told apart by their token.
  expect(k29Rows(now, []).map(({ t, ref }) => (t === 'Sail' ? ref : t))).toEqual(['Songs', 'Fair', 'late']);
  // Today counts two events and one sail; tomorrow counts all three events, which run until then,
  // and no sail.
  expect([k29Marks(now), k29Marks(next)]).toEqual([3, 3]);
  vi.restoreAllMocks();

  // Nor what is over before somebody has landed on the day on which they come.
  K29.data.sails = ['05:45', '16:00'].map(at => ({ ...sail, day: next, token: at, at }));
  const booked = { date_for: next, status: 'paid', item: { id: 1, title: '' } };
  // A stay from tomorrow and a flight at 14:10 make it the day of arrival. The yoga from 06:15 and
  // the sail at 05:45 come before the landing and drop out; the sail at 16:00 stays.
  keepOrders([
    { ...booked, cat: 'stay', qty: 4 },
    { ...booked, time: '14:10', flight: '5Y 210' },
  ] as Order[]);
  expect(k29Rows(next, []).map(({ t, ref }) => (t === 'Sail' ? ref : t))).toEqual(['Songs', 'Fair', '16:00']);
  keepOrders([]);
});

test('days that are over are neither booked nor planned', async () => {
  k29Save([pick(`it:walk@${began}`, began)]);
  // The only pick is for yesterday, so nothing is ahead and the cart is left before anything is
  // put into it.
  await run(call('k29Cart'));
  expect($('toast')).toHaveTextContent('The days you picked are over');
  expect(V30.cart).toEqual([]);
});

test('an event that has begun is added for today, once; a saved one is listed until it is taken out', async () => {
  await run(call('openEvents'));
  await press('Add to my days');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Added to My days'));
  // The day is the later of the start and today, so a second press gives the same key and is
  // turned down.
  await press('Add to my days');
  expect(dayPicks()).toHaveLength(1);
  expect($('toast')).toHaveTextContent('Already in My days');
  // Of the buttons below a card only the one for saving carries `aria-pressed`. The first belongs
  // to the poetry nights, event 5, whose page is opened next.
  const saved = [...document.querySelectorAll<HTMLElement>('.md-e [aria-pressed]')].at(0)!;
  saved.click();
  await vi.waitFor(() => expect(saved.innerText).toBe('Saved'));
  await run(call('evOpen', 5));
  await press('Saved');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Removed from Saved'));
});

test('what the town says of a shared sail and an event is read in the language of the app', async () => {
  setWords({ 'Boat day': 'Giornata in barca', 'From {1}': 'Dalle {1}' });
  // Hides the helper `pick` within this test: here it is only the fields that both picks share.
  const pick = { d: next, p: 0, unit: '', free: true };
  k29Save([
    { ...pick, k: 'sail:token', kind: 'sail', ref: 'token', t: 'Boat day', s: '09:00' },
    { ...pick, k: `ev:-5@${next}`, kind: 'ev', ref: -5, t: 'Boat day', s: 'From 14:00 · The well' },
  ]);
  await run(call('k29Edit'));
  // Both picks have the same title, but only the sail's is translated; the event keeps `Boat day`.
  // The hour of the event goes through the pattern `From {1}`.
  for (const text of ['Giornata in barca', 'Boat day', 'Dalle 14:00 · The well'])
    expect(sheet()).toContain(text);
  // Called with nothing, it drops the Italian words so that later tests read English again.
  setWords();
});

test('a house for two whole months is not taken for the one between them', () => {
  const month = (ahead: number): string => `${monthAfter(townDay().slice(0, 7), ahead)}-01`;
  const [first, between, third, after] = [1, 2, 3, 4].map(month) as [string, string, string, string];
  const house = {
    ...DB.items[0]!,
    id: 'house',
    srvId: 72,
    cat: 'stay',
    name: 'Roof House',
    price: 1000,
    unit: 'night',
  };
  DB.items = [...DB.items, house];
  // The visit spans three months but names only the first and the third. If those were January and
  // March, the stay would be two lines of 31 nights, and 62 nights at 1000 come to 62000 with
  // February left out.
  sayVisit({ from: first, to: after, months: [first.slice(0, 7), third.slice(0, 7)] });
  const nights = [daysBetween(first, between), daysBetween(third, after)];
  const stay = pick('it:house', first, { ref: 'house' });
  expect(pickedLines([stay]).map(({ party }) => [party.date, party.nights])).toEqual([
    [first, nights[0]],
    [third, nights[1]],
  ]);
  expect(costOfPick(stay)).toBe(1000 * (nights[0]! + nights[1]!));
});

test('an event that the town has moved stands on its new day, in My days and among the saved ones', async () => {
  const drums = { id: 6, title: 'Drum class', starts: now, ends: next, venue: '' };
  const onDay = (day: string) => pick(`ev:6@${day}`, day, { kind: 'ev', ref: 6, t: drums.title, s: '18:00' });
  // The event is picked for two days, and both picks move to its one new day. There they share a
  // key, so a single pick is left, and it names the later of the old days.
  k29Save([onDay(now), onDay(next)]);
  k29EvKeep([drums]);
  await town.set({
    events: [{ ...drums, kind: 'music', starts: last, ends: '', time: '19:00', price: 700 }],
  });
  // What was read a moment ago is not read again.
  const reads = (text: string) =>
    vi.waitFor(async () => {
      // Opening the sheet is what starts a read, so each try opens it again until the news has
      // come through.
      await run(call('k29Edit'));
      expect(sheet()).toContain(text);
    }, 20_000);
  await reads(`Moved: it was on ${nice(next)}`);
  expect([picked(), k29EvList().map(savedLine)]).toEqual([[`ev:6@${last}`], [nice(last)]]);
  // An event that is gone from the town does not take its pick along: the line stays and says so.
  await town.set({ events: [] });
  await reads('No longer offered');
});

test('however many days are over, what is still ahead has its place', () => {
  const walk = (d: string): DayPick => ({
    k: `it:walk@${d}`,
    kind: 'it',
    ref: 'walk',
    t: 'Lane walk',
    s: '',
    d,
    p: 900,
    unit: 'person',
    free: false,
  });
  // Runs from 300 days ago up to yesterday, and the next line adds today and the 249 days after
  // it: 550 picks in all, more than are kept.
  const over = Array.from({ length: 300 }, (_, days) => walk(townDay(days - 300)));
  k29Save([...over, ...Array.from({ length: 250 }, (_, days) => walk(townDay(days)))]);
  expect(isAmong('it', 'walk')).toBe(true);
  expect(picked()).toContain(`it:walk@${townDay(249)}`);
  expect(picked()).toContain(`it:walk@${townDay(-1)}`);
  // Room is made from the oldest end: the pick of 300 days ago is gone, while yesterday's and the
  // furthest one ahead are both still there.
  expect(picked()).not.toContain(`it:walk@${townDay(-300)}`);
});
