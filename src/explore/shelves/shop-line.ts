import { searchField } from '../../shell/parts/search-field';
import './shop-line.css';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { V341 } from '../category/state';

/** Searching the shop takes a line: nobody picks a village or a day for a basket. */
export const shopLine = (): Html =>
  html`<form class="k27sl" ${on('submit', 'v341Find', 'shop')}>${searchField('Search Shop Zandrel', on('input', 'formText', value), { value: V341.q })}<button class="btn gold">Search</button><button type="button" class="k27all" aria-label="All shelves" ${tap(
    'k27Shelves',
  )}>${ki('shelves')}Shelves</button></form>`;
