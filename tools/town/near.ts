import type { Box } from '../../src/map/types';
import { touch } from './shape';

/** Things by where they lie, so that those near a place are found without looking at all. */
export class Near<T> {
  /** `side`: how large the squares are in which things are kept. */
  constructor(private readonly side = 1) {}

  private readonly squares = new Map<string, { box: Box; thing: T }[]>();

  private *keys([x0, y0, x1, y1]: Box): Generator<string> {
    for (let x = Math.floor(x0 / this.side); x * this.side <= x1; x++) {
      for (let y = Math.floor(y0 / this.side); y * this.side <= y1; y++) yield `${x},${y}`;
    }
  }

  add(box: Box, thing: T): void {
    const entry = { box, thing };
    for (const key of this.keys(box)) {
      const square = this.squares.get(key);
      if (square) square.push(entry);
      else this.squares.set(key, [entry]);
    }
  }

  find(box: Box): T[] {
    const found = new Set<T>();
    for (const key of this.keys(box)) {
      for (const entry of this.squares.get(key) ?? []) if (touch(entry.box, box)) found.add(entry.thing);
    }
    return [...found];
  }
}
