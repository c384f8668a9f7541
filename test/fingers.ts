/** Fingers on the page, for tests: real touch events along a path. */

export type Point = [x: number, y: number];

/** False when the page keeps the browser from doing something with it. `at` is when the fingers were there. */
function send(type: string, target: Element, fingers: Point[], at = performance.now()): boolean {
  const touches = fingers.map(
    ([clientX, clientY], identifier) => new Touch({ identifier, target, clientX, clientY }),
  );
  const left = type === 'touchend' ? [] : touches;
  const event = new TouchEvent(type, {
    touches: left,
    targetTouches: left,
    changedTouches: touches,
    bubbles: true,
    cancelable: true,
    composed: true,
  });
  return target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: at }));
}

const pause = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

/**
 * Moves one finger, or several at once, in a straight line within `ms`, however busy the machine is; `hold` keeps it still
 * before it lifts.
 */
export async function drag(from: Point | Point[], to: Point | Point[], ms = 120, hold = 0): Promise<void> {
  const starts = (typeof from[0] === 'number' ? [from] : from) as Point[];
  const ends = (typeof to[0] === 'number' ? [to] : to) as Point[];
  const target = document.elementFromPoint(...starts[0]!)!;
  const steps = Math.max(4, Math.round(ms / 16));
  const at = (share: number): Point[] =>
    starts.map(([x, y], i) => [x + (ends[i]![0] - x) * share, y + (ends[i]![1] - y) * share]);
  const begun = performance.now();
  send('touchstart', target, starts, begun);
  for (let step = 1; step <= steps; step++) {
    await pause(ms / steps);
    send('touchmove', target, at(step / steps), begun + (ms * step) / steps);
  }
  if (hold) {
    await pause(hold);
    send('touchmove', target, ends, begun + ms + hold);
  }
  send('touchend', target, ends, begun + ms + hold);
}

/** Moves one finger from point to point; tells whether the browser could have scrolled with the last of its moves. */
export async function swing(
  [from, ...path]: Point[],
  between = (_target: Element): void => {},
): Promise<boolean> {
  const target = document.elementFromPoint(...from!)!;
  send('touchstart', target, [from!]);
  let free = true;
  for (const point of path) {
    await pause(16);
    free = send('touchmove', target, [point]);
    between(target);
  }
  send('touchend', target, [path.at(-1)!]);
  return free;
}
