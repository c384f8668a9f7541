/*
 * Tells the town's shared lists how to treat a delivery: who has to do with it, what is owed or
 * waited for, what it earns and where it stands in a day or a guest's trip. The answers are worked
 * out from the kept delivery and its orders at the moment of asking, so nothing is stored here.
 * Much of it ends once a delivery is no longer open.
 */
import type { DeliveryStatus } from '../../../src/market/delivery/types';
import { momentOf } from '../../../src/shell/calendar/dates';
import { deliveryEarns } from '../../business/ledger/entries';
import { brings } from '../../business/owner/apart';
import { inHandsOf, type KindOf } from '../../concerned/kind';
import { isUnsettled } from '../../concerned/took-place/words';
import type { Step } from '../../me/trips/steps';
import { carriersOf } from './carriers';
import { deliveryNeeds, deliveryPeople } from './delivery-people';
import { atDoor, deliveriesOf, isOpen, type KeptDelivery, thereBy } from './kept-deliveries';
import { broughtBy, deliveryWaits, handedOn, leaves, packingWaits, receiverOf } from './under-way';

/** What is carried to somebody's door. */
export const deliveryKind: KindOf<KeptDelivery> = {
  proof: 'What it brings are orders, which have the words',
  boats: 'Its carrier says when it comes',
  all: deliveriesOf,
  people: deliveryPeople,
  needs: deliveryNeeds,
  owed: (town, one) => (isOpen(one) ? inHandsOf(one.runner, () => handedOn(town, one)) : []),
  // As long as one of its orders is unsettled, neither the carrier nor the shops are asked to do
  // anything.
  waits: (town, one) =>
    one.orders.some(code => isUnsettled(town, 'order', code))
      ? []
      : [deliveryWaits(town, one), ...packingWaits(town, one)],
  earns: deliveryEarns,
  told: 'What it brings are orders, which stand there',
  day(town, one, day) {
    // An unpaid delivery takes up nobody's day, since it may still be given up.
    if (!isOpen(one) || one.status === 'awaiting_payment') return [];
    const title = broughtBy(town, one)
      .map(({ item }) => item.title)
      .join(', ');
    // A carrier without a person of their own is stood for by those they are reached through; with
    // neither, nobody is added.
    const by = carriersOf(town, one).flatMap(({ person, through = [] }) => person ?? through);
    // What goes along with a ride takes no time of its own.
    const takes = one.ride ? undefined : { from: leaves(one), until: thereBy(one) };
    const client = receiverOf(town, one);
    return brings(thereBy(one), day, { title, client, opens: 'carry', by, takes, cash: atDoor(one) });
  },
  // Shown to the guest it belongs to, and to nobody else who has to do with it.
  steps: (_, one, person) => (one.person === person ? [step(one)] : []),
};

const BROUGHT: Record<DeliveryStatus, string> = {
  awaiting_payment: 'Waiting for payment',
  packing: 'Being packed',
  on_the_way: 'On the way',
  delivered: 'Delivered',
};

function step({ when_at, drop, status, drop_code, orders }: KeptDelivery): Step {
  // Rounded to whole minutes: 90 seconds before the time gives 2, and 20 seconds gives 0. Zero and
  // less are left out below, so a late carrier shows no minutes.
  const minutes = Math.round((momentOf(when_at) - Date.now()) / 60_000);
  const title = orders.length === 1 ? 'Delivery of 1 thing' : `Delivery of ${orders.length} things`;
  const about = { kind: 'delivery', at: when_at, who: drop.text, status: BROUGHT[status], title } as const;
  return {
    ...about,
    eta_min: status === 'on_the_way' && minutes > 0 ? minutes : undefined,
    drop_code: status === 'delivered' ? undefined : drop_code,
  };
}
