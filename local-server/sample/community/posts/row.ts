import type { AskState } from '../../../../src/community/kinds';
import type { DayCatch } from '../../../../src/community/types';
import type { CircleKey } from '../circles';
import type { Writer } from './people';

/** A sample post, as short as it can be written down. */
export interface Row {
  by: Writer;
  /** How many days ago, and at what time of the day. */
  at: string;
  area?: 'Shela' | 'Zandrel Town' | 'Manda' | 'Pate' | 'Matondoni' | 'Kipungani';
  says: string;
  /** Names of pictures; those of films begin with "film-". */
  shows?: string;
  /** Packaged listings by their id, others by their title. */
  tags?: string[];
  /** How many people reacted. */
  liked?: number;
  /** Each as "who: words"; "#dhow" for words is a sticker, and a picture stands in brackets at the end. */
  replies?: string[];
  state?: AskState;
  catch?: DayCatch;
  booked?: true;
  /** Placed by the team. */
  demo?: true;
  /** Waits for the team. */
  held?: true;
  circle?: CircleKey;
  /** The question that it asks. */
  asks?: string;
  /** The answers to it, and how many people chose each. */
  answers?: Record<string, number>;
}
