/*
 * Serves the boat side of sails: a business lists the sails that wait for a captain, takes one, or
 * gives one back, and admins switch the sample data. A request finds its business through own, and
 * taking a sail also needs sailsForLiving to hold for it. The list and the take route both ask
 * isWaiting, so whatever is offered passes the same test when it is taken. refuse ends a request,
 * so changes to a sail come after the checks.
 */
import type { CaptainSails, Sail, SamplesShown } from '../../../src/boats/sails/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { admin, allowed, businessesOf, ownBusiness, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, oneOf, whole } from '../../asking/fields';
import { samplePackages } from '../../plan/packages/packages';
import { addSamples, removeSamples } from '../../sample/boats/sample-sails';
import type { Business, Town } from '../../store/town';
import { giveBackSail } from './cancelling';
import { type KeptSail, sailsOf, sailWith } from './kept-sails';
import { sailsForLiving } from './sail-boats';
import { takeSail } from './sail-times';
import { beingPaid, isOpen, noSailOn, sailFor, seatsOn } from './sails';

const ONLY_BOATS = 'You can take sails once the team has checked your business and a boat of yours';

/** Boat businesses take the sails that guests have started. */
export const captainSailRoutes: Routes = {
  'GET sails/for/captains': (ask): CaptainSails => {
    const { town } = ask;
    // Whole days are compared, so a sail from earlier today still counts as ahead.
    const ahead = sailsOf(town).filter(({ day, off }) => !off && day >= townDay());
    const sailing = sailingBusiness(ask);
    // Who has closed their business still has the sails that they took.
    const business = sailing ?? own(ask).find(({ id }) => ahead.some(({ captain }) => captain === id));
    // Without a business that sails or still has a sail ahead, only staff get past this line. For
    // them business stays undefined, and mine comes out empty.
    if (!business) allowed(ask, staffOnly, ONLY_BOATS);
    const shown = (sails: KeptSail[]): Sail[] =>
      sails
        .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`))
        .map(sail => ({ ...sailFor(town, sail, ask.person), paid_seats: paidSeats(town, sail) }));
    // A business that has stopped sailing sees just the sails it took, while staff without a
    // business see those that wait.
    return {
      open: sailing || !business ? shown(ahead.filter(sail => isWaiting(sail))) : [],
      business: business?.name,
      slug: business?.slug,
      mine: shown(ahead.filter(({ captain }) => business && captain === business.id)),
    };
  },
  'POST sails/:token/take': ask => {
    const business = sailingBusiness(ask) ?? refuse(403, ONLY_BOATS);
    const sail = sailWith(ask.town, ask.params.token);
    if (!isWaiting(sail)) refuse(409, 'This sail is no longer waiting');
    const stays = noSailOn(ask.town, sail);
    if (stays) refuse(409, stays);
    // The price comes before takeSail, so a refused price leaves the sail without a captain.
    if (ask.body.seat_price !== undefined) setPrice(ask, sail);
    takeSail(ask.town, sail, business);
  },
  'POST sails/:token/giveback': ask => {
    const sail = sailWith(ask.town, ask.params.token);
    // This asks own and not sailingBusiness, so a business that no longer sails can still give its
    // sails back.
    const business = own(ask).find(({ id }) => id === sail.captain) ?? refuse(403, 'This sail is not yours');
    giveBackSail(ask.town, sail, business);
  },
  'GET admin/samples': (ask): SamplesShown => {
    allowed(ask, admin);
    const { town } = ask;
    return {
      sails: sailsOf(town).filter(sail => sail.sample && isOpen(sail)).length,
      packages: samplePackages(town).length,
      hidden: town.samples_hidden === true,
    };
  },
  'POST admin/samples': ask => {
    allowed(ask, admin);
    ask.town.samples_hidden = flag(ask.body, 'hide');
  },
  'POST admin/sails/samples': ask => {
    allowed(ask, admin);
    if (oneOf(ask.body, 'action', ['add', 'remove']) === 'add') return { sails: addSamples(ask.town) };
    removeSamples(ask.town);
    return {};
  },
};

/** The boat business that a request works on. */
const sailingBusiness = (ask: Ask): Business | undefined =>
  own(ask).find(business => sailsForLiving(ask.town, business));

/** The named business before the person's others: not all of them have boats. */
function own(ask: Ask): Business[] {
  const named = ask.as ? [ownBusiness(ask)] : [];
  return [...new Set([...named, ...businessesOf(ask.town, signedIn(ask))])];
}

const isWaiting = (sail: KeptSail): boolean => isOpen(sail) && sail.captain === null && !sail.sample;

/**
 * The sum starts at sail.others: with 2 others, a paid line of 3 seats and an unpaid one of 1, the
 * result is 5.
 */
const paidSeats = (town: Town, sail: KeptSail): number =>
  seatsOn(town, sail).reduce((sum, { paid, seats }) => sum + (paid ? seats : 0), sail.others);

/** A captain names the price of a seat as long as nobody has paid another one. */
function setPrice({ town, body }: Ask, sail: KeptSail): void {
  const price = whole(body, 'seat_price', 300, 999_999);
  if (sail.mode === 'private') refuse(409, 'A private sail is taken at the price the guest saw');
  // Sending the present price again is no change, so it passes even when seats are paid.
  if (price !== sail.seat_price && paidSeats(town, sail))
    refuse(409, `A seat is paid at ${money0(sail.seat_price)} already, so the price stays`);
  if (price !== sail.seat_price && beingPaid(town, sail))
    refuse(409, `A guest is paying ${money0(sail.seat_price)} for a seat just now, so the price stays`);
  sail.seat_price = price;
}
