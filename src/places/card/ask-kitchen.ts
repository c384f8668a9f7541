import { type Html, html, label } from '../../shell/markup';
import { eatable, notPromised } from '../search/makes-ill';
import type { CatalogueItem } from '../types';

/** Above a list for somebody who cannot eat all: no kitchen has said that it is not in these. */
export const askKitchen = (typed: string, items: readonly CatalogueItem[]): Html | false =>
  eatable(typed, items, item => item).asksKitchen && askFirst(typed);

export const askFirst = (typed?: string): Html => html`<p class="ck-e">${label(notPromised(typed))}</p>`;
