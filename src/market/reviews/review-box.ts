import { smallPhoto } from '../../shell/storage/light-copies';
import type { Review } from './types';
import './review-box.css';
import { givenStars } from '../../places/card/given-stars';
import { ratedNow } from '../../places/card/stars';
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { ownsShop } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { tenths } from '../../shell/text/text';

/** What guests say about a listing, on its own page. */

const SHOWN = 8;

const photoOf = (photo: string, name: string): Html =>
  html`<a href="${img(photo)}" target="_blank" rel="noopener"><img src="${img(smallPhoto(photo))}" alt="Photo by ${name}" loading="lazy" data-lost="remove"></a>`;

const row = ({ user, rating, body, photo, verified, reply }: Review): Html =>
  html`<li><p class="rv-w"><b>${user.name}</b>${givenStars(rating)}${verified && html`<em>Booked</em>`}</p>${
    body && html`<p>${body}</p>`
  }${photo && photoOf(photo, user.name)}${reply && html`<p class="rv-a">Host: ${reply}</p>`}</li>`;

const mean = (reviews: Review[]): number =>
  Math.round((reviews.reduce((sum, { rating }) => sum + rating, 0) / reviews.length) * 10) / 10;

function content(item: CatalogueItem, reviews: Review[]): Html {
  // Who sells it answers there, and gives no stars.
  const own = ownsShop(item.shop?.slug);
  return html`<h3>Reviews${reviews.length > 0 && html` · ${tenths(mean(reviews))} ★`}</h3>${
    reviews.length > 0 && html`<ul class="rv-l">${reviews.slice(0, SHOWN).map(row)}</ul>`
  }<div class="rv-b">${!own && html`<button class="btn" ${tap('openReview', item.id)}>★ Write a review</button>`}${
    (own ? reviews.length > 0 : reviews.length > SHOWN) &&
    html`<button class="link" ${tap('v336Reviews', `item:${item.srvId}`, item.name)}>What others say ›</button>`
  }</div>`;
}

/** What was read of each listing, for a page that is drawn again. */
const read = new Map<number, Review[]>();

/** Its place on a page; `loadReviews` fills it. */
export function reviewBox(item: CatalogueItem): Html | false {
  const { srvId } = item;
  if (srvId === undefined) return false;
  const reviews = read.get(srvId);
  return html`<section id="revBox" data-item="${srvId}">${reviews && content(item, reviews)}</section>`;
}

/** Fills the box of the listing that is open; reviews that cannot be read leave it empty. */
export async function loadReviews(item: CatalogueItem): Promise<void> {
  const reviews = await api<Review[]>('GET', `items/${item.srvId}/reviews`).catch(() => undefined);
  if (reviews) read.set(item.srvId!, reviews);
  else read.delete(item.srvId!);
  if (reviews) ratedNow(`item:${item.srvId}`, reviews.length ? mean(reviews) : undefined, reviews.length);
  const box = $('revBox');
  if (box?.dataset.item === String(item.srvId)) draw(box, reviews ? content(item, reviews) : nothing);
}

/** A step on `openDetail`: its sheet has a box for every listing that the server knows. */
export function reviewsOnDetail(_: void, id: string): void {
  const item = v30Item(id);
  if (item?.srvId && $('revBox')) void loadReviews(item);
}
