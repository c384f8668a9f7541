/*
 * Drives the card over the map in a real page, against a town filled with a few listings: opening,
 * leafing, back, prices, opening hours and what may be booked. The tests share that town, the page
 * and K30, and run in order, so a changed record stays changed unless a test puts it back. After
 * each test the clock is restored and the card closed. Parts of the card load after it is drawn;
 * what is read straight after opening must be there at once, and what is wrapped in soon may
 * follow.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { drag } from '../../../test/fingers';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { PLACES0 } from '../../data/public-places';
import { installMap } from '../../map/install';
import { vb } from '../../map/view';
import { installMarket } from '../../market/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { qzBack } from '../../shell/back/back';
import { wanted } from '../../shell/back/history';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { v30Item } from '../catalogue/find';
import { PV, provNow } from '../catalogue/providers';
import { PL } from '../catalogue/public-places';
import { dropFeed } from '../feed/feed-state';
import { installPlaces } from '../install';
import { sayVisit } from '../visit';
import { V9_P } from './areas';
import { K30 } from './pop-card';
import { k31Go } from './pop-gallery';

/**
 * The real clock is kept apart because a test puts its own function on clock.now; that one calls
 * this, as calling clock.now from there would never end.
 */
const { now } = clock;
const MINUTE = 60_000;

/**
 * Taken once, so that the hours given to the town and the hours expected on the card come from the
 * same moment. The clocks run 180 minutes ahead of UTC: begun at 09:00 UTC, clocks(10) is 12:10.
 */
const begun = now();
/** The town's clocks so many minutes after the tests began. */
const clocks = (minutes: number): string =>
  new Date(begun + (180 + minutes) * MINUTE).toISOString().slice(11, 16);

/**
 * What a test passes is spread last and wins over the defaults. Its own field called more is
 * something else: a nested record that holds attrs and seasons.
 */
const listing = (id: number, more = {}) => ({
  id,
  business: 1,
  status: 'live',
  changed: 0,
  cat: 'stay',
  title: `House ${id}`,
  area: 'Shela',
  price: 9500,
  unit: 'night',
  book_type: 'instant',
  lat: -2.29,
  lng: 40.91,
  ...more,
});

const town = freshTown();

beforeAll(async () => {
  // Open since an hour ago and for ten minutes yet: open for tests on the real clock, closed for
  // the one that sets it eleven minutes ahead.
  const hours = `${clocks(-60)}-${clocks(10)}`;
  await town.set({
    businesses: [
      { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1], hours },
      { id: 2, slug: 'neighbour', name: 'Neighbour', status: 'live', owners: [] },
    ],
    items: [
      listing(1, { photos: ['/a.jpg', '/b.jpg', '/c.jpg'] }),
      listing(2),
      listing(3, { price: 0 }),
      listing(4, { more: { attrs: { rx: true } } }),
      listing(5, {
        business: 2,
        photos: ['/a.jpg'],
        amenities: ['Wi-Fi', 'Swimming pool', 'Breakfast included', 'halal', 'Roof', 'Desk'],
        more: {
          attrs: { duration: 60, bedrooms: 2, checkin: '14:00', pol_rules: ['No shoes'] },
          seasons: { high: { from: townDay(4), to: townDay(30), pct: 50 } },
        },
      }),
      listing(6, { business: 2, photos: ['/b.jpg'], more: { attrs: { checkin: '14:00' } } }),
      listing(7, { cat: 'food', halal: true }),
    ],
    said: [5, 5, 4].map((stars, id) => ({ id, k: 'item:1', person: 0, name: 'Ali', stars, body: '' })),
  });
  openWith(installServer, installMap, installPlaces, installMarket);
  await svInit();
  provNow();
  // The first test must not start before both businesses have arrived, since the cards name them
  // and read their hours.
  await soon(() => expect(PV.list).toHaveLength(2));
});

afterEach(() => {
  clock.now = now;
  run(call('k30PopClose'));
});

/** Screens are loaded when they are first opened. */
const soon = (check: () => void) => vi.waitFor(check, 10_000);

/**
 * Takes the way of a tap on the map. Several tests read the card in the next line, so it has to be
 * drawn before this returns.
 */
const open = (id: number): void => void run(call('k30FromMap', 'item', `srv-${id}`));
/**
 * Reads what stands under the pictures. Closing takes the id off the layer at once, so this gives
 * an empty string while the old card is still fading out.
 */
