/*
 * Drives the booking flow in a page over a test town and checks that a day, number, hour or wish
 * chosen in one place reaches the booking sheet and the cart line. The tests act through named
 * operations, the calendar and typed sentences, then read the page text, the open booking in
 * V42.bk and the lines in V30.cart. They share one town, one clock and the choices kept by the
 * app, so a fresh visit, day out and cart are laid down before each test. Within a test the order
 * of steps matters, because what was chosen or said last usually decides what the next sheet
 * shows.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBoats } from '../../boats/install';
import { installExplore } from '../../explore/install';
import { cartStore } from '../../places/cart';
import { v30Item } from '../../places/catalogue/find';
import { installPlaces } from '../../places/install';
import { V30 } from '../../places/state';
import {
  CHOSEN,
  flightSaid,
  kidsAmong,
  sayFlight,
  sayPeople,
  sayVisit,
  visitDays,
  visitParty,
} from '../../places/visit';
import { installPlan } from '../../plan/install';
import { party } from '../../plan/party';
import { k32Keep, planned } from '../../plan/trip/trip';
import { changePlan } from '../../plan/trip-plan/plan';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { qzBack } from '../../shell/back/back';
import { add, nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { nightsText } from '../../shell/parts/parts';
import { V338 } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { V337 } from '../delivery/delivery';
import { installMarket } from '../install';
import { along } from '../links';
import { V42 } from '../state';
import type { CartLine } from '../types';
import { bookedLines } from './booked';
import { chooseDay, goOutOn } from './day-out';
import { bookingDone } from './left-booking';
import { takeWishes } from './typed-wishes';

/** What was chosen last, wherever that was, is what a booking sheet shows, and what then lies in the cart. */

const listing = (id: number, title: string, more = {}) => ({
  id,
  title,
  business: 1,
  status: 'live',
  changed: 0,
  area: 'Shela',
  price: 900,
  book_type: 'instant',
  cat: 'experience',
  lat: -2.29,
  lng: 40.91,
  ...more,
});
/**
 * An id is the prefix and the number of the listing, so SAIL is listing 1 and OTHER is listing 6.
 * The casts turn the mapped array into six certain strings, so none of the names may be undefined.
 */
const [SAIL, HOUSE, YOGA, BOAT, AIRPORT, OTHER] = ['1', '2', '3', '4', '5', '6'].map(id => `srv-${id}`) as [
  string,
  ...string[],
] as [string, string, string, string, string, string];

const MASSAGE = 'srv-20';

/**
 * The real clock is held here because several tests put another function in clock.now; it is put
 * back after each test.
 */
const { now } = clock;

// The town is filled once and shared by all tests. All listings cost 900, which is where sums such
// as 1,800 and 2,700 come from, and day 7 in fronts is the one on which the sail is refused later.
beforeAll(async () => {
  const town = freshTown();
  await town.set({
    fronts: [townDay(7)],
    businesses: [
      { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] },
      { id: 2, slug: 'shop', name: 'Shop', status: 'live', owners: [1] },
    ],
    items: [
      listing(1, 'Sunset sail', { unit: 'per person' }),
      listing(2, 'Roof House', { cat: 'stay', unit: 'per night' }),
      listing(3, 'Yoga', { unit: 'per person' }),
      listing(4, 'Private dhow', { unit: 'per boat', max_people: 12 }),
      listing(5, 'Airport speedboat', { cat: 'transport', unit: 'per boat' }),
      listing(6, 'Beach House', { cat: 'stay', unit: 'per night' }),
      listing(7, 'Bread', { cat: 'shop' }),
      listing(8, 'Biryani', { cat: 'food', kind: 'food.meal' }),
      listing(9, 'Babysitter', { cat: 'service', unit: 'per hour' }),
      listing(10, 'Cold air again', { cat: 'service', kind: 'services.ac_repair' }),
      listing(11, 'Oil', { cat: 'shop', business: 2, unit: 'litre' }),
      listing(13, 'Cake', { cat: 'shop', book_type: 'request' }),
      listing(12, 'Wiring visit', { cat: 'service', unit: 'visit' }),
      listing(14, 'Donkey for loads', { cat: 'service', unit: 'trip', kind: 'services.donkey_load' }),
      listing(15, 'Drill', { cat: 'service', unit: 'per day' }),
      listing(16, 'Ginger tea', { cat: 'food', kind: 'food.cafe' }),
      listing(18, 'Airport boat to Shela', { cat: 'transport', unit: 'per person' }),
      listing(19, 'Ridge Camp', { cat: 'stay', unit: 'per night', lat: -1.99, lng: 41.29 }),
      listing(17, 'Sand', { cat: 'service', unit: 'load' }),
      listing(20, 'Massage', { cat: 'service', kind: 'services.massage' }),
    ],
  });
  // The town must hold its listings and the features must be installed before svInit is awaited;
  // the tests open listings by id straight away.
  openWith(installServer, installPlaces, installMarket, installExplore, installPlan, installBoats);
  await svInit();
});

