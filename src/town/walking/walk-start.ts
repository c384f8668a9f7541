import { whereNow } from '../../map/gps/gps-dot';
import { hereNow } from '../../map/gps/position';
import type { MapPoint } from '../../map/types';
import { llXY, MAP_H, MAP_W } from '../../map/units';
import { S } from '../../shell/state';
import { apart } from '../streets/distance';
import { WALK } from './walk-state';

export const inMapXY = ([x, y]: MapPoint): boolean => x > 0 && x < MAP_W && y > 0 && y < MAP_H;

/** Where the phone was last; null as long as nobody knows, and far from the islands. */
export function phoneAt(): MapPoint | null {
  const fix = S.gps && llXY(S.gps.lat, S.gps.lng);
  return fix && inMapXY(fix) ? fix : null;
}

/** Where a walk begins: where somebody says to stand, else where the phone is now. */
export const walkStart = (): MapPoint | null => saidHere() ?? (hereNow() && phoneAt());

// ---- "I am here": it counts until the person has moved on ----

export const saidHere = (): MapPoint | null => WALK.pin ?? (S.myPos && [S.myPos.x, S.myPos.y]);

function phonePoint(): MapPoint | null {
  const known = hereNow() && whereNow();
  return known && [known.x, known.y];
}

/** Somebody says where they stand: by a tap on the map, a door code, or the plaque at a corner. */
export function sayHere(at: MapPoint, plaque?: string): void {
  const [x, y] = at;
  WALK.pin = plaque ? null : at;
  S.myPos = plaque ? { x, y, anchor: plaque } : null;
  WALK.phone = phonePoint();
}

/** Between walls positions drift by so much, metres. */
const DRIFT = 50;
/** A phone that is off by more believes to be in another lane, metres. */
const ASIDE = 20;

/** Whether the phone is wrong about somebody who has said where they stand. */
export function phoneErrs(): boolean {
  const said = saidHere();
  const here = phonePoint();
  if (!said || !here) return false;
  if (apart(here, WALK.phone ?? said) > DRIFT + whereNow()!.acc) {
    WALK.pin = S.myPos = null;
    return false;
  }
  WALK.phone ??= here;
  return apart(WALK.phone, said) > ASIDE;
}
