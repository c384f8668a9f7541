import { v30Item } from '../../places/catalogue/find';
import { k31Hours } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import type { FeedEntry } from '../../places/types';
import { type Html, html } from '../../shell/markup';

/** The restaurant or shop for which a card stands. */
function houseOf({ t, id, biz, sk }: FeedEntry): string {
  if (biz) return biz;
  if (t === 'vendor') return id;
  return sk === 'rest' ? (v30Item(id)?.shop?.slug ?? '') : '';
}

const SELLS = ['food', 'shop'];

/** Whether a restaurant or shop is open, and until when. */
export function openUntil(entry: FeedEntry): Html | false {
  const shop = providerOf(houseOf(entry));
  const hours = SELLS.includes(shop?.category ?? '') && k31Hours(shop);
  return hours && html`<span class="v39-open">${hours}</span>`;
}
