import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';

/** What an empty list says while the filter is on, with the way out. */
export const nothingFits = (): Html =>
  html`<p>Nothing fits the filter.</p><button class="btn plain" ${tap('qzfReset')}>Reset the filter</button>`;
