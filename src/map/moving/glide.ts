import { showsLand } from '../ground/land';
import type { MapPoint } from '../types';
import { clamp, clampC, ctr, ZMAX, ZMIN } from '../units';
import { mk, vb, vis, vpx } from '../view';
import { animate, commit, showVB } from './transitions';

/** What goes on after the fingers have left the map. Positions are screen pixels, times milliseconds. */

export interface PanSample {
  at: number;
  x: number;
  y: number;
}
export interface WidthSample {
  at: number;
  w: number;
}

/** The centre that keeps a map point at a place on the screen when the view has that width. */
export function centreFor([x, y]: Readonly<MapPoint>, [px, py]: Readonly<MapPoint>, w: number): MapPoint {
  const [W, H] = vpx();
  const k = W / w;
  return clampC([x - (px - W / 2) / k, y - (py - H / 2) / k], w);
}

const FASTEST = 6;
const [STARTS, STOPS] = [0.12, 0.015];

/** The speed at which a drag was let go, pixels per ms on both axes; none when the finger had come to rest. */
export function flingSpeed(samples: readonly PanSample[], released: number): MapPoint | undefined {
  const fresh = samples.filter(({ at }) => released - at < 100);
  const used = fresh.length > 1 ? fresh : samples.slice(-2).filter(({ at }) => released - at < 220);
  const [first, last] = [used[0], used.at(-1)];
  if (used.length < 2 || !first || !last || released - last.at >= 70) return undefined;
  const ms = Math.max(8, last.at - first.at);
  const [vx, vy] = [(last.x - first.x) / ms, (last.y - first.y) / ms];
  const speed = Math.hypot(vx, vy);
  if (speed < STARTS) return undefined;
  const held = Math.min(1, FASTEST / speed);
  return [vx * held, vy * held];
}

/** What is left of a speed after a millisecond. */
const KEPT = 0.9975;

/** So far a fling may go instead, the nearest first, as a part of its own way. */
const REACHES = [1, 1.15, 0.85, 1.3, 0.7, 1.45, 0.55, 1.6, 0.4, 0.25, 0.1, 0];

/** The speed with which a fling ends where there is land in sight; whoever is out at sea already glides on. */
export function toLand(speed: MapPoint): MapPoint {
  const [x, y] = ctr(vb);
  const way = -1 / Math.log(KEPT) / vis(vb)[4];
  const endsAt = (reach: number): MapPoint =>
    clampC([x - speed[0] * way * reach, y - speed[1] * way * reach], vb[2]);
  const reach = REACHES.find(one => {
    const [left, top, w, h] = vis(mk(...endsAt(one), vb[2]));
    return showsLand([left, top, w, h]);
  });
  return [speed[0] * (reach ?? 1), speed[1] * (reach ?? 1)];
}

/** Lets the map glide on at a speed until it has slowed down. */
export function fling(speed: MapPoint): void {
  const [vx, vy] = toLand(speed);
  let left = 1;
  animate(passed => {
    const ms = Math.min(40, passed);
    const [x, y] = ctr(vb);
    const k = vis(vb)[4];
    const centre = clampC([x - (vx * left * ms) / k, y - (vy * left * ms) / k], vb[2]);
    left *= KEPT ** ms;
    const on = Math.hypot(vx, vy) * left > STOPS;
    if (on) showVB(mk(...centre, vb[2]));
    else commit(mk(...centre, vb[2]));
    return on;
  });
}

const FASTEST_ZOOM = 0.006;
const [ZOOM_STARTS, ZOOM_STOPS] = [0.0004, 0.00015];

/** Lets a pinch go on zooming for a moment about the point between the fingers. */
export function pinchGlide(samples: readonly WidthSample[], released: number, centre?: MapPoint): void {
  const fresh = samples.filter(({ at }) => released - at < 120);
  const [first, last] = [fresh[0], fresh.at(-1)];
  if (fresh.length < 2 || !first || !last || !centre) return commit();
  const rate = (Math.log(last.w) - Math.log(first.w)) / Math.max(16, last.at - first.at);
  let speed = clamp(rate, -FASTEST_ZOOM, FASTEST_ZOOM);
  if (Math.abs(speed) < ZOOM_STARTS) return commit();
  const [x, y, , , k] = vis(vb);
  const anchor: MapPoint = [x + centre[0] / k, y + centre[1] / k];
  animate(passed => {
    const ms = Math.min(32, passed);
    const w = clamp(vb[2] * Math.exp(speed * ms), ZMIN, ZMAX);
    speed *= 0.986 ** ms;
    const on = Math.abs(speed) > ZOOM_STOPS && w > ZMIN && w < ZMAX;
    const box = mk(...centreFor(anchor, centre, w), w);
    if (on) showVB(box);
    else commit(box);
    return on;
  });
}
