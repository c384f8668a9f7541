/*
 * Scatters lone houses, some with a pool, along a way without letting them collide. Each candidate
 * is drawn at random, turned into a ring and tested against one shared register of lanes, houses
 * and pools. What passes is entered at once, so later candidates keep clear of it; lanes have to
 * be entered beforehand to count. Measures come in metres and pass through fromMetres before they
 * meet map points.
 */
import type { MapPoint } from '../../src/map/types';
import type { LaneLine } from './lanes';
import { Near } from './near';
import { between, type Random } from './random';
import { box, centre, crossing, distance, distanceTo, following, fromMetres, inside } from './shape';

/** Houses that stand alone beside a way: how many metres from one to the next, how far back, how large. */
export interface Homesteads {
  every: [number, number];
  back: [number, number];
  wide: [number, number];
  deep: [number, number];
  /** Share of houses with a pool. */
  pools?: number;
}

type Side = [MapPoint, MapPoint];
const sides = (ring: MapPoint[]): Side[] => ring.map((a, i) => [a, following(ring, i)]);

/**
 * Two sides that do not cross are closest at an end of one of them, so four distances from end to
 * side are enough.
 */
function sideMeets([a, b]: Side, [c, d]: Side, apart: number): boolean {
  return (
    crossing(a, b, c, d) !== undefined ||
    Math.min(distanceTo(a, c, d), distanceTo(b, c, d), distanceTo(c, a, b), distanceTo(d, a, b)) < apart
  );
}

/**
 * One corner each way is enough to catch a ring lying wholly within the other; a ring only partly
 * inside has sides that cross.
 */
const ringsMeet = (one: MapPoint[], two: MapPoint[], apart: number): boolean =>
  inside(one[0]!, two) ||
  inside(two[0]!, one) ||
  sides(one).some(side => sides(two).some(other => sideMeets(side, other, apart)));

const wayMeets = (ring: MapPoint[], way: Side, apart: number): boolean =>
  inside(way[0], ring) || sides(ring).some(side => sideMeets(side, way, apart));

/** Ground that is taken: houses, and lanes with half their width in metres. */
export class Taken {
  private readonly houses = new Near<MapPoint[]>();
  private readonly ways = new Near<{ side: Side; half: number }>();

  constructor(private readonly dry: (p: MapPoint) => boolean) {}

  addHouse(ring: MapPoint[]): void {
    this.houses.add(box(ring), ring);
  }

  addLane({ line }: LaneLine, half: number): void {
    for (let i = 1; i < line.length; i++) {
      const side: Side = [line[i - 1]!, line[i]!];
      this.ways.add(box(side, fromMetres(half)), { side, half });
    }
  }

  onLane(ring: MapPoint[], spare = 0): boolean {
    return this.ways.find(box(ring)).some(({ side, half }) => wayMeets(ring, side, fromMetres(half + spare)));
  }

  onHouse(ring: MapPoint[], apart: number): boolean {
    return this.houses
      .find(box(ring, fromMetres(apart)))
      .some(other => ringsMeet(other, ring, fromMetres(apart)));
  }

  /** Whether a house may stand here: well on dry land, off every lane and clear of the other houses. */
  free(ring: MapPoint[], apart: number): boolean {
    // Only the test for dry ground uses the ring stretched by 1.6 about its centre: a corner 5 m
    // out is tested at 8 m.
    const [x, y] = centre(ring);
    const around = ring.map((p): MapPoint => [x + (p[0] - x) * 1.6, y + (p[1] - y) * 1.6]);
    return around.every(this.dry) && !this.onLane(ring) && !this.onHouse(ring, apart);
  }
}

/** A house of right angles: middle, width and depth in map units, and the way its front runs. */
export function block([x, y]: MapPoint, wide: number, deep: number, angle: number): MapPoint[] {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const corners = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ] as const;
  return corners.map(([u, v]): MapPoint => {
    const [w, d] = [(u * wide) / 2, (v * deep) / 2];
    return [x + w * cos - d * sin, y + w * sin + d * cos];
  });
}

export interface Homes {
  houses: MapPoint[][];
  pools: MapPoint[][];
}

/** Sets homesteads along both sides of a way. */
export function homesteads(rnd: Random, line: MapPoint[], taken: Taken, manner: Homesteads): Homes {
  const out: Homes = { houses: [], pools: [] };
  for (const side of [-1, 1]) {
    let next = fromMetres(between(rnd, 6, manner.every[1]));
    for (let i = 1; i < line.length; i++) {
      const [a, b] = [line[i - 1]!, line[i]!];
      const whole = distance(a, b);
      const angle = Math.atan2(b[1] - a[1], b[0] - a[0]);
      const beside = (off: number): MapPoint => [
        a[0] + Math.cos(angle) * next - Math.sin(angle) * off * side,
        a[1] + Math.sin(angle) * next + Math.cos(angle) * off * side,
      ];
      for (; next < whole; next += fromMetres(between(rnd, ...manner.every))) {
        const [wide, deep] = [
          fromMetres(between(rnd, ...manner.wide)),
          fromMetres(between(rnd, ...manner.deep)),
        ];
        // From the line to the middle of the house: with back 4 and deep 8 it is 2.5 + 4 + 4 =
        // 10.5 m, which leaves the front 6.5 m off before the slight turn.
        const off = fromMetres(2.5 + between(rnd, ...manner.back)) + deep / 2;
        const turned = angle + between(rnd, -0.09, 0.09);
        const house = block(beside(off), wide, deep, turned);
        const pool = block(
          beside(off + deep / 2 + fromMetres(6)),
          fromMetres(between(rnd, 7, 12)),
          fromMetres(4.5),
          turned,
        );
        // A spot that is not free is given up, not tried again: the loop steps on and a gap stays
        // in the row.
        if (!taken.free(house, 2.5)) continue;
        taken.addHouse(house);
        out.houses.push(house);
        // The house is entered before this, so the pool is tested against its own house too.
        if (rnd() < (manner.pools ?? 0) && taken.free(pool, 1.5)) {
          taken.addHouse(pool);
          out.pools.push(pool);
        }
      }
      // The remainder carries over, so the spacing runs on round bends: with next at 13 on a piece
      // 10 long, the next spot lies 3 into the following piece.
      next -= whole;
    }
  }
  return out;
}
