import './card-actions.css';
import { hookPoint } from '../../shell/hooks';
import { IGI } from '../../shell/icons/igi';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { forSale, soldOut, v344IsShop } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { v343K } from '../categories/sub-groups';
import type { FeedEntry } from '../types';
import { comparison } from './card-taps';
import { entryTitle } from './entry-card';
import { K27_HEART, v30IsSaved, v30Save } from './saved';
import { isFollowed, isLiked, V31, v31K, v31N } from './social';

/** The row of buttons under a card. */

export interface CardButton {
  name: string;
  markup: Html;
}

/** Something to take home: it goes into the cart instead of being booked for a day. */
const v40Shop = (entry: FeedEntry): boolean => v344IsShop({ cat: entry.cat, k6: v343K(entry) });

function like(entry: FeedEntry): Html {
  const key = v31K(entry);
  const on = isLiked(key);
  return html`<button class="v40-a" data-lk="${key}" aria-label="Like ${entryTitle(entry)}" aria-pressed="${String(on)}" ${tap(
    'v31Like',
    key,
    self,
  )}>${IGI.heart(on)}<span>${v31N(V31.soc[key]?.likes)}</span></button>`;
}

function save(entry: FeedEntry): Html {
  const { t, id } = entry;
  const on = v30IsSaved(t, id);
  return html`<button class="v40-a" data-sv="${t}:${id}" aria-label="Save ${entryTitle(entry)}" aria-pressed="${String(on)}" ${tap('v40Save', t, id)}>${IGI.save(
    on,
  )}</button>`;
}

/** The heart in the corner of a listing's photo saves it too. */
export function heart({ t, id }: FeedEntry, title: string): Html {
  const on = v30IsSaved(t, id);
  return html`<button class="k27hrt" data-sv="${t}:${id}" aria-label="Save ${title}" aria-pressed="${String(on)}" ${tap('v40Save', t, id)}>${K27_HEART(
    on,
  )}</button>`;
}

const follow = (slug: string): Html =>
  html`<button class="v40-f" data-fol="${slug}" aria-pressed="${String(isFollowed(slug))}" ${tap('v31Follow', slug, self)}>${
    isFollowed(slug) ? html`Following` : html`Follow`
  }</button>`;

const isService = (entry: FeedEntry): boolean =>
  v343K(entry).startsWith('services.') || entry.cat === 'service';

/** What the buy button says, and what it says to somebody who hears it among others. */
function buyWords(entry: FeedEntry, short: boolean): [word: Html, name: Html] {
  const title = entryTitle(entry);
  // Nobody rents a house or buys land with one tap.
  if (v343K(entry).startsWith('property.')) return [html`Ask`, html`aria-label="Ask about ${title}"`];
  if (isService(entry)) return [html`Request this`, html`aria-label="Request this: ${title}"`];
  if (!v40Shop(entry)) return [html`Book`, html`aria-label="Book ${title}"`];
  return short
    ? [html`Buy`, html`aria-label="Buy ${title}"`]
    : [html`Add to cart`, html`aria-label="Add to cart: ${title}"`];
}

export function buyButton(entry: FeedEntry, short = false): Html {
  if (entry.t === 'item' && soldOut(v30Item(entry.id) ?? {}))
    return html`<button class="v40-b" disabled>Sold out</button>`;
  const [word, name] = buyWords(entry, short);
  return html`<button class="v40-b" ${!short && html`data-buy="${entry.id}"`} ${name} ${tap(comparison(entry) || call('v40Buy', entry.id))}>${word}</button>`;
}

/** Like and save, then what the thing is for: following a business, buying a listing. Areas have none. */
export const v40Acts = hookPoint(
  'v40Acts',
  (entry: FeedEntry): CardButton[] => {
    if (entry.t === 'place') return [];
    const item = entry.t === 'item' && !entry.biz && v30Item(entry.id);
    return [
      { name: 'like', markup: like(entry) },
      { name: 'save', markup: save(entry) },
      ...(entry.t === 'vendor' ? [{ name: 'follow', markup: follow(entry.id) }] : []),
      ...(item && forSale(item) ? [{ name: 'buy', markup: buyButton(entry) }] : []),
    ];
  },
  ['rating', 'quick add'],
);

/** The bookmark of a card. */
export const v40Save = (kind: FeedEntry['t'], id: string): void => void v30Save(kind, id);
