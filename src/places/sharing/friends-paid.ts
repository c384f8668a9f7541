import { provider } from '../../shell/hooks';
import type { Html } from '../../shell/markup';

/** Done once it is known what friends have paid by now, and that has left the cart. */
export const friendsPaid = provider((): Promise<void> => Promise.resolve());

/** What has left the cart by that, as it is told; it stands there for who was not looking, until somebody signs in or out. */
export const leftCart = { says: undefined as Html | undefined };
