/** The map's work between gestures: one frame callback for all that is left to do. */

let asked = 0;
let resting = false;
let work: (at: number) => void = () => {};

/** Says what is done in such a frame; `at` is when the frame began. */
export const eachFrame = (does: (at: number) => void): void => {
  work = does;
};

/** Has the background work go on in the next frame. */
export function mcPump(): void {
  if (!asked && !resting)
    asked = requestAnimationFrame(at => {
      asked = 0;
      work(at);
    });
}

/** While nobody sees the map its work waits. */
export function mcRest(rest: boolean): void {
  resting = rest;
  mcPump();
}

/** Does something once the browser has shown the frame, if there is time left. */
export function afterFrame(does: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(does);
  else setTimeout(does);
}
