import { soldAsOne } from '../../places/search/amounts';
import type { CatalogueItem } from '../../places/types';
import { countedBy, countedOf } from './day-out';

/** Sold for one party: what comes along is counted by itself. */
const FOR_ALL = ['boat', 'day', 'trip', 'visit'];

/** So many of it, or so many hours, were asked for. */
export function askedOf(item: CatalogueItem): number | undefined {
  const { pieces, hours } = countedOf(item);
  if (countedBy(item) === 'hour') return hours;
  return pieces && !FOR_ALL.includes(countedBy(item))
    ? Math.ceil(pieces / (item.cat === 'food' ? soldAsOne(item.name) : 1))
    : undefined;
}
