import type { Box, MapPoint } from '../../src/map/types';
import type { LaneLine } from './lanes';
import { between, type Random } from './random';
import { box, crossing, distance, distanceTo, inside, metres, touch } from './shape';

/** Houses that stand alone beside a way: how many metres from one to the next, how far back, how large. */
export interface Homesteads {
  every: [number, number];
  back: [number, number];
  wide: [number, number];
  deep: [number, number];
}

/** Ground that is taken: no new house comes nearer than it may. */
export class Taken {
  private readonly rings: { ring: MapPoint[]; box: Box }[] = [];

  constructor(
    private readonly lanes: LaneLine[],
    private readonly dry: (p: MapPoint) => boolean,
  ) {}

  add(ring: MapPoint[]): void {
    this.rings.push({ ring, box: box(ring) });
  }

  /** Whether a house may stand here: on dry land, off every lane and clear of the other houses. */
  free(ring: MapPoint[], apart: number): boolean {
    const around = box(ring, apart);
    if (!ring.every(this.dry)) return false;
    const near = this.rings.filter((other) => touch(other.box, around));
    if (near.some((other) => meet(other.ring, ring, apart))) return false;
    return !this.lanes.some(({ line }) =>
      line.some((b, i) => i > 0 && touch(box([line[i - 1], b], metres(3)), around) && meetsWay(ring, line[i - 1], b, metres(2.2))),
    );
  }
}

const sides = (ring: MapPoint[]): [MapPoint, MapPoint][] => ring.map((a, i) => [a, ring[(i + 1) % ring.length]]);

function meet(one: MapPoint[], two: MapPoint[], apart: number): boolean {
  if (inside(one[0], two) || inside(two[0], one)) return true;
  return sides(one).some(([a, b]) =>
    sides(two).some(([c, d]) => crossing(a, b, c, d) || distanceTo(a, c, d) < apart || distanceTo(c, a, b) < apart),
  );
}

export function meetsWay(ring: MapPoint[], a: MapPoint, b: MapPoint, apart: number): boolean {
  if (inside(a, ring)) return true;
  return sides(ring).some(
    ([c, d]) => crossing(a, b, c, d) || distanceTo(a, c, d) < apart || distanceTo(b, c, d) < apart || distanceTo(c, a, b) < apart,
  );
}

/** A house of right angles: middle, size and the way it looks. */
export function block([x, y]: MapPoint, wide: number, deep: number, angle: number): MapPoint[] {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([u, v]) => {
    const [w, d] = [(u * wide) / 2, (v * deep) / 2];
    return [x + w * cos - d * sin, y + w * sin + d * cos];
  });
}

/** Sets homesteads along both sides of a way. */
export function homesteads(rnd: Random, { line }: LaneLine, taken: Taken, manner: Homesteads): MapPoint[][] {
  const out: MapPoint[][] = [];
  for (const side of [-1, 1]) {
    let next = metres(between(rnd, 6, manner.every[1]));
    for (let i = 1; i < line.length; i++) {
      const [a, b] = [line[i - 1], line[i]];
      const whole = distance(a, b);
      const angle = Math.atan2(b[1] - a[1], b[0] - a[0]);
      for (; next < whole; next += metres(between(rnd, ...manner.every))) {
        const [wide, deep] = [metres(between(rnd, ...manner.wide)), metres(between(rnd, ...manner.deep))];
        const off = (metres(3 + between(rnd, ...manner.back)) + deep / 2) * side;
        const p: MapPoint = [a[0] + Math.cos(angle) * next - Math.sin(angle) * off, a[1] + Math.sin(angle) * next + Math.cos(angle) * off];
        const ring = block(p, wide, deep, angle + between(rnd, -0.09, 0.09));
        if (!taken.free(ring, metres(2.5))) continue;
        taken.add(ring);
        out.push(ring);
      }
      next -= whole;
    }
  }
  return out;
}
