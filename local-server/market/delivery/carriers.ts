import { sailorOf } from '../../boats/captains/sailors';
import type { Concerned } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { carrierAs } from '../food/staff';
import type { KeptDelivery } from './kept-deliveries';

const LINK = '?go=carry';

/** Who brings it: somebody of the team, or the boat that its guest has sent it with. Nobody where the practice town walks. */
export function carriersOf(town: Town, { runner, ride: code }: KeptDelivery): Concerned[] {
  const ride = code ? town.rides?.find(one => one.code === code) : undefined;
  const boat = ride?.boat ? withId(town.boats, ride.boat) : undefined;
  return [
    ...sailorOf(town, boat, LINK).map(one => ({ ...one, as: 'brings' as const })),
    ...carrierAs(town, runner, LINK),
  ];
}

/** Somebody carries it, or answers for whoever does. */
export const carries = (town: Town, delivery: KeptDelivery, id: number): boolean =>
  carriersOf(town, delivery).some(({ person, through }) => (person ? person === id : through?.includes(id)));
