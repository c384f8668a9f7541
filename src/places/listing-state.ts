import { keptIds } from '../server/account/kept';
import { type Html, html, label } from '../shell/markup';
import { serverText } from '../shell/text/words';
import type { Word } from '../words';

const STATES: Record<string, Word> = {
  live: 'Live|listing',
  pending: 'Waiting for approval',
  hidden: 'Hidden',
  draft: 'Draft',
};

/** So begin the keys under which the phone holds what was changed of a listing and is not in force yet. */
export const HELD = 'qzw-held-';

export const hasHeld = (listing: number): boolean => keptIds(HELD).includes(listing);

/** Where a listing stands, for those whose it is. */
export const listingState = (status: string): Html =>
  html`<span class="${status === 'live' && 'good'}">${STATES[status] ? label(STATES[status]) : serverText(status)}</span>`;
