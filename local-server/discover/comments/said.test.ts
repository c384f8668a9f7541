/*
 * Checks likes, ratings, reviews and replies through the routes, each test in a fresh town. Where
 * a rating depends on having been a guest, the test writes the orders straight into the store,
 * since who ordered what and for which day decides who may rate. Those tests first read the
 * signed-in person's id, because the orders point to it. Listings and businesses share one form of
 * key, a kind and an id or slug, such as `item:` or `vendor:`.
 */
import { expect, test } from 'vitest';
import type { Review, Said } from '../../../src/discover/types';
import type { Order } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { SocialCounts } from '../../../src/places/card/social';
import type { Provider, ServerItem } from '../../../src/places/types';
import type { Me } from '../../../src/server/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('listings and businesses are rated as their reviews say, and there is something to read', async () => {
  const { ask } = freshTown();
  const items = (await ask<ServerItem[]>('GET api/items')).body.map(item => ({
    ...item,
    k: `item:${item.id}`,
  }));
  const shops = (await ask<Provider[]>('GET api/providers')).body.map(one => ({
    ...one,
    k: `vendor:${one.slug}`,
  }));
  const rated = [...items, ...shops].filter(({ rating }) => rating);
  // Without this the loop below could pass by having next to nothing to check.
  expect(rated.length).toBeGreaterThan(100);
  // Every fifth is enough of a sample and saves a request for each of the others.
  for (const { k, rating, reviews } of rated.filter((_, at) => at % 5 === 0)) {
    const said = (await ask<Said>(`GET api/said?k=${k}`)).body;
    // The key stands on both sides only so that a failure names the listing or business.
    expect([k, said.stars, said.rated]).toEqual([k, rating, reviews]);
    // At least three reviews have words, or all of them where there are fewer: with 2 reviews both
    // need a text.
    expect(said.reviews.filter(({ body }) => body).length).toBeGreaterThanOrEqual(Math.min(3, reviews!));
  }
});

test('whoever likes a thing is one more', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  const [{ id }] = (await ask<ServerItem[]>('GET api/items')).body as [ServerItem];
  const k = `item:${id}`;
  const { likes } = (await ask<Record<string, SocialCounts>>(`GET api/social?k=${k}`)).body[k]!;
  expect(likes).toBeGreaterThan(0);
  // The guest adds one to the count that was there before, and the reply already carries the new
  // number.
  expect((await ask('POST api/like', { k, on: true }, guest)).body).toEqual({ likes: likes! + 1 });
});

test('a thing has one rating from each of its guests, and none from others or from its owner', async () => {
  const { ask, signIn } = freshTown();
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body;
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { user } = (await ask<Me>('GET api/me', undefined, guest)).body;
  // The reviews are emptied so that the figures below come from this test alone. The guest's order
  // was paid for yesterday, and the other two people have none.
  await ask('POST test/town', {
    said: [],
    // Its business has never said that it is done.
    orders: [{ code: 'QZ1', status: 'paid', date_for: townDay(-1), person: user.id, item: { id } }],
  });
  const k = `item:${id}`;
  const rate = async (who: typeof guest, stars: number, body = '') =>
    (await ask('POST api/said', { k, stars, body }, who)).status;
  // The calls run one after the other: somebody without an order and the owner are refused, and
  // the guest with a paid order from yesterday is let in.
  expect([await rate(other!, 1), await rate(captain!, 5), await rate(guest!, 1, 'Wet')]).toEqual([
    403, 403, 200,
  ]);
  // Rating again is allowed and replaces the stars, so 1, 2 and 4 end as a single rating of 4 and
  // not as an average.
  for (const stars of [2, 4]) expect(await rate(guest!, stars)).toBe(200);
  const { stars, rated, reviews } = (await ask<Said>(`GET api/said?k=${k}`)).body;
  // The words sent with the first rating are kept, but without stars, since the stars moved on to
  // the latest rating.
  expect([stars, rated, reviews.map(one => [one.stars, one.body])]).toEqual([
    4,
    1,
    [
      [4, ''],
      [null, 'Wet'],
    ],
  ]);
});

