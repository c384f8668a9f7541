import { RequestFailure } from './failure';

/**
 * Waits for a payment that sends the sum that its button said. Where that is not the price any more, the new one is
 * brought onto the screen before the refusal goes on, which names both: the guest decides.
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
