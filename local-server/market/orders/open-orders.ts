import { isOpen } from '../../../src/places/orders/states';
import { lately } from '../../store/lately';
import type { Town } from '../../store/town';
import type { KeptOrder } from './kept-order';

/**
 * The orders of which something may still become: what is over waits for nothing more. While a town catches up, it asks
 * for them after each thing that happens, and old ones are the most by far.
 */
export function openOrders(town: Town): readonly KeptOrder[] {
  const { orders } = town;
  const known = lately(town, 'open orders', () => ({ many: -1, open: [] as KeptOrder[] }));
  if (known.many !== orders.length)
    Object.assign(known, { many: orders.length, open: orders.filter(isOpen) });
  return known.open;
}
