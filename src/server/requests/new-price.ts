import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { RequestFailure } from './failure';

/**
 * Whether the price stands on the screen: what costs money is sent at no other. A tap that comes before it reads it, and
 * the next one books.
 */
export async function priceStands(shown: () => unknown, read: () => Promise<unknown>): Promise<boolean> {
  if (shown() !== undefined) return true;
  await read();
  if (shown() === undefined) toast(html`The price could not be read. Try again in a moment.`, 4000);
  else toast(html`Look at the price, then tap again`, 4000);
  return false;
}

/**
 * Waits for a payment that sends what its payer has read. Where it costs or gives something else by now, that is brought
 * onto the screen before the refusal goes on, which names both: the guest decides.
 */
export const orNewPrice = <T>(asking: Promise<T>, show: () => unknown): Promise<T> =>
  asking.catch(async error => {
    try {
      if (error instanceof RequestFailure && error.reason === 'price') await show();
    } catch {
      // The refusal names the new price all the same.
    }
    throw error;
  });
