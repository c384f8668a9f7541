/*
 * Drives the booking sheet of boat trips in a page that is linked to a test town, with one shared
 * fare, a seat plan, a tide limit and a second small boat. A test opens the sheet through `open`,
 * presses its buttons by their text, and waits with `soon` until the answers of the server have
 * been drawn. The town, its orders and the cart live on from one test to the next, so the order of
 * the tests matters: the seat sold in the first one is counted again further down.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBoats } from '../../boats/install';
import { installPlaces } from '../../places/install';
import { noteOf } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { installMarket } from '../install';
import { V42 } from '../state';
import { v312Seat } from './sea-trip';

/** Two people book seats on a boat that depends on the tide, while others do the same. */

const trip = {
  id: 1,
  title: 'Reef sail',
  boat_id: 13,
  price: 3000,
  unit: 'person',
  book_type: 'instant',
  cat: 'experience',
  area: 'Shela',
  lat: -2.29,
  lng: 40.91,
  business: 1,
  status: 'live',
  changed: 0,
  min_charge: 12_000,
  min_people: 4,
  more: { times: ['08:00', '14:00'], per_day: 6, shared_from: 4, seats: { rows: 3, cols: 2, gap: [1] } },
};
/**
 * One day for all bookings here, so that an order made by somebody else meets the sheet that is
 * open.
 */
const DAY = townDay(3);
const HOURS = ['08:00', '14:00'];
const town = freshTown();

// The listings are spreads of one trip. The second keeps the seats and adds `tide_from`. The third
// replaces `more` as a whole, so it has neither a seat plan nor `per_day`, and its room is
// `max_people`: 4.
beforeAll(async () => {
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] }],
    items: [
      trip,
      { ...trip, id: 2, title: 'Sail at no tide', more: { ...trip.more, tide_from: 99 } },
      {
        ...trip,
        id: 3,
        title: 'Small dhow',
        boat_id: 14,
        max_people: 4,
        minutes: 60,
        more: { times: HOURS, shared_from: 2 },
      },
    ],
    orders: [],
  });
  openWith(installServer, installPlaces, installMarket, installBoats);
  await svInit();
});

// Takes away the sheet alone. `V30.cart` and the orders stay, which is why some tests empty the
// cart before they book.
afterEach(() => closeSheet());

/**
 * Tries the check again until it no longer throws, for at most ten seconds: the sheet is redrawn
 * after answers that come at their own time.
 */
const soon = (check: () => void) => vi.waitFor(check, 10_000);
/**
 * Gives "" while no sheet is open, so a check inside `soon` fails and is tried again.
 */
const sheet = (): string => document.querySelector<HTMLElement>('#k42b')?.innerText ?? '';
/**
 * The order is that of the page, not that in which the seats were pressed.
 */
const chosen = (): string[] =>
  [...document.querySelectorAll('.seats [aria-pressed="true"]')].map(({ textContent }) => textContent);

/**
 * Day and number of people are set before the sheet opens, so each test that opens it this way
 * begins with two people, whatever the one before left behind.
 */
async function open(id: number): Promise<void> {
  Object.assign(V42, { a: DAY, b: '', n: 2 });
  await run(call('v42Book', `srv-${id}`));
}

test('a seat that somebody else takes meanwhile leaves the choice, and the business reads the others', async () => {
  await open(1);
  await press('14:00');
  await press('1A');
  await soon(() => expect(chosen()).toEqual(['1A']));
  // Another time gives `readSeats` another key, which empties `V312.seats`: 1A was picked for
  // 14:00 and is gone at 08:00.
  await press('08:00');
  await soon(() => expect(chosen()).toEqual([]));
  await press('1B');
  // Its answer is here before somebody else books.
  await v312Seat('2A');
  await soon(() => expect(chosen()).toEqual(['1B', '2A']));
  const other = await town.as('field@zandrel.example');
  // The note is what says which seat is sold: same day, same time, seat 1B.
  await other.ask('POST', 'orders', { item_id: 1, qty: 1, date_for: DAY, note: 'Time 08:00 · Seats 1B' });
  // This press makes `v312Seat` read the seats again. The choice is then 1B, 2A, 3A and 1B is
  // among the taken ones, so `lost` becomes 1B and 2A, 3A remain.
  await press('3A');
  await soon(() => expect(sheet()).toContain('Somebody else has just taken 1B'));
  expect(chosen()).toEqual(['2A', '3A']);
  await press('Book');
  await soon(() =>
    expect(V30.cart.map(line => noteOf(line))).toEqual(['Time 08:00 · 2 people · Seats 2A, 3A']),
  );
});

