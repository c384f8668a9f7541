import './thumb.css';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { DB } from '../catalogue/db';
import { COLORS, EMO } from '../catalogue/tables';
import type { CatalogueItem } from '../types';
import { seedSum } from './art';

const wave = (y: number, bend: number, fill: string, opacity: number): Html =>
  html`<path d="M0 ${y}Q30 ${y - bend} 60 ${y}T120 ${y}V120H0Z" fill="${fill}" fill-opacity="${opacity}"/>`;

/** The square picture of a listing without a photo: always the same for the same listing. */
export function thumbSVG({ id, cat }: Pick<CatalogueItem, 'id' | 'cat'>, width = 120): Html {
  const sum = seedSum(id);
  const sky = `background:linear-gradient(135deg,${COLORS[cat] ?? '#888'},#173a63)`;
  return html`<svg class="x-thumb no-ki" style="${sky}" viewBox="0 0 120 120" width="${width}" height="${width}" aria-hidden="true"><circle cx="${90 - (sum % 30)}" cy="${20 + (sum % 14)}" r="11" fill="#f9c200" fill-opacity=".9"/>${wave(
    86 + (sum % 8),
    12,
    '#2e79c2',
    0.75,
  )}${wave(98 + (sum % 6), 10, '#1f4e8c', 0.8)}<text x="60" y="70" font-size="40" text-anchor="middle">${EMO[cat] ?? '📍'}</text></svg>`;
}

/** The listings that a look through the pictures shows together. */
export const galleryGroup = ({ cat, area }: CatalogueItem): CatalogueItem[] =>
  DB.items.filter(item => item.cat === cat && item.area === area);

/** Its photo; the drawing behind it shows when there is none, or when it cannot be had. */
export const picture = (item: CatalogueItem, width?: number): Html =>
  html`${item.img && html`<img src="${item.img}" alt="" loading="lazy" data-lost="remove">`}${thumbSVG(item, width)}`;

/** A listing's small picture; a tap opens it large, with those like it. */
export function thumbHTML(item: CatalogueItem): Html {
  const count = galleryGroup(item).length;
  return html`<button class="x-thumbs" aria-label="Look at the pictures" ${tap('openGallery', item.id)}>${picture(item)}${
    count > 1 && html`<small>${count}📷</small>`
  }</button>`;
}
