/*
 * Drives the category pages in a real browser against a test town: it enters categories, groups
 * and areas, goes back, searches, swipes, and checks what the page then shows. The app is opened
 * once, at the top, and the tests share that page with its catalogue, its history and what has
 * been seen, so their order matters. Before each of them the things to do are entered again. Much
 * is drawn or answered later than the call that causes it, which is why many checks wait. A test
 * that takes items or the connection away puts them back at its end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { drag, type Point } from '../../../test/fingers';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBusiness } from '../../business/install';
import { dayOut } from '../../market/booking/day-out';
import { installMarket } from '../../market/install';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { popular } from '../../places/feed/feed';
import { dropFeed } from '../../places/feed/feed-state';
import { installPlaces, startPlacesLater } from '../../places/install';
import { partyFor, sayPeople, visitParty } from '../../places/visit';
import { installServer } from '../../server/install';
import { k37Offline, online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { startGestures } from '../../shell/touch/gestures';
import { v341ForYou } from '../for-you/for-you';
import { v341Prof } from '../for-you/taste';
import { installExplore, startExplore } from '../install';
import { startSwipes } from '../swipes';
import { v341List } from './entries-of';
import { keyOf } from './entry-facts';
import { V341 } from './state';
import { k29Short } from './top-bar';

freshTown();
openWith(installServer, installPlaces, installMarket, installExplore, installBusiness);
startExplore();
await startPlacesLater();
await svInit();
// What is booked most comes later, and then leads the rows.
await vi.waitFor(() => expect(popular()).not.toEqual([]));
await run(call('v341Home', 'stay'));

const body = (): HTMLElement => document.querySelector('.k11body')!;
const path = (): string => document.querySelector('.k11path')!.textContent!;
/**
 * The exclamation mark quiets the type checker and does nothing at run time: a block that is not
 * on the page gives null, and several tests check for just that.
 */
const block = (name: string): HTMLElement => document.querySelector(`[data-block="${name}"]`)!;

beforeEach(() => run(call('v341Home', 'exp')));

test('back leads through area, group and categories, each where it was left', async () => {
  body().scrollTop = 120;
  await press('Shop');
  // The shop is moved off its top as well, so that the 0 expected after choosing a group shows
  // that the group starts at its own top.
  body().scrollTop = 40;
  await press('Spices & food');
  expect([path(), body().scrollTop]).toEqual(['Shop›Spices & food', 0]);
  qzBack();
  await run(call('chooseGroup', '', 'Shela'));
  expect(path()).toBe('Shop›Shela');
  qzBack();
  expect(path()).toBe('Shop Zandrel');
  qzBack();
  expect([path(), body().scrollTop]).toEqual(['Things to do', 120]);
  // How many steps are left depends on what was opened before, so it goes back until the tab
  // changes. A step that does not return 1 fails the test at once instead of looping on.
  while (S.tab === 'k11h') expect(qzBack()).toBe(1);
  expect(S.tab).toBe('ramani');
});

test('a business stands once on its page, and with a group chosen every listing does', () => {
  // Gives the business of each entry: its `biz`, or else the shop of its item. Entries without
  // either become an empty array, which `flatMap` drops.
  const slugs = (apart: boolean): string[] =>
    v341List('shop', apart).flatMap(
      ({ t, id, biz }) => biz ?? ((t === 'item' && v30Item(id)?.shop?.slug) || []),
    );
  expect(new Set(slugs(false)).size).toBe(slugs(false).length);
  // Fewer different slugs than slugs means that at least one business stands there with several
  // listings.
  expect(new Set(slugs(true)).size).toBeLessThan(slugs(true).length);
  const keys = v341List('shop', true).map(keyOf);
  expect(new Set(keys).size).toBe(keys.length);
});

