/*
 * Registers boats, puts them online and offline, and shows guests the captains they can choose. A
 * new boat is pending and carries the moment of its check; once checkBoats finds that moment past,
 * the boat becomes live, and from then on it can go online and its captain can appear in the list.
 * Profiles are kept apart from boats: boat.captain holds the id of a sailor, whom several boats
 * may share. Going online and changing a profile both pass through ownBoat, which turns away
 * anyone who does not run the boat.
 */
import type { Captain, CaptainList, LiveBoat, MyBoats, TaxiBoat } from '../../src/boats/types';
import { BOAT_CLS, type BoatClass } from '../../src/town/boats/fares';
import { phoneNumber } from '../accounts/accounts';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { reference } from '../asking/codes';
import { type Fields, flag, oneOf, text, texts } from '../asking/fields';
import { playing } from '../orders/playing';
import { nextId, type Town } from '../town/town';
import { ownUpload } from '../uploads';
import { boatOf, boatsRunBy, jettyOf, type KeptBoat, liveBoats, runs, whereIs } from './fleet';
import { aboard, captainOf, type Sailor } from './sailors';

/** Boats as their captains run them, and captains as guests choose them. */
export const captainRoutes: Routes = {
  'GET boats/live': ({ town }): LiveBoat[] => liveBoats(town).map(liveOf),
  'GET boats/mine': (ask): MyBoats => {
    const person = signedIn(ask);
    const boats = boatsRunBy(ask.town, person);
    return {
      boats: boats.map(boat => taxiBoat(boat)),
      is_owner: boats.some(({ owner }) => owner === person.id),
      balance: 0,
    };
  },
  'POST boats': (ask): TaxiBoat => taxiBoat(register(ask)),
  'POST boats/:id/live': ask => {
    const boat = ownBoat(ask);
    // Going offline comes before the check of the status and needs no position, so it works for a
    // boat in any state.
    if (!flag(ask.body, 'online')) {
      delete boat.out;
      return;
    }
    if (boat.status !== 'live') refuse(409, 'This boat waits until Marhalo Zandrel has checked it');
    // Both are read before boat.out is touched, so a bad position leaves the last good one in
    // place.
    const [lat, lng] = [degrees(ask.body, 'lat', 90), degrees(ask.body, 'lng', 180)];
    // A new position keeps the count of passengers. After going offline it begins at 0 again, as
    // out was deleted.
    boat.out = { passengers: boat.out?.passengers ?? 0, said: { lat, lng, at: Date.now() } };
  },
  'GET captains': ({ town, query }): CaptainList => ({
    captains: town.sailors
      .flatMap(sailor => captainOn(town, sailor, query.class) ?? [])
      .filter(({ tags }) => !query.tag || tags.includes(query.tag))
      .sort((a, b) => Number(b.online) - Number(a.online)),
    tags: CAPTAIN_TAGS,
  }),
  'GET captains/:id': ({ town, params }): Captain => {
    // The id in this address is the boat's, and the captain is found through it.
    const boat = boatOf(town, Number(params.id));
    return captainAs(captainOf(town, boat), boat);
  },
  'PATCH boats/:id/captain': ask => {
    // The sailor may be shared, so a change made through one boat shows on the others that point
    // to the same profile.
    const sailor = captainOf(ask.town, ownBoat(ask));
    Object.assign(sailor, profileIn(ask));
  },
};

/** What captains may say of themselves. */
const CAPTAIN_TAGS: Record<string, string> = {
  calm: 'Calm ride',
  fast: 'Fast',
  family: 'Good with children',
  airport: 'Airport runs',
  luggage: 'Much luggage',
  groups: 'Big groups',
  sunset: 'Sunset sails',
  stories: 'Tells stories',
  music: 'Music on board',
  women: 'Woman at the helm',
};

const liveOf = (boat: KeptBoat): LiveBoat => ({
  number: boat.number,
  class: boat.class,
  capacity: boat.capacity,
  live: whereIs(boat),
});

export function taxiBoat(boat: KeptBoat): TaxiBoat {
  // These five are named just to be left out of the answer. Any other field of a kept boat goes
  // out with the rest, so a new one that guests should not read has to be added here.
  const { owner, captain, checked, out, page, ...told } = boat;
  return { ...told, live: whereIs(boat), today: { trips: 0, passengers: 0, takings: 0 } };
}

/** The boat that a request names, for those who run it. */
export function ownBoat(ask: Ask, id = Number(ask.params.id)): KeptBoat {
  const person = signedIn(ask);
  const boat = boatOf(ask.town, id);
  return runs(person, boat) ? boat : refuse(403, 'Only its owner and its captain may do this');
}

/**
 * Taken from the fares, so a boat cannot be registered in a class that has none.
 */
const CLASSES = Object.keys(BOAT_CLS) as BoatClass[];

/** A number as it was typed. */
function typedNumber(fields: Fields, name: string, least: number, most: number): number {
  // An empty field must become NaN, because Number('') is 0 and would pass wherever 0 is allowed,
  // as for lifejackets. A typed "0" is a non-empty string and stays a zero.
  const value = Number(text({ [name]: String(fields[name] ?? '') }, name, 10) || Number.NaN);
  if (Number.isInteger(value) && value >= least && value <= most) return value;
  return refuse(400, `“${name}” must be a whole number from ${least} to ${most}`);
}

