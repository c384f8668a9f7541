/** The card follows a finger that pulls it down from its top, and closes when it was pulled far enough. */

const FAR = 90;

export function pullAway(layer: HTMLElement, close: () => void): void {
  const card = layer.querySelector<HTMLElement>('.k30pc')!;
  let start: Touch | undefined;
  let pulled = 0;
  const follow = (px: number, ms: number): void => {
    pulled = px;
    card.style.transition = `transform ${ms}ms`;
    card.style.transform = px ? `translateY(${px}px)` : '';
  };
  layer.addEventListener(
    'touchstart',
    ({ touches }) => {
      start = touches.length === 1 && card.scrollTop <= 0 ? touches[0] : undefined;
    },
    { passive: true },
  );
  layer.addEventListener('touchmove', event => {
    const finger = event.touches[0]!;
    if (!start) return;
    const [x, y] = [finger.clientX - start.clientX, finger.clientY - start.clientY];
    // Sideways the pictures move, upwards the card scrolls.
    if (!pulled && (y < 0 || Math.abs(x) > y)) start = undefined;
    else {
      if (event.cancelable) event.preventDefault();
      follow(Math.max(1, y), 0);
    }
  });
  for (const end of ['touchend', 'touchcancel'])
    layer.addEventListener(end, () => {
      if (pulled > FAR && end === 'touchend') close();
      else if (pulled) follow(0, 200);
    });
}
