import { visitDays } from '../places/visit';
import { kept } from '../server/account/kept';
import { add, townDay } from '../shell/calendar/dates';
import type { GuestTrip } from './trip/types';

/** The visit: it says when somebody is in town, where they stay, how they come and leave. */

const isOver = ({ leave }: GuestTrip): boolean => leave < townDay();

/** Somebody who signs in again keeps the visit that is still to come, with what was added to its days meanwhile. */
function withNew(own: GuestTrip | null, before: GuestTrip | null): GuestTrip | null {
  if (!own || !before || isOver(own)) return before ?? own;
  const days = { ...own.days };
  for (const [day, items] of Object.entries(before.days)) {
    const known = days[day] ?? [];
    days[day] = [...known, ...items.filter(({ key }) => !known.some(one => one.key === key))];
  }
  return { ...own, days };
}

/** None until the trip planner was opened once. */
export const guestTrip = kept<GuestTrip | null>('qz32-trip', null, withNew);

/** The visit that is under way or to come; a past one says nothing of the next. */
export function stayOf(): Readonly<GuestTrip> | undefined {
  const trip = guestTrip.get();
  return trip && !isOver(trip) ? trip : undefined;
}

/** Where they want to stay on a day of that visit, or on any; who lands late comes the day after. */
export function areaOn(day: string): string {
  const trip = stayOf();
  if (!trip) return '';
  const { from, to } = visitDays() ?? { from: trip.arrive, to: trip.leave };
  return !day || (day >= add(from, -1) && day <= add(to, 1)) ? trip.area : '';
}
