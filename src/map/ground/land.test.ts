import { afterEach, expect, test } from 'vitest';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { MC } from '../mc';
import { k37Wet, onLand } from './land';

const island = 'M0 0 100 0 100 100 0 100Z';
const lagoon = 'M40 40 60 40 60 60 40 60Z';
/** As near to the restaurant on a raft as the town is. */
const town = 'M850 900 890 900 890 1000 850 1000Z';

afterEach(() => {
  Object.assign(MC, { GEO: undefined, geo: undefined });
  DB.items = [];
});

const put = (...rows: Partial<CatalogueItem>[]): CatalogueItem[] => {
  DB.items = rows.map(row => ({ cat: 'food', name: 'Kitchen', ...row })) as CatalogueItem[];
  return DB.items;
};

test('Listings in the sea come ashore, once the coast is known; what is eaten on a raft stays there', async () => {
  const [kitchen, snorkelling, inland, nowhere, crab] = put(
    { x: 102, y: 50 },
    { x: 102, y: 50, name: 'Snorkelling at the reef' },
    { x: 20, y: 20 },
    {},
    { lat: -2.2788, lng: 40.9092 },
  );
  expect(await k37Wet()).toBe(0);
  MC.GEO = { land: island + lagoon + town, sand: '', mang: '', lite: 1 };
  expect(await k37Wet()).toBe(1);
  // No farther inland than it takes to have 220 m of land around it.
  expect(kitchen!.x).toBeLessThanOrEqual(95);
  expect(kitchen!.x).toBeGreaterThan(94);
  expect([snorkelling!.x, inland!.x, nowhere!.x]).toEqual([102, 20, undefined]);
  expect(crab!.x).toBeCloseTo(898);
  expect(onLand(50, 50)).toBe(false);

  // The server tells its old position again.
  kitchen!.x = 102;
  expect(await k37Wet()).toBe(1);
  expect(await k37Wet()).toBe(0);
});
