/*
 * Lists the people whom a delivery concerns, and words what one of them has to know about it. Both
 * are worked out from the town and the delivery passed in, so the words follow the status of that
 * moment.
 */
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { joined } from '../../../src/shell/text/text';
import type { Concerned } from '../../concerned/people';
import { isGuest } from '../../concerned/tell';
import { whoComes } from '../../concerned/who-comes';
import type { Town } from '../../store/town';
import { linkByKey } from '../orders/order-notes';
import { carriersOf } from './carriers';
import type { KeptDelivery } from './kept-deliveries';
import { orderIn, receiverOf, shopsOf, whichDelivery } from './under-way';

export const deliveryPeople = (town: Town, delivery: KeptDelivery): Concerned[] => [
  { as: 'pays', person: delivery.person, link: '?go=bring' },
  ...takesIt(town, delivery),
  ...carriersOf(town, delivery),
];

function takesIt(town: Town, delivery: KeptDelivery): Concerned[] {
  const order = orderIn(town, delivery);
  return order ? whoComes(town, order.comes, delivery.person, linkByKey(order)) : [];
}

const called = ({ name, phone }: Partial<WhoComes>): string => joined(name, phone && `+${phone}`);

export function deliveryNeeds(town: Town, delivery: KeptDelivery, one: Concerned, more: string): string {
  const isGone = delivery.status === 'on_the_way';
  // A guest reads who carries it once it is on the way; anybody else reads the shops until then,
  // and the receiver at any time. For a guest before that this is false, which the fallback below
  // turns into no words.
  const others = isGuest(one)
    ? isGone && carriersOf(town, delivery).map(called)
    : [!isGone && shopsOf(town, delivery), called(receiverOf(town, delivery))];
  return joined(whichDelivery(town, delivery), delivery.drop.text, more, ...(others || []));
}
