/*
 * Puts the retry loop and the queue for late code under test, with made-up loaders in place of
 * real imports. The queue knows code by its source text and is shared by the tests, so each loader
 * here needs a text of its own unless sharing is the point.
 */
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
  // Listens before the clock moves, so that the rejection is never unhandled. The waits are 1.5, 3
  // and 4.5 s; the fourth call meets the same error object as the third and ends it.
  const heard = expect(untilItComes(ask)).rejects.toBe(fault);
  await vi.advanceTimersByTimeAsync(60_000);
  await heard;
  expect(ask).toHaveBeenCalledTimes(4);
});

test('Code is asked for a little at a time, what was tapped last before all that comes ahead, and the same in its order', async () => {
  const done: string[] = [];
  /** Asking for so many files takes longer than the page may stand still. */
  const asksFor = async (screen: string): Promise<void> => {
    for (const until = performance.now() + 10; performance.now() < until; );
    done.push(screen);
  };
  setTimeout(() => done.push('a touch'));
  const comes = (code: () => Promise<void>): Promise<void> => codeComes(code, 'shell');
  const banner = () => Promise.resolve();
  // The first begins before the others are queued. Of those, the newest goes first, and both
  // banners share one text, so the second hangs on the first.
  await Promise.all([
    comes(() => asksFor('first ahead')),
    comes(banner).then(() => done.push('it shows')),
    comes(banner).then(() => done.push('it rests')),
    comes(() => asksFor('tapped')),
  ]);
  expect(done).toEqual(['first ahead', 'a touch', 'tapped', 'it shows', 'it rests']);
});

test('code that breaks at once holds up no other', async () => {
  const breaks = (): Promise<void> => {
    throw new Error('broken');
  };
  const both = [codeComes(breaks, 'shell'), codeComes(async () => 'comes', 'shell')];
  expect(await Promise.allSettled(both)).toMatchObject([{ status: 'rejected' }, { value: 'comes' }]);
});
