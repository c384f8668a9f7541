/*
 * Drives the reels in a real browser page, on a server side that freshTown gives this run, through
 * the operations, buttons and scrolls that a person would use. All tests share one page, one
 * signed-in guest and the module state in V36, S, SV and DB, so what one leaves open, followed or
 * filtered is there for the next. That is why they close what they opened, mostly with qzBack, and
 * why the test that cuts the signal stands last. Much of the reels is drawn in timeouts and after
 * lazy imports, so checks wait for a state instead of reading it at once.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBoats } from '../../boats/install';
import { xSearchClose, xSearchOpen } from '../../explore/search-screen/overlay';
import { installMarket } from '../../market/install';
import { stars } from '../../places/card/stars';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { installPlaces, startPlacesLater } from '../../places/install';
import { isPicked, sayVisit } from '../../places/visit';
import { installPlan } from '../../plan/install';
import { isAmong } from '../../plan/my-days/picks';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { k37Offline, online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { townDay } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { isOpen } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { startGestures } from '../../shell/touch/gestures';
import { go } from '../../shell/views/views';
import { v336Geo, v336Hash, v336Path } from '../feed/slides';
import { installDiscover } from '../install';
import { V36 } from '../state';
import { turns } from './reel-gestures';
import { v36Build } from './reel-groups';
import { v36Kind } from './reel-kinds';
import { v36Reels } from './reels';

const town = freshTown();
openWith(installServer, installPlaces, installMarket, installDiscover, installBoats, installPlan);

// The order matters: the places and the server link start first, the health call is repeated until
// the server answers, and only then does the guest sign in. The review test further down reads
// SV.user, so the account has to be read before any test runs.
beforeAll(async () => {
  isPicked.give(isAmong);
  await startPlacesLater();
  await svInit();
  await vi.waitFor(async () => expect(await api('GET', 'health')).toBeTruthy());
  signedIn(await town.as('guest@zandrel.example'));
  await readAccount();
});

/**
 * The exclamation mark only satisfies the type checker: a miss is still null at run time. Inside
 * stops the TypeError that follows counts as a failed try and is tried again.
 */
const $ = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
const all = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(selector)];
/**
 * Looked up anew at each call, because the class "now" moves to another article with every flick.
 * Keep the result in a variable only to compare it with a later one.
 */
const reel = (): HTMLElement => $('.v30-media.now');
const title = (): string => reel().querySelector('.k9who b')!.textContent;
/**
 * Runs the check again and again until it no longer throws, and fails with its last error when the
 * time of vi.waitFor is up.
 */
const stops = (work: () => void): Promise<void> => vi.waitFor(work);

/**
 * Sets the value straight on the field, so no input or change event fires. That suits forms that
 * read their fields when they are sent.
 */
const type = (field: string, text: string): void => {
  document.querySelector<HTMLInputElement>(field)!.value = text;
};

/**
 * Opens the reels at an entry and returns once its name stands on the reel in view. The wait is
 * needed because openAt puts off the drawing of the list with setTimeout, so the operation can end
 * before there is a reel.
 */
async function watch(id: string, name: string): Promise<void> {
  await run(call('v336View', 'item', id));
  await stops(() => expect(title()).toBe(name));
}

test('the hint over the first reel lets fingers through to it, and the first one hides it', async () => {
  await watch('exp-0002', 'Old town alley walk');
  const hint = $('#krHint');
  // The hint starts out hidden and is dealt with in opened, two timeouts after the tap, hence the
  // wait.
  await stops(() => expect(hint.hidden).toBe(false));
  const { left, top } = hint.getBoundingClientRect();
  // elementFromPoint passes over whatever takes no pointer events. A point 20 px inside the corner
  // of the hint therefore has to give something in the reel, not the hint itself.
  const under = document.elementFromPoint(left + 20, top + 20)!;
  expect(reel().contains(under)).toBe(true);
  under.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(hint.hidden).toBe(true);
  // Nothing has shown this listing before: its likes are asked for here.
  await stops(() => expect(reel().querySelector('.k6lk')!.textContent).not.toBe(''));
  qzBack();
});

