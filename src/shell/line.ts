import { wait } from './clock';
import { NOT_OURS } from './fault';
import { fetchSteps, provider } from './hooks';
import { inSlices } from './slices';

/** Who goes first on a line that is slow. */

/** Settled by `line.js`, before anything is loaded. */
export const isSlow = (): boolean => document.documentElement.classList.contains('slow-line');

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

/**
 * Asks until it comes: after 1.5 s, then 3 s, and so on up to every 15 s. Code with a fault of its own fails with the same
 * error each time, and is asked for no more.
 */
export async function untilItComes<T>(ask: () => Promise<T | undefined>): Promise<T> {
  let last: unknown;
  for (let failed = 1; ; failed++) {
    try {
      const answer = await ask();
      if (answer) return answer;
    } catch (error) {
      if (error === last && !NOT_OURS.test(String(error))) throw error;
      last = error;
    }
    await wait(Math.min(15_000, 1500 * failed));
  }
}

let begins = false;

/** Begins something that belongs to each start: the code that it asks for comes, however often the line breaks off. */
export function begin(start: () => unknown): void {
  begins = true;
  try {
    void start();
  } finally {
    begins = false;
  }
}

/** Code by the text that imports it: all that was ever asked for, and what of it still waits, the newest wish last. */
const asked = new Map<string, Promise<unknown>>();
const wanted = new Map<string, () => void>();
let isAsking = false;

async function askForCode(): Promise<void> {
  isAsking = true;
  while (wanted.size)
    await inSlices(() => {
      const [text, begin] = [...wanted].at(-1)!;
      wanted.delete(text);
      begin();
      return wanted.size > 0;
    });
  isAsking = false;
}

/**
 * To ask for code is work, too: a screen is dozens of files, and what comes ahead is hundreds. It is done a little at a time,
 * the newest wish first: that is what somebody has tapped. Those who want the same code have it in the order in which they
 * asked.
 */
function asksFor<T>(code: () => Promise<T>): Promise<T> {
  const text = String(code);
  const [before, begin] = [asked.get(text), wanted.get(text)];
  if (begin) {
    wanted.delete(text);
    wanted.set(text, begin);
  }
  if (before) return before.then(code, code);
  // What throws at once fails alone: all others are still asked for.
  const ask = async (): Promise<T> => code();
  const comes = new Promise<T>(done => void wanted.set(text, () => done(ask())));
  asked.set(text, comes);
  if (!isAsking) void askForCode();
  return comes;
}

/** Everything that is loaded late comes through here, with the hook points in it; `tools/late-code.ts` sees to it. */
export async function codeComes<T>(code: () => Promise<T>, folder: string, points?: string): Promise<T> {
  const ask = async (): Promise<T> => {
    const both = goesFirst(Promise.all([asksFor(code), wordsOf(folder)]));
    if (points) fetchSteps(points.split(' '));
    return (await both)[0];
  };
  return begins ? untilItComes(ask) : ask();
}

async function codeIsHere(): Promise<void> {
  while (coming.size) await Promise.allSettled(coming);
}

const turns: (() => Promise<void>)[] = [];
let isTaking = false;

async function takeTurns(): Promise<void> {
  if (isTaking) return;
  isTaking = true;
  while (turns.length) {
    await codeIsHere();
    await turns.shift()!();
  }
  isTaking = false;
}

/**
 * For what nobody has tapped for. On a slow line one such thing comes after the other, and each waits until no code is on its
 * way: what somebody taps never shares the line with more than one of them. What is `likely` to be tapped goes before the rest.
 */
export async function inTurn<T>(work: () => T | Promise<T>, likely = false): Promise<T> {
  if (!isSlow()) return work();
  return new Promise((done, fail) => {
    const mine = async (): Promise<void> => {
      try {
        done(await work());
      } catch (error) {
        fail(error);
      }
    };
    if (likely) turns.unshift(mine);
    else turns.push(mine);
    void takeTurns();
  });
}
