/*
 * Sums up a business's page and its last seven days in one line of text. The same text serves as a
 * preview on request and as the note that goes to the owners of each business that has not
 * switched it off. One time kept on the town, not on each business, decides when the next round is
 * due.
 */
import type { WeeklySummary } from '../../../src/me/types';
import { add, momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { ownBusiness } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { flag } from '../../asking/fields';
import { accountsOf } from '../../business/ledger/ledger';
import { soldIn } from '../../business/owner/week';
import { followersOf } from '../../places/places';
import { type Happening, waits } from '../../store/happenings';
import type { Business, Town } from '../../store/town';
import { tellOwners } from '../notes/notes';

declare module '../../store/town' {
  interface Business {
    /** False: no summary of its week by SMS. */
    weekly?: boolean;
  }
  interface Town {
    /** When businesses get the next summary of their week. */
    week_told?: number;
  }
}

const WEEK = 7 * 86_400_000;

/** The summary that a business gets on Monday mornings. */
export const weeklyRoutes: Routes = {
  'GET provider/weekly': (ask): WeeklySummary => {
    const business = ownBusiness(ask);
    // Only a stored false switches it off; a business that never chose gets the summary.
    return { preview: summaryOf(ask.town, business), on: business.weekly !== false };
  },
  'PATCH provider/weekly': ask => {
    ownBusiness(ask).weekly = flag(ask.body, 'on');
  },
};

/**
 * The preview lets the accounts be worked out here, while the weekly round passes in one set for
 * all businesses.
 */
function summaryOf(town: Town, business: Business, accounts = accountsOf(town)): string {
  const { id, name, slug } = business;
  const items = town.items.filter(item => item.business === id).map(item => item.id);
  const keys = [`vendor:${slug}`, ...items.map(item => `item:${item}`)];
  const views = keys.reduce((sum, key) => sum + (town.counts[`view ${key}`] ?? 0), 0);
  const followers = followersOf(town)(business);
  // Counts people, not marks: whoever keeps the business and two of its items is one save.
  const saves = town.people.filter(
    ({ vendors, watching }) => vendors?.includes(slug) || watching?.some(item => items.includes(item)),
  ).length;
  const { bookings, earned } = soldIn(town, business, Date.now() - WEEK, Date.now(), accounts);
  return `Marhalo, ${name}! Your page so far: views ${views}, followers ${followers}, saves ${saves}. Bookings of the last 7 days: ${bookings} (${money0(earned)}).`;
}

/** The next Monday at seven. */
const nextMonday = (): number => {
  // On a Wednesday this goes back two days, finds Monday at seven already past and adds a week. On
  // a Monday at half past six the same day's seven o'clock still counts.
  const monday = add(townDay(), -weekdayOf(townDay()));
  const at = momentOf(`${monday} 07:00`);
  return at > Date.now() ? at : at + WEEK;
};

export const weeklyTimes: Happening = waits(
  town => [town],
  ({ week_told = 1 }) => week_told,
  town => {
    // Without a stored time the default of 1 lies long in the past, so the round is due at once.
    // That first round only sets the date and tells nobody.
    const isNew = town.week_told === undefined;
    town.week_told = nextMonday();
    if (isNew) return;
    const accounts = accountsOf(town);
    for (const business of town.businesses)
      if (business.weekly !== false)
        tellOwners(town, business, 'Your week', summaryOf(town, business, accounts), '?go=week');
  },
);
