import { apart } from './distance';

interface Named {
  n: string;
  x: number;
  y: number;
}

/** The same name within this distance is the same place, metres. */
const SAME = 53;

/** Each place once, however many lists name it. */
export function eachOnce<T extends Named>(targets: Iterable<T>): T[] {
  const byName = new Map<string, T[]>();
  for (const one of targets) {
    const name = one.n.toLowerCase();
    const known = byName.get(name) ?? [];
    if (known.every(({ x, y }) => apart([x, y], [one.x, one.y]) >= SAME)) byName.set(name, [...known, one]);
  }
  return [...byName.values()].flat();
}
