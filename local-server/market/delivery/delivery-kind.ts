import { carrier, type KindOf, type Owed } from '../../concerned/kind';
import { deliveryNeeds, deliveryPeople } from './delivery-people';
import { deliveriesOf, isOpen, type KeptDelivery } from './kept-deliveries';
import { deliveryWaits, handedOn } from './under-way';

/** What is carried to somebody's door. */
export const deliveryKind: KindOf<KeptDelivery> = {
  all: deliveriesOf,
  people: deliveryPeople,
  needs: deliveryNeeds,
  owed: (town, one) => (isOpen(one) ? inHandsOf(one.runner, () => handedOn(town, one)) : []),
  waits: (town, one) => [deliveryWaits(town, one)],
};

/** Whoever carries something brings it, or the next one does. */
export const inHandsOf = (runner: number | undefined, off: () => void): Owed[] =>
  runner === undefined ? [] : [{ what: 'carrying', by: [carrier(runner)], needs: [carrier(runner)], off }];
