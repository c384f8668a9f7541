import './cards.css';
import { heart, v40Acts } from '../../places/card/card-actions';
import { opening, pictureTap, titleTap } from '../../places/card/card-taps';
import { entryLine, entryPicture, entrySum, entryTitle } from '../../places/card/entry-card';
import { v31K } from '../../places/card/social';
import { v30Item } from '../../places/catalogue/find';
import { isSimilar } from '../../places/catalogue/photos';
import { v43Name } from '../../places/categories/sub-groups';
import { photosOf } from '../../places/listing-art/listing-art';
import type { FeedEntry } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, label, nothing, type Part } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import { k27Season } from './best-months';
import { k27Dist } from './distance';
import { k27Highlights } from './highlights';
import { openUntil } from './open-until';

/** A card of the explore sheet as a record; features change it before its markup is written. */
export interface ExploreCard {
  /** Things to take home are small and square, other listings tell more. Businesses and areas have a look of their own. */
  look: '' | 'k27 k27p' | 'k27 k27l';
  picture: Html;
  /** So many photos can be looked through on the card. */
  photos: number;
  /** Small labels over the picture. */
  marks: (Word | Html)[];
  /** Saves it, in the corner of the picture. */
  heart: Html;
  /** Plays its film among those of its row. */
  play?: Action;
  title: string;
  sub: string;
  /** How far away it is, behind the line under the title. */
  away: Html;
  /** Lines of their own: when it is best, and what it has. */
  more: Html;
  price: Part;
  unit: string;
  /** What else one has to know of the price. */
  beside?: Html[];
  /** How guests rate it, over the price. */
  rating: Html;
  buttons: Html[];
}

const MOST_PHOTOS = 5;

/** Buttons that stand elsewhere on the card of a listing, or not at all. */
const ELSEWHERE = ['like', 'save', 'rating'];

/** A card of Explore. */
export const v39Card = hookPoint(
  'v39Card',
  (entry: FeedEntry, row: string, index: number): ExploreCard => {
    const title = entryTitle(entry);
    const acts = v40Acts(entry);
    const card: ExploreCard = {
      look: '',
      picture: entryPicture(entry),
      photos: 0,
      marks: entry.credit && isSimilar(entry.credit) ? ['Similar photo'] : [],
      heart: nothing,
      play: entry.clip ? call('v45Play', row, index) : undefined,
      title,
      sub: entryLine(entry),
      away: nothing,
      more: html`${openUntil(entry)}`,
      ...entrySum(entry),
      rating: acts.find(({ name }) => name === 'rating')?.markup ?? nothing,
      buttons: acts.flatMap(({ name, markup }) => (name === 'rating' ? [] : markup)),
    };
    // One card may stand for a business.
    if (entry.t !== 'item' || entry.biz) return card;
    const item = v30Item(entry.id);
    const product = (item ?? entry).cat === 'shop';
    return {
      ...card,
      look: product ? 'k27 k27p' : 'k27 k27l',
      photos: Math.min(MOST_PHOTOS, item ? photosOf(item).length : 0),
      heart: heart(entry, title),
      sub: item?.area || entry.sub,
      away: !product && item ? k27Dist(item) : nothing,
      more:
        !product && item ? join([openUntil(entry), k27Season(item), k27Highlights(item, entry)]) : nothing,
      buttons: acts.flatMap(({ name, markup }) => (ELSEWHERE.includes(name) ? [] : markup)),
    };
  },
  ['group mark', 'made here'],
);

/** One card of a row; its index is its place in the list that its film plays in. */
export function v45Card(entry: FeedEntry, category: string, row: string, index: number): Html {
  const card = v39Card(entry, row, index);
  const { title, photos, play } = card;
  // What a product is, its picture says.
  const kind = entry.sk && entry.sk !== 'more' && !card.look.includes('k27p');
  return html`<article class="v39c ${card.look} ${entry.why && 'told'}" data-card>${
    entry.why && html`<p class="k11why">${entry.why}</p>`
  }<button class="v39-m" data-twice="${v31K(entry)}" aria-label="${title}" ${
    entry.clip && html`data-clip="${entry.clip}"`
  } ${photos > 1 && html`data-ph="${photos}" data-id="${entry.id}" style="--ph:${photos}"`} ${tap(
    ...opening(entry, category, pictureTap(entry)),
  )}>${card.picture}${kind && html`<small class="v43-sk">${label(entry.skn ?? v43Name(category, entry.sk!))}</small>`}${card.marks.map(
    mark => html`<small class="v39-sim">${label(mark)}</small>`,
  )}</button>${card.heart}${
    play && html`<button class="v39-play" aria-label="Watch ${title}" ${tap(play)}>${ki('play')}</button>`
  }<button class="v39-tx" ${tap(...opening(entry, category, titleTap(entry)))}><b>${title}</b><span class="v39-at">${card.sub} ${card.away}</span>${card.more}</button>${card.rating}${
    card.price &&
    html`<p class="v39-kes">${card.price}${card.unit && html` <small>${card.unit}</small>`}${card.beside}</p>`
  }<div class="v40-acts">${card.buttons}</div></article>`;
}
