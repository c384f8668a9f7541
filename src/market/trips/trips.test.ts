/*
 * Checks how bookings from orders, sail seats and other sources come together in the trips list,
 * the tabs, the phone's widget and its calendar. One opened market serves the whole run: beforeAll
 * fills it with orders, a seat and other trips, and tests then add to that state or replace it.
 * The first widget and calendar tests count on the orders from beforeAll, so they stand before the
 * tests that keep other orders. Hooks added with after are not taken off here, which is why some
 * tests empty what their hook returns or use codes of their own.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket } from '../../../test/market';
import type { MySailSeat } from '../../boats/sails/types';
import { mimiBlocks } from '../../me/page/page';
import { xMeBookings } from '../../me/trips/bookings';
import { keepOrders, readOrders } from '../../places/orders/my-orders';
import { tabOf } from '../../places/orders/order-tabs';
import { sayFlight } from '../../places/visit';
import { forgetPerson } from '../../server/account/account';
import { countOrders } from '../../server/account/orders-count';
import { copyKey, offlineCopy } from '../../server/copies/offline-copies';
import { nice, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { orderRow } from '../orders/order-row';
import { K27 } from '../state';
import type { Order } from '../types';
import { byDay } from './by-day';
import { followTrips } from './follow';
import { besides, besidesOrders, type OtherTrip, ownList, tripsMoved } from './other-trips';
import { k27Cal } from './to-calendar';
import { k27Widget } from './widget';

const seat = (token: string, day: string, more = {}): MySailSeat =>
  ({
    token,
    title: 'Sunset sail',
    day,
    at: '16:30',
    jetty: 'Shela',
    seats: 2,
    paid: true,
    off: false,
    ...more,
  }) as MySailSeat;
/**
 * Holds just the fields these tests need, hence the cast. It has no time, category or quantity;
 * tests that depend on those spread them over it.
 */
const order = (code: string, date_for: string, status = 'paid'): Order =>
  ({
    code,
    date_for,
    status,
    item: { id: 1, title: 'Fort Lane House' },
    provider: { name: 'Fort Lane' },
  }) as Order;

beforeAll(async () => {
  openMarket();
  await guestWithCart();
  k27Widget();
  K27.seats = [seat('a', townDay(2))];
  // Only the sunset sail is an upcoming trip of its own: the next is cancelled, the third is past,
  // and ZN1 shares its code with an order below, so it must not count twice.
  after('otherTrips', 'of the test', (): OtherTrip[] => [
    trip('Sunset sail', townDay(2), '16:30'),
    { ...trip('Calm sail', townDay(1)), tab: 2 },
    { ...trip('Henna', townDay(-1)), tab: 1 },
    trip('ZN1', townDay(1)),
  ]);
  // ZN0 began at midnight and lasts no time, so it is over at whatever hour the tests run. With
  // ZN3 cancelled, ZN1 and ZN2 are the orders still ahead.
  keepOrders([
    { ...order('ZN0', townDay()), time: '00:00', minutes: 0 },
    order('ZN1', townDay(1)),
    order('ZN2', townDay(2)),
    order('ZN3', townDay(1), 'cancelled'),
  ]);
});

/**
 * The code doubles as the title, so a list read by its titles shows which trips are in it.
 */
const trip = (code: string, day: string, at?: string): OtherTrip => ({
  code,
  tab: 0,
  day,
  at,
  icon: '⛵',
  title: code,
  status: '',
  lines: [],
  action: call('k26Mine'),
});