/** An older visit, and an older day out: nothing of them may be left where something else was chosen since. */
beforeEach(() => {
  // Both the live list and its store are emptied, since inCart waits for an exact number of lines
  // and a leftover would make it time out.
  V30.cart = [];
  cartStore.set([]);
  for (const key of ['qz-party', 'qz-flights', 'qz32-trip', 'qz30-plan']) localStorage.removeItem(key);
  // Five nights, from day 10 to day 15, with the day out on day 11 inside them. A test that
  // expects 10 or 11 without choosing a day gets it from here.
  sayVisit({ from: townDay(10), to: townDay(15) });
  goOutOn(townDay(11));
});

afterEach(() => {
  closeSheet();
  // Without this a test that sets the clock to 2027 would shift every townDay in the tests after
  // it.
  clock.now = now;
});

/**
 * A missing element gives an empty text, so a test can wait for words before their sheet exists.
 */
const text = (selector: string): string => document.querySelector<HTMLElement>(selector)?.innerText ?? '';

/** Taps days in the calendar that is open, each so many days ahead. */
function pick(...days: number[]): void {
  // More than one calendar can be in the document at a time; the last visible one is taken as the
  // one in front.
  const calendars = [...document.querySelectorAll('#k44c, #k44cal')];
  const box = calendars.findLast(one => one.checkVisibility({ visibilityProperty: true }))!;
  // Looked up afresh at each call, because turning the page changes which days the box holds.
  const day = (ahead: number) => box.querySelector<HTMLElement>(`[data-day="${townDay(ahead)}"]`);
  const turn = (by: number) => box.querySelector<HTMLElement>(`[data-page="${by}"]`)!.click();
  for (const ahead of days) {
    // Goes back one page at most and from there only forward, so a wanted day may lie no more than
    // one page before the one shown. For a later day the step back merely costs one more turn.
    if (!day(ahead)) turn(-1);
    while (!day(ahead)) turn(1);
    day(ahead)!.click();
  }
}

/**
 * Without days nothing is tapped, and the search runs with what the calendar already has. The wait
 * for the list means callers can go on from shown results.
 */
async function search(tab: string, ...days: number[]): Promise<void> {
  await run(call('v42Search', tab));
  pick(...days);
  await run(call('v42Results'));
  await vi.waitFor(() => expect($('k42l')).not.toBeNull(), 10_000);
}

async function open(id: string): Promise<void> {
  // Not awaited, as the check below polls instead. It asks for the sheet and the id together,
  // because a sheet of the thing before may still be there.
  run(call('v42Open', id));
  await vi.waitFor(() => expect([$('k42b') !== null, V42.bk?.id]).toEqual([true, id]), 10_000);
}

/**
 * Give it at least 1: the type promises a first line, which callers take without a check. It
 * returns the live cart, not a copy.
 */
const inCart = (lines: number): Promise<[CartLine, ...CartLine[]]> =>
  vi.waitFor(() => {
    expect(V30.cart).toHaveLength(lines);
    return V30.cart as [CartLine, ...CartLine[]];
  }, 10_000);

/** Books what is open; its calendar has said the same as the line of the cart. */
async function booked() {
  // Read before adding, so that it is what the sheet promised and not what the page shows
  // afterwards.
  const shown = text('#k44c .cal-sum');
  // Emptied so that the one line awaited below is the new one. Bookings that make several lines,
  // such as separate months, cannot go through this helper.
  V30.cart = [];
  run(call('v42BAdd'));
  const [{ id, date, qty, people, time }] = await inCart(1);
  const isHouse = [HOUSE, OTHER].includes(id);
  // For a house qty counts nights, so the last day is date plus qty: from day 3 with qty 3 it
  // reads day 3 to day 6, 3 nights. Anything else has to say one single day.
  expect(shown).toContain(
    isHouse ? `${nice(date)} – ${nice(add(date, qty))} · ${nightsText(qty)}` : `1 day: ${nice(date)}`,
  );
  return { date, qty, people, time };
}

/**
 * Both numbers are days from today. The second is the day of leaving, so 3 and 6 make three
 * nights.
 */
type Ahead = [from: number, to: number];
/**
 * The same days that are set before each test; a row with OLD says that its choice leaves the
 * visit alone.
 */
const OLD: Ahead = [10, 15];

