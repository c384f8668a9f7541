import type { FeedEntry } from '../../places/types';
import type { Html } from '../../shell/markup';
import { cardRow } from '../card/card-row';
import { inGrid } from './state';

/** A row of cards whose films play one after another; entries of another category name it in `ck`. */
export const v341Row = (entries: FeedEntry[], category: string, row: string): Html =>
  cardRow(`h_${row}`, category, entries, { whole: inGrid() });
