import type { MapPoint } from '../../src/map/types';
import { between, noise, type Random, random } from './random';
import { curve, length } from './shape';
import { type Creek, points } from './shores';

/** A piece of a channel: from, to, and half the width at both ends. */
type Reach = [from: MapPoint, to: MapPoint, before: number, after: number];

/** Water wanders: moves each point sideways, the ends least. */
function wander(line: MapPoint[], strength: number, seed: number): MapPoint[] {
  return line.map(([x, y], i) => {
    const calm = Math.min(1, i / 4, (line.length - 1 - i) / 4) * strength;
    return [x + noise(x / 4.5, y / 4.5, seed) * calm, y + noise(x / 4.5, y / 4.5, seed + 1) * calm];
  });
}

/** The way of an arm: it turns a little at every step, and back again, as slow water does. */
function arm(rnd: Random, from: MapPoint, heading: number, size: number): MapPoint[] {
  const line: MapPoint[] = [from];
  const steps = Math.max(3, Math.round(size / 1.5));
  const swing = between(rnd, 0.35, 0.75) * (rnd() < 0.5 ? -1 : 1);
  for (let i = 0; i < steps; i++) {
    const turn = heading + swing * Math.sin(i * 0.95) + between(rnd, -0.25, 0.25);
    const [x, y] = line[i]!;
    line.push([x + Math.cos(turn) * 1.5, y + Math.sin(turn) * 1.5]);
  }
  return curve(line, 0.7);
}

/** A creek with its arms, and theirs: each branches off at a slant, upstream, on alternating sides. */
function branches(
  rnd: Random,
  line: MapPoint[],
  mouth: number,
  head: number,
  arms: number,
  depth: number,
): Reach[] {
  const whole = length(line);
  const width = (i: number): number => mouth + (head - mouth) * Math.sqrt(i / (line.length - 1));
  const out: Reach[] = line.slice(1).map((p, i) => [line[i]!, p, width(i) / 2, width(i + 1) / 2]);
  let side = rnd() < 0.5 ? -1 : 1;
  for (let k = 0; k < arms; k++) {
    const share = (k + 0.8 + between(rnd, -0.3, 0.3)) / (arms + 0.6);
    const i = Math.min(line.length - 2, Math.floor(share * line.length));
    const [a, b] = [line[i]!, line[i + 1]!];
    const ahead = Math.atan2(b[1] - a[1], b[0] - a[0]);
    const size = whole * between(rnd, 0.16, 0.36) * (1.1 - share * 0.5);
    const start = Math.max(0.62, width(i) * between(rnd, 0.4, 0.62));
    side = rnd() < 0.85 ? -side : side;
    const way = arm(rnd, a, ahead + side * between(rnd, 0.65, 1.15), size);
    out.push(
      ...branches(
        rnd,
        way,
        start,
        Math.max(0.42, start * 0.4),
        depth ? Math.round(size / 4.2) : 0,
        depth - 1,
      ),
    );
  }
  return out;
}

export const creekReaches = (creeks: Creek[], scale: number): Reach[] =>
  creeks.flatMap(([way, mouth, head, arms], i) => {
    const line = wander(curve(points(way), 1.1 * scale), 1.5 * scale, 40 + i * 2);
    return branches(random(900 + i), line, mouth, head, arms, 1);
  });
