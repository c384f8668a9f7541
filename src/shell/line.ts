import { wordsComing } from './text/words';

/** Who goes first on a line that is slow. */

/** Settled by `line.js`, before anything is loaded. */
const slow = (): boolean => document.documentElement.classList.contains('slow-line');

const coming = new Set<Promise<unknown>>();

/** Every piece of code that is loaded late comes through here; `tools/pieces/plugin.ts` sees to it. */
export function codeComes<T>(piece: Promise<T>): Promise<T> {
  coming.add(piece);
  const over = (): void => void coming.delete(piece);
  piece.then(over, over);
  return piece;
}

/** The same for a piece whose words do not come with those of the first taps. */
export async function laterCodeComes<T>(piece: Promise<T>): Promise<T> {
  const [code] = await Promise.all([codeComes(piece), wordsComing.rest?.()]);
  return code;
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
