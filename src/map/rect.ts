/** A stretch of the map and the screen pixels of a map unit on it, as `vis` gives it. */
export type Rect = [x: number, y: number, w: number, h: number, k: number];

/** The rectangle with a share of its size added on every side. */
export const grown = ([x, y, w, h, k]: Rect, by: number): Rect => [
  x - w * by,
  y - h * by,
  w * (1 + 2 * by),
  h * (1 + 2 * by),
  k,
];

/** Whether a rectangle has all of another. */
export const holds = (
  [x, y, w, h]: readonly [number, number, number, number, ...unknown[]],
  [ax, ay, aw, ah]: readonly [number, number, number, number, ...unknown[]],
): boolean => ax >= x && ay >= y && ax + aw <= x + w && ay + ah <= y + h;