// Each row gives a way to choose, then the day the sail gets, the visit that stands afterwards and
// the days of the house. The house follows the visit unless a fourth value says otherwise, as for
// the link to another day.
test.each<[where: string, choose: () => unknown, sail: number, visit: Ahead, house?: Ahead]>([
  ['search for a house', () => search('stay', 3, 6), 3, [3, 6]],
  ['search for something to do', () => search('exp', 12), 12, OLD],
  ['search for something to do on one of several days', () => search('exp', 12, 13), 12, OLD],
  [
    'search after the planner was open',
    async () => {
      // The planner is only opened and nothing is tapped in it, so the search after it must win.
      await run(call('v44Plan'));
      await search('stay', 3, 6);
    },
    3,
    [3, 6],
  ],
  [
    'sheet of something else',
    async () => {
      // The yoga is not booked; the tap in its calendar alone moves the day out to 13.
      await open(YOGA);
      pick(13);
    },
    13,
    OLD,
  ],
  [
    'sheet of something else, for several days',
    async () => {
      await open(YOGA);
      // Of three days the next thing takes the first, 12, and the visit stays as it was.
      pick(12, 13, 14);
    },
    12,
    OLD,
  ],
  [
    'sheet of another house',
    async () => {
      await open(OTHER);
      // Days tapped for a house are days of the visit, so the sail moves too, to the first of
      // them.
      pick(16, 18);
    },
    16,
    [16, 18],
  ],
  ['list of trips to join', () => run(call('v341Join', YOGA, townDay(5))), 5, OLD],
  ['link to a day', () => along(new URLSearchParams(`date=${townDay(12)}`)), 12, OLD],
  ['link to a visit', () => along(new URLSearchParams(`date=${townDay(2)}&out=${townDay(4)}`)), 2, [2, 4]],
  ['link to another day', () => along(new URLSearchParams(`date=${townDay(2)}`)), 2, OLD, [2, 4]],
  [
    'own words',
    async () => {
      // The answer to typed words arrives later, so the row waits for the chosen day before the
      // sheets are opened.
      run(call('v316Go', 'sunset sail tomorrow'));
      await vi.waitFor(() => expect(CHOSEN.out?.a).toBe(townDay(1)), 10_000);
    },
    1,
    OLD,
  ],
  ['card of the assistant', () => run(call('v316Book', YOGA, townDay(4), 2)), 4, OLD],
  ['best time of the week', () => run(call('v321BestBook', YOGA, townDay(2), '')), 2, OLD],
  [
    'search that is picked up again',
    async () => {
      await search('stay', 3, 6);
      // Another visit is said after the search. Picking the search up again must bring back 3 to 6
      // and drop 20 to 22.
      sayVisit({ from: townDay(20), to: townDay(22) });
      await run(call('searchAgain'));
    },
    3,
    [3, 6],
  ],
  [
    'search for something on any day that is picked up again',
    async () => {
      await run(call('goOutOn'));
      // With no day out left, the search has no day of its own and the sail falls on the first day
      // of the visit, 10, not on 11.
      CHOSEN.out = null;
      await search('exp');
      await run(call('searchAgain'));
    },
    10,
    OLD,
  ],
  [
    'dates planner',
    async () => {
      await run(call('v44Plan'));
      pick(5, 9);
    },
    5,
    [5, 9],
  ],
  ['line of a plan', () => run(call('v42Open', YOGA, townDay(13))), 13, OLD],
  ['trip', () => k32Keep({ ...planned(), arrive: townDay(6), leave: townDay(8) }), 6, [6, 8]],
  ['plan', () => changePlan(one => Object.assign(one, { from: townDay(6), to: townDay(8) })), 6, [6, 8]],
])(
  'what was chosen in the %s is booked: a sail, a house, a plan',
  async (_, choose, sail, visit, house = visit) => {
    // Some rows return a promise and some do not; await takes both.
    await choose();
    closeSheet();
    await open(SAIL);
    expect(await booked()).toMatchObject({ date: townDay(sail) });
    // To have looked at something, or booked it, changes nothing for the next.
    await open(HOUSE);
    // The nights are the difference of the two days, so 16 and 18 give qty 2.
    expect(await booked()).toMatchObject({ date: townDay(house[0]), qty: house[1] - house[0] });
    // A house in the cart speaks for the visit, so its line goes before the visit is asked for. In
    // the row where the house is booked for 2 to 4, the visit must still be 10 to 15.
    V30.cart = [];
    expect(visitDays()).toMatchObject({ from: townDay(visit[0]), to: townDay(visit[1]) });
    // The trip is a second place that holds the days of the visit, and the two must agree.
    expect([planned().arrive, planned().leave]).toEqual(visit.map(ahead => townDay(ahead)));
  },
);

// Both rows show a thing on a day other than 11 and book nothing, so going back has to undo that
// day.
test.each<[what: string, look: () => unknown]>([
  ['a trip of another day', () => run(call('v341Join', YOGA, townDay(5)))],
  ['the sails of tomorrow', () => run(call('k23Sail', 'sunset', townDay(1)))],
])('whoever looks at %s and goes back books the next thing for the day that was theirs', async (_, look) => {
  chooseDay(townDay(11));
  // Back leads to no sheet that has only just closed.
  await vi.waitFor(() => expect(V338.pend).toBeNull(), 10_000);
  // The sheet opens some time after the call, and going back before it is open would not leave the
  // sheet this test means.
  look();
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(true), 10_000);
  qzBack();
  await open(SAIL);
  expect(await booked()).toMatchObject({ date: townDay(11) });
});

// The counterpart to the test above: once the yoga is booked for day 5, going back no longer
// returns to day 11.
test('whoever books what they have looked at for another day goes on with that day', async () => {
  chooseDay(townDay(11));
  await run(call('v341Join', YOGA, townDay(5)));
  await vi.waitFor(() => expect(V42.bk?.days.a).toBe(townDay(5)), 10_000);
  await booked();
  qzBack();
  await open(SAIL);
  expect(await booked()).toMatchObject({ date: townDay(5) });
});

test('what a sentence says of a thing is not for what is asked for after it', async () => {
  sayPeople(4);
  // The 6 belongs to the sail alone. The second sentence names no number, so the yoga falls back
  // to the 4 people said before.
  takeWishes('sail for 6', false);
  takeWishes('yoga', false);
  await open(YOGA);
  expect(await booked()).toMatchObject({ qty: 4 });
});

