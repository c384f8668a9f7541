import type { MapPoint } from '../../src/map/types';
import { block } from './beside';
import { type Cell, round } from './cells';
import { type Building, house, plots } from './houses';
import type { Lanes } from './lanes';
import { divide, longWay, street } from './quarters';
import { random } from './random';
import { area, centre, distanceToLine, fromMetres, inside } from './shape';
import { points } from './shores';

/** A part of the town: drawn streets, and how the ground between them is filled. */
export interface Settlement {
  seed: number;
  /**
   * The ways around it, clockwise, each from the end of the one before; the first is its front. Without a kind no lane
   * is added: there is one already, or (half 0) none.
   */
  around: [kind: number | undefined, half: number, way: string][];
  streets: [kind: number, half: number, way: string][];
  /** How many lanes it adds, drawn and found. */
  lanes: number;
  kind: number;
  half: number;
  /** Square metres of a block between lanes. */
  block: (p: MapPoint) => number;
  houses: (p: MapPoint) => Building;
  /** Points in blocks between drawn streets that stay open: the squares. */
  open: MapPoint[];
  /** Points in blocks that are playing fields. */
  fields: MapPoint[];
  /** Points that have a house. */
  lived?: MapPoint[];
}

export interface Settled {
  houses: MapPoint[][];
  /** Plots at a lane or in a yard where nothing stands. */
  gardens: MapPoint[][];
  fields: MapPoint[][];
  around: MapPoint[];
}

/** The largest pitch of the usual shape in the middle of a block. */
function pitch(ring: MapPoint[]): MapPoint[] {
  for (let long = 96; ; long -= 2) {
    const field = block(centre(ring), fromMetres(long), fromMetres(long * 0.64), longWay(ring));
    const fits = field.every(p => inside(p, ring) && distanceToLine(p, ring, true) > fromMetres(5));
    if (fits || long < 30) return field;
  }
}

/** Lays out a settlement. Its lanes are added to the others, until there are `count` in all. */
export function settle(plan: Settlement, lanes: Lanes, count = lanes.all.length + plan.lanes): Settled {
  const rnd = random(plan.seed);
  const whole: Cell = { ring: [], free: [] };
  for (const [kind, half, text] of plan.around) {
    const way = points(text).map(round);
    if (kind !== undefined) lanes.add(kind, way);
    whole.ring.push(...way.slice(0, -1));
    whole.free.push(...way.slice(1).map(() => fromMetres(half)));
  }
  if (area(whole.ring) < 0) throw new Error(`Settlement ${plan.seed} is drawn the wrong way round`);
  let cells = [whole];
  for (const [kind, half, text] of plan.streets) cells = street(cells, lanes, kind, half, points(text));
  const open = (cell: Cell): boolean => plan.open.some(p => inside(p, cell.ring));
  const built = divide(
    rnd,
    cells.filter(cell => !open(cell)),
    lanes,
    plan,
    count,
  );
  const out: Settled = { houses: [], gardens: [], fields: [], around: whole.ring };
  for (const cell of built) {
    if (plan.fields.some(p => inside(p, cell.ring))) {
      out.fields.push(pitch(cell.ring));
      continue;
    }
    const manner = plan.houses(centre(cell.ring));
    for (const plot of plots(rnd, cell, manner.plot)) {
      const sure = plan.lived?.some(p => inside(p, plot.ring)) ?? false;
      const ring = house(rnd, plot, plan.houses(centre(plot.ring)), sure);
      if (ring) out.houses.push(ring);
      else out.gardens.push(plot.ring);
    }
  }
  return out;
}
