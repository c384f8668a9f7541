/** A host can follow a guest on their walk home for so long, ms. */
export const WALK_LASTS = 2 * 3_600_000;
