import { mcMeasure } from '../../../map/labels/measure';
import type { Box } from '../../../map/types';
import { vb, vis } from '../../../map/view';
import { sizeOf } from '../layer/size';
import { QZV } from '../state';

const FONT = '700 13px system-ui';
const HEIGHT = 17;

/** Where on the screen the names of the live people stand, or will in a moment: the map's own names keep clear of them. */
export function liveNames(): Box[] {
  const [x, y, , , k] = vis(vb);
  return QZV.live.flatMap((actor): Box[] => {
    const size = actor._to && sizeOf(actor, vb[2], k);
    if (!size) return [];
    const half = mcMeasure(actor.name, FONT) / 2 + 3;
    const [px, foot] = [(actor._to![0] - x) * k, (actor._to![1] - y) * k - 1.15 * size.tall];
    return [[px - half, foot - HEIGHT, px + half, foot]];
  });
}
