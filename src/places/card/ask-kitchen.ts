import { type Html, html } from '../../shell/markup';
import { eatable } from '../search/makes-ill';
import type { CatalogueItem } from '../types';

/** Above a list for somebody who cannot eat all: no kitchen has said that it is not in these. */
export const askKitchen = (typed: string, items: readonly CatalogueItem[]): Html | false =>
  eatable(typed, items, item => item).asksKitchen && askFirst();

export const askFirst = (): Html =>
  html`<p class="ck-e">Ask the kitchen before you order: I can’t promise what is in a dish.</p>`;
