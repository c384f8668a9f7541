import { steady, wait } from './clock';

const USES = ['pointerdown', 'touchmove', 'wheel', 'keydown'];

/** Whoever pauses for so long has stopped for now, ms. */
const PAUSE = 1000;

/** Watches the page from now on; what it gives waits until nobody types, scrolls or touches it. */
export function handsOff(): () => Promise<void> {
  let used = 0;
  const note = (): void => {
    used = steady();
  };
  for (const use of USES) addEventListener(use, note, { capture: true, passive: true });
  return async () => {
    while (steady() - used < PAUSE) await wait(used + PAUSE - steady());
  };
}

/** Who has not touched the phone for so long no longer looks, ms. */
const LONG = 60_000;

/** Marks the page while nobody looks at it: what moves only to be looked at rests. */
export function watchUse(): void {
  const { classList } = document.documentElement;
  let rest: ReturnType<typeof setTimeout> | undefined;
  const used = (): void => {
    clearTimeout(rest);
    rest = setTimeout(() => classList.add('unused'), LONG);
    if (classList.contains('unused')) classList.remove('unused');
  };
  for (const use of [...USES, 'pointermove', 'visibilitychange'])
    addEventListener(use, used, { capture: true, passive: true });
  used();
}