test('what was booked in any way stands in one list by day, an errand with its order once', () => {
  // An order without a date of its own gets its day from the errand: the bag from its handover in
  // two days, the mat from when it is brought today. The kikoi has neither and belongs to no day.
  const brought = { code: '1234', at: `${townDay(2)} 08:30` };
  const orders = [
    { ...order('bag', ''), handover: brought },
    { ...order('mat', ''), brought: `${townDay()} 13:30` },
    order('ZN2', townDay(2)),
    order('ZN1', townDay(1)),
    order('kikoi', ''),
  ];
  // ZN2 is also among the orders, so besides has to drop it here. If it stayed, it would show up a
  // second time, without a day.
  const others = besides(
    [trip('cook', townDay(1), '18:00'), trip('sail', townDay(3)), trip('ZN2', '')],
    orders,
  );
  const [today, first, second, third] = [0, 1, 2, 3].map(days => nice(townDay(days)));
  // Reads headings and titles in the order they stand on the page, so one comparison covers both
  // the grouping and the sorting.
  const shown = (latestFirst: boolean): string[] => {
    const list = document.createElement('div');
    const row = ({ code }: Order) => html`<li><b class="ord-t">${code}</b></li>`;
    draw(list, html`${byDay(orders, row, others, latestFirst)}`);
    return [...list.querySelectorAll('h3, .ord-t')].map(({ textContent }) => textContent);
  };
  // Within a day, what has no hour comes first: ZN1 before the cook at 18:00, ZN2 before the bag
  // at 08:30. What has no day follows today under its own heading.
  expect(shown(false)).toEqual([
    ...[today, 'mat', 'Any day', 'kikoi', first, 'ZN1', 'cook', second, 'ZN2', 'bag', third, 'sail'],
  ]);
  // Turned round, the days and the entries within them both run backwards, and the kikoi comes
  // last without a heading of its own.
  expect(shown(true)).toEqual([
    third,
    'sail',
    second,
    'bag',
    'ZN2',
    first,
    'cook',
    'ZN1',
    today,
    'mat',
    'kikoi',
  ]);
});

test('the home screen shows what is paid and ahead, the next first', () => {
  const widget = vi.fn<(data: string) => void>();
  // The phone's side exists only during this one call. Taken away right after, it gets no data
  // from later changes, and the first call of the mock is the one meant.
  window.QZNative = { widget };
  k27Widget();
  delete window.QZNative;
  const { bookings, prayers } = JSON.parse(widget.mock.calls[0]![0]);
  // Two of the four orders are left, the finished and the cancelled one being out. An order
  // without an hour is sent with '' and stands before the 16:30 sail of the same day.
  expect(bookings.map(({ day, at, title }: Record<string, string>) => [day, at, title])).toEqual([
    [townDay(1), '', 'Fort Lane House'],
    [townDay(2), '', 'Fort Lane House'],
    [townDay(2), '16:30', 'Sunset sail'],
  ]);
  expect(Object.keys(prayers)).toEqual([townDay(), townDay(1), townDay(2)]);
  expect(prayers[townDay()].map(([name]: string[]) => name).join(' ')).toBe('Fajr Dhuhr Asr Maghrib Isha');
});

test('a booking is handed to the phone, and a closed share sheet is no failure', async () => {
  // AbortError is what the browser's share call rejects with when the person closes the sheet.
  // That is a choice, so no toast may appear.
  const share = vi
    .fn<(data: ShareData) => Promise<void>>()
    .mockRejectedValue(new DOMException('', 'AbortError'));
  Object.assign(navigator, { canShare: () => true, share });
  // The first argument picks the kind: 's' looks for a sail seat by its token, 'o' for an order by
  // its code.
  k27Cal('s', 'a');
  await vi.waitFor(() => expect(share).toHaveBeenCalledOnce());
  const file = await share.mock.calls[0]![0].files![0]!.text();
  // The calendar format wants lines ended by \r\n and commas in text escaped, hence the
  // backslashes in the place.
  expect(file).toContain('SUMMARY:Sunset sail (2 seats)\r\nLOCATION:Shela\\, Zandrel\\, Kenya');
  expect(document.querySelector('#toast')).not.toHaveClass('on');

  // Any refusal other than a closed sheet has to be told: the same step with NotAllowedError must
  // bring up the toast.
  share.mockRejectedValue(new DOMException('', 'NotAllowedError'));
  k27Cal('o', 'ZN1');
  await vi.waitFor(() =>
    expect(document.querySelector('#toast')).toHaveTextContent('did not accept the calendar file'),
  );
});

