import { wait } from './clock';

const SLICE_MS = 6;

/** Lets the page do what is more urgent. Where the browser knows about it, the work goes on right after that. */
export const breath = (): Promise<void> => ('scheduler' in globalThis && scheduler.yield?.()) || wait(0);

/**
 * Does long work a few milliseconds at a time, so that the page stays free. `step` does a little of it and answers
 * false when there is none left.
 */
export async function inSlices(step: () => boolean): Promise<void> {
  for (let more = true; more; await breath()) {
    const end = performance.now() + SLICE_MS;
    while (more && performance.now() < end) more = step();
  }
}
