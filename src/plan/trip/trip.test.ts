/*
 * Drives the planner in a real browser page, by filling in fields and pressing buttons, and
 * compares what is kept in the trip with what the sheet shows. The town behind it is a test one,
 * filled with two events before the parts are installed. The kept trip is emptied before each test
 * and the sheet closed after it, but flights, catalogue and other shared state live on between
 * tests. Whoever changes those has to put them back or choose values that do no harm. Most waits
 * are there because the sheet is drawn again when answers arrive.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installCommunity } from '../../community/install';
import { DB } from '../../places/catalogue/db';
import { readTaken } from '../../places/catalogue/start-times';
import { V334 } from '../../places/heritage/state';
import type { HeritageSite } from '../../places/heritage/types';
import type { CatalogueItem } from '../../places/types';
import { sayFlight, visitParty } from '../../places/visit';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { add, daysBetween, nice, townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { flightBoat } from '../../town/boats/flight-boat';
import { ownJetty } from '../../town/boats/jetties';
import { kitchenAsked, withoutHarm } from '../eats';
import { installPlan } from '../install';
import { guestTrip, stayOf } from '../stay';
import { k32Ready } from './reckoning';
import { planTrip } from './sentence';
import { k32Keep, k32TripNew, planned, secondDay, travel } from './trip';
import type { GuestTrip } from './types';
import { k32NextUp, k32Welcome, k32WelcomeOn } from './welcome';

const town = freshTown();
/**
 * Counted from today, so the stay is always ahead: days 10 to 14 make four nights, and the second
 * day is free for the regatta.
 */
const [first, second, last] = [10, 11, 14].map(days => townDay(days)) as [string, string, string];

beforeAll(async () => {
  // One event falls on the second day. The other began two days before the arrival and lasts to
  // the end, which is what tests the rule for things already under way.
  await town.set({
    events: [
      {
        id: 5,
        title: 'Island regatta',
        kind: 'race',
        starts: second,
        time: 'From 14:00',
        needs: ['boat', 'photo'],
      },
      { id: 6, title: 'Weaving week', kind: 'culture', starts: add(first, -2), ends: last },
    ],
  });
  // The events have to be in the town before this, and the installs before the link to the server
  // is started.
  openWith(installServer, installCommunity, installPlan);
  await svInit();
});

beforeEach(() => guestTrip.set(null));
afterEach(() => closeSheet());

const sheet = (): string => $('sheetInner')!.innerText;
/**
 * Reads the kept trip and not the screen. Lines without an hour are trimmed, so they compare
 * without a leading blank.
 */
const on = (day: string): string[] => (stayOf()?.days[day] ?? []).map(({ at, t }) => `${at} ${t}`.trim());
/**
 * Exact, because 'Leave' is also part of the label 'Your flight out leaves at'.
 */
const fill = (label: string, text: string): Promise<void> =>
  page.getByLabelText(label, { exact: true }).fill(text);

