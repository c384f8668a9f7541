/*
 * Takes one caption through a fresh town: the agent writes it for a listing, then both the
 * listing's check and the photo's own caption query must show it. A guest is turned away from the
 * same two listing routes.
 */
import { expect, test } from 'vitest';
import type { PageCheck, ServerItem } from '../../src/places/types';
import { freshTown } from '../testing/fresh-town';

test('a caption counts on the page check and stands wherever the photo does; guests write none', async () => {
  const { ask, signIn } = freshTown();
  const items = (await ask<ServerItem[]>('GET api/items')).body;
  const { id, photos } = items.find(({ ref }) => ref === 'stay-velora')!;
  const [url] = photos!;
  const agent = await signIn('agent@zandrel.example');
  const check = async (): Promise<PageCheck> =>
    (await ask<PageCheck>(`GET api/items/${id}/check`, undefined, agent)).body;
  // The zero is the starting point for the 1 expected below: without it, a caption already in the
  // sample would pass for the new one.
  expect(await check()).toMatchObject({ photos: 3, need: 5, caps: 0, priced: true });
  const said = { url, text: 'The court at noon' };
  expect((await ask(`POST api/items/${id}/caption`, said, agent)).body).toEqual({
    caps: { [url!]: said.text },
  });
  expect((await check()).caps).toBe(1);
  expect((await ask(`GET api/media/caps?u=${url}`)).body).toEqual({ [url!]: said.text });
  const guest = await signIn('guest@zandrel.example');
  // The guest is signed in and still gets 404, for writing as for reading.
  expect((await ask(`POST api/items/${id}/caption`, said, guest)).status).toBe(404);
  expect((await ask(`GET api/items/${id}/check`, undefined, guest)).status).toBe(404);
});
