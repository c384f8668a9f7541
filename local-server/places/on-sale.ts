import { townDay } from '../../src/shell/calendar/dates';
import { boatWaits } from '../boats/trips';
import { lacksConduct } from '../business/papers/conduct';
import { lately } from '../store/lately';
import { withId } from '../store/lists';
import type { Listing, Town } from '../store/town';

/** The numbers of what is on sale, and when each of the others came or left. */
interface OnSale {
  ids: ReadonlySet<number>;
  moved: ReadonlyMap<number, number>;
  /** Of what was before, nobody knows: this begins anew with the server. */
  from: number;
}

const known = new WeakMap<Town, OnSale>();

/** Whatever took a listing off sale or brought it back, its number is noted when somebody next asks. */
export const onSaleNow = (town: Town): OnSale =>
  lately(town, 'on sale', () => {
    const at = Date.now();
    const ids = new Set(live(town).map(({ id }) => id));
    const before = known.get(town) ?? { ids, moved: [], from: at };
    const moved = new Map(before.moved);
    for (const id of ids) if (!before.ids.has(id)) moved.set(id, at);
    for (const id of before.ids) if (!ids.has(id)) moved.set(id, at);
    const now = { ids, moved, from: before.from };
    known.set(town, now);
    return now;
  });

export const isLive = ({ status }: { status: string }): boolean => status === 'live';

/** The last day that its business has typed for it, YYYY-MM-DD: until then it keeps, or it is the day of an event. */
export const typedEnd = ({ more }: Listing): string => String(more?.attrs?.expiry || more?.attrs?.day || '');

const isOver = (item: Listing): boolean => {
  const last = typedEnd(item);
  return last !== '' && last < townDay();
};

/** Guests may see and buy it: a live listing of a live business whose date is not over, a trip only while its boat sails, and no babysitter unchecked. */
export const onSale = (town: Town, item: Listing): boolean =>
  isLive(item) &&
  !isOver(item) &&
  !boatWaits(town, item) &&
  !lacksConduct(town, item) &&
  withId(town.businesses, item.business)?.status === 'live';

/** Only its own people have taken it off sale, or let its boat rest: those who have reserved it can still have it. */
export function isTheirs(town: Town, { status, more, boat_id, business }: Listing): boolean {
  const boat = boat_id ? withId(town.boats, boat_id)?.status : 'live';
  return (
    (status === 'live' || status === 'hidden') &&
    more?.approved !== false &&
    (boat === 'live' || boat === 'resting') &&
    withId(town.businesses, business)?.status === 'live'
  );
}

export const live = (town: Town): Listing[] => town.items.filter(item => onSale(town, item));
