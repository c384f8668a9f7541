import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import type { Html } from '../../shell/markup';

/** The card of what the guest has booked for today, once it is known. */
export const tripToday = { card: null as (() => Html) | null };

export const withTripToday = (blocks: Block[]): Block[] | undefined =>
  tripToday.card && XS.mode === 'home'
    ? [{ name: 'trip today', markup: tripToday.card() }, ...blocks]
    : undefined;
