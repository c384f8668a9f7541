import { whenWhole } from '../../places/search/keep-index';
import { answering } from '../../places/search/search';
import { V30 } from '../../places/state';
import type { FeedEntry } from '../../places/types';
import { after } from '../../shell/hooks';
import { redraw } from './discover';

/** The search on Discover: it comes with the first letter. */

const PAUSE = 120;
let typing: ReturnType<typeof setTimeout> | undefined;

export function typeFeedWords(text: string): void {
  after('v30Filter', 'words', ofWords);
  V30.q = text;
  clearTimeout(typing);
  typing = setTimeout(redraw, PAUSE);
}

const again = (): void => typeFeedWords(V30.q);

/** Leaves what answers the typed text. */
function ofWords(entries: FeedEntry[]): FeedEntry[] {
  if (!V30.q.trim()) return entries;
  whenWhole(again);
  return entries.filter(answering(V30.q));
}
