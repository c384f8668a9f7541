import type { Action } from '../../shell/operations-table';
import type { YavoReplyCard } from './types';

/** What the phone answers by itself. */
export interface Reply {
  says: string;
  /** What may be asked next. */
  chips?: readonly string[];
  /** Screens that go on from there: their names, and what opens them. */
  ways?: readonly Way[];
  cards?: readonly YavoReplyCard[];
  /** A screen that says it better opens at once. */
  opens?: Action | readonly Action[];
  /** It answers what may be meant. */
  isGuess?: boolean;
  /** It only says what the search shows. */
  isFound?: true;
  /** Only that the phone does not know it. */
  unknown?: true;
}

export type Way = readonly [name: string, open: Action | readonly Action[]];

/** One sentence after the other, as far as they are there. */
export const saying = (...parts: (string | false | undefined)[]): string => parts.filter(Boolean).join(' ');
