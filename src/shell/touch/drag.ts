import { steady } from '../clock';

/** The last points of a drag with their times, from which its speed at the release follows. */
export interface DragPath {
  points: [y: number, at: number][];
}

export const dragPath = (): DragPath => ({ points: [] });

export function addPoint(path: DragPath, y: number, keep: number): void {
  path.points.push([y, steady()]);
  if (path.points.length > keep) path.points.shift();
}

/** Px per ms, positive downwards, from the first kept point (not older than `within` ms, if given) to the last. */
export function dragSpeed(path: DragPath, least: number, within = Number.POSITIVE_INFINITY): number {
  const last = path.points.at(-1);
  if (!last) return 0;
  const first = path.points.find(([, at]) => steady() - at < within) ?? path.points[0]!;
  return (last[0] - first[0]) / Math.max(least, last[1] - first[1]);
}
