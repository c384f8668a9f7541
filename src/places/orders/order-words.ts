import { V346_STAGE } from '../../market/food/stages';
import type { Order, OrderStatus } from '../../market/types';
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

const UNSURE: Record<NonNullable<Order['unsure']>, Word> = {
  windy: 'Too windy',
  choose: 'Choose another day',
  waits: 'Not sure yet',
};

/** What stands in place of its state while an order cannot be had as it was booked. */
export const notAsBooked = ({ gone, unsure }: Pick<Order, 'gone' | 'unsure'>): Word | undefined =>
  gone ? 'Not booked' : unsure && UNSURE[unsure];

/** A meal that its kitchen has taken stands where the kitchen says: so on every screen. */
export const mealStands = ({ status, stage }: Pick<Order, 'status' | 'stage'>): Word | undefined =>
  status === 'confirmed' ? V346_STAGE.find(([key]) => key === stage)?.[1] : undefined;

/** What stands in place of its state: so too where a piece is made for its guest, or waits for them. */
export const inPlaceOfState = (
  order: Pick<Order, 'status' | 'stage' | 'gone' | 'unsure' | 'making' | 'ready' | 'ship_to'>,
): Word | undefined =>
  notAsBooked(order) ??
  mealStands(order) ??
  (order.making && order.status === 'confirmed' ? 'Being made for you' : undefined) ??
  (order.ready && (order.ship_to ? 'Ready to be sent' : 'Ready to collect'));

/** Things are bought, everything else is booked. */
export const againWord = (cat = ''): Word => (['shop', 'food'].includes(cat) ? 'Buy again' : 'Book again');
