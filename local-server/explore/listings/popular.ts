import type { PopularListing } from '../../../src/explore/types';
import { lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { hasBrought } from '../../market/orders/brought';
import type { KeptOrder } from '../../market/orders/kept-order';
import { numberOf, paidBy } from '../../market/paying/kept-payments';
import { lately } from '../../store/lately';
import type { Town } from '../../store/town';

const MONTH = 30;
const MOST = 40;

export const popularRoutes: Routes = {
  'GET popular': ({ town }): PopularListing[] => lately(town, 'popular', () => popular(town)),
};

/** Who has had it, by the phone that pays: several accounts of one person count once. */
const guestOf = (town: Town, { code, person, phone, guest }: KeptOrder): string =>
  numberOf(paidBy(town, code)) || (person ? `person ${person}` : phone || guest || code);

/** What most people have had in the last month: people are counted, and not their bookings. */
function popular(town: Town): PopularListing[] {
  const since = townDay(-MONTH);
  const guests = new Map<number | undefined, Set<string>>();
  for (const order of town.orders) {
    const day = lastDay(order) || townDay(0, order.ended_at ?? order.made);
    if (day < since || !hasBrought(town, order)) continue;
    const known = guests.get(order.item.id) ?? new Set();
    guests.set(order.item.id, known.add(guestOf(town, order)));
  }
  return town.items
    .map(({ id, cat }) => ({ id, cat, n: guests.get(id)?.size ?? 0 }))
    .filter(({ n }) => n > 0)
    .sort((a, b) => b.n - a.n)
    .slice(0, MOST);
}
