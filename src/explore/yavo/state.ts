import type { Way } from './reply';
import type { YavoReplyCard, YavoTurn } from './types';

/** One bubble of the chat. */
export interface YavoMessage {
  who: 'yavo' | 'me';
  txt: string;
  /** The question that it answers, and when: tides turn and kitchens close. */
  to?: string;
  at?: number;
  chips?: readonly string[];
  cards?: readonly YavoReplyCard[];
  ways?: readonly Way[];
  /** Stands until the answer is there. */
  typing?: true;
}

/** The chat and what the server hears of it. Both live as long as the page. */
export const chatLog: YavoMessage[] = [];
export const yavoHist: YavoTurn[] = [];
