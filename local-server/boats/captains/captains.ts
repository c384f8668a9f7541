/*
 * Answers the requests by which captains and owners register boats, go online with them and carry
 * rides through. Handlers that change or read one boat pass through ownBoat, and those for a ride
 * already accepted through takenRide, before they hand the work to the ride and records modules.
 * The live route keeps the last word on a boat's place in boat.out.said, which later calls read to
 * tell whether another phone has it. A boat is registered as pending and has to become live before
 * that route lets it go online.
 */
import type {
  BoatRecords,
  CaptainFeed,
  MyBoats,
  Reported,
  TaxiBoat,
} from '../../../src/boats/captains/types';
import type { LiveBoat } from '../../../src/boats/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { phoneNumber } from '../../../src/shell/text/phone';
import { BOAT_CLS, type BoatClass } from '../../../src/town/boats/fares';
import { isForLater } from '../../../src/town/boats/ride-states';
import { sessionOf } from '../../accounts/accounts';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { degrees, type Fields, flag, oneOf, text, typedWhole } from '../../asking/fields';
import { stillAs } from '../../asking/mark';
import { promisedTo } from '../../business/owner/promised';
import { nextId, type Town } from '../../store/town';
import { isClosed } from '../fleet/belongs';
import { isPapered } from '../fleet/checking';
import {
  berthOf,
  boatOf,
  boatsRunBy,
  isRegistered,
  isWithCaptain,
  jettyOf,
  type KeptBoat,
  liveBoats,
  runs,
  sails,
  whereIs,
} from '../kept-boats';
import {
  acceptRide,
  boatLeaves,
  CLOSED,
  phoneOf as captainsNumber,
  comesLate,
  giveBackRide,
  type KeptRide,
  moveRide,
  paidInBoat,
  ridesOn,
  rideWith,
  whyNotYet,
} from '../taxi/rides';
import { feedOf, hourOf, owedTo, recordsOf, sumOn, unsettledOn, wantedLater } from './captains-work';
import { aboard, captainOf, type Sailor } from './sailors';