test('a house is in the calendar until its guests leave', async () => {
  const share = vi.fn<(data: ShareData) => Promise<void>>().mockResolvedValue();
  Object.assign(navigator, { canShare: () => true, share });
  // Two nights from the 28th mean leaving on the 30th. An all-day DTEND is not itself part of the
  // event, so it has to be the 31st for the day of leaving to be covered. The date is fixed
  // because the file is compared letter by letter.
  keepOrders([{ ...order('ZN4', '2026-12-28'), cat: 'stay', qty: 2 }]);
  k27Cal('o', 'ZN4');
  await vi.waitFor(() => expect(share).toHaveBeenCalledOnce());
  // The end is the day after the last one.
  expect(await share.mock.calls[0]![0].files![0]!.text()).toContain(
    'DTSTART;VALUE=DATE:20261228\r\nDTEND;VALUE=DATE:20261231',
  );
});

// For a stay the quantity counts nights: three nights from three days ago end today and are still
// upcoming, two ended yesterday and are past. For a sail it does not stretch the day, so
// yesterday's is past even with a quantity of 3.
test.each([
  ['today, after three nights', 'stay', -3, 0],
  ['yesterday, after two nights', 'stay', -3, 1, 2],
  ['with a sail of yesterday', 'experience', -1, 1],
])('what ends %s stands under the right tab', (_, cat, from, tab, qty = 3) => {
  expect(tabOf({ cat, qty, status: 'confirmed', date_for: townDay(from) })).toBe(tab);
});

// Without a length, a start two minutes ago is still upcoming and one three hours ago is past.
// With 360 minutes the 09:00 start runs until 15:00, so at noon it has not ended.
test.each<[string, time: string, minutes: number | undefined, tab: number]>([
  ['a boat whose hour has just come', '11:58', undefined, 0],
  ['a dinner that began three hours ago', '09:00', undefined, 1],
  ['a day at sea that began with it', '09:00', 360, 0],
])('at noon %s stands where it belongs', (_, hour, minutes, tab) => {
  const { now } = clock;
  // The offset is written out so that it is noon in the town, whatever time zone the machine
  // running the test is in.
  const noon = Date.parse(`${townDay()}T12:00:00+03:00`);
  clock.now = () => noon;
  expect(tabOf({ status: 'paid', cat: 'experience', date_for: townDay(), time: hour, minutes })).toBe(tab);
  clock.now = now;
});

test('what somebody has just paid without an order is among their trips at once', async () => {
  await guestWithCart();
  const seats = ownList<object>('me/sails');
  await expect.poll(() => seats.get()).toBeDefined();
  // Watched only after the first answer has arrived, so the count starts at zero and that first
  // read is not in it.
  const asked = vi.spyOn(window, 'fetch');
  const reads = (): number => asked.mock.calls.filter(([url]) => String(url).includes('me/sails')).length;
  // An answer already held is given without a request. Only after tripsMoved does the next get ask
  // the server again, and then once.
  seats.get();
  expect(reads()).toBe(0);
  tripsMoved();
  seats.get();
  await expect.poll(reads).toBe(1);
});

test('a booking that no room tells of stands among the trips once, also without signal', async () => {
  const { town, guest } = await guestWithCart();
  const seat = { code: 'SB7', person: guest.user.id, run: 1, date: townDay(1), seats: 1, pay: 'cash' };
  await town.set({ seats: [seat] });
  // The seat was put straight into the server's data, so the app has to be told that its trips
  // changed before it will read them again.
  tripsMoved();
  const mine = () => besidesOrders().filter(({ code }) => code === 'SB7');
  await expect
    .poll(mine)
    .toMatchObject([{ tab: 0, day: townDay(1), at: '06:45', title: 'Shela jetty → Zandrel main jetty' }]);
  // The timeline's answer is also kept on the phone, which is what lets the booking show without
  // signal.
  expect(offlineCopy(copyKey('me/timeline')!)).toMatchObject({ events: expect.anything() });

  let told = [trip('SB7', townDay(1))];
  // Passes on what came before and adds its own. Now both the timeline and a room tell of SB7: one
  // entry must remain, with the room's title and the hour from the timeline.
  after('otherTrips', 'of a room', trips => [...trips, ...told]);
  // The hour is known where all steps are.
  expect(mine()).toMatchObject([{ title: 'SB7', at: '06:45' }]);
  // The hook outlives this test; emptied, it adds nothing to the later ones.
  told = [];
});

