import { provider } from '../../shell/hooks';

/** Done once it is known what friends have paid by now, and that has left the cart. */
export const friendsPaid = provider((): Promise<void> => Promise.resolve());
