/*
 * Checks what a day holds already, from orders, cart, shared carts and flights, and what that
 * leaves to plan. Each test fills these stores and then asks the day functions, which read them
 * afresh on every call; keepOrders replaces the orders that stood before. Several tests change the
 * stores halfway and ask again, so their steps depend on their order.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Order } from '../market/types';
import { DB } from '../places/catalogue/db';
import { keepOrders } from '../places/orders/my-orders';
import { keepShared } from '../places/sharing/shared-carts';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { sayFlight, sayParty } from '../places/visit';
import { SV } from '../server/state';
import { nice, townDay } from '../shell/calendar/dates';
import { html } from '../shell/markup';
import { isBooked, pickBooked } from './booked';
import {
  bookedOn,
  inOrder,
  isBusy,
  isTaken,
  landing,
  plannedOn,
  stillPicked,
  unbooked,
  withBed,
} from './booked-days';
import { planEntries } from './dates/entries';
import type { PlanEntry } from './dates/types';
import { PARTS } from './hours';
import type { DayPick } from './my-days/types';
import { dayLines } from './trip-plan/day-lines';
import { ordersOf } from './trip-plan/together';
import type { TripDay, TripPlan } from './trip-plan/types';
import { shown } from './way-home';

const day = townDay(2);
/**
 * The id doubles as the name, so lines can be matched by it; orders point to a listing by srvId
 * instead.
 */
const thing = (id: string, srvId: number): CatalogueItem =>
  ({ id, srvId, name: id, desc: '', cat: 'experience', price: 100, area: '' }) as CatalogueItem;
const pick = (ref: string): DayPick => ({ k: ref, kind: 'it', ref, d: day, t: ref, s: '' }) as DayPick;

beforeEach(() => {
  DB.items = [thing('sail', 1), thing('walk', 2)];
  V30.cart = [{ id: 'walk', sid: 2, qty: 1, date: day, time: '08:00', note: '' }];
  const order = { date_for: day, time: '16:30', status: 'paid', item: { id: 1, title: 'sail' } };
  keepOrders([order as Order]);
});

test('a day holds what is booked and what lies in the cart, by the hour; a pick that was booked stands there once', () => {
  const told = inOrder([...bookedOn(day), ...plannedOn(day)]).map(({ text }) => text);
  expect(told).toEqual([
    expect.stringMatching(/08:00 · In your cart.*walk/s),
    expect.stringMatching(/16:30 · Booked.*sail/s),
  ]);
  // Lying in the cart does not count as booked: the walk stays a pick, while the sail has a paid
  // order and goes.
  expect(stillPicked([pick('sail'), pick('walk')]).map(({ ref }) => ref)).toEqual(['walk']);
  keepOrders([{ date_for: day, status: 'completed', item: { id: 1, title: 'sail' } } as Order]);
  expect(inOrder(bookedOn(day))[0]!.text).toContain('Completed');
});

test('what stands in no list is over when its order says so', () => {
  const reef = { date_for: day, time: '08:00', minutes: 360, status: 'paid', item: { id: 9, title: 'Reef' } };
  // No listing has the id 9, so the length comes from the order itself: 360 minutes from 08:00 end
  // at 14:00, and a thing that begins just then no longer meets it.
  keepOrders([reef as Order]);
  expect(['13:00', '14:00'].map(hour => isBusy(day, hour))).toEqual([true, false]);
});

test('a day of the trip ends in the bed of that night', () => {
  const at = { lat: -2.2945, lng: 40.9145 };
  const shela = { ...thing('Palm House', 3), cat: 'stay', ...at };
  DB.items = [{ ...thing('sail', 1), lat: -2.2695, lng: 40.9028 }, shela];
  V30.cart = [{ id: 'Palm House', sid: 3, qty: 2, date: day, note: '' }];
  const lines = bookedOn(day);
  // withBed takes a line with an hour but no listing as one that leads somewhere itself. That is
  // why the boat taxi at 20:00 stands in place of the way back to the house.
  const told = (all: typeof lines): string[] => shown(withBed(day, all, 2)).map(({ text }) => text);
  expect(told(lines)).toEqual([
    expect.stringContaining('sail'),
    expect.stringContaining('Back to Palm House'),
  ]);
  // After it a boat is booked already.
  expect(told([...lines, { at: '20:00', markup: html`Boat taxi` }])).toEqual([
    expect.stringContaining('sail'),
    'Boat taxi',
  ]);
});

