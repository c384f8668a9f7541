import './history.css';
import { v334Pic } from '../../places/heritage/pictures';
import { type Html, html } from '../../shell/markup';
import { tag } from '../../shell/parts/parts';
import { historyBook } from './entries';
import type { HistoryEntry, HistoryPhoto } from './types';

/** What the timeline and the reader have in common. */

export const shot = (photo: HistoryPhoto): Html =>
  html`<img src="${v334Pic(photo)}" alt="" loading="lazy" decoding="async" data-lost="remove">`;

/** Only the team sees what waits for a check. */
export const checkMark = ({ status }: HistoryEntry): Html | false =>
  historyBook().team === true && status !== 'ok' && tag(html`To check`, 'gold');
