import type { MapPoint } from '../../map/types';

/** The points of a record: the first absolute, each further one as the step from the one before, in thousandths. */
export function stDecode(record: readonly number[], from: number): MapPoint[] {
  const points: MapPoint[] = [];
  let x = 0;
  let y = 0;
  for (let i = from; i + 1 < record.length; i += 2) {
    x += record[i]!;
    y += record[i + 1]!;
    points.push([x / 1000, y / 1000]);
  }
  return points;
}
