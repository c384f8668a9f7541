/*
 * Runs the feed over small made-up towns and checks which entries come out, under which title,
 * price, category and line. A test fills `DB.items` through `town()`, and `PV.list` where it needs
 * businesses, then reads the result with `feedNow()`, often through `titles()`. The search, the
 * filter, the words and the businesses are state shared by the whole module and are reset before
 * each test. The list of listings is not, so a test that reads the feed calls `town()` first.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Order } from '../../market/types';
import { clock } from '../../shell/clock';
import { loadWhole } from '../../shell/hooks';
import { setWords } from '../../shell/text/words';
import { entryLine, entryTitle } from '../card/entry-card';
import { DB } from '../catalogue/db';
import { mergeServerItems } from '../catalogue/merge';
import { PV } from '../catalogue/providers';
import { v39Is } from '../categories/belongs';
import { k23Boats4 } from '../categories/sail-offers';
import { v43Sub } from '../categories/sub-groups';
import { installFeed } from '../install';
import { keepOrders } from '../orders/my-orders';
import { V30 } from '../state';
import type { Provider, ServerItem } from '../types';
import { sayParty } from '../visit';
import { feedNow, feedStands } from './feed';
import { dropFeed } from './feed-state';
import { type Filter, QZF, qzfLabel, qzfUntil } from './filter';
import { foldList } from './folding';
import { featureTags } from './tags';

installFeed();
await loadWhole(() => import('./feed'));

const business = (slug: string): Provider => ({ id: 1, slug, name: slug, status: 'live', category: 'stay' });

/**
 * Counts on through all tests, so no two listings share an id and `house.id` can serve as the
 * `parent_id` of a room.
 */
let id = 0;
/**
 * Without `by` the business is named after the title, so listings of different titles belong to
 * different businesses. Give the same `by` to put several under one.
 */
const listing = (title: string, more: Partial<ServerItem> & { by?: string } = {}): ServerItem => {
  const { by = `by-${title}`, ...rest } = more;
  return {
    id: ++id,
    title,
    cat: 'transport',
    area: 'Shela',
    price: 1000,
    book_type: 'instant',
    photos: ['/a.webp'],
    provider: { id: 1, slug: by, name: by, whatsapp: '' },
    ...rest,
  };
};

function town(...items: ServerItem[]): void {
  DB.items = [];
  mergeServerItems(items);
}

/**
 * The plain sort puts capitals before small letters, so expected lists need that order too: "Coral
 * House" before "empty".
 */
const titles = (): string[] =>
  feedNow()
    .filter(({ t }) => t !== 'place')
    .map(({ title }) => title)
    .sort();

beforeEach(() => {
  setWords();
  Object.assign(V30, { tag: 'all', q: '' });
  PV.list = [];
  QZF.now = null;
});

test('built a piece at a time the feed is the same, also when listings come meanwhile', async () => {
  town(listing('Sunset Dhow Cruise'), listing('Sunset Dhow Cruise', { by: 'another' }));
  const stands = feedStands();
  // The merge comes while `feedStands()` is not yet awaited, so the new listings arrive in the
  // middle of the building.
  mergeServerItems([listing('Jahazi ride'), listing('Upepo Guest House', { cat: 'stay' })], () => false);
  await stands;
  const { feed } = V30;
  // `V30.feed` is kept aside and then emptied, so that `feedNow()` has to build anew and is not
  // compared with the very same feed.
  dropFeed();
  expect(feed).toEqual(feedNow());
  expect(titles()).toContain('Jahazi ride');
});

test.each([
  ['Sunset Dhow Cruise', 'transport', 'exp', 'sunset'],
  ['Sunset boat transfer', 'transport', 'boats', 'taxi'],
  ['Snorkel and sandbank trip', 'experience', 'exp', 'snork'],
  ['Jahazi ride', 'transport', 'exp', 'sail'],
  ['Jahazi ride', 'experience', 'exp', 'more'],
  ['Sea view room', 'stay', 'stay', 'beach'],
  ['Zandrel House: roof room', 'stay', 'stay', 'hotel'],
  ['Upepo Guest House', 'stay', 'stay', 'hotel'],
  ['House in the village', 'stay', 'stay', 'house'],
  ['Fort tour with lunch', 'food', 'exp', 'food'],
])('"%s", sent as %s, stands under %s, %s', (title, cat, category, group) => {
  town(listing(title, { cat }));
  const entry = feedNow().find(({ t }) => t === 'item')!;
  // Collects every one of the six categories that claims the entry, so a row also fails when a
  // second one does.
  const here = ['boats', 'stay', 'shop', 'exp', 'her', 'svc'].filter(key => v39Is(entry, key));
  expect(here).toEqual([category]);
  expect(v43Sub(entry, category)).toBe(group);
});

