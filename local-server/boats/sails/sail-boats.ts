import { carries } from '../../../src/town/boats/fares';
import { noPlace } from '../../market/booking/rooms';
import type { Business, Town } from '../../store/town';
import { boatsOf } from '../fleet/belongs';
import type { KeptBoat } from '../kept-boats';
import { mayTakeGuests } from '../may-sail';
import { isBack, type KeptSail, leaves, sailsOf } from './kept-sails';
import { nameOf } from './sails';

/** The boat with which a business makes a sail: one that does nothing else then. */

const isFree = (town: Town, business: Business, sail: KeptSail, boat: KeptBoat): boolean => {
  const trip = {
    id: 0,
    title: nameOf(sail),
    cat: 'transport',
    unit: 'boat',
    price: sail.boat_price,
    book_type: 'instant' as const,
    boat_id: boat.id,
    minutes: (isBack(sail) - leaves(sail)) / 60_000,
    business: business.id,
    status: 'live' as const,
    changed: 0,
  };
  return !noPlace(town, trip, { qty: 1, day: sail.day, time: sail.at }, Date.now());
};

/** A boat of its own that is free and has a seat for everybody; one that sells no trips goes first. */
export function boatFor(town: Town, business: Business, sail: KeptSail): KeptBoat | undefined {
  const free = boatsOf(town, business).filter(
    boat =>
      boat.status === 'live' &&
      mayTakeGuests(town, boat) &&
      carries(boat) >= sail.seats &&
      isFree(town, business, sail, boat),
  );
  return free.find(({ id }) => !town.items.some(({ boat_id }) => boat_id === id)) ?? free[0];
}

/** A registered business that sails for a living: it says so, or the team has checked a boat of its own. */
export const sailsForLiving = (town: Town, business: Business): boolean =>
  business.status === 'live' &&
  (/dhow|boats/i.test(business.kind ?? '') ||
    boatsOf(town, business).some(({ status }) => status === 'live'));

/** A business that has registered no boat has one all the same, which sails once at a time. */
const isAshore = (town: Town, { id }: Business, sail: KeptSail): boolean =>
  !sailsOf(town).some(
    other =>
      other !== sail &&
      other.captain === id &&
      !other.off &&
      leaves(other) < isBack(sail) &&
      leaves(sail) < isBack(other),
  );

export const canSail = (town: Town, business: Business, sail: KeptSail): boolean =>
  boatsOf(town, business).length ? !!boatFor(town, business, sail) : isAshore(town, business, sail);

/** Its boat is no longer there: another one of its business sails instead. Gives whether there is one. */
export function changeBoat(town: Town, sail: KeptSail): boolean {
  const business = town.businesses.find(({ id }) => id === sail.captain);
  const boat = business && boatFor(town, business, sail);
  if (boat) sail.boat = boat.id;
  return !!boat;
}
