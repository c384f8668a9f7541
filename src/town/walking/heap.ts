/** A queue that gives the entry with the least rank first. */
export interface Heap {
  ranks: number[];
  values: number[];
}

export function heapPush({ ranks, values }: Heap, rank: number, value: number): void {
  let at = ranks.length;
  while (at > 0) {
    const parent = (at - 1) >> 1;
    if (ranks[parent]! <= rank) break;
    ranks[at] = ranks[parent]!;
    values[at] = values[parent]!;
    at = parent;
  }
  ranks[at] = rank;
  values[at] = value;
}

/** Takes the first entry out and gives its value; its rank is `ranks[0]` before the call. */
export function heapPop({ ranks, values }: Heap): number | undefined {
  const top = values[0];
  const rank = ranks.pop()!;
  const value = values.pop()!;
  const size = ranks.length;
  if (!size) return top;
  let at = 0;
  for (let child = 1; child < size; child = 2 * at + 1) {
    if (child + 1 < size && ranks[child + 1]! < ranks[child]!) child++;
    if (ranks[child]! >= rank) break;
    ranks[at] = ranks[child]!;
    values[at] = values[child]!;
    at = child;
  }
  ranks[at] = rank;
  values[at] = value;
  return top;
}
