import type { MapPoint } from '../../src/map/types';
import { inward } from './cells';
import { roughness } from './random';
import { curve, distance, distanceToLine, insideSet } from './shape';
import { CHARACTERS, type Character, EAST_SHORE, points, type Stretch } from './shores';

/** How many points of the town's island are measured. */
const GUIDED = EAST_SHORE.flatMap(([, text]) => points(text)).length;

/** How ragged a shore is, and how much sand and mangrove lies along it. */
export type Nature = [ragged: number, sand: number, mangrove: number];

export interface Shore {
  ring: MapPoint[];
  /** For each edge of the ring. */
  nature: Nature[];
}

export interface Measured {
  p: MapPoint;
  character: Character;
}

/** The measured shore with small bays and points between its guides; sea walls stay straight. */
export function eastShore(): Measured[] {
  const guides = EAST_SHORE.flatMap(([character, text]) =>
    points(text).map((p): Measured => ({ p, character })),
  );
  return curve(
    guides.map(({ p }) => p),
    0.14,
  ).map(([x, y]) => {
    const near = guides.reduce((a, b) => (distance(a.p, [x, y]) < distance(b.p, [x, y]) ? a : b));
    const free = near.character === 'quay' ? 0 : Math.min(0.4, distance(near.p, [x, y]) * 0.24);
    const p: MapPoint = [
      x + roughness(x / 1.9, y / 1.9, 71, 3) * free,
      y + roughness(x / 1.9, y / 1.9, 72, 3) * free,
    ];
    return { p, character: near.character };
  });
}

/** The narrow beaches below the banks of the measured shore, where there is no other sand. */
export function narrowBeaches(shore: Measured[], sand: MapPoint[][]): MapPoint[][] {
  const runs: MapPoint[][] = [[]];
  for (const { p, character } of shore) {
    const near = sand.some(ring => distanceToLine(p, ring, true) < 0.35);
    if (character === 'bank' && !near && !insideSet(p, sand)) runs.at(-1)!.push(p);
    else if (runs.at(-1)!.length) runs.push([]);
  }
  return runs
    .filter(run => run.length > 12)
    .map(run => {
      const beside = (p: MapPoint, i: number, off: number): MapPoint => {
        const [u, v] = i ? inward(run[i - 1]!, p) : inward(p, run[1]!);
        const ends = Math.min(1, i / 9, (run.length - 1 - i) / 9);
        return [p[0] + u * off * ends, p[1] + v * off * ends];
      };
      const wide = ([x, y]: MapPoint): number => Math.max(0.05, 0.22 + roughness(x / 3, y / 3, 73, 3) * 0.34);
      return [
        ...run.map((p, i) => beside(p, i, -0.07)),
        ...run.map((p, i) => beside(p, i, wide(p))).reverse(),
      ];
    });
}

/** A drawn shore as a smooth ring. `given` stands in place of its measured part; `inland` closes a shore without end. */
export function shoreOf(stretches: Stretch[], given: MapPoint[] = [], inland: MapPoint[] = []): Shore {
  const guides = stretches.flatMap(([character, text]) =>
    points(text).map(p => ({ p, ...CHARACTERS[character] })),
  );
  const drawn = guides.map(guide => guide.p);
  const whole = !given.length && !inland.length;
  const ring = [
    ...given,
    ...curve(given.length ? [given.at(-1)!, ...drawn.slice(GUIDED), given[0]!] : drawn, 1, whole),
    ...inland,
  ];
  const nature = ring.map((p): Nature => {
    const nearest = guides.reduce((a, b) => (distance(a.p, p) < distance(b.p, p) ? a : b));
    const reach = Math.max(1.2, Math.min(5, distance(nearest.p, p) * 1.5));
    let [ragged, sand, mangrove, sum] = [0, 0, 0, 0];
    for (const guide of guides) {
      const weight = Math.exp(-((distance(p, guide.p) / reach) ** 2));
      ragged += guide.ragged * weight;
      sand += guide.sand * weight;
      mangrove += guide.mangrove * weight;
      sum += weight;
    }
    return sum ? [ragged / sum, sand / sum, mangrove / sum] : [0, 0, 0];
  });
  return { ring, nature };
}
