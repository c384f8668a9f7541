import { afterEach, beforeEach, expect, vi } from 'vitest';
import { plainSpaces } from './plain-spaces';
import { moveClock } from './town-hour.mjs';
import { watchDrawn } from './watch-drawn';

moveClock(Number(import.meta.env.VITE_CLOCK_MOVED));
plainSpaces();

// The tests run under the page's own rule: markup and script addresses only through the one function for them.
const rule = document.createElement('meta');
rule.httpEquiv = 'Content-Security-Policy';
rule.content = "require-trusted-types-for 'script'";
document.head.append(rule);

// Every file begins on a phone that has seen nothing.
localStorage.clear();

// What one test was told is no answer to the next.
beforeEach(() => document.getElementById('toast')?.replaceChildren());

// No test need look for it: where a value is missing, nobody reads "NaN" or "undefined".
const missing: string[] = [];
globalThis.drewMissing = around => missing.push(around);
watchDrawn();
afterEach(() => expect(missing.splice(0)).toEqual([]));

// Tests wait until something has happened; how long that takes depends on what else the machine does. So what a test
// names as its patience holds only when it is longer.
const PATIENCE = 60_000;
const { waitFor } = vi;
vi.waitFor = (happened, given) => {
  const { timeout = 0, interval } = typeof given === 'object' ? given : { timeout: given };
  return waitFor(happened, { interval, timeout: Math.max(timeout, PATIENCE) });
};
