import { closedOn } from '../../../src/places/catalogue/opening';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import { houseOf, letWith } from './same-thing';

declare module '../../store/town' {
  interface Details {
    /** Weekdays on which it rests, 0 for Sunday. */
    rests?: number[];
    /** Days on which its owner has closed it. */
    closed_days?: string[];
  }
}

/** Tells of a day whether a listing is closed then, whoever asks for it. */
export function restsOn(town: Town, item: Listing): (day: string) => boolean {
  const house = houseOf(town, item);
  const all = [item, house, ...letWith(town, house)].flatMap(({ more }) =>
    more?.rests || more?.closed_days ? more : [],
  );
  const closed = withId(town.businesses, item.business)?.closed;
  return day =>
    // An event has its own day.
    (item.more?.attrs?.day || day) !== day ||
    all.some(
      ({ rests, closed_days }) => rests?.includes(new Date(day).getUTCDay()) || closed_days?.includes(day),
    ) ||
    closedOn(closed, day);
}