test('what changes on the page is written anew, and a row that was scrolled stays', async () => {
  const row = await vi.waitFor(() => block('top picks').querySelector('.v39-row')!);
  row.scrollLeft = 200;
  // Taken from the list with its listings apart, so that an item is found even if its business
  // would otherwise stand for it.
  const item = v30Item(v341List('exp', true).find(({ t, expKey }) => t === 'item' && !expKey)!.id)!;
  // The only one, so that its card is among the first.
  for (const other of DB.items) other.offer = other === item ? 20 : undefined;
  // The items were changed in place, so the feed has to be dropped before the new offer can show.
  dropFeed();
  await vi.waitFor(() => expect(block('on offer').textContent).toContain(item.name));
  // `toBe` asks for the very same element. A row written anew with equal markup would fail here,
  // and would have lost its scroll position.
  expect(block('top picks').querySelector('.v39-row')).toBe(row);
  expect(row.scrollLeft).toBeGreaterThan(100);
});

test('who types in the form keeps the field when the page is drawn again', async () => {
  const field = block('search form').querySelector('input')!;
  // The focus is what protects the block: `typedIn` looks for a focused input in the form of the
  // current category and then leaves the part alone, even if its markup has changed.
  field.focus();
  field.value = 'snork';
  // Setting `value` from code fires no event, so the input event is sent by hand; it bubbles to
  // reach listeners further up.
  field.dispatchEvent(new Event('input', { bubbles: true }));
  await vi.waitFor(() => expect(V341.q).toBe('snork'));
  await run(call('v341Refresh'));
  expect(document.activeElement).toBe(field);
});

test.each(['Check-in', 'Pick dates'])('"%s" searches on where the form says, for its people', async way => {
  // With no party stored, the 2 people expected below come from the form and not from an earlier
  // choice.
  localStorage.removeItem('qz-party');
  await run(call('v341Home', 'stay'));
  await run(call('chooseGroup', '', 'Shela'));
  await press(way);
  await press('Search Stays');
  await vi.waitFor(() => expect(document.querySelector('.sr-q b')).toHaveTextContent('Shela · Stays'));
  expect($('k42l')!.innerText).toMatch(/Price for 1 night, 2 people/);
  // Of a sail the form has said nothing.
  expect(visitParty()).toBe(0);
});

test('the two of the form are looked for again by whoever comes back to the results from the map', async () => {
  localStorage.removeItem('qz-party');
  await run(call('v341Home', 'stay'));
  await press('Search stays');
  await vi.waitFor(() => expect(S.tab).toBe('k42r'));
  // Asked anew at each check, because the answer depends on where one is: 2 on the results, 0 on
  // the map and 0 again once the results are left.
  const people = () => partyFor({ cat: 'stay' });
  await run(call('go', 'ramani'));
  document.body.click();
  expect(people()).toBe(0);
  qzBack();
  expect([S.tab, people()]).toEqual(['k42r', 2]);
  qzBack();
  expect(people()).toBe(0);
});

test('breakfast is for tomorrow, also where an area was chosen, and what is looked at after it is not', async () => {
  await run(call('v341Home', 'food'));
  await run(call('chooseGroup', '', 'Shela'));
  await press('Breakfast tomorrow');
  // The path no longer names Shela: the shortcut leads to breakfast in the whole town.
  await vi.waitFor(() => expect(path()).toBe('Food›Breakfast'));
  // A tap on the bare page leaves the chosen day as it is; going on to the drinks clears it.
  document.body.click();
  expect(dayOut()).toBe(townDay(1));
  await press('Drinks');
  expect(dayOut()).toBe('');
});

test('all of a group are as many as its chip says, as long as nobody has said who comes', async () => {
  localStorage.removeItem('qz-party');
  await run(call('v341Home', 'stay'));
  await run(call('chooseGroup', 'hotel', ''));
  // Takes the first run of digits from the pressed chip, so a chip that reads “Hotels 14” has to
  // lead to “14 results”.
  const [chip] = document.querySelector('.k11kinds [aria-pressed="true"]')!.textContent.match(/\d+/)!;
  await press('See all');
  await vi.waitFor(() => expect($('v-k42r')!.innerText).toContain(`${chip} results`));
  await press('Add guests');
  // A ratio of 1 asks for the whole label to be in view, not just an edge of it.
  await expect.element(page.getByText('People', { exact: true })).toBeInViewport({ ratio: 1 });
});

