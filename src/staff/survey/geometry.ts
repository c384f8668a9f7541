import { growBox, MCM, MCU, onSegment, pInPoly } from '../../map/geometry';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { JETTY, ST } from '../../town/state';
import { stInit } from '../../town/streets/model';
import type { Building, Lane } from '../../town/types';
import type { LatLng } from './types';

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** The distance between two points in metres. */
export const v347M = ([aLat, aLng]: Readonly<LatLng>, [bLat, bLng]: Readonly<LatLng>): number =>
  Math.hypot((aLat - bLat) * 110_574, (aLng - bLng) * 111_320 * Math.cos(radians(aLat)));

/** The length of a line in metres. */
export const v347Len = (line: readonly LatLng[]): number =>
  line.slice(1).reduce((sum, point, i) => sum + v347M(line[i]!, point), 0);

/** The area of an outline in square metres. */
export function svyArea(ring: readonly LatLng[]): number {
  const corners = ring.map(([lat, lng]) => [lng * 110_950 * Math.cos(radians(lat)), lat * 110_574] as const);
  const twice = corners.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = corners[(i + 1) % corners.length]!;
    return sum + x * nextY - nextX * y;
  }, 0);
  return Math.abs(twice) / 2;
}

const holds = ([x0, y0, x1, y1]: Building['bb'], [x, y]: MapPoint): boolean =>
  x >= x0 && x <= x1 && y >= y0 && y <= y1;

/** The building that stands at a point. */
function buildingAt(place: LatLng): Building | undefined {
  const at = llXY(...place);
  return stInit() ? ST.b.find(({ bb, pts }) => holds(bb, at) && pInPoly(...at, pts)) : undefined;
}
export const svyBuildingAt = (place: LatLng): string | null => buildingAt(place)?.id ?? null;

const BESIDE = 10 * MCU;

/** The building that somebody is in, else the one whose wall is nearest. */
export function buildingNear(place: LatLng): { building: Building; inside: boolean } | undefined {
  const inside = buildingAt(place);
  if (inside) return { building: inside, inside: true };
  const at = llXY(...place);
  let best: Building | undefined;
  let least = BESIDE;
  for (const building of stInit() ? ST.b : []) {
    if (!holds(growBox(building.bb, least), at)) continue;
    const [x, y] = building.c;
    const away = Math.hypot(x - at[0], y - at[1]) - Math.sqrt(building.area) / 2;
    if (away < least) [best, least] = [building, away];
  }
  return best && { building: best, inside: false };
}

/** The drawn lane nearest to a point, not farther than so many metres. */
export function v347LaneAt(place: LatLng, metres: number): Lane | undefined {
  const at = llXY(...place);
  let best: Lane | undefined;
  let least = metres / MCM;
  for (const lane of stInit() ? ST.paths : []) {
    if (lane.k === JETTY || !holds(growBox(lane.bb, metres / MCM), at)) continue;
    for (let i = 1; i < lane.pts.length; i++) {
      const [x, y] = onSegment(...at, lane.pts[i - 1]!, lane.pts[i]!);
      const away = Math.hypot(x - at[0], y - at[1]);
      if (away < least) [best, least] = [lane, away];
    }
  }
  return best;
}
