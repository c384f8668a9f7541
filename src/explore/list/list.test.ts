/*
 * Runs the category list in a real page, over a town with its server, places and conditions
 * installed. It covers narrowing and clearing, businesses that arrive after the first drawing, the
 * pairing of a business with its listing, and the way on from one category to the next. What is
 * typed or chosen lives in state that the tests share, so those that search clear it at their end.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installConditions } from '../../conditions/install';
import { DB } from '../../places/catalogue/db';
import { PV, readProviders } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import { xPlaceClose } from '../../places/page/place-sheet';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { now } from '../../shell/clock';
import { xCat, xsSnap } from '../../shell/explore/explore-sheet';
import { prepare } from '../../shell/operations-table';
import { installExplore } from '../install';
import { K29_AM } from './choices';
import { k29Clear, k29Next, k29Q } from './list';

freshTown();
openWith(installServer, installPlaces, installExplore, installConditions);
await svInit();

/**
 * Looked up anew at each use, since a redraw may put another element in its place.
 */
const list = (): HTMLElement => document.getElementById('xlFound')!;
/**
 * Reads the number at the start of the status, as 12 from "12 places". It counts the first
 * category, not those that follow below it.
 */
const places = (): number => Number.parseInt(list().querySelector('[role="status"]')!.textContent!, 10);
const open = async (cat: string): Promise<void> => {
  xCat(cat);
  await vi.waitFor(() => expect(places()).toBeGreaterThan(0));
};

test('on a phone a category opens with its first thing whole in sight', async () => {
  await page.viewport(390, 844);
  await open('stay');
  await vi.waitFor(() => {
    const { bottom } = list().querySelector('.xcard')!.getBoundingClientRect();
    expect(bottom).toBeLessThan(document.getElementById('nav')!.getBoundingClientRect().top);
  });
});

test('stays are narrowed by what they have and by the budget; another category begins anew', async () => {
  await open('stay');
  const all = places();
  await press('Up to KES 10,000');
  // Businesses are left out while a budget is set, so the listings with a price of up to 10,000
  // are the whole count.
  expect(places()).toBe(
    DB.items.filter(({ cat, price }) => cat === 'stay' && price > 0 && price <= 10_000).length,
  );
  expect(list().innerText).toContain('places with no price listed are left out');
  await press('Breakfast');
  await press('Rooftop');
  const few = places();
  expect(few).toBeLessThan(all);
  await press('Clear');
  expect(places()).toBe(all);
  // A guest house says itself what it has.
  await press('Wi-Fi');
  await vi.waitFor(() => expect(list().innerText).toContain('Fort Lane House'));
  await press('Clear');
  // Left pressed on purpose: the full count after food and back shows that the change of category
  // dropped it.
  await press('Breakfast');
  await open('food');
  await open('stay');
  expect(places()).toBe(all);
});

test('"halal" finds each dish that is marked so, whatever its text says', async () => {
  await open('food');
  const all = places();
  k29Q('halal');
  // Typing redraws the list after a pause of 220 ms, so the count has to be waited for.
  await vi.waitFor(() => expect(places()).toBeLessThan(all));
  const marked = DB.items.filter(({ cat, halal }) => cat === 'food' && halal);
  // At least as many, because a place whose text merely mentions the word is found too.
  expect(places()).toBeGreaterThanOrEqual(marked.length);
  // Each word by itself.
  k29Q('halal samosas');
  await vi.waitFor(() => expect(places()).toBeLessThan(marked.length));
  expect(list().innerText).toMatch(/samosas/i);
  k29Clear();
});

test('businesses that come late move nothing that somebody is about to tap', async () => {
  await open('food');
  Object.assign(PV, { list: [], at: now() });
  // The list of food was open before, so this one is built from its beginning, while there are no
  // businesses yet.
  await open('stay');
  const cards = (): string[] => [...list().querySelectorAll('.xcard')].map(card => card.textContent!);
  const [before, few] = [cards(), places()];
  await readProviders();
  await vi.waitFor(() => expect(places()).toBeGreaterThan(few));
  // The late businesses may only be added further down; the cards already drawn keep their places
  // and order.
  expect(cards().slice(0, before.length)).toEqual(before);
});

// Of such a pair the listing stays if it has a price, hence KES for the guest house; otherwise the
// business stays.
test.each([
  ['food', 'Makaa Seafood Grill', 'Restaurant'],
  ['stay', 'Fort Lane House', 'KES'],
])('in the list of %s, %s stands once, though it is a business and its listing', async (cat, name, says) => {
  await open(cat);
  k29Q(name);
  // Its business may be read only now.
  await vi.waitFor(() => {
    expect(places()).toBe(1);
    expect(list().querySelector('.xcard')!.textContent).toContain(says);
  });
  k29Clear();
});

test('the list goes on through the categories, and is still there after a place was looked at', async () => {
  await prepare(['xPlace']);
  await open('history');
  xsSnap('full', true);
  const body = document.getElementById('xsBody')!;
  // The heading also holds the "See all" button, so its first node alone gives the name.
  const headings = (): string[] =>
    [...list().querySelectorAll('.xl-h')].map(one => one.firstChild!.textContent!);
  // Scrolls again at each try, as every category that is added moves the end further down. After
  // history comes "open", then the order starts over with the stays.
  await vi.waitFor(() => {
    body.scrollTop = body.scrollHeight;
    expect(headings()).toEqual(['Open now', 'Stays']);
  });
  const at = body.scrollTop;
  list().querySelector<HTMLElement>('.xcard:last-child .xcard-open')!.click();
  await vi.waitFor(() => expect(document.getElementById('xlFound')).toBeNull());
  xPlaceClose();
  // Not waited for: the list was kept as an element and is put back, not built again.
  expect(headings()).toEqual(['Open now', 'Stays']);
  await vi.waitFor(() => expect(body.scrollTop).toBe(at));
});

// "event" is not in the order, so the search begins at its start and finds the stays. When all
// five were shown, nothing is left.
test.each([
  ['stay', ['stay'], 'experience'],
  ['open', ['food', 'history', 'open'], 'stay'],
  ['event', ['event'], 'stay'],
  ['open', ['stay', 'experience', 'food', 'history', 'open'], undefined],
])('after %s, when %j were shown, comes %s', (cat, shown, next) => expect(k29Next(cat, shown)).toBe(next));

// "ac" must stand as a word of its own, which it does not in "beach". For families, "sleeps"
// counts from 4 to 19.
test.each([
  ['ac', ['has AC', 'air-con', 'aircon'], ['beach']],
  ['family', ['sleeps 4', 'sleeps 12', 'Kids welcome'], ['sleeps 3', 'sleeps 20']],
])('"%s" is read out of %j, not out of %j', (key, yes, no) => {
  const [, , has] = K29_AM.find(([one]) => one === key)!;
  expect([yes.every(text => has.test(text)), no.some(text => has.test(text))]).toEqual([true, false]);
});
