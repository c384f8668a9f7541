import type { Town } from '../../store/town';
import { openKitchens } from './food/open';
import { fillDesk } from './sample-bookings';
import { fillRounds } from './sample-deliveries';
import { bookDepartures } from './sample-departures';
import { makeOffers } from './sample-offers';
import { fillRunners } from './sample-runners';

/** What goes on in the market of a new town. */
export const fillMarket: ((town: Town) => void)[] = [
  bookDepartures,
  fillDesk,
  fillRounds,
  fillRunners,
  openKitchens,
  makeOffers,
];
