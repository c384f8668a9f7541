/*
 * Checks how a landing by plane becomes cart lines: one for the boat from the airport and one for
 * the porter who meets it. The first tests hand made-up boats to airportBoat. The later ones open
 * the sheet through the operations table, fill or preset its fields, press its button and read
 * V30.cart, which sheet and checkout share. Price and cart are polled, since the sheet draws
 * itself again when prices and bookings come in. The last test goes past the sheet and gives a
 * cart straight to pay.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, tell } from '../../../test/market';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { whyTaken } from '../../places/catalogue/start-times';
import { noteOf, THE_BOAT } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { nice, townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { itemOf, linesToOrder, orderOf } from '../checkout/line-order';
import { pay } from '../paying/pay';
import { V42 } from '../state';
import { airportBoat } from './flight';

beforeAll(async () => {
  openMarket();
  await guestWithCart();
});

beforeEach(() => {
  V30.cart = [];
  // The sheet's stepper starts here when no number is given, so the tests that expect 4 people
  // without asking for them rest on it.
  V42.n = 4;
});

/**
 * Can be sold as it stands: airportBoat passes over items without a srvId or with a price of 0.
 * `more` comes last, so it overrides.
 */
const boat = (name: string, more = {}): CatalogueItem =>
  ({ id: name, srvId: 1, cat: 'transport', name, price: 500, ...more }) as CatalogueItem;

// A name with "airport" wins outright, though a speedboat would carry people too. Without one, a
// name must match CARRIES and not TRIP: the snorkel boat matches both and drops out, the cargo
// dhow matches neither, and the transfer is left.
test.each([
  ['the one for the airport', ['Speedboat hire', 'Airport boat to Shela'], 'Airport boat to Shela'],
  [
    'else one that carries people',
    ['Cargo dhow', 'Snorkel by speedboat', 'Island transfer'],
    'Island transfer',
  ],
  ['none that only sails', ['Sunset sail by speedboat'], undefined],
])('which boat fetches somebody: %s', (_, names, chosen) => {
  expect(airportBoat(names.map(name => boat(name)))?.name).toBe(chosen);
  expect(airportBoat([boat('Airport boat', { price: 0 })])).toBeUndefined();
});

test('who comes by plane is fetched by the cheapest boat that takes them all', () => {
  const boats = [
    boat('Airport speedboat', { price: 2000, unit: 'boat', maxPeople: 8 }),
    boat('Airport boat', { unit: 'person', maxPeople: 12 }),
  ];
  // At 500 a head the shared boat costs 1,000 for 2 people, less than 2,000 for the speedboat; for
  // 7 it would be 3,500. 12 are too many for the speedboat's 8 places. 14 fit into neither, and
  // still a boat is named.
  const fetched = [2, 7, 12, 14].map(people => airportBoat(boats, { people })!.name);
  expect(fetched).toEqual(['Airport boat', 'Airport speedboat', 'Airport boat', 'Airport boat']);
});

test('who has landed already is offered a boat now, and nobody books one that has left', async () => {
  // Midnight is never later than the town's clock, so this landing counts as past at whatever hour
  // the test runs.
  await run(call('v44Flight', { day: townDay(), at: '00:00' }));
  await press('Add to cart');
  await expect.element(page.getByText('Too late that day')).toBeVisible();
  await expect.element(page.getByText('A boat now')).toBeVisible();
  expect(V30.cart).toEqual([]);
});

test('a landing puts the boat and a porter into the cart, once for each day', async () => {
  await run(call('v44Flight'));
  await press('Add to cart');
  await expect.element(page.getByText('Add the landing day')).toBeVisible();
  expect(V30.cart).toEqual([]);

  const day = townDay(5);
  await page.getByLabelText('Landing day').fill(day);
  await page.getByLabelText('Flight').fill('5Y 210');
  await page.getByLabelText('Take me to').fill('Roof House');
  await vi.waitFor(() => expect(document.querySelector('#k44fs')).toHaveTextContent('KES'));
  await press('Add to cart');
  await vi.waitFor(() => expect(S.tab).toBe('k42c'));
  const way = { flight: '5Y 210', lands: '12:00', to: 'Roof House' };
  // toMatchObject compares the length of arrays too, so there is no third line. The porter is due
  // 40 minutes after the landing.
  expect(V30.cart).toMatchObject([
    { date: day, time: '12:00', people: 4, ...way },
    { date: day, time: '12:40', qty: 1, place: 'the airport boat', ...way },
  ]);
  await expect.element(page.getByText('Change my flight')).toBeVisible();

  await run(call('v44Flight'));
  await expect.element(page.getByLabelText('Landing day')).toHaveValue(day);
  await expect.element(page.getByLabelText('Flight')).toHaveValue('5Y 210');
  // Unticking does not send the porter away here: the sheet was not opened to change a line, and
  // porterComes then keeps a porter who already belongs to the boat. Both lines stay.
  await page.getByLabelText('A porter for the bags').click();
  await vi.waitFor(() => expect(document.querySelector('#k44fs')).toHaveTextContent('KES'));
  await press('Add to cart');
  await vi.waitFor(() =>
    expect(noteOf(V30.cart[0]!)).toBe('Time 12:00 · 4 people · Flight 5Y 210 lands 12:00'),
  );
  expect(V30.cart).toHaveLength(2);
});

