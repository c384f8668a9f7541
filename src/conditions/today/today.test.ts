/*
 * Runs the day sheet and the trail behind it in a page, with the clock, the position, the orders
 * and the server's answers set by hand. Most checks read the text of the open sheet through
 * `sheet`; stamps are read from `trail`, and short messages from the toast. Storage is emptied and
 * the tides are taken away before each test, and the clock is put back after it, because tests
 * assign `clock.now` directly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { positionChanged } from '../../map/gps/gps-dot';
import type { MapPoint } from '../../map/types';
import { xyLL } from '../../map/units';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import type { CatalogueItem, ShelaPlace } from '../../places/types';
import { installPlan } from '../../plan/install';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { FUN } from '../../town/conditions/tides';
import type { FootWay } from '../../town/walking/route';
import { WALK } from '../../town/walking/walk-state';
import { installConditions } from '../install';
import { boughtNames } from './own-story';
import { settingOut } from './setting-out';
import { stampHere } from './stamping';
import { K19S } from './state';
import { v349Today } from './today';
import { trail } from './trail';

openWith(installServer, installConditions, installPlan);

/**
 * Taken before a test replaces it, so it serves both to restore the clock and to tell the real day
 * inside a test that has moved the hour.
 */
const { now } = clock;
beforeEach(() => {
  localStorage.clear();
  FUN.tAt = now() + 1e9;
  FUN.tides = null;
});
afterEach(() => {
  clock.now = now;
});

const sheet = (): string => $('sheetInner')!.innerText;

const FORT = { x: 1000, y: 600 };

test('without signal the day still has its sun and its prayers', () => {
  clock.now = () => Date.parse('2026-12-24T07:30:00+03:00');
  v349Today('today');
  // The last text stops in the middle of the minutes: it fits 12:10 to 12:19, so the prayer time
  // may be off by some minutes without failing.
  for (const told of ['Thursday 24 December', '07:30', 'sun · prayer', 'ask at the jetty', 'Dhuhr 12:1'])
    expect(sheet()).toContain(told);
  expect(sheet()).not.toContain('tide · sun');
});

test('the way back leads to the booked house, and after dark its host can follow', async () => {
  DB.items = [{ id: 'srv-1', srvId: 1, name: 'Room', cat: 'stay', ...FORT }] as CatalogueItem[];
  const stay = { status: 'paid', item: { id: 1, title: 'Room' }, qty: 2, amount: 1, cat: 'stay' } as Order;
  // Shows the day with the stay booked `from` days away from today: 1 is tomorrow, -1 was
  // yesterday. The hour is set on today's date in the town, whatever day the test runs.
  const told = (from: number, hour: string): string => {
    keepOrders([{ ...stay, code: 'QZ1', date_for: townDay(from) }]);
    clock.now = () => Date.parse(`${townDay(0, now())}T${hour}:00+03:00`);
    v349Today('today');
    return sheet();
  };
  expect(told(1, '20:00')).toContain('Set where I am staying');
  // The same booking at noon and at 20:00: nothing but the hour differs, so it is the dark that
  // brings the host's offer.
  expect(told(-1, '12:00')).not.toContain('Your host follows you home');
  expect(told(-1, '20:00')).toContain('Your host follows you home');
  expect(sheet()).toContain('Walk me back to Room');
  keepOrders([]);
});

test('a dish is ticked, and the tick taken away', async () => {
  v349Today('taste');
  await press('Tried it');
  await vi.waitFor(() => expect(sheet()).toContain('1 of 5 tasted'));
  await press('Undo');
  await vi.waitFor(() => expect(sheet()).toContain('0 of 5 tasted'));
});

/** A listing of the sample town. */
const SAIL = 1107;

/** The phone finds itself so many metres east of the fort. */
function standAt(metres: number, acc = 5): void {
  // 44.13 metres go to one unit of the map, so 100 metres east adds about 2.27 to `x`.
  const [lat, lng] = xyLL([FORT.x + metres / 44.13, FORT.y]);
  S.gps = null;
  positionChanged();
  S.gps = { lat, lng, acc, at: Date.now() };
  positionChanged();
  stampHere();
}

