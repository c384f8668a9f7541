import type { MapPoint } from '../../src/map/types';
import { round } from './cells';
import { noise } from './random';
import { along, distance, distanceTo, fromMetres, length } from './shape';

export interface LaneLine {
  kind: number;
  line: MapPoint[];
}

const same = (a: MapPoint, b: MapPoint): boolean => a[0] === b[0] && a[1] === b[1];

/** How far the way turns at b, in degrees. */
export function turn(a: MapPoint, b: MapPoint, c: MapPoint): number {
  const way = Math.atan2(c[1] - b[1], c[0] - b[0]) - Math.atan2(b[1] - a[1], b[0] - a[0]);
  return (Math.abs(Math.atan2(Math.sin(way), Math.cos(way))) * 180) / Math.PI;
}

/** Lets a way over open country wind a little between its drawn points, never enough to make a corner. */
export function winding(line: MapPoint[], dry: (p: MapPoint) => boolean): MapPoint[] {
  return line.flatMap((b, i) => {
    if (!i) return [b];
    const a = line[i - 1]!;
    const parts = Math.max(1, Math.round(distance(a, b) / 1.5));
    return Array.from({ length: parts }, (_, k) => {
      if (k === parts - 1) return b;
      const t = (k + 1) / parts;
      const p = along(a, b, t);
      const by =
        noise(p[0] / 2.6, p[1] / 2.6, 61) * 0.42 * Math.min(1, 4 * t * (1 - t)) * Math.min(1, parts / 3);
      const moved: MapPoint = [
        p[0] - ((b[1] - a[1]) / distance(a, b)) * by,
        p[1] + ((b[0] - a[0]) / distance(a, b)) * by,
      ];
      return dry(moved) ? moved : p;
    });
  });
}

/** Makes a point that lies on the line one of its own. */
function insert(line: MapPoint[], p: MapPoint): void {
  if (line.some(q => same(p, q))) return;
  const at = line.findIndex((q, i) => i > 0 && distanceTo(p, line[i - 1]!, q) < 0.004);
  if (at > 0) line.splice(at, 0, p);
}

/** The lanes of the map. Lanes join where they share a point, so a lane that ends on another gives it that point. */
export class Lanes {
  readonly all: LaneLine[] = [];

  /** Puts a point that lies on lanes into them. */
  join(p: MapPoint): void {
    for (const { line } of this.all) insert(line, p);
  }

  /** Adds a lane, or makes an older one longer when the new one goes straight on from its end. */
  add(kind: number, way: MapPoint[]): LaneLine {
    const line = way.map(round).filter((p, i, all) => !i || !same(p, all[i - 1]!));
    const ends = this.all.flatMap(lane => [lane.line[0]!, lane.line.at(-1)!]);
    for (const p of ends) insert(line, p);
    this.join(line[0]!);
    this.join(line.at(-1)!);
    for (const lane of this.all) {
      if (lane.kind !== kind || length(lane.line) > fromMetres(420)) continue;
      const old = lane.line;
      const ways: [MapPoint[], MapPoint[]][] = [
        [old, line],
        [old, [...line].reverse()],
        [line, old],
        [[...line].reverse(), old],
      ];
      const joined = ways.find(([a, b]) => same(a.at(-1)!, b[0]!) && turn(a.at(-2)!, b[0]!, b[1]!) < 28);
      if (joined) {
        lane.line = [...joined[0], ...joined[1].slice(1)];
        return lane;
      }
    }
    const lane = { kind, line };
    this.all.push(lane);
    return lane;
  }

  /** Points at least every ten metres, so that a walk begins and ends where people stand. */
  fill(): void {
    for (const lane of this.all) {
      lane.line = lane.line.flatMap((p, i, line) => {
        if (!i) return [p];
        const parts = Math.ceil(distance(line[i - 1]!, p) / fromMetres(9.6));
        return Array.from({ length: parts }, (_, k) =>
          k === parts - 1 ? p : round(along(line[i - 1]!, p, (k + 1) / parts)),
        );
      });
    }
  }
}
