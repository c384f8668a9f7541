import { isBought } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
import type { FunderReport } from '../../../src/staff/reports/types';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { type Earner, type Entry, entriesOf } from '../../business/ledger/entries';
import { isOffered, workersOf } from '../../hire/records';
import { DONATIONS_TO } from '../../market/offers/offers';
import type { Business, Town } from '../../store/town';
import { total } from './money';

/** What a month has brought to the people of the town, for those who pay for the work. */
export const reportRoutes: Routes = {
  'GET team/report': (ask): FunderReport => {
    allowed(ask, team);
    const month = text(ask.query, 'month');
    return /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? reportOf(ask.town, month) : refuse(400, 'Choose a month');
  },
};

/** What crosses the water, also where the books name no boat. */
const AFLOAT: Entry['what'][] = ['sail', 'ride', 'shared boat', 'boat'];
/** What stays with the office, and what people give. */
const NO_INCOME: (Earner | undefined)[] = [undefined, 'office', 'good causes'];

function reportOf(town: Town, month: string): FunderReport {
  const isIn = (at = 0): boolean => townTime(at).startsWith(month);
  const all = entriesOf(town);
  const entries = all.filter(({ at, held, what }) => isIn(at) && (what === 'booking' || !held));
  const of = (...whats: Entry['what'][]): Entry[] => entries.filter(({ what }) => whats.includes(what));
  const orders = town.orders.filter(order => isBought(order) && isIn(order.paid_at ?? order.made));
  const boats = all.filter(
    ({ to, boat, what, held, at, had = at }) =>
      to && !held && isIn(had) && (boat !== undefined || AFLOAT.includes(what)),
  );
  const hires = of('hire');
  const live = town.businesses.filter(({ status }) => status === 'live');
  const share = (fits: (business: Business) => unknown): number =>
    Math.round((100 * live.filter(fits).length) / Math.max(1, live.length));
  return {
    month,
    local_income: total(entries.filter(({ to }) => !NO_INCOME.includes(to))),
    bookings: orders.length,
    booking_value: total(of('booking'), ({ paid, back }) => paid - back),
    boat_trips: { n: new Set(boats.map(({ trip, ref }) => trip ?? ref)).size, kes: total(boats) },
    hires: { n: hires.length, kes: total(hires) },
    businesses: {
      live: live.length,
      new: live.filter(({ opened }) => isIn(opened)).length,
      women_pct: share(({ run_by }) => run_by?.women),
      youth_pct: share(({ run_by }) => run_by?.youth),
      checked: live.filter(({ checked, checked_on }) => checked || checked_on).length,
    },
    workers: workersOf(town).filter(worker => isOffered(worker, false)).length,
    donations: total(of('donation', 'gift')),
    donations_to: DONATIONS_TO,
    heritage: (town.town_stories ?? []).filter(({ at }) => isIn(at)).length,
    reports: town.reports.filter(({ at }) => isIn(at)).length,
    note: 'Counted from what was booked and paid in the app. Money that went back is taken off.',
  };
}
