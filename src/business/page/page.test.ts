/*
 * Drives the page of a business from outside: operations are run by name, buttons are pressed, and
 * the text or the open view is checked. Most tests sign in to a fresh town first, then open a page
 * with v31Biz and wait for its text, since answers arrive and are drawn later. The town can also
 * hold back or drop answers, which tests what the page does when they come late or not at all.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installDiscover } from '../../discover/install';
import { installExplore } from '../../explore/install';
import { installMe } from '../../me/install';
import { DB } from '../../places/catalogue/db';
import { readProviders } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import { V30 } from '../../places/state';
import { sayVisit } from '../../places/visit';
import { enter } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { townDay } from '../../shell/calendar/dates';
import { around } from '../../shell/hooks';
import { type Action, addOperations, call, ready, run } from '../../shell/operations-table';
import { isOpen } from '../../shell/sheets/sheets';
import { money0 } from '../../shell/text/money';
import { shownView } from '../../shell/views/views';
import { installBusiness } from '../install';

openWith(installServer, installPlaces, installExplore, installDiscover, installMe, installBusiness);

/**
 * The token has to be in SV before svInit runs, so that the start already knows the account. The
 * town is handed back for tests that disturb its answers or sign in somebody else.
 */
async function as(name: string) {
  const town = freshTown();
  SV.token = (await town.as(`${name}@zandrel.example`)).token;
  await svInit();
  return town;
}

/**
 * innerText follows the layout, so a number and the word under it come out with a line break
 * between them; the follower test relies on that.
 */
const page = (): string => document.querySelector<HTMLElement>('#v-biz')!.innerText;
/**
 * Polls for up to ten seconds, because the page gathers answers for a moment before it draws them.
 */
const reads = (text: string) => vi.waitFor(() => expect(page(), text).toContain(text), 10_000);

// The first answer is held back while the second page opens. It must then be dropped, because
// SHOWN.slug no longer matches the slug it was asked for.
test('a late answer for one business is never drawn over the next one', async () => {
  const town = await as('guest');
  await town.late(
    'biz/salim-and-brothers',
    () => run(call('v31Biz', 'salim-and-brothers')),
    async () => {
      await run(call('v31Biz', 'kahawa-na-keki'));
      await reads('Kahawa na Keki');
    },
  );
  expect(page()).not.toContain('Salim');
});

test('without signal the page stands with what the phone knows; one that nobody knows says so', async () => {
  const town = await as('guest');
  await run(call('v31Biz', 'salim-and-brothers'));
  await reads('Dhow captains');
  await town.fail({ drop: 'before' });
  await run(call('v31Biz', 'kahawa-na-keki'));
  await reads('Café');
  await town.mend();
  await run(call('v31Biz', 'nobody-here'));
  await reads('This business is not here any more');
  // The catalogue comes after it.
  await run(call('bizDraw'));
  // Drawing again without a shop must repeat the kept reason, not fall back to the skeleton of a
  // page that is still loading.
  expect(page()).toContain('This business is not here any more');
});

test('a house says what its rooms cost in the nights that are known, and "Book" takes any of them', async () => {
  await as('guest');
  const v42Book = vi.fn();
  addOperations({ market: ready({ v42Book }) });
  // The days must be known before the page opens: that is when the prices of the rooms are asked
  // for, and 9 to 12 makes the 3 nights below.
  sayVisit({ from: townDay(9), to: townDay(12) });
  await run(call('v31Biz', 'fort-lane-house'));
  await reads('Price for 3 nights');
  // "Book" takes the first item that passes isRoom, while this takes the first stay, so the first
  // stay of this house must be one that can be booked.
  const room = DB.items.find(({ shop, cat }) => shop?.slug === 'fort-lane-house' && cat === 'stay')!;
  expect(page()).toContain(money0(3 * room.price));
  await press('Book');
  expect(v42Book).toHaveBeenCalledWith(room.id, '', '', true);
});

test('a product without a picture of its own opens its page from the page of its shop', async () => {
  await as('guest');
  const xPlace = vi.fn();
  addOperations({ places: ready({ xPlace }) });
  await run(call('v31Biz', 'salim-and-brothers'));
  await reads('Dhow captains');
  const bag = DB.items.find(({ name }) => name === 'Bag cut from an old sail')!;
  // Changes the catalogue entry itself after the page was drawn. The tap still finds it, because
  // the cell carries only a position and no group is chosen that could shift it.
  Object.assign(bag, { photos: [], img: '', clips: [] });
  V30.feed = null;
  document.querySelector<HTMLElement>(`#v-biz [aria-label="${bag.name}"]`)!.click();
  await vi.waitFor(() => expect(xPlace).toHaveBeenCalledWith('item', bag.id));
});

// Restaurant items are left out of what can be booked. With nothing else to book, the button for a
// runner takes the place of "Book".
test('where a runner fetches what is cooked, the page offers that in place of a booking', async () => {
  await as('guest');
  await run(call('v31Biz', 'makaa-grill'));
  await reads('Send a runner');
});

