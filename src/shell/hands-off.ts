const USES = ['pointerdown', 'touchmove', 'wheel', 'keydown'];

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
