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
import { covers, picture, putTogether, shownSize } from './picture';
import { mcHave, mcQueue } from './tiles';
import { layerFor, mcZ, townToCome, wantFor } from './wants';

/** Decides what the map's picture shows: when a new one is put together, and out of which tiles. */

/** Magnifications, as powers of two, within which a picture of another zoom stays until its own tiles are made. */
const KEPT = { least: -0.8, most: 1.6 };

/** How much larger than itself the picture is shown, as a power of two. */
const magnified = ([, , , , k]: Rect): number =>
  picture && !picture.blank ? Math.log2(k * MC.dpr) - picture.z : Number.NaN;

/** The picture is never shown larger than so many screens, nor smaller than this share of one. */
const LARGEST = 6;
const LEAST = 0.75;

/** Whether the picture has to be replaced before this view is shown. */
export const outgrown = (seen: Rect): boolean =>
  !!picture &&
  (shownSize(seen[4], picture.z, picture.g.canvas.width) > LARGEST || picture.rect[2] < LEAST * seen[2]);

/** Whether the picture does for a moving view. */
export const heldBy = (seen: Rect): boolean =>
  covers(seen) && magnified(seen) > KEPT.least && !outgrown(seen);

const shows = (z: number, layer: TileLayer): boolean =>
  picture?.z === z && picture.ver === MC.ver && picture.layer === layer;

/** Looks what the view needs. True while the picture only stays until the tiles that take its place are made. */
export function plan(): boolean {
  const seen = vis(vb);
  const before = MC.Rd;
  Object.assign(MC, { Rd: seen, drawnAt: performance.now(), want: [] });
  paintSea();
  return MC.moving ? planMoving(seen, before) : planStill(seen, zoomFor(seen), layerFor(seen));
}

/**
 * The zoom of a view's tiles: a map that moves makes do with coarser ones, and one whose town is still to come. For now
 * the picture may be shown larger than there.
 */
function zoomFor(view: Rect, now = view[4]): number {
  const z = mcZ(view[4] * MC.dpr) - (townToCome(view) ? 2 : Number(MC.moving));
  return shownSize(now, z) > LARGEST ? z + 1 : z;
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
  const kept = covers(seen) && magnified(seen) > KEPT.least && magnified(seen) < KEPT.most;
  const wait = !same && kept && !mcHave(layer, z, free);
  if (!wait) wantFor(z, layer);
  mcQueue(layer, z, free, distance => distance / 100 - 1);
  const stays = same && !picture!.blank && covers(grown(seen, MC.f / 2));
  // The first picture comes with the first tiles.
  const nothing = !picture && !MC.cache.size;
  if (!wait && !stays && !nothing) putTogether(z, layer, MC.R);
  return wait;
}

function planMoving(seen: Rect, before: Rect): boolean {
  const next = ahead(seen, before);
  const [z, layer] = [zoomFor(next, seen[4]), layerFor(next)];
  MC.R = grown(next, marginFor(next, z));
  wantFor(z, layer);
  const best = finished(z, layer, seen);
  if (!heldBy(seen) || best > picture!.z) putTogether(best, layer, MC.R);
  const behind = picture!.z < z;
  if (behind) mcQueue(layer, z, seen, distance => distance / 100 - 1);
  return behind;
}

/** A moving view is drawn a little ahead of itself: by this share of its size, and when it widens so much wider. */
const LEAD = 0.2;
const WIDER = 2;

function ahead([x, y, w, h, k]: Rect, before: Rect): Rect {
  const wider = clamp(w / before[2], 1, WIDER);
  if (wider > 1 + LEAD) return grown([x, y, w, h, k / wider], (wider - 1) / 2);
  const on = (now: number, then: number, size: number): number =>
    now + clamp(now - then, -LEAD * size, LEAD * size);
  return [on(x, before[0], w), on(y, before[1], h), w, h, k];
}

/** The finest zoom that has every tile of the view and is not shown too large; else the one that is wanted. */
function finished(wanted: number, layer: TileLayer, seen: Rect): number {
  for (let z = wanted; shownSize(seen[4], z) <= LARGEST; z--) if (mcHave(layer, z, seen)) return z;
  return wanted;
}

/** Pictures reach beyond the frame by this share of its size, as far as their surface allows. */
const MARGIN = 0.3;

function marginFor(seen: Rect, z: number): number {
  MC.f = MC.comp ? clamp(shownSize(seen[4], z) / 2 - 0.5, 0, MARGIN) : 0;
  return MC.f;
}

/** The sea is the frame's background; it shows through every clear pixel. */
function paintSea(): void {
  const sea = seaGradient(mcPal().sea);
  if (sea === MC.sea) return;
  MC.sea = sea;
  $('mapwrap')!.style.background = sea;
}