test('each pays for the seat that is picked, and whoever stays ashore leaves theirs', async () => {
  await open(1);
  await press('14:00');
  // Four seats for two people raise the number to four: 4 × 3,000 = 12,000.
  for (const seat of ['1A', '2A', '2B', '3B']) await press(seat);
  const foot = document.querySelector('#k42f')!;
  await soon(() => expect(sheet()).toMatch(/People\s+−?\s*4\b|Adults\s+−?\s*4\b/));
  expect(foot).toHaveTextContent('KES 12,000');
  // A fifth person is paid for (5 × 3,000 = 15,000) without a seat being picked for them, so four
  // of five seats are named.
  await run(call('v42BN', 1));
  expect(foot).toHaveTextContent('KES 15,000');
  expect(sheet()).toContain('4 of 5 seats picked: the captain seats the others');
  // From five people to four no seat has to go; from four to three the last one picked, 3B, does.
  await run(call('v42BN', -1));
  await run(call('v42BN', -1));
  expect(chosen()).toEqual(['1A', '2A', '2B']);
  V30.cart = [];
  await press('Book');
  await soon(() => expect(V30.cart).toMatchObject([{ qty: 3, people: 3, seats: ['1A', '2A', '2B'] }]));
});

test('a child who stays ashore leaves their seat, and nobody pays for it', async () => {
  await open(1);
  await press('14:00');
  // One child beside the two grown-ups makes three people for three seats. When the child stays
  // ashore, 2B goes and the quantity is 2.
  await run(call('v327Kids', 1));
  for (const seat of ['1A', '2A', '2B']) await press(seat);
  await soon(() => expect(chosen()).toEqual(['1A', '2A', '2B']));
  await run(call('v327Kids', -1));
  V30.cart = [];
  await press('Book');
  await soon(() => expect(V30.cart).toMatchObject([{ qty: 2, people: 2, seats: ['1A', '2A'] }]));
});

test('fewer people than the least price is for pay it all the same', async () => {
  await open(1);
  // Two people would pay 2 × 3,000 = 6,000, which is below `min_charge`, so 12,000 is asked. Three
  // more make 5 × 3,000 = 15,000 and the hint goes.
  await soon(() => expect(sheet()).toContain('Minimum KES 12,000 — fewer people still pay this'));
  await soon(() => expect(document.querySelector('#k42f')!.textContent).toContain('KES 12,000'));
  run(call('v42BN', 3));
  expect(sheet()).not.toContain('Minimum');
  expect(document.querySelector('#k42f')!.textContent).toContain('KES 15,000');
  // The one seat taken is the order of the first test, out of `per_day`: 6; the trip goes ahead
  // from `shared_from`: 4.
  await soon(() => expect(sheet()).toContain('Shared trip: 1 of 6 seats taken that day · goes ahead with 4'));
});

test('a time that the tide rules out is shown, but cannot be booked', async () => {
  await open(2);
  await soon(() => expect(sheet()).toContain('08:00, 14:00 · The tide does not allow this time that day'));
  for (const button of document.querySelectorAll<HTMLButtonElement>('#k42c1 .chooser button, #k42f .btn'))
    expect(button.disabled).toBe(true);
});

test('an hour with too few places left cannot be chosen, and one that was chosen before says why', async () => {
  const foot = (): string => document.querySelector<HTMLElement>('#k42f')!.innerText;
  const closed = (within: string): string[] =>
    [...document.querySelectorAll(`${within} :disabled`)].map(({ textContent }) => textContent);
  const other = await town.as('field@zandrel.example');
  // Three of the four places at 14:00 are sold. One is left, too few for two people, so the sheet
  // starts at 08:00.
  await other.ask('POST', 'orders', { item_id: 3, qty: 3, date_for: DAY, note: 'Time 14:00' });
  await open(3);
  await soon(() => expect([closed('.chooser'), V42.bk!.t]).toEqual([['14:00'], '08:00']));
  await run(call('v42BN', -1));
  await press('14:00');
  // With one person 14:00 could be chosen. Back at two it stays chosen, but the reason is shown
  // and Book is closed.
  await run(call('v42BN', 1));
  await soon(() => expect(foot()).toMatch(/14:00 · Only 1 left/));
  expect(closed('#k42f')).toEqual(['Book']);
  await run(call('v42BN', -1));
  V30.cart = [];
  await press('Book');
  await soon(() => expect(V30.cart).toMatchObject([{ time: '14:00', qty: 1 }]));

  await run(call('v30Cart'));
  // The same limit holds in the cart: the line had one person, one more makes two, and one place
  // is left.
  await run(call('v30Q', 0, 1));
  await soon(() => expect(document.querySelector('#ctLines')).toHaveTextContent('Only 1 left'));
  expect(closed('#ctLines')).toEqual(['14:00']);
  expect(document.querySelector('#ctLines')).toHaveTextContent('goes ahead with 2 or more');
});

test('the button on its page asks for a start time as well', async () => {
  Object.assign(V42, { a: DAY, b: '', n: 2 });
  await run(call('openDetail', 'srv-1'));
  await press('Book now');
  await soon(() => expect(sheet()).toContain('14:00'));
});

test('when the tide rules out the chosen time, no other one takes its place by itself', async () => {
  await open(1);
  await press('14:00');
  // The key of the seats shows that the booking has reached 14:00 before its tide is set by hand.
  await soon(() => expect(V42.bk?._sk).toBe(`${DAY}|14:00`));
  V42.bk!.tide = [{ time: '14:00', ok: false }];
  // Drawn twice, because a time that is dropped by the first drawing could be filled in by the
  // second.
  run(call('v42BRe'));
  run(call('v42BRe'));
  expect(document.querySelector('#k42f')).toHaveTextContent('Pick a time');
});
