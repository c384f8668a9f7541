import { gridLook } from '../../places/card/grid-look';

/** The page of a category: which one is shown, and what was chosen on it. */
export const V341 = {
  /** A key of `V341_N`. */
  k: 'stay',
  /** The chosen sub-group and area; empty for all. */
  sub: '',
  area: '',
  /** The text of its search form. */
  q: '',
  /** Who comes to stay. */
  g: { rooms: 1, adults: 2, kids: 0 },
};

/** A category page as it was left for another one. */
export interface Visit {
  k: string;
  sub: string;
  area: string;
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
