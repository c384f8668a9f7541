/*
 * Checks how listings and people are divided into groups, and in what order people appear in them.
 * The last test fills the shared PEOPLE list and switches SV.user between calls, because the
 * section is built from both as they stand at that moment.
 */
import { expect, test } from 'vitest';
import { PEOPLE } from '../../places/people';
import { SV } from '../../server/state';
import type { User } from '../../server/types';
import type { HireWorker } from '../types';
import { groupOfListing, groupOfService } from './groups';
import { v337SvcSec } from './section';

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

/**
 * The id is the length of the name, so Busy and Free share 4; sorting does not look at it. The
 * service cook puts everybody in chef.
 */
const person = (name: string, more: Partial<HireWorker> = {}): HireWorker => ({
  id: name.length,
  name,
  photo: '/face.webp',
  service: 'cook',
  also: [],
  hq_no: 'QZ-1',
  person_id: null,
  bio: '',
  years: null,
  languages: '',
  area: 'Shela',
  jobs: 0,
  checks: [],
  stars: null,
  available_now: false,
  women_only: false,
  demo: false,
  ...more,
});

test('who is free comes first, then who shows a face; samples are for the team', () => {
  PEOPLE.ppl = [
    person('Faceless', { photo: null }),
    person('Busy'),
    person('Free', { available_now: true }),
    person('Sample', { demo: true }),
  ];
  const shown = () => {
    const { groups } = v337SvcSec({ groups: [] }, 'svc', [])!;
    return groups.map(({ key, first }) => [key, ...first.map(({ title }) => title)]);
  };
  SV.user = null;
  expect(shown()).toEqual([['chef', 'Free', 'Busy', 'Faceless']]);
  SV.user = { role: 'agent' } as User;
  // Sample and Busy tie, neither free and both with a photo, so the stable sort keeps them in the
  // order given.
  expect(shown()).toEqual([['chef', 'Free', 'Busy', 'Sample', 'Faceless']]);
  expect(v337SvcSec({ groups: [] }, 'stay', [])).toBeUndefined();
});
