import { MC } from '../mc';
import type { Box, Plant, PlantType } from '../types';

/**
 * The town's plants are kept as the layout file has them. There are thousands: only those of a tile that is being painted
 * become records, for as long as that takes.
 */

const TYPES: PlantType[] = ['tree', 'palm', 'shrub', 'bg'];
const FIELDS = 7;
const PER_UNIT = 100_000;
const PER_RADIUS = 1_000_000;
const PER_SEED = 10_000;

export function addPlant({ id, t, x, y, r, seed = 0, ci = 0 }: Omit<Plant, 'bb'>): void {
  MC.pid.push(id);
  MC.plants.push(
    TYPES.indexOf(t),
    Math.round(x * PER_UNIT),
    Math.round(y * PER_UNIT),
    Math.round(r * PER_RADIUS),
    Math.round(seed * PER_SEED),
    ci,
    0,
  );
}

/** The plants that touch a box. */
export function plantsIn([left, top, right, bottom]: Readonly<Box>): Plant[] {
  const { pid, plants } = MC;
  const found: Plant[] = [];
  for (let i = 0, at = 0; i < pid.length; i++, at += FIELDS) {
    const x = plants[at + 1]! / PER_UNIT;
    const y = plants[at + 2]! / PER_UNIT;
    const r = plants[at + 3]! / PER_RADIUS;
    if (x + r < left || x - r > right || y + r < top || y - r > bottom) continue;
    found.push({
      id: pid[i]!,
      t: TYPES[plants[at]!]!,
      x,
      y,
      r,
      seed: plants[at + 4]! / PER_SEED,
      ci: plants[at + 5]!,
      bb: [x - r, y - r, x + r, y + r],
    });
  }
  return found;
}
