/*
 * Checks that what owners answer in the wizard reaches guests and orders. The first test walks
 * through the kinds of the catalogue, fills in a listing of each kind that still asks something
 * new, sets it live and looks for the answers in the text that guests get. The others start from
 * `opened`, which gives a live listing of one kind and a function that orders it as a guest, and
 * then look at quotes, refusals, units and changes of kind.
 */
import { expect, test } from 'vitest';
import { attributeRows, firstFacts } from '../../src/market/product/details';
import type { Order } from '../../src/market/types';
import { k31Know } from '../../src/places/catalogue/good-to-know';
import type { ItemRecord } from '../../src/places/catalogue/item-record';
import { toldRows } from '../../src/places/catalogue/owner-answers';
import { k31Highs } from '../../src/places/pop/highlights';
import type { CatalogueItem, ServerItem } from '../../src/places/types';
import { townDay } from '../../src/shell/calendar/dates';
import { html } from '../../src/shell/markup';
import { draw } from '../../src/shell/page';
import { type KindSpec, kindSpec } from '../../src/wizard/kind-spec';
import type { ListingDraft, WizardCatalog, WizardField } from '../../src/wizard/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

type Asked = [key: string, question: WizardField];

/**
 * Answers are stored under these keys, so a policy `returns` is asked as `pol_returns`. The place
 * in this list matters as well: `answerTo` makes numbers and words out of it, so that two
 * questions of one listing don't share an answer by chance.
 */
const questionsOf = ({ fields, pol }: KindSpec): Asked[] => [
  ...fields.map((one): Asked => [one.k, one]),
  ...pol.map((one): Asked => [`pol_${one.k}`, one]),
  ['meet_point', { k: 'meet_point', l: 'Where to meet', t: 'area' }],
];

/** The code is for the owner's scanner, and halal waits for the team; the others change what can be done, which has a test of its own. */
const NOT_READ = ['sku', 'halal', 'ship', 'packed_kg', 'wrap', 'deposit', 'at_once'];

/** What is answered, and how that reads when it doesn't read the same. */
function answerTo([key, { t, o, l }]: Asked, n: number): [answer: unknown, reads: string] {
  // The full stop keeps `word1.` from being found inside `word12.`. Where there are options the
  // last one is taken, so a list of options must not be empty.
  const one = o ? o.at(-1)! : `word${n}.`;
  if (t === 'num') return [100 + n, String(100 + n)];
  // Lengths of time are stored in minutes: the question at place 3 gets 6180 and has to read as
  // `103 hours`.
  if (t === 'dur') return [60 * (100 + n), `${100 + n} hours`];
  if (t === 'date') return ['2999-03-14', key === 'expiry' ? 'March 2999' : '14 Mar'];
  // A yes has no value to look for, so the last seven letters of the label stand for it, which
  // also fits where the page begins the sentence in another way. Two questions are told in words
  // of their own.
  if (t === 'bool') return [true, { wind: 'wind and the tide', comes: 'Comes to you' }[key] ?? l.slice(-7)];
  return [t === 'multi' ? [one] : one, one];
}

/** All that the pages of a listing tell. */
function pageOf(item: ItemRecord & CatalogueItem): string {
  const page = document.createElement('div');
  // Products show their attributes, other listings the rows that the server has told. Both get the
  // good-to-know lines and highlights below, because a question without `says`, such as the wind
  // of a boat, never gets into the told rows.
  const rows = item.cat === 'shop' ? [attributeRows(item), firstFacts(item, item)] : toldRows(item.told);
  draw(page, html`${rows}${k31Know(item).join('; ')}; ${k31Highs(item, item).join('; ')}`);
  return page.textContent!;
}

test('guests read the answer to each question of the wizard', async () => {
  const { ask, signIn } = freshTown();
  const headers = await signIn('captain@zandrel.example');
  const { businesses } = (await ask<Pick<Town, 'businesses'>>('GET test/town?businesses')).body;
  const paper = { id: 1, kind: 'good_conduct', number: '', note: '', status: 'ok', expires: '2999-01-01' };
  await ask('POST test/town', { businesses: businesses.map(one => ({ ...one, papers: [paper] })) });
  const catalog = (await ask<WizardCatalog>('GET api/catalog')).body;
  // Section, key and label together tell questions apart. One that many kinds share is tried once,
  // but `jetty` is tried twice among the boats, since the taxi words it differently from the
  // sunset sail.
  const seen = new Set<string>();
  const unread: string[] = [];
  for (const { key, types } of catalog.sections)
    for (const type of types) {
      const kind = `${key}.${type.key}`;
      const asked = questionsOf(kindSpec(catalog, kind)!);
      const isNew = asked.filter(([name, { l }]) => !seen.has(`${key} ${name} ${l}`));
      for (const [name, { l }] of isNew) seen.add(`${key} ${name} ${l}`);
      if (!isNew.length) continue;
      const answers = asked.map((one, n) => [one[0], ...answerTo(one, n)] as const);
      const title = `A ${kind}`;
      const { id } = (await ask<ListingDraft>('POST api/wiz/items', { kind }, headers)).body;
      const attrs = Object.fromEntries(answers.map(([name, answer]) => [name, answer]));
      await ask(`PATCH api/wiz/items/${id}`, { title, attrs }, headers);
      // This route is given no id, only the title, so the title has to be saved before.
      await ask('POST test/item', { title, status: 'live' });
      // Asked without the owner's headers, so this is what somebody sees who is not signed in.
      const page = pageOf((await ask<ItemRecord & CatalogueItem>(`GET api/items/${id}`)).body);
      for (const [name, , reads] of answers)
        if (!NOT_READ.includes(name) && !page.includes(reads)) unread.push(`${kind} ${name}: ${reads}`);
    }
  // Gathered over all kinds, so that one run names each unread answer with its kind and the words
  // that were expected.
  expect(unread).toEqual([]);
});

