import type { CatalogueItem, ShelaPlace } from '../types';

/**
 * The catalogue: listings and the village's printed-map places. The list of listings is
 * replaced when some are dropped, so read it afresh each time.
 */
export const DB: { items: CatalogueItem[]; shelaMap: ShelaPlace[] } = {
  items: [],
  shelaMap: [],
};
