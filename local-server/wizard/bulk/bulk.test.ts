/*
 * Follows products without a pin from their making to their publishing: one pin set on one product
 * is enough for the whole shop.
 */
import { expect, test } from 'vitest';
import type { BulkRow } from '../../../src/wizard/bulk/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('a shop without a pin says once where its products are', async () => {
  const { ask, signIn } = freshTown();
  const owner = await signIn('said@shop.example');
  const shop = { name: 'Said Baskets', category: 'shop', phone: '0733 000 333', area: 'Shela' };
  await ask('POST api/quick-business', shop, owner);
  const make = async (many: number): Promise<number[]> => {
    // Empty groups make products without photos, so the photo is missing as well; that is why
    // `unpinned` looks for the pin's own label and doesn't count rows that aren't ready.
    const groups = Array.from({ length: many }, () => []);
    const wish = { groups, kind: 'store.groceries', attrs: { pol_returns: 'No returns' } };
    return (await ask<{ ids: number[] }>('POST api/wiz/bulk', wish, owner)).body.ids;
  };
  const unpinned = async (): Promise<number> =>
    (await ask<BulkRow[]>('GET api/wiz/bulk', undefined, owner)).body.filter(({ missing }) =>
      missing.some(({ l }) => l === 'The pin on the map'),
    ).length;
  const [first, second] = await make(2);
  expect(await unpinned()).toBe(2);
  const pin = { lat: -2.2945, lng: 40.9163 };
  await ask(`PATCH api/wiz/items/${first}`, pin, owner);
  await make(1);
  // Neither the second nor the third product was given a pin; their rows are checked as if they
  // stood where the shop is.
  expect(await unpinned()).toBe(0);

  const { items } = (await ask<Town>('GET test/town?items')).body;
  const salt = items.find(({ id }) => id === second)!;
  Object.assign(salt, { title: 'Salt', price: 90, photos: ['/uploads/a.jpg'] });
  await ask('POST test/town', { items });
  expect((await ask('POST api/wiz/bulk/publish', { ids: [second] }, owner)).body).toEqual({ published: 1 });
  // Publishing writes the shop's pin into the product itself.
  expect((await ask(`GET api/wiz/items/${second}`, undefined, owner)).body).toMatchObject(pin);
});
