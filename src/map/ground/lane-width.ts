/** So much wider than in the town are lanes painted, except very close up. */
export const MC_LANE_X = 1.5;

/** What is left of the painted width at a scale: all in the town, the real width very close up. */
export function mcLaneF(css: number): number {
  const near = Math.min(1, Math.max(0, (css - 110) / 190));
  return 1 - (1 - 1 / MC_LANE_X) * near;
}
