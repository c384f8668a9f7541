import { happened, type Said } from '../concerned/tell';
import type { Change } from '../market/orders/changes';
import type { Town } from '../store/town';
import { STAY } from '../store/waiting';
import { hiresOf, type KeptHire } from './records';
import { canCome, end, tellGuest, tellWorker, whyNotFree } from './states';

/** Somebody whom a guest has asked for with a booking: a photographer for a sail. */

/** Who comes to a house goes by where that is: market/orders/leaning/where-to.ts. */
export const hiredWith = (town: Town, { code }: Pick<Change, 'code'>): KeptHire[] =>
  hiresOf(town).filter(
    hire =>
      hire.goes_with === code &&
      canCome(hire) &&
      !town.orders.some(order => order.code === code && order.cat === 'stay'),
  );

/** Their booking is not as it was: the guest says whether they still want them. */
export function stillHired(town: Town, hire: KeptHire, why: string, by: Change['by']): void {
  tellGuest(town, hire, 'Do you still want this?', why);
  if (by === 'seller') tellWorker(town, hire, 'Your guest may cancel this', why);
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