test('how many one booking is for says nothing of those who come, and a boat is one boat', async () => {
  sayPeople(4);
  await open(YOGA);
  // The sheet starts at the party of 4, and three taps bring it to 1.
  for (let fewer = 0; fewer < 3; fewer++) await press('One fewer');
  expect(await booked()).toMatchObject({ qty: 1, people: 1 });
  // Fewer places in one booking must not shrink the party, which later bookings start from.
  expect(party().people).toBe(4);
  await run(call('v316Book', BOAT, townDay(1), 4));
  // The price stays 900 for four people, because the unit is the boat; counted by heads it would
  // be 3,600.
  expect(text('#k42f')).toContain('900');
  expect(await booked()).toMatchObject({ qty: 1, people: 4 });
  // For one of them.
  goOutOn('', 1);
  await open(YOGA);
  expect(await booked()).toMatchObject({ qty: 1 });
  await open(SAIL);
  // The single place held for the yoga only. The sail after it is for the whole party again.
  expect(await booked()).toMatchObject({ qty: 4 });
  expect(visitParty()).toBe(4);
});

test('a family wants one massage, unless it has said how many', async () => {
  // The house sentence sets the party to 4, yet the massage starts at 1. Only a number in its own
  // sentence, as the 3 below, raises it.
  takeWishes('house for 4', true);
  await open(MASSAGE);
  run(call('chooseStartTime', '10:00'));
  expect(await booked()).toMatchObject({ qty: 1 });
  takeWishes('massage for 3', false);
  await open(MASSAGE);
  run(call('chooseStartTime', '10:00'));
  expect(await booked()).toMatchObject({ qty: 3 });
});

test('of another number than the family has, nobody knows who is a child', async () => {
  takeWishes('house for 2 adults and 2 children', true);
  // Four is the number of the family, so two of them are children. For six the answer is undefined
  // and not 0, as nothing is known.
  expect([kidsAmong(4), kidsAmong(6)]).toEqual([2, undefined]);
  takeWishes('sail for 6', false);
  expect(kidsAmong(6)).toBeUndefined();
  await open(SAIL);
  // The number typed for the sail wins over the family of 4.
  expect(await booked()).toMatchObject({ qty: 6 });
});

test('another day takes the place of one on which no dhow sails, and who taps two reads what both cost', async () => {
  await open(SAIL);
  // Day 7 is the one listed in fronts when the town is filled.
  pick(7);
  await vi.waitFor(() => expect(text('#k42f')).toContain('no dhow sails'), 10_000);
  // The day that cannot be sailed is replaced, not added to, so the summary says one day. Day 9
  // then does add up, and two days at 900 make 1,800.
  pick(8);
  expect(text('#k44c .cal-sum')).toBe(`1 day: ${nice(townDay(8))}`);
  pick(9);
  expect(text('#k42f .btn')).toMatch(/2 days · KES\s1,800/);
  // Nothing was booked here, so the unfinished choice is ended by hand and does not go on into the
  // next test.
  bookingDone();
});

test('the boat from the airport comes with the flight, not on the day of the yoga class', async () => {
  sayFlight('arrive', { flight: 'JM 8150', at: `${townDay(10)}T12:00` });
  // The day out is set to 12 on purpose: the boat must follow the landing on day 10 at 12:00
  // instead.
  goOutOn(townDay(12));
  await open(AIRPORT);
  expect(await booked()).toMatchObject({ date: townDay(10), time: '12:00' });
  closeSheet();
  // Whoever types an hour for it means that one.
  takeWishes('airport boat in 11 days at 14:30 for 3', false);
  // Both day and hour of the sentence beat the flight: day 11 at 14:30, not day 10 at 12:00.
  await open(AIRPORT);
  expect(await booked()).toMatchObject({ date: townDay(11), time: '14:30', people: 3 });
  closeSheet();
  // Another day, whatever the flight says.
  takeWishes('airport boat in 13 days', false);
  await open(AIRPORT);
  expect(V42.bk!.days.dates).toEqual([townDay(13)]);
  closeSheet();
  // The visit has moved: that flight is none of it.
  sayVisit({ from: townDay(20), to: townDay(22) });
  await open(AIRPORT);
  expect(text('#k44c .cal-sum')).toContain(nice(townDay(20)));
});

test('a boat to Shela takes nobody to a house on another island', async () => {
  // Puts one house in the cart, opens a boat and returns the destination that the form has filled
  // in. The booking is ended each time, so that the next call starts from its own house.
  const goesTo = async (house: string, boat: string) => {
    V30.cart = [{ id: house, qty: 3, date: townDay(10), note: '' }];
    await open(boat);
    const to = document.querySelector<HTMLInputElement>('#k42c1 [name=to]')!.value;
    bookingDone();
    closeSheet();
    return to;
  };
  expect(await goesTo(HOUSE, 'srv-18')).toBe('Roof House, Host');
  // The boat to Shela leaves the field empty, as the camp lies at other coordinates. The airport
  // boat names no destination and therefore takes the camp.
  expect(await goesTo('srv-19', 'srv-18')).toBe('');
  expect(await goesTo('srv-19', AIRPORT)).toBe('Ridge Camp, Host');
});

