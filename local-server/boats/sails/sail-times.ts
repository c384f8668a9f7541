import { behindBusiness, isSame } from '../../accounts/one-person';
import { refuse } from '../../asking/ask';
import { happened } from '../../concerned/tell';
import { addPoints } from '../../market/orders/points';
import { pctOf } from '../../me/club/tiers';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { takeOff } from './cancelling';
import { type KeptSail, sailsOf } from './kept-sails';
import { boatFor, canSail, sailsForLiving } from './sail-boats';
import { businessWith, isFilled, isOpen, nameOf, noSailOn, seatsOn, tellGuests, wasSailed } from './sails';

/** What becomes of a sail: a captain takes it, and an hour before it leaves it goes or does not. */

/** A business takes a sail; the first has it. */
export function takeSail(town: Town, sail: KeptSail, business: Business): void {
  const { id } = business;
  if (!isOpen(sail)) refuse(409, 'This sail is no longer waiting');
  if (sail.captain !== null && sail.captain !== id) refuse(409, 'Another captain has taken this sail');
  if (sail.captain !== id) {
    if (!canSail(town, business, sail))
      refuse(409, `No boat of yours with ${sail.seats} seats is free at that hour`);
    sail.boat = boatFor(town, business, sail)?.id;
  }
  sail.captain = id;
  delete sail.takes;
  const says = { guests: 'A captain has taken your sail', sellers: 'You are booked' };
  happened(town, ['sail', sail], 'confirmed', says);
}

/** One that has nobody at the phone and is free that day. */
const freeCaptain = (town: Town, sail: KeptSail): Business | undefined =>
  town.businesses.find(
    business =>
      !business.owners.length &&
      sailsForLiving(town, business) &&
      !sailsOf(town).some(other => other.captain === business.id && other.day === sail.day && !other.off) &&
      canSail(town, business, sail),
  );

const sailDue = ({ takes, decides }: KeptSail): number | undefined =>
  takes === undefined || decides === undefined ? (takes ?? decides) : Math.min(takes, decides);

/** Who has sailed has points for it, as for every booking, and nobody for a sail of their own. */
function earnPoints(town: Town, sail: KeptSail): void {
  const captain = businessWith(town, sail.captain);
  for (const seat of seatsOn(town, sail)) {
    if (!seat.paid || seat.earned !== undefined) continue;
    const guest = { people: [seat.person], phones: [seat.phone] };
    const own = captain && isSame(town, guest, behindBusiness(captain));
    seat.earned = own ? 0 : Math.round((seat.amount * pctOf(town, seat.person)) / 100);
    addPoints(town, seat.person, seat.earned, 'Booking', nameOf(sail), Date.now());
  }
}

export const sailedTimes: Happening = {
  tend(town) {
    for (const sail of sailsOf(town)) if (wasSailed(town, sail)) earnPoints(town, sail);
  },
};

/** Lets the next thing happen to a sail. */
function sailHappens(town: Town, sail: KeptSail): void {
  if (sailDue(sail) === sail.takes) {
    delete sail.takes;
    const captain = freeCaptain(town, sail);
    if (captain && isOpen(sail) && !noSailOn(town, sail)) takeSail(town, sail, captain);
    return;
  }
  const missing = !isFilled(town, sail) ? 'few' : sail.captain === null && 'captain';
  if (missing) takeOff(town, sail, missing);
  else tellGuests(town, sail, 'Your sail is soon', 'ready');
  delete sail.decides;
}

export const sailTimes: Happening = waits(town => town.sails, sailDue, sailHappens);
