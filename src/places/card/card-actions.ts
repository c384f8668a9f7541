import { hookPoint } from '../../shell/hooks';
import { IGI } from '../../shell/icons/igi';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { v30Item } from '../catalogue/find';
import type { FeedEntry } from '../types';
import { comparison } from './card-taps';
import { v30IsSaved, v30Save } from './saved';
import { isFollowed, isLiked, V31, v31K, v31N } from './social';

/** The row of buttons under a card. */

export interface CardButton {
  name: string;
  markup: Html;
}

const SHOP_WORDS = /kikapu|basket|carv(ed|ing)|kikoi|kanga|jewel|antique|chest|chair|\bmats?\b/i;

/** Something to take home: it goes into the cart instead of being booked for a day. */
export const v40Shop = ({ cat, title }: FeedEntry): boolean => cat === 'shop' || SHOP_WORDS.test(title);

function like(entry: FeedEntry): Html {
  const key = v31K(entry);
  const on = isLiked(key);
  return html`<button class="v40-a" data-lk="${key}" aria-label="Like" aria-pressed="${String(on)}" ${tap(
    'v31Like',
    key,
    self,
  )}>${IGI.heart(on)}<span>${v31N(V31.soc[key]?.likes)}</span></button>`;
}

function save({ t, id }: FeedEntry): Html {
  const on = v30IsSaved(t, id);
  return html`<button class="v40-a" data-sv="${t}:${id}" aria-label="Save" aria-pressed="${String(on)}" ${tap('v40Save', t, id)}>${IGI.save(
    on,
  )}</button>`;
}

const follow = (slug: string): Html =>
  html`<button class="v40-f" data-fol="${slug}" aria-pressed="${String(isFollowed(slug))}" ${tap('v31Follow', slug, self)}>${
    isFollowed(slug) ? 'Following' : 'Follow'
  }</button>`;

export const buyButton = (entry: FeedEntry, ofShop = 'Add to cart'): Html =>
  html`<button class="v40-b" ${tap(comparison(entry) || call('v40Buy', entry.id))}>${v40Shop(entry) ? ofShop : 'Book'}</button>`;

/** Like and save, then what the thing is for: following a business, buying a listing. Areas have none. */
export const v40Acts = hookPoint(
  'v40Acts',
  (entry: FeedEntry): CardButton[] => {
    if (entry.t === 'place') return [];
    const priced = entry.t === 'item' && !entry.biz && (v30Item(entry.id)?.price ?? 0) > 0;
    return [
      { name: 'like', markup: like(entry) },
      { name: 'save', markup: save(entry) },
      ...(entry.t === 'vendor' ? [{ name: 'follow', markup: follow(entry.id) }] : []),
      ...(priced ? [{ name: 'buy', markup: buyButton(entry) }] : []),
    ];
  },
  ['rating', 'quick add'],
);

/** The bookmark of a card. */
export const v40Save = (kind: FeedEntry['t'], id: string): void => void v30Save(kind, id);
