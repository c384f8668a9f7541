/*
 * Checks how listing texts and services are sorted into groups, with "more" for whatever fits
 * nowhere else.
 */
import { expect, test } from 'vitest';
import { groupOfListing, groupOfService } from './groups';

// Cooking occurs in the first two texts, yet they must land in different groups.
test.each([
  ['dinner cooked in your kitchen', 'chef'],
  ['house help who also cooks', 'home'],
  ['sail making lessons', 'event'],
  ['something else', 'more'],
])('the first group whose words fit has a listing: %s', (text, group) => {
  expect(groupOfListing(text)).toBe(group);
});

test('people stand in the group of what they mainly do, and nobody is left out', () => {
  expect(['cookclass', 'builder', 'beekeeper'].map(groupOfService)).toEqual(['chef', 'fix', 'more']);
});
