import type { MapPoint } from '../../src/map/types';
import { type Cell, cut, edgeAt, hit, round, type Spot, size } from './cells';
import type { Lanes } from './lanes';
import { between, type Random } from './random';
import {
  along,
  area,
  box,
  centre,
  crossing,
  distance,
  distanceToLine,
  following,
  fromMetres,
  inside,
} from './shape';

/** How a part of the town is laid out. */
interface Manner {
  /** Square metres of a block between lanes. */
  block: (p: MapPoint) => number;
  /** Lane kind, and half of the open way in metres. */
  kind: number;
  half: number;
  /** Points in blocks that are playing fields: no lane goes through one. */
  fields: MapPoint[];
}

/** Square metres of a playing field, at the most. */
const FIELD = 7500;

/** The long way of a shape, found by turning a box around it. */
export function longWay(ring: MapPoint[]): number {
  let best = { angle: 0, long: 1, wide: 1e9 };
  ring.forEach((a, i) => {
    const b = following(ring, i);
    if (distance(a, b) < fromMetres(4)) return;
    const angle = Math.atan2(b[1] - a[1], b[0] - a[0]);
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    const [x0, y0, x1, y1] = box(ring.map(([x, y]) => [x * cos + y * sin, y * cos - x * sin]));
    const [u, v] = [x1 - x0, y1 - y0];
    if (u * v < best.long * best.wide) {
      best = u > v ? { angle, long: u, wide: v } : { angle: angle + Math.PI / 2, long: v, wide: u };
    }
  });
  return best.angle;
}

/** A crooked way between two points: a bend or two, now and then a step to the side. */
function crooked(rnd: Random, a: MapPoint, b: MapPoint): MapPoint[] {
  const whole = distance(a, b);
  const side: MapPoint = [-(b[1] - a[1]) / whole, (b[0] - a[0]) / whole];
  const off = (t: number, by: number): MapPoint => {
    const [x, y] = along(a, b, t);
    return [x + side[0] * by, y + side[1] * by];
  };
  if (whole < fromMetres(30)) return [];
  if (whole < fromMetres(130) && rnd() < 0.24) {
    const t = between(rnd, 0.35, 0.6);
    const step = fromMetres(between(rnd, 2.4, 4.5)) * (rnd() < 0.5 ? -1 : 1);
    return [off(t, step), off(t + fromMetres(between(rnd, 1, 3)) / whole, -step)];
  }
  const bends = Math.max(1, Math.round(whole / fromMetres(between(rnd, 48, 80))));
  let last = rnd() < 0.5 ? -1 : 1;
  return Array.from({ length: bends }, (_, i) => {
    last = rnd() < 0.7 ? -last : last;
    return off(
      (i + 1 + between(rnd, -0.18, 0.18)) / (bends + 1),
      last * Math.min(fromMetres(9), whole * between(rnd, 0.025, 0.07)),
    );
  });
}

/** Joins lanes that would miss each other by a few steps. */
function meet(rnd: Random, lanes: Lanes, cell: Cell, spot: Spot): Spot {
  const reach = fromMetres(rnd() < 0.5 ? 11 : 5);
  let best = spot;
  let least = reach;
  for (const { line } of lanes.all) {
    for (const end of [line[0]!, line.at(-1)!]) {
      const off = distance(end, spot.p);
      if (off < least && distanceToLine(end, cell.ring, true) < 0.003) {
        least = off;
        best = { edge: edgeAt(cell, end).edge, p: end };
      }
    }
  }
  const corner = cell.ring.find(p => distance(p, best.p) < fromMetres(5));
  return corner ? { edge: cell.ring.indexOf(corner), p: corner } : best;
}

/** Whether a way leaves the ring before its end. */
function crosses(way: MapPoint[], ring: MapPoint[]): boolean {
  return way.slice(1).some((b, i) =>
    ring.some((c, k) => {
      const met = crossing(way[i]!, b, c, following(ring, k));
      const off = met && met[0] * distance(way[i]!, b);
      return (
        off !== undefined &&
        (i > 0 || off > 0.01) &&
        (i < way.length - 2 || off < distance(way[i]!, b) - 0.01)
      );
    }),
  );
}

