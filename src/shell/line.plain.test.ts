import { afterEach, expect, test, vi } from 'vitest';
import { codeComes, untilItComes } from './line';

afterEach(() => void vi.useRealTimers());

test('what does not come is asked for again, and code with a fault of its own tells it', async () => {
  vi.useFakeTimers();
  const fault = new Error('broken');
  const ask = vi
    .fn()
    .mockRejectedValueOnce(new Error('no signal'))
    .mockRejectedValueOnce(new Error('no signal'))
    .mockRejectedValue(fault);
  const heard = expect(untilItComes(ask)).rejects.toBe(fault);
  await vi.advanceTimersByTimeAsync(60_000);
  await heard;
  expect(ask).toHaveBeenCalledTimes(4);
});

test('Code is asked for a little at a time, and what was tapped last before all that comes ahead', async () => {
  const done: string[] = [];
  /** Asking for so many files takes longer than the page may stand still. */
  const asksFor = async (screen: string): Promise<void> => {
    for (const until = performance.now() + 10; performance.now() < until; );
    done.push(screen);
  };
  setTimeout(() => done.push('a touch'));
  await Promise.all(
    ['first ahead', 'second ahead', 'tapped'].map(screen => codeComes(() => asksFor(screen), 'shell')),
  );
  expect(done).toEqual(['first ahead', 'a touch', 'tapped', 'second ahead']);
});
