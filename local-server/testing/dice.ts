/** The same chances in each run. */
export function dice(seed: number) {
  let at = seed;
  const roll = (): number => {
    at = (at + 0x6d2b79f5) | 0;
    let t = Math.imul(at ^ (at >>> 15), 1 | at);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    // `>>> 0` makes the number unsigned, so a roll is at least 0 and below 1, and `one` stays
    // within its list.
    return ((t ^ (t >>> 14)) >>> 0) / 4_294_967_296;
  };
  return { roll, one: <T>(of: readonly T[]): T => of[Math.floor(roll() * of.length)]! };
}
