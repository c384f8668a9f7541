import type { MapPoint } from '../../map/types';
import { tenths } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { apart, type Placed, xOrigin, xXY } from '../streets/distance';
import { linked } from './linked';

/** How long it is on foot. */

/** Metres a minute. */
export const PACE = 75;

/** Lanes wind: a walk is so much longer than the straight way. */
const WINDING = 1.3;

/** Nobody walks longer, minutes. */
const LONGEST = 45;

/** The minutes for a way whose length is known, in metres. */
export const minutesFor = (metres: number): number => Math.max(1, Math.round(metres / PACE));

/** About how many minutes the walk from one point to another takes; none over the water, and none that is too long. */
export function walkMinutes(from: MapPoint, to: MapPoint): number | undefined {
  const minutes = minutesFor(apart(from, to) * WINDING);
  return minutes <= LONGEST && linked(from, to) ? minutes : undefined;
}

/** About how many minutes a boat takes for so many kilometres. */
export const afloat = (km: number): number => 5 + 3.2 * km;

/** Until a boat is found, minutes. */
const HAILING = 10;

/** About how many minutes lie between two points: on foot, or by boat where that is sooner. */
export function wayMinutes(from: MapPoint, to: MapPoint): number {
  const metres = apart(from, to);
  return Math.min(minutesFor(metres * WINDING), HAILING + afloat(metres / 1000));
}

/** What lies within a walk of so many minutes, the nearest first. */
export function withinWalk<T extends Placed>(
  things: readonly T[],
  from: MapPoint,
  most: number,
): { one: T; minutes: number }[] {
  return things
    .flatMap(one => {
      const at = xXY(one);
      // Ways on foot are looked for only where they can be short enough.
      const near = at && minutesFor(apart(from, at)) <= most;
      const minutes = near ? walkMinutes(from, at) : undefined;
      return minutes && minutes <= most ? { one, minutes } : [];
    })
    .sort((a, b) => a.minutes - b.minutes);
}

/** How far it is to something, in minutes if one can walk there. */
export function awayText(thing: Placed, from = xOrigin()): string {
  const at = xXY(thing);
  if (!at) return '';
  const minutes = walkMinutes(from, at);
  return minutes ? `🚶 ${k29T('{1} min', minutes)}` : `${tenths(apart(from, at) / 1000)} km`;
}