/**
 * Unlike typedNumber this takes real numbers and no strings. NaN is refused too, since its
 * comparison is false.
 */
function degrees(fields: Fields, name: string, most: number): number {
  const value = fields[name];
  const real = typeof value === 'number' && Math.abs(value) <= most;
  return real ? value : refuse(400, `“${name}” must be a position in degrees`);
}

function register(ask: Ask): KeptBoat {
  const { town, body } = ask;
  const person = signedIn(ask);
  // "znu  214" becomes "ZNU 214", so that the comparison below finds the same boat however it was
  // typed.
  const number = text(body, 'number', 20).toUpperCase().replace(/\s+/g, ' ');
  if (!number) refuse(400, 'Type the number that is painted on the boat');
  if (town.boats.some(boat => boat.number === number)) refuse(409, `${number} is registered already`);
  const given = text(body, 'captain_phone', 20);
  const captain_phone = phoneNumber(given);
  // The phone may be left empty; what is refused is one that was given and cannot be read.
  if (given && !captain_phone) refuse(400, 'The captain’s phone number is not right');
  // Several fields can still refuse while this object is built. The boat is not in the town yet,
  // so nothing half made stays behind. Its check falls due two beats from now, and captain is 0
  // until the profile is found.
  const boat: KeptBoat = {
    id: nextId(town),
    number,
    name: text(body, 'name', 60) || number,
    class: oneOf(body, 'class', CLASSES),
    hp: body.hp ? typedNumber(body, 'hp', 1, 1000) : null,
    capacity: typedNumber(body, 'capacity', 1, 60),
    lifejackets: typedNumber(body, 'lifejackets', 0, 200),
    home_jetty: jettyOf(text(body, 'home_jetty')).id,
    captain_phone,
    status: 'pending',
    code: reference('B', 4),
    owner: person.id,
    captain: 0,
    checked: Date.now() + 2 * playing(town).beat,
  };
  // Must come before the push: sailorFor looks for another boat with the same phone and owner, and
  // would otherwise find this one, whose captain is still 0.
  boat.captain = sailorFor(town, boat);
  town.boats.push(boat);
  return boat;
}

/** Who sails several boats has one profile. */
function sailorFor(town: Town, boat: KeptBoat): number {
  const person = aboard(town, boat);
  // Both must match, so somebody who sails for two owners has a profile with each of them.
  const other = town.boats.find(one => one.captain_phone === boat.captain_phone && one.owner === boat.owner);
  if (other) return other.captain;
  const sailor: Sailor = {
    id: nextId(town),
    name: person?.name ?? '',
    photo: person?.avatar ?? '',
    sample: false,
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

/** The team has looked at the boats that waited for it. */
export function checkBoats(town: Town, at = Date.now()): void {
  for (const boat of town.boats)
    if (boat.checked && boat.checked <= at) {
      // Without its moment the boat is skipped from now on, so a status that is set later is not
      // turned back to live.
      delete boat.checked;
      boat.status = 'live';
      captainOf(town, boat).licence_seen = true;
    }
}

/** A captain with the boat that is online, else the first. */
function captainOn(town: Town, sailor: Sailor, wanted?: string): Captain | undefined {
  // A sailor with no live boat of the wanted class gives undefined, which the list drops.
  const boats = town.boats.filter(
    boat => boat.captain === sailor.id && boat.status === 'live' && (!wanted || boat.class === wanted),
  );
  const boat = boats.find(one => whereIs(one)) ?? boats[0];
  return boat && captainAs(sailor, boat);
}

function captainAs(sailor: Sailor, boat: KeptBoat): Captain {
  const { id, name, photo, sample, years, languages, stars, reviews, licence_seen, bio, tags } = sailor;
  return {
    ...{ id, name, sample, years, languages, reviews, licence_seen, bio, tags },
    photo: photo || undefined,
    rating: stars,
    boat: boat.name,
    number: boat.number,
    seats: boat.capacity,
    lifejackets: boat.lifejackets,
    online: whereIs(boat) !== null,
  };
}

/** What was sent of a profile; the rest of it stays. */
function profileIn(ask: Ask): Partial<Sailor> {
  const { body } = ask;
  const change: Partial<Sailor> = {};
  // Tests whether the field was sent, not whether it is filled, so an empty text clears what was
  // there.
  if ('bio' in body) change.bio = text(body, 'bio', 500);
  // An empty string takes the years away, while "0" is kept as none yet.
  if ('years' in body) change.years = body.years === '' ? null : typedNumber(body, 'years', 0, 80);
  if ('languages' in body) change.languages = text(body, 'languages', 120);
  if ('photo' in body) change.photo = ownUpload(ask, body.photo, 'photo');
  if ('tags' in body) change.tags = texts(body, 'tags', 10).filter(key => key in CAPTAIN_TAGS);
  return change;
}
