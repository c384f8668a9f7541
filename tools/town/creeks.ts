import type { MapPoint } from '../../src/map/types';
import { along, curve, length } from './shape';
import { type Creek, points } from './shores';
import { between, noise, type Random, random } from './random';

/** A piece of a channel: from, to, and half the width at both ends. */
export type Reach = [from: MapPoint, to: MapPoint, before: number, after: number];

/** Water wanders: moves each point sideways, the ends least. */
function wander(line: MapPoint[], strength: number, seed: number): MapPoint[] {
  return line.map(([x, y], i) => {
    const calm = Math.min(1, i / 4, (line.length - 1 - i) / 4) * strength;
    return [x + noise(x / 4.5, y / 4.5, seed) * calm, y + noise(x / 4.5, y / 4.5, seed + 1) * calm];
  });
}

function arm(rnd: Random, from: MapPoint, heading: number, size: number, width: number): MapPoint[] {
  const line: MapPoint[] = [from];
  let turn = heading;
  const steps = Math.max(3, Math.round(size / 1.6));
  for (let i = 0; i < steps; i++) {
    turn += between(rnd, -0.42, 0.42);
    const [x, y] = line[i];
    line.push([x + Math.cos(turn) * 1.6, y + Math.sin(turn) * 1.6]);
  }
  return width > 0.1 ? curve(line, 0.8) : line;
}

/** A creek with its arms, and theirs: each branches off at a slant, upstream, on alternating sides. */
function branches(rnd: Random, line: MapPoint[], mouth: number, head: number, arms: number, depth: number): Reach[] {
  const whole = length(line);
  const width = (i: number): number => mouth + (head - mouth) * Math.sqrt(i / (line.length - 1));
  const out: Reach[] = line.slice(1).map((p, i) => [line[i], p, width(i) / 2, width(i + 1) / 2]);
  let side = rnd() < 0.5 ? -1 : 1;
  for (let k = 0; k < arms; k++) {
    const share = (k + 0.8 + between(rnd, -0.3, 0.3)) / (arms + 0.6);
    const i = Math.min(line.length - 2, Math.floor(share * line.length));
    const ahead = Math.atan2(line[i + 1][1] - line[i][1], line[i + 1][0] - line[i][0]);
    const size = whole * between(rnd, 0.13, 0.3) * (1.1 - share * 0.55);
    const start = width(i) * between(rnd, 0.35, 0.6);
    side = rnd() < 0.8 ? -side : side;
    const way = arm(rnd, along(line[i], line[i + 1], rnd()), ahead + side * between(rnd, 0.7, 1.25), size, start);
    out.push(...branches(rnd, way, start, start * 0.35, depth ? Math.round(size / 5) : 0, depth - 1));
  }
  return out;
}

export const creekReaches = (creeks: Creek[], scale: number): Reach[] =>
  creeks.flatMap(([way, mouth, head, arms], i) => {
    const line = wander(curve(points(way), 1.1 * scale), 1.5 * scale, 40 + i * 2);
    return branches(random(900 + i), line, mouth, head, arms, 1);
  });

