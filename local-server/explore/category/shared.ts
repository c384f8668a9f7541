import type { JoinableDeparture } from '../../../src/explore/types';
import type { Routes } from '../../asking/ask';
import { oneOn } from '../../market/booking/day-price';
import { begunDays } from '../../market/booking/rooms';
import { onSale } from '../../places/on-sale';
import type { Listing, Town } from '../../store/town';

declare module '../../store/town' {
  interface Details {
    /** Strangers share it: with so many people it goes ahead. */
    shared_from?: number;
  }
}

/** What others have booked and what can still be joined, the next one first. */
export const sharedRoutes: Routes = {
  'GET shared/open': ({ town }): JoinableDeparture[] =>
    town.items
      .filter(item => item.more?.shared_from && onSale(town, item))
      .flatMap(item => departures(town, item))
      .sort((a, b) => a.date.localeCompare(b.date)),
};

function departures(town: Town, item: Listing): JoinableDeparture[] {
  const least = item.more?.shared_from;
  if (!least) return [];
  const { id, title, area = '' } = item;
  return begunDays(town, item).map(({ day, taken, seats }) => ({
    id,
    title,
    date: day,
    taken,
    seats,
    area,
    price: oneOn(town, item, day),
    need: Math.max(0, least - taken),
  }));
}