test('no sheet opens with a day that is over: not with that on which somebody has come', async () => {
  localStorage.removeItem('qz-flights');
  // The guest came yesterday and stays five nights, so the first day of the visit is over while
  // the visit still runs.
  V30.cart = [{ id: HOUSE, qty: 5, date: townDay(-1), note: '' }];
  await open(AIRPORT);
  // Days are written year first, so comparing them as text also puts them in order of time.
  expect(V42.bk!.days.dates.filter(day => day < townDay())).toEqual([]);
  closeSheet();
  await run(call('v42Book', SAIL, townDay(-1)));
  // A past day passed in by a button is dropped, and the day out, 11, stands in for it.
  expect(V42.bk!.days.dates).toEqual([townDay(11)]);
});

test('so many as were typed lie in the cart: loaves once, a dish for those who eat', async () => {
  const bought = async (text: string, id: string) => {
    V30.cart = [];
    // With an empty text no new sentence is taken, so the one before still stands. The check with
    // biryani after the loaves relies on that.
    if (text) takeWishes(text, false);
    run(call('v30Add', id));
    return (await inCart(1))[0].qty;
  };
  expect(await bought('4 loaves of bread tomorrow', 'srv-7')).toBe(4);
  expect(await bought('bread', 'srv-7')).toBe(1);
  // Who looked at the bread and buys something else has one of it.
  takeWishes('4 loaves of bread', false);
  expect(await bought('', 'srv-8')).toBe(1);
  expect(await bought('biryani for 3', 'srv-8')).toBe(3);
  // A large number is taken as it is said, without a cap.
  expect(await bought('biryani for 50', 'srv-8')).toBe(50);
  // Its kitchen reads nothing of what others cook, though all of it is food.
  expect(await bought('6 samosas and 2 biryanis', 'srv-8')).toBe(2);
  expect(V30.cart[0]!.note).toBe('');
  // The second thing is not forgotten.
  expect(await bought('4 loaves of bread and 2 litres of oil', 'srv-7')).toBe(4);
  expect(text('#k26un')).toContain('2 litres of oil');
  // The order in the sentence makes no difference: the bread gets its 4 and the oil is what is
  // left to find.
  expect(await bought('2 litres of oil and 4 loaves of bread', 'srv-7')).toBe(4);
  expect(text('#k26un')).toContain('2 litres of oil');
  // These are things the town does not list, with the number before or after the word and once in
  // French. They must still be shown as left over.
  for (const other of ['2 packs of nappies', 'nappies 2 packs', '2 tamarind juices', '2 jus de tamarin']) {
    expect(await bought(`4 loaves of bread and ${other}`, 'srv-7')).toBe(4);
    expect(text('#k26un')).toContain(other);
  }
  expect(await bought('2 litres of oil and 4 loaves of bread', 'srv-7')).toBe(4);
  // It leads to what the search has found for it.
  V30.cart = [];
  // The third argument hands over the ids the search has found, which is how the button can lead
  // to the oil.
  takeWishes('4 loaves of bread and 2 litres of oil', false, ['srv-7', 'srv-11']);
  run(call('v30Add', 'srv-7'));
  await press('Find it');
  await vi.waitFor(() => expect(text('#k7p')).toContain('Oil'), 10_000);
  closeSheet();
  expect(await bought('4 loaves of bread and 2 litres of oil', 'srv-7')).toBe(4);
  // It leaves the way on free, also when the cart opens under it.
  await run(call('v30Cart'));
  const edge = (selector: string) => document.querySelector(selector)!.getBoundingClientRect();
  // The lower edge of the hint must lie above the upper edge of the cart's button, or it would
  // cover it.
  await vi.waitFor(() => expect(edge('#k26un').bottom).toBeLessThan(edge('#ctFoot .btn').top));
  // Once both lie in the cart, nothing is left to find.
  document.getElementById('k26un')!.remove();
  run(call('v30Add', 'srv-11'));
  await inCart(2);
  expect(document.getElementById('k26un')).toBeNull();
});

test('what was asked for in kilos and is sold by the piece comes into the cart once somebody says how many', async () => {
  takeWishes('2 kg of bread in 2 days', false);
  run(call('v30Add', 'srv-7'));
  // Kilos cannot be turned into pieces, so the question quotes the wish. Waiting for it first
  // makes the check for an empty cart below mean something.
  await vi.waitFor(() => expect(text('.pr-f')).toMatch(/How many.*2 kg of bread.*\?/s), 10_000);
  expect(V30.cart).toEqual([]);
  run(call('v337PQ', 1));
  run(call('v337PAdd'));
  // The line holds the 1 that was tapped, not the 2 of the sentence, and the kilos go along as
  // words for the seller.
  expect((await inCart(1))[0]).toMatchObject({ qty: 1, asked: expect.stringContaining('2 kg') });
  V30.cart = [];
  closeSheet();
  takeWishes('3 kg of biryani tomorrow at 13:00', false);
  run(call('v30Add', 'srv-8'));
  await vi.waitFor(() => expect(text('.pr-f')).toContain('3 kg of biryani'), 10_000);
  run(call('v337PQ', 1));
  run(call('v337PAdd'));
  // Day and hour of the sentence outlast the question about the number and end up in the slot.
  expect((await inCart(1))[0]).toMatchObject({ qty: 1, slot: `${townDay(1)} 13:00` });
});

