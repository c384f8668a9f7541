/** The members of a list by a text that they share, each group in the order of the list; an empty text joins none. */
export function groupBy<T>(list: readonly T[], textOf: (member: T) => string): Map<string, T[]> {
  const groups = new Map<string, T[]>();
  for (const member of list) {
    const text = textOf(member);
    if (!text) continue;
    const group = groups.get(text);
    if (group) group.push(member);
    else groups.set(text, [member]);
  }
  return groups;
}
