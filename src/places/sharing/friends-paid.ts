import { provider } from '../../shell/hooks';
import type { Html } from '../../shell/markup';

/** Done once it is known what friends have paid by now, and that has left the cart. */
export const friendsPaid = provider((): Promise<void> => Promise.resolve());

/** What has left the cart by that, as it is told; it stands there as long as the page lives, for who was not looking. */
export const leftCart = { says: undefined as Html | undefined };
