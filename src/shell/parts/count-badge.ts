import './count-badge.css';
import type { Word } from '../../words';
import { type Html, html, label } from '../markup';

/** How many wait behind a button; nothing when there are none. */
export const countBadge = (count = 0): Html | false =>
  count > 0 && html`<i class="x-count">${upTo99(count)}</i>`;

/** What a button without a text of its own is called together with its count. */
export const withCount = (name: Word, count: number): Html =>
  html`${label(name)}${count > 0 && ` ${upTo99(count)}`}`;

export const upTo99 = (count: number): string => (count > 99 ? '99+' : String(count));
