import './parts.css';
import type { FeedEntry } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';
import { cardRow } from '../card/card-row';
import { inGrid } from './state';

/** The pieces that the blocks of a category page are made of. */

/** The heading of a section; what leads on stands at its end. */
export const v341H = (title: Word | Html, more?: Html | false): Html =>
  html`<header class="k11h3"><h3>${label(title)}</h3>${more}</header>`;

/** A row of cards whose films play one after another; entries of another category name it in `ck`. */
export const v341Row = (entries: FeedEntry[], category: string, row: string): Html =>
  cardRow(`h_${row}`, category, entries, { whole: inGrid() });
