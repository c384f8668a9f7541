/**
 * The points of a record, x and y of one after the other: there the first is absolute, each further one the step from
 * the one before, in thousandths.
 */
export function stDecode(record: readonly number[], from: number): number[] {
  const points: number[] = [];
  let x = 0;
  let y = 0;
  for (let i = from; i + 1 < record.length; i += 2) {
    x += record[i]!;
    y += record[i + 1]!;
    points.push(x / 1000, y / 1000);
  }
  return points;
}
