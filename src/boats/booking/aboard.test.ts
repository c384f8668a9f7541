/*
 * Runs the booking sheet in a browser against a test town and checks what a boat trip asks, offers
 * and passes on to the cart. The town is filled once and shared, so its items, orders and windy
 * day are fixed points that the tests count on. Before each test the sheet is opened for item 1; a
 * test that needs another item, day or party says so first and opens it again. Operations are run
 * by name, as a tap would do it, and results are read from the page or from V42 and V30.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { takeWishes } from '../../market/booking/typed-wishes';
import { installMarket } from '../../market/install';
import { told } from '../../market/parts';
import { V42 } from '../../market/state';
import { installPlaces } from '../../places/install';
import { noteOf } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import { partySaid, sayFlight, sayParty, sayPeople, sayVisit } from '../../places/visit';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import serverRows from '../../server/words.json';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { setWords } from '../../shell/text/words';
import shellRows from '../../shell/words.json';
import { installBoats } from '../install';
import boatRows from '../words.json';

/** A guest who flies out in the evening books a trip with helpers and children. */

const trip = {
  id: 1,
  title: 'Late sail',
  boat_id: 13,
  helpers_free: true,
  food: true,
  max_people: 7,
  price: 900,
  unit: 'person',
  book_type: 'instant',
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'experience',
  area: 'Shela',
  lat: -2.29,
  lng: 40.91,
  more: { times: ['13:30', '13:31'] },
};

beforeAll(async () => {
  // Each item is the first one with a few fields replaced. Days are counted from today, and each
  // order fills or partly fills one departure: 5 of 5 places on the walk, 12 of 12 on item 6, and
  // 6 children on the 13:30 reef sail.
  await freshTown().set({
    fronts: [townDay(5)],
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] }],
    items: [
      trip,
      { ...trip, id: 2, title: 'Walk', boat_id: null, max_people: 5 },
      { ...trip, id: 3, title: 'Reef sail', max_people: 12, more: { times: ['08:00', '13:30'] } },
      { ...trip, id: 4, title: 'Any hour', boat_id: 14, max_people: 12, more: {} },
      { ...trip, id: 5, title: 'Dolphins for few', boat_id: 11, max_people: 4 },
      { ...trip, id: 6, title: 'Dolphins, full', boat_id: null, max_people: 12, price: 800 },
      { ...trip, id: 7, title: 'Dolphins for many', boat_id: null, max_people: null, price: 1000 },
      { ...trip, id: 8, title: 'The far island in a day', boat_id: null, more: {} },
    ],
    orders: [
      {
        code: 'QZOTHER1',
        status: 'confirmed',
        item: { id: 3 },
        person: 1,
        qty: 2,
        date_for: townDay(4),
        time: '13:30',
        note: '6 children under 12',
      },
      { code: 'QZOTHER3', status: 'confirmed', item: { id: 6 }, person: 1, qty: 12, date_for: townDay(3) },
      { code: 'QZOTHER2', status: 'confirmed', item: { id: 2 }, person: 1, qty: 5, date_for: townDay(2) },
    ],
  });
  openWith(installServer, installPlaces, installMarket, installBoats);
  // The town is filled before this, so that its rows are there when the app links to the server.
  await svInit();
});

const text = (selector: string): string => document.querySelector<HTMLElement>(selector)?.innerText ?? '';
const times = (): string[] =>
  [...document.querySelectorAll('#k42c1 .chooser button')].map(({ textContent }) => textContent);

// The day and the party are set before the sheet opens, as it starts from them. Waiting for both
// hours makes sure that the free times have arrived before a test begins to tap.
beforeEach(async () => {
  V42.a = townDay(3);
  sayParty({ adults: 2, kids: 0 });
  await run(call('v42Book', 'srv-1'));
  await vi.waitFor(() => expect(times()).toEqual(['13:30', '13:31']), 10_000);
});

const flyAt = (time: string): Promise<void> => page.getByLabelText('Leaving Zandrel that day?').fill(time);
const more = (of: string): Promise<void> =>
  page.getByRole('group', { name: of, exact: true }).getByLabelText('One more').click();

