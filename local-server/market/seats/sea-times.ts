/*
 * Answers four questions about a trip and stores nothing. Three of the routes go through asked(),
 * which needs a day in the query; the one for the best hours looks through a week of days by
 * itself. Free places come from the booking module and the height of the sea from canLeave, so the
 * handlers mostly put those answers into shape.
 */
import { seatRows } from '../../../src/market/seats/seat-labels';
import type { BestHours, SeatMap, SharedSeats, TideTimes } from '../../../src/market/seats/types';
import { from, townDay } from '../../../src/shell/calendar/dates';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { day, text } from '../../asking/fields';
import { liveItem } from '../../places/places';
import type { Listing, Town } from '../../store/town';
import { weatherOn, windy } from '../../town/conditions/forecast';
import { companyOn, noPlace, takenSeats, whyNot } from '../booking/rooms';
import { canLeave } from './seats-and-tides';

/** When a boat trip can leave, who sits where, and which of the coming days are the best for it. */
export const seaTimeRoutes: Routes = {
  'GET items/:id/times': (ask): TideTimes => {
    const { item, date } = asked(ask);
    const { times = [], tide_from } = item.more ?? {};
    return {
      tide_need: tide_from !== undefined,
      times: times.map(time => ({ time, ok: canLeave(item, date, time) })),
    };
  },
  'GET items/:id/seats': (ask): Partial<SeatMap> => {
    const { item, date } = asked(ask);
    const { times = [], seats: map } = item.more ?? {};
    // A trip with a single departure needs no time in the query. With several, none is picked for
    // the caller, and the check below answers with an empty object.
    const time = text(ask.query, 'time') || (times.length === 1 ? times[0]! : '');
    // Each departure has seats of its own.
    if (!map || (times.length > 0 && !times.includes(time))) return {};
    const wish = { qty: 1, day: date, time: time || undefined };
    // Whoever has picked none sits somewhere, too.
    const isFull = noPlace(ask.town, item, wish, Date.now()) !== '';
    // `isFull` asks for one more person. With 3 places on a plan of 4 seats, 3 bookings make all 4
    // seats count as taken, even if nobody has named one.
    return { map, taken: isFull ? seatRows(map).flat() : takenSeats(ask.town, item, wish, Date.now()) };
  },
  'GET items/:id/shared': (ask): SharedSeats => {
    const { item, date } = asked(ask);
    const min = item.more?.shared_from;
    return { shared: min !== undefined, min, ...companyOn(ask.town, item, date) };
  },
  'GET items/:id/best-hour': ({ town, params }): BestHours => {
    const item = liveItem(town, params.id);
    return { boat: Boolean(item.boat_id), best: item.boat_id ? bestHours(town, item) : [] };
  },
};

function asked({ town, params, query }: Ask): { item: Listing; date: string } {
  return { item: liveItem(town, params.id), date: day(query, 'date') || refuse(400, 'Pick a date first') };
}

const WEEK = 7;
/**
 * The days are sorted twice: by wind to choose, then by date to show. Winds of 4, 2, 9 and 3 on
 * four days running keep the first, second and fourth day, in that order.
 */
const BEST = 3;

/** The calmest days of the coming week that have a place left, each at the first time that the tide allows. */
function bestHours(town: Town, item: Listing): BestHours['best'] {
  const at = Date.now();
  // An empty reason from whyNot means that one person could still book this time.
  const free = (date: string, time: string): boolean => !whyNot(town, item, { qty: 1, day: date, time }, at);
  return from(townDay(), WEEK)
    .filter(date => !windy(town, date))
    .flatMap(date => {
      // The first free time in the listing's own order wins. A day without one adds nothing, and a
      // trip that lists no times has no best hours.
      const time = item.more?.times?.find(one => free(date, one));
      return time ? [{ date, time, why: whyThen(item, time), wind: weatherOn(town, date).wind }] : [];
    })
    .sort((one, other) => one.wind - other.wind)
    .slice(0, BEST)
    .sort((one, other) => one.date.localeCompare(other.date))
    .map(({ wind: _, ...best }) => best);
}

function whyThen({ more }: Listing, time: string): string {
  if (more?.tide_from !== undefined) return 'Light wind · The tide is high enough';
  // Times are compared as text, which works for hours of two digits: 16:00 and 17:59 get the
  // sunset, 18:00 the calm sea.
  return time >= '16:00' && time < '18:00' ? 'Light wind · Sunset on the water' : 'Light wind · Calm sea';
}
