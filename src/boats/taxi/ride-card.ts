import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import type { Html } from '../../shell/markup';

/** The card of the ride under way, on the first screen. */
export const rideCard = { markup: null as Html | null };

export const withRideCard = (blocks: Block[]): Block[] | undefined =>
  rideCard.markup && XS.mode === 'home' ? [{ name: 'ride', markup: rideCard.markup }, ...blocks] : undefined;
