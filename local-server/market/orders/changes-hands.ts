import type { Business, Listing, Town } from '../../store/town';
import { wasHad } from './kept-order';
import { openOrders } from './open-orders';
import { tellBusiness, tellHow } from './order-notes';

/** What a business has sold and still owes goes along with its listings; what is over stays in the books of who had it. */
export function changesHands(town: Town, items: readonly Listing[], to: Business): void {
  const { id, slug, name, whatsapp, phone } = to;
  for (const order of openOrders(town)) {
    if (order.business === id || wasHad(order) || !items.some(item => item.id === order.item.id)) continue;
    tellBusiness(town, order, 'Another business has this booking now', name);
    Object.assign(order, { business: id, provider: { slug, name, whatsapp, phone } });
    tellBusiness(town, order, 'You have this booking now');
    tellHow(town, order, 'Another business expects you now');
  }
}
