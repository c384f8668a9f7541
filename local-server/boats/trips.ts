import type { ServerItem } from '../../src/places/types';
import { BOAT_PAGES } from '../sample/boats/sample-boat-pages';
import type { Listing, Town } from '../store/town';
import { captainOf } from './captains/sailors';

/** What a listing tells of the boat that makes its trip. */
export function boatOfTrip(
  town: Town,
  { boat_id }: Listing,
): Pick<ServerItem, 'boat' | 'boat_name' | 'boat_kind' | 'captain_id'> {
  const boat = town.boats.find(({ id }) => id === boat_id);
  if (!boat?.page) return {};
  const { id, name, capacity: seats, page } = boat;
  const { id: captain_id, name: called, photo, stars } = captainOf(town, boat);
  const captain = { id: captain_id, name: called, photo, rating: stars ? { stars } : undefined };
  return {
    boat: {
      ...{ id, name, seats, captain },
      kind: page.kind,
      photo: page.photos[0],
      kids_jackets: BOAT_PAGES[id]?.kids_jackets ?? 0,
    },
    boat_name: name,
    boat_kind: page.kind,
    captain_id,
  };
}
