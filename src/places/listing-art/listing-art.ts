import './listing-art.css';
import { type Html, html } from '../../shell/markup';
import { xArt } from '../card/art';
import type { CatalogueItem } from '../types';

/** The pictures of listings: photos, and drawings of what has none. Asked wherever a listing is shown. */

export type Listing = Pick<CatalogueItem, 'id' | 'srvId' | 'name' | 'cat' | 'img'>;

/** The drawings, which come after the first screen. */
export const K28: { art?: typeof import('./drawings') } = {};

/** What a listing is, as a drawing; a plain one until the drawings have come. */
export const listingArt = (item: Listing): Html => K28.art?.drawing(item) ?? xArt(item.cat, item.id);

/** Those of its photos that are shown. */
const shown = (item: Listing, photos: string[]): string[] => K28.art?.shownPhotos(item, photos) ?? photos;

export const photosOf = (item: CatalogueItem): string[] =>
  shown(item, item.photos?.length ? item.photos : item.img ? [item.img] : []);

/** Its photo, else its drawing. A photo that cannot be had makes way for the drawing. */
export function listingPicture(item: Listing, photo = item.img): Html {
  const [address] = photo ? shown(item, [photo]) : [];
  return address
    ? html`<img src="${address}" alt="" loading="lazy" decoding="async" data-lost="remove" data-of="${item.id}">`
    : listingArt(item);
}
