import type { Html } from '../../shell/markup';
import type { Chosen, ChosenPhotos } from '../media/chosen';
import type { ListingDraft } from '../types';
import type { UnitsAnswer } from './types';

/** Photos that are sorted go to a listing, once somebody has said to which. */
export type Sorted = Chosen & { to?: number };

/** What is being done with the units of one listing; it stays while other listings are open. */
export interface Units {
  draft: ListingDraft;
  answer?: UnitsAnswer;
  /** What has just been done. */
  says?: Html;
  /** Photos of the unit that is being added. */
  photos?: ChosenPhotos;
  /** Photos that are sorted between the listing and its units, in the order in which they were chosen. */
  sorted?: ChosenPhotos<Sorted>;
  /** The listing that gets the photos which are tapped. */
  target?: number;
  /** The sorted photos are being saved, or waited for. */
  saving?: boolean;
}

const all = new WeakMap<ListingDraft, Units>();

export function unitsOf(draft: ListingDraft): Units {
  const known = all.get(draft) ?? { draft };
  all.set(draft, known);
  return known;
}
