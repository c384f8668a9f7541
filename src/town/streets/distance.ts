import type { MapPoint } from '../../map/types';
import { llXY, metres } from '../../map/units';
import { K27_AREA } from '../../places/catalogue/area-points';
import { provider } from '../../shell/hooks';

/** Where the person is, as far as it is known: where they say to stand, else where their phone was last. */
export const walkFromPoint = provider((): MapPoint | null => null);

/** Where they sleep. */
export const sleepsAt = provider((): { x: number; y: number } | undefined => undefined);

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

/** The point from which distances are told: where the person is, else where they sleep, else the heart of the town. */
export function xOrigin(): MapPoint {
  const sleeps = sleepsAt();
  return walkFromPoint() ?? (sleeps ? [sleeps.x, sleeps.y] : llXY(...K27_AREA['Zandrel Town']!));
}

export const apart = ([ax, ay]: MapPoint, [bx, by]: MapPoint): number => metres(Math.hypot(ax - bx, ay - by));
