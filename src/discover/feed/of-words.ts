/*
 * Narrows Discover to what answers the typed text, redrawing once typing pauses. The redraw
 * filters first, which fills the shared list of matches that the kitchen step then reads.
 */
import { askKitchen } from '../../places/card/ask-kitchen';
import { v30Item } from '../../places/catalogue/find';
import { whenWhole } from '../../places/search/keep-index';
import { answering } from '../../places/search/search';
import { V30 } from '../../places/state';
import type { FeedEntry } from '../../places/types';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { redraw } from './discover';

/** The search on Discover: it comes with the first letter. */

const PAUSE = 120;
let typing: ReturnType<typeof setTimeout> | undefined;
let found: FeedEntry[] = [];

export function typeFeedWords(text: string): void {
  after('v30Filter', 'words', ofWords);
  after('v30Grid', 'kitchen', overDishes);
  V30.q = text;
  // Letters typed at 0, 80 and 160 ms give one redraw, at 280.
  clearTimeout(typing);
  typing = setTimeout(() => redraw(), PAUSE);
}

const again = (): void => typeFeedWords(V30.q);

/** Leaves what answers the typed text. */
function ofWords(entries: FeedEntry[]): FeedEntry[] {
  if (!V30.q.trim()) return entries;
  whenWhole(again);
  found = entries.filter(answering(V30.q));
  return found;
}

/** Dishes may hold what somebody cannot eat. */
function overDishes(): void {
  // Blank text leaves the last matches in found, so they must not be used here.
  if (!V30.q.trim()) return;
  // Entries that are no item become an empty array, which flatMap drops.
  const items = found.flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || []);
  draw($('v30F'), html`${askKitchen(V30.q, items)}`);
}
