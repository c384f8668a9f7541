/*
 * Turns feed entries into the markup of the Discover grids. A large card is first made as a record
 * by v30Card, which is a hook point, and cardMarkup then writes what the record holds. Small tiles
 * skip that record and read the entry directly, so a change made through the hook does not show on
 * them.
 */
import { xArt } from '../places/art';
import { v40Acts } from '../places/card-actions';
import { pictureTap, titleTap } from '../places/card-taps';
import type { FeedEntry } from '../places/types';
import { hookPoint } from '../shell/hooks';
import { ki } from '../shell/icons';
import { type Html, html, isEmpty } from '../shell/markup';
import { type Action, call, tap } from '../shell/operations-table';
import { money0 } from '../shell/text';

/** A card of the Discover grid as a record; features change it before its markup is written. */
export interface DiscoverCard {
  picture: Html;
  /**
   * Empty text leaves the mark out, as it does for `price`.
   */
  badge: string;
  open: Action;
  /** Plays its film. */
  play?: Action;
  title: string;
  more: Action;
  sub: string;
  price: string;
  buttons: Html[];
}

/** The server keeps a small form of its photos beside them. */
const small = (photo: string): string => photo.replace(/(?<!_t)\.jpg$/, '_t.jpg');

/**
 * Takes the first image, then the poster, then a drawing. Photos are asked for in their small
 * form: "a.jpg" becomes "a_t.jpg", while "a_t.jpg" and other file types stay as they are.
 */
const pictureOf = ({ poster, imgs: [first], t, cat, id }: FeedEntry): Html => {
  const photo = first ?? poster;
  return photo
    ? html`<img src="${small(photo)}" alt="" loading="lazy" decoding="async" data-lost="remove">`
    : xArt(cat ?? 'service', id, t === 'vendor' ? '🏪' : undefined);
};

/**
 * A missing price and a price of 0 both give empty text, so no "0" is shown.
 */
const priceOf = ({ price, unit, expN }: FeedEntry): string =>
  price ? `${expN ? 'from ' : ''}${money0(price)}${unit ? ` / ${unit}` : ''}` : '';

export const v30Card = hookPoint(
  'v30Card',
  (entry: FeedEntry): DiscoverCard => ({
    picture: pictureOf(entry),
    badge: entry.nw ? 'New' : '',
    open: pictureTap(entry),
    play: entry.clip ? call('v336View', entry.t, entry.id) : undefined,
    title: entry.title,
    more: titleTap(entry),
    sub: entry.sub,
    price: priceOf(entry),
    buttons: v40Acts(entry).map(({ markup }) => markup),
  }),
  ['view counts'],
);

/** One card; the tall ones break the lines of the grid. */
export function cardMarkup(entry: FeedEntry, tall = false): Html {
  const card = v30Card(entry);
  // An action may have empty markup. Dropping those first lets the length check below leave out
  // the whole button row when nothing remains.
  const buttons = card.buttons.filter(button => !isEmpty(button));
  return html`<article class="dc ${tall && 'tall'}" data-card><div class="dc-m"><button class="dc-p" aria-label="${card.title}" ${tap(
    card.open,
  )}>${card.picture}</button>${card.badge && html`<em>${card.badge}</em>`}${
    card.play && html`<button class="dc-play" aria-label="Watch" ${tap(card.play)}>${ki('play')}</button>`
  }</div><button class="dc-t no-sw" ${tap(card.more)}><b>${card.title}</b><span>${card.sub}</span>${
    card.price && html`<span class="dc-kes">${card.price}</span>`
  }</button>${buttons.length > 0 && html`<div class="dc-a">${buttons}</div>`}</article>`;
}

/** A square of the small grid. */
export const tileMarkup = (entry: FeedEntry, tall: boolean): Html =>
  html`<button class="dt ${tall && 'tall'}" aria-label="${entry.title}" data-card ${tap(
    entry.t === 'vendor' ? titleTap(entry) : call('v336View', entry.t, entry.id),
  )}>${pictureOf(entry)}<i>${entry.clip ? '▶' : entry.imgs.length > 1 && '❐'}</i>${entry.t === 'vendor' && html`<em>🏪</em>`}</button>`;
