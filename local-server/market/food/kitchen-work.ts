/*
 * Lets a kitchen read its own orders and limits, and change those limits. Reading finds the
 * kitchen by itself and answers with an empty list when there is none, while changing is refused
 * without one. Both answers carry marked limits, and a change is held against the current ones
 * before anything is written.
 */
import type { FoodOrder, KitchenLimits } from '../../../src/market/food/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { ownBusiness, workplacesOf, worksFor } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, isHour, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { readsWork } from '../../business/reads-work';
import { askFirst, instead } from '../../business/taken-away/taken-away';
import type { Business } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { limitsOf } from './kitchens';
import { foodOf, isWork } from './work';

/** What a kitchen sees of its own work. */
export const kitchenRoutes: Routes = {
  'GET kitchen/orders': (
    ask,
  ): { kitchen?: { name: string; slug: string }; orders: FoodOrder[]; limits?: KitchenLimits } => {
    const business = ownKitchen(ask);
    const limits = business && limitsOf(ask.town, business);
    // Missing limits cover both cases: no business was found, or it does not cook.
    if (!limits) return { orders: [] };
    readsWork(ask, business);
    return {
      kitchen: { name: business.name, slug: business.slug },
      limits: marked(limits),
      orders: ask.town.orders
        .filter(order => order.business === business.id)
        .filter(isWork)
        .filter(({ food, made }) => !OVER.includes(food.stage) || made > Date.now() - DAY)
        .sort(
          (a, b) =>
            Number(OVER.includes(a.food.stage)) - Number(OVER.includes(b.food.stage)) || due(a) - due(b),
        )
        .map(order => foodOf(ask.town, order, 'kitchen')),
    };
  },
  'POST kitchen/limits': (ask): KitchenLimits => {
    const business = ownBusiness(ask, 'bookings');
    const before = limitsOf(ask.town, business) ?? refuse(404, 'You run no kitchen here');
    stillAs(ask.body, before);
    // Read first, because the least bulk quantity hangs on it: with 24 hours' notice it is 5, with
    // 0 hours it may be 0.
    const bulk_hours = whole(ask.body, 'bulk_hours', 0, 720);
    const limits = {
      open_time: time(ask.body.open_time),
      last_time: time(ask.body.last_time),
      day_cap: whole(ask.body, 'day_cap', 0, 10_000),
      min_order: whole(ask.body, 'min_order', 0, 1_000_000),
      bulk_qty: whole(ask.body, 'bulk_qty', bulk_hours ? 5 : 0, 10_000),
      bulk_hours,
      villages: text(ask.body, 'villages'),
      paused: flag(ask.body, 'paused'),
    };
    // Compared as text, which follows the clock for padded hours. Equal times are refused, and so
    // is closing past midnight: 18:00 to 01:00 fails.
    if (limits.last_time <= limits.open_time) refuse(400, 'The last order comes after you open');
    // A pause counts only while this is today's date, so it lapses overnight without another
    // write.
    const paused_on = limits.paused ? townDay() : undefined;
    const kitchen: Business['kitchen'] = { ...limits, paused_on };
    // Hours that nobody has changed here go on following those of its page.
    for (const name of ['open_time', 'last_time'] as const)
      if (limits[name] === before[name]) kitchen[name] = business.kitchen?.[name];
    // Asked with a copy that holds the new limits; the kept business stays as it was until the
    // next line.
    askFirst(ask, business, { businesses: instead(ask.town.businesses, { ...business, kitchen }) });
    business.kitchen = kitchen;
    // Answers from the full limits, since the kept ones may lack hours that follow the page.
    return marked(limits);
  },
};

const DAY = 86_400_000;
/**
 * Orders at these stages sort last and drop out a day after they were made, not after they ended.
 * Open ones stay however old they are.
 */
const OVER = ['delivered', 'declined'];

/**
 * Without a slot the order time counts: one made at 11:50 comes before one wanted at 12:00 that
 * day.
 */
const due = ({ made, food }: KeptOrder): number => (food?.slot ? momentOf(food.slot) : made);

/** The kitchen that a request names; else the first one of the person, and the answer says which that is. */
function ownKitchen(ask: Ask): Business | undefined {
  const person = signedIn(ask);
  const named = ask.as ? ownBusiness(ask, 'bookings') : undefined;
  // A named business without a kitchen does not end the search; the person's workplaces are tried
  // next.
  if (named && limitsOf(ask.town, named)) return named;
  return workplacesOf(ask.town, person).find(
    business => worksFor(business, person.id, 'bookings') && limitsOf(ask.town, business),
  );
}

const time = (value: unknown): string =>
  isHour(value) ? value : refuse(400, 'Give the times as hours and minutes, like 08:00');
