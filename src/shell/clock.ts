/** The one source of time, chance and waiting, so that a test can set them. */
export const clock = {
  now: (): number => Date.now(),
  random: (): number => Math.random(),
};

export const now = (): number => clock.now();

export const wait = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/** Lets what has just been drawn show first. */
export const afterPaint = (work: () => void): void => void requestAnimationFrame(() => setTimeout(work));

/** So many random characters, 0 to 9 and a to z. */
export const randomText = (length: number): string =>
  Array.from({ length }, () => Math.floor(clock.random() * 36).toString(36)).join('');
