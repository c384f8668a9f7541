/*
 * Checks who may change what in a town with picks: each change is tried first by the wrong person
 * and then by the right one. Staff own the picks and collections, the guest owns a list, and each
 * stands in as the stranger for the other.
 */
import { expect, test } from 'vitest';
import type { Collection, LiveAdvert } from '../../src/explore/types';
import type { TripList } from '../../src/market/gifts/types';
import { freshTown } from '../testing/fresh-town';

test('only the team changes picks and collections, only its owner a list', async () => {
  const { ask, signIn } = freshTown('picks');
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(one => signIn(`${one}@zandrel.example`)));
  const picks = (await ask<number[]>('GET api/top-picks')).body;
  const { collections } = (await ask<{ collections: Collection[] }>('GET api/collections')).body;
  const { id: list } = (await ask<TripList>('POST api/lists', { title: 'Ours', items: [] }, guest)).body;
  const [{ id, items }] = collections as [Collection];
  // The order counts: deleting the collection comes after adding to it, which would find nothing
  // otherwise.
  const changes: [road: string, body: object, theirs: typeof guest][] = [
    ['POST api/team/top-picks', { item_id: items[0]!.id, on: true }, agent],
    ['POST api/admin/collections', { title: 'New', note: '' }, agent],
    [`POST api/admin/collections/${id}/item`, { item_id: picks[1], on: true }, agent],
    [`POST api/admin/collections/${id}/delete`, {}, agent],
    [`PUT api/lists/${list}`, { items: ['sail-sunset'] }, guest],
  ];
  // Both requests say “on” outright. Without it the second would switch the listing off again.
  const added = `POST api/admin/collections/${id}/item`;
  // Two who add the same at once have added it.
  for (const _ of [1, 2]) await ask(added, { item_id: picks[0], on: true }, agent);
  const now = (await ask<{ collections: Collection[] }>('GET api/collections', undefined, agent)).body;
  expect(now.collections[0]!.items.filter(one => one.id === picks[0])).toHaveLength(1);
  for (const [road, body, theirs] of changes) {
    // Above 400, and not 400 itself, so that a body refused for its form does not pass for a
    // missing right. The same body must then succeed for its owner.
    expect((await ask(road, body, theirs === guest ? agent : guest)).status, road).toBeGreaterThan(400);
    expect((await ask(road, body, theirs)).status, road).toBe(200);
  }
  const [{ ad }] = (await ask<LiveAdvert[]>('GET api/ads/live?placement=top')).body as [LiveAdvert];
  // Being signed in and naming a real advert is not enough: the code has to belong to an order of
  // this guest.
  expect((await ask(`POST api/ads/${ad}/booked`, { code: 'QZ0000000' }, guest)).status).toBe(404);
});
