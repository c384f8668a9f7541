/**
 * A touch belongs to the first recogniser that takes it: a drag of a sheet, a swipe from the edge, a move of the map.
 * The others leave it alone until the next finger comes down.
 */
let owner: string | null = null;

/** Takes the touch for a recogniser; false when another has it. */
export function takeTouch(recogniser: string): boolean {
  owner ??= recogniser;
  return owner === recogniser;
}

export const touchTaken = (recogniser: string): boolean => owner !== null && owner !== recogniser;

export function installTouch(): void {
  document.addEventListener(
    'touchstart',
    event => {
      if (event.touches.length === 1) owner = null;
    },
    { capture: true, passive: true },
  );
}