test('a reel that the search has found lies over it, whichever was there first', async () => {
  xSearchOpen('walk');
  await watch('exp-0002', 'Old town alley walk');
  await stops(() => expect($('#v30R').contains(document.elementFromPoint(innerWidth / 2, 200))).toBe(true));
  // Back goes through backOut, which leaves the search open under the reels, so the search has to
  // be closed separately.
  qzBack();
  xSearchClose();
});

test('the page of a product lies over its reel, and back leads there', async () => {
  const spoon = DB.items.find(({ name }) => name === 'Carved spoon rest')!;
  await watch(spoon.id, spoon.name);
  reel().querySelector<HTMLElement>('.k9who')!.click();
  await expect.element(page.getByText('How you get it')).toBeVisible();
  qzBack();
  // One step back must take away the sheet and nothing else: the nearest ancestor with the class
  // "on" is still the reels, and the same product is in view.
  expect([isOpen('sheet'), reel().closest('.on')?.id, title()]).toEqual([false, 'v30R', spoon.name]);
  qzBack();
});

test('the reel of a thing that is sold out does not offer it', async () => {
  const item = DB.items.find(({ name }) => name === 'Dhow earrings')!;
  // DB.items is shared by all tests, so the real stock is kept here and put back once the button
  // has been checked.
  const { stock } = item;
  item.stock = 0;
  await watch(item.id, item.name);
  await expect.element(page.getByRole('button', { name: 'Sold out' })).toBeDisabled();
  item.stock = stock;
  qzBack();
});

test('a reel plays, leads on to the next one, and only three are alive; back closes one thing at a time', async () => {
  await watch('exp-0002', 'Old town alley walk');
  const film = reel().querySelector('video')!;
  // A time above zero is the proof that the film really runs, not just that it is there.
  await stops(() => expect(film.currentTime).toBeGreaterThan(0));
  expect(film.poster).not.toBe('');

  const list = $('#v30RP');
  for (let flick = 0; flick < 5; flick++) {
    const before = reel();
    // One clientHeight is one reel. The jump is instant, and the loop waits for another reel to be
    // in view before the next flick, so that five flicks pass five reels.
    list.scrollBy({ top: list.clientHeight, behavior: 'instant' });
    await stops(() => expect(reel()).not.toBe(before));
    expect(all('.v30-media:not(:empty)').length).toBeLessThanOrEqual(3);
  }
  // For a film still in the page the expression gives true, otherwise it gives its src. It is
  // falsy only when the film has left the page and also has no address any more, so nothing goes
  // on loading behind the reels.
  expect(film.isConnected || film.getAttribute('src')).toBeFalsy();

  reel().querySelector<HTMLElement>('.k9line')!.click();
  await press('write yours');
  // From left to right: the review sheet, the opened text of the reel, the reels themselves. After
  // the last step back no reel is in view, so reel() is null in spite of its type, and the
  // optional chain turns that into false.
  const open = (): boolean[] => [
    $('#k6rv').classList.contains('on'),
    reel()?.classList.contains('open') ?? false,
    $('#v30R').classList.contains('on'),
  ];
  await stops(() => expect(open()).toEqual([true, true, true]));
  // Each step back clears exactly one value, from the left. The state is read right after qzBack,
  // without waiting, so closing has to stay synchronous.
  for (const left of [
    [false, true, true],
    [false, false, true],
    [false, false, false],
  ]) {
    qzBack();
    expect(open()).toEqual(left);
  }
});

