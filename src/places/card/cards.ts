import './card-actions.css';
import './cards.css';
import type { MapPoint } from '../../map/types';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { dotted, emblem, type Html, html, join, type Part } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { k29T, serverText } from '../../shell/text/words';
import { xOrigin, xXY } from '../../town/streets/distance';
import { awayText } from '../../town/walking/on-foot';
import { bookable, buying } from '../catalogue/buying';
import { isSimilar } from '../catalogue/photos';
import { listingPicture } from '../listing-art/listing-art';
import { boatsLine, sumLine } from '../prices/first-sum';
import type { CatalogueItem } from '../types';
import { stars, wins } from './stars';

/** A place card as a record; features change it before its markup is written. */
export interface CardSpec {
  img: Html;
  name: string;
  tint?: string;
  /** What a tap on the card does. */
  open: Action;
  badge?: Part;
  /** A line over the picture, in quotation marks. */
  quote?: string;
  line1?: Html;
  rate?: Html;
  line2?: Html;
  /** Save key. */
  save?: string;
  share?: Action;
  clip?: string;
  walk?: { at: MapPoint; name: string };
  book?: Action;
  /** Its price has to be asked for. */
  ask?: boolean;
}

export const TINT: Record<string, string> = {
  food: '#fff3df',
  stay: '#e8f0fb',
  experience: '#fde9e6',
  event: '#f3e8fb',
  history: '#e6f4ee',
  transport: '#e4f1fb',
  realestate: '#f6ece3',
  service: '#e7f5f2',
  shop: '#fff8e1',
};

const saveHeart = (key: string, name: string): Html => {
  const on = S.saves.has(key);
  return html`<button title="${k29T(on ? 'Saved' : 'Save')}" aria-label="Save ${name}" aria-pressed="${String(on)}" ${tap('xSave', key)}>${IGI.save(on)}</button>`;
};

const walkButton = ({ at: [x, y], name }: NonNullable<CardSpec['walk']>): Html =>
  html`<button class="v40-f" ${tap('xRoute', Number(x.toFixed(2)), Number(y.toFixed(2)), name.replaceAll("'", ''))}>${ki('walk')}Go</button>`;

/** One place card. Its name is the button of the whole card; the small buttons lie over it. */
export function xCard(card: CardSpec): Html {
  return html`<article class="xcard" data-card><div class="xcard-m" style="background:${card.tint ?? '#f4f6f9'}" ${
    card.clip && html`data-clip="${card.clip}"`
  }>${card.img}${card.badge && html`<b class="xcard-badge">${card.badge}</b>`}${
    card.quote && html`<q>${card.quote}</q>`
  }</div><div class="xcard-tools">${card.share && html`<button title="Share" ${tap(card.share)}>${ki('share')}</button>`}${
    card.save && saveHeart(card.save, card.name)
  }</div><div class="xcard-b"><button class="xcard-open" ${tap(card.open)}>${card.name}</button><p><span>${card.line1}</span>${
    card.rate && html`<span class="xcard-r">${card.rate}</span>`
  }</p>${card.line2 && html`<p><span>${card.line2}</span></p>`}<div class="xcard-go">${card.walk && walkButton(card.walk)}${
    card.book &&
    html`<button class="v40-b" ${
      card.ask ? html`aria-label="Ask for a price: ${card.name}"` : html`aria-label="Book ${card.name}"`
    } ${tap(card.book)}>${card.ask ? html`Ask for a price` : html`Book`}</button>`
  }</div></div></article>`;
}

/** The picture of a listing's card. */
export const xImg = (item: CatalogueItem): Html =>
  html`${listingPicture(item)}${
    item.imgCredit && isSimilar(item.imgCredit) && html`<small class="x-similar">Similar photo</small>`
  }`;

/** The first sentence, for the line over a live listing's picture. */
const firstSentence = (text: string): string => (text.split('.')[0] ?? '').slice(0, 70);

/** The card of a listing; how far it is, is told from the walking start, else from a place or the middle of the map. */
export function xItemCard(item: CatalogueItem, from = xOrigin()): Html {
  const stay = item.cat === 'stay';
  const at = xXY(item);
  const price = item.price > 0 && sumLine(item, true);
  return xCard({
    img: xImg(item),
    name: item.name,
    tint: TINT[item.cat],
    open: call('xPlace', 'item', item.id),
    badge: (stay && price) || (item.live && html`● Live`),
    quote: item.live && item.cat === 'experience' ? firstSentence(item.desc) : '',
    line1: dotted(wins(item), stay ? serverText(item.sub || 'Stay') : price, item.area),
    rate: stars(item.rating, item.nReviews),
    line2: dotted(
      item.halal && html`<b class="good">Halal</b>`,
      emblem(awayText(item, from)),
      boatsLine(item),
      item.shop?.name,
    ),
    save: item.id,
    share: call('shareThing', 'place', item.id, item.name.replaceAll("'", '')),
    clip: item.clips?.[0] && img(item.clips[0].url),
    walk: at ? { at, name: item.name } : undefined,
    book: bookable(item) ? call('openDetail', item.id) : undefined,
    ask: buying(item) === 'ask',
  });
}

/** A row of cards that scrolls sideways. */
export const cardRow = (cards: readonly Html[]): Html =>
  html`<div class="xs-row hscroll">${join(cards)}</div>`;
