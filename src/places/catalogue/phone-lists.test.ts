/*
 * Checks the two lists of what was looked at: newest first, no repeats, cut at a fixed length.
 * Storage is emptied before each test, so no entries carry over.
 */
import { beforeEach, expect, test } from 'vitest';
import type { CatalogueItem } from '../types';
import { recent, seen, seenBusinesses, v35Seen } from './phone-lists';

beforeEach(() => localStorage.clear());

const look = (srvId: number): void => seen({ srvId, name: `No. ${srvId}`, price: 100 } as CatalogueItem);

test('what was looked into last comes first, once, and twenty are kept', () => {
  for (let id = 1; id <= 21; id++) look(id);
  look(5);
  // Number 1 fell out when 21 came; looking at 5 again only moves it, so 2 stays.
  expect(recent().map(({ id }) => id)).toEqual([
    5,
    ...Array.from({ length: 20 }, (_, i) => 21 - i).filter(id => id !== 5),
  ]);
});

test('of what was opened only businesses are kept: fourteen, each once, the last one first', () => {
  for (let n = 1; n <= 15; n++) v35Seen('biz', `shop-${n}`);
  v35Seen('item', '7');
  v35Seen('biz', 'shop-9');
  expect(seenBusinesses()).toHaveLength(14);
  expect(seenBusinesses().slice(0, 3)).toEqual(['shop-9', 'shop-15', 'shop-14']);
});
