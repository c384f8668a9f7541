/*
 * Checks how a booked or typed place becomes the drop to which shopping is brought, and how the
 * delivery choice follows from orders, cart and position. The first tests hand small variations of
 * one base object to functions that only compute. The last three fill shared state (DB.items, the
 * kept orders, V30.cart, V337.dl, S.gps), run a function and read the outcome. They do not put
 * that state back, so a new test has to set whatever it reads.
 */
import { expect, test, vi } from 'vitest';
import type { MySailSeat } from '../../boats/sails/types';
import { DB } from '../../places/catalogue/db';
import { idsChanged } from '../../places/catalogue/find';
import { keepOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { S } from '../../shell/state';
import type { Order } from '../types';
import { canBeCarried, sailPlaces, settleHow, V337, v337Drop, v337Pos } from './delivery';
import { type BookedPlace, bookedDrop, type DropChoice, typedDrop, v337Vil } from './drop';
import type { Drop } from './types';

const SAIL: BookedPlace = {
  key: 'a',
  title: 'Sunset sail',
  by: 'Salim',
  date: '2026-12-24',
  time: '10:15',
  cat: 'experience',
  area: 'Shela beach',
  src: 'booked',
};

// 10:15 less half an hour is 09:45, and 00:10 stops at 00:00 instead of falling into the day
// before. Without a time a stay takes 15:00 and anything else 09:00. The title decides between
// boat and jetty here: "Sunset sail" holds a boat word, "Alley walk" does not.
test.each<[place: Partial<BookedPlace>, kind: Drop['kind'], when: string]>([
  [{}, 'boat', '2026-12-24T09:45'],
  [{ time: '00:10' }, 'boat', '2026-12-24T00:00'],
  [{ title: 'Fort Lane House', cat: 'stay', time: '' }, 'house', '2026-12-24T15:00'],
  [{ title: 'Alley walk', time: '' }, 'jetty', '2026-12-24T09:00'],
])('shopping for a booked place %o goes to a %s at %s', (place, kind, when) => {
  expect(bookedDrop({ ...SAIL, ...place })).toMatchObject({ kind, when, area: 'Shela' });
});

// Words win over coordinates: "Mama Halima" with a latitude stays a house, and only an empty text
// with a latitude becomes "here".
test.each<[choice: Partial<DropChoice>, kind: Drop['kind'], text: string]>([
  [{ text: 'room 4 at the blue house' }, 'room', 'room 4 at the blue house'],
  [{ text: 'Gati ya Shela' }, 'jetty', 'Gati ya Shela'],
  [{ text: 'Mama Halima', lat: -2.29 }, 'house', 'Mama Halima'],
  [{ text: '', lat: -2.29, lng: 40.9 }, 'here', 'My position'],
])('a place that is typed %o is a %s', (choice, kind, text) => {
  // The latitude has to be null, not 0, because typedDrop compares it with null to see whether a
  // position is known.
  const none = { how: 'here', text: '', area: '', when: '', bk: '', lat: null, lng: null } as const;
  expect(typedDrop({ ...none, ...choice })).toMatchObject({ kind, text });
});

test('an area names its village', () => {
  expect(['Mararani', 'Langoni lane', 'near manda airport', 'Nairobi'].map(v337Vil)).toEqual([
    'Shela',
    'Zandrel Town',
    'Manda',
    '',
  ]);
});

test('shopping can follow a paid seat in a shared sail, and no other', () => {
  const seat: MySailSeat = {
    token: 'a',
    title: 'Sunset sail',
    at: '16:00',
    day: townDay(1),
    jetty: 'Kasa Beach Hotel',
    seats: 1,
    paid: true,
    off: false,
    state: 'Paid',
    can_give_up: true,
  };
  // Each entry spoils one condition of the good seat: unpaid, called off, refund due, or a day
  // that is past.
  const others = [{ paid: false }, { off: true }, { refund: 'due' as const }, { day: townDay(-1) }];
  const places = sailPlaces([...others.map(other => ({ ...seat, ...other })), seat]);
  // toMatchObject also compares the length of an array, so a single spoiled seat slipping through
  // would fail this. 16:00 gives 15:30.
  expect(places.map(bookedDrop)).toMatchObject([
    {
      kind: 'boat',
      area: 'Shela',
      when: `${townDay(1)}T15:30`,
      text: expect.stringContaining('Kasa Beach Hotel'),
    },
  ]);
});

test('a meal comes to the house where its guests sleep, unless they name another place', () => {
  const stay = { code: 'QZ1', cat: 'stay', status: 'confirmed', qty: 3, date_for: townDay(-1) };
  DB.items = [
    { id: 'house', srvId: 1, name: 'Fort Lane House', cat: 'stay', area: 'Langoni' } as CatalogueItem,
  ];
  keepOrders([{ ...stay, item: { id: 1, title: 'Fort Lane House' } } as Order]);
  const { dl } = V337;
  // Text and area are both cleared or replaced first, so the result of one call cannot leak into
  // the next.
  const broughtTo = (text: string): string => {
    Object.assign(dl, { text, area: '' });
    settleHow();
    return `${dl.text}, ${dl.area}`;
  };
  expect([broughtTo(''), broughtTo('Blue door')]).toEqual(['Fort Lane House, Zandrel Town', 'Blue door, ']);
});

test('what its shop has to confirm first has no say in how the rest of the cart comes, and when', () => {
  const thing = (id: string, more: object) => ({ id, name: id, cat: 'shop', price: 900, ...more });
  DB.items = [
    thing('samosas', { cat: 'food', k6: 'food.meal', srvId: 7 }),
    thing('door', { bookType: 'request', ways: ['pickup'] }),
    thing('kikoi', {}),
  ] as CatalogueItem[];
  idsChanged();
  // It reads MEAL, which is declared further down, so it may be called only after that line has
  // run.
  const cart = (...ids: string[]): void => {
    V30.cart = ids.map(id => ({ id, qty: 1, date: '', tick: true, note: '', ...(id === 'samosas' && MEAL) }));
  };
  const MEAL = { slot: `${townDay(1)} 19:00` };
  Object.assign(V337.dl, { how: 'here', text: 'Blue door', area: 'Shela' });
  cart('kikoi', 'door');
  expect(canBeCarried()).toBe(true);
  cart('samosas', 'door');
  expect(v337Drop()?.when).toBe(`${townDay(1)}T19:00`);
});

test('where no new position comes, the shopping goes to where the map shows the phone', () => {
  const { geolocation } = navigator;
  // The failure callback runs at once, within the call, so the result can be checked without
  // waiting.
  vi.spyOn(geolocation, 'getCurrentPosition').mockImplementation((_, fail) => fail?.({} as never));
  S.gps = { lat: -2.2694, lng: 40.9021, acc: 12, at: Date.now() };
  v337Pos();
  expect(V337.dl).toMatchObject({ lat: -2.2694, lng: 40.9021 });
});
