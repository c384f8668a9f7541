import { lastDay } from '../../src/places/orders/states';
import { add } from '../../src/shell/calendar/dates';
import { happened, type Said } from '../concerned/tell';
import type { Change } from '../market/orders/changes';
import type { KeptOrder } from '../market/orders/kept-order';
import type { Town } from '../store/town';
import { STAY } from '../store/waiting';
import { hiresOf, type KeptHire } from './records';
import { canCome, end, tellGuest, tellWorker, whyNotFree } from './states';

/** Somebody whom a guest has asked for with a booking: a photographer for a sail. */

declare module './records' {
  interface KeptHire {
    /** The listing in whose booking they were asked for. */
    beside?: number;
  }
}

/** Who comes to a house goes by where that is: market/orders/leaning/where-to.ts. */
export const hiredWith = (town: Town, order: KeptOrder): KeptHire[] =>
  hiresOf(town).filter(
    hire =>
      hire.beside === order.item.id &&
      hire.person === order.person &&
      order.cat !== 'stay' &&
      canCome(hire) &&
      hire.date_from <= lastDay(order) &&
      order.date_for! < add(hire.date_from, hire.days),
  );

/** Their booking is not as it was: the guest says whether they still want them. */
export function stillHired(town: Town, hire: KeptHire, why: string, asks: Change['asks']): void {
  tellGuest(town, hire, 'Do you still want this?', why);
  if (asks === 'all') tellWorker(town, hire, 'Your guest may cancel this', why);
}

/** They come on the new day of it; false where they cannot. */
export function hiredOn(town: Town, hire: KeptHire, date_from: string, title: string): boolean {
  if (whyNotFree(town, { ...hire, date_from })) return false;
  hire.date_from = date_from;
  tellGuest(town, hire, 'It goes along with your booking', title);
  tellWorker(town, hire, 'Your guest comes on another day');
  return true;
}

export function hireGoesOn(town: Town, hire: KeptHire): void {
  tellGuest(town, hire, 'Your booking goes ahead');
  tellWorker(town, hire, 'This booking goes ahead');
}

/** Nobody knows whether it takes place, and they would set out by now. */
export function hireOff(town: Town, hire: KeptHire, guests: Said): void {
  happened(town, ['hire', hire], 'off by seller', { guests, sellers: STAY });
  end(hire, 'cancelled');
}