test('whole months are booked without those between them, and days that are over not at all', async () => {
  // A fixed day in January keeps both months ahead, and the number of nights does not depend on
  // when the tests run.
  clock.now = () => Date.parse('2027-01-04T08:00:00+03:00');
  // The visit spans February to April, but March is not among the months. So two lines are due,
  // with 28 and 30 nights, and none for March.
  sayVisit({ from: '2027-02-01', to: '2027-05-01', months: ['2027-02', '2027-04'] });
  await run(call('bookFlow', HOUSE));
  run(call('v42BAdd'));
  expect((await inCart(2)).map(({ date, qty }) => [date, qty])).toEqual([
    ['2027-02-01', 28],
    ['2027-04-01', 30],
  ]);
  sayVisit({ from: townDay(1), to: townDay(3) });
  V30.cart = [];
  await open(HOUSE);
  // The sheet stays open until the visit is over.
  clock.now = () => Date.parse('2027-01-20T08:00:00+03:00');
  await run(call('v42BAdd'));
  expect(V30.cart).toEqual([]);
  await open(HOUSE);
  expect(text('#k42f')).toContain('Pick your dates');
});

test('whole months are those of a house, until the search is cleared', async () => {
  clock.now = () => Date.parse('2027-01-04T08:00:00+03:00');
  sayVisit({ from: '2027-02-01', to: '2027-03-01', months: ['2027-02'] });
  // Day 40 from 4 January is 13 February, inside the chosen month. The sail must take that one day
  // and not the month.
  await search('exp', 40);
  await run(call('searchAgain'));
  await open(SAIL);
  expect(await booked()).toMatchObject({ date: townDay(40) });
  run(call('v42Search', 'stay'));
  await vi.waitFor(() => expect(text('#k42s .cal-sum')).toContain('1 month'), 10_000);
  // The month outlasts the search for a sail and the booking; clearing the search is what removes
  // it, and the calendar asks for days again.
  await run(call('searchClear'));
  expect(text('#k42s .cal-sum')).toBe('Tap the first day, then the last');
});

test('who has a house and only looks at other days still comes on those of the house, until they search for them', async () => {
  V30.cart = [{ id: HOUSE, sid: 2, qty: 5, date: townDay(10), note: '', inFields: true }];
  sayFlight('arrive', { flight: 'SL 512', at: `${townDay(10)}T14:10` });
  const visit = (): unknown[] => [visitDays()?.from, visitDays()?.to, flightSaid('arrive')?.flight];
  // Before the search this is day 10, day 15 and the flight SL 512, taken from the house in the
  // cart and the flight that was said.
  const before = visit();
  await run(call('v42Search', 'stay'));
  pick(20, 23);
  expect(visitDays()).toMatchObject({ from: townDay(20), to: townDay(23) });
  // Going back without searching throws the looked-at days away, flight included. After searchGo
  // the same step back keeps them.
  qzBack();
  expect(visit()).toEqual(before);
  await run(call('v42Search', 'stay'));
  pick(20, 23);
  await run(call('searchGo'));
  await vi.waitFor(() => expect($('k42l')).not.toBeNull(), 10_000);
  qzBack();
  expect(visitDays()).toMatchObject({ from: townDay(20), to: townDay(23) });
});

test('the filters of one tab hold nothing back under the next', async () => {
  await search('stay', 3, 6);
  // A filter set for houses could hide every boat, so changing the tab empties the filters and
  // also the first choice.
  await run(call('resultsFilter', 'pool'));
  await run(call('v42Search', 'boats'));
  expect(V42.f).toEqual({});
  expect(CHOSEN.first).toBeUndefined();
});

test('who books a whole boat says how many people come, and there is one of it', async () => {
  sayPeople(3);
  await open(BOAT);
  expect(text('#k42c1')).toMatch(/People.*3/s);
  expect(text('#k42c1')).not.toContain('Boats');
  expect(await booked()).toMatchObject({ qty: 1, people: 3 });
  // One more than the 12 this boat takes, so the sheet names the limit.
  sayPeople(13);
  await open(BOAT);
  expect(text('#k42f')).toContain('Only for 12 guests');
});

test('at a table everybody eats: one number says how many', async () => {
  takeWishes('ginger tea tomorrow at 7 pm for 3', false);
  await open('srv-16');
  expect(text('#k42c1')).toMatch(/People.*3/s);
  expect(text('#k42c1')).not.toContain('How many');
  // The one number serves as both the quantity and the people. The lines are asked for directly,
  // without adding them to the cart.
  expect(bookedLines(v30Item('srv-16')!)).toMatchObject([{ qty: 3, extras: { people: 3 } }]);
});

