import { inTab } from '../../../src/market/search/tabs';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { text } from '../../asking/fields';
import { oneOn } from '../../market/booking/day-price';
import { dayStates } from '../../market/booking/rooms';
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

/** What the cheapest listing of a search tab costs that is still free on a day. */
export const calendarPriceRoutes: Routes = {
  'GET calendar/prices': ({ town, query }) => {
    const tab = text(query, 'tab', 20);
    const offers = town.items
      .filter(item => item.price > 0 && onSale(town, item) && inTab(sorted(item), tab))
      .map(item => ({ item, states: dayStates(town, item) }));
    const days = Array.from({ length: AHEAD }, (_, ahead) => add(townDay(), ahead));
    return {
      days: Object.fromEntries(
        days.flatMap(day => {
          const free = offers.filter(({ states }) => isFree(states[day]));
          return free.length ? [[day, Math.min(...free.map(({ item }) => oneOn(town, item, day)))]] : [];
        }),
      ),
    };
  },
};
