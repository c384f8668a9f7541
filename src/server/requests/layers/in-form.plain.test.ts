/*
 * Checks how long `bringInForm` waits for forms that never come.
 */
import { expect, test, vi } from 'vitest';
import { bringInForm } from './in-form';

vi.mock('./forms', () => new Promise(() => {}));

test('a file that neither comes nor fails holds up no answer for long, and later ones not at all', async () => {
  vi.useFakeTimers();
  const ask = (): Promise<unknown> => bringInForm(async () => 'sent', 'GET', 'me');
  const first = ask();
  // Outlasts the 4000 ms of patience; the second call finds that same promise settled.
  await vi.advanceTimersByTimeAsync(5000);
  expect([await first, await ask()]).toEqual(['sent', 'sent']);
  vi.useRealTimers();
});
