import { isBought } from '../../../src/places/orders/states';
import type { FunderReport } from '../../../src/staff/reports/types';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { goes, sailsOf } from '../../boats/sails/sails';
import { ridesOf } from '../../boats/taxi/rides';
import { shareOf } from '../../business/ledger';
import { hiresOf, isOffered, workersOf } from '../../hire/records';
import { DONATIONS_TO } from '../../market/offers/offers';
import { leftOf } from '../../market/orders/money-back';
import { townTime } from '../../shell/time';
import type { Business, Town } from '../../store/town';
import { fieldReports } from './from-people';
import { sum } from './money';

/** What a month has brought to the people of the town, for those who pay for the work. */
export const reportRoutes: Routes = {
  'GET team/report': (ask): FunderReport => {
    allowed(ask, team);
    const month = text(ask.query, 'month', 7);
    return /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? reportOf(ask.town, month) : refuse(400, 'Choose a month');
  },
};

function reportOf(town: Town, month: string): FunderReport {
  const isIn = (at = 0): boolean => townTime(at).startsWith(month);
  const orders = town.orders.filter(order => isBought(order) && isIn(order.made));
  const boats = [...rides(town, isIn), ...sails(town, month)];
  const hires = hiresOf(town)
    .filter(({ status, made }) => (status === 'done' || status === 'confirmed') && isIn(made))
    .map(({ est_kes }) => est_kes ?? 0);
  const live = town.businesses.filter(({ status }) => status === 'live');
  const share = (fits: (business: Business) => unknown): number =>
    Math.round((100 * live.filter(fits).length) / Math.max(1, live.length));
  return {
    month,
    local_income: sum(orders, shareOf) + total(boats) + total(hires),
    ...{ bookings: orders.length, booking_value: sum(orders, leftOf) },
    boat_trips: { n: boats.length, kes: total(boats) },
    hires: { n: hires.length, kes: total(hires) },
    businesses: {
      live: live.length,
      new: live.filter(({ opened }) => isIn(opened)).length,
      women_pct: share(({ run_by }) => run_by?.women),
      youth_pct: share(({ run_by }) => run_by?.youth),
      checked: live.filter(({ checked, checked_on }) => checked || checked_on).length,
    },
    workers: workersOf(town).filter(worker => isOffered(worker, false)).length,
    donations: sum(orders, ({ donation = 0 }) => donation),
    donations_to: DONATIONS_TO,
    heritage: (town.town_stories ?? []).filter(({ at }) => isIn(at)).length,
    reports: fieldReports(town).filter(({ at }) => isIn(at)).length,
    note: 'Counted from what was booked and paid in the app. Money that went back is taken off.',
  };
}

const total = (amounts: readonly number[]): number => amounts.reduce((all, amount) => all + amount, 0);

const rides = (town: Town, isIn: (at: number) => boolean): number[] =>
  ridesOf(town)
    .filter(({ status, made }) => status === 'completed' && isIn(made))
    .map(({ price }) => price);

/** What was paid for the seats of each sail that went. */
const sails = (town: Town, month: string): number[] =>
  sailsOf(town)
    .filter(sail => sail.day.startsWith(month) && !sail.sample && sail.captain !== null && goes(town, sail))
    .map(({ token }) =>
      total(
        (town.sail_seats ?? [])
          .filter(({ sail, paid, refund, unused }) => sail === token && paid && !refund && !unused)
          .map(({ amount }) => amount),
      ),
    );
