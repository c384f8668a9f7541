/*
 * Checks the page that v44BoatsNow draws by the texts that land in the document. The api hook is
 * wrapped to give back whatever the shared variable answer holds; each test sets it, opens the
 * page and reads it through texts().
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { SV } from '../../server/state';
import { around } from '../../shell/hooks';
import { S } from '../../shell/state';
import { v44BoatsNow } from './boats-now';
import type { BoatNow } from './types';

const boat = (title: string, more: Partial<BoatNow>): BoatNow => ({
  id: 1,
  title,
  provider: { name: 'Host' },
  price: 500,
  ...more,
});
/**
 * The moment is counted from the present, while the clock text is fixed, so the expected texts
 * hold at any hour.
 */
const leaves = (minutes: number, next: string): BoatNow =>
  boat(next, { next, at: new Date(Date.now() + minutes * 60_000).toISOString() });

let answer: unknown;
beforeAll(() => {
  openWith();
  // It never calls the next function, so no request goes out.
  around('api', 'boats now', (async () => answer) as never);
});
afterEach(() => {
  S.gps = null;
});

const texts = (selector: string): (string | null)[] =>
  [...document.querySelectorAll(`#k44nowBody ${selector}`)].map(({ textContent }) => textContent);

test('what leaves within the hour counts down, the earliest first, also while no forecast comes; a boat without a listing is no button', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  SV.base = 'http://localhost';
  // Given latest first, so the test proves the sorting as well. 130 minutes keeps its clock time,
  // 30 counts down, and -3 reads "Leaving".
  answer = { departures: [leaves(130, '14:30'), leaves(30, '12:50'), leaves(-3, '12:17')], on_call: [] };
  await v44BoatsNow();
  expect(texts('time')).toEqual(['Leaving', 'in 30 min', '14:30']);
  expect(texts('button time')).toEqual([]);
});

test('boats on call come nearest first once the phone knows where it is', async () => {
  const on_call = [
    boat('Nowhere', {}),
    boat('Pate', { lat: -2.09, lng: 41 }),
    boat('Shela', { lat: -2.295, lng: 40.916 }),
  ];
  answer = { departures: [], on_call };
  await v44BoatsNow();
  // Without a position all distances count the same, and the order of the answer stays.
  expect(texts('.x-row-t b')).toEqual(['Nowhere', 'Pate', 'Shela']);
  S.gps = { lat: -2.2945, lng: 40.916, acc: 5, at: Date.now() };
  await v44BoatsNow();
  expect(texts('.x-row-t b')).toEqual(['Shela', 'Pate', 'Nowhere']);
  // The two points are 0.0005 degrees of latitude apart, about 56 m, hence two digits.
  expect(texts('small')[0]).toMatch(/Host · \d\d m$/);
});

test('no answer is said', async () => {
  answer = {};
  await v44BoatsNow();
  expect(texts('.xt-empty')).toEqual(["Can't reach the boats right now."]);
});