test('a family says in a sentence what it wants, and nothing that it adds is lost when the flight changes', async () => {
  await run(call('k32Trip'));
  // Two are only a guess until somebody says who comes.
  expect(visitParty()).toBe(0);
  // Gives people, dates, budget and area at once, so the later steps can be agreed to with hardly
  // anything typed.
  await fill(
    'Your trip in one sentence',
    `We are 4, two kids, from ${first} to ${last}, about KES 80,000, Shela`,
  );
  await press('Plan it for me');
  await vi.waitFor(() => expect(sheet()).toContain('How are you coming?'));
  await fill('Flight', 'JM 8150');
  await fill('Lands at', '10:20');
  await press('Next');
  // The date from the sentence has to be in the field already; leaving a day earlier then tests
  // that a change by hand wins.
  await expect.element(page.getByLabelText('Leave', { exact: true })).toHaveValue(last);
  await fill('Leave', add(last, -1));
  await fill('Your flight out leaves at', '15:00');
  await press('Next');
  await press('Show my trip');
  // Two sleep in the guest house, and they are four.
  await vi.waitFor(() => expect(sheet()).toContain('Where to stay'));
  // A house for two must not be proposed to a party of four.
  expect(sheet()).not.toContain('Upepo Guest House');
  await press('Add Island regatta');
  // 'From 14:00' becomes the hour 14:00, and the two needs of the event, boat and photo, each
  // bring a line of their own at that hour.
  const regatta = [
    '14:00 Island regatta',
    '14:00 Boat there and back (Shela)',
    '14:00 Photographer (optional)',
  ];
  await vi.waitFor(() => expect(on(second)).toEqual(regatta));
  await press('Return');
  // The boat leaves 20 minutes after landing: 10:20 gives 10:40.
  await vi.waitFor(() =>
    expect(on(first)).toEqual(['10:20 Land at Manda · JM 8150', '10:40 Airport boat to Shela']),
  );
  // The way back is 90 minutes before the flight: 15:00 gives 13:30, on the new last day.
  expect(on(add(last, -1))).toEqual(['13:30 Boat to the airport']);
  expect(stayOf()).toMatchObject({ adults: 2, kids: 2, budget: 80_000 });
  expect(visitParty()).toBe(4);

  // Goes back to change the landing alone. The boat has to move along to 16:20 while the regatta
  // and its two lines stay as they were.
  await run(call('k32TripStep', 1));
  await fill('Lands at', '16:00');
  await press('Next');
  // Opening the last step is what works the boats out again, so the new time shows only after it.
  await run(call('k32TripStep', 4));
  await vi.waitFor(() => expect(on(first)[1]).toBe('16:20 Airport boat to Shela'));
  expect(on(second)).toEqual(regatta);

  // Taking the event away takes its boat and photographer along. The flight and the airport boats
  // offer no such button.
  await press('Remove Island regatta');
  await vi.waitFor(() => expect(on(second)).toEqual([]));
  expect(page.getByRole('button', { name: /Remove (Land|Airport)/ }).query()).toBeNull();
});

// Somebody who is not sure where to stay gets the jetty of the main town, the same as for the Old
// Town.
test.each([
  ['Shela', 'shela'],
  ['Zandrel Old Town', 'zandrel-main'],
  ['Not sure', 'zandrel-main'],
])('the boats of both flights land where they want to stay: %s', (area, jetty) => {
  k32Keep(k32TripNew({ arrive: first, leave: last, area }));
  expect([flightBoat('arrive').jetty, flightBoat('depart').jetty]).toEqual([jetty, jetty]);
  // On another day they are not on that visit.
  expect(ownJetty(add(first, -5)).id).toBe('zandrel-main');
});

test('what was told to Yavo fills in the trip', async () => {
  await run(call('planTrip', 'We are two adults and one kid, in town for five days'));
  // Waits longer than the default, as the sentence has to be read first.
  await vi.waitFor(() => expect(sheet()).toContain('How are you coming?'), 10_000);
  expect(stayOf()).toMatchObject({ adults: 2, kids: 1 });
});

test('without signal the trip is planned from what the phone knows', async () => {
  // Requests fail from here until the town is mended at the end of the test, which the tests after
  // it rely on.
  await town.fail({ drop: 'before' });
  await run(call('k32Trip'));
  await fill('Your trip in one sentence', 'We are 4');
  await press('Plan it for me');
  await vi.waitFor(() => expect(sheet()).toContain('How are you coming?'), 10_000);
  // The sentence could not be read, so the trip is still without dates of its own; the sunset sail
  // has to be offered all the same, since it does not come from the town's answer.
  await run(call('k32TripStep', 4));
  await press('Add Sunset sail');
  await vi.waitFor(() => expect(on(secondDay(stayOf()!))).toEqual(['17:00 Sunset sail']));
  await town.mend();
});

/**
 * What is given comes last, so a test can also replace the dates.
 */
