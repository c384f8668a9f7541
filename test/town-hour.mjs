/** Moves a program's clock, `Date.now`, by so many milliseconds. It has to run by itself: pages get it as text. */
export function moveClock(by) {
  // The runner reads its settings more than once.
  if (Date.moved) return;
  const { now } = Date;
  Date.now = () => now() + by;
  Date.moved = true;
}

/**
 * So far the clocks of a test run are moved: in the town, which keeps UTC+3, it is always the same Thursday at ten, when
 * kitchens cook and runners go. What rests on Sundays, or begins with a new month, else fails on some days only.
 * `TOWN_HOUR=22 npm test` tries another hour, and `TOWN_DAY=2027-02-14` another day.
 */
export function untilTownHour() {
  const { TOWN_DAY: day = '2026-12-31', TOWN_HOUR: hour = '10' } = process.env;
  process.env.VITE_CLOCK_MOVED ??= String(
    Date.parse(`${day}T${hour.padStart(2, '0')}:00+03:00`) - Date.now(),
  );
  return Number(process.env.VITE_CLOCK_MOVED);
}
