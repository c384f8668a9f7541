const EAST_AFRICA = 3 * 3_600_000;

/** A moment in town time: YYYY-MM-DD HH:MM. */
export const townTime = (at: number): string =>
  new Date(at + EAST_AFRICA).toISOString().slice(0, 16).replace('T', ' ');

/** The moment of a town time; the blank may be a "T". */
export const momentOf = (time: string): number => Date.parse(`${time.replace(' ', 'T')}:00+03:00`);
