import { wait } from '../../shell/clock';
import { provider } from '../../shell/hooks';
import type { Html } from '../../shell/markup';

/** Done once it is known what friends have paid by now, and that has left the cart. */
export const friendsPaid = provider((): Promise<void> => Promise.resolve());

/** Nobody waits longer for what friends know of one another before they share the cart, or pay, ms. */
export const PATIENCE = 5000;

/** Whether a friend was faster with something that is about to be paid here: that is read first, and `due` is less then. */
export async function friendsWereFaster(due: () => unknown): Promise<boolean> {
  const before = JSON.stringify(due());
  await Promise.race([friendsPaid().catch(() => {}), wait(PATIENCE)]);
  return JSON.stringify(due()) !== before;
}

/** What has left the cart by that, as it is told; it stands there for who was not looking, until somebody signs in or out. */
export const leftCart = { says: undefined as Html | undefined };
