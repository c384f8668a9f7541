import { answering } from '../../places/search/search';
import { whenWhole } from '../../places/search/word-index';
import { V30 } from '../../places/state';
import type { FeedEntry } from '../../places/types';
import { call, run } from '../../shell/operations-table';

const again = (): void => void run(call('v30Type', V30.q));

/** Leaves what answers the typed text. */
export function ofWords(entries: FeedEntry[]): FeedEntry[] {
  if (!V30.q.trim()) return entries;
  whenWhole(again);
  return entries.filter(answering(V30.q));
}
