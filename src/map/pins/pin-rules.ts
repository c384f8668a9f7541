import type { CatalogueItem } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { zoomLevel } from '../view';

/** Whether a listing is one of the best of its kind. */
export const isFine = ({ tier }: CatalogueItem): boolean => tier === 'Signature' || tier === 'Premium';

const isTop = (item: CatalogueItem): boolean => isFine(item) || item.pop >= 85;

/** Whether a listing gets the larger pin. */
export const isMajor = (item: CatalogueItem): boolean => isTop(item) || item.cat === 'history';

/** Where two listings have no room beside each other the more important one stays: first those that show from afar. */
export const importance = (item: CatalogueItem): number =>
  (isFine(item) || item.cat === 'history' ? 1000 : 0) + item.pop;

/** Whether a listing's pin may show at the current zoom. */
export const tierVisible = hookPoint(
  'tierVisible',
  (item: CatalogueItem): boolean =>
    isTop(item) ||
    (item.cat === 'history' && item.pop >= 80) ||
    zoomLevel() >= (item.tier === 'Standard' ? 2 : 3),
  ['interests'],
);
