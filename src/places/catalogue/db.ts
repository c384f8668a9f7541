import type { CatalogueItem, ShelaPlace } from '../types';

/**
 * The catalogue: listings and the village's printed-map places. The list of listings is
 * replaced when some are dropped, so read it afresh each time.
 */
export const DB: {
  items: CatalogueItem[];
  shelaMap: ShelaPlace[];
  /** The town has said what is sold there: on its first day that is nothing. */
  told?: boolean;
} = {
  items: [],
  shelaMap: [],
};