test('what somebody has not tried is not what the best picks show already', async () => {
  const titles = (name: string): string[] =>
    [...block(name).querySelectorAll('.v39-tx > b')].map(title => title.textContent);
  for (const id of ['1', '2', '3']) run(call('v341Log', { t: 'item', id }, 'boats'));
  // The set lasts across tests, so a size of exactly three also means that nothing but these three
  // entries has been seen so far.
  await vi.waitFor(() => expect(v341Prof().seen.size).toBe(3));
  await run(call('v341Home', 'shop'));
  // Without a filled row the comparison below would pass on an empty list and prove nothing.
  await vi.waitFor(() => expect(titles('not tried').length).toBeGreaterThan(2));
  const best = titles('top picks');
  expect(titles('not tried').filter(title => best.includes(title))).toEqual([]);
});

test('cards that are opened keep their places until the category is entered again', async () => {
  const titles = (): string[] =>
    [...block('for you').querySelectorAll('.v39-tx > b')].map(title => title.textContent);
  const before = titles();
  // Compared with the size before, not with a fixed number, since earlier tests have left entries
  // in the set.
  const seen = v341Prof().seen.size;
  for (const { e } of v341ForYou('exp').slice(0, 3)) run(call('v341Log', e, 'exp'));
  await vi.waitFor(() => expect(v341Prof().seen.size).toBeGreaterThan(seen));
  await run(call('v341Refresh'));
  expect(titles()).toEqual(before);
  await run(call('v341Home', 'shop'));
  qzBack();
  expect(titles()).toEqual(before);
  // Going back returned to the page as it was left. Entering the category through `v341Home`
  // starts it afresh, and now the three opened cards count.
  await run(call('v341Home', 'shop'));
  await run(call('v341Home', 'exp'));
  expect(titles()).not.toEqual(before);
});

test('a phone that never heard from the town does not say that there is nothing', async () => {
  const { items } = DB;
  // Leaves the items without a `srvId` and marks the town as not heard from. Both this and the
  // connection must be set before the area is chosen, because that draws the text.
  Object.assign(DB, { items: items.filter(({ srvId }) => srvId === undefined), told: false });
  SV.on = false;
  dropFeed();
  await run(call('chooseGroup', '', 'Nowhere'));
  expect(block('nothing here').textContent).toContain('needs the internet the first time');
  SV.on = true;
  // On its first day the town has answered, and nobody sells there.
  DB.told = true;
  // Choosing the same area again draws the page anew and does not clear it; a chip clears an area
  // by passing an empty name.
  await run(call('chooseGroup', '', 'Nowhere'));
  expect(block('nothing here').textContent).toContain('Nobody sells here yet');
  await run(call('v43All', 'stay'));
  expect($('k42l')!.textContent).toContain('Nobody sells here yet');
  // The catalogue is shared by all tests here, so the full list goes back, and the feed made from
  // the short one is dropped.
  DB.items = items;
  dropFeed();
});

test('back leads to the list of everything from which a category was opened', async () => {
  await run([call('go', 'discover'), call('v343All')]);
  await press('Stays');
  expect(path()).toBe('Stays');
  qzBack();
  expect(document.querySelector('#sheet.on h2')!.textContent).toBe('Everything in Zandrel');
  // The sheet would otherwise still lie over the page when the next test starts.
  closeSheet();
});

test('without signal the other categories stay in reach, and a lost photo of a group makes way for a drawing', async () => {
  const photo = block('groups').querySelector('img')!;
  // An address that fails to load. The same image element must then show a drawing from a data
  // address and stay in the page.
  photo.src = '/lost.jpg';
  await vi.waitFor(() => expect(photo.src).toMatch(/^data:/));
  expect(photo.isConnected).toBe(true);
  k37Offline();
  const line = $('k37off')!.getBoundingClientRect();
  // The icons must start at or below the lower edge of the offline line, or it would cover them.
  expect($('k11top')!.querySelector('.k11ic svg')!.getBoundingClientRect().top).toBeGreaterThanOrEqual(
    line.bottom,
  );
  online();
});

