/*
 * Checks what cards of Explore say and how they behave, in a real page with a test town behind it.
 * Texts that depend on plain values go through `read`, which draws markup into a loose paragraph.
 * What needs layout, touch or a listing's full card is drawn into `here`, and each such test draws
 * over what the one before left. The position and the area are reset before each test, but
 * listings added to `DB.items` and the token in `SV` stay, so later tests run with them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '../../market/shop/marks.css';
import { drag } from '../../../test/fingers';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { installExplore } from '../install';
import { cardRow } from './card-row';
import { k27Dist } from './distance';
import { k27Highlights } from './highlights';
import { openUntil } from './open-until';
import { startPhotoSwipe } from './photo-swipe';

const town = freshTown();
openWith(installServer, installPlaces, installExplore);
// Its listeners sit on the document, so once is enough for cards that are drawn later.
startPhotoSwipe();
await svInit();

const here = insert(
  $('frame')!,
  'append',
  html`<div style="position:fixed;inset:0;z-index:9;background:#fff"></div>`,
);

/**
 * Tags drop out of the text, so neighbouring labels run together without a space, as in
 * "Wi-FiPool".
 */
const read = (markup: Html): string => {
  const box = document.createElement('p');
  draw(box, markup);
  return box.textContent;
};

beforeEach(() => {
  S.gps = null;
  XS.area = 'Zandrel Town';
});

const LANGONI = [-2.274, 40.903] as const;
const SHELA = [-2.2945, 40.9148] as const;

// Up to 1.6 km a walk is tried first, and up to 14 km a boat is named, in steps of 5 minutes.
// Under 0.12 km and beyond 14 km nothing is said, which gives the two empty texts.
test.each([
  ['Langoni', LANGONI, 'about 9 min walk from Zandrel Town'],
  ['Shela', SHELA, 'about 15 min by boat from Zandrel Town'],
  ['Manda', [-2.276, 40.926], 'about 15 min by boat from Zandrel Town'],
  ['next door', [-2.2705, 40.902], ''],
  ['another island', [-2.09, 41], ''],
] as const)('a listing in %s is as far away as a walk or a boat takes', (_, [lat, lng], far) => {
  expect(read(k27Dist({ lat, lng }))).toBe(far);
});

test('with a known position it is told from there, and nobody walks across the channel', () => {
  const [lat, lng] = SHELA;
  // About 0.5 km south and 0.9 km east, so some 1.1 km in all. That is within walking range, and a
  // boat is named because no walking time comes back.
  const across = { lat: lat - 0.0045, lng: lng + 0.0085 };
  S.gps = { lat, lng, acc: 9, at: Date.now() };
  expect(read(k27Dist(across))).toBe('about 10 min by boat from Shela');
  // Far from all areas the origin has no name, so "from" is left out.
  S.gps = { lat: -2.09, lng: 41, acc: 9, at: Date.now() };
  expect(read(k27Dist({ lat: -2.1, lng: 41 }))).toBe('about 10 min by boat');
  XS.area = 'Zandrel archipelago';
  S.gps = null;
  expect(read(k27Dist(across))).toBe('');
});

// The labels follow the order of the table in highlights.ts, not that of the listing. Of six
// matches the first four stay, so garden and desk fall away. The breakfast of the stay is in its
// description, which is not searched for stays.
test.each([
  ['a stay by its list', { cat: 'stay', amenities: 'wifi;pool', desc: 'Breakfast nearby' }, 'Wi-FiPool'],
  [
    'a tour by its words too',
    { cat: 'experience', amenities: 'wifi', desc: 'With breakfast' },
    'Wi-FiBreakfast',
  ],
  ['the first four', { amenities: 'desk;garden;kitchen;AC;pool;rooftop' }, 'RooftopPoolAir-conKitchen'],
  ['not one alone', { amenities: 'pool', name: 'Place' }, ''],
])('highlights: %s', (_, item, shown) => {
  expect(read(k27Highlights(item, { tags: [] }))).toBe(shown);
});

test.each([
  ['food', { open_now: false, opens: '11:00' }, 'Closed now, opens 11:00'],
  ['shop', { open_now: true, closes: '18:00' }, 'Open now, till 18:00'],
  // Nothing that a guide does stands in a shop.
  ['service', { open_now: false }, ''],
])('the card of a business in %s says whether it is open', (category, hours, says) => {
  const before = PV.list;
  PV.list = [{ id: 1, slug: 'mine', name: 'Mine', category, ...hours } as Provider];
  PV.read = Date.now();
  // For a service `openUntil` gives false, and the wrapping turns that into markup that `read` can
  // draw.
  expect(read(html`${openUntil({ t: 'vendor', id: 'mine' } as FeedEntry)}`)).toBe(says);
  PV.list = before;
});

