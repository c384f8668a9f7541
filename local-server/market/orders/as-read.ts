import type { BusinessOrder } from '../../../src/business/types';
import type { Order } from '../../../src/market/types';
import type { Town } from '../../store/town';
import { windOf } from '../trips/too-windy';
import type { KeptOrder } from './kept-order';
import { comesBack, wishedBack } from './money-back';

/**
 * What guest and business have read of an order when they cancel or answer it. The other side may have changed it since:
 * then nothing is done, and they look at it again.
 */

export const readByGuest = ({ date_for, time, qty, comes_back }: Order) => ({
  date_for,
  time,
  qty,
  comes_back,
});

type Read = Pick<BusinessOrder, 'status' | 'date_for' | 'time' | 'qty' | 'all_back' | 'by_rule' | 'wind'>;

export function readByBusiness(town: Town, order: KeptOrder): Read {
  const { status, date_for = null, time, qty } = order;
  const pct = wishedBack(order);
  return {
    status,
    date_for,
    time,
    qty,
    all_back: comesBack(town, order).back,
    by_rule: pct > 0 && pct < 100 ? comesBack(town, order, pct).back : undefined,
    wind: windOf(town, order),
  };
}
