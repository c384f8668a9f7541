/*
 * Finds the days of the coming week on which one business has nothing on, and returns one idea for
 * each run of such days. Booked days come from the town's orders, and besidesBookings can rule out
 * more.
 */
import type { QuietDays } from '../../../src/me/types';
import { V30_DATED } from '../../../src/places/categories/sections';
import { isOff } from '../../../src/places/orders/states';
import { daysOf } from '../../../src/places/prices/price';
import { nice, runs, townDay } from '../../../src/shell/calendar/dates';
import { businessesOf } from '../../accounts/rights';
import type { Ask } from '../../asking/ask';
import { besidesBookings } from '../../business/owner/promised';
import { limitsOf } from '../../market/food/kitchens';
import type { Listing, Person } from '../../store/town';

/**
 * The offsets 1 to 7: today, offset 0, is left out.
 */
const AHEAD = Array.from({ length: 7 }, (_, days) => days + 1);

/** What somebody may do about the days of the coming week on which nobody has booked their business. A shop has no such days. */
export function quietDays({ town, as }: Ask, person: Person): QuietDays {
  // Without `as` the first of the person's businesses counts. A slug that is not among theirs
  // finds none, and the answer is empty.
  const business = businessesOf(town, person).find(({ slug }) => !as || slug === as);
  // A kitchen cooks for today and tomorrow only.
  const cooks = business && limitsOf(town, business);
  // `business!` holds because the `||` below stops before this is called when there is no
  // business.
  const hasDays = ({ business: by, cat }: Listing): boolean =>
    by === business!.id && V30_DATED.includes(cat) && !(cat === 'food' && cooks);
  if (!business || !town.items.some(hasDays)) return { ideas: [] };
  // One order can fill several days, which daysOf works out from its quantity and category. Orders
  // that are off, or have no date, fill none.
  const booked = new Set(
    town.orders
      .filter(order => order.business === business.id && !isOff(order))
      .flatMap(({ cat = '', qty, date_for }) => (date_for ? daysOf({ qty, date: date_for }, cat) : [])),
  );
  const isQuiet = (day: string): boolean => !booked.has(day) && !besidesBookings(town, business, day).length;
  // If only day 3 is booked, days 1 to 2 and 4 to 7 are two runs and give two ideas.
  const quiet = runs(AHEAD.map(days => townDay(days)).filter(isQuiet));
  return {
    ideas: quiet.map(days => ({
      idea: `Nobody has booked ${spoken(days)} yet — a small discount fills quiet days`,
    })),
  };
}

const spoken = (days: string[]): string =>
  days.length > 1 ? `${nice(days[0]!)} – ${nice(days.at(-1)!)}` : nice(days[0]!);
