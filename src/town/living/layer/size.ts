import type { ViewBox } from '../../../map/types';
import { M_PER_UNIT, metres } from '../../../map/units';
import { countOf, kindOf } from '../kinds';
import type { Actor } from '../types';

/** A marker keeps its size on the screen, a figure has its own, and close up it moves its limbs. */
type Mode = 'marker' | 'figure' | 'detailed';

/** How a figure is drawn in a view, and how tall, in screen pixels. */
export interface Size {
  mode: Mode;
  tall: number;
  /** So tall would it be by its true height. */
  real: number;
}

/** From this height on people are drawn as they are, px, and in any case once the view is narrower, metres. */
const REAL_PX = 15;
const STREET_M = 88;

const MARKER_PX = 22;
/** What stands in the town is not worth drawing below this height, px. */
const SPECK_PX = 3;

/** Widest views with markers, in map units: boats, crowds and people who are live are seen from afar. */
const SEEN_W = { far: 80, near: 30 };
/** In a narrower view they come alive. */
const DETAILED_W = 0.9;

const isBig = (actor: Actor): boolean =>
  !actor.id.startsWith('lf-') && (!!kindOf(actor).water || countOf(actor) >= 5 || !!actor.live);

/** A cat or a crab grows like somebody that tall, or nobody would find it, metres. */
const SMALL_M = 1;

/** Close up people are drawn larger than they are, and grow slowly as the view narrows. */
const enlarged = (h: number, across: number): number =>
  Math.max(12, 22 * (STREET_M / across) ** 0.52 * Math.sqrt(Math.max(h, SMALL_M) / 1.75));

/** The size of a figure in a view that wide, at so many pixels a map unit; none when it is not drawn there. */
export function sizeOf(actor: Actor, width: ViewBox[2], k: number): Size | undefined {
  const { h, fixed = false } = kindOf(actor);
  const real = (h / M_PER_UNIT) * k;
  const across = metres(width);
  if (!fixed && real < REAL_PX && across >= STREET_M) {
    const seen = width <= (isBig(actor) ? SEEN_W.far : SEEN_W.near);
    return seen ? { mode: 'marker', tall: Math.max(real, MARKER_PX), real } : undefined;
  }
  if (fixed && real < SPECK_PX) return undefined;
  const tall = fixed || across >= STREET_M ? real : Math.max(real, enlarged(h, across));
  return { mode: width < DETAILED_W ? 'detailed' : 'figure', tall, real };
}