test('who has bookings that cannot be read now is told so, and can try again', async () => {
  const { town } = await guestWithCart();
  const body = () => document.querySelector<HTMLElement>('#k42tBody')!;
  // Only one of the sources fails. The page has to open all the same and say that the list is
  // incomplete, rather than pass it off as whole.
  await town.fail({ path: 'me/shares', status: 500 });
  await run(call('v42Trips', 1));
  await vi.waitFor(() => expect(body().innerText).toContain('Not all of your bookings could be read'));
  await town.mend();
  await press('Try again');
  await vi.waitFor(() => expect(body().innerText).not.toContain('could not be read'));
});

test('whoever opens their trips anew sees them from the top', async () => {
  const view = () => document.querySelector<HTMLElement>('#v-k42t')!;
  await run(call('v42Trips'));
  // Makes the content taller than the view. Without that there would be nothing to scroll, and the
  // final 0 would prove nothing.
  document.querySelector<HTMLElement>('#k42tBody')!.style.minHeight = '300vh';
  view().scrollTop = 400;
  expect(view().scrollTop).toBe(400);
  // Going to another view first makes the next call a fresh opening; called again from My trips
  // itself, it would leave the scroll position alone.
  await run(call('v42Checkout'));
  await run(call('v42Trips'));
  expect(view().scrollTop).toBe(0);
});

test('the boat comes before the room, which says from when, and a shared dinner how many it still needs', async () => {
  const { town, guest } = await guestWithCart();
  const items = (await guest.ask('GET', 'items')) as { id: number; title: string; cat: string }[];
  // Takes the item from the running catalogue by the start of its title, so that id and category
  // fit together. The code comes from the id, which lets the later request address the boat's
  // order.
  const booked = (title: string, more: object) => {
    const { id, cat } = items.find(one => one.title.startsWith(title))!;
    return {
      code: `QZ${id}`,
      status: 'confirmed',
      item: { id, title },
      cat,
      qty: 1,
      amount: 1,
      note: '',
      person: guest.user.id,
      business: 1,
      made: 0,
      held: 0,
      phone: '',
      date_for: townDay(1),
      ...more,
    };
  };
  // Given out of order on purpose of the check: dinner, boat and room share one day, and the list
  // has to bring them into the order boat, room, dinner by itself.
  await town.set({
    orders: [
      booked('Lantern dinner', { time: '19:00', qty: 4 }),
      booked('Airport boat', { time: '14:10', note: 'Flight 5Y 210' }),
      booked('Zandrel House: Harbour Suite', { qty: 4 }),
    ],
  });
  await run(call('v42Trips', 0));
  const list = (): string => document.querySelector<HTMLElement>('#k42tBody')!.innerText;
  await vi.waitFor(() =>
    expect(list()).toMatch(/Airport boat.*Zandrel House.*from 14:00.*Lantern dinner.*2 more and it goes/s),
  );
  expect(list()).not.toContain('You land later');
  // Their flight has moved to the next day: the dinner has not.
  const [boat] = items.filter(({ title }) => title.startsWith('Airport boat'));
  // Moves the boat to the day after the dinner, past the app and straight to the server; the
  // orders must therefore be read again before the page can show it.
  await guest.ask('POST', `orders/QZ${boat!.id}/time`, { at: `${townDay(2)} 14:10` });
  await readOrders();
  await vi.waitFor(() =>
    expect(list()).toMatch(
      new RegExp(`Lantern dinner.*You land later: ${nice(townDay(2))}, 14:10.*Airport boat`, 's'),
    ),
  );
  // One row carries the warning, the dinner's. The room of that same day does not repeat it.
  expect(list().match(/You land later/g)).toHaveLength(1);
});

