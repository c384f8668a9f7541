import { itemBySrv } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { setDay, setTime, v30Add } from '../cart/cart';
import type { CareLine } from './types';

/** Puts things into the cart, one after the other: some ask first. Tells how many of them lie there now. */
export async function addLines(lines: readonly CareLine[]): Promise<number> {
  let added = 0;
  for (const { item_id, qty, date_for, time } of lines) {
    const item = itemBySrv(item_id);
    if (!item || !(await v30Add(item.id, qty, true))) continue;
    added++;
    const at = V30.cart.findIndex(({ id, trip }) => id === item.id && !trip);
    if (date_for) setDay(at, date_for);
    if (time) setTime(at, time);
  }
  return added;
}
