/** Moves a program's clock, `Date.now`, by so many milliseconds. It has to run by itself: pages get it as text. */
export function moveClock(by) {
  // The runner reads its settings more than once.
  if (Date.moved) return;
  const { now } = Date;
  Date.now = () => now() + by;
  Date.moved = true;
}

/**
 * So far the clocks of a test run are moved: for the town, which keeps UTC+3, it is always ten in the morning, when kitchens
 * cook and runners go. `TOWN_HOUR=22 npm test` tries another hour.
 */
export function untilTownHour() {
  process.env.VITE_CLOCK_MOVED ??= String(
    (Number(process.env.TOWN_HOUR ?? 10) - ((new Date().getUTCHours() + 3) % 24)) * 3_600_000,
  );
  return Number(process.env.VITE_CLOCK_MOVED);
}
