/*
 * Draws an order's small picture from the photo kept on the order, else from its listing, else as
 * an emoji for its category, with a pin where the table has none.
 */
import { itemBySrv } from '../places/merge';
import { EMO } from '../places/tables';
import { img } from '../server/api';
import { type Html, html } from '../shell/markup';
import { smallPicture } from './parts';
import type { Order } from './types';

/** The picture of what was ordered, also when its listing is gone. */
export function photoOf({ item, cat = '' }: Order): Html {
  // Only the first ".jpg" is swapped: "sail.jpg" is loaded as "sail_t.jpg".
  if (item.photo)
    return html`<img src="${img(item.photo.replace('.jpg', '_t.jpg'))}" alt="" width="64" height="64" loading="lazy" data-lost="remove">`;
  const listing = itemBySrv(item.id);
  return listing
    ? smallPicture(listing)
    : html`<span class="no-ki" aria-hidden="true">${EMO[cat] ?? '📍'}</span>`;
}
