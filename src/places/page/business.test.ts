/*
 * Opens the business page against a test town and reads what it says: prices, languages, days of
 * rest, the sum for a stay, and what is left of it without signal. Before each test the app is
 * opened again and a new town gets one kitchen with one dish. SV.on is set by hand, and some tests
 * turn it off to take the other path through openShop.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { outbox } from '../../server/requests/outbox';
import { SV } from '../../server/state';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { newDay } from '../../shell/new-day';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { providerOf, provNow } from '../catalogue/providers';
import { installPlaces } from '../install';
import { sayVisit } from '../visit';
import { openShop } from './business';

const item = {
  id: 1,
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'food',
  title: 'Biryani',
  photos: [],
  price: 1000,
  offer_pct: 15,
  unit: 'plate',
  book_type: 'instant',
};
const day = (n: number) => ({ from: townDay(n), to: townDay(n) });
/**
 * It rests for four days from today on, one more than the page lists.
 */
const shop = {
  id: 1,
  slug: 'jiko',
  name: 'Jiko',
  status: 'live',
  owners: [],
  languages: ['sw', 'tr'],
  kind: 'Kitchen',
  rating: 0,
  reviews: 0,
  closed: [0, 1, 2, 3].map(day),
};

let town: ReturnType<typeof freshTown>;

beforeEach(async () => {
  openWith(installServer, installPlaces);
  town = freshTown();
  await town.set({ businesses: [shop], items: [item] });
  SV.on = true;
});

test('The page of a business tells its offers, its languages and the next days on which it rests', async () => {
  await openShop('jiko');
  const text = document.querySelector('#shopSheet')!.textContent!;
  // 1,000 less 15 percent is 1,000 × 85 / 100 = 850.
  expect(text).toMatch(/KES 1,000 KES 850 −15% per plate/);
  expect(text).toContain('Kiswahili, tr');
  expect(text).not.toContain('Kitchen · 0');
  expect(text).toMatch(/Closed today.*Closed/);
  expect(text).toContain(nice(townDay(2)));
  // Only the first three closures are drawn, those of days 0, 1 and 2, so day 3 is missing.
  expect(text).not.toContain(nice(townDay(3)));
});

test('Beside the price of a night stands what the house comes to for the nights of those who read it', async () => {
  const house = { ...item, id: 2, title: 'Roof House', cat: 'stay', price: 16_500, unit: 'night' };
  // Without an offer the full price counts: from day 5 to day 8 are three nights, and 3 × 16,500
  // is 49,500.
  await town.set({ businesses: [shop], items: [{ ...house, offer_pct: null }] });
  SV.on = false;
  await svInit();
  sayVisit({ from: townDay(5), to: townDay(8) });
  await openShop('jiko');
  const text = document.querySelector<HTMLElement>('#shopSheet')!.innerText;
  expect(text).toContain('KES 16,500 per night · KES 49,500 for 3 nights');
});

test('Without signal the page shows what the phone knows of the business, and counts no view', async () => {
  SV.on = false;
  await svInit();
  // The list of businesses must have reached the phone before the signal goes, since the page
  // without signal is made from it.
  provNow();
  await vi.waitFor(() => expect(providerOf('jiko')).toBeDefined());
  await town.fail({ drop: 'before' });
  SV.on = false;
  await openShop('jiko');
  const text = document.querySelector('#shopSheet')!.textContent!;
  expect(text).toMatch(/No connection.*Jiko.*Biryani/);
  // A view is sent only after the page has been read, so none may wait here.
  expect(outbox()).toEqual([]);
});

test('A page that stays open says when its business has closed, also without signal', async () => {
  await town.set({ businesses: [{ ...shop, closed: [], hours: 'mon-sun 07:00-21:30' }] });
  // Half an hour before closing time; the later 21:45 is a quarter of an hour after it.
  const at = vi.spyOn(clock, 'now').mockReturnValue(townMoment(townDay(), '21:00'));
  await openShop('jiko');
  const says = (): string => document.querySelector<HTMLElement>('#shopSheet .x-tags')!.innerText;
  expect(says()).toContain('Open now');
  at.mockReturnValue(townMoment(townDay(), '21:45'));
  // The new read fails, so the page read before must be drawn again with the new hour.
  await town.fail({ path: 'providers/jiko', drop: 'before' });
  newDay();
  await vi.waitFor(() => expect(says()).not.toContain('Open now'));
  at.mockRestore();
});

test('A page that was closed while it was on its way stays closed', async () => {
  const coming = openShop('jiko');
  // openShop runs up to its first await without a break, so its waiting sheet is already open when
  // this closes it.
  closeSheet();
  await coming;
  expect(isOpen('sheet')).toBe(false);
});