/** Boats as their captains run them. */
export const captainRoutes: Routes = {
  'GET boats/live': ({ town }): LiveBoat[] => liveBoats(town).map(liveOf),
  'GET boats/mine': (ask): MyBoats => {
    const person = signedIn(ask);
    const boats = boatsRunBy(ask.town, person);
    // Someone may sail a boat without owning it. Money owed is worked out for owned boats alone,
    // so a captain who owns none gets a balance of 0, while rides and takings cover both kinds.
    const own = boats.filter(({ owner }) => owner === person.id);
    return {
      boats: boats.map(boat => ({
        ...taxiBoat(ask.town, boat),
        elsewhere: isWithCaptain(boat) && isOthers(ask, boat),
      })),
      is_owner: own.length > 0,
      balance: own.length ? owedTo(ask.town, person, own) : 0,
      today: promisedTo(ask.town, person),
      unsettled: boats.flatMap(boat => unsettledOn(ask.town, boat)),
      wanted: wantedLater(ask.town, boats),
    };
  },
  'POST boats': (ask): TaxiBoat => taxiBoat(ask.town, register(ask)),
  'GET boats/:id/feed': (ask): CaptainFeed => feedOf(ask.town, ownBoat(ask)),
  'GET boats/:id/records': (ask): BoatRecords => recordsOf(ask.town, ownBoat(ask)),
  'POST boats/rides/:code/accept': ask => {
    const boat = ownBoat(ask, Number(ask.body.boat));
    const ride = rideWith(ask.town, ask.params.code);
    // A ride for now needs a boat that is online; one for later can be accepted from a boat that
    // is not.
    if (!(whereIs(boat) || isForLater(ride, Date.now()))) refuse(409, 'Go online with this boat first');
    // Stands before acceptRide, so that a guest's changed time stops the captain while the ride is
    // still untaken.
    stillAs(ask.body, {}, hourOf(ride), 'Your guest comes at another time');
    acceptRide(ask.town, ask.params.code!, boat);
  },
  'POST boats/rides/:code/status': ask => {
    const ride = takenRide(ask);
    const status = oneOf(ask.body, 'status', ['arriving', 'onboard', 'completed']);
    // The ride's own state decides whether this step may come now; the reason goes back as the
    // refusal, and the ride stays as it was.
    const why = whyNotYet(ask.town, ride, status);
    if (why) refuse(409, why);
    moveRide(ask.town, ride.code, status);
  },
  'POST boats/rides/:code/late': ask => comesLate(ask.town, takenRide(ask)),
  'POST boats/rides/:code/cash': ask => paidInBoat(ask.town, takenRide(ask)),
  'POST boats/rides/:code/giveback': ask => {
    const ride = takenRide(ask);
    giveBackRide(ask.town, ride);
  },
  'POST boats/:id/live': (ask): Reported => {
    const boat = ownBoat(ask);
    const person = signedIn(ask);
    const isCaptain = sails(person, boat);
    // Whoever is not the named captain counts as ashore unless the boat has no captain's phone or
    // the request says aboard. An owner can so put a boat online from land.
    const isAboard = isCaptain || !boat.captain_phone || flag(ask.body, 'aboard');
    if (!isAboard && isWithCaptain(boat)) return {};
    // Its phones say whether they begin; older pages do not, and go on only where no other phone has it.
    const goesOn = ask.body.starts === false || (!('starts' in ask.body) && whereIs(boat) !== null);
    // Positions given from ashore, or without a session, belong to no phone and block nobody.
    const others = isOthers(ask, boat);
    if (!flag(ask.body, 'online')) {
      // A phone that has lost the boat to another cannot take it offline; it gets an empty answer
      // and the other phone's position stays.
      if (others && whereIs(boat)) return {};
      // It lies there until somebody sails it again.
      boat.out = boat.out?.said && { ...boat.out, said: { ...boat.out.said, at: 0 } };
      // The place is kept with its time set to 0, so an owner who later puts the boat online from
      // ashore starts from there.
      boatLeaves(ask.town, boat);
      return {};
    }
    if (isAboard && !captainsNumber(ask.town, boat))
      refuse(409, 'Add your phone number first: riders call it');
    if (boat.no_rides) refuse(409, 'This boat takes no rides: its owner can change that in the fleet');
    // A closed boat may still go on while it has rides to finish.
    if (isClosed(ask.town, boat) && !ridesOn(ask.town, boat).length) refuse(409, CLOSED);
    if (boat.status !== 'live') refuse(409, 'This boat waits until Marhalo Zandrel has checked it');
    if (!isPapered(ask.town, boat))
      refuse(409, 'The papers of this boat or its captain have to be checked first');
    // A phone that starts takes the boat over; one that goes on does not. If A is live and B sends
    // starts: true from aboard, B becomes the sender, and A's next position with starts: false
    // gets this 409.
    if (isAboard && others && goesOn) refuse(409, 'Another phone says where this boat is now');
    const phone = { lat: degrees(ask.body, 'lat', 90), lng: degrees(ask.body, 'lng', 180) };
    // Fills only an empty name. sailorFor leaves it empty when a phone number was typed, and the
    // captain's own sign-in is the first to tell it.
    if (isCaptain) captainOf(ask.town, boat).name ||= person.name;
    // Someone ashore is not where the boat is, so their phone's place is passed over for the last
    // one said, or for the home jetty's berth if there is none.
    const { lat, lng } = isAboard ? phone : (boat.out?.said ?? berthOf(boat.home_jetty));
    const said = { lat, lng, at: Date.now(), aboard: isAboard, by: phoneOf(ask) };
    // Only the position is replaced; passengers already counted stay, and a boat that was never
    // out begins at 0.
    boat.out = { passengers: boat.out?.passengers ?? 0, said };
    return { ashore: isAboard ? undefined : true };
  },
};

/**
 * A phone is told by its session, not by its person, so one captain with two sessions counts as
 * two phones.
 */
const phoneOf = ({ town, token }: Ask): string | undefined => sessionOf(town, token)?.token;

/** Another phone on board said last where it is. */
const isOthers = (ask: Ask, { out }: KeptBoat): boolean =>
  out?.said?.aboard === true && out.said.by !== undefined && out.said.by !== phoneOf(ask);

/** The ride of the path, for those who run the boat that has it. */
function takenRide(ask: Ask): KeptRide {
  const ride = rideWith(ask.town, ask.params.code);
  // Comes before ownBoat, because a ride without a boat has nobody whose right could be checked.
  if (ride.boat === null) return refuse(409, 'Accept this ride first');
  ownBoat(ask, ride.boat);
  if (ride.status === 'cancelled') refuse(409, 'The guest has cancelled');
  return ride;
}