const trip = (more: Partial<GuestTrip>): GuestTrip => k32TripNew({ arrive: first, leave: last, ...more });

// Both time cases cross midnight: 01:00 less 90 minutes is 23:30 on the day before, and 23:50 plus
// 20 minutes is 00:10 on the day after. The last two have no hour to go by, so only the end of the
// line is compared.
test.each([
  [
    'a flight out after midnight',
    { fly: '01:00', boat: 'return' },
    add(last, -1),
    '23:30 Boat to the airport',
  ],
  ['a landing before midnight', { land: '23:50', boat: 'one' }, second, '00:10 Airport boat to your stay'],
  ['nobody who is sure where to stay', { area: 'Not sure', boat: 'one' }, first, 'Airport boat to your stay'],
  ['who comes by road', { by: 'road', boat: 'one' }, first, 'Boat from Mokowe jetty'],
] as [string, Partial<GuestTrip>, string, string][])('%s has the boat that fits', (_, more, day, boat) => {
  const made = trip(more);
  // Run twice on purpose: the boats have to be replaced and not added again, or the filter below
  // would find two.
  travel(made);
  travel(made);
  guestTrip.set(made);
  expect(on(day).filter(line => line.endsWith(boat))).toEqual([boat]);
});

test('no house is proposed that is known to be taken on one of their nights', async () => {
  const { items } = (await town.records()) as { items: { title: string; more?: object }[] };
  const more = { closed_days: [second] };
  // One closed night in the middle of the stay is enough to rule the house out.
  await town.set({ items: items.map(one => (one.title === 'Fort Lane House' ? { ...one, more } : one)) });
  const houses = DB.items.filter(({ cat }) => cat === 'stay');
  // Has to be finished before the sheet opens, so that the closed day is known when the houses are
  // chosen. The quantity is the number of nights, four here.
  await readTaken(houses.map(item => ({ item, qty: daysBetween(first, last), day: first })));
  k32Keep(trip({}));
  await run(call('k32TripStep', 4));
  await vi.waitFor(() => expect(sheet()).toContain('Where to stay'));
  expect(sheet()).not.toContain('Fort Lane House');
});

test('nothing is offered for a day before they arrive, or one that is over', async () => {
  k32Keep(trip({}));
  await run(call('k32TripStep', 4));
  // The week began before the arrival and is shown with the day they arrive.
  await vi.waitFor(() => expect(sheet()).toMatch(new RegExp(`Weaving week\\s+${nice(first)}`)));
  // For a stay that began three days ago, its own second day is over, so today takes its place.
  expect(secondDay(trip({ arrive: townDay(-3) }))).toBe(townDay());
});

test('nothing is offered for the hours after their flight out', async () => {
  // The flight leaves at 14:00 on the day of the regatta, which starts at that hour. The second
  // day has no evening left, so the first one stands in for it.
  sayFlight('depart', { flight: '', at: `${second}T14:00` });
  k32Keep(trip({ leave: second }));
  expect(secondDay(planned())).toBe(first);
  await run(call('k32TripStep', 4));
  await vi.waitFor(() => expect(sheet()).toContain('Weaving week'));
  expect(sheet()).not.toContain('Island regatta');
  // Emptied by hand, because the flight is not part of the trip that is reset before each test.
  sayFlight('depart', { flight: '', at: '' });
});

test('what lies outside the stay counts neither for what to bring nor for what comes next', () => {
  const dive = { key: 'x', t: 'Snorkel by the reef', at: '', kind: 'event' as const };
  // The day before the arrival keeps its item but is no day of the stay. The same item on the
  // second day then has to count for both.
  k32Keep(trip({ days: { [add(first, -1)]: [dive] } }));
  expect([k32Ready(stayOf()!).includes('Reef shoes'), k32NextUp()]).toEqual([false, undefined]);
  k32Keep(trip({ days: { [second]: [dive] } }));
  expect([k32Ready(stayOf()!).includes('Reef shoes'), k32NextUp()?.text]).toEqual([
    true,
    expect.stringContaining('Next: Snorkel by the reef'),
  ]);
});

