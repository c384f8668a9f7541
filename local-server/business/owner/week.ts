import type { BusinessWeek, DaySheet, WeekSum } from '../../../src/business/owner/types';
import { isBought, isOff, unpaid } from '../../../src/places/orders/states';
import { add, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { ownBusiness, reaches } from '../../accounts/rights';
import { promosIn } from '../../adverts/kept';
import type { Routes } from '../../asking/ask';
import { day } from '../../asking/fields';
import { ratingOf, reviewsOf } from '../../discover/comments/said';
import { offersOf } from '../../market/offers/deals';
import type { KeptOrder } from '../../market/orders/kept-order';
import { momentOf } from '../../shell/time';
import type { Business, Town } from '../../store/town';
import { ledgerOf, shareOf } from '../ledger';

/** How the week went, and what a day brings. */

const MONTHS = 120;

export const weekRoutes: Routes = {
  'GET provider/week': (ask): BusinessWeek => {
    const { town } = ask;
    const business = ownBusiness(ask);
    const orders = town.orders.filter(order => order.business === business.id);
    const bought = orders.filter(isBought);
    const monday = add(townDay(), -weekdayOf(townDay()));
    const lately = bought.filter(({ made }) => made >= momentOf(`${townDay(-MONTHS)} 00:00`));
    const month = townDay(-30);
    const money = ledgerOf(town, business);
    const said = reviewsOf(town, `vendor:${business.slug}`).filter(
      ({ stars, created_at }) => stars && created_at.slice(0, 10) >= month,
    );
    return {
      checked: business.verified === true || business.checked_on !== undefined,
      tier: { tier: offersOf(town).tiers[business.slug] ?? 'free', until: business.plan_until ?? '' },
      week: sumOf(bought, monday, add(monday, 7)),
      last_week: sumOf(bought, add(monday, -7), monday),
      waiting: orders.filter(({ status }) => status === 'requested' || status === 'paid').length,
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
    return { date, list: daySheet(ask.town, ownBusiness(ask, 'bookings'), date) };
  },
};

/** What has no day of its own keeps a business busy when it is bought. */
const busyOn = ({ date_for, made }: KeptOrder): string => date_for || townDay(0, made);

function sumOf(orders: readonly KeptOrder[], from: string, to: string): WeekSum {
  const [first, end] = [from, to].map(one => momentOf(`${one} 00:00`)) as [number, number];
  const made = orders.filter(order => order.made >= first && order.made < end);
  return { bookings: made.length, earned: made.reduce((sum, order) => sum + shareOf(order), 0) };
}

function mostBooked(orders: readonly KeptOrder[]): BusinessWeek['top'] {
  const top = new Map<string, BusinessWeek['top'][number]>();
  for (const { item, amount } of orders) {
    const known = top.get(item.title) ?? { title: item.title, n: 0, s: 0 };
    top.set(item.title, { ...known, n: known.n + 1, s: known.s + amount });
  }
  return [...top.values()].sort((one, other) => other.n - one.n).slice(0, 5);
}

const daySheet = (town: Town, { id }: Business, date: string): DaySheet['list'] =>
  town.orders
    .filter(order => order.business === id && order.date_for === date && !isOff(order) && !unpaid(order))
    .sort((one, other) => (one.time ?? '').localeCompare(other.time ?? ''))
    .map(({ item, qty, time, status, note, person, guest, phone }) => {
      const client = town.people.find(one => one.id === person);
      return {
        ...{ item: { title: item.title }, qty, time, status, note },
        client: { name: client?.name ?? guest ?? '', phone: client?.phone || phone },
      };
    });