const card = (): string => document.querySelector<HTMLElement>('#k30pk .k30pb')?.innerText ?? '';

test('a tap gives the card, one more the full page, and two steps back the map as it was', async () => {
  // A copy of the numbers, to compare with the live view after the last step back.
  const before = [...vb];
  open(1);
  // The rating is the mean of the stars 5, 5 and 4: 14 / 3, shown as 4.7.
  for (const text of ['House 1', 'KES 9,500 · per night', '4.7', `Open now, till ${clocks(10)}`, 'Book'])
    expect(card()).toContain(text);
  const names = [...document.querySelectorAll('#k30pk [aria-label]')].map(({ ariaLabel }) => ariaLabel);
  expect(names).toEqual(expect.arrayContaining(['Like House 1', 'Book House 1']));
  await press('House 1');
  // The card stays until its page is prepared, so the sheet has to be waited for; by then the card
  // is gone and kept in K30.left.
  await soon(() => expect(document.querySelector('#sheet.on')?.textContent ?? '').toContain('Book now'));
  expect(card()).toBe('');
  qzBack();
  expect(card()).toContain('House 1');
  qzBack();
  expect([card(), qzBack(), ...vb]).toEqual(['', 0, ...before]);
});

test('back from a sheet that one of its buttons opened brings the card back', async () => {
  open(1);
  await press('Share');
  await soon(() => expect(document.querySelector('#sheet2.on')?.textContent ?? '').toContain('Copy link'));
  expect(card()).toBe('');
  qzBack();
  expect(card()).toContain('House 1');
});

test('back from another offer of the same people leads to that offer on their card', async () => {
  open(6);
  // The slide with the other offer is added after the card has opened. Houses 5 and 6 belong to
  // the same business, so there is one to show.
  await soon(() => expect(document.querySelector('#k30pk .k37s')).not.toBeNull());
  // Looked up anew at each call, because the card that comes back has a new gallery.
  const gallery = (): Element => document.querySelector('#k30pk .k31g')!;
  const last = gallery().children.length - 1;
  gallery().scrollTo({ left: last * gallery().clientWidth, behavior: 'instant' });
  gallery().lastElementChild!.querySelector<HTMLElement>('.btn')!.click();
  await soon(() => expect(card()).toBe(''));
  qzBack();
  expect(card()).toContain('House 6');
  // The slide stands there again a moment after the card, so leftAt has to outlast the first
  // drawing. Offset divided by width gives the index of the slide.
  await soon(() => expect(Math.round(gallery().scrollLeft / gallery().clientWidth)).toBe(last));
});

test('a link to one picture of a thing opens its card there', async () => {
  // Counted from 1, so 2 becomes the linked index 1. Opening sets it back to 0, and the next card
  // starts at its first picture.
  K30.picture = 2;
  open(1);
  await soon(() => expect(document.querySelectorAll('#k30pk .k31b .on')).toHaveLength(2));
});

test('pictures that come later turn nobody back to the one that a link has named', async () => {
  const item = v30Item('srv-1')!;
  const { photos } = item;
  K30.picture = 2;
  open(1);
  await soon(() => expect(document.querySelectorAll('#k30pk .k31b .on')).toHaveLength(2));
  // Going back by hand comes after the link has been followed. By then card.linked is deleted, so
  // a later redraw keeps the slide that shows, index 0, instead of jumping to 1.
  k31Go(-1);
  await soon(() => expect(document.querySelectorAll('#k30pk .k31b .on')).toHaveLength(1));
  // A new array instead of a push leaves the old one whole, to be put back at the end for the
  // tests that follow.
  item.photos = [...photos!, '/late.jpg'];
  dropFeed();
  expect(document.querySelector('#k30pk .k31g')!.scrollLeft).toBe(0);
  item.photos = photos;
});

test('a finger near the edge of a picture swipes it like anywhere, and a tap there leafs', async () => {
  open(1);
  const gallery = document.querySelector('#k30pk .k31g')!;
  const { right, top } = gallery.getBoundingClientRect();
  const [clientX, clientY] = [right - 20, top + 80];
  // Asks the page what really lies 20 pixels from the right edge: a button or layer placed over
  // the gallery there would catch the finger and fail the next check.
  const touched = document.elementFromPoint(clientX, clientY)!;
  expect(gallery.contains(touched)).toBe(true);
  touched.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
  await soon(() => expect(document.querySelectorAll('#k30pk .k31b .on')).toHaveLength(2));
});

