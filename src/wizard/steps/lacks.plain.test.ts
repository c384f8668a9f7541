import { expect, test } from 'vitest';
import { lineOf } from '../media/waiting';
import type { ListingDraft } from '../types';
import { lacksOf } from './lacks';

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