test('a business with a story still begins with its first line', async () => {
  const town = await as('guest');
  const captain = await town.as('captain@zandrel.example');
  await captain.ask('PATCH', 'provider/profile', { tagline: 'Sunset sails', bio: 'Four dhows in Shela' });
  await run(call('v31Biz', 'salim-and-brothers'));
  // The tagline is shown only where it differs from the bio, and above it. The s flag lets the dot
  // match the line breaks between them.
  await vi.waitFor(() => expect(page()).toMatch(/Sunset sails.*Four dhows in Shela/s));
});

test('"More details" on the card of a business leads to its own page', async () => {
  await as('guest');
  await readProviders();
  await run(call('k30Pop', 'shop', 'mama-fatuma-s-rooms'));
  await press('More details');
  await reads('Six rooms around a well');
});

test('only its owner and the team read how whole the page is', async () => {
  await as('captain');
  await run(call('v31Biz', 'salim-and-brothers'));
  await reads('of 9');
  await run(call('v31Biz', 'kahawa-na-keki'));
  await reads('Café');
  // The score is asked for and drawn only for the team or the owner. The captain owns the first
  // business but not this one, so nothing may carry over from the page before.
  expect(page()).not.toContain('of 9');
  await press('Follow');
  await reads('Following');
});

test('whoever signs in to follow follows afterwards, once, and the page counts them', async () => {
  const town = freshTown();
  await svInit();
  await run(call('v31Biz', 'jiko-la-majirani'));
  await reads('0\nfollowers');
  await press('Follow');
  await vi.waitFor(() => expect(SV.after).not.toBeNull(), 10_000);
  // Kept aside because it is run twice: the second run must neither take the follow back nor add
  // the slug again.
  const waiting = SV.after!;
  await enter(await town.as('guest@zandrel.example'));
  await run(waiting);
  await reads('1\nfollower');
  await run(waiting);
  expect(SV.following).toEqual(['jiko-la-majirani']);
});

// Each row names a way to open something and the selector that matches only while it is open.
test.each<[from: string, Action, there: string]>([
  ['the card of the map', call('k30Pop', 'shop', 'kahawa-na-keki'), '#k30pk'],
  ['a reel', call('v31ReelsTab'), '#v30R.on'],
  ['the search', call('xSearchOpen', 'kahawa'), '#xsrch.on'],
  ['a sheet', call('openShop', 'kahawa-na-keki'), '#sheet.on #shopSheet'],
])(
  'back from a business leads to %s, also past another business',
  async (_, opens, there) => {
    await as('guest');
    await readProviders();
    await run(call('go', 'ramani'));
    await run(opens);
    const stands = () => vi.waitFor(() => expect(document.querySelector(there)).not.toBeNull(), 10_000);
    await stands();
    await run(call('v31Biz', 'kahawa-na-keki'));
    await run(call('v31Biz', 'salim-and-brothers'));
    // The place must be gone while a business stands over it; otherwise finding it after the
    // second step back would prove nothing.
    expect(document.querySelector(there)).toBeNull();
    qzBack();
    await reads('Kahawa na Keki');
    qzBack();
    await stands();
    // Goes back until no step is left, so that the next row starts without any from this one.
    while (qzBack());
  },
  300_000,
);

test('back from the map leads to the business that was looked for there, then to where its page was opened', async () => {
  await as('guest');
  await readProviders();
  await run(call('v30Discover'));
  await run(call('v31Biz', 'salim-and-brothers'));
  await press('On the map');
  await vi.waitFor(() => expect(shownView()!.id).toBe('v-ramani'), 10_000);
  // The map may take more than one step to leave, so this goes back until the view changes. Only
  // what comes after the map matters here.
  while (shownView()!.id === 'v-ramani') qzBack();
  expect(shownView()!.id).toBe('v-biz');
  qzBack();
  expect(shownView()!.id).toBe('v-discover');
});

test('the team puts the films of a business in order; at either end a film stays, with its sheet', async () => {
  await as('admin');
  const films = ['First', 'Second'].map(caption => ({ url: '/uploads/a.webm', poster: '', caption }));
  // Answers this one path with two films of its own and passes every other request on.
  around('api', 'films', (next, method, path, ...more) =>
    path === 'admin/biz/upepo'
      ? Promise.resolve({ level: 'content', name: 'Upepo', gallery: [], socials: {}, videos: films })
      : next(method, path, ...more),
  );
  await run(call('v34BizEdit', 'upepo'));
  await vi.waitFor(() => expect(document.querySelectorAll('#beMed [aria-label^="Edit"]')).toHaveLength(2));
  const caption = async (at: number): Promise<string> => {
    await run(call('v36Vid', at));
    return document.querySelector<HTMLInputElement>('#bizVid [name="caption"]')!.value;
  };
  expect(await caption(0)).toBe('First');
  await press('Move earlier');
  // The first film cannot go further forward, so nothing moves and its sheet stays open for the
  // next press.
  expect(isOpen('sheet2')).toBe(true);
  await press('Move later');
  // The order in the list matters: isOpen has to be read before caption, which opens the sheet of
  // a film again.
  expect([isOpen('sheet2'), await caption(0), await caption(1)]).toEqual([false, 'Second', 'First']);
});