/** A listing that an owner has just filled in, live. */
async function opened(kind: string, draft: object) {
  const { ask, signIn } = freshTown();
  const headers = await signIn('captain@zandrel.example');
  const { id } = (await ask<ListingDraft>('POST api/wiz/items', { kind }, headers)).body;
  const title = `A ${kind}`;
  // The sums in the tests rest on the price of 1000. A draft may replace it, but not the title, by
  // which the next step finds the listing.
  await ask(`PATCH api/wiz/items/${id}`, { title, price: 1000, ...draft }, headers);
  await ask('POST test/item', { title, status: 'live' });
  const guest = await signIn('guest@zandrel.example');
  const order = async (wish: object) =>
    (
      await ask<{ order?: Order }>(
        'POST api/orders',
        { item_id: id, qty: 1, phone: '0712345678', ...wish },
        guest,
      )
    ).body;
  return { id, ask, headers, order };
}

test('a new shop sends, wraps and makes to order as it says', async () => {
  const attrs = { ship: ['Shipped in Kenya'], packed_kg: 2, wrap: 150, deposit: 30, made: 'Zandrel' };
  const { id, ask, order } = await opened('shop.basket', { attrs });
  const { body } = await ask(`GET api/items/${id}`);
  expect(body).toMatchObject({ ships: true, made_to_order: true, zandrel: true, gift_wrap_kes: 150 });
  expect((await ask(`GET api/shop/quote?item_id=${id}&qty=1&zone=1`)).body).toMatchObject({ kg: 2 });
  expect((await ask(`GET api/shop/quote?item_id=${id}&qty=1&zone=3`)).status).toBe(409);
  // The price of 1000 and 150 for the wrapping.
  expect(await order({ gift: 1 })).toMatchObject({ order: { amount: 1150 } });
  // What is made to order asks for the deposit first: 30 percent of 1000.
  expect(await order({ custom: 'Blue' })).toMatchObject({ order: { amount: 300 } });
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela' };
  expect((await ask('POST api/shop/quote', { items: [id], drop })).body).toMatchObject({
    fee: null,
    note: 'A shop.basket is only handed over in its shop',
  });
});

const noonIn = (days: number) => ({ date_for: townDay(days), food_slot: `${townDay(days)} 12:00` });

// The columns are the name, the kind, the owner's answers, a wish that is refused and one that is
// taken. Limits count as allowed: a group of 3 may book 3 but not 4. Notice is in minutes, so 4 *
// 1440 is four days, for which two days ahead are too few and five enough.
test.each([
  [
    'an event on another day',
    'todo.event',
    { day: townDay(40) },
    { date_for: townDay(9) },
    { date_for: townDay(40) },
  ],
  ['more than a group', 'todo.walk', { group: 3 }, { qty: 4 }, { qty: 3 }],
  ['a meal too late', 'food.home', { ahead: 4 * 1440 }, noonIn(2), noonIn(5)],
])('nobody books %s', async (_, kind, attrs, wrong, right) => {
  const { order } = await opened(kind, { attrs });
  const wish = { date_for: townDay(5) };
  expect(await order({ ...wish, ...wrong })).toHaveProperty('error');
  expect(await order({ ...wish, ...right })).toHaveProperty('order');
});

test.each([
  ['food.home', 'per plate'],
  ['boats.cargo', 'per trip'],
  ['boats.sunset', 'per person'],
])('%s begins with a price %s', async (kind, unit) => {
  const { id, ask, headers } = await opened(kind, {});
  expect((await ask(`GET api/wiz/items/${id}`, undefined, headers)).body).toMatchObject({ unit });
});

// The steps build on each other. `per hour` survives the change to a guide but not to a room, and
// the boat then begins with `per boat`, although it can be hired by the hour, because the earlier
// unit is not remembered.
test('another kind keeps how it is booked and priced, where it has that too', async () => {
  const draft = { unit: 'per hour', book_type: 'request', attrs: { group: 3 } };
  const { id, ask, headers } = await opened('todo.walk', draft);
  const as = async (kind: string) => (await ask(`PATCH api/wiz/items/${id}`, { kind }, headers)).body;
  expect(await as('services.guide')).toMatchObject({ unit: 'per hour', book_type: 'request' });
  expect((await ask<ServerItem>(`GET api/items/${id}`)).body.max_people).toBeUndefined();
  expect(await as('stay.room')).toMatchObject({ unit: 'per night', book_type: 'request' });
  expect(await as('boats.hire')).toMatchObject({ unit: 'per boat' });
  expect(await as('property.sale_land')).toMatchObject({ unit: '', book_type: 'request' });
});
