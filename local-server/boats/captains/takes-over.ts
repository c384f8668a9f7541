import { isWithSeller } from '../../../src/places/orders/states';
import type { Booked } from '../../concerned/people';
import { tell } from '../../concerned/tell';
import { listingOf, wasHad } from '../../market/orders/kept-order';
import { openOrders } from '../../market/orders/open-orders';
import type { Town } from '../../store/town';
import type { KeptBoat } from '../kept-boats';
import { leaves, sailsOf } from '../sails/kept-sails';
import { takenBy } from '../taxi/rides';

/** All that a boat has promised, and that somebody has to sail. */
const aheadOf = (town: Town, boat: KeptBoat): Booked[] => [
  ...openOrders(town)
    .filter(order => isWithSeller(order) && !wasHad(order) && listingOf(town, order)?.boat_id === boat.id)
    .map(order => ['order', order] as const),
  ...sailsOf(town)
    .filter(sail => sail.boat === boat.id && !sail.off && leaves(sail) > Date.now())
    .map(sail => ['sail', sail] as const),
  ...takenBy(town, boat).map(ride => ['ride', ride] as const),
];

/** Somebody else sails a boat from now on, or its owner does: whoever had it need not come, and the other one reads what is ahead. */
export function takesOver(town: Town, boat: KeptBoat, captain: number, captain_phone: string): void {
  const ahead = boat.captain_phone === captain_phone ? [] : aheadOf(town, boat);
  const tellSailor = (title: string): void => {
    for (const booked of ahead) tell(town, booked, ({ as }) => (as === 'does' ? { title } : undefined));
  };
  tellSailor('Somebody else sails this now: you need not go');
  Object.assign(boat, { captain, captain_phone });
  tellSailor('You are booked');
}
