import { joined } from '../../../src/shell/text/text';
import { sailorOf } from '../../boats/captains/sailors';
import type { Concerned } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import type { KeptDelivery } from './kept-deliveries';
import { whichDelivery } from './under-way';

declare module '../../concerned/people' {
  interface Bookings {
    /** What is carried to somebody's door. */
    delivery: KeptDelivery;
  }
}

/** Who brings it: somebody of the team, or the boat that its guest has sent it with. */
export function carriersOf(town: Town, { runner, ride: code }: KeptDelivery): Concerned[] {
  const ride = code ? town.rides?.find(one => one.code === code) : undefined;
  const boat = ride?.boat ? withId(town.boats, ride.boat) : undefined;
  const staff = town.food_staff?.find(({ id }) => id === runner);
  return [
    ...sailorOf(town, boat).map(one => ({ ...one, as: 'brings' as const })),
    ...(staff
      ? [{ as: 'brings', person: staff.user_id ?? undefined, name: staff.name, link: '?go=carry' } as const]
      : []),
  ];
}

export const deliveryPeople = (town: Town, delivery: KeptDelivery): Concerned[] => [
  { as: 'pays', person: delivery.person, link: '?go=bring' },
  ...carriersOf(town, delivery),
];

export const deliveryNeeds = (town: Town, delivery: KeptDelivery, _: Concerned, more: string): string =>
  joined(whichDelivery(town, delivery), delivery.drop.text, more);
