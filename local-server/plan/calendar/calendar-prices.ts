import { inTab } from '../../../src/market/dates-and-guests/tabs';
import { isBed } from '../../../src/places/prices/price';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { text } from '../../asking/fields';
import { oneOn } from '../../market/booking/day-price';
import { dayStates } from '../../market/booking/rooms';
import { roomIn } from '../../market/booking/same-thing';
import { onSale } from '../../places/on-sale';
import type { Listing } from '../../store/town';

/** The calendar of the search shows a year. */
const AHEAD = 366;

const sorted = ({ id, title, cat, sub, exp, kind }: Listing) => ({
  srvId: id,
  name: title,
  cat,
  sub,
  exp: exp ?? undefined,
  k6: kind ?? undefined,
});

const isFree = (state = ''): boolean => state !== 'closed' && state !== 'full';

/** Beds are paid for by each, and so many rooms together. */
const times = (item: Listing, people: number, rooms: number): number => (isBed(item) ? people : rooms);

/** What the cheapest listing of a search tab costs that is still free on a day, where somebody sleeps for all who come. */
export const calendarPriceRoutes: Routes = {
  'GET calendar/prices': ({ town, query }) => {
    const tab = text(query, 'tab');
    const [people, rooms] = [Number(query.people) || 1, Number(query.rooms) || 1];
    const offers = town.items
      .filter(item => item.price > 0 && onSale(town, item) && inTab(sorted(item), tab))
      .filter(item => Math.ceil(people / rooms) <= roomIn(town, item))
      .map(item => ({ item, states: dayStates(town, item) }));
    const days = Array.from({ length: AHEAD }, (_, ahead) => add(townDay(), ahead));
    return {
      days: Object.fromEntries(
        days.flatMap(day => {
          const free = offers.filter(({ states }) => isFree(states[day]));
          const costs = free.map(({ item }) => oneOn(town, item, day) * times(item, people, rooms));
          return costs.length ? [[day, Math.min(...costs)]] : [];
        }),
      ),
    };
  },
};
