/** Moves a program's clock by so many milliseconds. It has to run by itself: pages get it as text. */
export function moveClock(by) {
  const { now } = Date;
  Date.now = () => now() + by;
  globalThis.Date = new Proxy(Date, {
    construct: (kind, given, made) => Reflect.construct(kind, given.length ? given : [kind.now()], made),
  });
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
