import { ownList } from '../../market/trips/other-trips';
import { visitParty } from '../../places/visit';
import { emptied } from '../../server/account/account';
import type { BookedTrip, GroupTrip, TripKind } from './types';

const begun = () => ({
  party: visitParty() || 2,
  kind: 'friends' as TripKind,
  priv: [] as string[],
  grp: '',
  needs: '',
  phone: '',
});

/** The open group trips, the one whose sheet was opened last, and what the forms to join one hold. */
export const TRIPS = {
  /** None until they were read, and again when somebody has joined. */
  list: undefined as GroupTrip[] | undefined,
  trip: undefined as GroupTrip | undefined,
  join: begun(),
  /** The form of a shared trip. */
  shared: { people: 0, phone: '' },
};

/** Trips on which somebody has a place. */
export const BOOKED = ownList<BookedTrip[]>('me/trips');

export const forgetTrips = (): void => {
  TRIPS.list = undefined;
};

/** Begins the form anew, with the group of an invitation. */
export const beginJoining = (grp: string, phone: string): void => {
  TRIPS.join = { ...begun(), grp, phone };
};

/** Empties the forms to join a trip; gives the way back. */
export function forgetJoining(): () => void {
  forgetTrips();
  return emptied(TRIPS, { trip: undefined, join: begun(), shared: { people: 0, phone: '' } });
}
