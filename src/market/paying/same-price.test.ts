/*
 * Sets up a test town, orders from it and compares the sum shown to the guest with the sum the
 * server takes. The first test skips the screen: it reads the costs for a party of three, sends
 * each order with the shown sum and checks the receipt. The later ones press through the booking
 * or checkout sheets, change the town's records while the pay screen is open, and expect the new
 * sum to be told before money moves. Cart and delivery live in shared module state, so the cart
 * tests set both themselves.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { allOpenOn, guestWithCart, openMarket, seen } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { atTable } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { itemBySrv } from '../../places/catalogue/find';
import { costFor, readCosts } from '../../places/prices/day-prices';
import { type Guests, isBed, quantityOf } from '../../places/prices/price';
import { V30 } from '../../places/state';
import type { CatalogueItem, ServerItem } from '../../places/types';
import { readItems } from '../../server/copies/catalogue-copy';
import { svInit } from '../../server/link/start';
import type { Refused } from '../../server/requests/reasons';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { closeSheet } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { v42CartAdd } from '../cart/cart';
import { v42Checkout } from '../checkout/checkout';
import { tickedSum } from '../checkout/line-order';
import { V337, v337Fee } from '../delivery/delivery';
import { needsDay } from '../parts';
import type { Order, OrderAnswer } from '../types';
import { bookFlow } from './book-one';

/** The price that is shown is the price that is paid. */

beforeAll(openMarket);

/**
 * A record as the town keeps it, with the fields that `ofEachKind` filters by.
 */
type Kept = ServerItem & { business: number; status: string; more?: { attrs?: { rx?: boolean } } };

/** One listing of each kind and unit that the town sells. */
const ofEachKind = (items: Kept[]): Kept[] => [
  ...new Map(
    items
      .filter(
        ({ price, book_type, demo, status, more }) =>
          price && book_type === 'instant' && !demo && status === 'live' && !more?.attrs?.rx,
      )
      .map(item => [`${item.cat} ${item.kind} ${item.unit}`, item]),
  ).values(),
];

const DISH = /^food\.(meal|seafood|dish|home|restaurant|cafe|street)$/;

/**
 * One string, searched with `includes`, so a part of a name would match as well.
 */
const PERSONAL =
  'services.massage services.beauty services.hairdresser services.barber services.makeup services.nails';

/** What three people take for two nights. */
function many({ cat, kind, unit = '' }: ServerItem): number {
  // Three where the price is for one person: by its unit, or as a personal service that names no
  // unit. An empty kind has to be ruled out first, because every string includes the empty one.
  const each = unit === 'person' || (!unit && kind && PERSONAL.includes(kind)) ? 3 : 1;
  // Two nights make 6 for a place priced per person and 2 for one priced as a whole.
  if (cat === 'stay') return 2 * each;
  // Food without a unit is counted by the head if it has no kind or is a dish, so 3 plates; other
  // food stays at 1.
  return cat === 'food' && !unit && (!kind || DISH.test(kind)) ? 3 : each;
}

test('in a season and with an offer, everything costs what was shown for it, and is never asked for at another price', async () => {
  const town = freshTown();
  // Half more for the season, then a fifth off for the offer set below: 1000 becomes 1500, then
  // 1200. This is where the factor 1.2 in the expected sums comes from.
  const seasons = { high: { from: townDay(), to: townDay(20), pct: 50 } };
  const { items } = (await town.records()) as { items: Kept[] };
  const sold = ofEachKind(items).map(item => ({
    ...item,
    offer_pct: 20,
    min_charge: null,
    more: { seasons },
  }));
  await town.set({
    items: sold,
    offers: { deals: [], rules: {} },
    playing: { beat: 60_000, host: 'silent' },
  });
  const guest = await town.as('guest@zandrel.example');
  SV.token = guest.token;
  await svInit();

  const listed = sold.map(({ id }) => itemBySrv(id)!);
  const wishFor = (item: CatalogueItem): Guests => ({
    people: 3,
    named: true,
    nights: 2,
    date: needsDay(item) ? allOpenOn() : '',
  });
  // `costFor` answers without waiting, so the costs for each party have to be read before it is
  // first called.
  await readCosts(listed.map(item => ({ item, party: wishFor(item) })));
  // Orders with the sum that was shown. It gives the amount of the order or, when refused, the
  // price the server names now, or else its error text, so a failure turns up beside the item's
  // name in the lists compared below.
  const order = async (item: CatalogueItem) => {
    const { people, date } = wishFor(item);
    const answer = (await guest.ask('POST', 'orders', {
      item_id: item.srvId,
      qty: quantityOf(item, wishFor(item)),
      people: isBed(item) ? people : undefined,
      date_for: date || null,
      note: atTable(item) ? 'Time 13:00' : undefined,
      food_slot: item.cat === 'food' ? `${townDay(1)} 13:00` : undefined,
      shown: costFor(item, wishFor(item)),
    })) as OrderAnswer & Refused & { error?: string };
    if (!answer.order) return answer.now ?? answer.error;
    const { code, amount } = answer.order;
    const receipt = (await guest.ask('GET', `me/receipt/${code}`)) as { amount: number };
    expect(receipt.amount).toBe(amount);
    // The next may need the same boat.
    await town.set({ orders: [] });
    return amount;
  };
  const sums: unknown[] = [];
  // One after the other, since `order` empties the town's orders behind it and would otherwise
  // wipe those still being checked.
  for (const item of listed)
    sums.push([item.name, item.price, costFor(item, wishFor(item)), await order(item)]);
  expect(sums).toEqual(
    sold.map(item => {
      // Something at 1000 per person comes to 1000 × 1.2 × 3 = 3600. Only the whole sum is
      // rounded; the single price may keep a fraction and is compared loosely.
      const all = Math.round(item.price * 1.2 * many(item));
      return [item.title, expect.closeTo(item.price * 1.2), all, all];
    }),
  );

  // Their businesses double the prices while the screen is open.
  await town.set({ items: sold.map(item => ({ ...item, price: 2 * item.price })), orders: [] });
  const refused: unknown[] = [];
  // Nothing has read the costs again, so `order` still sends the old sum as `shown` and must get
  // the doubled price back.
  for (const item of listed) refused.push([item.name, await order(item)]);
  expect(refused).toEqual(sold.map(item => [item.title, Math.round(2 * item.price * 1.2 * many(item))]));
  expect(((await town.records()) as { orders: object[] }).orders).toEqual([]);
});

