/** What a table has under a key that came from people, links or servers; nothing for "constructor" and its like. */
export const own = <T>(table: Readonly<Record<string, T>> | undefined, key: string): T | undefined =>
  table && Object.hasOwn(table, key) ? table[key] : undefined;
