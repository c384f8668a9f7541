import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { DB } from '../catalogue/db';
import { isTownKnown } from '../catalogue/find';

/** What an empty list says while the filter is on, with the way out. */
export const nothingFits = (...then: Action[]): Html =>
  html`<p>Nothing fits the filter.</p><button class="btn" ${tap(call('qzfReset'), ...then)}>Reset the filter</button>`;

/** What it says when nobody has narrowed it. */
export const nothingYet = (area = ''): Html => {
  if (!isTownKnown())
    return html`This needs the internet the first time. Please try again when you are online.`;
  if (!DB.items.some(({ srvId }) => srvId !== undefined)) return html`Nobody sells here yet`;
  return area ? html`Nothing here yet in ${area}` : html`Nothing here yet`;
};
