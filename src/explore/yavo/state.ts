import type { Action } from '../../shell/operations-table';
import type { Reply } from './rules';
import type { YavoTurn } from './types';

/** Another question or a screen, by what it is called on its button. */
export type Chip = readonly [text: string, does: Action];

/** One bubble of the chat. */
export interface YavoMessage extends Omit<Reply, 'chips' | 'opens'> {
  who: 'yavo' | 'me';
  /** The question that it answers, and when: tides turn and kitchens close. */
  to?: string;
  at?: number;
  chips?: readonly Chip[];
  /** Whom to call stands above it. */
  help?: boolean;
  /** Stands until the answer is there. */
  typing?: true;
}

/** The chat and what the server hears of it. Both live as long as the page. */
export const chatLog: YavoMessage[] = [];
export const yavoHist: YavoTurn[] = [];
