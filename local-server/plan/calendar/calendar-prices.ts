import { inTab } from '../../../src/market/dates-and-guests/tabs';
import { groupBy } from '../../../src/places/feed/group-by';
import { isBed } from '../../../src/places/prices/price';
import { areMany, roomsMeant, roomsTogether } from '../../../src/places/rooms-together';
import { from, townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { text } from '../../asking/fields';
import { oneOn } from '../../market/booking/day-price';
import { dayStates } from '../../market/booking/rooms';
import { onSale } from '../../places/on-sale';
import type { Listing } from '../../store/town';

/** The calendar of the search shows a year. */
const AHEAD = 366;

const sorted = ({ id, title, cat, sub, exp, kind, unit, guests, parent_id }: Listing) => ({
  srvId: id,
  name: title,
  cat,
  sub,
  exp: exp ?? undefined,
  k6: kind ?? undefined,
  unit,
  guests: guests ?? undefined,
  parentId: parent_id ?? undefined,
});

/** "left:2" has a place for two, and no state for everybody. */
const isFree = (places: number, state = ''): boolean =>
  state !== 'closed' && state !== 'full' && !(Number(state.split(':')[1]) < places);

/** What the cheapest listing of a search tab costs that is still free on a day, where somebody sleeps for all who come. */
export const calendarPriceRoutes: Routes = {
  'GET calendar/prices': ({ town, query }) => {
    const tab = text(query, 'tab');
    const who = { people: Number(query.people) || 1, rooms: Number(query.rooms) || 1 };
    const offers = town.items
      .filter(item => item.price > 0 && onSale(town, item) && inTab(sorted(item), tab))
      // Beds are paid for by each.
      .map(item => ({
        ...sorted(item),
        item,
        states: dayStates(town, item),
        beds: isBed(item) ? who.people : 1,
      }));
    const party = { ...who, many: areMany(offers, who.people) };
    const costOn = (day: string): [day: string, least: number][] => {
      const free = offers
        .filter(({ beds, states }) => isFree(beds, states[day]))
        .map(one => ({ ...one, cost: oneOn(town, one.item, day) * one.beds }));
      const houses = groupBy(free, ({ item }) => item.business);
      const sets = free.map(one =>
        roomsTogether(
          one,
          () => houses.get(one.item.business)!,
          party,
          ({ cost }) => cost,
        ),
      );
      const most = roomsMeant(
        who.rooms,
        sets.map(({ length }) => length),
      );
      const sums = sets
        .filter(({ length }) => length > 0 && length <= most)
        .map(rooms => rooms.reduce((sum, { cost }) => sum + cost, 0));
      return sums.length ? [[day, Math.min(...sums)]] : [];
    };
    return { days: Object.fromEntries(from(townDay(), AHEAD).flatMap(costOn)) };
  },
};
