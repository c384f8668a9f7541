/*
 * Lets a boat's crew start a trip that its owners can follow, and tells them when it leaves or
 * falls silent. Starting one puts a record with a secret token into town.trips, and the notes link
 * to it by that token. crewTimes watches those same records and calls fallsSilent when a trip's
 * silent time has come.
 */
import type { CrewBoats, CrewTrip } from '../../../src/boats/captains/types';
import { phoneOf } from '../../accounts/proved';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { text } from '../../asking/fields';
import { type FollowedTrip, isOver, lastHeard, silentFrom } from '../../market/trips/followed-trip';
import { noteTo } from '../../me/notes/notes';
import { type Happening, waits } from '../../store/happenings';
import type { Person, Town } from '../../store/town';
import { type KeptBoat, roleOn, runs } from '../kept-boats';

/** A boat leaves with guests: its crew lets the owner follow it. */
export const crewRoutes: Routes = {
  'GET me/boats': (ask): CrewBoats => {
    const person = signedIn(ask);
    const trip = ask.town.trips.find(one => one.boat && one.person === person.id && !isOver(one));
    return {
      boats: crewedBy(ask.town, person).map(({ id, name }) => ({ id, name })),
      trip: trip && { token: trip.token, title: trip.title },
    };
  },
  'POST boats/:id/trip': (ask): CrewTrip => {
    const { town, params, body } = ask;
    const person = signedIn(ask);
    // Searches only the boats this person crews, so an unknown id and a stranger's boat get the
    // same 403.
    const boat = crewedBy(town, person).find(({ id }) => id === Number(params.id));
    if (!boat) return refuse(403, 'You are not on the crew of this boat');
    const what = text(body, 'what');
    // One phone follows one boat.
    for (const trip of town.trips) if (trip.boat && trip.person === person.id) trip.over = true;
    // An empty what leaves no dangling separator: the title is then the boat's name alone.
    const title = [boat.name, what].filter(Boolean).join(' · ');
    const silent = silentFrom({});
    const trip = { token: secret(), person: person.id, title, boat: boat.id, silent };
    town.trips.push(trip);
    tellOwners(town, trip, `${boat.name} has left`, [person.name, what].filter(Boolean).join(' · '));
    return { token: trip.token, title };
  },
};

function tellOwners(town: Town, { boat: id, token }: FollowedTrip, title: string, body: string): void {
  const boat = town.boats.find(one => one.id === id);
  // If the boat is no longer in the town, nobody is told and nothing fails.
  for (const owner of boat ? ownersOf(town, boat) : [])
    noteTo(town, { id: owner }, { grp: 'business', title, body, link: `?escort=${token}` });
}

/** Nothing has come from a boat for a while, and nobody has ended its trip. */
function fallsSilent(town: Town, trip: FollowedTrip): void {
  // Cleared so that crewTimes has nothing more to wait for on this trip and the owners are not
  // told again. The trip itself stays open.
  trip.silent = undefined;
  tellOwners(town, trip, `Nothing comes from ${trip.title}`, lastHeard(trip));
}

/**
 * Trips without a boat and trips that are over give undefined, which leaves them out of the
 * waiting.
 */
export const crewTimes: Happening = waits(
  town => town.trips,
  ({ boat, over, silent }) => (boat && !over ? silent : undefined),
  fallsSilent,
);

/** Boats that somebody sails, owns or works on. */
function crewedBy(town: Town, person: Person): KeptBoat[] {
  // The first test matters: a profile without a phone would otherwise match a person who has none
  // either.
  const profiles = town.sailors.filter(({ phone }) => phone && phone === phoneOf(person));
  return town.boats.filter(
    boat =>
      boat.status !== 'draft' &&
      (runs(person, boat) || profiles.some(({ id }) => roleOn(boat, id) !== undefined)),
  );
}

/**
 * The boat's owner is often among the owners of its business as well; the Set keeps them from
 * getting the same note twice.
 */
const ownersOf = ({ businesses }: Town, { owner, business }: KeptBoat): number[] => [
  ...new Set([owner, ...(businesses.find(({ id }) => id === business)?.owners ?? [])]),
];