// The two hours lie a minute apart on purpose: 13:30 is four and a half hours before a flight at
// 18:00 and stays, while 13:31 is dropped.
test('only what is back in time is offered, and the business reads who comes along', async () => {
  await flyAt('18:00');
  await vi.waitFor(() => expect(times()).toEqual(['13:30']));
  for (const helper of ['Guide', 'Guide', 'Chef', 'Chef']) await more(helper);
  // 2 adults, 2 guides, 2 chefs and 2 children make 8, one more than the boat takes. Taking one
  // chef away brings it to 7, which is allowed.
  run(call('v327Kids', 2));
  expect(text('#k42c1')).toContain('You are 8, and this boat takes 7');
  expect(document.querySelector('#k42f .gold')).toBeDisabled();
  await page.getByRole('group', { name: 'Chef' }).getByLabelText('One fewer').click();
  expect(text('#k42c1')).not.toContain('You are');
  await page.getByLabelText('Food on board').fill('Halal');
  expect(text('#k42c1')).toContain('✓ Life-jackets for 8 children on board.');
  await press('Book');
  await vi.waitFor(() => expect(V30.cart).toHaveLength(1));
  // Children and helpers are counted apart from `qty`, which stays at the two adults.
  expect(V30.cart[0]).toMatchObject({ qty: 2, kids: 2, helpers: 3 });
  expect(noteOf(V30.cart[0]!)).toBe(
    'Time 13:30 · 2 people · 2 children under 12 · +2 guides (own, free), +1 chef (own, free) · Food: Halal · Flight at 18:00',
  );
  // The cart keeps the note in English for the business, while told() gives the guest the same
  // note in the language that is set.
  const rows = Object.entries({ ...boatRows, ...shellRows, ...serverRows });
  setWords(Object.fromEntries(rows.map(([english, [italian]]) => [english, italian!])));
  expect(told(V30.cart[0]!)).toBe(
    'Ora 13:30 · 2 persone · 2 bambini sotto i 12 anni · +2 guide (con te, gratis), +1 cuoco (con te, gratis) · Cibo: Halal · Volo alle 18:00',
  );
  // Back to the words without a translation, as the tests that follow look for English text.
  setWords();
});

// The child of 13 counts as an adult, since children are those under 12. That gives 3 adults and 2
// children, and a price of 3 × 900 = 2,700. The asked hour, 17:00, is none of the trip's times,
// and the notice goes once another is picked.
test('a sentence says who pays and who is under twelve, and of an hour that cannot be had the sheet tells', async () => {
  takeWishes('late sail in 3 days at 17:00 for 2 adults and 3 kids aged 4, 8 and 13', false);
  await run(call('v42Book', 'srv-1'));
  await vi.waitFor(() => expect(text('#k42c1')).toContain('Nothing is free at 17:00'), 10_000);
  expect(text('#k42c1')).toMatch(/Adults\s+−?\s*3\b.*Children under 12\s+−?\s*2\b/s);
  expect(text('#k42f')).toContain('KES 2,700');
  await press('13:30');
  expect(text('#k42c1')).not.toContain('Nothing is free');
});

// The number in each row is how many children are set after the sheet has opened; 0 skips that
// step. All three end at 2 adults and 2 children, so the price is 2 × 900 = 1,800. In the second
// row the children come out of the four people already said and are not added to them.
test.each([
  ['two adults and two children', () => sayParty({ adults: 2, kids: 2 }), 0, 'srv-3'],
  ['four people, two of whom turn out to be children', () => sayPeople(4), 2, 'srv-3'],
  ['where it has no hours, too', () => sayParty({ adults: 2, kids: 2 }), 0, 'srv-4'],
])('of a family only the adults pay for a sail: %s', async (_, say, more, id) => {
  say();
  await run(call('bookFlow', id));
  if (more) run(call('v327Kids', more));
  await vi.waitFor(() => expect(text('#k42c1')).toMatch(/Adults\s+−?\s*2\b.*Children under 12\s+−?\s*2\b/s));
  expect(text('#k42f')).toContain('KES 1,800');
});

// Four people are said without ages. Booking with two children among them writes the split back to
// the party, where the next sheet finds it.
test('which of those who come are children is said with the first booking, and known to the next', async () => {
  sayPeople(4);
  await run(call('v42Book', 'srv-3'));
  await press('13:30');
  run(call('v327Kids', 2));
  await press('Book');
  await vi.waitFor(() => expect(partySaid()).toEqual({ adults: 2, kids: 2 }));
});

// Jackets are counted per departure: there are 8 for children, and the other order has 6 children
// at 13:30, which leaves 2. At 08:00 nobody else is booked, so all 8 are there.
test('the life-jackets that other children have on the same departure are not promised again', async () => {
  V42.a = townDay(4);
  await run(call('v42Book', 'srv-3'));
  for (const [time, left] of [
    ['13:30', 'life-jackets left for 2 children'],
    ['08:00', 'Life-jackets for 8 children on board'],
  ] as const) {
    // The hour is picked first, because the number of jackets left depends on it.
    await press(time);
    run(call('v327Kids', 3));
    await vi.waitFor(() => expect(text('#k42c1')).toContain(left));
  }
});

