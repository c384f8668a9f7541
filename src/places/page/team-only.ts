import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { v322Sample } from '../catalogue/buying';
import type { CatalogueItem } from '../types';

/** On a sample listing the team reads that guests do not see it, and can change that. */
export const teamOnly = (item: CatalogueItem): Html | false =>
  v322Sample(item) &&
  html`<aside class="x-rx"><p><b>Team only.</b> Guests cannot see this until you make it live.</p>${
    item.srvId !== undefined &&
    html`<button class="btn" ${tap('v336Live', item.srvId, self)}>Make live</button>`
  }</aside>`;
