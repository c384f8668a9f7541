import type { Referrals } from '../../../src/business/owner/types';
import { isBought } from '../../../src/places/orders/states';
import { behindBusiness, isSame } from '../../accounts/one-person';
import { ownBusiness } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import type { KeptOrder } from '../../market/orders/kept-order';
import { soldFor } from '../../market/orders/money-back';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { COMMISSION } from '../ledger/fee';

declare module '../../market/orders/kept-order' {
  interface KeptOrder {
    /** The slug of the business whose link has brought the guest. */
    ref?: string;
  }
}

/** Businesses send each other guests, and get a share of what the town keeps of the booking. */

const PCT = 20;

export const referralRoutes: Routes = {
  'GET provider/referrals': (ask): Referrals => {
    const business = ownBusiness(ask, 'own');
    return {
      pct: PCT,
      bookings: sentBy(ask.town, business).length,
      earned: sentBy(ask.town, business).reduce((sum, order) => sum + earnedBySending(order), 0),
      link: `${ask.base}/app/?ref=${business.slug}`,
    };
  },
};

const sentBy = (town: Town, { slug }: Business): KeptOrder[] =>
  town.orders.filter(order => order.ref === slug && isBought(order));

/** What a booking brings to the business that has sent its guest. */
export const earnedBySending = (order: KeptOrder): number =>
  order.ref ? Math.round((((soldFor(order) * COMMISSION) / 100) * PCT) / 100) : 0;

/**
 * The live business that has sent a guest to another one: nobody earns a share on what they book or sell themselves, and what
 * nobody runs, such as a sight, sends nobody.
 */
export function senderOf(town: Town, ref: string, person: number, seller: number): string | undefined {
  const sender = town.businesses.find(({ slug, status }) => slug === ref && status === 'live');
  const sells = withId(town.businesses, seller);
  if (!sender || !sells || sender === sells) return undefined;
  const behind = behindBusiness(sender);
  if (!sender.owners.length && !behind.phones?.some(Boolean)) return undefined;
  const own = isSame(town, behind, behindBusiness(sells)) || isSame(town, behind, { people: [person] });
  return own ? undefined : sender.slug;
}
