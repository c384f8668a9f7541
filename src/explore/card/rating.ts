import type { CardButton } from '../../places/card/card-actions';
import { entryTitle } from '../../places/card/entry-card';
import { V31, v31K } from '../../places/card/social';
import { stars } from '../../places/card/stars';
import type { FeedEntry } from '../../places/types';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';

/** How guests rate a listing stands before what it is for, and leads to what they wrote. Without a rating there are no stars. */
export function withRating(buttons: CardButton[], entry: FeedEntry): CardButton[] | undefined {
  if (entry.t !== 'item' || entry.biz || !buttons.length) return;
  const key = v31K(entry);
  const rated = stars(entry.rating, entry.nr || V31.soc[key]?.comments);
  if (!rated) return;
  const at = buttons.findIndex(({ name }) => name === 'buy' || name === 'follow');
  const markup = html`<button class="v40-r" title="Rating and reviews" data-stars="${key}" ${tap(
    'v336Reviews',
    key,
    entryTitle(entry),
  )}>${rated}</button>`;
  return buttons.toSpliced(at < 0 ? buttons.length : at, 0, { name: 'rating', markup });
}