/**
 * The handler that uses this asks for no sign-in, so fields are picked by name and the owner and
 * phone number stay out.
 */
const liveOf = (boat: KeptBoat): LiveBoat => ({
  number: boat.number,
  class: boat.class,
  capacity: boat.capacity,
  live: whereIs(boat),
});

/**
 * Stored fields are copied by name, while live and today are worked out afresh for each answer.
 */
function taxiBoat(town: Town, boat: KeptBoat): TaxiBoat {
  const {
    id,
    name,
    number,
    class: kind,
    hp,
    capacity,
    lifejackets,
    home_jetty,
    captain_phone,
    status,
    code,
  } = boat;
  return {
    id,
    name,
    number,
    class: kind,
    hp,
    capacity,
    lifejackets,
    home_jetty,
    captain_phone,
    status,
    code,
    live: whereIs(boat),
    today: sumOn(town, boat, townDay()),
  };
}

/** The boat that a request names, for those who run it. */
export function ownBoat(ask: Ask, id = Number(ask.params.id)): KeptBoat {
  const person = signedIn(ask);
  const boat = boatOf(ask.town, id);
  return runs(person, boat) ? boat : refuse(403, 'Only its owner and its captain may do this');
}

/**
 * Taken from the fares table, so a boat cannot be registered in a class that the table lacks.
 */
const CLASSES = Object.keys(BOAT_CLS) as BoatClass[];

function register(ask: Ask): KeptBoat {
  const { town, body } = ask;
  const person = signedIn(ask);
  const number = newNumber(town, body);
  const given = text(body, 'captain_phone');
  const captain_phone = phoneNumber(given);
  if (given && !captain_phone) refuse(400, 'The captain’s phone number is not right');
  // The fields are read before newBoat is called, so refused input leaves no boat behind. A
  // missing hp becomes null, and a missing name becomes the number.
  return newBoat(town, {
    number,
    name: text(body, 'name') || number,
    class: oneOf(body, 'class', CLASSES),
    hp: body.hp ? typedWhole(body, 'hp', 1, 1000) : null,
    capacity: typedWhole(body, 'capacity', 1, 60),
    lifejackets: typedWhole(body, 'lifejackets', 0, 200),
    home_jetty: jettyOf(text(body, 'home_jetty')).id,
    captain_phone,
    owner: person.id,
  });
}

/** The number of a boat that nobody has registered yet. */
export function newNumber(town: Town, body: Fields): string {
  // Spellings are brought to one form before the check for duplicates: "ab  12" becomes "AB 12".
  const number = text(body, 'number').toUpperCase().replace(/\s+/g, ' ');
  if (!number) refuse(400, 'Type the number that is painted on the boat');
  return freeNumber(town, number);
}

export const freeNumber = (town: Town, number: string): string =>
  isRegistered(town, number) ? refuse(409, `${number} is registered already`) : number;

/** A boat that waits until the team has looked at it. */
export function newBoat(town: Town, about: Omit<KeptBoat, 'id' | 'status' | 'code' | 'captain'>): KeptBoat {
  const boat: KeptBoat = {
    ...about,
    id: nextId(town),
    status: 'pending',
    sent: Date.now(),
    code: reference('B', 4),
    captain: 0,
  };
  // Has to run before the push: sailorFor searches town.boats, and would find this boat itself and
  // give back its placeholder 0.
  boat.captain = sailorFor(town, boat);
  town.boats.push(boat);
  return boat;
}

/** Who sails several boats has one profile. */
function sailorFor(town: Town, boat: KeptBoat): number {
  // A number that was typed tells nobody whose it is.
  const person = boat.captain_phone ? undefined : aboard(town, boat);
  // Both phone and owner must match. Two boats of one owner without a captain's phone share a
  // profile too, but the same phone under another owner gets a new one.
  const other = town.boats.find(one => one.captain_phone === boat.captain_phone && one.owner === boat.owner);
  if (other) return other.captain;
  const sailor: Sailor = {
    id: nextId(town),
    name: person?.name ?? '',
    photo: person?.avatar ?? '',
    sample: false,
    owner: boat.owner,
    years: null,
    languages: '',
    stars: null,
    reviews: 0,
    trips: 0,
    licence_seen: false,
    headline: '',
    bio: '',
    tags: [],
  };
  town.sailors.push(sailor);
  return sailor.id;
}
