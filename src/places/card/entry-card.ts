import { type Html, html, type Part } from '../../shell/markup';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { unitText } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { V331_SEA } from '../categories/sea-trips';
import { listingPicture } from '../listing-art/listing-art';
import { firstSum, isForMany, sumLine, underSum } from '../prices/first-sum';
import type { CatalogueItem, FeedEntry } from '../types';
import { xArt } from './art';

/** What the cards of every list to look through have in common. */

const FACE: Partial<Record<FeedEntry['t'], string>> = { vendor: '🏪', place: '📍' };

export function entryPicture({ imgs, poster, t, cat, id }: FeedEntry): Html {
  const photo = smallPhoto(imgs[0] ?? poster ?? '');
  const item = t === 'item' && v30Item(id);
  if (item) return listingPicture(item, photo);
  return photo
    ? html`<img src="${photo}" alt="" loading="lazy" decoding="async" data-lost="remove">`
    : xArt(cat ?? (t === 'place' ? 'history' : 'service'), id, FACE[t]);
}

/** Its picture in a row: businesses and areas without a photo have the sign of their category. */
export const entryThumb = (entry: FeedEntry): Html | string | undefined =>
  entry.t === 'item' ? entryPicture(entry) : entry.imgs[0] && smallPhoto(entry.imgs[0]);

/** The name over a card: boats that sell one trip together have the trip's. */
export const entryTitle = ({ title, expKey }: FeedEntry): string => {
  const trip = expKey && V331_SEA[expKey];
  return trip ? k29T(trip) : title;
};

/** The line under it: what it is, whose and where. */
export const entryLine = ({ expN, kind, sub }: FeedEntry): string =>
  joined(expN ? k29T('{1} [boat|boats]', expN) : serverText(kind), sub);

export const entryAmount = ({ price, expN }: FeedEntry): string => {
  if (!price) return '';
  return expN ? k29T('from {1}', money(price)) : money(price);
};

/** The listing whose price a card names: of several the cheapest, where its line does not say that already. */
function pricedAs({ t, id, expN, biz, least }: FeedEntry): CatalogueItem | undefined {
  const item = t === 'item' && !expN ? v30Item(biz ? (least ?? '') : id) : undefined;
  return item?.price && (!biz || isForMany(item)) ? item : undefined;
}

/** What a card says that it costs: a listing, for those who come; `bare` without what one is. */
export function entryCosts(entry: FeedEntry, bare = false): Html | string {
  const item = pricedAs(entry);
  if (!item) return bare ? entryAmount(entry) : entryPrice(entry);
  return entry.biz ? html`from ${sumLine(item)}` : sumLine(item, bare);
}

/** The same with what it is for apart, and `beside` it what else one has to know of the price. */
export function entrySum(entry: FeedEntry): { price: Part; unit: string; beside?: Html[] } {
  const item = pricedAs(entry);
  if (!item) return { price: entryAmount(entry), unit: entry.price ? unitText(entry.unit) : '' };
  const first = firstSum(item);
  return { price: entry.biz ? html`from ${first.sum}` : first.sum, unit: first.of, beside: underSum(first) };
}

export const entryPrice = (entry: FeedEntry): string =>
  entry.price ? joined(entryAmount(entry), unitText(entry.unit)) : '';
