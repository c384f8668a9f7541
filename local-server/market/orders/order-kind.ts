import { isToPay, isUnderWay } from '../../../src/places/orders/states';
import { business, guest, type KindOf, type Owed, type Party } from '../../concerned/kind';
import type { Town } from '../../store/town';
import { type KeptOrder, listingOf, wasHad } from './kept-order';
import { orderOff } from './not-offered';
import { openOrders } from './open-orders';
import { orderNeeds, orderPeople } from './order-people';
import { orderWaits } from './order-waits';

/** Everything that is booked or bought from a business: rooms, outings, tables, meals and shopping. */
export const orderKind: KindOf<KeptOrder> = {
  all: ({ orders }) => orders,
  open: openOrders,
  people: orderPeople,
  needs: orderNeeds,
  owed,
  waits: (town, order) => [orderWaits(town, order)],
};

function owed(town: Town, order: KeptOrder): Owed[] {
  const { parent_id, boat_id } = listingOf(town, order) ?? {};
  const by: Party[] = [business(order.business), `listing ${order.item.id!}`];
  if (parent_id) by.push(`listing ${parent_id}`);
  if (boat_id) by.push(`boat ${boat_id}`);
  // What it needs is seen to in lacking.ts, by whichever road it goes.
  if (!isToPay(order))
    return [{ what: isUnderWay(order) && !wasHad(order) ? 'order' : 'past', by, to: [order.person] }];
  // What is no longer offered ends by itself: not-offered.ts.
  return [{ what: 'asked', by, needs: [guest(order.person)], off: () => orderOff(town, order, 'Cancelled') }];
}