test('an area without anything says so and leads back to everything', async () => {
  await run(call('chooseGroup', '', 'Nowhere'));
  expect(block('nothing here').textContent).toContain('Nothing here yet in Nowhere');
  // Blocks behind the first ones may be written after the next paint, so this one is waited for.
  await vi.waitFor(() => expect(block('tips')).not.toBeNull());
  await press('Show everything in To do');
  expect(block('top picks')).not.toBeNull();
});

test('a filter that is on is named on the page, and can be taken off there', async () => {
  await run(call('qzfSet', { area: 'Manda' }));
  await vi.waitFor(() => expect(block('filter').textContent).toContain('Manda'));
  await press('Reset the filter');
  await vi.waitFor(() => expect(block('filter')).toBeNull());
});

test.each([
  ['All categories', 'All'],
  ['Boats & transport', 'Boats'],
  ['Things to do', 'Things to do'],
  ['Heritage sites of Zandrel', 'Heritage'],
])('under an icon "%s" reads "%s"', (label, short) => expect(k29Short(label)).toBe(short));

test('the next category comes in after the finger, or goes again', async () => {
  // Touch handling starts here and not at the top, so the tests above run without it.
  startGestures();
  startSwipes();
  const shown = (): unknown[] => [
    path(),
    document.querySelector<HTMLElement>('#k11top [aria-current]')!.dataset.k,
    document.querySelectorAll('.k11page').length,
  ];
  // Path, marked icon and number of pages are compared together: while a neighbour slides in there
  // can be two pages, and one must be gone at the end.
  const before = shown();
  const { left, top } = document.querySelector('.k11path')!.getBoundingClientRect();
  const from: Point = [left + 250, top + 20];
  // A drag of 35 pixels is too short and the page comes back; the 200 pixels below bring in the
  // next category.
  await drag(from, [from[0] - 35, from[1]], 500);
  await vi.waitFor(() => expect(shown()).toEqual(before));
  await drag(from, [from[0] - 200, from[1]]);
  await vi.waitFor(() => expect(shown()).toEqual(['History', 'her', 1]));
  qzBack();
  expect(shown()).toEqual(before);
});

test.each([
  ['boats', 'sunset', 'Sunset dhow sail from Shela'],
  ['food', 'halal lunch in Shela under 2,000', 'Food and drink'],
  ['exp', 'things to do with kids', 'Beach morning for children'],
])('what the page of %s does not have is looked for everywhere: “%s”', async (category, text, found) => {
  await run(call('v341Home', category));
  // The label of the search field differs between categories, so the pattern covers each wording
  // used in the rows above.
  await page.getByRole('searchbox', { name: /Where to|What (are|would) you/ }).fill(text);
  // `requestSubmit` fires the submit event as a button would, which `submit` does not.
  document.querySelector<HTMLFormElement>(`form[data-of="${category}"]`)!.requestSubmit();
  await vi.waitFor(() => expect($('xsrch')?.innerText).toContain(found), 10_000);
  qzBack();
});

test.each([
  ['Takwa', '→ Takwa ruins'],
  ['to Matondoni', '→ Matondoni'],
])('where to, by boat? “%s” is answered with the boat that goes there', async (place, way) => {
  await run(call('v341Home', 'boats'));
  await page.getByPlaceholder('Where to, by boat?').fill(place);
  document.querySelector<HTMLFormElement>('form[data-of="boats"]')!.requestSubmit();
  // This throws as long as there is no result element; `waitFor` takes that as not yet and tries
  // again.
  const found = () => document.querySelector<HTMLElement>('#xsrch')!.innerText;
  await vi.waitFor(() => expect(found()).toContain(way), 10_000);
  qzBack();
});

test('the form counts on as many rooms as its people need', async () => {
  sayPeople(12);
  await run(call('v341Home', 'stay'));
  expect(document.querySelector('.k11s')).toHaveTextContent('2 rooms · 12 adults');
  sayPeople(2);
  // A refresh is enough for the form to follow the new number, without entering the category
  // again: 12 adults took 2 rooms, 2 take 1.
  await run(call('v341Refresh'));
  expect(document.querySelector('.k11s')).toHaveTextContent('1 room · 2 adults');
});
