import { type Html, html, nothing } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import type { CatalogueItem, PhotoCredit } from '../types';
import { DB } from './db';

/** The packaged photos by kind and id, such as "item:sail-sunset". */
let photos: Record<string, PhotoCredit> = {};

export const xPh = (key: string): PhotoCredit | undefined => photos[key];

/** Gives a listing without a picture its packaged one. */
export function addPhoto(item: CatalogueItem): void {
  const photo = item.img ? undefined : xPh(`item:${item.id}`);
  if (photo) Object.assign(item, { img: photo.f, imgCredit: photo });
}

export function xPhotosInit(table: Record<string, PhotoCredit>): void {
  photos = table;
  DB.items.forEach(addPhoto);
}

/** A photo of something alike says so, except a business's own credit. */
export const isSimilar = (photo: { c?: string; s?: number }): boolean =>
  photo.s === 1 && !photo.c?.startsWith('Photos: ');

export const xCredit = (photo?: { c?: string; s?: number }): Html =>
  photo?.c ? html`${isSimilar(photo) && html`<b>Similar photo</b> · `}📷 ${serverText(photo.c)}` : nothing;