test('what is over is no open booking, and a ride under way is one', () => {
  // A confirmed order of a week ago is over although its status never became completed, so only
  // the one ahead is counted.
  countOrders([order('OVER', townDay(-7), 'confirmed'), order('AHEAD', townDay(2))]);
  expect(XS.orders).toBe(1);
  XS.others = 1;
  after('liveRides', 'boat taxi', rows => [
    { icon: '⛵', title: html`Boat on its way`, action: call('btRideView') },
    ...rows,
  ]);
  expect(xMeBookings().count).toBe(2);
});

test('whoever signs out takes their bookings off the home screen', async () => {
  const widget = vi.fn<(data: string) => void>();
  window.QZNative = { widget };
  // Has to run before signing out: nothing in this test draws the widget again after forgetPerson,
  // so the last call must come from what followTrips listens to.
  followTrips();
  keepOrders([{ ...order('ZN9', townDay(1)), item: { id: 1, title: 'Roof room' } }]);
  k27Widget();
  expect(widget.mock.lastCall![0]).toContain('Roof room');
  forgetPerson();
  await vi.waitFor(() => expect(widget.mock.lastCall![0]).not.toContain('Roof room'));
  delete window.QZNative;
});

test('who has a boat from their flight comes to their room after it', () => {
  // Normally an entry without an hour stands before one with an hour, as in the first test. Here
  // the 12:15 boat from the airport must come before the room, since the guests arrive with it.
  const day = townDay(6);
  const stay = { ...order('room', day), cat: 'stay', qty: 2 };
  const boat: OtherTrip = { ...trip('boat', day, '12:15'), airport: 'arrive' };
  sayFlight('arrive', { flight: '5Y 210', at: `${day}T12:00` });
  keepOrders([stay]);
  after('otherTrips', 'a boat', (): OtherTrip[] => [boat]);
  const list = document.createElement('div');
  draw(list, html`${byDay([stay], ({ code }) => html`<li class="ord-t">${code}</li>`, [boat], false)}`);
  expect([...list.querySelectorAll('.ord-t')].map(({ textContent }) => textContent)).toEqual([
    'boat',
    'room',
  ]);
});

test('a list tells guests what they lose by, as long as they can answer it', () => {
  // A minute ahead, so the time to answer is still open while the test runs.
  const until = clock.now() + 60_000;
  const shown = (took: Order['took']): string =>
    orderRow({ ...order('ZN7', townDay()), took }, { open: html``, lines: [], tools: '' }).toString();
  expect(shown({ says: 'absent', by: 'seller', until })).toContain('They say that you did not come');
  // Without a time limit the same claim reads as a disagreement instead.
  expect(shown({ says: 'absent', by: 'seller' })).toContain('You say different things');
  // None of these may show the claim: nothing said, another claim, the guest's own words, and an
  // absence whose time to answer ran out a millisecond ago.
  for (const took of [
    undefined,
    { says: 'had', by: 'seller', until },
    { says: 'not had', by: 'guest', until },
    { says: 'absent', by: 'seller', until: clock.now() - 1 },
  ] satisfies Order['took'][])
    expect(shown(took)).not.toContain('They say');
});

test('what somebody has bought stands on Me for a guest, and not under Business, where it would be taken for what guests buy', async () => {
  await guestWithCart();
  const blocks = (business: boolean): string[] => mimiBlocks(business).map(({ name }) => name);
  // Waits until the block is there for a guest. Only then does its absence under Business mean
  // something, and not just that the orders have yet to arrive.
  await vi.waitFor(() => expect(blocks(false)).toContain('my orders'));
  expect(blocks(true)).not.toContain('my orders');
});
