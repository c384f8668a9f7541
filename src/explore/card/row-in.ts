import type { FeedEntry } from '../../places/types';
import { $, draw } from '../../shell/page';
import { cardRow, fillRows } from './card-row';

const filled = new WeakSet<HTMLElement>();

/** Draws a row of cards into an element of another feature's screen. */
export function rowIn(id: string, name: string, category: string, entries: FeedEntry[]): void {
  const place = $(id);
  if (!place) return;
  draw(place, cardRow(name, category, entries));
  if (!filled.has(place)) fillRows(place);
  filled.add(place);
}
