import type { Order } from '../../../src/market/types';
import { BY_LINK, type LinkedOrder } from '../../../src/places/orders/by-link';
import { lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import type { Town } from '../../store/town';
import { carriersOf } from '../delivery/carriers';
import { atDoor, deliveryWith } from '../delivery/kept-deliveries';
import { guestOf, type KeptOrder } from './kept-order';
import { meetingOf } from './meeting';
import { forGuest } from './order-routes';

/** A booking for whoever has only its link: they come along, arrive, or take it at the door. */
export const linkedOrderRoutes: Routes = {
  'GET booked/:key': (ask): LinkedOrder => {
    const order = orderWithKey(ask);
    const shown = forGuest(ask, order);
    return {
      ...(Object.fromEntries(BY_LINK.map(name => [name, shown[name]])) as Pick<
        Order,
        (typeof BY_LINK)[number]
      >),
      by: guestOf(ask.town, order).name,
      whom: order.comes?.name,
      ...meetingOf(order),
      ...(order.comes && atTheDoor(ask.town, order, shown)),
    };
  },
};

/** So many days somebody may still call about what they have left there. Then it is nobody's concern where they were. */
const LOOKS_BACK = 7;

function orderWithKey({ town, params }: Ask): KeptOrder {
  const order =
    town.orders.find(({ key }) => key !== undefined && key === params.key) ??
    refuse(404, 'This booking is not known here: ask whoever booked it for the link again');
  const last = lastDay(order);
  return last && last < townDay(-LOOKS_BACK) ? refuse(404, 'This booking is over') : order;
}

/** Whoever takes it says the code, has the cash ready, and calls the one who brings it. */
function atTheDoor(town: Town, order: KeptOrder, { handover, provider }: Order): Partial<LinkedOrder> {
  const delivery = deliveryWith(town, order);
  const [carrier] = delivery?.status === 'on_the_way' ? carriersOf(town, delivery) : [];
  const { name = '', phone } = carrier ?? {};
  return {
    handover,
    cash: delivery && atDoor(delivery),
    provider: phone ? { slug: '', name, phone } : provider,
  };
}
