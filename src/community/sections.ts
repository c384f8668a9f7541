import { type Html, label } from '../shell/markup';
import type { Word } from '../words';
import type { AskState, Section } from './kinds';

/** What posts are sorted by, in the order of the tabs; the empty key stands for all of them. */
export const K30_SECS: Record<Section | '', Word> = {
  '': 'All',
  moments: 'Moments',
  teams: 'Our teams',
  together: 'Together',
  ask: 'Ask and raise',
  thanks: 'Thank you',
};

/** The areas that the feed can be narrowed to. */
export const K30_AREAS = ['Shela', 'Zandrel Town', 'Manda'] as const;

/** How far a question has come. */
export const K30_STATE: Record<AskState, Word> = {
  open: 'Open|state',
  seen: 'Seen',
  handling: 'Being handled',
  done: 'Done',
};

/** What a section is called; a post of one that this app does not know yet counts as a moment. */
export const k30Secn = (section: string): Html => label(K30_SECS[section as Section] ?? K30_SECS.moments);
