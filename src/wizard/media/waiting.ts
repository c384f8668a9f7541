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
  /** Why the server did not take it. */
  why?: string;
}

export interface Line {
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

const lines = new Map<number, Line>();

export function lineOf({ id }: ListingDraft): Line {
  const line = lines.get(id) ?? { list: [], refused: [], gone: 0, warnings: [] };
  lines.set(id, line);
  return line;
}

export const waitingPhotos = (draft: ListingDraft): Outgoing[] =>
  lineOf(draft).list.filter(({ film }) => !film);
