/*
 * Runs the feed from end to end: an owner shares the link, the CSV is read at its address, and
 * sharing is turned off again. One product with two options must give two rows, and the same
 * address must then answer 404.
 */
import { expect, test } from 'vitest';
import type { CatalogueFeed } from '../../../src/wizard/feed/types';
import { freshTown } from '../../testing/fresh-town';

test('the link gives each option of a product while it is shared, and stops at once', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  const title = 'Bag cut from an old sail';
  const variants = [
    { id: 1, name: 'Blue / M', stock: 0 },
    { id: 2, name: 'Blue / L', price_delta: 200, stock: 4 },
  ];
  await ask('POST test/item', { title, price: 1800, description: '=1+1', more: { stock: 4, variants } });
  const share = async (on: boolean): Promise<CatalogueFeed> =>
    (await ask<CatalogueFeed>('PATCH api/provider/feed', { on }, captain)).body;
  // The count is of products, not of options, so two options still make 1.
  const { url, count } = await share(true);
  expect(count).toBe(1);
  const rows = (await (await fetch(url!)).text()).trim().split('\r\n').slice(1);
  // The second option costs 1800 + 200 = 2000; the first has no price_delta and stays at 1800.
  expect(rows).toEqual([
    expect.stringMatching(
      /^\d+-1,"Bag cut from an old sail, Blue \/ M",'=1\+1,out of stock,new,1800 KES,.*,Blue,M,0$/,
    ),
    expect.stringMatching(/^\d+-2,.*,in stock,new,2000 KES,.*,Blue,L,4$/),
  ]);
  expect((await share(false)).url).toBeUndefined();
  expect((await fetch(url!)).status).toBe(404);
});
