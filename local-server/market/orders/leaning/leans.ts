import type { Happening } from '../../../store/happenings';
import type { Town } from '../../../store/town';
import { followers } from '../../trips/shared-trips';
import type { Booking, Hanging, Leans } from '../changes';
import { peopleOfOrder } from '../order-notes';
import { restOfOccasion } from './booked-with';
import { settleAdded } from './goes-with';
import { houseOfGuest } from './house-hears';
import { settleLandings } from './landing';
import { porters } from './late-boat';
import { sentThere } from './where-to';

/**
 * All that leans on a booking, in the order in which it hears that one has changed. What is new and does has its line here, and
 * says there what of it hangs on a booking, how long that can wait while nobody knows whether that takes place, and how it ends.
 */
const LEANS: readonly Leans[] = [
  peopleOfOrder,
  // Food, shopping, and whoever comes to the guest.
  sentThere,
  porters,
  houseOfGuest,
  followers,
  // They are asked about the rest once all has ended that ends with it.
  restOfOccasion,
];

/** All that was booked for a booking, and has not ended. */
export const hangingOn = (town: Town, booking: Booking): Hanging[] =>
  LEANS.flatMap(one => one.hangs?.(town, booking) ?? []);

function hear(town: Town): void {
  settleAdded(town);
  settleLandings(town);
  const { changes = [] } = town;
  town.changes = undefined;
  for (const hears of LEANS)
    for (const change of changes)
      hears[change.now]?.(
        town,
        change,
        town.orders.find(({ code }) => code === change.code),
      );
}

export const changeTimes: Happening = {
  due: town => (town.changes ? [{ at: 0, happen: () => hear(town) }] : []),
  tend: hear,
};
