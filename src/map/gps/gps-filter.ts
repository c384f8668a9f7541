import { now } from '../../shell/clock';
import { onSegment } from '../geometry';
import { mcNearSeg } from '../grid';
import { MC } from '../mc';
import type { MapPoint } from '../types';
import { llXY, M_PER_UNIT } from '../units';

/** One position, as the phone gives it. */
interface Fix {
  lat: number;
  lng: number;
  /** Metres; absent when the phone doesn't say. */
  acc?: number;
}

/** Where somebody most likely is, out of fixes that jump about. */
export interface Smoothed {
  raw: Fix;
  x: number;
  y: number;
  acc: number;
  /** When the last fix was taken in, ms. */
  t: number;
  /** The same place pulled onto the lane beside it. */
  sx: number;
  sy: number;
}

const UNKNOWN = 30;
const BEST = 2;

const same = (a: Fix, b: Fix): boolean => a.lat === b.lat && a.lng === b.lng && a.acc === b.acc;

/** A fix that is much worse than what is known, or farther away than anybody walks, waits a while before it counts. */
function doubtful(known: Smoothed, away: number, acc: number, seconds: number): boolean {
  const poor = acc > 45 && acc > 2.5 * known.acc && seconds < 20;
  const jump = away > 12 * seconds + acc + known.acc && seconds < 8;
  return poor || jump;
}

function onLane(x: number, y: number, acc: number): MapPoint {
  if (!MC.ready || acc < 3) return [x, y];
  const near = mcNearSeg(x, y, Math.min(Math.max(acc, 4), 9) / M_PER_UNIT);
  return near ? onSegment(x, y, near.segment.a, near.segment.b) : [x, y];
}

/** Takes a new fix into account. */
export function smooth(known: Smoothed | null, raw: Fix): Smoothed {
  // Who stands still is seen again in the same place.
  if (known && same(known.raw, raw)) return { ...known, t: now() };
  const [ex, ey] = llXY(raw.lat, raw.lng);
  const acc = Math.max(BEST, raw.acc ?? UNKNOWN);
  const t = now();
  if (!known) return { raw, x: ex, y: ey, acc, t, sx: ex, sy: ey };
  const seconds = Math.max(0.2, (t - known.t) / 1000);
  const away = Math.hypot(ex - known.x, ey - known.y) * M_PER_UNIT;
  if (doubtful(known, away, acc, seconds)) return known;
  // Somebody who walks on unseen is soon far from where they were.
  const spread = known.acc ** 2 + 2.2 * seconds * Math.max(1, seconds);
  const gain = spread / (spread + acc ** 2);
  const x = known.x + gain * (ex - known.x);
  const y = known.y + gain * (ey - known.y);
  const better = Math.max(BEST, Math.sqrt((1 - gain) * spread));
  const [sx, sy] = onLane(x, y, better);
  return { raw, x, y, acc: better, t, sx, sy };
}