test('a business hears what was said of it and answers that, and nobody else can', async () => {
  const { ask, signIn } = freshTown('answers');
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const title = 'Sunset dhow sail from Shela';
  const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  // Words without stars need no order, so this guest can write although none was set up.
  const { body: said } = await ask<Review>('POST api/said', { k: `item:${id}`, body: 'Torn sail' }, guest);
  // Notes come newest first, so the first one tells whether anything new has arrived.
  const newest = async (who: typeof guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes[0];
  expect(await newest(captain)).toMatchObject({
    title: 'A guest has written a review',
    body: `${title} · “Torn sail”`,
    link: expect.stringContaining(`?go=said&k=item:${id}`),
  });
  // Its own words are no guest's.
  await ask('POST api/said', { k: `item:${id}`, body: 'Come and see' }, captain);
  // Still the note about the guest's words: what the captain wrote brought no new one.
  expect(await newest(captain)).toMatchObject({ body: `${title} · “Torn sail”` });
  const reply = async (who: typeof guest) =>
    (await ask(`POST api/said/${said.id}/reply`, { body: 'It is mended' }, who)).status;
  // For anybody but the business the review is not there to be answered, hence 404 and not 403.
  expect([await reply(guest), await reply(captain)]).toEqual([404, 200]);
  expect(await newest(guest)).toMatchObject({ body: 'It is mended' });
});

test('whoever comes a second time is asked again how it was', async () => {
  const { ask, signIn } = freshTown();
  const { id } = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body;
  const guest = await signIn('guest@zandrel.example');
  const { user } = (await ask<Me>('GET api/me', undefined, guest)).body;
  // Nine days ago, so the order was made before either of its dates, the earlier being eight days
  // back.
  const made = Date.now() - 9 * 86_400_000;
  const had = { status: 'paid', person: user.id, item: { id }, made, note: '' };
  // Two orders by one guest for one listing: a visit eight days ago and another in three days.
  const orders = [-8, 3].map(days => ({ ...had, code: `QZ${days}`, date_for: townDay(days) }));
  await ask('POST test/town', { orders });
  await ask('POST api/said', { k: `item:${id}`, stars: 5 }, guest);
  const { body } = await ask<Order[]>('GET api/orders', undefined, guest);
  // One rating settles only one of the two orders; the other stays open, so the guest can be asked
  // about it.
  expect(body.map(({ reviewed }) => reviewed)).toEqual([false, true]);
});

test('what was made for its guest alone, or is sold no more, can still be given stars by whoever had it', async () => {
  const { ask, signIn } = freshTown();
  const [guest, other] = await Promise.all(['guest', 'field'].map(name => signIn(`${name}@zandrel.example`)));
  const { user } = (await ask<Me>('GET api/me', undefined, guest)).body;
  const { items, businesses } = (await ask<Town>('GET test/town')).body;
  const { id: business } = businesses.find(({ slug }) => slug === 'salim-and-brothers')!;
  // Any listing of this business will do; the plan is a copy of it under an id of its own.
  const sold = items.find(one => one.business === business)!;
  const plan = { ...sold, id: 990_001, title: 'Your day on the water' };
  const had = { status: 'completed', date_for: townDay(-1), person: user.id, business };
  // The plan is put among the unlisted and the listing is paused, so neither is on open sale. The
  // guest has a completed order for each.
  await ask('POST test/town', {
    said: [],
    unlisted: [plan],
    items: items.map(one => (one === sold ? { ...one, status: 'paused' } : one)),
    orders: [sold.id, plan.id].map(id => ({ ...had, code: `QZ${id}`, amount: 500, item: { id, title: '' } })),
  });
  const rate = async (id: number, who: typeof guest) =>
    (await ask('POST api/reviews', { item_id: id, rating: 4, body: '' }, who)).status;
  // The guest's order opens both to a rating. For somebody without one they are not to be found,
  // so the answer is 404, where a listing on sale gave 403.
  for (const { id } of [sold, plan])
    expect([await rate(id, guest!), await rate(id, other!)]).toEqual([200, 404]);
});
