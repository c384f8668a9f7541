import { XS } from '../../shell/explore/explore-state';
import { xIsWide } from '../../shell/motion';
import { $ } from '../../shell/page';
import { mcPal } from '../looks/looks';
import { seaGradient } from '../looks/palettes';
import { MC } from '../mc';
import { grown, type Rect } from '../rect';
import type { TileLayer } from '../types';
import { clamp } from '../units';
import { vb, vis } from '../view';
import { covers, picture, putTogether, surfaceSize } from './picture';
import { mcHave, mcQueue } from './tiles';
import { layerFor, mcZ, townToCome, wantFor } from './wants';

/** Decides what the map's picture shows: when a new one is put together, and out of which tiles. */

/**
 * Magnifications, as powers of two, within which a picture of another zoom stays: at rest until its own tiles are made,
 * and while the map moves.
 */
const KEPT = [-0.8, 1.6] as const;
const HELD = [-0.8, 2.2] as const;

const between = (n: number, [least, most]: readonly [number, number]): boolean => n > least && n < most;

/** How much larger than itself the picture is shown, as a power of two. */
const magnified = ([, , , , k]: Rect): number =>
  picture && !picture.blank ? Math.log2(k * MC.dpr) - picture.z : Number.NaN;

/** Whether the picture does for a moving view. */
export const heldBy = (seen: Rect): boolean => covers(seen) && between(magnified(seen), HELD);

const shows = (z: number, layer: TileLayer): boolean =>
  picture?.z === z && picture.ver === MC.ver && picture.layer === layer;

/** Looks what the view needs. True while the picture only stays until the tiles that take its place are made. */
export function plan(): boolean {
  const seen = vis(vb);
  const before = MC.Rd;
  Object.assign(MC, { Rd: seen, drawnAt: performance.now(), want: [] });
  paintSea();
  const z = mcZ(seen[4] * MC.dpr) - (townToCome(vb[2]) ? 2 : 0);
  const layer = layerFor(vb[2]);
  return MC.moving ? planMoving(seen, before, z - 1, layer) : planStill(seen, z, layer);
}

/** What the explore sheet leaves free of a view: its tiles are made first. */
export function inSight([x, y, w, h, k]: Rect): Rect {
  const free = xIsWide() || XS.state === 'full' ? h : Math.min(h, XS.y / k);
  return [x, y, w, free, k];
}

function planStill(seen: Rect, z: number, layer: TileLayer): boolean {
  const free = inSight(seen);
  MC.R = grown(seen, marginFor(seen, z));
  const same = shows(z, layer);
  const wait = !same && between(magnified(seen), KEPT) && covers(seen) && !mcHave(layer, z, free);
  if (!wait) wantFor(z, layer);
  mcQueue(layer, z, free, distance => distance / 100 - 1);
  if (!wait && !(same && !picture!.blank && covers(grown(seen, MC.f / 2)))) putTogether(z, layer, MC.R);
  return wait;
}

/** A moving map makes do with coarser tiles: fewer of them, and a smaller picture. */
function planMoving(seen: Rect, before: Rect, z: number, layer: TileLayer): boolean {
  MC.R = grown(ahead(seen, before), marginFor(seen, z));
  wantFor(z, layer);
  const best = finished(z, layer, seen);
  if (!heldBy(seen) || best > picture!.z) putTogether(best, layer, MC.R);
  const behind = picture!.z < z;
  if (behind) mcQueue(layer, z, seen, distance => distance / 100 - 1);
  return behind;
}

/** A moving view is drawn a little ahead of itself, by this share of its size. */
const LEAD = 0.2;

function ahead([x, y, w, h, k]: Rect, before: Rect): Rect {
  const on = (now: number, then: number, size: number): number =>
    now + clamp(now - then, -LEAD * size, LEAD * size);
  return [on(x, before[0], w), on(y, before[1], h), w, h, k];
}

/** The finest zoom, at most so much coarser, that has every tile of the view; else the one that is wanted. */
const COARSER = 4;

function finished(z: number, layer: TileLayer, seen: Rect): number {
  for (let up = 0; up <= COARSER; up++) if (mcHave(layer, z - up, seen)) return z - up;
  return z;
}

/** Pictures reach beyond the frame by this share of its size, as far as their surface allows. */
const MARGIN = 0.3;

function marginFor([, , , , k]: Rect, z: number): number {
  MC.f = MC.comp ? clamp((surfaceSize() * MC.dpr * k) / 2 ** z / 2 - 0.5, 0, MARGIN) : 0;
  return MC.f;
}

/** The sea is the frame's background; it shows through every clear pixel. */
function paintSea(): void {
  const sea = seaGradient(mcPal().sea);
  if (sea === MC.sea) return;
  MC.sea = sea;
  $('mapwrap')!.style.background = sea;
}
