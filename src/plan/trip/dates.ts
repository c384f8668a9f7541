import { visitDays } from '../../places/visit';
import { townDay } from '../../shell/calendar/dates';
import type { GuestTrip } from './types';

/** The dates of a planned visit as they were said last, on any screen; the trip itself where they are still its own. */
export function datesSaid(trip: GuestTrip): Pick<GuestTrip, 'arrive' | 'leave'> {
  const { from, to } = visitDays() ?? {};
  // Of a visit that has begun only what is ahead is known.
  const [, begins] = [trip.arrive, townDay()].sort();
  return !from || !to || (from === begins && to === trip.leave) ? trip : { arrive: from, leave: to };
}
