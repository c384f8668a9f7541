/*
 * Orders the saved places for a walk and shows it as a trail. From where it stands, the walk takes
 * the nearest place left and goes on from there.
 */
import type { MapPoint } from '../../map/types';
import { k31From } from '../../places/pop/pop-walk';
import type { CatalogueItem } from '../../places/types';
import { showTrail } from '../../town/heritage/trail';
import { apart, xXY } from '../../town/streets/distance';
import { onMap } from './liked';

/** The saved places as one walk, always on to the nearest that is left. */

export function nearestNext(
  items: readonly CatalogueItem[],
  start: MapPoint = xXY(items[0]!)!,
): CatalogueItem[] {
  // A copy, because splice takes places out while the caller keeps its list.
  const left = [...items];
  const way: CatalogueItem[] = [];
  let at = start;
  while (left.length) {
    // indexOf finds the first smallest distance, so of two equally near places the earlier in the
    // list wins.
    const far = left.map(item => apart(at, xXY(item)!));
    const [next] = left.splice(far.indexOf(Math.min(...far)), 1);
    way.push(next!);
    at = xXY(next!)!;
  }
  return way;
}

export function k31Trail(): void {
  // onMap leaves out what has no position, which nearestNext takes for granted.
  const items = onMap();
  if (items.length > 1) showTrail(nearestNext(items, k31From()?.[0]).map(({ id }) => ({ t: '', id })));
}
