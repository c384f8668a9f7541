import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { after } from '../../shell/hooks';
import { inSlices } from '../../shell/slices';
import { whenIdle } from '../../shell/storage/offline';
import { renderMap } from '../commit';
import { wholeMap } from '../engine';
import { MC } from '../mc';
import { raftAt } from '../overview/rafts';
import type { MapPoint, Ring, ViewBox } from '../types';
import { llXY, metres } from '../units';
import { mcGeo, type RingSet } from './coast';

/** Where there is land, and listings that would stand in the sea. */

const LAND: RingSet[] = ['land', 'fine', 'sandF'];
const SHORE: RingSet[] = ['mangF'];

/**
 * Shores have thousands of edges: a point is compared with those alone that pass at its height. They are looked up once
 * for each band of the map that is asked for; an edge is known by where in the outline its end stands.
 */
const BAND = 2;
const bands = new WeakMap<Ring, Map<number, number[]>>();

function edgesAt(ring: Ring, y: number): number[] {
  const band = Math.floor(y / BAND);
  const known = bands.get(ring) ?? new Map<number, number[]>();
  bands.set(ring, known);
  let edges = known.get(band);
  if (!edges) {
    edges = [];
    let from = ring.pts.at(-1)!;
    for (let edge = 0; edge < ring.pts.length; edge += 2) {
      const to = ring.pts[edge + 1]!;
      if (Math.min(from, to) < (band + 1) * BAND && Math.max(from, to) >= band * BAND) edges.push(edge);
      from = to;
    }
    known.set(band, edges);
  }
  return edges;
}

/** Asked some ten thousand times while the listings arrive: it makes nothing that has to be cleared away. */
function inRing(ring: Ring, x: number, y: number): boolean {
  const { bb, pts } = ring;
  if (x < bb[0] || x > bb[2] || y < bb[1] || y > bb[3]) return false;
  const edges = edgesAt(ring, y);
  let inside = false;
  for (let at = 0; at < edges.length; at++) {
    const edge = edges[at]!;
    // The first edge comes from the last point.
    const from = edge || pts.length;
    const ay = pts[from - 1]!;
    const by = pts[edge + 1]!;
    if (ay > y === by > y) continue;
    const ax = pts[from - 2]!;
    const bx = pts[edge]!;
    if (x < ax + ((y - ay) / (by - ay)) * (bx - ax)) inside = !inside;
  }
  return inside;
}

/** Rings of one set are filled even-odd: a ring inside another is a lake. */
function within(sets: readonly RingSet[], x: number, y: number): boolean {
  for (const set of sets) {
    let inside = false;
    for (const ring of mcGeo(set)) if (inRing(ring, x, y)) inside = !inside;
    if (inside) return true;
  }
  return false;
}

export const onLand = (x: number, y: number): boolean => within(LAND, x, y);

/** Among mangroves. */
const onShore = (x: number, y: number): boolean => within(SHORE, x, y);

/** A shore is drawn roughly, and a jetty stands in the water: so much of it between two points is none, metres. */
const SHALLOW = 80;
/** Between two points it is looked so often, metres. */
const LOOKED = 10;

/** Whether water lies between two points; until the coast is known, none does. */
export function waterBetween([ax, ay]: MapPoint, [bx, by]: MapPoint): boolean {
  if (!MC.GEO) return false;
  const steps = Math.ceil(metres(Math.hypot(bx - ax, by - ay)) / LOOKED);
  let wet = 0;
  for (let step = 0; step <= steps && wet * LOOKED <= SHALLOW; step++) {
    const [x, y] = [ax + ((bx - ax) * step) / (steps || 1), ay + ((by - ay) * step) / (steps || 1)];
    wet = onLand(x, y) || onShore(x, y) ? 0 : wet + 1;
  }
  return wet * LOOKED > SHALLOW;
}

/** A view is looked at in so many places each way. */
const LOOKS = 10;

/**
 * Whether a view shows land; until the coast is known, every one does. The coarse shores nearly always tell: the fine ones are
 * read only where they don't.
 */
export function showsLand([x, y, w, h]: Readonly<ViewBox>): boolean {
  if (!MC.GEO) return true;
  const places = Array.from({ length: LOOKS + 1 }, (_, i) => i / LOOKS);
  return LAND.some(set =>
    places.some(down => places.some(along => within([set], x + w * along, y + h * down))),
  );
}

/** Things that belong on the water. */
const AFLOAT = /boat|dhow|sail|fish|snorkel|kite|jetty|cruise|ferry|island hop/i;

const mayFloat = ({ cat, name, sub }: CatalogueItem): boolean =>
  cat === 'transport' || AFLOAT.test(`${name} ${sub ?? ''}`);

/** Land on all sides, 220 m around. */
const INLAND = 5;
const inland = (x: number, y: number): boolean =>
  onLand(x, y) &&
  onLand(x + INLAND, y) &&
  onLand(x - INLAND, y) &&
  onLand(x, y + INLAND) &&
  onLand(x, y - INLAND);

const [STEP, FARTHEST, TURN] = [2, 40, 10];

/** The nearest point inland, on rings that grow around a point. */
function nearestInland(x: number, y: number): MapPoint | undefined {
  for (let radius = STEP; radius <= FARTHEST; radius += STEP) {
    for (let turn = 0; turn < 360; turn += TURN) {
      const angle = (turn * Math.PI) / 180;
      const point: MapPoint = [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
      if (inland(...point)) return point;
    }
  }
  return undefined;
}

/** Where something that stands there belongs instead; nowhere else on land, on a raft, or with no land near it. */
const landFor = (x: number, y: number): MapPoint | undefined =>
  onLand(x, y) || onShore(x, y) || raftAt([x, y]) ? undefined : nearestInland(x, y);

/** Where each listing stood when it was last looked at. */
let seen = new WeakMap<CatalogueItem, string>();

/** Brings listings out of the water, a few at a time; gives how many were moved. `force` looks at all of them again. */
export async function k37Wet(force = false): Promise<number> {
  if (!MC.GEO) return 0;
  if (force) seen = new WeakMap();
  const items = DB.items.values();
  // A business has most of what it offers in one place.
  const found = new Map<string, MapPoint | undefined>();
  const land = (x: number, y: number): MapPoint | undefined => {
    const place = `${x} ${y}`;
    if (!found.has(place)) found.set(place, landFor(x, y));
    return found.get(place);
  };
  let moved = 0;
  await inSlices(() => {
    const { value: item } = items.next();
    if (item && bringAshore(item, land)) moved++;
    return item !== undefined;
  });
  return moved;
}

function bringAshore(item: CatalogueItem, land: typeof landFor): boolean {
  if (item.x === undefined && item.lat !== undefined && item.lng !== undefined)
    [item.x, item.y] = llXY(item.lat, item.lng);
  const { x, y } = item;
  if (x === undefined || y === undefined) return false;
  const place = `${x} ${y}`;
  if (seen.get(item) === place) return false;
  const point = mayFloat(item) ? undefined : land(x, y);
  item.wet = point !== undefined;
  if (point) [item.x, item.y] = point;
  seen.set(item, point ? `${item.x} ${item.y}` : place);
  return point !== undefined;
}

export function installLand(): void {
  after('mergeServerItems', 'counts and shore', () => void landListings());
}

/** Looks at the listings that are new, once the map stands. */
export async function landListings(): Promise<void> {
  await wholeMap;
  await new Promise<void>(whenIdle);
  if (await k37Wet()) renderMap();
}
