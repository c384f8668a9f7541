import { storedText } from '../../shell/storage/stored';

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

/** Rows or a grid of cards on the category pages; outlives a restart. */
export const gridStore = storedText('qz13g');
export const V343 = { grid: gridStore.get() === '1' };
