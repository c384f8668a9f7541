import type { ShelaPlace } from '../../places/types';
import { listingsByName } from '../../places/village/printed-map';
import { JETTY } from '../../town/state';
import { isEmphasised } from '../../town/streets/link';
import {
  bbOver,
  growBox,
  MCM,
  MCU,
  outlineBox,
  outlinePoints,
  polyArea,
  polyCentroid,
  segmentBox,
} from '../geometry';
import { gAdd, gQuery, laneSegments, mcNearSeg } from '../grid';
import { MC } from '../mc';
import { polySegDist, polysOverlap } from '../meeting';
import type { CanvasHouse, LaneSegment, MapPoint, Outline } from '../types';
import { mcAt } from './land-mask';

/** Metres along the lane and deep, by industry. */
const MC_SZ: Record<string, [along: number, deep: number]> = {
  Accommodation: [13, 10],
  'Food & Drink': [10, 8],
  Shop: [7, 6],
  Wellness: [9, 8],
  Landmark: [14, 12],
  Civic: [14, 10],
  Community: [10, 8],
  Service: [7, 6],
};

/** The line of the village's seafront, for a house that has no lane to follow. */
const SH_ROT = (46.1 * Math.PI) / 180;

/** Where a search begins: a point beside which the house may stand, and the lane's direction there. */
interface Anchor {
  base: MapPoint;
  dir: MapPoint;
  /** The side of the lane on which the place lies, 1 or -1. */
  side: number;
  /** Half the lane's width; none without a lane. */
  half?: number;
  segment?: LaneSegment;
}

interface Candidate {
  pts: Outline;
  anchor: Anchor;
  penalty: number;
  cost: number;
}

interface Search {
  scales: number[];
  offsets: number[];
  /** Whether the best so far ends the search. */
  enough(best: Candidate): boolean;
}

const FIRST: Search = {
  scales: [1, 0.85, 0.7, 0.55],
  offsets: [0, 3, -3, 6, -6, 9, -9, 13, -13, 17, -17, 22, -22],
  enough: best => !best.penalty && best.cost < 6,
};

const FALLBACK: Search = { scales: [1, 0.8, 0.6], offsets: [0, 4, -4, 8, -8], enough: best => !best.penalty };

function anchorAt(segment: LaneSegment, { x, y }: ShelaPlace): Anchor {
  const { a, b, lane } = segment;
  const long = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
  const dir: MapPoint = [(b[0] - a[0]) / long, (b[1] - a[1]) / long];
  const t = Math.min(long, Math.max(0, (x - a[0]) * dir[0] + (y - a[1]) * dir[1]));
  const base: MapPoint = [a[0] + t * dir[0], a[1] + t * dir[1]];
  const side = (x - base[0]) * -dir[1] + (y - base[1]) * dir[0] < 0 ? -1 : 1;
  return { base, dir, side, half: lane.w / 2, segment };
}

/** A rectangle beside the anchor: `offset` and the size in metres. */
function rectangle(anchor: Anchor, offset: number, side: number, along: number, deep: number): Outline {
  const [dx, dy] = anchor.dir;
  const [nx, ny] = [-dy * side, dx * side];
  const out = anchor.half === undefined ? 0 : anchor.half + (0.6 + deep / 2) * MCU;
  const [cx, cy] = [
    anchor.base[0] + dx * offset * MCU + nx * out,
    anchor.base[1] + dy * offset * MCU + ny * out,
  ];
  const [a, d] = [(along / 2) * MCU, (deep / 2) * MCU];
  return [
    [-a, -d],
    [a, -d],
    [a, d],
    [-a, d],
  ].flatMap(([u, v]) => [cx + dx * u! + -dy * v!, cy + dy * u! + dx * v!]);
}

