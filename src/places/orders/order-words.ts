import type { OrderStatus } from '../../market/types';
import type { Word } from '../../words';

/** How an order stands, in a few words. */
export const ORDER_TXT: Record<OrderStatus, Word> = {
  requested: 'Waiting for the host',
  awaiting_payment: 'Pay to confirm',
  paid: 'Paid',
  confirmed: 'Confirmed',
  on_the_way: 'On the way',
  completed: 'Completed',
  cancelled: 'Cancelled',
  refunded: 'Refunded',
  failed: 'Payment failed',
};

/** The same for its business, which the guest and the money wait for. */
export const SELLER_TXT: typeof ORDER_TXT = {
  ...ORDER_TXT,
  requested: 'Waiting for your answer',
  awaiting_payment: 'Waiting for payment',
};

/** Things are bought, everything else is booked. */
export const againWord = (cat = ''): Word => (['shop', 'food'].includes(cat) ? 'Buy again' : 'Book again');
