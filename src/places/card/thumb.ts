import './thumb.css';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { DB } from '../catalogue/db';
import { listingPicture } from '../listing-art/listing-art';
import type { CatalogueItem } from '../types';

/** The listings that a look through the pictures shows together. */
export const galleryGroup = ({ cat, area }: CatalogueItem): CatalogueItem[] =>
  DB.items.filter(item => item.cat === cat && item.area === area);

/** A listing's small picture; a tap opens it large, with those like it. */
export function thumbHTML(item: CatalogueItem): Html {
  const count = galleryGroup(item).length;
  return html`<button class="x-thumbs" aria-label="Look at the pictures" ${tap('openGallery', item.id)}>${listingPicture(item)}${
    count > 1 && html`<small><span>Similar:</span> ${count}📷</small>`
  }</button>`;
}
