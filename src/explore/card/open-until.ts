import { v30Item } from '../../places/catalogue/find';
import { k31Hours, openingOf } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import type { FeedEntry, Provider } from '../../places/types';
import { type Html, html } from '../../shell/markup';

/** The restaurant or shop for which a card stands. */
function houseOf({ t, id, biz, sk }: FeedEntry): string {
  if (biz) return biz;
  if (t === 'vendor') return id;
  return sk === 'rest' ? (v30Item(id)?.shop?.slug ?? '') : '';
}

const SELLS = ['food', 'shop'];

const sellerOf = (entry: FeedEntry): Provider | undefined => {
  const shop = providerOf(houseOf(entry));
  return SELLS.includes(shop?.category ?? '') ? shop : undefined;
};

/** Its restaurant or shop is known to be closed now. */
export function isShut(entry: FeedEntry): boolean {
  const shop = sellerOf(entry);
  return /^closed/.test((shop && openingOf(shop)) ?? '');
}

/** Whether a restaurant or shop is open, and until when. */
export function openUntil(entry: FeedEntry): Html | false {
  const hours = k31Hours(sellerOf(entry));
  return hours && html`<span class="v39-open">${hours}</span>`;
}
