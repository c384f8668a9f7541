/*
 * Tells admins how much the town holds and how much of that is real, and empties the trash. The
 * count in `team/wipe` and the emptying both go by `trash`, so the number shown and the number
 * deleted follow one rule.
 */
import { version } from '../../../package.json';
import type { RealData, TownSize } from '../../../src/staff/upkeep/types';
import { admin, allowed } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { live } from '../../places/on-sale';
import type { Town } from '../../store/town';
import { isSampleShop } from './samples';

/** How much the town holds, and what has to go before it is real. */
export const cleanUpRoutes: Routes = {
  'GET team/wipe': (ask): TownSize => {
    allowed(ask, admin);
    const { town } = ask;
    return {
      version,
      businesses: town.businesses.length,
      listings: town.items.length,
      bookings: town.orders.length,
      trash: trash(town).length,
    };
  },
  'GET team/progress': (ask): RealData => {
    allowed(ask, admin);
    const { town } = ask;
    const real = town.businesses.filter(business => !isSampleShop(business));
    // Drafts are counted from all items further down, because this list holds only what `live`
    // returns.
    const listings = live(town).filter(({ demo }) => !demo);
    return {
      total: {
        businesses: real.length,
        claimed: real.filter(({ owners }) => owners.length).length,
        listings: listings.length,
        drafts: town.items.filter(({ status }) => status === 'draft').length,
        with_photos: listings.filter(({ photos = [] }) => photos.length >= 3).length,
      },
    };
  },
  'POST team/trash/empty': (ask): { deleted: number } => {
    allowed(ask, admin);
    const gone = trash(ask.town);
    // Entries are compared as the same objects, so those without `until` stay. Whoever has an
    // `until` goes, even if that time is still ahead.
    ask.town.put_away = ask.town.put_away?.filter(one => !gone.includes(one));
    return { deleted: gone.length };
  },
};

/** What was deleted; hidden things have no end and stay. */
const trash = ({ put_away = [] }: Town) => put_away.filter(({ until }) => until);
