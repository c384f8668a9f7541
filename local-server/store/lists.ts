import { groupBy } from '../../src/places/feed/group-by';

/** Finding records in long lists without going through them each time. */

const places = new WeakMap<object, Map<number, number>>();

/** The record with this number; none has 0, as whoever has no account. */
export function withId<T extends { id: number }>(list: readonly T[], id: number): T | undefined {
  if (!id) return undefined;
  const known = list[places.get(list)?.get(id) ?? -1];
  if (known?.id === id) return known;
  // Since the last question records have come, gone or moved.
  const now = new Map(list.map((record, at) => [record.id, at]));
  places.set(list, now);
  return list[now.get(id) ?? -1];
}

const numbers = new WeakMap<object, Map<unknown, number>>();

/** Which one of a list it is. */
export function numberIn<T>(list: readonly T[], record: T): number {
  const known = numbers.get(list)?.get(record) ?? -1;
  if (list[known] === record) return known;
  const now = new Map(list.map((one, at) => [one, at]));
  numbers.set(list, now);
  return now.get(record) ?? -1;
}

/** Gives the records of a list that share a mark which never changes. They are sorted anew when some have come. */
export function sharing<T, K extends string | number>(
  mark: (record: T) => K | undefined,
): (list: readonly T[], value: K) => readonly T[] {
  const known = new WeakMap<readonly T[], { length: number; last?: T; groups: Map<K, T[]> }>();
  return (list, value) => {
    const last = list.at(-1);
    let sorted = known.get(list);
    if (sorted?.length !== list.length || sorted.last !== last) {
      sorted = { length: list.length, last, groups: groupBy(list, mark) };
      known.set(list, sorted);
    }
    return sorted.groups.get(value) ?? [];
  };
}
