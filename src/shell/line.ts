import { fetchSteps, provider } from './hooks';

/** Who goes first on a line that is slow. */

/** Settled by `line.js`, before anything is loaded. */
const slow = (): boolean => document.documentElement.classList.contains('slow-line');

const coming = new Set<Promise<unknown>>();

/** The words of a folder's screens, on their way in another language than English. */
export const wordsOf = provider((_folder: string): Promise<void> | undefined => undefined);

/** Until this is done, nothing is asked for that nobody waits for. */
export function goesFirst<T>(work: Promise<T>): Promise<T> {
  coming.add(work);
  const over = (): void => void coming.delete(work);
  work.then(over, over);
  return work;
}

/** Everything that is loaded late comes through here, with the hook points in it; `tools/late-code.ts` sees to it. */
export async function codeComes<T>(code: Promise<T>, folder: string, points?: string): Promise<T> {
  const both = goesFirst(Promise.all([code, wordsOf(folder)]));
  if (points) fetchSteps(points.split(' '));
  return (await both)[0];
}

async function codeIsHere(): Promise<void> {
  while (coming.size) await Promise.allSettled(coming);
}

let turn: Promise<unknown> = Promise.resolve();

/**
 * For what nobody has tapped for. On a slow line one such thing comes after the other, and each waits until no code is on its
 * way: what somebody taps never shares the line with more than one of them.
 */
export async function inTurn<T>(work: () => T | Promise<T>): Promise<T> {
  if (!slow()) return work();
  const mine = turn.then(codeIsHere).then(work);
  turn = mine.catch(() => {});
  return mine;
}
