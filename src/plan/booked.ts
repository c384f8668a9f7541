import { recentOrders } from '../places/orders/my-orders';
import { isOff, unpaid } from '../places/orders/states';

/** Tells of a listing, by its server id, whether the guest has booked it for a day: no plan sells it again. */
export async function readBooked(): Promise<(srvId?: number, date?: string) => boolean> {
  // An order that still waits for its money lies in the cart itself.
  const taken = (await recentOrders()).filter(order => !isOff(order) && !unpaid(order));
  return (srvId, date = '') =>
    taken.some(({ item, date_for }) => item.id === srvId && (date_for ?? '') === date);
}
