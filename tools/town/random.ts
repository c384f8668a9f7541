/** Gives numbers from 0 to 1, always the same ones for the same seed. */
export type Random = () => number;

/** A small fast generator (mulberry32). */
export function random(seed: number): Random {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

export const between = (rnd: Random, low: number, high: number): number => low + rnd() * (high - low);

/** Picks by weight: `pick(rnd, [[0.7, 'a'], [0.3, 'b']])`. */
export function pick<T>(rnd: Random, choices: [weight: number, value: T][]): T {
  let left = rnd() * choices.reduce((sum, [weight]) => sum + weight, 0);
  for (const [weight, value] of choices) {
    left -= weight;
    if (left < 0) return value;
  }
  return choices[choices.length - 1]![1];
}

/** The slope at a corner of the noise's lattice, times the way from it. */
function slope(column: number, row: number, seed: number, dx: number, dy: number): number {
  let h = Math.imul(column, 374761393) ^ Math.imul(row, 668265263) ^ Math.imul(seed, 2246822519);
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  const angle = ((h ^ (h >>> 16)) >>> 0) * (Math.PI / 2147483648);
  return Math.cos(angle) * dx + Math.sin(angle) * dy;
}

const ease = (t: number): number => t * t * t * (t * (t * 6 - 15) + 10);

/** Smooth noise, about −1 to 1, with a hill or a hollow every unit or two. */
export function noise(x: number, y: number, seed: number): number {
  const column = Math.floor(x);
  const row = Math.floor(y);
  const [dx, dy] = [x - column, y - row];
  const u = ease(dx);
  const top = slope(column, row, seed, dx, dy) * (1 - u) + slope(column + 1, row, seed, dx - 1, dy) * u;
  const bottom =
    slope(column, row + 1, seed, dx, dy - 1) * (1 - u) + slope(column + 1, row + 1, seed, dx - 1, dy - 1) * u;
  return (top + (bottom - top) * ease(dy)) * 1.5;
}

/** Noise upon noise, each layer half as wide and `gain` times as strong, and turned, so that no lattice shows. */
export function roughness(x: number, y: number, seed: number, layers: number, gain = 0.5): number {
  let sum = 0;
  let strength = 1;
  let whole = 0;
  let [u, v] = [x, y];
  for (let layer = 0; layer < layers; layer++) {
    sum += noise(u, v, seed + layer) * strength;
    whole += strength;
    strength *= gain;
    [u, v] = [1.6 * u - 1.2 * v + 13.7, 1.2 * u + 1.6 * v - 5.3];
  }
  return (sum / whole) * 1.25;
}
