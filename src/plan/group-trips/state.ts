import type { GroupTrip, TripKind } from './types';

/** The open group trips, the one whose sheet was opened last, and what its join form holds. */
export const TRIPS = {
  /** None until they were read, and again when somebody has joined. */
  list: undefined as GroupTrip[] | undefined,
  trip: undefined as GroupTrip | undefined,
  join: { party: 2, kind: 'friends' as TripKind, priv: [] as string[], grp: '', needs: '', phone: '' },
};

export const forgetTrips = (): void => {
  TRIPS.list = undefined;
};
