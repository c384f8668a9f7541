import { boxOf } from '../../../map/geometry';
import type { MapPoint } from '../../../map/types';
import { clamp, llXY, M_PER_UNIT } from '../../../map/units';
import { DB } from '../../../places/catalogue/db';
import { smById } from '../../../places/village/printed-map';
import { mcHash } from '../../../shell/hash';
import { stInit } from '../../streets/model';
import { stRoute } from '../../walking/route';
import { kindOf } from '../kinds';
import { v8Spot } from '../scenes/spots';
import { QZV } from '../state';
import type { Actor, ActorPose, ActorRoute, Waypoint } from '../types';
import { doorstep, inHouse } from './doorstep';

/** Where figures are. It depends on the clock and the figure alone: every phone shows them at the same place. */

const placeOf = ({ x, y }: { x?: number; y?: number } = {}): MapPoint | undefined =>
  x === undefined || y === undefined ? undefined : [x, y];

/** A place on a figure's way as a map point; none when nobody knows it. */
export function wpPoint(waypoint: Waypoint): MapPoint | undefined {
  if (typeof waypoint !== 'string') return llXY(...waypoint);
  const [, kind, id] = /^(sm|item):(.*)$/.exec(waypoint) ?? [];
  if (kind === 'sm') return placeOf(smById(id!));
  return kind === 'item' ? placeOf(DB.items.find(item => item.id === id)) : undefined;
}

/** The way of a figure: along the lanes for who walks, straight over the water. None when none of its places is known. */
export function buildRoute(actor: Actor): ActorRoute | undefined {
  const marked = actor.path.map(wpPoint).filter(point => point !== undefined);
  if (!marked.length) return undefined;
  if (actor.near) marked[0] = v8Spot(marked[0]!, actor.near);
  const byLanes = !kindOf(actor).water && actor.via !== 'free' && stInit();
  const walks = marked.length > 1;
  const places = byLanes ? marked.map(place => (walks || inHouse(place) ? doorstep(place) : place)) : marked;
  const pts = byLanes
    ? [places[0]!, ...places.slice(1).flatMap((to, i) => stRoute(places[i]!, to).slice(1))]
    : places;
  return measured(pts);
}

/** A way with its lengths and its bounds. */
export function measured(pts: MapPoint[]): ActorRoute {
  let far = 0;
  const cum = pts.map(([x, y], i) => {
    const [px, py] = pts[i - 1] ?? [x, y];
    far += Math.hypot(x - px, y - py);
    return far;
  });
  return { pts, cum, L: far, bb: boxOf(pts) };
}

/** How a figure goes its rounds, in seconds. */
interface Round {
  /** From one end of its way to the other, and the rest there. */
  travel: number;
  pause: number;
  /** At the end it turns round; else it begins again at the first point. */
  back: boolean;
  /** All of it. */
  seconds: number;
}

const PAUSE = 4;

/** The round of a figure that walks; none for one that stays where it is. */
export function roundOf(actor: Actor): Round | undefined {
  const { v, fixed } = kindOf(actor);
  const speed = (actor.speed ?? v) / M_PER_UNIT;
  if (!speed || !actor._r?.L || fixed) return undefined;
  const travel = actor._r.L / speed;
  const pause = actor.pause ?? PAUSE;
  const back = actor.loop !== 'loop';
  return { travel, pause, back, seconds: (back ? 2 : 1) * (travel + pause) };
}

/** How many seconds of its round lie behind a figure. One that was set going began at its first point. */
export function intoRound({ id }: Pick<Actor, 'id'>, { seconds }: Round, at: number): number {
  const began = QZV.sim.has(id) ? QZV.simStart.get(id) : undefined;
  const gone = began === undefined ? at / 1000 + mcHash(id) * seconds : (at - began) / 1000;
  return ((gone % seconds) + seconds) % seconds;
}

/** A live figure takes so long to glide to its next position, ms. */
export const GLIDE = 8000;

/** Where a figure is at a moment, ms; none before its way is built. */
export function actorPos(actor: Actor, at: number): ActorPose | undefined {
  const route = actor._r;
  if (!route) return undefined;
  if (actor.live && actor._to) return gliding(actor, at);
  const { water = false, fixed } = kindOf(actor);
  const round = roundOf(actor);
  if (!round) return { p: route.pts[0]!, dir: 1, mv: water && !fixed };
  if (QZV.hold === actor.id && actor._held) return actor._held;
  const { travel, pause } = round;
  const s = intoRound(actor, round, at);
  const homeward = s - travel - pause;
  const far = clamp(homeward > 0 ? 1 - homeward / travel : s / travel, 0, 1);
  const { p, east } = pointOn(route, far * route.L);
  const heading = round.back && homeward >= 0 ? -1 : 1;
  const walks = s < travel || (homeward >= 0 && homeward < travel);
  return { p, dir: east * heading < 0 ? -1 : 1, mv: water || walks };
}

function gliding({ _from, _to, _t0 = 0 }: Actor, at: number): ActorPose {
  const [x, y] = _from ?? _to!;
  const share = clamp((at - _t0) / GLIDE, 0, 1);
  const p: MapPoint = [x + share * (_to![0] - x), y + share * (_to![1] - y)];
  return { p, dir: _to![0] < x ? -1 : 1, mv: share < 1 };
}

/** The point so far along a way, and how far its stretch there leads east. */
function pointOn({ pts, cum }: ActorRoute, far: number): { p: MapPoint; east: number } {
  const found = cum.findIndex((length, i) => i > 0 && length >= far);
  const next = found < 0 ? pts.length - 1 : found;
  const [[ax, ay], [bx, by]] = [pts[next - 1]!, pts[next]!];
  const share = clamp((far - cum[next - 1]!) / (cum[next]! - cum[next - 1]! || 1), 0, 1);
  return { p: [ax + share * (bx - ax), ay + share * (by - ay)], east: bx - ax };
}
