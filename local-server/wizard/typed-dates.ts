import { add } from '../../src/shell/calendar/dates';
import { deadlineOf } from '../../src/shell/calendar/deadline';
import { isLive, typedEnd } from '../places/on-sale';
import type { Listing, Town } from '../store/town';
import type { Waiting } from '../store/waiting';
import { type AboutListing, listingWaits } from './listing-waits';

const DAY = 86_400_000;
const YEAR = 365;

/** The dates that somebody has typed for a listing: what each of them asks of its business, and when. */
function datesOf(item: Listing): AboutListing[] {
  const last = typedEnd(item);
  const festival = item.more?.seasons?.festival;
  const ends = last ? deadlineOf(last) : Number.POSITIVE_INFINITY;
  const keeps = Boolean(item.more?.attrs?.expiry);
  return [
    ends <= Date.now() && { kind: 'date over' as const, step: 3, remind: [ends] },
    ends > Date.now() &&
      keeps && {
        kind: 'use by' as const,
        step: 3,
        remind: [ends - 30 * DAY, ends - 7 * DAY],
        due: ends,
      },
    festival?.from?.length === 10 &&
      festival.pct && {
        kind: 'festival' as const,
        step: 7,
        // The next one is near, and its days may be others.
        remind: [deadlineOf(add(festival.from, YEAR - 60)), deadlineOf(add(festival.from, YEAR - 30))],
      },
  ].filter(one => one !== false && one !== undefined && one !== 0);
}

/** Whoever has typed a date hears of it before it counts, and when it has ended something. */
export const typedDatesWait = (town: Town): Waiting[] =>
  town.items.filter(isLive).flatMap(item => datesOf(item).map(date => listingWaits(town, item, date)));