test('boats that share a card have a reel each, found by kind, saved and booked from there', async () => {
  await watch('exp-0001', 'Evening dhow from the town steps');
  await press('Sunset sail');
  await press('Sunset sail\n5 · Shela, Zandrel Town');
  await stops(() => expect(title()).toBe('Sunset dhow sail from Shela'));
  expect(reel().querySelector('.k9crew')!.textContent).toContain('Capt. Salim Bwana');
  const plan = 'Add Sunset dhow sail from Shela to my plan';
  const planned = (): string | null => $(`[aria-label="${plan}"]`).ariaPressed;
  // The same two presses are made twice: the first round puts the trip on the last day offered,
  // the second takes it off again.
  for (const after of ['true', 'false']) {
    await press(plan);
    await stops(() => expect($('#askDays button:last-child')).toBeTruthy());
    $('#askDays button:last-child').click();
    await stops(() => expect(planned()).toBe(after));
  }
  await press('Book · KES 2,500 per person');
  await stops(() => expect($('#sheet').textContent).toContain('Pick a date'));
  // Booking leads away from the reels, so they must be gone while the sheet with the dates stands.
  await stops(() => expect($('#v30R').classList.contains('on')).toBe(false));
  qzBack();
});

test('what is cooked on the street is booked from its reel, at its price and at no table', async () => {
  const dish = DB.items.find(({ name }) => name === 'Octopus in coconut')!;
  // Set before the reel opens, so that the reel is drawn for a dish of this kind.
  dish.k6 = 'food.street';
  await watch(dish.id, dish.name);
  const book = reel().querySelector<HTMLElement>('.k10r1 .gold')!;
  expect(book).toHaveTextContent('Book · KES 1,350');
  book.click();
  // A plain string would match any part of the heading. The anchored pattern demands the name of
  // the dish and nothing more, so a mention of a table would fail.
  await stops(() => expect($('#k42b h2')).toHaveTextContent(/^Octopus in coconut$/));
  qzBack();
});

test.each(['discover', 'ramani'])(
  'the listing of a reel that was opened over %s leads back to the reel',
  async tab => {
    // Goes back until there is nothing left to close, so that both cases start from the same place
    // whatever the test before left open.
    while (qzBack());
    if (tab === 'discover') await run(call('v30Discover'));
    await watch('exp-0002', 'Old town alley walk');
    $('.now .k9who').click();
    // The page of a listing belongs to the tab "ramani", also when the reels were opened over
    // Discover. The reels step aside for it, and the next step back runs the function that aside
    // returned, which builds them again at the same entry.
    await stops(() =>
      expect([S.tab, XS.mode, $('#v30R').classList.contains('on')]).toEqual(['ramani', 'place', false]),
    );
    qzBack();
    await stops(() => expect(title()).toBe('Old town alley walk'));
    qzBack();
    expect([S.tab, XS.mode]).toEqual([tab, 'home']);
  },
);

test('only what fits the price plays, and everything when nothing does', async () => {
  v36Reels();
  // Opens the panel with the prices, fills both ends and sends it. An empty string leaves that end
  // open.
  const between = async (from: string, to: string): Promise<void> => {
    await run(call('v36Pick', 9));
    type('#krPb [name=min]', from);
    type('#krPb [name=max]', to);
    await press('Show');
  };
  // The ends are given the wrong way round and one has a comma: "5,000" and "1000" must become min
  // 1000 and max 5000.
  await between('5,000', '1000');
  await stops(() => expect(V36.f).toMatchObject({ min: 1000, max: 5000 }));
  // Without this line an empty list would pass the next check, which only looks for entries that
  // do not fit.
  expect(V36.flat.length).toBeGreaterThan(5);
  // An entry without a price counts as 0 here, which is below 1000, so such entries must be left
  // out as well.
  expect(V36.flat.filter(({ price = 0 }) => price < 1000 || price > 5000)).toEqual([]);
  await between('99000000', '');
  await stops(() => expect($('#toast').textContent).toBe('Nothing matches — showing everything'));
  const shown = V36.flat.length;
  // More may have come since the first time.
  v36Reels();
  // The list built anew is as long as the one shown after the message, so the price that nothing
  // matched no longer narrows it.
  expect(V36.flat).toHaveLength(shown);
  qzBack();
  qzBack();
});

