/*
 * Checks how printed-map places are looked up by id and how their names are matched with listings.
 */
import { expect, test } from 'vitest';
import { loadCatalogue } from '../catalogue/catalogue';
import { DB } from '../catalogue/db';
import { smById, smMatchItem } from './printed-map';

test('a printed-map place is found by its id unless it is hidden', () => {
  loadCatalogue();
  expect(smById('sh-009')?.name).toBe('Friday Mosque');
  expect(smById('sh-076')).toBeUndefined();
  expect(smById('sh-102')).toBeUndefined();
});

// Case, "the" in front and one closing word such as "guesthouse" are dropped, and so is the "é",
// which leaves "nahodhascaf" on both sides. In the last row "hotel" stands in the middle and
// stays.
test.each([
  ['The Coral House', 'coral guesthouse', true],
  ["Nahodha's Café", 'Nahodhas Caf', true],
  ['Coral Shop', 'Coral Hotel', true],
  ['Coral Hotel Rooms', 'Coral Rooms', false],
])('a place "%s" and a listing "%s" match: %s', (name, title, match) => {
  loadCatalogue();
  const [place, item] = [DB.shelaMap[0]!, DB.items[0]!];
  DB.items = [{ ...item, name: title }];
  expect(smMatchItem({ ...place, name })).toBe(match ? DB.items[0] : undefined);
});
