/** Other dates were chosen for what is planned day by day. */

/** Where a day goes: it stays when it is among them, else the second becomes the second; none when they are fewer. */
export const movedTo = (
  day: string,
  before: readonly string[],
  after: readonly string[],
): string | undefined => (after.includes(day) ? day : after[before.indexOf(day)]);
