import './entry.css';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { QuickSection } from '../../shell/quick/sections';

/** The way to the written basket, over all quick actions. */
export const withBasket = (sections: QuickSection[]): QuickSection[] => [
  {
    tiles: [],
    more: html`<button class="x-box k33e" ${tap('k33Basket')}><b>Just tell us what you want</b><small>“30 samosas, 2 coffees, korosho” — we find who has it</small></button>`,
    place: 'top',
  },
  ...sections,
];
