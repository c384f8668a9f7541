import { wait } from './clock';

const SLICE_MS = 6;

/**
 * Does long work a few milliseconds at a time, so that the page stays free. `step` does a little of it and answers
 * false when there is none left.
 */
export async function inSlices(step: () => boolean): Promise<void> {
  for (let more = true; more; await wait(0)) {
    const end = performance.now() + SLICE_MS;
    while (more && performance.now() < end) more = step();
  }
}
