import type { GuestProgress } from './types';

type Marks = Record<string, number>;

/** What one side no longer has, though both had it, was taken away there and is gone. */
function both(a: Marks, b: Marks, had: Marks, choose: (a: number, b: number, had?: number) => number): Marks {
  const all = { ...b };
  for (const [key, value] of Object.entries(a))
    all[key] = key in b ? choose(value, b[key]!, had[key]) : value;
  for (const key of Object.keys(had)) if (!(key in a && key in b)) delete all[key];
  return all;
}

const earlier = (a: number, b: number): number => (a && b ? Math.min(a, b) : a || b);

/** Where somebody has moved since, also back to the beginning; on both sides the furthest counts. */
const moved = (a: number, b: number, had?: number): number =>
  a === had ? b : b === had ? a : Math.max(a, b);

/** The side on which somebody has moved since both were the same; without that, the first that has a home. */
function homeOf(a: GuestProgress, b: GuestProgress, had?: GuestProgress): GuestProgress['home'] {
  if (!had) return a.home ?? b.home ?? null;
  // A server's "none" is undefined here, the phone's own is null.
  const isSame = JSON.stringify(a.home ?? null) === JSON.stringify(had.home ?? null);
  return (isSame ? b.home : a.home) ?? null;
}

export const NOTHING: GuestProgress = { stamps: {}, taste: {}, home: null, walked: 0, hunts: {} };

/** Two trails of one person in one; `had` is what both held when they were last the same. */
export const k21Merge = (a: GuestProgress, b: GuestProgress, had?: GuestProgress): GuestProgress => ({
  stamps: both(a.stamps, b.stamps, had?.stamps ?? {}, earlier),
  taste: both(a.taste, b.taste, had?.taste ?? {}, earlier),
  home: homeOf(a, b, had),
  walked: Math.max(a.walked, b.walked),
  hunts: both(a.hunts, b.hunts, had?.hunts ?? {}, moved),
});