test('who walks up to a place has its stamp, and the way counts', () => {
  const place = { cat: 'landmark', approx: false, ...FORT };
  // All three stand on the same point, so distance cannot choose between them. The first gets no
  // stamp although it is just as near, and the other two get theirs one position after the other.
  DB.shelaMap = [
    { ...place, id: 'm', name: 'Msikiti wa Pwani' },
    { ...place, id: 'f', name: 'Old fort' },
    { ...place, id: 'g', name: 'Gate' },
  ] as ShelaPlace[];
  K19S.last = null;
  // Near enough at 10 m, but known only to within 31 m; the next is known to within 5 m, but is
  // 35.1 m away. Neither may stamp, while 34.5 m with the same 5 m does.
  standAt(10, 31);
  standAt(35.1);
  expect(trail.stamps.get()).toEqual({});
  standAt(34.5);
  expect(Object.keys(trail.stamps.get())).toEqual(['sm:f']);
  expect($('toast')!.textContent).toContain('Old fort');
  standAt(24.5);
  expect(Object.keys(trail.stamps.get())).toEqual(['sm:f', 'sm:g']);
  // Neither the trembling of the dot nor a jump is walked.
  standAt(100);
  // Only the way from 34.5 to 24.5 m counts. With the 0.6 m from 35.1 to 34.5 it would round to
  // 11, and the 75.5 m to the last point would show at once.
  expect(Math.round(trail.walked.get())).toBe(10);
});

test('who sets out at high tide hears how much longer the dry way is', async () => {
  clock.now = () => Date.parse('2026-12-24T09:30:00+03:00');
  const pts = [[0, 0] as MapPoint];
  Object.assign(WALK, {
    on: true,
    way: { pts, m: 900, min: 12, shore: false, off: { why: 'sea', longer: 7 } } satisfies FootWay,
  });
  // The walk is switched off right after this, so the message must still come when the way is no
  // longer there to be read.
  settingOut();
  Object.assign(WALK, { on: false, way: null });
  await vi.waitFor(
    () => expect($('toast')!.textContent).toContain('this way goes inland and takes 7 min longer'),
    3000,
  );
});

test('what was bought is told once, whatever the order calls it', () => {
  const orders = [
    { item: { title: 'Kikoi' } },
    { items: [{ name: 'Halwa' }, { title: 'Kikoi' }] },
    { lines: [{ title: 'Chest' }] },
  ];
  // The names come from `item`, `items` and `lines`, under `title` or `name`. The second Kikoi is
  // dropped and the order of first mention stays.
  expect(boughtNames(orders)).toEqual(['Kikoi', 'Halwa', 'Chest']);
});

test('somebody who is signed in finds the goods that they have, and for their day what is booked', async () => {
  const town = freshTown();
  await svInit();
  const guest = await town.as('guest@zandrel.example');
  // `more` is spread last, so it can replace the empty `date_for` and add a time.
  const order = (code: string, title: string, cat: string, status: string, more = {}) => ({
    code,
    status,
    cat,
    item: { id: SAIL, title },
    qty: 1,
    amount: 1,
    date_for: null,
    note: '',
    person: guest.user.id,
    business: 1,
    made: 0,
    held: 0,
    phone: '',
    ...more,
  });
  const day = { date_for: townDay() };
  // One order for each case: goods that were received, goods only paid for, and two trips for
  // today, listed with the later one first.
  await town.set({
    orders: [
      order('QZ1', 'Carved spoon', 'shop', 'completed'),
      order('QZ2', 'Sea chest', 'shop', 'paid'),
      order('QZ3', 'Night sail', 'transport', 'completed', { ...day, time: '20:00' }),
      order('QZ4', 'Reef sail', 'transport', 'confirmed', { ...day, time: '09:00' }),
    ],
  });
  signedIn(guest);
  // The first reading has to fail and say so; after `mend`, opening the same tab again must ask
  // anew.
  await town.fail({ path: 'orders', status: 500 });
  v349Today('story');
  await vi.waitFor(() => expect(sheet()).toContain('could not be read'));
  await town.mend();
  v349Today('story');
  // The `$` lets nothing follow the spoon, so a second order in the list would fail here.
  await vi.waitFor(() => expect(sheet()).toMatch(/Carved spoon\s+Order again$/));
  expect(sheet()).not.toMatch(/sail|chest/);
  v349Today('today');
  // The times must appear in this order, 09:00 before 20:00, although the orders arrive the other
  // way round; `s` lets the dots run across lines.
  await vi.waitFor(() => expect(sheet()).toMatch(/Your day.*09:00.*Reef sail.*20:00.*Night sail/s));
});