/** Taps a choice over the reels. */
async function choose(name: string): Promise<void> {
  // The bar is filled by a module that is imported only when the list is drawn. Throwing makes
  // waitFor look again, and the button it finds at last is what it returns.
  const button = await vi.waitFor(() => {
    const found = all('#krBar button').find(({ textContent }) => textContent === name);
    if (!found) throw new Error(`No choice "${name}"`);
    return found;
  });
  button.click();
}

test('from a card reels play by area and category, and more of them when there are none', async () => {
  const areas = (): string[] => [...new Set(V36.flat.map(entry => v336Geo(entry).area))];
  await run(call('k30Reels', { area: 'Shela', cat: '' }));
  await choose('Stays');
  // The check on the areas alone would hold for an empty list too; the exact list of categories
  // rules that out.
  await stops(() =>
    expect([
      areas().every(area => area.startsWith('Shela')),
      [...new Set(V36.flat.map(({ c }) => c))],
    ]).toEqual([true, ['stay']]),
  );
  await run(call('k30Reels', { area: 'Manda', cat: 'heritage of nobody' }));
  // No entry has this category, so it is dropped and the area stays.
  expect(V36.f).toMatchObject({ area: 'Manda', cat: '' });
  expect(areas().every(area => area.startsWith('Manda'))).toBe(true);
  qzBack();
  v36Reels();
  // Closing has ended the choice of an area: opened plainly, the reels come from more than three
  // areas again, and the bar offers nothing.
  expect([areas().length > 3, $('#krBar').textContent]).toEqual([true, '']);
  qzBack();
});

test('opened from Discover, they also show only whom one follows', async () => {
  await run(call('v31ReelsTab'));
  await choose('Following');
  await stops(() => expect($('#toast').textContent).toContain('Follow businesses'));
  // Takes a business whose listing has clips, so that following it leaves something to play.
  const { slug } = DB.items.find(({ clips }) => clips?.length)!.shop!;
  await run(call('v31Follow', slug));
  await stops(() => expect(SV.following).toEqual([slug]));
  await choose('Following');
  // An entry for a listing carries the id of the listing, so its business is looked up; for other
  // entries the id itself is compared with the slug.
  await stops(() =>
    expect(new Set(V36.flat.map(({ t, id }) => (t === 'item' ? v30Item(id)!.shop!.slug : id)))).toEqual(
      new Set([slug]),
    ),
  );
  await choose('For you');
  await stops(() => expect(V36.flat.length).toBeGreaterThan(30));
  qzBack();
});

test('a review is posted with its stars and taken back by its writer; the listing says the same', async () => {
  const shop = DB.items.find(({ name }) => name === 'Shop on the main lane')!;
  const had = { code: 'QZ1', status: 'completed', person: SV.user!.id, item: { id: shop.srvId } };
  await town.set({ orders: [had] });
  // Joins the rating on the review sheet with the stars that a card would show, so that one
  // comparison proves both were updated.
  const rated = (): string => `${$('#k6ra').textContent} ${stars(shop.rating, shop.nReviews)?.text}`;
  await run(call('v336Reviews', `item:${shop.srvId}`, shop.name));
  const list = (): string => $('#k6rl').textContent;
  await stops(() => expect(list()).toContain('No reviews yet'));
  await press('Post');
  await stops(() => expect($('#toast').textContent).toContain('Give it stars'));
  $('#k6rst [value="4"]').click();
  // The text has markup in it on purpose: it must come back as the characters that were typed, not
  // as bold type.
  type('#k6rst textarea', 'Smoke & <b>salt</b>');
  await press('Post');
  await stops(() => expect(list()).toContain('Smoke & <b>salt</b>'));
  await stops(() => expect(rated()).toBe('★ 4.0 · 1 rating ★ <b>4.0</b> (1)'));
  for (const text of ['Delete', 'Tap again to delete']) await press(text);
  // With no rating left the line on the sheet is empty and stars gives nothing, which the template
  // prints as "undefined" after the space.
  await stops(() => expect([list().includes('Smoke'), rated()]).toEqual([false, ' undefined']));
  qzBack();
});

