/*
 * Runs the Listings tab in a page against a town of its own, from typing and tapping down to the
 * order that lsItems gives. The parts are installed and the server link is started once, before
 * the first test. G, DB.items and the popular list outlive a single test, so G is reset before
 * each one and the test that swaps the catalogue puts it back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMarket } from '../../market/install';
import { DB } from '../../places/catalogue/db';
import { popular } from '../../places/feed/feed';
import { installPlaces } from '../../places/install';
import type { CatalogueItem } from '../../places/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import type { TabId } from '../../shell/state';
import { go } from '../../shell/views/views';
import { installExplore } from '../install';
import { readPopular, V4P } from '../popular';
import { lsItems } from './items';
import { G, NO_FILTERS } from './state';

const town = freshTown();
openWith(installServer, installPlaces, installMarket, installExplore);
await svInit();

const body = (): HTMLElement => document.getElementById('gunduaBody')!;
/**
 * Just a b directly under .ls-t is a name; the price has a b too, one level deeper.
 */
const names = (): string[] => [...body().querySelectorAll('.ls-t > b')].map(name => name.textContent);
/**
 * Setting value from code fires no event, so the input event is sent by hand.
 */
const type = (text: string): void => {
  const field = body().querySelector('input')!;
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
};

// G lives as long as the page. NO_FILTERS leaves out cat and q, so both are named here.
beforeEach(() => {
  vi.useRealTimers();
  closeSheet();
  Object.assign(G, NO_FILTERS, { cat: 'all', q: '' });
});

test('a visitor narrows the list by a category, a text and the sheet, and takes all of it back', async () => {
  go('gundua');
  await vi.waitFor(() => expect(names()).not.toEqual([]));
  // Rows say "Stays" too.
  [...body().querySelectorAll<HTMLElement>('#lsBar button')]
    .find(({ innerText }) => /Stays/.test(innerText))!
    .click();
  await vi.waitFor(() => expect(names()).toContain('Velora Sands'));
  await press('Filters');
  const sheet = (): HTMLElement => document.getElementById('sheetInner')!;
  await vi.waitFor(() => expect(sheet().querySelector('[name="max"]')).not.toBeNull());
  const most = sheet().querySelector<HTMLInputElement>('[name="max"]')!;
  most.value = '10000';
  // lsFiltered draws at once, so the next lines need no waiting. The maximum is the one filter
  // that is on, hence (1); the category is not counted.
  most.dispatchEvent(new Event('input', { bubbles: true }));
  expect(names()).not.toContain('Velora Sands');
  expect(body().innerText).toContain('Filters (1)');
  closeSheet();

  // The list follows 220 ms after typing, and the miss is told 1500 ms after that. About 1.7
  // seconds pass in all, so the wait for it gets 4000 ms.
  type('zzyzx');
  await vi.waitFor(() => expect(body().innerText).toContain('Nothing matches'));
  const missed = async () => (await town.received()).filter(({ path }) => path === 'search-miss');
  await vi.waitFor(async () => expect(await missed()).toHaveLength(1), 4000);
  // This goes through lsFind with an empty text, which resets the category as well: the count has
  // to be that of the whole catalogue.
  await press('Clear filters');
  await vi.waitFor(() => expect(body().innerText).toContain(`${DB.items.length} places`));
  expect(body().querySelector('input')!.value).toBe('');
});

/**
 * A listing in which all that the orders weigh is blank: no bookings, no business that pays, no
 * stars, likes or price. Whatever a test passes in more is then the one thing that can move it.
 */
const item = (id: string, more: Partial<CatalogueItem>): CatalogueItem => ({
  ...DB.items[0]!,
  id,
  name: id,
  srvId: undefined,
  shop: undefined,
  pop: 0,
  rating: 0,
  nReviews: 0,
  price: 0,
  area: 'Shela',
  ...more,
});

test('what is booked most this month stands first, but moves nothing that somebody looks through', async () => {
  // Both stores are emptied first, so that what is counted afterwards comes from this reading and
  // not from the one before.
  const read = async (tab: TabId): Promise<number> => {
    V4P.l = null;
    popular.give(() => []);
    go(tab);
    await readPopular();
    return popular().length;
  };
  expect(await read('gundua')).toBe(0);
  // Three are compared below, so at least three have to be there.
  expect(await read('ramani')).toBeGreaterThan(2);
  // With no text typed, the first three popular ids weigh -100, -99 and -98 and everything else
  // not in the list weighs 0.
  expect(
    lsItems()
      .slice(0, 3)
      .map(({ srvId }) => srvId),
  ).toEqual(popular().slice(0, 3));
});

test('the order holds for a day, and each wish has its own', () => {
  const all = DB.items;
  // The six plain ones tie in everything but luck, so only the day can change their order.
  DB.items = [
    ...['a', 'b', 'c', 'd', 'e', 'f'].map(id => item(id, {})),
    item('loved', { rating: 4.9, nReviews: 3, price: 900 }),
    item('cheap', { price: 100, pop: 9 }),
  ];
  const order = (wish: object): string => {
    Object.assign(G, NO_FILTERS, wish);
    return lsItems()
      .map(({ id }) => id)
      .join(' ');
  };
  // The clock is held still, since the hash behind luck is made from the day.
  const time = vi.spyOn(clock, 'now');
  const at = (day: string): unknown => time.mockReturnValue(townMoment(day, '12:00'));
  at('2026-12-25');
  const today = order({});
  // 4.9 passes the mark of 4.5 stars, which is weighed before luck.
  expect(today).toMatch(/^loved /);
  expect(order({})).toBe(today);
  at('2026-12-26');
  expect(order({})).not.toBe(today);
  // Without a price a listing counts as 1e12, so 100 and 900 come before the plain ones; turned
  // round, they come last, as 900 and 100.
  expect(order({ sort: 'price' })).toMatch(/^cheap loved /);
  expect(order({ sort: 'price', dir: -1 })).toMatch(/ loved cheap$/);
  expect(order({ sort: 'pop' })).toMatch(/^cheap /);
  expect(order({ max: 500 })).toBe('cheap');
  // Later tests look for listings of the real catalogue.
  DB.items = all;
  time.mockRestore();
});

test('finding by name opens the listing, else looks for its words among all', async () => {
  await run(call('v4Find', 'velora sands'));
  await vi.waitFor(() => expect(document.getElementById('xsBody')!.innerText).toContain('Velora Sands'));
  await run(call('v4Find', 'swahili house|rope beds'));
  await vi.waitFor(() => expect(document.getElementById('v-gundua')!.className).toContain('on'));
  // The bar between the two phrases arrives in the field as a space.
  expect(body().querySelector('input')!.value).toBe('swahili house rope beds');
});
