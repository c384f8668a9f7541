import type { Activity, BoatPage, FleetBoat, PersonPage, Rating, Sailor } from '../../../src/boats/types';
import { type Routes, refuse } from '../../asking/ask';
import { onSale } from '../../places/places';
import { BOAT_PAGES, CREW } from '../../sample/boats/sample-boat-pages';
import type { Listing, Town } from '../../store/town';
import { captainOf, type Sailor as KeptSailor } from '../captains/sailors';
import { type BoatStory, boatOf, fleetOf, type KeptBoat } from '../fleet';

/** The pages of the boats that sell trips, and of the people on board. */

/** What the page of a boat tells beyond its record. */
export interface BoatMore {
  length_m: number;
  /** The slug of the business that owns it. */
  business: string;
  rating: Rating;
  /** More pictures and clips. */
  photos: string[];
  about: string;
  comfort: string[];
  rules: Record<string, string>;
  /** Life-jackets for children. */
  kids_jackets: number;
}

/** Somebody who works on boats without being their captain. */
export interface CrewMember extends Sailor {
  role_label: string;
  /** The boats' ids. */
  boats: number[];
  years: number;
  trips: number;
  langs: string;
  bio: string;
}

type WithPage = KeptBoat & { page: BoatStory };

/** Boats with a page are those that sell trips. */
const sellsTrips = (boat: KeptBoat): boat is WithPage => boat.status === 'live' && boat.page !== undefined;

const tripsOf = (town: Town, boat: KeptBoat): Listing[] =>
  town.items.filter(item => item.boat_id === boat.id && onSale(town, item));

const ratingOf = ({ stars, reviews }: KeptSailor): Rating | undefined =>
  stars ? { stars, reviews } : undefined;

const photosOf = ({ id, page }: WithPage): string[] => [...page.photos, ...(BOAT_PAGES[id]?.photos ?? [])];

function inFleet(town: Town, boat: WithPage): FleetBoat {
  const { id, name, home_jetty, page } = boat;
  const captain = captainOf(town, boat);
  const prices = tripsOf(town, boat).flatMap(({ price }) => price || []);
  return {
    ...{ id, name, home_jetty },
    kind_label: page.kind,
    photos: photosOf(boat),
    captain: { name: captain.name, photo: captain.photo, rating: ratingOf(captain) },
    from: prices.length ? Math.min(...prices) : null,
  };
}

const activity = ({ id, title, minutes, shared, price, unit, more }: Listing): Activity => ({
  ...{ id, title, minutes, shared, price, unit },
  times: more?.times?.join(', '),
});

function pageOf(town: Town, boat: WithPage): BoatPage {
  const { business, kids_jackets: _, photos: __, ...more } = BOAT_PAGES[boat.id] ?? {};
  const owner = town.businesses.find(({ slug }) => slug === business);
  const captain = captainOf(town, boat);
  const { id, name, photo, years, trips } = captain;
  return {
    ...{ comfort: [], rules: {}, ...more },
    name: boat.name,
    kind_label: boat.page.kind,
    hp: boat.hp,
    capacity: boat.capacity,
    business: owner && { name: owner.name },
    badges: boat.page.badges.map(label => ({ label })),
    captain: { id, name, photo, years, trips, rating: ratingOf(captain) },
    crew: CREW.filter(({ boats }) => boats.includes(boat.id)).map(({ id, name, photo, role_label }) => ({
      id,
      name,
      photo,
      role_label,
    })),
    activities: tripsOf(town, boat).map(activity),
    photos: photosOf(boat),
  };
}

const onPerson = (role: string) => (boat: WithPage) => ({
  ...{ id: boat.id, name: boat.name, role },
  photo: boat.page.photos[0],
});

function personOf(town: Town, id: number): PersonPage {
  const boats = fleetOf(town).filter(sellsTrips);
  const sailor = town.sailors.find(one => one.id === id && !one.sample);
  if (sailor) {
    const { name, photo, years, trips, languages: langs, licence_seen: licensed, bio } = sailor;
    const own = boats.filter(({ captain }) => captain === id).map(onPerson('Captain'));
    return { ...{ name, photo, years, trips, langs, licensed, bio }, rating: ratingOf(sailor), boats: own };
  }
  const member = CREW.find(one => one.id === id) ?? refuse(404, 'This person is not here any more');
  const { id: _, role_label, boats: on, ...page } = member;
  return { ...page, boats: boats.filter(boat => on.includes(boat.id)).map(onPerson(role_label)) };
}

export const boatPageRoutes: Routes = {
  'GET boats/fleet': ({ town }) =>
    fleetOf(town)
      .filter(sellsTrips)
      .map(boat => inFleet(town, boat)),
  'GET boats/:id/page': ({ town, params }) => {
    const boat = boatOf(town, Number(params.id));
    return sellsTrips(boat) ? pageOf(town, boat) : refuse(404, 'This boat has no page yet');
  },
  'GET people/:id': ({ town, params }) => personOf(town, Number(params.id)),
};
