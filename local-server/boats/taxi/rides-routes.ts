/*
 * Takes a rider from asking for a boat to paying, rating, calling for help and sharing. A request
 * is checked and built by `wished`, then kept in `town.rides`, and later calls find it there by
 * its code or its token. `ownRide` lets in just the rider, while `rideFor` also lets in the
 * captain's side and the staff. Two riders share a boat once each has named the other in `shares`;
 * cancelling one of the two puts the other back on the whole fare. Answers are built from the ride
 * after the change, so the caller sees its new state.
 */
import type {
  BoatRide,
  RideKind,
  RideStatus,
  RunSeat,
  ShareOffer,
  SosPlace,
} from '../../../src/boats/taxi/types';
import { MOST_PEOPLE } from '../../../src/places/limits';
import { termsOfRide } from '../../../src/places/orders/terms';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { BOAT_CLS, type BoatClass, btPrice } from '../../../src/town/boats/fares';
import { refusal } from '../../../src/town/boats/may-go';
import { isForLater } from '../../../src/town/boats/ride-states';
import { notTooMany } from '../../accounts/at-once';
import { wakes } from '../../accounts/how-often';
import { may, staffOf, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference, secret } from '../../asking/codes';
import { oneOf, text, whole } from '../../asking/fields';
import { tell } from '../../concerned/tell';
import { tookOf } from '../../concerned/took-place/proof';
import { comesIn } from '../../concerned/who-comes';
import { askForMoney, STILL_ASKED } from '../../market/paying/prompts';
import { asShown } from '../../market/paying/shown-sum';
import {
  callForHelp,
  callTakenBack,
  placeIn,
  placeText,
  tappedText,
  tellMore,
} from '../../me/notes/help-calls';
import { lateBy } from '../../staff/planning/late-flights';
import type { Town } from '../../store/town';
import { townSea } from '../../town/conditions/forecast';
import { boatOf, jettyOf, runs } from '../kept-boats';
import { sailsAlone, shareBoat, takesBoth } from './one-boat';
import { parentIn, tellParent } from './parents';
import { riderOf } from './ride-people';
import {
  cancelRide,
  firstLook,
  followedRide,
  gaveCash,
  type KeptRide,
  partnerOf,
  payByPass,
  rideOf,
  ridesOf,
  rideText,
  rideWith,
  wayOf,
} from './rides';
import { followedSeat, ownSeats } from './runs';

/**
 * Taken from the table of classes, so a class added there can be asked for at once.
 */
const CLASSES = Object.keys(BOAT_CLS) as BoatClass[];
const NO_RIDE = 'There is no such ride';

/** The ride of the path for its rider, the boat that has it, and the staff; nobody else learns that it exists. */
function rideFor(ask: Ask): KeptRide {
  // A stranger gets the same 404 as for their own eyes there were no ride, and not a 403 that
  // would give it away.
  const person = signedIn(ask);
  const ride = rideWith(ask.town, ask.params.code);
  const sails = ride.boat !== null && runs(person, boatOf(ask.town, ride.boat));
  if (ride.person === person.id || sails || may(ask, staffOnly)) return ride;
  return refuse(404, NO_RIDE);
}

/**
 * Stricter than `rideFor`: captains and staff are turned away too, as paying, cancelling and
 * calling for help belong to the rider.
 */
export function ownRide(ask: Ask, code = ask.params.code): KeptRide {
  const ride = rideWith(ask.town, code);
  return ride.person === signedIn(ask).id ? ride : refuse(404, NO_RIDE);
}

const answer = ({ town, base }: Ask, ride: KeptRide): BoatRide => ({
  ...rideOf(town, ride, base),
  flight_late: lateBy(town, ride.person, townDay(0, ride.planned ?? ride.for_at), ride.flight),
  took: tookOf(town, ['ride', ride], 'guest'),
});

/** A captain looks at it, or is on the way. */
const CALLED: RideStatus[] = ['requested', 'accepted', 'arriving'];

