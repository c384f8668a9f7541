/*
 * Runs the card for today's trip inside the opened app, with a town made for the test and a clock
 * that stands at noon. Orders or steps of the timeline are set in the town or in the phone's copy,
 * then the card is read from the page. The tests share one page, one town and one language and
 * build on each other: the third switches to Swahili, and later ones press buttons by their
 * Swahili names. The last takes two listings out of the catalogue for good.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installExplore } from '../../explore/install';
import { setLang } from '../../lang/choice';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { lookAtOrders } from '../../places/orders/my-orders';
import { stayOn } from '../../places/the-stay';
import { signedIn } from '../../server/account/account';
import { copyKey, keepOfflineCopy } from '../../server/copies/offline-copies';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { xsRender, xsSnap } from '../../shell/explore/explore-sheet';
import { addOperations, call, ready, run } from '../../shell/operations-table';
import { go } from '../../shell/views/views';
import { btJ, jettyXY } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { xXY } from '../../town/streets/distance';
import { installMarket } from '../install';
import type { Order } from '../types';
import { meetingPoint } from './meeting-point';
import { followToday, v37TripCard } from './trip-card';

const town = freshTown();
/**
 * Known once the guest has signed in, in beforeAll.
 */
let person: number;

const order = (id: number, title: string, time?: string) => ({
  code: `QZ${id}`,
  status: 'paid',
  item: { id, title },
  qty: 1,
  amount: 1,
  date_for: townDay(),
  time,
  person,
  business: 1,
  made: 0,
  held: 0,
  phone: '',
  note: '',
});

/**
 * Built while the module loads, when `person` is still undefined. That is why the tests spread
 * `person` in again before they give these orders to the town. The later sail comes first, so that
 * the card has to sort by hour.
 */
const sails = [order(1, 'Night sail', '20:00'), order(2, 'Sunset sail', '16:30')];
/**
 * Empty when there is no card, which is how the tests below check that it has gone.
 */
const card = (): string => document.querySelector<HTMLElement>('.trip')?.innerText ?? '';
const opened = vi.fn();

/**
 * Leaves the map and returns to it. The card may take or give up its room then, and not while
 * somebody looks at the page.
 */
function comeBack(): void {
  go('mimi');
  go('ramani');
}

beforeAll(async () => {
  const noon = Date.parse(`${townDay()}T12:00:00+03:00`);
  // Against noon in the town's time zone, 16:30 and 20:00 are ahead, 08:00 is long past and 11:58
  // has just gone.
  clock.now = () => noon;
  const guest = await town.as('guest@zandrel.example');
  person = guest.user.id;
  signedIn(guest);
  // Put there before the app opens, so that the first test can find a card before svInit has run.
  keepOfflineCopy(copyKey('orders')!, sails);
  openWith(installServer, installPlaces, installMarket, installExplore, installMe, () =>
    addOperations({ town: ready({ xRoute: opened }) }),
  );
});

test('a trip that the phone knows stands there before the town answers, and later news moves nothing under a thumb', async () => {
  await vi.waitFor(() => expect(card()).toContain('Sunset sail'));
  const feedAt = (): number => document.querySelector<HTMLElement>('#v39')!.offsetTop;
  const before = feedAt();
  await town.set({ orders: sails.map(sail => ({ ...sail, person, status: 'cancelled' })) });
  await svInit();
  followToday();
  await vi.waitFor(() => expect(card()).toBe(''));
  // The card is gone, but what lies below stays where it was until the view is opened again.
  expect(feedAt()).toBe(before);
  comeBack();
  const without = feedAt();
  expect(without).toBeLessThan(before);

  await town.set({ orders: sails.map(sail => ({ ...sail, person })) });
  await lookAtOrders();
  await v37TripCard();
  // The same holds the other way round: a trip that turns up late does not push the feed down.
  expect(feedAt()).toBe(without);
  comeBack();
  expect(card()).toContain('Sunset sail');
  // Over the whole map it leaves no hole.
  xsSnap('low');
  expect(card()).toContain('Sunset sail');
  xsSnap('peek');
  // Nobody is sent to a boat that stays in.
  await town.set({ orders: sails.map(sail => ({ ...sail, person, blown_off: 1 })) });
  await lookAtOrders();
  await v37TripCard();
  expect(card()).toContain('Too windy');
  expect(document.querySelector('.trip [aria-label="Show me the way"]')).toBeNull();
});

test('a note about a trip that was called off takes its card along', async () => {
  await town.set({ orders: sails.map(sail => ({ ...sail, person, status: 'cancelled' })) });
  const { now } = clock;
  // Calls the saved function and not `clock.now`, which would by then call itself without end.
  clock.now = () => now() + 60_000;
  void run(call('tripNews'));
  await vi.waitFor(() => expect(card()).toBe(''));
  // The tests that follow count on noon again.
  clock.now = now;
});

