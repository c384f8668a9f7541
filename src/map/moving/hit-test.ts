import { pInPoly } from '../geometry';
import { gQuery, mcNearSeg } from '../grid';
import { MC } from '../mc';
import type { CanvasHouse, MapHit, MapPoint } from '../types';
import { M_PER_UNIT } from '../units';
import { pointAt, vb, vis } from '../view';

/** What a tap on the painted map meets. Points are in screen pixels from the map's top left corner. */

/** A finger is forgiven so many pixels. */
const SLIP = 6;

/** The one placed last lies on top. */
const under = (px: number, py: number): (typeof MC.hits)[number] | undefined =>
  MC.hits.findLast(
    ([[x0, y0, x1, y1]]) => px >= x0 - SLIP && px <= x1 + SLIP && py >= y0 - SLIP && py <= y1 + SLIP,
  );

/** The label under a point. */
export const labelAt = (px: number, py: number): MapHit | undefined => under(px, py)?.[1];

/** Where the place is whose label lies under a point; the name of a lane is written all along it. */
export function labelledAt(px: number, py: number): Readonly<MapPoint> | undefined {
  const [, hit, at] = under(px, py) ?? [];
  return hit && 'st' in hit ? undefined : at;
}

const TOWN_W = 250;
const LANE = { px: 10, metres: 2 };

/** The label, house or lane under a point. */
export function mcHit(px: number, py: number): MapHit | undefined {
  if (!MC.on) return undefined;
  const label = labelAt(px, py);
  if (label || !MC.ready || vb[2] > TOWN_W) return label;
  const [x, y] = pointAt(px, py);
  const house = houseAt(x, y);
  if (house) return house.place?.approx === false ? { sm: house.place.id } : { bld: house.id };
  const finger = LANE.px / vis(vb)[4];
  const near = mcNearSeg(x, y, Math.max(finger, LANE.metres / M_PER_UNIT));
  if (!near || near.distance > Math.max(near.segment.lane.w / 2, finger)) return undefined;
  return { st: near.segment.lane.id };
}

function houseAt(x: number, y: number): CanvasHouse | undefined {
  let found: CanvasHouse | undefined;
  gQuery(MC.BG, x - 0.05, y - 0.05, x + 0.05, y + 0.05, house => {
    if (!found && !house.ghost && pInPoly(x, y, house.pts)) found = house;
  });
  return found;
}
