import type { Meeting } from '../../../src/market/types';
import { isUnderWay } from '../../../src/places/orders/states';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { beginsAt } from './begins';
import type { KeptOrder } from './kept-order';

declare module './kept-order' {
  interface KeptOrder {
    meeter?: Required<NonNullable<Meeting['meeter']>> & {
      /** When they meet, as the business has said it, and when the booking began by then. */
      at: string;
      begins: number;
      /** The guest has heard of it. */
      told?: true;
    };
  }
}

const HALF_DAY = 12 * 3_600_000;

/**
 * Who meets the guest of a booking, and when by now: a late flight moves that along. For another day its business says it
 * anew, and nobody stands there for what does not take place.
 */
export function meetingOf(
  order: KeptOrder,
): { meeter: NonNullable<Meeting['meeter']>; at: string } | undefined {
  if (!order.meeter || !isUnderWay(order) || order.blown_off) return undefined;
  const { name, photo, sign, at, begins } = order.meeter;
  const later = beginsAt(order) - begins;
  if (Math.abs(later) > HALF_DAY) return undefined;
  return { meeter: { name, photo, sign }, at: townTime(momentOf(at) + later) };
}
