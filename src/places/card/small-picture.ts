import { type Html, html } from '../../shell/markup';
import { EMO } from '../catalogue/tables';
import type { CatalogueItem } from '../types';

/** The photo of a listing, else the sign of its category. */
export const smallPicture = ({ img, cat }: Pick<CatalogueItem, 'img' | 'cat'>): Html =>
  img
    ? html`<img src="${img}" alt="" width="64" height="64" loading="lazy" decoding="async" data-lost="remove">`
    : html`<span class="no-ki" aria-hidden="true">${EMO[cat] ?? '📍'}</span>`;
