/*
 * Sets the clock, the catalogue and the wind, then checks which pills come back and in what order.
 * Each test sets its own hour before it asks; after each one the real clock and a calm sea return,
 * so that nothing leaks into the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { k30Now } from './now-pills';

/**
 * The mock is lifted above the imports, so what it reads has to be hoisted too. It reads the field
 * at each call, which lets a test change the wind midway.
 */
const sea = vi.hoisted(() => ({ isRough: false }));
vi.mock('../../town/boats/out-today', () => ({ sailsStayIn: () => sea.isRough }));

const { now } = clock;

// The sunset pill needs a listing with both a server id and this experience.
beforeEach(() => {
  DB.items = [{ srvId: 1, exp: 'sunset' } as CatalogueItem];
});

afterEach(() => {
  clock.now = now;
  sea.isRough = false;
});

const event = (title: string, starts: string, ends: string, time: string) => ({
  id: 1,
  kind: 'music',
  price: 0,
  title,
  starts,
  ends,
  time,
});

/**
 * Order matters: the first two that are still to come or going on today win. At 07:00 these are
 * the yoga and the market; once the yoga ends at 07:30 the fair moves up.
 */
const EVENTS = [
  event('Yoga week', '2026-03-08', '2026-03-12', '06:00 to 07:30'),
  event('Tomorrow', '2026-03-11', '', ''),
  event('Market', '2026-03-10', '', 'From 16:00'),
  event('Fair', '2026-03-10', '', ''),
  event('One too many', '2026-03-10', '', ''),
];

test.each([
  ['07:00', ['Yoga week · 06:00', 'Market']],
  ['12:59', ['Market · From 16:00', 'Fair']],
  ['13:00', ['Sunset sails tonight', 'Market', 'Fair']],
  ['18:36', ['Sunset sails tonight', 'Market', 'Fair']],
  ['18:37', ['Market', 'Fair']],
])('At %s in town the pills tell what there is today', (hour, told) => {
  clock.now = () => Date.parse(`2026-03-10T${hour}:00+03:00`);
  expect(k30Now({ events: EVENTS, catches: [], sails: [] }).map(([text]) => text)).toEqual(
    told.map(text => expect.stringContaining(text)),
  );
});

test('where nobody sails in the evening no pill speaks of it', () => {
  DB.items = [];
  clock.now = () => Date.parse('2026-03-10T15:00:00+03:00');
  expect(k30Now({ events: [], catches: [], sails: [] })).toEqual([]);
});

// At 12:00 the sunset pill is not due yet, so this hour tests the shared sail alone.
test.each(['12:00', '15:00'])(
  'At %s of a day on which the wind keeps the dhows in no pill calls people aboard',
  hour => {
    clock.now = () => Date.parse(`2026-03-10T${hour}:00+03:00`);
    sea.isRough = true;
    expect(k30Now({ events: [], catches: [], sails: [{ day: '2026-03-10', at: '16:00' }] })).toEqual([]);
  },
);

test.each([
  ['2026-03-10 09:00', 'Shela jetty', true, ['🐟 Catch landed · Shela jetty ›']],
  ['2026-03-10 09:00', '', true, ['🐟 Catch landed ›']],
  ['2026-03-10 09:00', 'Shela jetty', false, []],
  ['2026-03-09 09:00', 'Shela jetty', true, []],
])('A catch of %s has its pill once it has landed today', (ready_at, landing, landed, told) => {
  clock.now = () => Date.parse('2026-03-10T10:00:00+03:00');
  expect(
    k30Now({ events: [], catches: [{ ready_at, landing, landed }], sails: [] }).map(([text]) => text),
  ).toEqual(told);
});

// A sail counts until its minute comes: at 12:00 the one of 11:00 has left. From 13:00 the sunset
// pill replaces the count.
test.each([
  ['10:00', ['11:00', '16:00'], ['⛵ 2 shared sails today ›']],
  ['12:00', ['11:00', '16:00'], ['⛵ 1 shared sail today ›']],
  ['15:00', ['16:00'], ['🌅 Sunset sails tonight ›']],
])('At %s the sails that still leave today have one pill', (hour, times, told) => {
  clock.now = () => Date.parse(`2026-03-10T${hour}:00+03:00`);
  const sails = [...times.map(at => ({ day: '2026-03-10', at })), { day: '2026-03-11', at: '16:00' }];
  expect(k30Now({ events: [], catches: [], sails }).map(([text]) => text)).toEqual(told);
});
