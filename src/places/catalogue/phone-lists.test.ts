import { beforeEach, expect, test } from 'vitest';
import type { CatalogueItem } from '../types';
import { compareToggle, recent, seen } from './phone-lists';

beforeEach(() => localStorage.clear());

const look = (srvId: number): void => seen({ srvId, name: `No. ${srvId}`, price: 100 } as CatalogueItem);

test('what was looked into last comes first, once, and twenty are kept', () => {
  for (let id = 1; id <= 21; id++) look(id);
  look(5);
  expect(recent().map(({ id }) => id)).toEqual([
    5,
    ...Array.from({ length: 20 }, (_, i) => 21 - i).filter(id => id !== 5),
  ]);
});

test('three are compared: a fourth takes the place of the oldest, one tapped again leaves', () => {
  for (const id of [1, 2, 3, 4]) compareToggle(id);
  expect(compareToggle(3)).toEqual(['2', '4']);
});
