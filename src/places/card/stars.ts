import { type Html, html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { tenths } from '../../shell/text/text';
import { v30Item } from '../catalogue/find';
import { providerOf } from '../catalogue/providers';
import { dropFeed } from '../feed/feed-state';
import type { CatalogueItem } from '../types';

/** How guests rate a thing. Its own record keeps that, the listing's or the business's, and every screen reads it there. */

/** A rating to one decimal. */
export const starText = (rating: number): string => `★ ${tenths(rating)}`;

/** The rating and by how many people; nothing as long as there is none. */
export const stars = (rating?: number, reviews = 0): Html | undefined =>
  rating && reviews ? html`★ <b>${tenths(rating)}</b> (${reviews})` : undefined;

/** How often the community has cheered a listing. */
export const wins = ({ littleWins: n }: CatalogueItem): Html | false => n > 0 && html`🏆 ${n} [win|wins]`;

interface Rated {
  rating?: number;
  reviews?: number;
}

/** The rating of a thing by its social key. */
export function ratedAs(key: string): Rated {
  const [kind, id = ''] = key.split(':');
  const item = kind === 'item' ? v30Item(id) : undefined;
  if (item) return { rating: item.rating, reviews: item.nReviews };
  return (kind === 'vendor' && providerOf(id)) || {};
}

/** Whoever hears how a thing is rated now tells it here; the screens that show it follow. */
export function ratedNow(key: string, rating: number | undefined, reviews: number): void {
  const before = ratedAs(key);
  if (before.rating === rating && before.reviews === reviews) return;
  const [kind, id = ''] = key.split(':');
  if (kind === 'item') Object.assign(v30Item(id) ?? {}, { rating, nReviews: reviews });
  if (kind === 'vendor') Object.assign(providerOf(id) ?? {}, { rating, reviews });
  dropFeed();
  for (const place of document.querySelectorAll(`[data-stars="${CSS.escape(key)}"]`))
    draw(place, html`${stars(rating, reviews)}`);
}
