/*
 * Stores the tourism licence number of a business with its end date, and works out from it who is
 * lapsed, who needs reminding and who has no valid number. The owner and the staff write the same
 * field through numberIn. Nothing about lapsing is stored: it is compared with today's date on
 * each read. Reminders and the staff's list look only at businesses with a live tourism listing,
 * while the public numbers cover every live business that has one.
 */
import type { MissingLicences } from '../../../src/business/licences/types';
import type { LicenceReminder, TourismLicence } from '../../../src/places/licences/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { allowed, businessesOf, ownBusiness, staffOnly } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { day, type Fields, text } from '../../asking/fields';
import { live } from '../../places/on-sale';
import type { Business, Listing, Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    tourism?: Pick<TourismLicence, 'no' | 'until'>;
  }
}

/** Businesses that guests come to Zandrel for show the number of their tourism licence on their listings. */

/** Beds, things to do and trips by boat. */
const isTourism = ({ cat, boat_id }: Listing): boolean =>
  cat === 'stay' || cat === 'experience' || boat_id !== undefined;

/** So many days before its end an owner is reminded. */
const AHEAD = 30;

/**
 * Days are compared as text, which works because year, month and day stand in that order. The last
 * day itself still counts as valid, and an empty date means that no end is known.
 */
const hasEnded = (until: string): boolean => until !== '' && until < townDay();

/**
 * A number that has ended counts like none at all.
 */
const shows = ({ tourism }: Business): boolean => tourism !== undefined && !hasEnded(tourism.until);

/** Those that sell to tourists, each with all its live listings. */
function tourismBusinesses(
  town: Town,
  businesses: readonly Business[] = town.businesses,
): [business: Business, listings: Listing[]][] {
  // One live stay is enough to bring a business in, and then its other goods come along: a stay
  // and two baskets give three listings. A business without any gives an empty array, which
  // flatMap drops.
  const all = live(town);
  return businesses.flatMap(business => {
    const listings = all.filter(item => item.business === business.id);
    return listings.some(isTourism) ? [[business, listings]] : [];
  });
}

function numberIn(fields: Fields): Business['tourism'] {
  const no = text(fields, 'no') || refuse(400, 'Write the licence number');
  return { no, until: day(fields, 'until') };
}

export const licenceNumberRoutes: Routes = {
  'GET tra/numbers': ({ town }): { by_slug: Record<string, TourismLicence> } => ({
    by_slug: Object.fromEntries(
      town.businesses.flatMap(({ slug, status, tourism }) =>
        tourism && status === 'live' ? [[slug, { ...tourism, lapsed: hasEnded(tourism.until) }]] : [],
      ),
    ),
  }),
  'GET provider/tra': ask => ownBusiness(ask).tourism ?? { no: '', until: '' },
  'PUT provider/tra': ask => {
    // The number and its end are replaced together, so an old end date cannot stay behind on a new
    // number.
    ownBusiness(ask).tourism = numberIn(ask.body);
  },
  'GET licences/reminders': (ask): { reminders: LicenceReminder[] } => {
    const own = businessesOf(ask.town, signedIn(ask));
    return { reminders: tourismBusinesses(ask.town, own).flatMap(([business]) => reminderOf(business)) };
  },
  'GET admin/licences/missing': (ask): MissingLicences => {
    allowed(ask, staffOnly);
    const all = tourismBusinesses(ask.town);
    // A business is here for one of two reasons, and since a valid number is filtered out, any
    // tourism still present has ended. With ten businesses and three missing, with_number is 7.
    const missing = all.filter(([business]) => !shows(business));
    return {
      missing: missing.map(([{ id, name, kind = '', tourism }, listings]) => ({
        id,
        name,
        kinds: kind,
        listings: listings.length,
        why: tourism ? `The number ended on ${tourism.until}` : 'No number yet',
      })),
      with_number: all.length - missing.length,
    };
  },
  'PUT admin/providers/:id/tra': ask => {
    allowed(ask, staffOnly);
    // An id that is not a number becomes NaN, equals nothing and ends in the 404 below.
    const business = ask.town.businesses.find(({ id }) => id === Number(ask.params.id));
    if (!business) return refuse(404, 'This business is not here any more');
    business.tourism = numberIn(ask.body);
  },
};

/**
 * The ended check has to come before the one for AHEAD, because a past date also lies before today
 * plus 30. An end in ten days gives a soon reminder, one in 45 days gives none, and neither does
 * an empty end.
 */
function reminderOf({ name, tourism }: Business): LicenceReminder[] {
  if (!tourism) return [{ level: 'soon', text: `${name} shows no tourism licence number yet` }];
  const { until } = tourism;
  if (hasEnded(until)) return [{ level: 'now', text: `The tourism licence of ${name} ended on ${until}` }];
  return until && until <= townDay(AHEAD)
    ? [{ level: 'soon', text: `The tourism licence of ${name} ends on ${until}` }]
    : [];
}
