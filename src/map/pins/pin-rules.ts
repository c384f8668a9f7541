import type { CatalogueItem } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { zoomLevel } from '../view';

const isTop = (item: CatalogueItem): boolean =>
  item.tier === 'Signature' || item.tier === 'Premium' || item.pop >= 85;

/** Whether a listing gets the larger pin. */
export const isMajor = (item: CatalogueItem): boolean => isTop(item) || item.cat === 'history';

/** Whether a listing's pin may show at the current zoom. */
export const tierVisible = hookPoint(
  'tierVisible',
  (item: CatalogueItem): boolean =>
    isTop(item) ||
    (item.cat === 'history' && item.pop >= 80) ||
    zoomLevel() >= (item.tier === 'Standard' ? 2 : 3),
  ['overview', 'interests'],
);
