import './cards.css';
import { v40Acts } from '../../places/card/card-actions';
import { pictureTap, titleTap } from '../../places/card/card-taps';
import { entryLine, entryPicture, entryPrice, entryTitle } from '../../places/card/entry-card';
import { isSimilar } from '../../places/catalogue/photos';
import { v43Name } from '../../places/categories/sub-groups';
import type { FeedEntry } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** A card of the explore sheet as a record; features change it before its markup is written. */
export interface ExploreCard {
  picture: Html;
  /** Small labels over the picture. */
  marks: Word[];
  /** Plays its film among those of its row. */
  play?: Action;
  title: string;
  sub: string;
  price: string;
  buttons: Html[];
}

export const v39Card = hookPoint(
  'v39Card',
  (entry: FeedEntry, row: string, index: number): ExploreCard => ({
    picture: entryPicture(entry),
    marks: entry.credit && isSimilar(entry.credit) ? ['Similar photo'] : [],
    play: entry.clip ? call('v45Play', row, index) : undefined,
    title: entryTitle(entry),
    sub: entryLine(entry),
    price: entryPrice(entry),
    buttons: v40Acts(entry).map(({ markup }) => markup),
  }),
  ['property', 'group mark', 'made here'],
);

/** One card of a row; its index is its place in the list that its film plays in. */
export function v45Card(entry: FeedEntry, category: string, row: string, index: number): Html {
  const card = v39Card(entry, row, index);
  return html`<article class="v39c" data-card><button class="v39-m" aria-label="${card.title}" ${
    entry.clip && html`data-clip="${entry.clip}"`
  } ${tap(pictureTap(entry))}>${card.picture}${
    entry.sk !== 'more' && html`<small class="v43-sk">${label(v43Name(category, entry.sk!))}</small>`
  }${card.marks.map(
    mark => html`<small class="v39-sim">${label(mark)}</small>`,
  )}</button>${card.play && html`<button class="v39-play" aria-label="Watch ${card.title}" ${tap(card.play)}>${ki('play')}</button>`}<button class="v39-tx" ${tap(
    titleTap(entry),
  )}><b>${card.title}</b><span>${card.sub}</span><span class="v39-kes">${card.price}</span></button><div class="v40-acts">${
    card.buttons
  }</div></article>`;
}
