import { countedBy, piecesOf } from '../../places/search/pieces';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';

/** So many of it, or so many hours, were asked for. */
export function askedOf(item: CatalogueItem): number | undefined {
  const { pieces, measure, hours } = CHOSEN.counted(item);
  if (countedBy(item) === 'hour') return hours;
  return pieces ? piecesOf(item, { pieces, measure }) : undefined;
}

/** Whoever has bought something wants no more of it; what they named beside it is still to come. */
export function countedOff(item: CatalogueItem): void {
  const { counted } = CHOSEN;
  const { noun } = counted(item);
  CHOSEN.counted = other => {
    const said = counted(other);
    return said.noun === noun ? {} : said;
  };
}
