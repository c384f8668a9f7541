import { MCU, pInPoly } from '../../../map/geometry';
import { gQuery } from '../../../map/grid';
import { MC } from '../../../map/mc';
import type { MapPoint } from '../../../map/types';
import { walkNet } from '../../streets/model';
import { stNearest } from '../../walking/route';

/** Whether a house is painted there. */
export function inHouse([x, y]: MapPoint): boolean {
  let inside = false;
  gQuery(MC.BG, x, y, x, y, ({ ghost, pts }) => {
    inside ||= !ghost && pInPoly(x, y, pts);
  });
  return inside;
}

/** Map units that people keep from a wall, and the steps in which it is looked for. */
const FROM_WALL = MCU;
const STEP = MCU / 2;

/**
 * Places are marked in the middle of their house, or behind another one. Who is sent there goes from the lane as far as
 * no wall is in the way.
 */
export function doorstep(place: MapPoint): MapPoint {
  const node = stNearest(place);
  if (node === undefined) return place;
  const [x, y] = walkNet()!.nodes[node]!;
  const far = Math.hypot(place[0] - x, place[1] - y);
  const along = (way: number): MapPoint => [
    x + ((place[0] - x) * way) / far,
    y + ((place[1] - y) * way) / far,
  ];
  for (let way = STEP; way < far; way += STEP)
    if (inHouse(along(way))) return along(Math.max(0, way - FROM_WALL));
  return place;
}
