import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';

/** What an empty list says while the filter is on, with the way out. */
export const nothingFits = (...then: Action[]): Html =>
  html`<p>Nothing fits the filter.</p><button class="btn" ${tap(call('qzfReset'), ...then)}>Reset the filter</button>`;