/** A way for a lane across a block, about its middle. */
function laneAcross(rnd: Random, cell: Cell, lanes: Lanes): [Spot, MapPoint[], Spot] | undefined {
  const angle = longWay(cell.ring);
  const middle = centre(cell.ring);
  for (let attempt = 0; attempt < 24; attempt++) {
    const shift = between(rnd, -0.16, 0.16) * Math.sqrt(size(cell)) * 1.4;
    const c: MapPoint = [middle[0] + Math.cos(angle) * shift, middle[1] + Math.sin(angle) * shift];
    if (!inside(c, cell.ring)) continue;
    const across = angle + Math.PI / 2 + between(rnd, -0.2, 0.2) * (1 + attempt / 8);
    const one = hit(cell, c, across);
    const two = hit(cell, c, across + Math.PI);
    if (!one || !two) continue;
    const from = meet(rnd, lanes, cell, { edge: one.edge, p: round(one.p) });
    const to = meet(rnd, lanes, cell, { edge: two.edge, p: round(two.p) });
    if (!cell.free[from.edge] && !cell.free[to.edge]) continue;
    if (from.edge === to.edge || distance(from.p, to.p) < fromMetres(14)) continue;
    const way = crooked(rnd, from.p, to.p).map(round);
    if (way.some(p => !inside(p, cell.ring) || distanceToLine(p, cell.ring, true) < fromMetres(11))) continue;
    if (crosses([from.p, ...way, to.p], cell.ring)) continue;
    const parts = cut(cell, from, way, to, []);
    if (parts.some(part => area(part.ring) < size(cell) * 0.22)) continue;
    return [from, way, to];
  }
  return undefined;
}

/** Draws lanes through the largest blocks until there are as many lanes as asked for. */
export function divide(rnd: Random, cells: Cell[], lanes: Lanes, manner: Manner, count: number): Cell[] {
  const weight = (cell: Cell): number => (size(cell) * 1947) / manner.block(centre(cell.ring));
  const open = cells.map(cell => ({ cell, weight: weight(cell) }));
  const done: Cell[] = [];
  while (open.length && lanes.all.length < count) {
    open.sort((a, b) => b.weight - a.weight);
    const { cell } = open.shift() as { cell: Cell };
    const field = size(cell) * 1947 < FIELD && manner.fields.some(p => inside(p, cell.ring));
    const lane = field ? undefined : laneAcross(rnd, cell, lanes);
    if (!lane) {
      done.push(cell);
      continue;
    }
    const [from, way, to] = lane;
    lanes.add(manner.kind, [from.p, ...way, to.p]);
    const free = Array.from({ length: way.length + 1 }, () => fromMetres(manner.half));
    for (const part of cut(cell, from, way, to, free)) open.push({ cell: part, weight: weight(part) });
  }
  return [...done, ...open.map(({ cell }) => cell)];
}

/** Cuts the cell that a drawn street crosses. The street runs from edge to edge; its ends move onto them. */
export function street(cells: Cell[], lanes: Lanes, kind: number, half: number, drawn: MapPoint[]): Cell[] {
  const middle = along(
    drawn[Math.floor((drawn.length - 1) / 2)]!,
    drawn[Math.floor((drawn.length - 1) / 2) + 1]!,
    0.5,
  );
  const cell = cells.find(({ ring }) => inside(middle, ring));
  if (!cell) throw new Error(`No ground under the street at ${middle}`);
  const end = (p: MapPoint): Spot => {
    const spot = edgeAt(cell, p);
    const corner = cell.ring.findIndex(q => distance(q, spot.p) < fromMetres(6));
    return corner < 0 ? { edge: spot.edge, p: round(spot.p) } : { edge: corner, p: cell.ring[corner]! };
  };
  const [from, to] = [end(drawn[0]!), end(drawn.at(-1)!)];
  const way = drawn.slice(1, -1).map(round);
  lanes.add(kind, [from.p, ...way, to.p]);
  const free = Array.from({ length: way.length + 1 }, () => fromMetres(half));
  return [...cells.filter(other => other !== cell), ...cut(cell, from, way, to, free)];
}
