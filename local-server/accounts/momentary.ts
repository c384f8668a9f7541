import type { Town } from '../store/town';

/** What is open for a moment only, and therefore not in the town's file. */
export const momentary = <T>() => {
  const towns = new WeakMap<Town, Map<string, T>>();
  return (town: Town): Map<string, T> => {
    const known = towns.get(town) ?? new Map<string, T>();
    towns.set(town, known);
    return known;
  };
};
