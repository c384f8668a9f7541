import type { Ask } from './ask';

/**
 * The page of a long list that the app asks for: so many (`limit`) of those that follow the last that it has (`before`).
 * `hadBy` says of each whether it had come by then. Who asks for no page gets `usual`, or all.
 */
export function pageOf<T>(
  { query: { limit, before } }: Ask,
  all: readonly T[],
  hadBy: (one: T, before: string) => boolean,
  usual = all.length,
): T[] {
  const from = before ? all.findLastIndex(one => hadBy(one, before)) + 1 : 0;
  return all.slice(from, from + (Number(limit) || usual));
}
