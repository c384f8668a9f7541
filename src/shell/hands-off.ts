import { now, wait } from './clock';

const USES = ['pointerdown', 'touchmove', 'wheel', 'keydown'];

/** Whoever pauses for so long has stopped for now, ms. */
const PAUSE = 1000;

/** Watches the page from now on; what it gives waits until nobody types, scrolls or touches it. */
export function handsOff(): () => Promise<void> {
  let used = 0;
  const note = (): void => {
    used = now();
  };
  for (const use of USES) addEventListener(use, note, { capture: true, passive: true });
  return async () => {
    while (now() - used < PAUSE) await wait(used + PAUSE - now());
  };
}
