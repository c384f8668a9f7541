/*
 * Guards the name of the town's office and the mark of those who write for it. The first test
 * gives names straight to looksLikeOffice; the others go through the API, where a business or a
 * person is refused such a name. The second also builds a town in which a stranger already has the
 * office's name and address, and follows an order to see who is paid.
 */
import { expect, test } from 'vitest';
import type { Feed, Replies } from '../../src/community/types';
import type { Order } from '../../src/market/types';
import type { PackageRequest } from '../../src/plan/packages/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';
import { looksLikeOffice } from './names';

// Both words must be found, in either order and also inside a longer name. 'Márhalló' loses its
// accents and its double l, and 'rh' becomes 'm', which gives 'mamalo', the same as 'Marhalo'
// gives. 'Marha1o' gets there because 1 counts as l. 'Marhalo Café' has only one of the two words.
test.each([
  [true, ['Marhalo Zandrel', 'marhalo-zandrel support', 'M A R H A L O  Z A N D R E L', 'Márhalló Zàndrel']],
  [
    true,
    [
      'Mаrhаlо Zаndrеl',
      'ΜΑRΗΑLΟ ΖΑΝDRΕL',
      'Мархало Зандрел',
      '𝓜𝓪𝓻𝓱𝓪𝓵𝓸 𝓩𝓪𝓷𝓭𝓻𝓮𝓵',
      'Marha1o Zandre|',
      'Zandrel Marhalo',
    ],
  ],
  [false, ['Marhalo Café', 'Zandrel House', 'Amina Yusuf', 'Omar Lali', '']],
])('looks like the town’s office: %s', (looks, names) => {
  // Names stay paired with their results, so that a failure shows which one was judged wrongly.
  expect(names.map(name => [name, looksLikeOffice(name)])).toEqual(names.map(name => [name, looks]));
});

const wish = { day: townDay(5), time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: '' };

test('nobody takes the name of the town’s office, and what it sells is paid to it, also in a town from before', async () => {
  const { ask, signIn } = freshTown('packages');
  await ask('POST test/town', { playing: { host: 'silent' } });
  const [guest, agent] = [await signIn('guest@zandrel.example'), await signIn('agent@zandrel.example')];
  const shop = { name: 'Marhalo  ZANDREL', category: 'food', phone: '0712345678' };
  expect((await ask('POST api/quick-business', shop, guest)).status).toBe(409);
  expect((await ask('PATCH api/me', { name: 'Mаrhalo Zandrel' }, guest)).status).toBe(409);

  // Somebody had taken its address before it was known by more than that.
  const stranger = (await ask<{ slug: string }>('POST api/quick-business', { ...shop, name: 'Ours' }, guest))
    .body;
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  // The office is taken out, the mark is dropped from the rest, and the stranger's shop gets the
  // name and address. Writing the list into the town goes round the check that has just refused
  // that name.
  const before = businesses
    .filter(({ towns_own }) => towns_own !== 'office')
    .map(({ towns_own: _, ...one }) =>
      one.slug === stranger.slug ? { ...one, slug: 'marhalo-zandrel', name: 'Marhalo Zandrel' } : one,
    );
  await ask('POST test/town', { businesses: before });
  await ask('POST test/restart');

  await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, extras: [] }, guest);
  const asked = async () =>
    (await ask<{ requests: PackageRequest[] }>('GET api/me/packages', undefined, guest)).body.requests[0]!;
  const { id } = await asked();
  await ask(`POST api/admin/packages/requests/${id}`, { status: 'confirmed' }, agent);
  // Asked for again, because the order is read from the request after the agent has confirmed it.
  const { order } = await asked();
  const { provider } = (await ask<Order>(`GET api/orders/${order}`, undefined, guest)).body;
  const now = (await ask<Town>('GET test/town?businesses')).body.businesses;
  // The order is found by its provider's mark, not by the address, which the stranger's shop still
  // has in the next line.
  expect(now.find(({ slug }) => slug === provider?.slug)).toMatchObject({ towns_own: 'office', owners: [] });
  expect(now.find(({ slug }) => slug === 'marhalo-zandrel')).toMatchObject({ status: 'pending' });
});

test('who writes for the town carries its mark, and a title keeps its direction', async () => {
  const { ask, signIn } = freshTown('community');
  const [guest, agent] = [await signIn('guest@zandrel.example'), await signIn('agent@zandrel.example')];
  // U+202E turns the direction of the text after it; the post must come back without it.
  const body = 'Habari \u202Ereversed';
  expect(
    (await ask('POST api/community', { sec: 'together', area: '', media: [], body }, agent)).body,
  ).toEqual({ held: false });
  const [post] = (await ask<Feed>('GET api/community', undefined, guest)).body.posts;
  expect(post).toMatchObject({ body: 'Habari reversed', user: { official: true } });
  for (const who of [guest, agent]) await ask(`POST api/posts/${post!.id}/replies`, { body }, who);
  const { replies } = (await ask<Replies>(`GET api/posts/${post!.id}/replies`, undefined, guest)).body;
  // In the order of writing: a guest has no mark at all, rather than a false one.
  expect(replies.map(({ user }) => user.official)).toEqual([undefined, true]);
});
