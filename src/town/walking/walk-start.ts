import type { MapPoint } from '../../map/types';
import { llXY, MAP_H, MAP_W } from '../../map/units';
import { S } from '../../shell/state';
import { WALK } from './walk-state';

export const inMapXY = ([x, y]: MapPoint): boolean => x > 0 && x < MAP_W && y > 0 && y < MAP_H;

/** A position this exact is good enough to start from, metres. */
const GOOD_FIX = 80;

/** Where the phone is; null as long as nobody knows, and far from the islands. */
export function phoneAt(): MapPoint | null {
  const fix = S.gps && llXY(S.gps.lat, S.gps.lng);
  return fix && inMapXY(fix) ? fix : null;
}

/** Where a walk begins: a good fix, the pin, the scanned plaque, else any fix. */
export function walkStart(): MapPoint | null {
  const here = phoneAt();
  if (here && (S.gps!.acc ?? 99) < GOOD_FIX) return here;
  return WALK.pin ?? (S.myPos && [S.myPos.x, S.myPos.y]) ?? here;
}
