import type { Name } from '../../shell/action';
import { pauseAfter } from '../../shell/clock';
import { inTurn, isSlow } from '../../shell/line';
import { allOperations, prepare, Renewed } from '../../shell/operations-table';
import { keepMore } from '../../shell/storage/offline';
import { IN_APP } from './base';
import { signalOr } from './offline-banner';

/**
 * What people tap first. Who steps off the boat with one bar of signal and walks into lanes where there is none has it by then,
 * also where the browser keeps nothing. Each row comes at once: whoever taps something else shares the line with it.
 */
const FIRST: readonly (readonly Name[])[] = [
  ['quickOpen', 'v30Discover', 'renderJamii', 'renderMimi'],
  ['xSearchOpen', 'xqMore'],
  [
    'drawDoctors',
    'drawShelves',
    'reportForm',
    'v30Cart',
    'openBoat',
    'xDir',
    'openPrayer',
    'openTide',
    'v30Plan',
  ],
];

/** The page itself holds the code of these screens from then on. */
async function fetchAhead(): Promise<void> {
  const fetched = (names: readonly Name[]): Promise<boolean> =>
    Promise.all([prepare(names.map(name => [name])), allOperations()]).then(
      () => true,
      error => error instanceof Renewed,
    );
  for (const names of FIRST) {
    for (let tries = 0; !(await inTurn(() => fetched(names), true)); tries++)
      await signalOr(pauseAfter(tries));
    void keepMore();
  }
}

/** Inside the Android app, and while somebody works on it, all of the app is at hand. */
const IS_HERE = IN_APP || import.meta.env.DEV;

/** Brings what people tap first, unless the phone has kept all of the app. */
export async function firstTaps(): Promise<void> {
  if (IS_HERE) return;
  const left = keepMore();
  // What comes from the phone is never slow.
  if (isSlow() || (await left)) await fetchAhead();
}

/** Keeps all of the app on the phone, little by little, with the words of the language that is spoken now. */
export async function keepApp(): Promise<void> {
  if (IS_HERE) return;
  for (let tries = 0; ; ) {
    const left = await inTurn(keepMore);
    if (!left || left === 'never') return;
    if (left === 'later') await signalOr(pauseAfter(tries++));
    else tries = 0;
  }
}