/**
 * Seven, which is more than the five that a card lets one look through. The number after the
 * question mark tells them apart.
 */
const photos = Array.from({ length: 7 }, (_, at) => `/img/p/item-acc-0001.webp?${at}`);

test('in a grid a swipe turns the photos of a listing, round and round, and opens nothing', async () => {
  const villa = { id: 'villa', name: 'Villa', cat: 'stay', area: 'Shela', price: 9000, photos };
  // The card counts its photos from the listing, not from the entry. Without the listing the count
  // is 0 and there is no `data-ph` to swipe on.
  DB.items = [...DB.items, villa as CatalogueItem];
  const entry = {
    t: 'item',
    id: 'villa',
    title: 'Villa',
    sub: '',
    imgs: photos,
    tags: [],
    s: 0,
  } as FeedEntry;
  // Swipes are taken in `.v39-grid` alone, which `whole` brings about.
  draw(here, cardRow('test', 'stay', [entry], { whole: true }));
  const photo = document.querySelector<HTMLElement>('[data-ph]')!;
  const swipe = async (dx: number, dy = 0): Promise<string> => {
    const { left, top, width, height } = photo.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 3];
    await drag([x, y], [x + dx, y + dy]);
    photo.click();
    return photo.dataset.i ?? '0';
  };
  expect(photo.dataset.ph).toBe('5');
  // To the right goes back: (0 - 1 + 5) % 5 = 4. The next one goes on: (4 + 1 + 5) % 5 = 0.
  expect(await swipe(60)).toBe('4');
  expect(await swipe(-60)).toBe('0');
  // The index changes at once, the picture after it is decoded.
  await vi.waitFor(() => expect(photo.querySelector('img')!.src).toContain('?0'));
  expect(await swipe(-60)).toBe('1');
  // 30 px is short of the 36 that turn a photo. In the next, 50 across is less than 1.3 × 60 down,
  // so it counts as scrolling.
  expect(await swipe(-30)).toBe('1');
  expect(await swipe(-50, 60)).toBe('1');
  // Clicks are held back for 500 ms after a turn. The last two drags turn nothing and do not renew
  // that time.
  expect($('k30pop')).toBeNull();
});

test('the team writes the best months, and nobody else', async () => {
  const guest = await town.as('guest@zandrel.example');
  const house = DB.items.find(({ name, srvId }) => srvId && name === 'Velora Sands')!;
  await expect(
    guest.ask('POST', `admin/items/${house.srvId}/extra`, { best: 'May' }),
  ).resolves.toHaveProperty('error');
  SV.token = (await town.as('agent@zandrel.example')).token;
  await run(call('k27BestTeam'));
  const sheet = $('sheet')!;
  const type = (selector: string, text: string): void => {
    const field = sheet.querySelector<HTMLInputElement>(selector)!;
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  };
  // Until the sheet has its field, `type` throws, and `waitFor` tries again.
  await vi.waitFor(() => type('[type="search"]', 'kikapu'));
  await vi.waitFor(() => expect(sheet.innerText).toContain('No listing with that name.'));
  type('[type="search"]', 'velora');
  type('.k27bm input', 'Nov to Mar');
  sheet.querySelector<HTMLElement>('.k27bm button')!.click();
  await vi.waitFor(() => expect($('toast')!.textContent).toBe('Saved. The card now shows it.'), 5000);
  // The entry is bare, so the months can come from nowhere but the saved listing.
  draw(
    here,
    cardRow('test', 'stay', [{ t: 'item', id: house.id, title: '', sub: '', imgs: [], tags: [], s: 0 }]),
  );
  expect(here.innerText).toContain('Nov to Mar is the best time');
});

test('who sells it stands above the other marks, also over several photos', () => {
  draw(
    here,
    html`<div class="v39-grid"><button class="v39-m" data-ph="2" style="height:120px"><span class="card-marks"><b>★ Made in Zandrel</b></span><small class="v39-sim">Women’s group</small></button></div>`,
  );
  const at = (mark: string): DOMRect => here.querySelector(mark)!.getBoundingClientRect();
  expect(at('.v39-sim').bottom).toBeLessThanOrEqual(at('.card-marks').top);
});

test('what is said on a picture of Discover stands in its corner, whichever styles come last', async () => {
  // Loaded here so that its rules come after those already on the page, where they win at equal
  // weight.
  await import('../../discover/feed/card.css');
  draw(here, html`<button class="dc-p"><span class="card-marks"><b>★</b></span></button>`);
  const [marks, mark] = [...here.querySelectorAll('.card-marks, b')].map(one => one.getBoundingClientRect());
  expect(mark!.left).toBe(marks!.left);
});
