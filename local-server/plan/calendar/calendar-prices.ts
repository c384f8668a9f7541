/*
 * Works out the lowest price of each day for one tab of the search. Listings on sale are first
 * turned into costs per free day. Anything but a stay competes by itself at once, while stays are
 * collected and then combined day by day with others of the same business, until the whole party
 * has a bed. Both ways report to tell, which keeps the least.
 */
import { inTab } from '../../../src/market/dates-and-guests/tabs';
import { groupBy } from '../../../src/places/feed/group-by';
import { isBed } from '../../../src/places/prices/price';
import { areMany, roomsMeant, roomsTogether } from '../../../src/places/rooms-together';
import type { Routes } from '../../asking/ask';
import { text } from '../../asking/fields';
import { inTurn } from '../../asking/in-turn';
import { oneOnEach } from '../../market/booking/day-price';
import { dayStates, yearAhead } from '../../market/booking/rooms';
import { onSale } from '../../places/on-sale';
import type { Listing } from '../../store/town';

/** The calendar of the search shows a year. */
const AHEAD = 366;

/**
 * Gives a listing the field names that the shared helpers of the app read, with null turned into
 * undefined.
 */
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

type House = ReturnType<typeof sorted> & {
  business: number;
  /** What it costs on each day on which it is free. */
  free: Map<string, number>;
};

/** "left:2" has a place for two, and no state for everybody. */
const isFree = (places: number, state = ''): boolean =>
  state !== 'closed' && state !== 'full' && !(Number(state.split(':')[1]) < places);

/** What the cheapest listing of a search tab costs that is still free on a day, where somebody sleeps for all who come. */
export const calendarPriceRoutes: Routes = {
  'GET calendar/prices': async ({ town, query }) => {
    const tab = text(query, 'tab');
    // A missing, zero or unreadable number counts as one.
    const who = { people: Number(query.people) || 1, rooms: Number(query.rooms) || 1 };
    const year = yearAhead();
    const days = year.slice(0, AHEAD);
    const least = new Map<string, number>();
    const tell = (day: string, cost: number): void =>
      void least.set(day, Math.min(cost, least.get(day) ?? Number.POSITIVE_INFINITY));
    const houses: House[] = [];
    const offers = town.items.filter(
      item => item.price > 0 && onSale(town, item) && inTab(sorted(item), tab),
    );
    for await (const item of inTurn(offers)) {
      const costs = oneOnEach(town, item);
      const states = dayStates(town, item, year);
      // Beds are paid for by each.
      const beds = isBed(item) ? who.people : 1;
      // For two in beds, "left:1" is not free since 1 < 2. A state without a number gives NaN,
      // which is less than nothing, so it passes unless it is "closed" or "full".
      const free = days.filter(day => isFree(beds, states[day]));
      if (item.cat === 'stay')
        houses.push({
          ...sorted(item),
          business: item.business,
          free: new Map(free.map(day => [day, costs(day) * beds])),
        });
      else for (const day of free) tell(day, costs(day) * beds);
    }
    // This looks at all houses of the tab and not at those free on one day, so it holds for the
    // whole year.
    const party = { ...who, many: areMany(houses, who.people) };
    for await (const day of inTurn(houses.length ? days : [])) {
      const free = houses.filter(house => house.free.has(day));
      const costOf = (house: House): number => house.free.get(day)!;
      const together = groupBy(free, ({ business }) => business);
      // Each free house starts one set, filled up from its own business. An empty set is skipped
      // below.
      const sets = free.map(one => roomsTogether(one, () => together.get(one.business)!, party, costOf));
      // The limit on rooms depends on the sizes of the sets found: a party that fits into no
      // single house may still get a price when it asked for one room.
      const most = roomsMeant(
        who.rooms,
        sets.map(({ length }) => length),
      );
      for (const rooms of sets)
        if (rooms.length && rooms.length <= most)
          tell(
            day,
            rooms.reduce((sum, one) => sum + costOf(one), 0),
          );
    }
    // Days are written year first, so sorting them as text puts them in order of time. A day on
    // which nothing is free is missing from the answer.
    return { days: Object.fromEntries([...least].sort()) };
  },
};