test('the next trip of today stands first, and each that was closed stays closed', async () => {
  // Food that is being cooked, with no hour of its own. It is not among the titles expected below,
  // and no card may be left for it at the end.
  const meal = { ...order(3, 'Biryani'), food: { stage: 'cooking', wrong: 0 } };
  const booked = [meal, ...sails, order(4, 'Morning sail', '08:00'), order(5, 'Airport boat', '11:58')];
  await town.set({ orders: booked.map(one => ({ ...one, person })) });
  await lookAtOrders();
  await v37TripCard();
  expect(card()).toContain('Your trip today');
  // It speaks the language of the day, not the one in which it came.
  await setLang('sw');
  xsRender();
  expect(card()).toContain('Safari yako leo');
  // At noon the boat of 11:58 still comes first, then 16:30 and 20:00, and the one of 08:00 last.
  // Closing one card brings up the next.
  for (const title of ['Airport boat', 'Sunset sail', 'Night sail', 'Morning sail']) {
    await vi.waitFor(() => expect(card()).toContain(title));
    await press('Funga');
  }
  await vi.waitFor(() => expect(card()).toBe(''));
});

test.each([
  ['a paid seat on a sail', 'boat', 'Sunset sail'],
  ['a part of a trip of several businesses', 'booking', 'Three days on the water · Dhow to Manda'],
])('%s stands there like any other trip, with the way to its jetty', async (_, kind, title) => {
  const [at, where] = [`${townDay()} 16:45`, 'Shela jetty'];
  // There is no order behind this step. The title serves as its code too, so the two rows do not
  // share one.
  const step = { kind, title, at, where, status: 'Paid', who: 'Nyota sails', code: title, opens: '?trip=x' };
  // With no orders in the copy or in the town, the card has to come from the timeline.
  keepOfflineCopy(copyKey('orders')!, []);
  keepOfflineCopy(copyKey('me/timeline')!, { events: [step] });
  await town.set({ orders: [] });
  await lookAtOrders();
  comeBack();
  await vi.waitFor(() => expect(card()).toMatch(/16:45 · .+ · Nyota sails/));
  await press('Nionyeshe njia');
  await vi.waitFor(() =>
    expect(opened).toHaveBeenLastCalledWith(...jettyXY(btJ('shela')!), expect.anything()),
  );
});

test('the way to a boat that fetches somebody from the airport does not lead over the water', async () => {
  const title = 'Airport speedboat';
  // The listing gets its `srvId` from the server, so the test waits until it is there.
  const boat = await vi.waitFor(() => DB.items.find(({ name }) => name === title)!.srvId!);
  await town.set({ orders: [order(boat, title, '12:00')] });
  await lookAtOrders();
  comeBack();
  await press('Nionyeshe njia');
  // meetingPoint answers with the airport's jetty for a boat that fetches people, and not with the
  // place of its listing.
  await vi.waitFor(() => expect(opened).toHaveBeenCalledWith(...jettyXY(btJ(AIRPORT)!), title));
});

test.each([
  ['Shela', 'shela'],
  ['Zandrel Town', 'zandrel-main'],
  ['Ras Kitau', 'ras-kitau'],
])('a sail to a sandbank that leaves from %s is found at the jetty there', (village, jetty) => {
  const title = 'Manda sandbank sail';
  const { srvId = 0 } = DB.items.find(({ name }) => name === title)!;
  const sail = { ...order(srvId, title, '08:00'), leaves_from: village } as Order;
  // The village is looked up among the landings. The listing's own spot would be the answer if the
  // village were the listing's area.
  expect(meetingPoint(sail)?.spot).toEqual(jettyXY(btJ(jetty)!));
});

test('who collects something is led to where its shop is by now', () => {
  const { srvId = 0, name } = DB.items.find(({ cat, srvId }) => cat === 'shop' && srvId)!;
  const where = { at: 'shop', text: 'Kikoi Kona · Zandrel Town', lat: -2.2705, lng: 40.9025 } as const;
  const bought = { ...order(srvId, name, ''), where } as Order;
  // Coordinates in `where` are taken before the listing is looked at, so a shop that has moved is
  // found at its new place.
  expect(meetingPoint(bought)).toEqual({ name: where.text, spot: xXY(where) });
});

test('who has paid finds the house and the sail, also when they are offered to nobody else any more', async () => {
  const [house, sail] = (['stay', 'experience'] as const).map(
    cat => DB.items.find(item => item.cat === cat && item.srvId)!,
  );
  for (const { name } of [house!, sail!]) await town.change({ title: name, status: 'hidden', more: {} });
  const stay = { ...order(house!.srvId!, house!.name), cat: 'stay' };
  await town.set({ orders: [stay, order(sail!.srvId!, sail!.name, '12:00')] });
  // Hidden in the town and gone from the phone's catalogue, both must now be found by way of the
  // orders.
  DB.items = DB.items.filter(item => item !== house && item !== sail);
  await lookAtOrders();
  expect(stayOn(townDay())).toMatchObject({ lat: house!.lat, lng: house!.lng });
  comeBack();
  await press('Nionyeshe njia');
  await vi.waitFor(() => expect(opened).toHaveBeenCalledWith(...xXY(sail!)!, sail!.name));
});
