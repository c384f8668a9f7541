import type { MapPoint } from '../../map/types';
import { ctr, llXY, metres } from '../../map/units';
import { vb } from '../../map/view';
import { provider } from '../../shell/hooks';

/** Where a walk would begin: a good position fix, the chosen pin or the scanned plaque. */
export const walkFromPoint = provider((): MapPoint | null => null);

/** Anything that has a place on the map, as map units or as degrees. */
export interface Placed {
  x?: number | null;
  y?: number | null;
  lat?: number | null;
  lng?: number | null;
}

export function xXY({ x, y, lat, lng }: Placed): MapPoint | null {
  if (x != null && y != null) return [x, y];
  return lat != null && lng != null ? llXY(lat, lng) : null;
}

/** The point from which distances are told: the walking start, else the middle of the map. */
export const xOrigin = (): MapPoint => walkFromPoint() ?? ctr(vb);

export const apart = ([ax, ay]: MapPoint, [bx, by]: MapPoint): number => metres(Math.hypot(ax - bx, ay - by));