test('another flight changes boat and porter together, from any of their lines', async () => {
  const day = townDay(5);
  await run(call('v44Flight', { flight: '5Y 210', day, at: '12:00' }));
  await press('Add to cart');
  await vi.waitFor(() => expect(V30.cart).toHaveLength(2));
  // This is the porter's line, yet the sheet shows 12:00: it goes by the landing, not by his own
  // 12:40.
  await page.getByRole('button', { name: `${nice(day)} · 12:40` }).click();
  await expect.element(page.getByLabelText('Landing time')).toHaveValue('12:00');
  await page.getByLabelText('Landing day').fill(townDay(6));
  await page.getByLabelText('Landing time').fill('14:20');
  await press('Change my flight');
  await vi.waitFor(() =>
    expect(V30.cart.map(({ date, time }) => `${date} ${time}`)).toEqual([
      `${townDay(6)} 14:20`,
      `${townDay(6)} 15:00`,
    ]),
  );
  await page.getByRole('button', { name: `${nice(townDay(6))} · 14:20` }).click();
  // Opened to change a flight, the sheet does heed the box, and v44FlightAdd takes the porter's
  // line out.
  await page.getByLabelText('A porter for the bags').click();
  await press('Change my flight');
  await vi.waitFor(() => expect(V30.cart).toHaveLength(1));
});

test('who lands later that day has a boat of their own; a flight with a new hour keeps its one', async () => {
  const day = townDay(5);
  const landing = async (flight: string, at: string): Promise<void> => {
    await run(call('v44Flight', { flight, day, at, porter: false }));
    await press('Add to cart');
    await vi.waitFor(() => expect(V30.cart.map(({ lands }) => lands)).toContain(at));
  };
  await landing('5Y 210', '12:00');
  await landing('F540', '15:30');
  // The same flight number finds the 12:00 line and takes over its key, so the boat moves to 13:10
  // in its old place. F540 names another flight and never matches it.
  await landing('5Y 210', '13:10');
  expect(V30.cart.map(({ flight, time }) => `${flight} ${time}`)).toEqual(['5Y 210 13:10', 'F540 15:30']);
});

// Without an answer isInstead decides: 5 after 4 replace the boat, and so do 3, because a boat
// with 4 is not full. 2 after 12 get a second one, because the first has no place left.
test.each([
  ['one friend more', [4, 5], '', [5]],
  ['one friend fewer', [4, 3], '', [3]],
  ['a second boat where one is full', [12, 2], '', [12, 2]],
  ['as the sheet was told', [12, 2], 'Take this one instead', [2]],
  ['another boat beside one that comes for others', [6, 4], 'Take both', [6, 4]],
])('%s: for %j by one flight there are boats for as many as come', async (_, parties, answer, boats) => {
  for (const people of parties) {
    await run(call('v44Flight', { flight: '5Y 210', day: townDay(5), at: '12:00', people }));
    // The question is drawn only once a boat lies in the cart, so the first party has nothing to
    // answer.
    if (answer && people !== parties[0]) await page.getByText(answer).click();
    await press('Add to cart');
    await vi.waitFor(() => expect(V30.cart.some(line => line.people === people)).toBe(true));
  }
  const isBoat = ({ place }: { place?: string }): boolean => !place;
  expect(V30.cart.filter(isBoat).map(({ people }) => people)).toEqual(boats);
  // No boat comes twice at that hour.
  expect(new Set(V30.cart.filter(isBoat).map(({ id }) => id)).size).toBe(boats.length);
  // One porter meets all boats of a landing, hence one line more than there are boats.
  expect(V30.cart).toHaveLength(boats.length + 1);
});

test('a boat that others have filled for that landing gives way to a free one; without one the sheet says why', async () => {
  const [day, time] = [townDay(7), '12:00'];
  const shared = DB.items.find(({ name }) => name === 'Airport boat to Shela')!;
  const filled = { status: 'confirmed', item: { id: shared.srvId }, person: 1, qty: 10, date_for: day, time };
  await tell('town', { orders: [{ code: 'QZOTHERS', ...filled }] });
  await run(call('v44Flight', { day, at: time, people: 12 }));
  // v44FlightAdd asks whyTaken without waiting for the server, so the bookings of others must have
  // been read before the press.
  await vi.waitFor(() => expect(whyTaken(shared, day, time, 12)).toContain('Only 2 left'));
  await press('Add to cart');
  await expect.element(page.getByText('Only 2 left')).toBeVisible();
  expect(V30.cart).toEqual([]);
  // 3 people no longer fit into the 2 places left. Without a porter the sum is the speedboat's
  // price alone.
  await run(call('v44Flight', { day, at: time, people: 3, porter: false }));
  await vi.waitFor(() => expect(document.querySelector('#k44fs')).toHaveTextContent('KES 2,000'));
  await press('Add to cart');
  await vi.waitFor(() => expect(v30Item(V30.cart[0]!.id)!.name).toBe('Airport speedboat'));
});

test('whose boat others have filled since it was chosen pays for no porter either', async () => {
  const [day, time] = [townDay(7), '12:00'];
  const shared = DB.items.find(({ name }) => name === 'Airport boat to Shela')!;
  const filled = { status: 'confirmed', item: { id: shared.srvId }, person: 1, qty: 10, date_for: day, time };
  await tell('town', { orders: [{ code: 'QZOTHERS', ...filled }] });
  const way = { lands: time, people: 4, date: day, note: '', inFields: true as const };
  const porter = DB.items.find(({ name }) => name === 'Porter from the jetty')!;
  // Neither key nor `along` ties these lines; they share the landing, and the porter has THE_BOAT
  // as his place.
  V30.cart = [
    { ...way, id: porter.id, sid: porter.srvId, qty: 1, time: '12:40', place: THE_BOAT },
    { ...way, id: shared.id, sid: shared.srvId, qty: 4, time },
  ];
  const out = await pay({ items: linesToOrder().map(shown => itemOf(shown, orderOf('0712345678'))) });
  // 4 people exceed the 2 places left, so the boat is refused, and the porter with it.
  expect([out!.payable, out!.refused.map(([name]) => name)]).toEqual([[], [shared.name, porter.name]]);
});
