import { MC } from '../mc';
import { grown, type Rect } from '../rect';
import type { TileLayer, ViewBox } from '../types';
import { clamp } from '../units';
import { vis } from '../view';
import { hasSet } from './ahead';
import { standInsFor } from './picture';
import { TS } from './tile';
import { mcQueue, mcTileKey, mcTiles } from './tiles';

/** Which tiles are wanted: those of the view, stand-ins where there is nothing yet, and what may be seen next. */

const [Z_LEAST, Z_MOST] = [-6, 13];

/** The tile zoom for so many device pixels per map unit. */
export const mcZ = (r: number): number => clamp(Math.ceil(Math.log2(r) - 0.25), Z_LEAST, Z_MOST);

/** Widest view that shows the town, in map units. */
const TOWN_W = 250;

/** Whether there are pictures of the view. */
export const drawnAhead = ([, , w, , k]: Rect): boolean => hasSet(w > TOWN_W ? 'g' : 'm', mcZ(k * MC.dpr));

/** The town is on its way: until then its ground does in coarser tiles. */
export const townToCome = (view: Rect): boolean => view[2] <= TOWN_W && !MC.ready && !drawnAhead(view);

/** The ground alone, or the town on it. */
export const layerFor = (view: Rect): TileLayer => (view[2] > TOWN_W || townToCome(view) ? 'g' : 'm');

/** Zooms by which stand-ins are coarser. So few tiles come soon enough without one. */
const COARSE = 3;
const FEW = 3;

/** From this priority on tiles are for later: while the map moves they wait. */
export const LATER = 52;
/** Nothing is made for later while the page starts, ms. */
const CALM_AFTER = 6000;
/**
 * What is made for later: the surroundings, in the coarser tiles that a moving map uses.
 * Zooms by which they are coarser, and how many views on every side.
 */
const SURROUNDINGS: [up: number, around: number][] = [
  [1, 1],
  [3, 3],
];

export function wantFor(z: number, layer: TileLayer): void {
  if (!hasSet(layer, z) && !anything(layer, z) && mcTiles(z, MC.Rd).length > FEW)
    mcQueue(layer, z - COARSE, MC.Rd, distance => distance - 100);
  mcQueue(layer, z, MC.R, distance => distance);
  if (!MC.moving && performance.now() > CALM_AFTER)
    for (const [i, [up, around]] of SURROUNDINGS.entries())
      mcQueue(layer, z - up, grown(MC.Rd, around), () => LATER + i);
  if (target) wantThere(vis(target));
}

/** Whether there is a tile, of this zoom or coarser, for the middle of the view. */
function anything(layer: TileLayer, z: number): boolean {
  const [x, y] = [MC.Rd[0] + MC.Rd[2] / 2, MC.Rd[1] + MC.Rd[3] / 2];
  for (let up = 0; up <= COARSE + 1; up++) {
    const size = TS / 2 ** (z - up);
    const at = [z - up, Math.floor(x / size), Math.floor(y / size)] as const;
    if (standInsFor(layer).some(from => MC.cache.has(mcTileKey(from, ...at)))) return true;
  }
  return false;
}

/** Where a flight is going: its tiles are made on the way. */
let target: ViewBox | undefined;

export function mcAhead(box?: ViewBox): void {
  target = box;
}

/** First a coarse view of it, then a better one. */
function wantThere(there: Rect): void {
  const z = mcZ(there[4] * MC.dpr);
  for (const up of [COARSE, 1]) mcQueue(layerFor(there), z - up, there, distance => distance / 100 - up);
}
