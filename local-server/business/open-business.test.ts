/*
 * Follows a newly opened shop through the API: what the team sees, what the profile and finishing
 * steps still ask for, and how its first booking is answered. Each test gets its own town from
 * newShop, with a shop and one listing that is only begun. Where a test needs a later state, it
 * reads part of the town, changes it and posts it back instead of walking through every step.
 */
import { expect, test } from 'vitest';
import type { ToDo } from '../../src/business/owner/extras-types';
import type { Finishing, ProviderProfile } from '../../src/business/types';
import type { Order, OrderAnswer } from '../../src/market/types';
import type { PendingWork } from '../../src/staff/types';
import type { ListingDraft } from '../../src/wizard/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/** Somebody with an email only has opened a shop and begun to list a basket. */
async function newShop() {
  const { ask, signIn } = freshTown('market');
  const owner = await signIn('said@shop.example');
  // The phone is typed in local form with spaces, and this owner has none from signing up.
  const shop = { name: 'Said Baskets', category: 'shop', phone: '0733 000 333', area: 'Shela' };
  await ask('POST api/quick-business', shop, owner);
  const { id } = (await ask<ListingDraft>('POST api/wiz/items', { kind: 'shop.basket' }, owner)).body;
  return { ask, signIn, owner, id };
}

test('the team reads the number of a shop whose owner signed up with an email', async () => {
  const { ask, signIn } = await newShop();
  const { shops } = (
    await ask<PendingWork>('GET api/team/pending', undefined, await signIn('agent@zandrel.example'))
  ).body;
  // The number comes back in its international form: 0733 000 333 loses its spaces, and 254 stands
  // in place of the first 0.
  expect(shops?.find(({ name }) => name === 'Said Baskets')?.owner.phone).toBe('254733000333');
});

test('a listing that was only begun leaves the first one to be made', async () => {
  const { ask, owner, id } = await newShop();
  // Asks the server anew at each call, so the same check can run before and after the listing
  // changes.
  const lacks = async () =>
    (await ask<ProviderProfile>('GET api/provider/profile', undefined, owner)).body.completeness.missing;
  expect(await lacks()).toContainEqual({ key: 'items', label: 'Your first listing' });
  const { items } = (await ask<Pick<Town, 'items'>>('GET test/town?items')).body;
  // Pending is enough for the listing to count as made; it does not have to be live.
  items.find(item => item.id === id)!.status = 'pending';
  await ask('POST test/town', { items });
  expect(await lacks()).not.toContainEqual(expect.objectContaining({ key: 'items' }));
});

test('goods are finished without prices through the year, which they cannot have', async () => {
  const { ask, owner, id } = await newShop();
  const { steps } = (await ask<Finishing>(`GET api/provider/finish?item=${id}`, undefined, owner)).body;
  const labels = steps.map(({ label }) => label);
  // Shows that the steps did arrive; with an empty list the next check would pass without proving
  // anything.
  expect(labels).toContain('Five photos or more');
  expect(labels).not.toContain('Prices through the year');
});

test('who opened a business answers its first booking, and nobody in their place', async () => {
  const { ask, signIn, owner, id } = await newShop();
  const { items, businesses } = (
    await ask<Pick<Town, 'items' | 'businesses'>>('GET test/town?items&businesses')
  ).body;
  const basket = items.find(item => item.id === id)!;
  // With book_type request the order has to wait for an answer.
  Object.assign(basket, { title: 'Basket', price: 1800, book_type: 'request', status: 'live' });
  // A business opens as pending, so it is set live by hand before a guest orders from it.
  businesses.find(business => business.id === basket.business)!.status = 'live';
  await ask('POST test/town', { items, businesses, playing: { host: 'accepts' } });
  const guest = await signIn('guest@zandrel.example');
  const { body } = await ask<OrderAnswer>('POST api/orders', { item_id: id, qty: 1 }, guest);
  const { code, status } = body.order ?? body;
  expect(status).toBe('requested');
  // The town is set so that hosts accept, so a minute later an answer given in the owner's place
  // would show as another status.
  await ask('POST test/wait', { ms: 60_000 });
  expect((await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body.status).toBe('requested');
  const { body: waits } = await ask<ToDo>('GET api/provider/todo', undefined, owner);
  // The comparison covers the whole list: one entry for one booking, and nothing else for the
  // owner to do.
  expect(waits.items).toEqual([expect.objectContaining({ go: 'bookings', n: 1 })]);
});
