/*
 * Answers three requests from the town's records: the fleet as a list, the full page of one boat,
 * and the page of a person on board. Boats that do not sell trips are filtered out or refused
 * first, because the builders read the page that such a boat may lack. Prices are worked out for
 * today at each request, and nothing in the town is changed here.
 */
import type { Activity, BoatPage, FleetBoat, PersonPage } from '../../../src/boats/pages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Routes, refuse } from '../../asking/ask';
import { oneOn } from '../../market/booking/day-price';
import { onSale } from '../../places/on-sale';
import type { Listing, Town } from '../../store/town';
import { captainOf, isLicensed, ratingOf } from '../captains/sailors';
import { businessWith } from '../fleet/belongs';
import { badgesOf } from '../fleet/checking';
import { BOAT_ROLES } from '../fleet/choices';
import { boatOf, coverOf, fleetOf, type KeptBoat, roleOn, sellsTrips, type WithPage } from '../kept-boats';

/** The pages of the boats that sell trips, and of the people on board. */

const tripsOf = (town: Town, boat: KeptBoat): Listing[] =>
  town.items.filter(item => item.boat_id === boat.id && onSale(town, item));

function inFleet(town: Town, boat: WithPage): FleetBoat {
  const { id, name, home_jetty, page } = boat;
  const captain = captainOf(town, boat);
  // A trip without a price today adds nothing to the list: prices of 1500, none and 900 leave 1500
  // and 900, so the boat is shown from 900. With no price left the answer is null, since the
  // minimum of an empty list would be Infinity.
  const prices = tripsOf(town, boat).flatMap(trip => oneOn(town, trip, townDay()) || []);
  return {
    id,
    name,
    home_jetty,
    kind_label: page.kind,
    photos: page.photos,
    captain: { name: captain.name, photo: captain.photo, rating: ratingOf(captain) },
    from: prices.length ? Math.min(...prices) : null,
  };
}

/**
 * Several times become one text, such as "08:00, 14:00"; a trip without set times has none.
 */
function activity(town: Town, trip: Listing): Activity {
  const { id, title, minutes, shared, unit, more } = trip;
  const price = oneOn(town, trip, townDay());
  return { id, title, minutes, shared, price, unit, times: more?.times?.join(', ') };
}

function pageOf(town: Town, boat: WithPage): BoatPage {
  // The boat's name is taken as called because the captain's name is unpacked as name further
  // down.
  const { name: called, hp, capacity, crew = [] } = boat;
  const { kind, length_m, about, comfort, rules, photos, rating } = boat.page;
  const owner = businessWith(town, boat);
  const captain = captainOf(town, boat);
  const { id, name, photo, years, trips } = captain;
  return {
    name: called,
    kind_label: kind,
    hp,
    capacity,
    length_m,
    about,
    comfort,
    rules,
    photos,
    rating,
    business: owner && { name: owner.name },
    badges: badgesOf(boat).map(label => ({ label })),
    captain: { id, name, photo, years, trips, rating: ratingOf(captain) },
    crew: crew.flatMap(({ person, role }) => {
      // Crew entries hold just a person's id and a role. Where no sailor has that id, the empty
      // object leaves id undefined and the entry drops out instead of breaking the page.
      const { id, name, photo } = town.sailors.find(one => one.id === person) ?? {};
      return id ? { id, name: name!, photo, role_label: BOAT_ROLES[role]! } : [];
    }),
    activities: tripsOf(town, boat).map(trip => activity(town, trip)),
  };
}

function personOf(town: Town, id: number): PersonPage {
  // A sample sailor is answered like one who does not exist, with a 404.
  const sailor =
    town.sailors.find(one => one.id === id && !one.sample) ?? refuse(404, 'This person is not here any more');
  const { name, photo, years, trips, languages: langs, bio } = sailor;
  const boats = fleetOf(town)
    .filter(sellsTrips)
    .flatMap(boat => {
      // Boats on which this person has no role give an empty list, which flatMap removes.
      const role = roleOn(boat, id);
      return role ? { id: boat.id, name: boat.name, role: BOAT_ROLES[role]!, photo: coverOf(boat) } : [];
    });
  return {
    name,
    photo,
    years,
    trips,
    langs,
    bio,
    boats,
    licensed: isLicensed(sailor),
    rating: ratingOf(sailor),
  };
}

export const boatPageRoutes: Routes = {
  'GET boats/fleet': ({ town }) =>
    fleetOf(town)
      .filter(sellsTrips)
      .map(boat => inFleet(town, boat)),
  'GET boats/:id/page': ({ town, params }) => {
    const boat = boatOf(town, Number(params.id));
    // This check also narrows the type: pageOf takes only a boat with a page.
    return sellsTrips(boat) ? pageOf(town, boat) : refuse(404, 'This boat has no page yet');
  },
  'GET people/:id': ({ town, params }) => personOf(town, Number(params.id)),
};
