/*
 * Runs shopOrder over five made-up entries, each with a score of 20, and checks both the new order
 * and the scores that it writes into the entries.
 */
import { expect, test } from 'vitest';
import { DB } from '../catalogue/db';
import type { CatalogueItem, FeedEntry } from '../types';
import { shopOrder } from './shop-order';

const item = (id: string, more: Partial<CatalogueItem>): CatalogueItem =>
  ({ id, name: id, cat: 'shop', desc: '', area: '', price: 0, ...more }) as CatalogueItem;
const entry = (id: string, nw?: 1): FeedEntry => ({
  t: 'item',
  id,
  title: id,
  sub: '',
  imgs: [],
  tags: [],
  s: 20,
  nw,
});

test('products change places among themselves: what is new, what is made here, medicine last', () => {
  const before = DB.items;
  DB.items = [
    item('plaster', { k6: 'pharm.firstaid' }),
    item('syrup', { k6: 'store.pharmacy' }),
    item('charger', {}),
    item('basket', { zandrel: true }),
    item('sail', { cat: 'experience' }),
  ];
  const ordered = shopOrder([
    entry('plaster'),
    entry('sail'),
    entry('charger'),
    entry('syrup', 1),
    entry('basket'),
  ]);
  DB.items = before;
  // Order is syrup 0 + 2, basket 3 + 0, charger 3 + 1, plaster 3 + 2, so new medicine still leads.
  // The sail is no shop item and keeps second place with its 20; basket gains 7, both medicines
  // lose 12.
  expect(ordered.map(({ id, s }) => [id, s])).toEqual([
    ['syrup', 8],
    ['sail', 20],
    ['basket', 27],
    ['charger', 20],
    ['plaster', 8],
  ]);
});
