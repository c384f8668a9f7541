import { api } from '../../server/requests/api';
import { SV } from '../../server/state';

/** The answer of GET marks: what guests say about listings in a word or two. */
export interface GuestMarks {
  /** By key, what the tags are called. */
  tags: Record<string, string>;
  /** The listings that have each tag, by their server ids; the most marked first. */
  top: Record<string, { id: number }[]>;
  /** The tags that the person has given, by listing. */
  mine: Record<string, string[]>;
}

/** None until they were read. */
export const MARKS = { all: undefined as GuestMarks | undefined };

export async function k25MarksLoad(): Promise<void> {
  if (!SV.on) return;
  MARKS.all = await api<GuestMarks>('GET', 'marks').catch(() => MARKS.all);
}
