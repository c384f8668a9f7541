import { isBought, isHad } from '../../src/places/orders/states';
import { type Ask, refuse, signedIn } from '../asking/ask';
import type { KeptOrder } from '../market/orders/kept-order';
import { postsIn } from './posts';

/** The paid orders of a person, the newest first. An order's number is its place in the town's list, which only grows. */
const paidOrders = (ask: Ask): (KeptOrder & { id: number })[] => {
  const person = signedIn(ask).id;
  return ask.town.orders
    .map((order, at) => ({ ...order, id: at + 1 }))
    .filter(order => order.person === person && isBought(order))
    .reverse();
};

/** Those that are over and that nobody has shared yet. A deposit or an errand is no moment and has no page to tag. */
export function ordersToShare(ask: Ask): { id: number; item_id: number; title: string }[] {
  const shared = postsIn(ask.town).map(({ order }) => order);
  const listed = ({ item }: KeptOrder) => !ask.town.unlisted?.some(({ id }) => id === item.id);
  return paidOrders(ask)
    .filter(order => listed(order) && !shared.includes(order.id))
    .filter(isHad)
    .map(({ id, item }) => ({ id, item_id: item.id, title: item.title }));
}

/** The order that a new post is shared from; most have none. */
export function orderIn(ask: Ask): number | undefined {
  const sent = ask.body.order_id;
  if (!sent) return undefined;
  const order = paidOrders(ask).find(({ id }) => id === sent);
  return order?.id ?? refuse(403, 'You can share a moment from your own paid bookings');
}
