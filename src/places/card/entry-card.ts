import { type Html, html } from '../../shell/markup';
import { money } from '../../shell/text';
import type { FeedEntry } from '../types';
import { xArt } from './art';

/** What the cards of every list to look through have in common. */

/** The server keeps a small form of its photos beside them. */
const small = (photo: string): string => photo.replace(/(?<!_t)\.jpg$/, '_t.jpg');

const FACE: Partial<Record<FeedEntry['t'], string>> = { vendor: '🏪', place: '📍' };

export function entryPicture({ imgs, poster, t, cat, id }: FeedEntry): Html {
  const photo = imgs[0] ?? poster;
  return photo
    ? html`<img src="${small(photo)}" alt="" loading="lazy" decoding="async" width="400" height="500" data-lost="remove">`
    : xArt(cat ?? (t === 'place' ? 'history' : 'service'), id, FACE[t]);
}

export const entryPrice = ({ price, unit, expN }: FeedEntry): string =>
  price ? [`${expN ? 'from ' : ''}${money(price)}`, unit].filter(Boolean).join(' · ') : '';
