/*
 * Turns the boats and people kept in the town into what their business reads about them. Each boat
 * is put together from its own record, its page, its papers, the sailors aboard and the listings
 * that name it, and then gets a mark over the fields that its people write. What the owner has
 * written and what still stands from the last check are told apart, so that both can be shown
 * while they differ.
 */
import { BOAT } from '../../../src/boats/fleet/fields';
import type { CrewPerson, FleetNow, FleetPerson, OwnActivity, OwnBoat } from '../../../src/boats/fleet/types';
import { ownBusiness } from '../../accounts/rights';
import type { Ask } from '../../asking/ask';
import { marked } from '../../asking/mark';
import { asksAgain, asWritten } from '../../server/checked-anew';
import type { Business, Listing, Town } from '../../store/town';
import { isLicensed, ratingOf, type Sailor } from '../captains/sailors';
import { type BoatStory, type KeptBoat, roleOn } from '../kept-boats';
import { boatsOf, keeps, peopleOf } from './belongs';
import { badgesOf, boatStanding, papersOut, personStanding } from './checking';
import { BOAT_ROLES } from './choices';

/** Boats and people as their business sees them. */

export function fleetNow(ask: Ask): FleetNow {
  const { town } = ask;
  const business = ownBusiness(ask);
  return {
    boats: boatsOf(town, business).map(boat => {
      // The mark is made over the list from `written`, the same list that saving a boat compares
      // by, so a new field of the form has to be in it to take part in that comparison.
      const out = boatOut(town, boat, business);
      return marked(out, written(out));
    }),
    people: peopleOf(town, business).map(sailor => personOut(sailor, business)),
  };
}

/** What its people write about a boat; papers, crew and activities are kept one by one. */
export const written = (boat: OwnBoat) =>
  [...Object.keys(BOAT), 'rules', 'photos'].map(name => boat[name as keyof OwnBoat]);

/** What a new boat tells of itself. */
export const STORY: BoatStory = {
  kind: '',
  photos: [],
  badges: [],
  length_m: null,
  about: '',
  comfort: [],
  rules: {},
  kids_jackets: 0,
};

export function boatOut(town: Town, boat: KeptBoat, business: Business): OwnBoat {
  const {
    id,
    name,
    number,
    hp,
    capacity,
    lifejackets,
    home_jetty,
    no_rides,
    status,
    captain,
    crew = [],
  } = boat;
  // A boat registered only for rides may have no page and then reads like an empty one. `live`
  // below looks at boat.page itself, so STORY does not make such a boat live.
  const { kind, length_m, about, comfort, rules, photos, kids_jackets } = boat.page ?? STORY;
  const aboard = [captain, ...crew.map(({ person }) => person)].flatMap(
    one => town.sailors.find(sailor => sailor.id === one) ?? [],
  );
  // The owner reads back the numbers last written, while `checked` holds those that stand until
  // the team has looked: 60 written over 8 gives capacity 60 and checked.capacity 8.
  const written = asWritten(boat);
  const main = aboard.find(sailor => sailor.id === captain);
  return {
    id,
    name,
    number,
    capacity: written.capacity,
    lifejackets: written.lifejackets,
    checked: asksAgain(boat) ? { capacity, lifejackets } : undefined,
    home_jetty,
    kids_jackets,
    length_m,
    about,
    comfort,
    rules,
    photos,
    kind,
    kind_label: kind,
    hp: hp ?? 0,
    taxi_on: !no_rides,
    active: status !== 'resting',
    live: status === 'live' && boat.page !== undefined,
    sent: status === 'pending',
    ...boatStanding(boat),
    docs: papersOut(boat.papers),
    crew: aboard.map(sailor => crewOut(boat, sailor, business)),
    captain: main ? { name: main.name, rating: ratingOf(main) } : null,
    activities: town.items.filter(({ boat_id }) => boat_id === id).map(activityOut),
    badges: badgesOf(boat),
  };
}

const activityOut = ({
  id,
  title,
  price,
  unit,
  minutes,
  shared,
  min_charge,
  status,
}: Listing): OwnActivity => ({
  id,
  name: title,
  price,
  unit: unit ?? '',
  minutes,
  status,
  shared: shared === true,
  min_charge: min_charge ?? 0,
});

function crewOut(boat: KeptBoat, sailor: Sailor, business: Business): CrewPerson {
  // There is a role to find because crewOut is called only for sailors taken from this boat's
  // captain and crew.
  const role = roleOn(boat, sailor.id)!;
  // The standing is worked out again and spread after personOut, so that what it says of a captain
  // replaces the general one.
  return {
    ...personOut(sailor, business),
    ...personStanding(sailor, role === 'captain'),
    role,
    role_label: BOAT_ROLES[role]!,
    main: boat.captain === sailor.id,
  };
}

function personOut(sailor: Sailor, business: Business): FleetPerson {
  const { id, name, photo } = sailor;
  const own = keeps(business, sailor);
  // Of somebody whom another business keeps, papers, licence and identity fields come out empty;
  // name, photo, standing and rating are still told.
  const { papers, licence, id_type, id_last4 = '' } = own ? sailor : {};
  return {
    id,
    name,
    photo: photo || undefined,
    id_type,
    id_last4,
    ...personStanding(sailor),
    licensed: isLicensed(sailor),
    rating: ratingOf(sailor),
    docs: papersOut(papers),
    licence_no: licence?.number ?? '',
    licence_expires: licence?.expires ?? '',
    elsewhere: !own || undefined,
  };
}