test('the card of an area that opens before its photos gets them when they come', async () => {
  // The link names a picture that the card does not have yet. card.linked holds index 1 until the
  // pictures come, and the redraw then goes to it.
  K30.picture = 2;
  await run(call('k30V9Pop', 'manda'));
  expect(card()).toContain('The island across the channel');
  Object.assign(V9_P.manda!, { pics: ['/a.jpg', '/b.jpg'] });
  dropFeed();
  expect(document.querySelectorAll('#k30pk .k31s')).toHaveLength(2);
  // The link names the second.
  await soon(() => expect(document.querySelectorAll('#k30pk .k31b .on')).toHaveLength(2));
});

test('nobody is sent on foot to a house on the water', async () => {
  await run(call('k30V9Pop', 'floatbar'));
  expect(card()).toContain('Only boats go there');
  expect(card()).not.toContain('Walk me there');
});

test('a house that closes in ten minutes is closed eleven minutes later', () => {
  clock.now = () => now() + 11 * MINUTE;
  open(1);
  expect(card()).toContain('Closed now');
  expect(card()).not.toContain('Open now');
});

test('what was taken off while the phone knew it says so, and cannot be booked', async () => {
  const agent = await town.as('agent@zandrel.example');
  await agent.ask('POST', 'team/items/2/status', { status: 'hidden' });
  open(2);
  expect(card()).toContain('Book');
  // The card opens from what the phone knew, with its button. Once the listing is found to be
  // gone, popAgain replaces the whole text with the name and the notice, and the button goes with
  // it.
  await soon(() => expect(card()).toContain('This is not offered any more.'));
  expect(card()).not.toContain('Book');
});

test('a place on the map that is offered under its name opens what is offered, with its price', async () => {
  run(call('k30FromMap', 'her', 'Zandrel Museum'));
  expect(card()).toContain('KES 500');
});

test('a hospital can be called and walked to before anything else', async () => {
  PL.list = [{ ...PLACES0.find(({ kind }) => kind === 'Hospital')!, phone: '254700000303' }];
  run(call('k30FromMap', 'plc', 'qz-zandrel-hospital'));
  // The title button is left out of the search, so the first two found are the call and the walk:
  // for such places the help row stands before the other actions.
  const [first, second] = document.querySelectorAll<HTMLAnchorElement>(
    '#k30pk .k30pb :is(a, button:not(.k30pt))',
  );
  expect([first!.href, second!.innerText]).toEqual(['tel:+254700000303', 'Walk me there']);
});

test('without a price the card asks for one; pulled down far enough it goes', async () => {
  open(3);
  expect(card()).toContain('Ask for a price');
  // Pulled down by 50 pixels the card stays, by 180 it closes; the limit lies somewhere between.
  await drag([195, 300], [195, 350]);
  expect(card()).toContain('House 3');
  await drag([195, 300], [195, 480]);
  expect(card()).toBe('');
});

test('what needs a prescription is shown, but not sold', async () => {
  open(4);
  // The button may stand there at first: that a prescription is needed is in the attributes, which
  // are read after the card has opened.
  await soon(() => expect(card()).not.toContain('Book'));
  run(call('k30PopClose'));
  await run(call('openDetail', 'srv-4'));
  const seen = (): string => document.querySelector<HTMLElement>('#sheet.on')!.innerText;
  await soon(() => expect(seen()).toContain('Needs a prescription'));
  expect(seen()).not.toContain('Book now');
});

test('what to know is read once, then the button acts', async () => {
  open(5);
  await soon(() => expect(card()).toContain('No shoes'));
  const tiles = [...document.querySelectorAll<HTMLElement>('#k30pk .k31h li')].map(one =>
    one.innerText.trim(),
  );
  // Five tiles carry names and the sixth counts the rest. The pool comes before the Wi-Fi although
  // the record names it second, so the order is not that of the record.
  expect(tiles).toEqual(['Swimming pool', 'Wi-Fi', 'Breakfast included', 'Roof', '2 bedrooms', '+3\nmore']);
  // The first press must not book: a house rule waits to be ticked, and the card stays open. After
  // the tick the same button leads on to the sheet.
  await press('Book House 5');
  expect(card()).toContain('No shoes');
  document.querySelector<HTMLElement>('#k30pk [type="checkbox"]')!.click();
  await soon(() => expect(document.querySelector('#k30pk .k31w.read')).not.toBeNull());
  await press('Book House 5');
  await soon(() => expect(document.querySelector('#sheet.on')?.textContent ?? '').toContain('House 5'));
  qzBack();
  // Plain facts need nobody's word.
  open(6);
  await soon(() => expect(card()).toContain('Check-in from 14:00'));
  expect(document.querySelector('#k30pk [type="checkbox"]')).toBeNull();
});