test('the greeting waits for nobody who is busy, and leads where people want to go', async () => {
  localStorage.setItem('qz32-welcome', '1');
  // With a sheet open the greeting must stay away; once it is closed, it may come.
  await run(call('k32Trip'));
  k32Welcome();
  expect($('k32w')).toBeNull();
  closeSheet();
  k32WelcomeOn();
  expect($('k32w')!.innerText).toContain('Welcome back');
  await press('Plan my trip');
  await vi.waitFor(() =>
    expect([$('k32w'), sheet()]).toEqual([null, expect.stringContaining('in one sentence')]),
  );
});

test('a site in the north brings a speedboat day, once', async () => {
  const site = (slug: string, lat: number) => ({ slug, name: slug, lat }) as HeritageSite;
  // The line between near and north lies at -2.2: the Fort at -2.27 is south of it, the other two
  // are north.
  V334.sites = [site('Fort', -2.27), site('Siyu', -2.1), site('Pate', -2.14)];
  k32Keep(trip({}));
  // The third press repeats the first, and all three fall on the third day of the stay. Speedboat,
  // site and lunch have fixed keys for that day, so each appears once; the boat line keeps the
  // names from the last press, which leaves Pate as the one on the way.
  for (const slug of ['Siyu', 'Pate', 'Siyu']) await run(call('k34Add', slug));
  expect(on(add(first, 2))).toEqual([
    '08:00 Speedboat day north · on the way: Pate',
    '10:00 Siyu · at least an hour',
    '10:00 Pate · at least an hour',
    '13:00 Lunch on the way',
  ]);
  // One that is near has no such day: it asks for one.
  await run(call('k34Add', 'Fort'));
  await vi.waitFor(() => expect(sheet()).toMatch(/Which day\?\s+Fort/));
});

const dish = (name: string, desc: string): CatalogueItem =>
  ({ id: name, name, desc, cat: 'food', price: 1 }) as CatalogueItem;
/**
 * No food, so the nuts in its text must not keep it out.
 */
const walk = { id: 'walk', name: 'Walk', desc: 'With nuts', cat: 'experience' } as CatalogueItem;
/**
 * Only the cake says what it is made without, and it names both nuts and gluten because the
 * sentences ask for one or the other.
 */
const [curry, cake, grill] = [
  dish('Curry', 'In coconut'),
  dish('Cake', 'Made without nuts and gluten'),
  dish('Grilled fish', 'With lime'),
];

// The same wish in five languages: the sentence itself is kept with the trip, word for word, and
// checked against the dishes.
test.each([
  'We are 2, allergic to nuts, for 3 nights',
  'Siamo in 2, tre notti a Shela, mio figlio è allergico alle noci',
  'Wir sind zu zweit, glutenfrei bitte, drei Nächte',
  'Nous sommes 2, sans noix, pour 3 nuits',
  'Tuko wawili, nina mzio wa karanga, siku tatu',
])('“%s”: no planner brings a meal that may harm somebody', async text => {
  await planTrip(text);
  await vi.waitFor(() => expect(stayOf()?.eats).toBe(text));
  const names = (...items: CatalogueItem[]): string[] => withoutHarm(items).map(({ name }) => name);
  // As soon as one dish says that it is without the harm, those that say nothing are left out.
  expect(names(walk, curry, cake, grill)).toEqual(['Walk', 'Cake']);
  expect(kitchenAsked([walk, cake])).toBe(false);
  // No kitchen has said it: it has to be asked.
  expect(names(walk, grill)).toEqual(['Walk', 'Grilled fish']);
  // Turned into text first, since the answer is markup or false.
  expect(`${kitchenAsked([grill])}`).toContain('Ask the kitchen');
});
