import type { OrderStatus } from '../types';

/** How an order stands, in a few words. */
export const ORDER_TXT: Record<OrderStatus, string> = {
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
