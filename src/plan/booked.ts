import type { Order } from '../market/types';
import { myOrders } from '../places/orders/my-orders';
import { isOff, unpaid } from '../places/orders/states';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { type Html, html } from '../shell/markup';
import { thePlan } from './trip-plan/plan';
import type { PlanBooking } from './trip-plan/types';

/** What is booked already, here or by a friend who has the same plan: no planner sells it again. */

type Sold = Pick<CatalogueItem, 'srvId'>;

/** The orders that hold; one that waits for its money lies in the cart itself. */
export const held = (): Order[] => (myOrders() ?? []).filter(order => !isOff(order) && !unpaid(order));

export const bookingOf = ({ srvId }: Sold, day = ''): Order | undefined =>
  held().find(({ item, date_for }) => item.id === srvId && (date_for ?? '') === day);

/** What friends have booked of the plan, by the thing's server id and its day. */
export const friendsBooked = (): Record<string, PlanBooking> => thePlan()?.booked ?? {};

const byFriend = ({ srvId }: Sold, day = ''): PlanBooking | undefined => friendsBooked()[`${srvId}@${day}`];

export const isBooked = (item: Sold, day?: string): boolean =>
  (bookingOf(item, day) ?? byFriend(item, day)) !== undefined;

/** Says who has booked it; nothing while nobody has. */
export function bookedText(item: Sold, day: string): Html | undefined {
  if (bookingOf(item, day)) return html`Booked`;
  const friend = byFriend(item, day);
  return friend && byText(friend);
}

export const byText = ({ by }: PlanBooking): Html =>
  by ? html`Booked by ${by}` : html`Booked by your friend`;

/** The hour that was chosen for a thing on a day: it is booked for it, or lies in the cart. */
export const chosenHour = (item: Sold, day: string): string | undefined =>
  bookingOf(item, day)?.time ??
  byFriend(item, day)?.time ??
  V30.cart.find(({ sid, date }) => sid === item.srvId && date === day)?.time;
