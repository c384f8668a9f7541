/*
 * Checks how packaged listings give way to the server's, and which listings carry the sample
 * notice. The first test goes through two starts of the app with one storage between them, so its
 * steps depend on their order. The second puts a single listing into the shared DB and XS and
 * reads the notice for it.
 */
import { beforeEach, expect, test } from 'vitest';
import { XS } from '../../shell/explore/explore-state';
import { sampleNotice } from '../page/place-extras';
import type { CatalogueItem, ServerItem } from '../types';
import { loadCatalogue } from './catalogue';
import { DB } from './db';
import { mergeServerItems } from './merge';
import { installServerOnly } from './server-only';

// A mark left in storage by an earlier run would prune at the first start.
beforeEach(() => localStorage.clear());

const start = (): void => {
  loadCatalogue();
  installServerOnly();
};

const packaged = (): string[] => [
  ...new Set(DB.items.filter(({ srvId }) => srvId == null).map(({ cat }) => cat)),
];

test('Packaged listings go when the server’s have come, and stay away at the next start', () => {
  start();
  expect(packaged()).toContain('stay');
  // An object is no array, so the hook returns before marking the phone or pruning.
  mergeServerItems({} as ServerItem[]);
  expect(packaged()).toContain('stay');

  mergeServerItems([
    { id: 7, ref: 'stay-fort-house', title: 'Fort', cat: 'stay', price: 1, book_type: 'info' },
  ]);
  expect(packaged()).toEqual(['history', 'transport']);
  // Its ref equals the packaged id, so that listing stays, now with a srvId.
  expect(DB.items.find(({ id }) => id === 'stay-fort-house')).toMatchObject({ srvId: 7 });

  // No merge follows here: the stored mark alone prunes.
  start();
  expect(packaged()).toEqual(['history', 'transport']);
});

const by = (slug: string): Partial<CatalogueItem> => ({ shop: { id: 1, slug, name: '', whatsapp: '' } });

test.each<[Partial<CatalogueItem>, boolean]>([
  [by('sample-kitchen'), true],
  [by('samples'), false],
  [{ demo: true }, true],
])('A listing with %j is a sample and says so: %s', (more, says) => {
  DB.items = [{ id: 'x', cat: 'food', name: 'Dish', ...more } as CatalogueItem];
  XS.place = { kind: 'item', id: 'x' };
  expect(sampleNotice([])?.[0]?.name).toBe(says ? 'sample' : undefined);
});