/** What speaks against a house there: lanes too near, houses in the way, corners off the land. 0 is a clean spot. */
function penaltyOf(pts: Outline): number {
  const bb = outlineBox(pts);
  let penalty = 0;
  gQuery(laneSegments(), bb[0] - 0.1, bb[1] - 0.1, bb[2] + 0.1, bb[3] + 0.1, ({ a, b, lane }) => {
    const room = lane.w / 2 + 0.3 * MCU;
    if (lane.k === JETTY || !bbOver(growBox(segmentBox(a, b), room), bb)) return;
    const short = room - polySegDist(pts, a, b);
    if (short > 0) penalty += 3 * (1 + short * MCM);
  });
  gQuery(MC.BG, ...bb, house => {
    if (bbOver(house.bb, bb) && polysOverlap(house.pts, pts)) penalty += 4;
  });
  for (const [x, y] of [...outlinePoints(pts), polyCentroid(pts)])
    if (mcAt(x, y)?.land === false) penalty += 3;
  return penalty;
}

function searchFrom(anchor: Anchor, size: [number, number], how: Search, best?: Candidate): Candidate {
  for (const scale of how.scales) {
    for (const offset of how.offsets) {
      for (const side of [anchor.side, -anchor.side]) {
        const pts = rectangle(anchor, offset, side, size[0] * scale, size[1] * scale);
        const penalty = penaltyOf(pts);
        const cost =
          penalty * 100 + 0.25 * Math.abs(offset) + (side === anchor.side ? 0 : 3) + 12 * (1 - scale);
        if (!best || cost < best.cost) best = { pts, anchor, penalty, cost };
        if (how.enough(best)) return best;
      }
    }
  }
  return best!;
}

/** Up to six other lane segments near a place, nearest first. */
function otherSegments({ x, y }: ShelaPlace, first: LaneSegment): LaneSegment[] {
  const near: { segment: LaneSegment; d: number }[] = [];
  gQuery(laneSegments(), x - 0.8, y - 0.8, x + 0.8, y + 0.8, segment => {
    if (segment === first || segment.lane.k === JETTY) return;
    const { base } = anchorAt(segment, { x, y } as ShelaPlace);
    near.push({ segment, d: Math.hypot(x - base[0], y - base[1]) });
  });
  return near
    .sort((a, b) => a.d - b.d)
    .slice(0, 6)
    .map(({ segment }) => segment);
}

/** A house for a place, tucked beside the nearest lane without blocking it. */
export function mcPlaceHouse(place: ShelaPlace): CanvasHouse {
  const size = MC_SZ[place.industry] ?? [10, 8];
  const nearest = mcNearSeg(place.x, place.y, 60 * MCU)?.segment;
  const anchor: Anchor = nearest
    ? anchorAt(nearest, place)
    : { base: [place.x, place.y], dir: [Math.cos(SH_ROT), Math.sin(SH_ROT)], side: 1 };
  let best = searchFrom(anchor, size, FIRST);
  for (const segment of best.penalty && nearest ? otherSegments(place, nearest) : []) {
    best = searchFrom(anchorAt(segment, place), size, FALLBACK, best);
    if (!best.penalty) break;
  }
  return madeHouse(place, best.pts, best.anchor.segment?.lane.id);
}

/** The record of a house made for a place, from its four corners. */
export function madeHouse(place: ShelaPlace, pts: Outline, lane?: string): CanvasHouse {
  const [ax, ay, bx, by] = pts as [number, number, number, number];
  return {
    id: `P${String(place.no).padStart(3, '0')}`,
    k: 0,
    pts,
    c: polyCentroid(pts),
    area: Math.abs(polyArea(pts)),
    bb: outlineBox(pts),
    place,
    gen: true,
    lane,
    angle: Math.atan2(by - ay, bx - ax),
  };
}

/** The order in which places choose their spot: emphasised ones first, then by number. */
export function inPlaceOrder(places: readonly ShelaPlace[]): ShelaPlace[] {
  const listingOf = listingsByName();
  const first = new Set(places.filter(place => isEmphasised(place, listingOf(place))));
  return places.toSorted((a, b) => Number(first.has(b)) - Number(first.has(a)) || a.no - b.no);
}

/** Enters a house in the town as it is painted. */
export function addHouse(house: CanvasHouse): void {
  MC.B.push(house);
  MC.byId.set(house.id, house);
  if (house.place) MC.byPlace.set(house.place.id, house);
  gAdd(MC.BG, house.bb, house);
}
