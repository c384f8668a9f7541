import type { Html } from '../../shell/markup';
import type { ListingDraft } from '../types';
import type { UnitsAnswer } from './types';

export interface NewPhoto {
  /** As it was chosen, until it has left the phone, and where that keeps it. */
  file?: File;
  key?: string;
  /** Its picture on this phone, once it is small. */
  small?: string;
  /** None while it is on its way. */
  url?: string;
}

/** What is being done with the units of one listing; it stays while other listings are open. */
export interface Units {
  draft: ListingDraft;
  answer?: UnitsAnswer;
  /** What has just been done. */
  says?: Html;
  /** Photos of the unit that is being added. */
  photos: NewPhoto[];
  /** What an earlier page has left is among them. */
  found?: Promise<void>;
  /** Ends when none of them is on its way any more; tells whether one was refused. */
  coming?: Promise<boolean>;
  /** Photos that are sorted between the listing and its units, in the order in which they were chosen. */
  sorted: { url: string; to?: number }[];
  /** The listing that gets the photos which are tapped. */
  target?: number;
}

const all = new WeakMap<ListingDraft, Units>();

export function unitsOf(draft: ListingDraft): Units {
  const known = all.get(draft) ?? { draft, photos: [], sorted: [] };
  all.set(draft, known);
  return known;
}
