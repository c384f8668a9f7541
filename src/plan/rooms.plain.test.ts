/*
 * Tests how a stay is planned when one room is too small, with two rooms of one shop and a hut of
 * another.
 */
import { expect, test } from 'vitest';
import { DB } from '../places/catalogue/db';
import type { CatalogueItem } from '../places/types';
import { byRoom, housesFor, type InRoom } from './rooms';

const room = (srvId: number, guests: number, price: number, shop = 'sisters'): CatalogueItem =>
  ({
    id: `srv-${srvId}`,
    srvId,
    name: `For ${guests}`,
    cat: 'stay',
    guests,
    price,
    shop: { slug: shop },
  }) as CatalogueItem;

const [villa, house, hut] = [room(1, 8, 48_000), room(2, 4, 16_000), room(3, 2, 3_000, 'hut')];

test('a house is planned for all who come, with as many of its rooms as they need, for what these cost together', () => {
  DB.items = [villa, house, hut];
  const told = (people: number) =>
    housesFor({ people }).map(({ rooms, price }) => [rooms.map(({ name }) => name).sort(), price]);
  // Four people fit into either room of the first shop, so each is offered alone; the hut takes
  // only 2.
  expect(told(4)).toEqual([
    [['For 8'], 48_000],
    [['For 4'], 16_000],
  ]);
  // 8 + 4 places for 48_000 + 16_000. Both rooms lead to the same pair, which is listed once.
  expect(told(12)).toEqual([[['For 4', 'For 8'], 64_000]]);
  // The one that was chosen while they were fewer is still called so.
  expect(housesFor({ people: 12 }, villa.id).map(({ id, price }) => [id, price])).toEqual([
    [villa.id, 64_000],
  ]);
  // Twelve people are split into 8 and 4, while `sharing` keeps the full number.
  const lines = byRoom<InRoom>({ item: villa, party: { people: 12, nights: 2 } });
  expect(lines.map(({ item, party, sharing }) => [item, party.people, sharing])).toEqual([
    [villa, 8, 12],
    [house, 4, 12],
  ]);
});
