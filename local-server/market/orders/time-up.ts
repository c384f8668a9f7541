import { unpaid } from '../../../src/places/orders/states';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { openPayment } from '../paying/kept-payments';
import { splitOf } from '../split/kept-splits';
import type { KeptOrder } from './kept-order';
import { credit, creditBack } from './money-back';
import { openOrders } from './open-orders';

const holdsCredit = (order: KeptOrder, town: Town): boolean =>
  credit(order) > 0 && unpaid(order) && !openPayment(town, order.code) && !splitOf(town, order);

/** An order that nobody has paid in time keeps neither its place nor a gift. It can still be paid, in full. */
function timeUp(town: Town, order: KeptOrder): void {
  const amount = order.amount + credit(order);
  creditBack(town, order, order.held);
  const message = 'It was not paid in time: your gift and points can be used again';
  Object.assign(order, { amount, gifted: undefined, used_again: undefined, message });
}

export const creditTimes: Happening = waits(
  openOrders,
  (order, town) => (holdsCredit(order, town) ? order.held : undefined),
  timeUp,
);
