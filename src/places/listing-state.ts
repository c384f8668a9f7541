import { type Html, html, label } from '../shell/markup';
import { serverText } from '../shell/text/words';
import type { Word } from '../words';

const STATES: Record<string, Word> = {
  live: 'Live|listing',
  pending: 'Waiting for approval',
  hidden: 'Hidden',
  draft: 'Draft',
};

/** Where a listing stands, for those whose it is. */
export const listingState = (status: string): Html =>
  html`<span class="${status === 'live' && 'good'}">${STATES[status] ? label(STATES[status]) : serverText(status)}</span>`;
