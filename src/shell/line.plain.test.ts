import { expect, test, vi } from 'vitest';
import { untilItComes } from './line';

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