test('that a dish is halal stands there before anything is read of it', () => {
  // Nothing is awaited here on purpose: the flag stands on the listing itself, so the first
  // drawing already has it.
  open(7);
  expect(card()).toContain('Halal');
});

test('past the last picture stands what else the same people offer', async () => {
  open(6);
  await soon(() => expect(document.querySelector('#k30pk .k37s')!.textContent).toContain('House 5'));
});

test('a swipe past the pictures opens the next card of the list, and one back leads to the list', async () => {
  const list = insert(
    $('v-ramani')!,
    'append',
    html`<section><h2>Stays ›</h2><div>${[3, 4].map(
      id =>
        html`<article data-card><button ${tap('k30Pop', 'item', `srv-${id}`)}>Card ${id}</button></article>`,
    )}</div></section>`,
  );
  const first = list.querySelector('button')!;
  const before = wanted();
  // The finger has to come down before the click: that is how the card learns which list it was
  // opened from, and so which neighbours follow.
  first.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch' }));
  first.click();
  await soon(() => expect(document.querySelector('#k30pk .k30pm')).not.toBeNull());
  // Scrolls to the end of the gallery first, as a swipe leads to the next card once no picture is
  // left; 9999 is cut to the widest scroll there is.
  const leaf = (): Promise<void> => {
    const gallery = document.querySelector('#k30pk .k31g')!;
    gallery.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch' }));
    gallery.scrollTo({ left: 9999, behavior: 'instant' });
    return drag([300, 300], [120, 300]);
  };
  // The whole swipe is repeated, not just the check, because the card answers fingers a moment
  // after it is drawn.
  await soon(async () => {
    await leaf();
    expect(card()).toContain('House 4');
  });
  await leaf();
  await soon(() => expect($('toast')!.textContent).toBe('That’s all in Stays'));
  // Below the pictures a finger needs not leaf through them first.
  const row = (): DOMRect => document.querySelector('#k30pk .acts')!.getBoundingClientRect();
  await drag([120, row().top + 4], [300, row().top + 4]);
  await soon(() => expect(card()).toContain('House 3'));
  // From House 3 to House 4 and back again counts as one step in the history, so a single back
  // leaves the cards for the list.
  expect(wanted()).toBe(before + 1);
  qzBack();
  expect(card()).toBe('');
  list.remove();
});

test('a double tap on the picture likes it once', async () => {
  open(1);
  const picture = document.querySelector('#k30pk .k31s')!;
  const { left, top, width } = picture.getBoundingClientRect();
  const twice = (): void => {
    for (const _ of [1, 2])
      picture.dispatchEvent(
        new MouseEvent('click', { bubbles: true, clientX: left + width / 2, clientY: top + 50 }),
      );
  };
  await soon(() => {
    twice();
    expect(card()).toContain('Liked');
  });
  // A second double tap must leave it liked, though the like button itself would take the like
  // away.
  twice();
  expect(card()).toContain('Liked');
});

test('the card stands there at once, and its sum follows the season of their days: one question for all houses', async () => {
  const sent = vi.spyOn(globalThis, 'fetch');
  sayVisit({ from: townDay(5), to: townDay(8) });
  open(1);
  // Three nights at 9,500 make 28,500, reckoned at once from the plain price.
  expect(card()).toContain('KES 28,500 for 3 nights');
  open(5);
  const prices = (): string[] => card().split('\n').slice(2, 4);
  expect(prices()).toEqual(['KES 28,500 for 3 nights', 'KES 9,500 per night']);
  // Their days fall into the season that adds 50 percent: 9,500 becomes 14,250 a night, and three
  // nights 42,750.
  await soon(() => expect(prices()).toEqual(['KES 42,750 for 3 nights', 'KES 14,250 per night']));
  open(6);
  const asked = sent.mock.calls.filter(([to]) =>
    String(to instanceof Request ? to.url : to).includes('/prices?'),
  );
  // Three cards have been opened for the same days, yet the prices were asked for once.
  expect(asked).toHaveLength(1);
  sent.mockRestore();
});
