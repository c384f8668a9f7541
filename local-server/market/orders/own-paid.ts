import type { Order } from '../../../src/market/types';
import { isUnderWay } from '../../../src/places/orders/states';
import { refuse } from '../../asking/ask';
import type { Town } from '../../store/town';
import type { KeptOrder } from './kept-order';

/** What somebody has paid on one phone may still lie in the cart of their other one. */

declare module './kept-order' {
  interface KeptOrder {
    /** When its guest wanted the same once more, and read that they have it. */
    wanted_again?: number;
  }
}

interface Wish extends Pick<Order, 'date_for' | 'time'>, Partial<Pick<KeptOrder, 'variant' | 'food'>> {
  person: number;
  item: { id: number };
}

const DAY = 86_400_000;

/**
 * What they have paid of a thing for the same day and hour; guests of a house say when they come, and have it all day. What
 * has no day counts for one. What was moved is what they wanted for the day before, too.
 */
export const paidAlready = (
  { orders }: Town,
  { person, item, date_for, time, variant, food }: Wish,
): KeptOrder | undefined =>
  orders.find(
    one =>
      one.person === person &&
      one.item.id === item.id &&
      !(food || one.food) &&
      (date_for
        ? [one.date_for, one.moved_from].includes(date_for) &&
          (one.cat === 'stay' || (one.time || '') === (time || ''))
        : !one.date_for && one.variant === variant && Date.now() - one.made < DAY) &&
      isUnderWay(one),
  );

/** Its places are taken by themselves. */
export const PAID_ALREADY = 'You have booked and paid for this already: it stands under My trips';
const TWICE = 'You have booked and paid for this already. Book it again only if you want it twice.';

/** So long somebody who asks again has read it. */
const READ = 10 * 60_000;

/** Nobody pays a second time for the same thing without having read it; who asks once more wants it twice. */
export function notTwice(same: { wanted_again?: number } | undefined): void {
  if (!same) return;
  const isRead = Date.now() - (same.wanted_again ?? 0) < READ;
  same.wanted_again = isRead ? undefined : Date.now();
  if (!isRead) refuse(409, TWICE);
}
