/*
 * Sums up one month for funders: income of local people, bookings, boat trips, hires, businesses,
 * workers and gifts. Ledger entries are split into dated parts first and then narrowed to the
 * month, and the money figures are sums over those parts. Figures on businesses and workers
 * instead describe the town as it stands when asked, apart from the count of newly opened ones.
 */
import { townTime } from '../../../src/shell/calendar/dates';
import type { FunderReport } from '../../../src/staff/reports/types';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { type Earner, type Entry, entriesRead, isEarned } from '../../business/ledger/entries';
import { countedOf } from '../../business/ledger/months';
import { isOffered, workersOf } from '../../hire/records';
import { DONATIONS_TO } from '../../market/offers/offers';
import type { Business, Town } from '../../store/town';

/** What a month has brought to the people of the town, for those who pay for the work. */
export const reportRoutes: Routes = {
  'GET team/report': (ask): FunderReport => {
    allowed(ask, team);
    const month = text(ask.query, 'month');
    // The strict form matters because the month is later used as the beginning of a date: a bare 1
    // for the month would also fit October, November and December.
    return /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? reportOf(ask.town, month) : refuse(400, 'Choose a month');
  },
};

/** What crosses the water, also where the books name no boat. */
const AFLOAT: Entry['what'][] = ['sail', 'ride', 'shared boat', 'boat'];
/** What stays with the office, and what people give. */
const NO_INCOME: (Earner | undefined)[] = [undefined, 'office', 'good causes'];

interface Counted {
  earned: number;
}
/**
 * Parts that went back are negative and lower the sum; came drops them where things are counted.
 */
const earnedBy = (entries: readonly Counted[]): number =>
  entries.reduce((sum, { earned }) => sum + earned, 0);
/** Without what went back, and what was called off. */
const came = <T extends Counted>(entries: readonly T[]): T[] => entries.filter(({ earned }) => earned > 0);

function reportOf(town: Town, month: string): FunderReport {
  // Relies on townTime beginning with year and month. A missing time is read as 0, the start of
  // 1970, and so falls outside any recent month. Filtering comes after the split below, so a sale
  // and its later refund each land in their own month: 5,000 back with a fee of 500 earns -4,500
  // in the month of the refund.
  const isIn = (at = 0): boolean => townTime(at).startsWith(month);
  // What goes back later counts in its own month: one that was reported stays as it was.
  const entries = entriesRead(town)
    .filter(isEarned)
    .flatMap(entry => countedOf(entry).map(part => ({ ...entry, ...part, earned: part.kes - part.fee })))
    .filter(({ at }) => isIn(at));
  const of = (...whats: Entry['what'][]) => entries.filter(({ what }) => whats.includes(what));
  // Several entries can belong to one trip. The count below therefore takes distinct trips, or the
  // ref where no trip is given: three seats on one trip make one boat trip, while their earnings
  // are added up.
  const boats = entries.filter(({ to, boat, what }) => to && (boat !== undefined || AFLOAT.includes(what)));
  const hires = entries.filter(({ to }) => to?.startsWith('worker '));
  const live = town.businesses.filter(({ status }) => status === 'live');
  // Whole percent of the live businesses: 3 of 8 gives 38. The floor of 1 turns a town without
  // live businesses into 0 instead of NaN.
  const share = (fits: (business: Business) => unknown): number =>
    Math.round((100 * live.filter(fits).length) / Math.max(1, live.length));
  return {
    month,
    local_income: earnedBy(entries.filter(({ to }) => !NO_INCOME.includes(to))),
    bookings: came(of('booking')).length,
    booking_value: of('booking').reduce((sum, { kes }) => sum + kes, 0),
    boat_trips: { n: new Set(came(boats).map(({ trip, ref }) => trip ?? ref)).size, kes: earnedBy(boats) },
    hires: { n: hires.length, kes: earnedBy(hires) },
    businesses: {
      live: live.length,
      new: live.filter(({ opened }) => isIn(opened)).length,
      women_pct: share(({ run_by }) => run_by?.women),
      youth_pct: share(({ run_by }) => run_by?.youth),
      checked: live.filter(({ checked, checked_on }) => checked || checked_on).length,
    },
    workers: workersOf(town).filter(worker => isOffered(worker, false)).length,
    donations: earnedBy(of('donation', 'gift')),
    donations_to: DONATIONS_TO,
    heritage: (town.town_stories ?? []).filter(({ at }) => isIn(at)).length,
    reports: town.reports.filter(({ at }) => isIn(at)).length,
    note: 'Everything counts in the month in which guests had it, and a refund in the month in which it went back.',
  };
}