test('who has a house, a sail and a boat from the airport is planned no second one, and nothing before they land', () => {
  DB.items.push({ ...thing('house', 3), cat: 'stay' }, thing('other house', 4), thing('airport boat', 5));
  const order = (id: number, more: Partial<Order>): Order =>
    ({ date_for: day, status: 'confirmed', item: { id, title: '' }, ...more }) as Order;
  keepOrders([
    order(3, { cat: 'stay', qty: 4 }),
    order(5, { time: '14:20', flight: 'KQ 604' }),
    order(1, { date_for: townDay(4) }),
  ]);
  // unbooked looks at key and tab alone, so the ending of the id is enough to make both houses a
  // stay.
  const entries = DB.items.map(
    ({ id }) => ({ key: id, tab: id.endsWith('house') ? 'stay' : 'exp' }) as PlanEntry,
  );
  const left = (dates: string[]): string[] => unbooked(entries, dates).map(({ key }) => key);
  // Sail, house and airport boat are booked ahead, whichever days are asked about. The other house
  // drops out because the guests are housed on these days; by day 9 their four nights are over and
  // it comes back.
  expect(left([day, townDay(3)])).toEqual(['walk']);
  expect(left([townDay(9)])).toEqual(['walk', 'other house']);
  expect([landing([day]), landing([townDay(4)])]).toEqual([`${day} 14:20`, '']);
  // They land at 14:20, so 09:00 and 14:00 are too early for anything, though no outing has begun
  // by then.
  expect(['09:00', '14:00', '17:00'].map(hour => isBusy(day, hour))).toEqual([true, true, false]);
  // Their room waits until they are ashore.
  expect(bookedOn(day).map(({ at }) => at)).toEqual(['14:20', '14:20']);
  // A flight says it, too, before anything is booked.
  sayFlight('arrive', { flight: '', at: `${day}T12:00` });
  keepOrders([]);
  expect(landing([day])).toBe(`${day} 12:00`);
  // So does the one that takes them home.
  sayFlight('depart', { flight: '', at: `${townDay(5)}T14:00` });
  // The outing of a flight out runs to the end of the day, which keeps 19:00 taken long after the
  // departure at 14:00.
  expect(['10:00', '13:00', '19:00'].map(hour => isBusy(townDay(5), hour))).toEqual([false, true, true]);
  // A friend who shares the cart has booked the house.
  const things = [`3@${day}`];
  keepShared('shared', { things, booked: { [things[0]!]: { by: 'Ali', qty: 4 } } });
  // Their own orders are gone, so sail and airport boat are open again. The friend's four nights
  // from day 2 cover day 3, which rules out both houses.
  expect(left([townDay(3)])).toEqual(['sail', 'walk', 'airport boat']);
});

test('what is booked takes its part of the day, with an hour of its own or without, and stands in the plan', () => {
  DB.items = [thing('Early walk', 1), { ...thing('A beach day', 2), minutes: 400 }];
  const order = (id: number, date_for: string, time?: string): Order =>
    ({ date_for, time, status: 'paid', cat: 'experience', item: { id, title: `no. ${id}` } }) as Order;
  keepOrders([order(1, day, '07:00'), order(2, townDay(3))]);
  const taken = (date: string): string[] => PARTS.filter(part => isTaken(date, part));
  // A part counts as taken when an outing begins in it, even one as early as 07:00, or when one is
  // still going on at its usual hour. The beach day has no time, so it starts at the usual hour of
  // its part, and its 400 minutes reach into the afternoon.
  expect([taken(day), taken(townDay(3))]).toEqual([['morning'], ['morning', 'afternoon']]);
  const plan = { from: day, to: day, days: [], skip: {}, stay: {} } as unknown as TripPlan;
  const free = { date: day, slots: {}, ev: [] } as unknown as TripDay;
  // Each free part is drawn as its bare name, which shows that the booking took the place of the
  // morning.
  const lines = shown(dayLines(plan, free, part => html`${part}`)).map(({ text }) => text);
  expect(lines).toEqual([expect.stringMatching(/Booked.*no. 1/s), 'afternoon', 'evening']);
});

test('a house is proposed when everybody has room in it, at no price that nobody asked for', () => {
  const houses: [id: string, guests: number, price: number][] = [
    ['room', 2, 2800],
    ['house', 6, 9500],
    ['villa', 8, 48_000],
  ];
  const items: CatalogueItem[] = houses.map(([id, guests, price], i) => ({
    ...thing(id, i + 1),
    cat: 'stay',
    guests,
    price,
  }));
  items.push({ ...thing('bed in a dorm', 9), cat: 'stay', unit: 'person' });
  const proposed = (adults: number): string[] => {
    sayParty({ adults, kids: 0 });
    return planEntries(items).map(({ key }) => key);
  };
  // The dorm bed goes as soon as two come, and the room for two as soon as three do. The villa has
  // space for eight and is still left out, at 48,000.
  expect([1, 2, 3].map(proposed)).toEqual([['room', 'house', 'bed in a dorm'], ['room', 'house'], ['house']]);
});

test('what was moved is not sold again for its old day, and says how it stands, also where a friend has booked it', () => {
  const later = townDay(4);
  // The pick still names the old day; moved_from is what ties it to the order that now stands on
  // the later one.
  const order = { date_for: later, moved_from: day, status: 'paid', item: { id: 1, title: 'sail' } };
  keepOrders([order as Order]);
  expect(
    [pickBooked(pick('sail')), ...bookedOn(later).map(({ markup }) => markup)].map(one => one?.text),
  ).toEqual([`Booked · ${nice(later)}`, expect.stringContaining('Booked')]);
  keepOrders([{ ...order, unsure: 'windy' } as Order]);
  expect(pickBooked(pick('sail'))!.text).toBe(`Too windy · ${nice(later)}`);
  expect(bookedOn(later)[0]!.markup.text).toMatch(/Too windy.*sail/s);
  // So it comes to friends.
  SV.user = { id: 7, name: 'Ali' } as typeof SV.user;
  const told = ordersOf(() => true);
  // From here on it is the friend's side: with no user and no orders of their own, the words below
  // can come from the shared cart alone. The orders had to be told before this, while there was a
  // name to go with them.
  SV.user = null;
  keepOrders([]);
  keepShared('moved', { things: [`1@${day}`], booked: told });
  expect(pickBooked(pick('sail'))!.text).toBe(`Booked by Ali · Too windy · ${nice(later)}`);
  expect(isBooked({ srvId: 1 }, later)).toBe(true);
});
