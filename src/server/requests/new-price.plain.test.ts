/*
 * Checks that orNewPrice passes on the very refusal it was given.
 */
import { expect, test } from 'vitest';
import { RequestFailure } from './failure';
import { orNewPrice } from './new-price';

test('the refusal that names the new price goes on, also when that price cannot be read', async () => {
  const refusal = new RequestFailure('refused', 'It costs KES 900 now', 409, { reason: 'price' });
  const show = () => Promise.reject(new Error('No signal'));
  // toBe wants the same object, so the error from show may not replace it.
  await expect(orNewPrice(Promise.reject(refusal), show)).rejects.toBe(refusal);
});
