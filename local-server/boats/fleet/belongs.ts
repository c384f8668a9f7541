import { phoneOf } from '../../accounts/proved';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, refuse, signedIn } from '../../asking/ask';
import type { Business, Town } from '../../store/town';
import type { Sailor } from '../captains/sailors';
import { boatOf, type KeptBoat, roleOn } from '../kept-boats';

/** Which boats and people are those of a business. */

/** A boat that was registered for rides alone is in the fleet of its owner's business. */
const isOf =
  ({ id, owners }: Business) =>
  (boat: KeptBoat): boolean =>
    boat.business ? boat.business === id : owners.includes(boat.owner);

export const businessWith = ({ businesses }: Town, boat: KeptBoat): Business | undefined =>
  businesses.find(business => isOf(business)(boat));

/** Its business is closed: it brings over those who count on it, and takes nobody else. */
export function isClosed({ businesses }: Town, boat: KeptBoat): boolean {
  const fleets = businesses.filter(business => isOf(business)(boat));
  return fleets.length > 0 && fleets.every(({ status }) => status === 'suspended');
}

export const boatsOf = ({ boats }: Pick<Town, 'boats'>, business: Business): KeptBoat[] =>
  boats.filter(isOf(business));

/** Those whom it registered, and those who work on its boats. */
export const peopleOf = (town: Town, business: Business): Sailor[] =>
  town.sailors.filter(
    ({ id, business: by, sample }) =>
      !sample && (by === business.id || boatsOf(town, business).some(boat => roleOn(boat, id))),
  );

/** Profile and papers belong to the business that registered somebody; others only give them a place on a boat. */
export const keeps = ({ id, owners }: Business, { business, owner = 0 }: Sailor): boolean =>
  business ? business === id : owners.includes(owner);

/** The boat of the path, for those who run its business. */
export function fleetBoat(ask: Ask): KeptBoat {
  const boat = boatOf(ask.town, Number(ask.params.id));
  return isOf(ownBusiness(ask))(boat) ? boat : refuse(404, 'This boat is not in your fleet');
}

/** The person of the path, for the business that registered them, and for themselves. */
export function fleetPerson(ask: Ask): Sailor {
  const business = ownBusiness(ask);
  const sailor = peopleOf(ask.town, business).find(({ id }) => id === Number(ask.params.id));
  if (!sailor) return refuse(404, 'This person is not in your crew');
  const own = sailor.phone && sailor.phone === phoneOf(signedIn(ask));
  return own || keeps(business, sailor)
    ? sailor
    : refuse(403, 'Their papers belong to them and to the business that registered them');
}
