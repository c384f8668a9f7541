import type { HistoryEntry } from '../../../../src/conditions/history/types';
import { entryOf } from './entry';
import { FIRST_TOWNS } from './first-towns';
import { GOLDEN_AGE } from './golden-age';
import { NEW_TIMES } from './new-times';

/** The history as it lies on the shelf: each period is followed by its stories. */
export const HISTORY: Omit<HistoryEntry, 'words'>[] = [...FIRST_TOWNS, ...GOLDEN_AGE, ...NEW_TIMES].flatMap(
  ({ stories, ...period }) => [
    { ...entryOf(period), kind: 'period' as const },
    ...stories.map(story => ({ ...entryOf(story), parent: period.slug })),
  ],
);