// A row names only the fields it cares about, and the others are not checked. An undefined said
// demands that no note was made, while the text given for it is what the business will read.
test.each<[text: string, id: string, booking: object]>([
  ['yoga in 11 days at 16:00 for beginners', YOGA, { t: '', said: 'yoga in 11 days at 16:00 for beginners' }],
  ['yoga in 11 days in the afternoon', YOGA, { said: expect.stringContaining('afternoon') }],
  [
    'house in 11 days for 3 nights, we need a cot',
    HOUSE,
    { said: expect.stringContaining('a cot'), days: { nights: 3 } },
  ],
  // What a guest would pay is not for the business.
  [
    'house in 11 days for less than $600 a night, we need a cot',
    HOUSE,
    { said: 'house in 11 days, we need a cot' },
  ],
  ['house in 11 days, a cot for less than 2000 would do', HOUSE, { said: 'house in 11 days, a cot' }],
  // Its kind is no wish.
  ['sailing trip in 11 days', SAIL, { said: undefined }],
  ['Segelausflug in 11 Tagen', SAIL, { said: undefined }],
  ['hotel on the beach in 11 days', OTHER, { said: undefined }],
  // Its rooms are ticked in the booking.
  ['beach house, 2 rooms for 4 in 11 days', OTHER, { people: 4, said: undefined }],
  ['three yogas in 11 days', YOGA, { people: 3 }],
  ['yoga in 11 days for 40 people', YOGA, { unsure: true }],
  ['yoga in 11 days for me and my cousins', YOGA, { unsure: true, said: expect.stringContaining('cousins') }],
  ['30 bags of sand in 11 days', 'srv-17', { unsure: true, said: expect.stringContaining('30 bags') }],
  ['wiring visit in 11 days, 3 zorps are dead', 'srv-12', { q: 1, unsure: undefined }],
  ['drill for 3 days for me and my cousins', 'srv-15', { q: 1, unsure: undefined }],
  ['2 donkeys in 11 days to carry 10 bags', 'srv-14', { q: 2, said: expect.stringContaining('10 bags') }],
  ['a donkey in 11 days to carry 10 bags', 'srv-14', { q: 1 }],
  [
    'cold air again in 11 days before noon',
    'srv-10',
    { days: { dates: [expect.any(String)] }, t: '', said: expect.stringContaining('before noon') },
  ],
  [
    'cold air again by new years day',
    'srv-10',
    { days: { dates: [] }, said: expect.stringContaining('by new years') },
  ],
])('“%s”: what has no field in its booking stands in the note', async (text, id, booking) => {
  // With a party of 1, a higher number in the booking can only have come from the sentence.
  sayPeople(1);
  takeWishes(text, false);
  await open(id);
  await vi.waitFor(() => expect(V42.bk).toMatchObject(booking));
});

test.each([
  ['within the visit', 0],
  ['from the day that is tapped, where no visit is known', 20],
])('“house for 3 nights” is for three: %s', async (_, later) => {
  // Calls the real clock held at the top; calling clock.now here would call itself without end.
  // Twenty days on, the visit that ended on day 15 is over, so a day has to be tapped.
  clock.now = () => now() + later * 86_400_000;
  takeWishes('house for 3 nights', true);
  await open(HOUSE);
  if (later) pick(10);
  // In both rows day 10 counts from the clock of that row, and the three nights come from the
  // sentence.
  expect(await booked()).toMatchObject({ date: townDay(10), qty: 3 });
});

test('what is bought for a day comes then, and its seller reads what else was said', async () => {
  takeWishes('2 loaves of bread in 2 days, no nuts please', false);
  run(call('v30Add', 'srv-7'));
  expect((await inCart(1))[0]).toMatchObject({
    qty: 2,
    asked: expect.stringContaining('no nuts'),
  });
  expect(V337.dl.when).toBe(`${townDay(2)}T09:30`);
  V30.cart = [];
  // Held at eight in the morning, so that this evening still lies ahead whenever the tests run.
  clock.now = () => townMoment(townDay(0, now()), '08:00');
  takeWishes('bread tonight', false);
  run(call('v30Add', 'srv-7'));
  // No hour was typed, and the evening becomes its first hour, 18:00.
  expect((await inCart(1))[0].when).toBe(`${townDay()}T18:00`);
  clock.now = now;
  V30.cart = [];
  takeWishes('cake in 3 days', false);
  run(call('v30Add', 'srv-13'));
  expect((await inCart(1))[0].asked).toContain('cake in 3 days');
  takeWishes('biryani for 3 without onions tomorrow at 13:00', false);
  run(call('v30Add', 'srv-8'));
  // The cake is still in the cart, so the biryani is the second line; the loop below relies on
  // that place too.
  expect((await inCart(2))[1]).toMatchObject({
    slot: `${townDay(1)} 13:00`,
    asked: expect.stringContaining('without onions'),
  });
  // The hour that was said last holds, also for a dish that lies there already.
  clock.now = () => townMoment(townDay(0, now()), '10:00');
  for (const [wish, slot] of [
    ['biryani watu 5 leo saa saba 300 kila mmoja', `${townDay()} 13:00`],
    ['biryani today at 7', `${townDay()} 19:00`],
    // A part of a day is its first hour at which the kitchen can, also days ahead.
    ['biryani pour ce soir', `${townDay()} 18:00`],
    ['biryani in 4 days in the afternoon', `${townDay(4)} 12:00`],
  ] as const) {
    takeWishes(wish, false);
    run(call('v30Add', 'srv-8'));
    // The dish is added again on each round, and the line that lies there must change its slot
    // rather than gain a neighbour with the new one.
    await vi.waitFor(() => expect(V30.cart[1]!.slot).toBe(slot));
  }
  clock.now = now;
});

