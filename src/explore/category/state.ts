import { gridLook } from '../../places/card/grid-look';
import type { TasteProfile } from '../types';

/** The page of a category: which one is shown, and what was chosen on it. */
export const V341 = {
  /** A key of `V341_N`. */
  k: 'stay',
  /** The chosen sub-group and area; empty for all. */
  sub: '',
  area: '',
  /** The text of its search form. */
  q: '',
  /** The person's when the category was entered: what is opened there doesn't change its order. */
  taste: undefined as TasteProfile | undefined,
};

/** A category page as it was left for another one. */
export interface Visit {
  k: string;
  sub: string;
  area: string;
  taste: TasteProfile | undefined;
  /** Scroll offset, px. */
  y: number;
}

/** The pages that were looked at before this one, newest last. */
export const V349 = { hist: [] as Visit[] };

/** Forgets what was chosen and where the person came from. */
export function resetPages(): void {
  Object.assign(V341, { k: 'boats', sub: '', area: '', q: '' });
  V349.hist = [];
}

/** Cards stand in a grid: as the person chose, else on the shelves of the shop. */
export const inGrid = (): boolean => gridLook() ?? (V341.k === 'shop' && V341.sub !== '');
