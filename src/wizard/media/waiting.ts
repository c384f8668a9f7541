import { type Beginner, begunBy } from '../../server/account/person';
import type { Html } from '../../shell/markup';
import type { PhotoMeta } from '../state';
import type { ListingDraft } from '../types';

/** What waits to leave the phone, draft by draft. */

export interface Outgoing {
  file: File;
  /** As it was called on the phone. */
  name: string;
  film?: true;
  /** It has been shrunk. */
  ready?: boolean;
  /** Of a photo. */
  meta?: PhotoMeta;
  /** Of a film. */
  poster?: Blob | null;
  light?: Blob;
  /** Its person has put it in force, also where others see the listing. */
  agreed?: boolean;
  /** Where the phone keeps it. */
  key?: string;
  /** It lay there already: another tab may be sending it. */
  found?: true;
  /** Why the server did not take it. */
  why?: string;
}

export interface Line {
  /** Whoever has chosen them. */
  by: Beginner;
  list: Outgoing[];
  /** What the server did not take, until its person takes it away. */
  refused: Outgoing[];
  /** What an earlier day left has joined the list. */
  whole?: Promise<void>;
  /** Photos that went out since the line was last empty. */
  gone: number;
  /** Ends when nothing waits any more. */
  running?: Promise<void>;
  /** What is wrong with photos, and why some were left out. */
  warnings: Html[];
  /** What is being done with a film. */
  film?: Html;
  filmFailed?: boolean;
}

/** By the record of the draft: each person on this phone has their own. */
const lines = new WeakMap<ListingDraft, Line>();

export function lineOf(draft: ListingDraft): Line {
  const line = lines.get(draft) ?? { by: begunBy(), list: [], refused: [], gone: 0, warnings: [] };
  lines.set(draft, line);
  return line;
}

export const waitingPhotos = (draft: ListingDraft): Outgoing[] =>
  lineOf(draft).list.filter(({ film }) => !film);
