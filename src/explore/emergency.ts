import './emergency.css';
import { ki } from '../shell/icons/icons';
import { type Html, html } from '../shell/markup';
import { tap } from '../shell/operations-table';

/** The way to whoever helps. It stands beside the field, whatever is typed there: nobody has to find the right word. */
export const emergency = (): Html =>
  html`<button type="button" class="xc hn-sos" ${tap('v335Health', 'sos')}>${ki('bell')}Emergency</button>`;
