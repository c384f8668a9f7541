import type { MapPoint } from '../types';
import { clamp, ZMAX, ZMIN } from '../units';
import { mk, pointAt, vb } from '../view';
import { centreFor } from './glide';
import { animate, commit, isRunning, showVB } from './transitions';

/** The wheel zooms about the cursor: turns add up, and the view follows them softly. */

/** Pixels for one step of a wheel that counts pixels, lines or pages. */
const PIXELS = [1, 16, 400];
const [PER_PIXEL, MOST] = [0.0024, 0.9];
/** Two fingers on a trackpad come as a wheel with the control key, in small steps: a hundredth is one per cent. */
const PINCH = { perPixel: 0.01, below: 30 };
const NEAR = 0.002;

interface Turn {
  shown: number;
  wanted: number;
  anchor: MapPoint;
  cursor: MapPoint;
  animation: number;
}
let turn: Turn | undefined;

export function wheelZoom(event: WheelEvent, cursor: MapPoint): void {
  const pixels = event.deltaY * PIXELS[event.deltaMode]!;
  const pinched = event.ctrlKey && Math.abs(pixels) < PINCH.below;
  const by = clamp(pixels * (pinched ? PINCH.perPixel : PER_PIXEL), -MOST, MOST);
  const running = turn && isRunning(turn.animation) ? turn : undefined;
  const next: Turn = running ?? {
    shown: Math.log(vb[2]),
    wanted: Math.log(vb[2]),
    anchor: [0, 0],
    cursor,
    animation: 0,
  };
  next.wanted = clamp(next.wanted + by, Math.log(ZMIN), Math.log(ZMAX));
  Object.assign(next, { anchor: pointAt(...cursor), cursor });
  turn = next;
  if (!running) next.animation = animate(step);
}

function step(passed: number): boolean {
  const now = turn!;
  now.shown += (now.wanted - now.shown) * (1 - 0.82 ** (Math.min(40, passed) / 16));
  const on = Math.abs(now.wanted - now.shown) > NEAR;
  const w = Math.exp(now.shown);
  const box = mk(...centreFor(now.anchor, now.cursor, w), w);
  if (on) showVB(box);
  else commit(box);
  if (!on) turn = undefined;
  return on;
}
