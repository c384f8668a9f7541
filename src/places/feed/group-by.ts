/** The members of a list by a text or number that they share, each group in the order of the list; an empty one joins none. */
export function groupBy<T, K extends string | number = string>(
  list: readonly T[],
  markOf: (member: T) => K | undefined,
): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const member of list) {
    const mark = markOf(member);
    if (!mark) continue;
    const group = groups.get(mark);
    if (group) group.push(member);
    else groups.set(mark, [member]);
  }
  return groups;
}
