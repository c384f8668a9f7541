/*
 * Answers an owner who asks how the business is doing or what a day holds, and a signed-in person
 * who asks about their own day. The weekly answer draws on two sources: the town's orders give the
 * waiting count, the busy days and the top list, while the ledger gives bookings and earnings
 * through soldIn. Busy days and the top list look at purchases made since midnight 120 days ago,
 * and reviews go back 30 days.
 */
import type { BusinessWeek, DaySheet, WeekSum } from '../../../src/business/owner/types';
import { toAnswer } from '../../../src/business/studio/booking-days';
import { isBought } from '../../../src/places/orders/states';
import { add, momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { ownBusiness, reaches } from '../../accounts/rights';
import { promosIn } from '../../adverts/kept';
import { type Routes, signedIn } from '../../asking/ask';
import { day } from '../../asking/fields';
import { boatsOf } from '../../boats/fleet/belongs';
import { ratingOf, reviewsOf } from '../../discover/comments/said';
import { offersOf } from '../../market/offers/deals';
import type { KeptOrder } from '../../market/orders/kept-order';
import { worthOf } from '../../market/orders/money-back';
import type { Business, Town } from '../../store/town';
import { type Entry, earned } from '../ledger/entries';
import { accountsRead, ledgerOf } from '../ledger/ledger';
import { isVetted } from '../papers/papers';
import { promisedOn, promisedTo } from './promised';
import { waitsToday } from './to-do';

/** How the week went, and what a day brings. */

const MONTHS = 120;

export const weekRoutes: Routes = {
  'GET provider/week': (ask): BusinessWeek => {
    const { town } = ask;
    const business = ownBusiness(ask);
    const orders = town.orders.filter(order => order.business === business.id);
    const bought = orders.filter(isBought);
    // Going back by today's weekday number lands on day 0 of the week: from a day numbered 3 that
    // is three days back, from day 0 it is today.
    const monday = add(townDay(), -weekdayOf(townDay()));
    const lately = bought.filter(({ made }) => made >= momentOf(`${townDay(-MONTHS)} 00:00`));
    // Compared as text with the first ten characters of created_at, so both must be written year
    // first. A review from that very day still counts.
    const month = townDay(-30);
    const money = ledgerOf(town, business);
    const said = reviewsOf(town, `vendor:${business.slug}`).filter(
      ({ stars, created_at }) => stars && created_at.slice(0, 10) >= month,
    );
    // Balance and held money are left out altogether, not sent as zero, for someone without the
    // 'own' right here.
    return {
      checked: isVetted(business) || business.checked_on !== undefined,
      tier: { tier: own(offersOf(town).tiers, business.slug) ?? 'free', until: business.plan_until ?? '' },
      week: weekFrom(town, business, monday),
      last_week: weekFrom(town, business, add(monday, -7)),
      waiting: orders.filter(toAnswer).length,
      ...(reaches(ask, business, 'own') && {
        ledger: { balance: money.balance },
        held: money.held,
      }),
      reviews_30d: { n: said.length, avg: ratingOf(said).stars ?? undefined },
      promo_clicks: promosIn(town)
        .filter(({ booked }) => booked?.business === business.id)
        .reduce((sum, { clicks }) => sum + clicks, 0),
      busy_days: Array.from(
        { length: 7 },
        (_, at) => lately.filter(order => weekdayOf(busyOn(order)) === at).length,
      ),
      top: mostBooked(lately),
    };
  },
  'GET provider/today': (ask): DaySheet => {
    const date = day(ask.query, 'date') || townDay();
    const business = ownBusiness(ask, 'bookings');
    // Within this handler the name hides the imported helper own.
    const own = { businesses: [business], boats: boatsOf(ask.town, business), person: signedIn(ask) };
    return { date, list: promisedOn(ask.town, own, date) };
  },
  'GET me/today': (ask): DaySheet => {
    const date = day(ask.query, 'date') || townDay();
    return { date, list: promisedTo(ask.town, signedIn(ask), date), waits: waitsToday(ask) };
  },
};

/** What has no day of its own keeps a business busy when it is bought. */
const busyOn = ({ date_for, made }: KeptOrder): string => date_for || townDay(0, made);

/**
 * Other kinds of entry still add to the earnings in soldIn, but are not counted as bookings.
 */
const SOLD: Entry['what'][] = ['booking', 'sail', 'trip'];

/**
 * Seven days from midnight to midnight. An entry at the closing midnight belongs to the next week,
 * so neighbouring weeks neither overlap nor leave a gap.
 */
const weekFrom = (town: Town, business: Business, monday: string): WeekSum =>
  soldIn(town, business, momentOf(`${monday} 00:00`), momentOf(`${add(monday, 7)} 00:00`));

/** What was booked in a time, and what it brings; seats on sails and places on trips count when they take place. */
export function soldIn(
  town: Town,
  { id }: Business,
  first: number,
  end: number,
  accounts = accountsRead(town),
): WeekSum {
  // A business without an account gets zero bookings and zero earnings, not an error.
  const lines = accounts.get(`business ${id}`)?.lines ?? [];
  const paid = lines.map(({ entry }) => entry).filter(({ at }) => at >= first && at < end);
  // An entry that earned zero or less is no booking but stays in the sum: earnings of 50, 0 and 30
  // give two bookings and 80.
  return {
    bookings: paid.filter(entry => SOLD.includes(entry.what) && earned(entry) > 0).length,
    earned: paid.reduce((sum, entry) => sum + earned(entry), 0),
  };
}

/**
 * Groups by title, so two items with the same title are counted as one.
 */
function mostBooked(orders: readonly KeptOrder[]): BusinessWeek['top'] {
  const top = new Map<string, BusinessWeek['top'][number]>();
  for (const order of orders) {
    const { item } = order;
    const known = top.get(item.title) ?? { title: item.title, n: 0, s: 0 };
    top.set(item.title, { ...known, n: known.n + 1, s: known.s + worthOf(order) });
  }
  // The sort is stable: titles with equal counts keep the order in which they first came up.
  return [...top.values()].sort((one, other) => other.n - one.n).slice(0, 5);
}
