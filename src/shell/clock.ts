/** The phone that the app runs on; the town's server has none. What is known of its clock stands in `phone-clock.ts`. */
export const phone = {
  isHere: false,
  /** How far its clock is behind the time that the town's server tells, ms. */
  behind: (): number => 0,
  /** False while its clock cannot be right and no server has told the time. */
  knowsTime: true,
};

/** The one source of time, chance and waiting, so that a test can set them. */
export const clock = {
  now: (): number => Date.now() + phone.behind(),
  random: (): number => Math.random(),
};

/** What time it is, also on a phone that is wrong. */
export const now = (): number => clock.now();

/** For how long something takes: nobody sets this clock. It may stand still while the phone sleeps. */
export const steady = (): number => performance.now();

export const wait = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** Waits before the first tries and before every later one, ms. */
const WAITS = [3000, 8000, 20_000, 60_000];

/** Until it is worth trying once more, after so many tries that were in vain, ms. */
export const pauseAfter = (tries: number): number => WAITS[tries] ?? WAITS.at(-1)!;

/** Lets what has just been drawn show first. */
export const afterPaint = (work: () => void): void => void requestAnimationFrame(() => setTimeout(work));

/** So many random characters, 0 to 9 and a to z. */
export const randomText = (length: number): string =>
  Array.from({ length }, () => Math.floor(clock.random() * 36).toString(36)).join('');
