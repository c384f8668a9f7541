/*
 * Leafs through a group of listings in the overlay "gal". Arrows, thumbnails and swipes all change
 * the index in galState and then call drawGal, which draws the whole overlay anew. openGallery has
 * to fill the list first, as the steps count on its length.
 */
import './gallery.css';
import { closeOverlay, showOverlay } from '../../shell/back/overlays';
import { dotted, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { takeTouch } from '../../shell/touch/touch';
import { wins } from '../card/stars';
import { galleryGroup } from '../card/thumb';
import { bookable } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { listingPicture } from '../listing-art/listing-art';
import { sumLine } from '../prices/first-sum';
import type { CatalogueItem } from '../types';

/** Listings of one kind and area, looked through by their pictures. */
const galState = { list: [] as CatalogueItem[], i: 0 };

export function openGallery(id: string): void {
  const item = DB.items.find(one => one.id === id);
  if (!item) return;
  const group = galleryGroup(item);
  galState.list = group.length ? group : [item];
  // A listing that is not in its group gives -1, which becomes the first picture.
  galState.i = Math.max(0, group.indexOf(item));
  $('gal')!.ontouchstart = swipe;
  drawGal();
}

const FAR = 40;

/** A finger that moves the picture aside leafs on; two fingers do not. */
function swipe({ touches: [from, second], target }: TouchEvent): void {
  const release = ({ changedTouches: [to] }: TouchEvent): void => {
    const [x, y] = [to!.clientX - from!.clientX, to!.clientY - from!.clientY];
    // From (200, 100) to (140, 120) x is -60 and y is 20: more than 40, and more aside than down,
    // so it leafs to the next.
    const aside = Math.abs(x) > Math.max(FAR, Math.abs(y)) && (target as Element).closest('.gal-p');
    if (aside && takeTouch('gallery')) galStep(x < 0 ? 1 : -1);
  };
  // Set at each touch start, so a second finger also removes the handler that the first one left.
  $('gal')!.ontouchend = second ? null : release;
}

/** Steps through the group; after the last comes the first. */
export function galStep(step: number): void {
  const { length } = galState.list;
  // Adding the length keeps a step back from going below zero: in a list of 5, from 0 by -1, (0 -
  // 1 + 5) % 5 is 4.
  galState.i = (galState.i + step + length) % length;
  drawGal();
}

export function galAt(i: number): void {
  galState.i = i;
  drawGal();
}

export const galClose = (): void => closeOverlay('gal');

function drawGal(): void {
  const { list, i } = galState;
  const item = list[i];
  // An index outside the list closes the overlay instead of drawing an empty one.
  if (!item) return galClose();
  draw(
    $('gal'),
    html`<header><b>${item.area} — quick view</b><button aria-label="Close" ${tap('galClose')}>✕</button></header><div class="gal-p">${listingPicture(item)}${
      list.length > 1 &&
      html`<button aria-label="Previous" ${tap('galStep', -1)}>‹</button><button class="next" aria-label="Next" ${tap('galStep', 1)}>›</button>`
    }</div><p><b>${item.name}</b><br>${dotted(
      item.price ? sumLine(item, true) : html`free / on request`,
      label(item.tier),
      wins(item),
    )}</p><button class="btn gold" ${tap(call('galClose'), call('openDetail', item.id))}>${
      bookable(item) ? html`Open &amp; book` : html`Open`
    }</button><div class="gal-s hscroll">${list.map(
      (one, at) =>
        html`<button class="${at === i && 'on'}" aria-label="${one.name}" ${tap('galAt', at)}>${listingPicture(one)}</button>`,
    )}</div>`,
  );
  showOverlay('gal');
}
