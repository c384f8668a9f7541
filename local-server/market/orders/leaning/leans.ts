import type { Happening } from '../../../store/happenings';
import type { Town } from '../../../store/town';
import { followers } from '../../trips/shared-trips';
import type { Hears } from '../changes';
import { peopleOfOrder } from '../order-notes';
import { restOfOccasion } from './booked-with';
import { houseOfGuest } from './house-hears';
import { porters } from './late-boat';
import { sentThere } from './where-to';

/** All that leans on a booking, in the order in which it hears that one has changed. What is new and does has its line here. */
const LEANS: readonly Hears[] = [
  peopleOfOrder,
  // Food, shopping, and whoever comes to the guest.
  sentThere,
  porters,
  houseOfGuest,
  followers,
  // They are asked about the rest once all has ended that ends with it.
  restOfOccasion,
];

function hear(town: Town): void {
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
};
