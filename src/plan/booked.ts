import type { Order, OrderStatus } from '../market/types';
import { api } from '../server/requests/api';
import { SV } from '../server/state';

/** An order that still waits for its money lies in the cart itself. */
const TAKEN: OrderStatus[] = ['requested', 'paid', 'confirmed', 'on_the_way', 'completed'];

/** Tells of a listing, by its server id, whether the guest has booked it for a day: no plan sells it again. */
export async function readBooked(): Promise<(srvId?: number, date?: string) => boolean> {
  const mine =
    SV.on && SV.user ? await api<{ orders: Order[] }>('GET', 'me/orders').catch(() => undefined) : undefined;
  const taken = (mine?.orders ?? []).filter(({ status }) => TAKEN.includes(status));
  return (srvId, date = '') =>
    taken.some(({ item, date_for }) => item.id === srvId && (date_for ?? '') === date);
}