// Two flags may lead to one tag, which then stands once: "pool" and "private_pool" give a single
// "pool". One flag may also give two: "u:honeymoon" brings "suite" as well.
test.each([
  [
    ['u:presidential_suite', 'private_pool'],
    ['stay', 'suite', 'pool'],
  ],
  [
    ['u:honeymoon', 'u:family', 'pool', 'private_pool'],
    ['stay', 'suite', 'honeymoon', 'family', 'pool'],
  ],
])('what the team knows of a stay, %j, becomes tags', (ftags, tags) => {
  expect(featureTags(['stay'], { ...DB.items[0]!, ftags })).toEqual(tags);
});

// Both are sent as transport, the default of `listing()`. "Slow afternoon" becomes an experience
// by its `exp` alone, while "Sunset sail" stays transport in spite of its title.
test('what the server says of a trip wins over its words, also when it says that it is none', () => {
  town(listing('Sunset sail', { exp: '' }), listing('Slow afternoon', { exp: 'sunset' }));
  expect(DB.items.map(({ cat }) => cat)).toEqual(['transport', 'experience']);
});

test('boats that sell one trip in one area stand as one entry, from the lowest price', () => {
  town(
    listing('Evening under sail', { exp: 'sunset', price: 3000 }),
    listing('Sunset for two', { exp: 'sunset', price: 2000, area: 'Shela village' }),
    listing('Manda sunset', { exp: 'sunset', area: 'Manda' }),
  );
  // "Shela village" counts as Shela, so two boats share a key and take the title of the trip.
  // Manda has one boat, and a group of one keeps its own title.
  expect(titles()).toEqual(['Manda sunset', 'Sunset sail']);
  // `expN` is set just on the entry that stands for a group, here with the lower of 3000 and 2000.
  const group = feedNow().find(({ expN }) => expN);
  expect(group).toMatchObject({
    expN: 2,
    expKey: 'sunset',
    expArea: 'Shela',
    price: 2000,
  });
  expect(entryLine(group!)).toBe('2 boats · Shela');
});

test('a card speaks the language of the app; names stay as they are', () => {
  town(listing('One', { exp: 'sunset' }), listing('Two', { exp: 'sunset' }));
  // Name and kind are the same word on purpose: the title must stay "Restaurant" while the line
  // below turns it into "Mkahawa".
  PV.list = [{ ...business('Restaurant'), kind: 'Restaurant', area: 'Shela' }];
  setWords({ 'Sunset sail': 'Safari ya machweo', '{1} [boat|boats]': 'boti {1}', Restaurant: 'Mkahawa' });
  const cards = feedNow()
    .filter(({ t }) => t !== 'place')
    .map(entry => `${entryTitle(entry)}: ${entryLine(entry)}`);
  expect(cards.sort()).toEqual(['Restaurant: Mkahawa · Shela', 'Safari ya machweo: boti 2 · Shela']);
});

test('a business stands in the feed only as long as none of its listings does; rooms come when looked for', () => {
  PV.list = [business('coral'), business('empty')];
  const house = listing('Coral House', { by: 'coral', cat: 'stay' });
  town(house, listing('Roof Room', { by: 'coral', cat: 'stay', parent_id: house.id }));
  expect(titles()).toEqual(['Coral House', 'empty']);
  // The search must be longer than two letters before rooms show. It is set directly on `V30`, so
  // the feed built by the check above has to be dropped by hand.
  V30.q = 'roof';
  dropFeed();
  expect(titles()).toContain('Roof Room');
});

