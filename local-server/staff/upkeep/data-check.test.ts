/*
 * Spoils one good listing for each case and compares the faults that the data check then reports
 * with the expected ones. The listings are chosen before anything is changed, and are found again
 * by title afterwards.
 */
import { expect, test } from 'vitest';
import type { ServerItem } from '../../../src/places/types';
import type { DataCheck } from '../../../src/staff/upkeep/types';
import { freshTown } from '../../testing/fresh-town';

/** What a good listing is changed to, and what is wrong with it then. */
const CASES: [more: object, faults: string[]][] = [
  [{}, []],
  [{ photos: [], area: '' }, ['No photo', 'No area']],
  [{ price: 0 }, ['It can be booked, but has no price']],
  [{ price: 0, book_type: 'info' }, []],
  [{ resident: 900_000 }, ['Residents pay more than guests']],
  [{ min_people: 8, max_people: 6 }, ['It needs more people than it takes']],
  [{ area: 'Kiwayu' }, ['The pin lies far from the area']],
  [{ area: 'Somewhere else' }, []],
];

test('the data check names each listing whose details are missing or cannot all be true', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const check = async () => (await ask<DataCheck>('GET api/admin/datacheck', undefined, agent)).body.items;
  const bad = new Set((await check()).map(({ title }) => title));
  const { body: items } = await ask<ServerItem[]>('GET api/items');
  // Starting from listings without faults makes sure that what is found later comes from the case.
  // There must be at least as many as there are cases, or `good[i]` is missing.
  const good = items.filter(({ title, demo, area }) => !bad.has(title) && !demo && area === 'Zandrel Town');
  for (const [i, [more]] of CASES.entries()) await ask('POST test/item', { title: good[i]!.title, ...more });
  const found = await check();
  // The check names only faulty listings, so one it does not name counts as an empty list.
  expect(CASES.map((_, i) => found.find(({ title }) => title === good[i]!.title)?.why ?? [])).toEqual(
    CASES.map(([, faults]) => faults),
  );
});
