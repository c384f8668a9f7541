import { v42Dated } from '../places/sections';
import { EMO } from '../places/tables';
import type { CatalogueItem } from '../places/types';
import { type Html, html } from '../shell/markup';

/** Pieces that cart, booking and checkout share. */

/** A number between "one fewer" and "one more"; `less` and `more` are what the buttons do. */
export const stepper = (value: number, less: Html, more: Html): Html =>
  html`<span class="stp"><button type="button" aria-label="One fewer" ${less}>−</button><b aria-live="polite">${value}</b><button type="button" aria-label="One more" ${more}>+</button></span>`;

/** The photo of a listing, else the sign of its category. */
export const smallPicture = ({ img, cat }: CatalogueItem): Html =>
  img
    ? html`<img src="${img}" alt="" width="64" height="64" loading="lazy" decoding="async" data-lost="remove">`
    : html`<span class="no-ki" aria-hidden="true">${EMO[cat] ?? '📍'}</span>`;

/** Bookings need a day before they are paid; the kitchen's own box dates food. */
export const needsDay = (item: CatalogueItem): boolean => v42Dated(item) && item.cat !== 'food';

export const counted = (count: number, one: string, many = `${one}s`): string =>
  `${count} ${count === 1 ? one : many}`;