test('a boat is booked once for everybody, and a new price is read before it is paid', async () => {
  const { town } = await guestWithCart();
  const title = 'Private speedboat to Kiwayu';
  bookFlow(DB.items.find(({ name }) => name === title)!.id);
  await seen('KES 32,000');
  await press('Next: pay');
  await seen('How would you like to pay?');
  // The pay screen already holds the old price: the first Continue is stopped with the message,
  // the second pays what was read anew.
  await town.change({ title, price: 40_000 });
  await press('Continue');
  await seen('The price has changed from KES 32,000 to KES 40,000. Nothing has been paid yet.');
  await press('Continue');
  const amounts = async () =>
    ((await town.records()) as { orders: Order[] }).orders.filter(({ item }) => item.title === title);
  // The order arrives some time after the tap, so the check is repeated until it does. Exactly one
  // order may match: two taps on Continue must not book twice, and the boat is not counted by the
  // head.
  await vi.waitFor(async () => expect(await amounts()).toMatchObject([{ qty: 1, amount: 40_000 }]));
});

test('what it costs to bring something is paid as it was shown, or read anew', async () => {
  const { town, guest } = await guestWithCart();
  const title = 'Palm-leaf basket';
  closeSheet();
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === title)!, 1, '');
  Object.assign(V337.dl, { how: 'here', text: 'Blue door', area: 'Shela', when: 'soon' });
  v42Checkout();
  await press('Next: where it goes');
  // The fee comes with a quote that takes a moment; without this wait `shown` could be worked out
  // before it is there.
  await vi.waitFor(() => expect(V337.quote?.fee).toBeGreaterThan(0));
  await press('Next: pay');
  const shown = tickedSum() + v337Fee();
  // Its shop moves to the other end of the island.
  await town.change({ title, area: 'Kipungani' });
  await press(`Pay ${money0(shown)}`);
  await seen(`The price has changed from ${money0(shown)} to `);
  const now = tickedSum() + v337Fee();
  expect(now).toBeGreaterThan(shown);
  // The first tap did place the order for the goods; only its payment was held back. The second
  // tap pays at the new total.
  expect(await guest.ask('GET', 'orders')).toMatchObject([{ status: 'awaiting_payment' }]);
  await press(`Pay ${money0(now)}`);
  await seen('Your shopping is paid for');
});

test('the last piece stays with whoever has ordered it and then reads a new price', async () => {
  const { town } = await guestWithCart();
  const title = 'Little sea chest';
  closeSheet();
  V30.cart = [];
  v42CartAdd(DB.items.find(({ name }) => name === title)!, 1, '');
  V337.dl.how = 'pickup';
  v42Checkout();
  await press('Next: where it goes');
  await press('Next: pay');
  await town.change({ title, price: 7000 });
  await press('Pay KES 6,800');
  await seen('The total is now KES 7,000. Nothing has been paid yet.');
  await readItems(true);
  // The guest's own order already holds the only piece, so the catalogue has none left. Paying
  // must still work: stock of 0 may not turn away the person who holds it.
  expect(DB.items.find(({ name }) => name === title)).toMatchObject({ stock: 0 });
  await press('Pay KES 7,000');
  await seen('Your shopping is paid for');
});

// The 300 points take KES 300 off 32,000, which leaves 31,700. Once they are gone the full 32,000
// is due; if they stay and the price rises to 33,000, 32,700 is left.
test.each([
  [
    'were spent elsewhere meanwhile are missing from the sum before it is paid',
    [],
    32_000,
    'The price has changed from KES 31,700 to KES 32,000. Nothing has been paid yet.',
  ],
  ['were ticked before the price moved still pay their part', undefined, 33_000, 'Left to pay: KES 32,700'],
])('points that %s', async (_, points, price, says) => {
  const { town, guest } = await guestWithCart();
  const { user } = (await guest.ask('GET', 'me')) as { user: { id: number } };
  const earned = { person: user.id, delta: 300, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  await town.set({ points: [earned] });
  const title = 'Private speedboat to Kiwayu';
  bookFlow(DB.items.find(({ name }) => name === title)!.id);
  await press('Next: pay');
  await seen('How would you like to pay?');
  document.querySelector<HTMLInputElement>('.sheet-in [name="points"]')!.click();
  await seen('Left to pay: KES 31,700');
  // An empty list counts as true, so the first case wipes the points, while `undefined` leaves
  // them alone.
  if (points) await town.set({ points });
  await town.change({ title, price });
  await press('Continue');
  await seen(says);
  expect(await guest.ask('GET', 'orders')).toEqual([]);
});
