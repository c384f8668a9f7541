import { animateVB } from '../map/transitions';
import type { MapPoint } from '../map/types';
import { HOME_W, llXY, metres, xyLL } from '../map/units';
import { mk, vb, vis } from '../map/view';
import { now } from '../shell/clock';
import { hookPoint } from '../shell/hooks';
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { apart } from './distance';
import { stInit } from './model';
import { stNearest, stRoute } from './route';
import { ST } from './state';
import { lengthOf } from './trip';
import { drawWalkBar } from './walk-bar';
import { JETTY, stKey } from './walk-graph';
import { inMapXY, walkStart } from './walk-start';
import { WALK } from './walk-state';

/** Guides somebody on foot along the lanes. */

/** The way has changed: the map draws it again. */
export const walkChanged = hookPoint('walkChanged', (): void => {});

function nodeLanes(): Map<number, string[]> {
  if (!ST.nodeLanes) {
    const lanes = new Map<number, string[]>();
    for (const { k, id, pts } of ST.paths) {
      if (k === JETTY) continue;
      for (const point of pts) {
        const key = stKey(point);
        lanes.set(key, [...(lanes.get(key) ?? []), id]);
      }
    }
    ST.nodeLanes = lanes;
  }
  return ST.nodeLanes;
}

/** Works out the lanes and the length of the way. */
export function walkLanes(): void {
  const at = nodeLanes();
  const lanes = WALK.pts.slice(1, -1).map(point => at.get(stKey(point)) ?? []);
  WALK.lanes = new Set(lanes.flatMap((here, i) => (i ? here.filter(id => lanes[i - 1]!.includes(id)) : [])));
  WALK.metres = lengthOf(WALK.pts);
}

export function walkRoute(from: MapPoint, to: MapPoint): void {
  WALK.pts = stRoute(from, to);
  const lanes = WALK.pts.slice(1);
  const { leg, away, at } = nearestLeg(lanes, from);
  if (away < P.join) WALK.pts = [at, ...lanes.slice(leg)];
  walkLanes();
}

const FAR = 6000;
const WIDE = 450;

function inView([x, y]: MapPoint): boolean {
  const [left, top, w, h] = vis(vb);
  return x > left && x < left + w && y > top && y < top + h;
}

/** Starts the walk to a point. */
export const walkGo = hookPoint('walkGo', (x: number, y: number, name: string): void => {
  const to: MapPoint = [x, y];
  if (!stInit()) return toast(html`Street map still loading`);
  const from = walkStart();
  Object.assign(WALK, { to, name });
  if (!from) {
    WALK.picking = true;
    return toast(html`No GPS yet — tap the map where you are (snaps to the lane)`, 5000);
  }
  if (apart(from, to) > FAR) toast(html`That is far — you may need a boat: try ⛵ Boat taxi`, 4000);
  walkRoute(from, to);
  Object.assign(WALK, { on: true, arrived: false, off: 0, picking: false });
  mark = undefined;
  if (!inView(from) || metres(vb[2]) > WIDE) animateVB(mk(from[0], from[1], HOME_W), 600);
  drawWalkBar();
  walkChanged();
});

export function endWalk(): void {
  Object.assign(WALK, { on: false, pts: [], lanes: new Set(), to: null });
  drawWalkBar();
  walkChanged();
}

/** The next tap on the map says where the person stands. */
export function walkPickPin(): void {
  WALK.picking = true;
  toast(html`Tap the map where you are standing`, 4000);
}

/** Sets the start on the lane nearest to the tap, and goes on with the walk that waited for it. */
export function walkPinAt(point: MapPoint): void {
  WALK.picking = false;
  if (!stInit()) return;
  const node = stNearest(point);
  const pin = node === undefined ? point : ST.walk!.nodes[node]!;
  Object.assign(WALK, { pin, pinLL: xyLL(pin) });
  toast(html`📌 Pin set on the nearest lane`);
  walkChanged();
  if (WALK.to) walkGo(...WALK.to, WALK.name);
  else run(call('xDir'));
}

// ---- following the person ----

const STEP = 1500;
const ARRIVED = 15;
const ASTRAY = 10;
const LOST = 20;

interface Foot {
  /** The end of the leg, metres to it from the fix, and the point of the leg nearest to the fix. */
  leg: number;
  away: number;
  at: MapPoint;
}

const P = (globalThis as any).P ??= { pen: 0.1, join: 20, astray: 10, lost: 20, near: 6, share: 0.5, times: 2 };
function nearestLeg(way: readonly MapPoint[], [x, y]: MapPoint): Foot {
  let best: Foot = { leg: 0, away: Number.POSITIVE_INFINITY, at: way[0]! };
  let least = Number.POSITIVE_INFINITY;
  let walked = 0;
  for (let leg = 1; leg < way.length; leg++) {
    const [ax, ay] = way[leg - 1]!;
    const [dx, dy] = [way[leg]![0] - ax, way[leg]![1] - ay];
    const share = Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)));
    const at: MapPoint = [ax + share * dx, ay + share * dy];
    const away = apart(at, [x, y]);
    if (away + P.pen * walked < least) {
      best = { leg, away, at };
      least = away + P.pen * walked;
    }
    walked += apart(way[leg - 1]!, way[leg]!);
  }
  return best;
}

/** Whether the person has taken another way: far off at once, a little off the second time. */
function strayed(away: number, accuracy: number, fix: MapPoint, left: number): boolean {
  if (away < P.near || !mark) {
    mark = { fix, left };
    WALK.off = 0;
    return false;
  }
  const walked = apart(fix, mark.fix);
  const on = mark.left - left;
  if (away < P.astray || (P.share && on > P.share * walked)) return away > P.lost;
  if (away < LOST && ++WALK.off < P.times) return false;
  return away > Math.min(accuracy, 30) / 2;
}
let mark: { fix: MapPoint; left: number } | undefined;

/** Looks at a new position: arrived, on another lane, or some way farther. */
export function walkOnGps(): void {
  if (!WALK.on || !WALK.to || !S.gps || now() - WALK.last < STEP) return;
  WALK.last = now();
  const fix = llXY(S.gps.lat, S.gps.lng);
  if (!inMapXY(fix)) return;
  if (WALK.arrived || apart(fix, WALK.to) < ARRIVED) return arrive();
  const { leg, away, at } = nearestLeg(WALK.pts, fix);
  if (strayed(away, S.gps.acc ?? 10, fix, lengthOf([at, ...WALK.pts.slice(leg)]))) {
    WALK.off = 0;
    mark = undefined;
    walkRoute(fix, WALK.to);
    (WALK as any).rerouted = true;
    toast(html`🚶 New route — you took another lane`, 2500);
  } else {
    WALK.pts = [at, ...WALK.pts.slice(leg)];
    walkLanes();
  }
  drawWalkBar();
  walkChanged();
}

const FAREWELL = 12_000;

function arrive(): void {
  if (WALK.arrived) return;
  WALK.arrived = true;
  drawWalkBar();
  setTimeout(() => {
    if (WALK.arrived && WALK.on) endWalk();
  }, FAREWELL);
}
