import type { MapPoint } from '../../src/map/types';
import type { Green } from './greens';
import { between, noise, pick, type Random } from './random';
import { area, centre, distance, fromMetres, inside } from './shape';

/** x, y and what it is: 0 a broad-leaved tree, 1 a palm. */
export type Tree = [x: number, y: number, kind: number];

/** Trees in the yards, none in some and a few together in others, the largest yards first. */
export function yardTrees(rnd: Random, yards: MapPoint[][], count: number): Tree[] {
  const out: Tree[] = [];
  for (const ring of [...yards].sort((a, b) => Math.abs(area(b)) - Math.abs(area(a)))) {
    if (out.length >= count) break;
    const [x, y] = centre(ring);
    const some = pick(rnd, [
      [4, 0],
      [4, 1],
      [2, 2],
      [2, 3],
    ]);
    const palms = rnd() < 0.5 ? 0.85 : 0.1;
    for (let i = 0; i < some; i++) {
      const corner = ring[Math.floor(rnd() * ring.length)]!;
      const t = some === 1 ? rnd() * 0.25 : between(rnd, 0.15, 0.62);
      out.push([x + (corner[0] - x) * t, y + (corner[1] - y) * t, rnd() < palms ? 1 : 0]);
    }
  }
  return out;
}

/** Trees along a way, so many metres to its right (below 0: to its left). */
export function avenue(rnd: Random, line: MapPoint[], every: number, off: number, palms: number): Tree[] {
  const out: Tree[] = [];
  let next = fromMetres(every / 2);
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1]!, line[i]!];
    const whole = distance(a, b);
    for (; next < whole; next += fromMetres(between(rnd, 0.6, 1.5) * every)) {
      const aside = fromMetres(off + between(rnd, -0.8, 0.8)) / whole;
      const t = next / whole;
      out.push([
        a[0] + (b[0] - a[0]) * t - (b[1] - a[1]) * aside,
        a[1] + (b[1] - a[1]) * t + (b[0] - a[0]) * aside,
        rnd() < palms ? 1 : 0,
      ]);
    }
    next -= whole;
  }
  return out;
}

/** Palm gardens: thick in the middle, thinner towards the edge of the green. */
export function groves(
  rnd: Random,
  greens: Green[],
  middle: MapPoint,
  count: number,
  free: (p: MapPoint) => boolean,
): Tree[] {
  const gardens = greens.filter(({ kind }) => kind < 2);
  const out: Tree[] = [];
  for (let attempt = 0; out.length < count && attempt < count * 400; attempt++) {
    const angle = rnd() * Math.PI * 2;
    const far = 6 + 26 * rnd();
    const p: MapPoint = [middle[0] + Math.cos(angle) * far, middle[1] + Math.sin(angle) * far];
    if (noise(p[0] / 1.8, p[1] / 1.8, 91) < 0.1) continue;
    if (!gardens.some(({ ring }) => inside(p, ring)) || !free(p)) continue;
    if (out.some(([x, y]) => Math.hypot(x - p[0], y - p[1]) < fromMetres(6.5))) continue;
    out.push([...p, rnd() < 0.86 ? 1 : 0]);
  }
  return out;
}

/** So far around a place, in map units, trees are seen with it. */
const AROUND = 5;

/** The open country around places: clumps of trees, and glades between them. */
export function thickets(rnd: Random, places: MapPoint[], free: (p: MapPoint) => boolean): Tree[] {
  const out: Tree[] = [];
  for (const [x, y] of places) {
    if (out.some(tree => Math.hypot(tree[0] - x, tree[1] - y) < AROUND / 2)) continue;
    for (let attempt = 0; attempt < 420; attempt++) {
      const p: MapPoint = [x + between(rnd, -AROUND, AROUND), y + between(rnd, -AROUND, AROUND)];
      if (noise(p[0] * 0.9, p[1] * 0.9, 92) < 0.22 || !free(p)) continue;
      if (out.some(tree => Math.hypot(tree[0] - p[0], tree[1] - p[1]) < fromMetres(5))) continue;
      out.push([...p, rnd() < 0.3 ? 1 : 0]);
    }
  }
  return out;
}