test('in a list the listings of a business are one card with their number and lowest price', () => {
  town(
    listing('Blue room', { by: 'coral', cat: 'stay', price: 9000 }),
    listing('Red room', { by: 'coral', cat: 'stay', price: 7000, guests: 2 }),
    listing('Villa', { cat: 'stay' }),
  );
  // A function, not a value, because the cards are folded again after the party and the filter
  // change.
  const cards = () => foldList(feedNow().filter(({ t }) => t === 'item'));
  const told = (): string | undefined => cards().find(({ biz }) => biz)?.sub;
  expect(
    cards()
      .map(({ title }) => title)
      .sort(),
  ).toEqual(['Villa', 'coral']);
  expect(told()).toBe('2 rooms · from KES 7,000');
  sayParty({ adults: 2, kids: 1 });
  // Three people do not fit the red room for two, so its 7,000 no longer counts as the lowest
  // price, though the number of rooms stays 2.
  expect(told()).toBe('2 rooms · from KES 9,000');
  // Only the one that is too small costs so little.
  QZF.now = { max: 8000 };
  // The blue room at 9,000 is over the limit, which leaves one listing of "coral", and that one
  // stands under its own title.
  expect(cards().map(({ title }) => title)).toContain('Red room');
  QZF.now = null;
  localStorage.removeItem('qz-party');
});

// A price of 0 does not pass "up to 5,000", and a listing without a rating does not pass a lowest
// rating. In the last row `until` is long past, so the filter has no label and leaves everything
// in.
test.each<[Partial<Filter>, string, string[]]>([
  [{}, '', ['Free walk', 'Langoni house', 'Shela house']],
  [{ area: 'Zandrel Town' }, 'Zandrel Town', ['Langoni house']],
  [{ max: 5000 }, 'up to KES 5,000', ['Langoni house']],
  [{ min: 5001, cat: 'stay' }, 'Stays · from KES 5,001', ['Shela house']],
  [{ rate: 4.5 }, '★ 4.5+', ['Shela house']],
  [{ rate: 4.5, until: 1 }, '', ['Free walk', 'Langoni house', 'Shela house']],
])('the filter %j reads "%s" and leaves %j', (filter, label, left) => {
  QZF.now = filter;
  town(
    listing('Langoni house', { cat: 'stay', area: 'Langoni', price: 4000 }),
    listing('Shela house', { cat: 'stay', price: 9000, rating: 4.8 }),
    listing('Free walk', { cat: 'experience', price: 0 }),
  );
  expect(qzfLabel()).toBe(label);
  expect(titles()).toEqual(left);
});

test('a box of food for a sunset sail is no boat that offers one', () => {
  town(listing('Sunset sail with Omar'), listing('Sunset sail box', { cat: 'food' }));
  expect(k23Boats4('sunset').map(({ title }) => title)).toEqual(['Sunset sail with Omar']);
});

// With no orders the filter lasts seven days, from the 24th to the 31st. A stay from the 25th with
// a `qty` of 3 ends it on the 28th, and the cancelled order of the 30th does not move it.
test('a filter for the whole stay ends with the last day that was ordered and not called off', () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(Date.parse('2026-12-24T09:00Z'));
  const order = (day: string, more: Partial<Order> = {}): Order => ({
    code: `QZ${day}`,
    status: 'paid',
    item: { id: 1, title: 'Room' },
    qty: 3,
    amount: 1,
    date_for: day,
    ...more,
  });
  const until = (): string => new Date(qzfUntil('stay')).toISOString().slice(0, 10);
  expect(until()).toBe('2026-12-31');
  keepOrders([order('2026-12-25', { cat: 'stay' }), order('2026-12-30', { status: 'cancelled' })]);
  expect(until()).toBe('2026-12-28');
  // Orders and the mocked clock are not reset by `beforeEach`, so they are put back here for the
  // tests that follow.
  keepOrders([]);
  now.mockRestore();
});

test('a filter for today ends with the town’s day, wherever the phone is', () => {
  // In Europe it is still the day before.
  const now = vi.spyOn(clock, 'now').mockReturnValue(Date.parse('2026-12-24T22:30Z'));
  // The town is three hours ahead of UTC: 22:30 on the 24th is already 01:30 on the 25th there,
  // and 20:59 UTC is 23:59 of that day.
  expect(new Date(qzfUntil('today')).toISOString()).toBe('2026-12-25T20:59:00.000Z');
  now.mockRestore();
});