test('what lies in the cart for a day stays with that day, and the cart asks when all of it comes', async () => {
  const add = async (wish: string, id: string) => {
    takeWishes(wish, false);
    run(call('v30Add', id));
    await vi.waitFor(() => expect(V30.cart.at(-1)?.id).toBe(id));
  };
  // The first ten characters are the day without the hour; a line with no time gives an empty
  // text.
  const days = () => V30.cart.map(({ when = '' }) => when.slice(0, 10));
  await add('2 loaves of bread in 2 days', 'srv-7');
  await add('oil in 4 days', 'srv-11');
  expect(days()).toEqual([townDay(2), townDay(4)]);
  run(call('v30Cart'));
  await vi.waitFor(() => expect(text('#ctLines')).toContain(nice(townDay(2))), 10_000);
  expect(text('#ctLines')).toContain(nice(townDay(4)));
  // Each is paid by itself and comes on its own day, or both come on one that the person says.
  const tick = () => document.querySelector<HTMLElement>('#ctLines [aria-label="Buy Bread"]')!.click();
  // The first tap takes the bread out, which leaves one day, 4, and nothing to ask. The second
  // puts it back, and two different days bring up the question.
  tick();
  await vi.waitFor(() => expect(text('#ctWhen')).toBe(''));
  expect(V337.dl.when).toContain(townDay(4));
  tick();
  await vi.waitFor(() => expect(text('#ctWhen')).toContain('Choose when'));
  // The last button stands for the later day here, and choosing it moves the bread from day 2 to
  // day 4.
  document.querySelector<HTMLElement>('#ctWhen button:last-child')!.click();
  await vi.waitFor(() => expect(text('#ctWhen')).toBe(''));
  expect(days()).toEqual([townDay(4), townDay(4)]);
});

test('what a sentence counts has a field in the booking, or its business reads it', async () => {
  takeWishes('babysitter in 11 days for 3 hours and 2 kids with 4 bags', false);
  await open('srv-9');
  expect(text('#k42c1')).toMatch(/People.*2.*Hours.*3/s);
  expect(text('#k42f')).toContain('with 4 bags”');
  run(call('v42BAdd'));
  // Hours become the quantity and the children the people, each with its own field. The bags have
  // none, so they travel in the words for the business.
  expect((await inCart(1))[0]).toMatchObject({ qty: 3, people: 2, asked: expect.stringContaining('4 bags') });
  takeWishes('AC 2', false);
  await open('srv-10');
  expect(V42.bk!.q).toBe(2);
  takeWishes('yoga in 11 days for 2 days', false);
  await open(YOGA);
  // A class for two days means two dates from day 11 on, not two places on one date.
  expect(V42.bk!.days.dates).toEqual([townDay(11), townDay(12)]);
  expect(V42.bk!.said).toBeUndefined();
  // Three days are no three times one day.
  for (const wish of [
    'drill for 3 days in 11 days',
    `drill from ${nice(townDay(11))} to ${nice(townDay(13))}`,
  ]) {
    takeWishes(wish, false, ['srv-15']);
    await open('srv-15');
    expect(text('#k42c1')).not.toContain('Days');
    // The length shows as dates, with no separate field for days, and the price is counted once
    // for each: three times 900 is 2,700.
    expect(text('#k42f')).toMatch(/3 days.*2,700/s);
  }
  // Whoever is paid by the hour comes on each of these days.
  takeWishes(`babysitter ${nice(townDay(11))} to ${nice(townDay(13))}, 9 to 12`, false, ['srv-9']);
  await open('srv-9');
  // From 9 to 12 gives 3 hours, and the range gives three dates. The hours are per day and are not
  // added up.
  expect(V42.bk).toMatchObject({ q: 3, days: { dates: [townDay(11), townDay(12), townDay(13)] } });
});

test('whoever goes back or is called away while they choose goes on with it, until they say something else', async () => {
  // Closes the sheet and opens the same thing again, so whatever it then holds has been kept from
  // before.
  const opened = async () => {
    closeSheet();
    await run(call('v42Book', 'srv-9'));
    return V42.bk!;
  };
  takeWishes('babysitter', false);
  await opened();
  run(call('chooseStartTime', '15:00'));
  run(call('v42BQ', 1));
  expect(await opened()).toMatchObject({ t: '15:00', q: 2 });
  // A new page knows only what is on the phone.
  const newPage = () => {
    // Pretending to be hidden makes the app put its state away as on leaving the page. The
    // pretence ends at once, and bookingDone then clears the running booking, so the next sheet
    // can only draw on what was stored.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    hidden.mockRestore();
    bookingDone();
  };
  newPage();
  expect(await opened()).toMatchObject({ t: '15:00', q: 2 });
  newPage();
  takeWishes('babysitter in 11 days for 4 hours', false);
  // A new sentence replaces the kept choice altogether: the 15:00 is gone and 4 hours stand in
  // place of 2.
  expect(await opened()).toMatchObject({ t: '', q: 4 });
  const search = () => takeWishes('babysitter in 11 days at 11:00', false);
  search();
  expect(await opened()).toMatchObject({ t: '11:00', q: 1 });
  run(call('chooseStartTime', '12:00'));
  // Back in the search the same result is tapped again.
  search();
  // The same sentence a second time says nothing new, so the 12:00 tapped since then stays and is
  // not set back to 11:00.
  expect(await opened()).toMatchObject({ t: '12:00' });
  await booked();
  // Once booked, the choice is used up, and the next sheet starts with no hour and a quantity of
  // 1.
  expect(await opened()).toMatchObject({ t: '', q: 1 });
  // What a button wants on a day is still wanted then.
  closeSheet();
  await run(call('v42Book', 'srv-9', townDay(12)));
  newPage();
  // Day 12 came from the button's call and not from a tap or a sentence, and it too must outlast
  // the new page.
  expect((await opened()).days.a).toBe(townDay(12));
});
