import { qzExp } from '../../src/places/categories/sea-trips';
import type { ServerItem } from '../../src/places/types';
import { withId } from '../store/lists';
import type { Listing, Town } from '../store/town';
import { captainOf } from './captains/sailors';
import { coverOf, sellsTrips } from './kept-boats';

/** The kind of sea trip that a listing is; empty for none. */
export const seaKindOf = ({ id: srvId, title: name, cat, sub, exp }: Listing): string =>
  qzExp({ srvId, name, cat, sub, exp: exp === null ? '' : exp });

/** What a listing tells of the boat that makes its trip. */
export function boatOfTrip(
  town: Town,
  { boat_id }: Listing,
): Pick<ServerItem, 'boat' | 'boat_name' | 'boat_kind' | 'captain_id'> {
  const boat = town.boats.find(({ id }) => id === boat_id);
  if (!boat || !sellsTrips(boat)) return {};
  const { id, name, capacity: seats, page } = boat;
  const { id: captain_id, name: called, photo, stars } = captainOf(town, boat);
  const captain = { id: captain_id, name: called, photo, rating: stars ? { stars } : undefined };
  return {
    boat: {
      id,
      name,
      seats,
      captain,
      kind: page.kind,
      photo: coverOf(boat),
      kids_jackets: page.kids_jackets,
    },
    boat_name: name,
    boat_kind: page.kind,
    captain_id,
  };
}

/** A trip whose boat is not live yet goes live with it. */
export const boatWaits = ({ boats }: Town, { boat_id }: Listing): boolean => {
  const boat = boat_id && withId(boats, boat_id);
  return !!boat && boat.status !== 'live';
};
