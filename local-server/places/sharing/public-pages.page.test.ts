/*
 * Opens the shared pages of a fresh practice town over real HTTP and looks for the links that lead
 * into the app. The api gives the ids and slugs, and the pages are then fetched as a visitor
 * without an account would.
 */
import { expect, test } from 'vitest';
import type { ServerItem } from '../../../src/places/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('A shared listing or business has a page that leads into the app, as long as it is there', async () => {
  const { base, ask } = freshTown();
  const { id, title, provider } = (await ask<ServerItem[]>('GET api/items')).body[0]!;
  const open = async (path: string): Promise<[status: number, page: string]> => {
    const answer = await fetch(`${base}/${path}`);
    return [answer.status, await answer.text()];
  };
  const [status, page] = await open(`i/${id}`);
  expect([status, page.includes(title), page.includes(`href="/?item=${id}"`)]).toEqual([200, true, true]);
  const [, shop] = await open(provider!.slug);
  expect(shop).toContain(`href="/?shop=${provider!.slug}"`);
  expect(shop).toContain(`href="i/${id}"`);
  // The season covers today alone and adds 50 %: 4,000 becomes 6,000 on the page of the listing
  // and on that of its business.
  const seasons = { high: { from: townDay(), to: townDay(), pct: 50 } };
  await ask('POST test/item', { title, price: 4000, offer_pct: null, more: { seasons } });
  for (const path of [`i/${id}`, provider!.slug]) expect((await open(path))[1]).toContain('KES 6,000');
  expect((await open('i/99999'))[0]).toBe(404);
  // fetch follows redirects, so the url of the answer is where the visitor ends up.
  expect((await fetch(`${base}/app/?sm=sh-010`)).url).toBe(`${location.origin}/?sm=sh-010`);
  expect((await fetch(`${base}/p/12`)).url).toBe(`${location.origin}/?post=12`);
});

test('The dashboard of businesses leads to what the app does itself', async () => {
  const { base } = freshTown();
  const open = async (tab: string) => (await fetch(`${base}/dashboard/?tab=${tab}&shop=kikoi`)).text();
  expect(await open('till')).toContain('href="/?dash=till"');
  expect(await open('questions')).not.toContain('dash=');
});
