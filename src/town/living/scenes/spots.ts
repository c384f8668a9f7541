import { onSegment, pInPoly } from '../../../map/geometry';
import { mcNearSeg } from '../../../map/grid';
import { mcGeo, type RingSet } from '../../../map/ground/coast';
import { MC } from '../../../map/mc';
import type { MapPoint } from '../../../map/types';
import { M_PER_UNIT } from '../../../map/units';
import { inHouse } from '../model/doorstep';
import type { Actor } from '../types';

/** Nobody sells coffee on a roof: who stands somewhere does so on open ground. */

/** A lane farther away is another one, in map units. */
const LANE_NEAR = 0.4;

/** The nearest point of a lane beside a place; the place itself where there is none. */
function v8Lane([x, y]: MapPoint): MapPoint {
  const near = mcNearSeg(x, y, LANE_NEAR);
  return near ? onSegment(x, y, near.segment.a, near.segment.b) : [x, y];
}

const isOn = (set: RingSet, x: number, y: number): boolean =>
  mcGeo(set).filter(
    ({ pts, bb }) => x >= bb[0] && y >= bb[1] && x <= bb[2] && y <= bb[3] && pInPoly(x, y, pts),
  ).length %
    2 ===
  1;

/** Half the width of a lane, in map units. */
const LANE_HALF = 2.7 / M_PER_UNIT;

const isGood = ([x, y]: MapPoint, near: Actor['near']): boolean =>
  !inHouse([x, y]) &&
  (near !== 'sand' || !mcNearSeg(x, y, LANE_HALF) || isOn('sandF', x, y)) &&
  isOn('fine', x, y);

/** It is looked for in rings, each so much wider, and in so many directions. */
const [RING, RINGS, DIRECTIONS] = [0.05, 40, 16];

/** The nearest suitable ground within some 88 m of a place; the place itself when there is none, or nothing is known yet. */
export function v8Spot(place: MapPoint, near: Actor['near']): MapPoint {
  if (!near || isGood(place, near)) return place;
  if (!MC.GEO) return near === 'sand' ? place : v8Lane(place);
  for (let ring = 1; ring <= RINGS; ring++) {
    for (let j = 0; j < DIRECTIONS; j++) {
      const angle = (j / DIRECTIONS) * 2 * Math.PI;
      const spot: MapPoint = [
        place[0] + RING * ring * Math.cos(angle),
        place[1] + RING * ring * Math.sin(angle),
      ];
      if (isGood(spot, near)) return spot;
    }
  }
  return place;
}