export const rideRoutes: Routes = {
  'POST boats/rides': ask => {
    const { town } = ask;
    const ride = wished(ask);
    // Rides on board or ended do not count. With two still called, the new one is checked as the
    // third. These checks come before the pass is charged and the ride is kept, so a refusal
    // leaves nothing behind.
    const asked = ridesOf(town).filter(one => one.person === ride.person && CALLED.includes(one.status));
    notTooMany('rides', asked.length + 1);
    asShown(ask, termsOfRide(ride.price));
    wakes(town, 'calls', { by: ride.person });
    // A pass pays at once, so that its money cannot be spent twice.
    if (ride.pay === 'pass') {
      payByPass(town, ride);
    }
    // Kept after the pass has paid: when the pass refuses, there is no ride.
    town.rides = [...ridesOf(town), ride];
    // False when the number has no account, as `tellParent` then gives no id.
    if (ride.guardian_phone) ride.parent_told = tellParent(town, ride, rideText(ride)) !== undefined;
    return answer(ask, ride);
  },
  'GET boats/my': (ask): { rides: BoatRide[]; seats: RunSeat[] } => {
    const { id } = signedIn(ask);
    const own = ridesOf(ask.town).filter(({ person }) => person === id);
    // The list holds the oldest first; the rider reads the newest first.
    return { rides: own.map(ride => answer(ask, ride)).reverse(), seats: ownSeats(ask.town, id) };
  },
  'GET boats/rides/:code': ask => {
    const ride = rideFor(ask);
    return ride.person === ask.person?.id
      ? answer(ask, ride)
      : { ...answer(ask, ride), rider: riderOf(ask.town, ride), sos: ride.sos };
  },
  'POST boats/rides/:code/cancel': ask => {
    const ride = ownRide(ask);
    // Looked up before `cancelRide` changes the ride. The partner then pays the whole fare, unless
    // they are on board already: their price stays.
    const partner = partnerOf(ask.town, ride);
    cancelRide(ask.town, ride);
    if (partner) sailsAlone(ask.town, partner);
    return answer(ask, ride);
  },
  'POST boats/rides/:code/pay': ask => {
    const message = pay(ask, ownRide(ask));
    return { ride: answer(ask, ownRide(ask)), message };
  },
  'POST boats/rides/:code/rate': ask => {
    const ride = ownRide(ask);
    if (ride.status !== 'completed') refuse(409, 'Stars are for rides that have ended');
    ride.stars = whole(ask.body, 'stars', 1, 5);
  },
  'POST boats/rides/:code/sos': ask => {
    const ride = ownRide(ask);
    // A call without a place still goes out, and a place sent earlier stays.
    if ('lat' in ask.body) ride.sos = placeOf(ask);
    ride.sos_tapped = tappedText(ask.body);
    const what = joined('SOS on the water', wayOf(ride), ride.sos_tapped);
    callForHelp(ask.town, staffOf(ask.town), sosNote(ask.town, ride), { what, person: ride.person });
  },
  // Whoever follows the ride, or has not answered yet, sees where its rider is by now.
  'POST boats/rides/:code/sos/place': ask => {
    const ride = ownRide(ask);
    ride.sos = placeOf(ask);
    tellMore(ask.town, sosNote(ask.town, ride));
  },
  'POST boats/rides/:code/sos/off': ask => {
    const ride = ownRide(ask);
    // The place goes before the note is built, so the note that takes the call back no longer
    // carries it.
    delete ride.sos;
    callTakenBack(ask.town, sosNote(ask.town, ride));
  },

  'GET boats/share/:token': ({ town, params }): BoatRide => {
    // One kind of link serves both: a token that is no ride's is tried as a seat's.
    const ride = ridesOf(town).find(({ token }) => token === params.token);
    const trip = ride ? followedRide(town, ride) : followedSeat(town, params.token!);
    return trip ?? refuse(404, 'This trip can no longer be followed');
  },
  'GET boats/share-offer': ask => offerFor(ask.town, ownRide(ask, ask.query.ride)),
  'POST boats/share-offer': ask => {
    const ride = ownRide(ask, text(ask.body, 'ride'));
    const { found, other } = offerFor(ask.town, ride);
    // The offer is worked out anew, and the ride the caller saw must still be the one found.
    // Otherwise they would agree to somebody they have not seen.
    if (!found || other !== text(ask.body, 'other')) refuse(409, 'The other boat is no longer waiting');
    // Sharing changes both prices, so it waits while a request for money at the old price is open
    // for either ride.
    if (beingPaid(ask.town, [ride.code, other])) refuse(409, STILL_ASKED);
    ride.shares = other;
    const partner = rideWith(ask.town, other);
    // The first to ask just leaves their wish in `shares`. When the second names them back, both
    // fares are halved and rounded up: 1,001 becomes 501 each.
    if (partner.shares === ride.code) shareBoat(ask.town, ride, partner);
    else {
      const title = 'Somebody asks to share your boat';
      tell(ask.town, ['ride', partner], ({ as }) => (as === 'pays' ? { title } : undefined));
    }
    return offerFor(ask.town, ride);
  },
};

/** Where somebody in need was, how sure the phone is of it, and when: it tells how many seconds ago. */
const placeOf = ({ body }: Ask): SosPlace => ({
  ...placeIn(body),
  at: Date.now() - ('age' in body ? whole(body, 'age', 0, 86_400) : 0) * 1000,
});

/** What the team reads when a rider calls for help. */
function sosNote(town: Town, ride: KeptRide) {
  // Used for the call, for news of the place and for taking it back, so the three read alike.
  // Parts that are empty, such as the boat of a ride nobody has taken, drop out.
  const { sos } = ride;
  const rider = riderOf(town, ride);
  const boat = ride.boat === null ? '' : boatOf(town, ride.boat).number;
  const place = sos && placeText(sos);
  return {
    title: 'SOS on the water',
    link: `?ride=${ride.code}`,
    body: [rider.name, rider.phone && `+${rider.phone}`, boat, place, ride.sos_tapped, ride.code]
      .filter(Boolean)
      .join(' · '),
  };
}

