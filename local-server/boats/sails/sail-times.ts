import { refuse } from '../../asking/ask';
import { ages, type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { boatsOf } from '../fleet/belongs';
import { takeOff } from './cancelling';
import { goes, isOpen, type KeptSail, leaves, sailsOf, tellGuests } from './sails';

/** What becomes of a sail: a captain takes it, and an hour before it leaves it goes or does not. */

/** A boat that has just left is back for the next sail after so long, ms. */
const OUT = 3 * 3_600_000;

/** Whether a business has a boat left for a sail: each of its boats is out once at a time. */
function hasBoat(town: Town, business: Business, sail: KeptSail): boolean {
  const out = sailsOf(town).filter(
    other =>
      other !== sail &&
      other.captain === business.id &&
      !other.off &&
      Math.abs(leaves(other) - leaves(sail)) < OUT,
  );
  const boats = boatsOf(town, business).filter(({ status }) => status === 'live');
  return out.length < Math.max(1, boats.length);
}

/** A business takes a sail; the first has it. */
export function takeSail(town: Town, sail: KeptSail, business: Business): void {
  const { id } = business;
  if (!isOpen(sail)) refuse(409, 'This sail is no longer waiting');
  if (sail.captain !== null && sail.captain !== id) refuse(409, 'Another captain has taken this sail');
  if (sail.captain !== id && !hasBoat(town, business, sail))
    refuse(409, 'All your boats are out at that hour');
  sail.captain = id;
  delete sail.takes;
  tellGuests(town, sail, 'A captain has taken your sail');
}

/** A registered business that sails for a living. */
export const sailsForLiving = ({ kind, status }: Business): boolean =>
  /dhow|boats/i.test(kind ?? '') && status === 'live';

/** One that has nobody at the phone and is free that day. */
const freeCaptain = (town: Town, { day }: KeptSail): Business | undefined =>
  town.businesses.find(
    business =>
      sailsForLiving(business) &&
      !business.owners.length &&
      !sailsOf(town).some(other => other.captain === business.id && other.day === day && !other.off),
  );

const sailDue = ({ takes, decides }: KeptSail): number | undefined =>
  takes === undefined || decides === undefined ? (takes ?? decides) : Math.min(takes, decides);

/** Lets the next thing happen to a sail. */
function sailHappens(town: Town, sail: KeptSail): void {
  if (sailDue(sail) === sail.takes) {
    delete sail.takes;
    const captain = freeCaptain(town, sail);
    if (captain && isOpen(sail)) takeSail(town, sail, captain);
    return;
  }
  const missing = !goes(town, sail) && sail.mode === 'shared' ? 'few' : sail.captain === null && 'captain';
  if (missing) takeOff(town, sail, missing);
  else tellGuests(town, sail, 'Your sail is soon', 'ready');
  delete sail.decides;
}

export const sailTimes: Happening = {
  ...waits(town => town.sails, sailDue, sailHappens),
  ...ages(town => town.sails, 'takes', 'decides'),
};
