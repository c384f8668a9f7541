const EAST_AFRICA = 3 * 3_600_000;

/** A moment in town time: YYYY-MM-DD HH:MM. */
export const townTime = (at: number): string =>
  new Date(at + EAST_AFRICA).toISOString().slice(0, 16).replace('T', ' ');
