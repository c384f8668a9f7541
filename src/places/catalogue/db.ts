import type { CatalogueItem, ShelaBusiness, ShelaPlace } from '../types';

/**
 * The catalogue: listings, the village's business directory and its printed-map places. The list of listings is
 * replaced when some are dropped, so read it afresh each time.
 */
export const DB: { items: CatalogueItem[]; shela: ShelaBusiness[]; shelaMap: ShelaPlace[] } = {
  items: [],
  shela: [],
  shelaMap: [],
};