test('nobody is out before they have landed, and the sheet knows when they fly', async () => {
  const [comes, leaves] = [townDay(6), townDay(9)];
  sayVisit({ from: comes, to: leaves });
  sayFlight('arrive', { flight: '', at: `${comes}T14:00` });
  sayFlight('depart', { flight: '', at: `${leaves}T18:00` });
  await run(call('v42Book', 'srv-1'));
  // They land at 14:00 on day 6, after both departures, so day 7 is the first that works.
  expect(V42.bk!.days.dates).toEqual([townDay(7)]);
  // It has no hour, and takes the whole day.
  await run(call('v42Book', 'srv-8'));
  expect(V42.bk!.days.dates).toEqual([townDay(7)]);
  await run(call('v42Book', 'srv-1', comes));
  // A day that was asked for by name is kept even though nothing fits on it, but no time is
  // chosen.
  expect([V42.bk!.days.dates, V42.bk!.t]).toEqual([[comes], '']);
  await run(call('v42Book', 'srv-1', leaves));
  // On the day they leave, the flight at 18:00 is known without being typed, and it drops 13:31
  // again.
  await vi.waitFor(() => expect(times()).toEqual(['13:30']));
  // Flights outlive the sheet, so they are cleared for the tests that follow.
  localStorage.removeItem('qz-flights');
});

// For a flight at 17:00 even 13:30 is too late, being only three and a half hours before. Emptying
// the field brings both hours back, but not the choice of 13:31: it has to be made again.
test('a chosen time that no longer fits the flight is dropped, and nothing is booked without one', async () => {
  await press('13:31');
  await flyAt('17:00');
  await vi.waitFor(() => expect(text('#k42c1')).toContain('No departure is back in time for this flight.'));
  expect(document.querySelector('#k42f .btn')).toBeDisabled();
  await flyAt('');
  await vi.waitFor(() => expect(times()).toEqual(['13:30', '13:31']));
  expect(text('#k42f')).toContain('Pick a time');
});

// Day 5 is the windy one in the town. The visit starts on it, yet day 6 is proposed; asking for
// day 5 outright still opens it.
test('no sail is proposed for a day on which the wind keeps it in; who wants that day reads why, and no price', async () => {
  sayVisit({ from: townDay(5), to: townDay(8) });
  await run(call('v42Book', 'srv-1'));
  await vi.waitFor(() => expect(V42.bk!.days.dates).toEqual([townDay(6)]));
  await run(call('v42Book', 'srv-1', townDay(5)));
  await vi.waitFor(() => expect(text('#k42f')).toContain('no dhow sails'), 10_000);
  // "ancel" finds both "Cancel" and "cancel".
  expect(text('#k42f')).not.toMatch(/KES|Fees included|ancel/);
  expect(text('#k42n')).toBe('');
});

// Item 2 has no boat, so the sheet leaves out flight and children.
test('what no boat makes asks none of this', async () => {
  await run(call('v42Book', 'srv-2'));
  await vi.waitFor(() => expect(text('#k42b h2')).toBe('Walk'));
  expect(text('#k42c1')).not.toMatch(/Flight|Children/);
});

// The other order takes all 5 places of the walk on day 2.
test('a day that others have filled can be tapped, and waited for', async () => {
  await run(call('v42Book', 'srv-2'));
  const day = (): HTMLButtonElement => document.querySelector(`[data-day="${townDay(2)}"]`)!;
  await vi.waitFor(() => expect(day().innerText).toContain('full'));
  day().click();
  await vi.waitFor(() => expect(text('#k42f')).toContain('Tell me if a place opens'));
});

// 2 adults and 5 children are 7, too many for item 5, which takes 4. Item 6 would hold them and
// costs less, but its 12 places are taken on day 3, so item 7 is offered. It has no limit of its
// own and is shown as taking up to 12.
test('whoever is too many for a boat is offered one that takes them all and is free, and nobody is lost on the way', async () => {
  await run(call('v42Book', 'srv-5'));
  run(call('v327Kids', 5));
  const larger = (): string => text('#k42c1 [data-tap*=takeLarger]');
  await vi.waitFor(() => expect(larger()).toBe('Dolphins for many · up to 12 people'), 10_000);
  await press('Dolphins for many');
  // Item 7 has no boat and does not ask for children, so all 7 are carried over as people.
  await vi.waitFor(() => expect(text('#k42c1')).toMatch(/People\s+−\s+7/));
  expect(text('#k42c1')).not.toContain('Children');
});
