import type { CatalogueItem } from '../../places/types';
import { townMoment } from '../../shell/calendar/dates';
import { keptIn, type Sea } from './may-go';
import { boatsFor, jettiesTo, wayOver } from './way-over';

/** Why no boat goes to such a thing on a day; empty when one does, or nobody needs one. */
function keptFrom(item: CatalogueItem, day: string, sea: Sea): string {
  const [way, [from, to] = []] = [boatsFor(item), jettiesTo(item)];
  if (!way || !from || !to) return '';
  return keptIn({ from, to, boat: way.boat, at: townMoment(day, '12:00') }, sea, () => true);
}

/** How one gets there on that day, and what that costs, or why no boat goes then. */
export const wayThen = (item: CatalogueItem, day = '', sea: Sea): string =>
  (day && keptFrom(item, day, sea)) || wayOver(item);
