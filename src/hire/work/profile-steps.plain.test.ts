/*
 * Checks that lacksOf leads a refused field to its step and names it there, and that an unknown
 * name goes to the last step without a title.
 */
import { expect, test } from 'vitest';
import { lacksOf } from './profile-steps';
import type { OwnWork } from './profile-types';

test.each([
  ['langs', 2, 'Languages: No'],
  ['skills-cook-dishes', 3, 'Your skills: No'],
  ['rates-day', 4, 'Per day (KES): No'],
  ['photos', 5, 'Photos of your work: No'],
  ['a field that only its town knows', 7, 'No'],
])('a refused “%s” leads to the step that asks for it', (name, step, says) => {
  const [lack] = lacksOf({ refused: { [name]: 'No' }, p: { missing: [] } } as unknown as OwnWork);
  expect([lack!.step, lack!.what.text]).toEqual([step, says]);
});
