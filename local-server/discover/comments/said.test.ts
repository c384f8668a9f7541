import { expect, test } from 'vitest';
import type { Said } from '../../../src/discover/types';
import type { Provider, ServerItem } from '../../../src/places/types';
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
  expect(rated.length).toBeGreaterThan(100);
  for (const { k, rating, reviews } of rated.filter((_, at) => at % 5 === 0)) {
    const said = (await ask<Said>(`GET api/said?k=${k}`)).body;
    expect([k, said.stars, said.rated]).toEqual([k, rating, reviews]);
    expect(said.reviews.filter(({ body }) => body).length).toBeGreaterThanOrEqual(Math.min(3, reviews!));
  }
});