/** The ride that is asked for, at the town's own price. */
function wished(ask: Ask): KeptRide {
  // Checks the wish and builds the ride without keeping it. The caller still has to charge it and
  // add it to the list.
  const { town, body } = ask;
  const { id: person, phone } = signedIn(ask);
  const comes = comesIn(ask);
  if (!comes && !phone) refuse(409, 'Add your phone number first: your captain calls it');
  const [from, to] = [jettyOf(text(body, 'from')), jettyOf(text(body, 'to'))];
  // Compares the jetties themselves and not what was typed, so it relies on `jettyOf` giving one
  // object per jetty.
  if (from === to) refuse(400, 'Choose two different jetties');
  const boat = oneOf(body, 'class', CLASSES);
  const kind: RideKind = oneOf(body, 'kind', ['private', 'shared']);
  const seats = whole(body, 'seats', 1, MOST_PEOPLE);
  const why = refusal({ from, to, boat, at: Date.now(), people: seats }, townSea(town));
  if (why) refuse(409, why);
  // The price comes from here and not from the request. Three shared seats at 200 cost 600; a
  // private boat costs the same however many sit in it.
  const fare = btPrice(from, to, boat);
  const made = Date.now();
  return {
    person,
    from: from.id,
    to: to.id,
    class: boat,
    kind,
    seats,
    made,
    code: reference('BT', 6),
    token: secret(),
    status: 'requested',
    price: kind === 'shared' ? fare.seat * seats : fare.private,
    pay: oneOf(body, 'pay', ['pass', 'mpesa', 'cash']),
    paid: false,
    boat: null,
    captain: chosen(ask),
    guardian_phone: parentIn(body),
    comes,
    note: text(body, 'note', 'toCaptain'),
    due: firstLook(town, made),
  };
}

/** The captain who is asked first. */
function chosen({ town, body }: Ask): number | null {
  // Null and a missing field both mean that no captain was chosen. A captain marked as a sample
  // cannot be chosen.
  if (body.captain == null) return null;
  const sailor = town.sailors.find(({ id, sample }) => id === body.captain && !sample);
  return sailor?.id ?? refuse(404, 'There is no such captain');
}

/** Pays a ride, or asks for its money. */
function pay(ask: Ask, ride: KeptRide): string {
  const { town, body } = ask;
  const by = oneOf(body, 'pay', ['pass', 'mpesa']);
  // Cash that the captain has received counts as paid too, or the rider would pay twice.
  if (ride.paid || gaveCash(ride)) refuse(409, 'This ride is paid already');
  if (ride.status === 'cancelled' || ride.status === 'expired') refuse(409, 'This ride is over');
  const total = asShown(ask, termsOfRide(ride.price, ride.boat === null ? null : boatOf(town, ride.boat)));
  if (by === 'mpesa') {
    // A typed number goes first, then the one of the rider's account. The request alone does not
    // mark the ride as paid.
    const phone = kenyan(text(body, 'phone')) || town.people.find(({ id }) => id === ride.person)?.phone;
    if (!phone) refuse(409, 'Your account has no phone number to pay with');
    return askForMoney(town, { person: ride.person, phone, total, pays: { ride: ride.code } }).message;
  }
  payByPass(town, ride);
  return 'Paid from your Boat Pass';
}

/**
 * Requests for money also pay for other things, such as a pass, so `ride` has to be looked for
 * before it is read.
 */
const beingPaid = ({ prompts = [] }: Town, rides: string[]): boolean =>
  prompts.some(({ status, pays }) => status === 'waiting' && 'ride' in pays && rides.includes(pays.ride));

const OPEN = ['requested', 'accepted'];

/** Somebody else who wants a whole boat for the same way now. */
function offerFor(town: Town, ride: KeptRide): ShareOffer {
  // Whoever has already asked a third rider is left out, so nobody is promised to two. The same
  // class and the same way are needed, and one boat must have seats for both parties.
  const fits = (one: KeptRide): boolean =>
    one.person !== ride.person &&
    one.kind === 'private' &&
    one.class === ride.class &&
    // Two boats that have set out are not one any more.
    (one.boat === null || ride.boat === null || one.boat === ride.boat) &&
    !isForLater(one, Date.now()) &&
    OPEN.includes(one.status) &&
    one.from === ride.from &&
    one.to === ride.to &&
    (!one.shares || one.shares === ride.code) &&
    takesBoth(town, ride, one);
  const other = OPEN.includes(ride.status) && ride.kind === 'private' && ridesOf(town).find(fits);
  if (!other || (ride.shares && ride.shares !== other.code)) return { found: false };
  // `at` is the time without its date. The status is null until this rider has asked, even if the
  // other has, then 'asked', and 'agreed' once both have. The fare is shown just then, because
  // `ride.price` is halved by that time.
  return {
    found: true,
    at: townTime(other.made).slice(11),
    note: BOAT_CLS[other.class].name,
    status: ride.shares ? (other.shares ? 'agreed' : 'asked') : null,
    other: other.code,
    fare: ride.shares && other.shares ? ride.price : undefined,
  };
}