test('a picture has one key wherever it lies', () => {
  expect(v336Hash('abc')).toBe('375futpyzbx7');
  // The host and the query play no part in the key: the full address and the bare path give the
  // same one.
  expect(v336Path('https://a.example/media/x.webp?w=3')).toBe(v336Path('/media/x.webp'));
});

test.each([
  ['sail-sunset', true],
  ['acc-0003', true],
  ['sail-manda', false],
])('%s is within walking distance: %s', (id, walk) => {
  expect(v336Geo({ t: 'item', id }).walk).toBe(walk);
});

// The order of the words counts: "Restaurant and bar" is a restaurant although "Rooftop bar" is a
// bar. Spaces around and between words are evened out, as " long  lets " shows.
test.each([
  ['stay', 'Boutique hotel', 'Hotel'],
  ['food', 'Rooftop bar', 'Bar'],
  ['food', 'Restaurant and bar', 'Restaurant'],
  ['experience', 'Snorkelling and sailing', 'Snorkelling'],
  ['service', 'Mason', 'Builders & fundis'],
  ['realestate', ' long  lets ', 'Long lets'],
])('%s "%s" is of the kind %s', (category, words, kind) => {
  expect(v36Kind(category, words)).toBe(kind);
});

// 20 px in 200 ms and 60 px in 600 ms are both 0.1 px a millisecond and turn nothing, while 40 px
// in 200 ms is twice as fast and does. 110 px in 600 ms is slower than that, but it is far enough,
// at almost a third of 360.
test.each([
  [20, 200, false],
  [40, 200, true],
  [60, 600, false],
  [110, 600, true],
])('a finger that goes %i px in %i ms turns the slide: %s', (by, ms, does) => {
  expect(turns(by, 360, ms)).toBe(does);
});

test('a link plays its reel', async () => {
  await run(call('playLinked', 'item', 'exp-0002'));
  await stops(() => expect(title()).toBe('Old town alley walk'));
  await run(call('v30RClose'));
});

test('reels leave the screen under them where it is, also one that was left before', async () => {
  startGestures();
  go('mimi');
  const view = $('#v-mimi');
  insert(view, 'append', html`<i style="display:block;height:3000px"></i>`);
  // 300 is where the view stands when it is left for another tab, 900 where it stands when the
  // reels open. Ending at 300 would mean that an old place was put back.
  view.scrollTop = 300;
  go('ramani');
  go('mimi');
  view.scrollTop = 900;
  await watch('exp-0002', 'Old town alley walk');
  qzBack();
  // Lets timers that are already due run first, since a late one could still move the view.
  await wait(0);
  expect([S.tab, view.scrollTop]).toEqual(['mimi', 900]);
});

test('a reel names the price of their days as soon as that is known', async () => {
  const walk = DB.items.find(({ name }) => name === 'Dawn photo walk')!;
  sayVisit({ from: townDay(8), to: townDay(10) });
  await watch(walk.id, walk.name);
  await stops(() => expect(reel().querySelector('.k10r1 .gold')).toHaveTextContent('KES 1,350'));
  // So does the filter.
  V36.f.min = 1350;
  // Building again applies the new lowest price, and the groups that come back are searched for
  // the walk.
  const plays = v36Build().some(({ l }) => l.some(({ id }) => id === walk.id));
  V36.f.min = 0;
  v36Build();
  // The price of the walk itself is below 1350, so it can only have passed the filter by the price
  // for the days of the visit.
  expect([walk.price < 1350, plays]).toEqual([true, true]);
  qzBack();
});

// The last one: with the signal back, everything is read anew.
test('without signal, the line that says so leaves the bar of the reels free', async () => {
  await watch('exp-0002', 'Old town alley walk');
  // An answer that was still on its way takes the line away.
  await stops(() => {
    k37Offline();
    const line = $('#k37off').getBoundingClientRect();
    // The button in the bar must begin at or below the lower edge of the line, so that the line
    // does not cover it.
    expect($('.rl-h > button').getBoundingClientRect().top).toBeGreaterThanOrEqual(line.bottom);
  });
  online();
  qzBack();
});
