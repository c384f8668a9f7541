import type { MapPoint } from '../../map/types';
import { ctr, llXY, metres } from '../../map/units';
import { vb } from '../../map/view';
import { provider } from '../../shell/hooks';
import { tenths } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';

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

/** Metres from the origin; null for something without a place. */
export function xDist(thing: Placed, from = xOrigin()): number | null {
  const at = xXY(thing);
  return at && apart(from, at);
}

/** Lanes wind: a walk is about 1.3 times the straight way, at 75 m a minute. */
export const walkMinutes = (distance: number): number => Math.max(1, Math.round((distance * 1.3) / 75));

const kilometres = (distance: number): string => `${tenths(distance / 1000)} km`;

export function xDistTxt(distance: number | null): string {
  if (distance === null) return '';
  const minutes = walkMinutes(distance);
  return minutes <= 45 ? `🚶 ${k29T('{1} min', minutes)}` : kilometres(distance);
}

/** Whether lanes lead from one point to the other; over the water there are none. */
export const onFoot = provider((_from: MapPoint, _to: MapPoint): boolean => true);

/** How far it is to something; nobody is told to walk over the water. */
export function awayText(thing: Placed, from = xOrigin()): string {
  const at = xXY(thing);
  return at && !onFoot(from, at) ? kilometres(apart(from, at)) : xDistTxt(xDist(thing, from));
}
