/*
 * Checks two rules about what a listing lacks: when missing photos count as on their way, and
 * which step mends a field.
 */
import { expect, test } from 'vitest';
import { lineOf } from '../media/waiting';
import type { ListingDraft } from '../types';
import { lacksOf } from './lacks';
import { stepOf, stepView } from './step-view';
import { QZW_VIEWS } from './views';

// Photos there and waiting are added up: 1 and 1 fall short of 5, while 3 and 2 reach it. Without
// a number asked, one is enough, and with none waiting nothing comes.
test.each([
  { there: 0, waiting: 1, asked: undefined, comes: true },
  { there: 1, waiting: 1, asked: 5, comes: false },
  { there: 3, waiting: 2, asked: 5, comes: true },
  { there: 4, waiting: 0, asked: 5, comes: false },
])('photos are on their way once they are enough: %o', ({ there, waiting, asked, comes }) => {
  const missing = [{ l: 'Photos', step: 5, photos: asked }];
  const draft = { id: 1, photos: Array(there).fill(''), check: { missing } } as unknown as ListingDraft;
  lineOf(draft).list = Array.from({ length: waiting }, () => ({ file: new File([], ''), name: '' }));
  expect(lacksOf(draft)).toMatchObject([{ comes }]);
});

test.each([
  ['kind', 1],
  ['attrs.bedrooms', 3],
  ['clips', 5],
  ['attrs.meet_point', 6],
  ['per_day', 7],
  ['Calendar sync', 7],
  ['attrs.pol_cancel', 8],
  ['a field that only its town knows', 9],
])('what is wrong with “%s” is mended in step %i, which asks for it', (name, step) => {
  // The views must be given first, since the step is found by what each of them asks.
  stepView.give(at => QZW_VIEWS[at]?.());
  expect(stepOf(name)).toBe(step);
});
