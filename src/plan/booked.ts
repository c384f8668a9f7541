import { otherTrips } from '../market/trips/other-trips';
import type { Order } from '../market/types';
import { itemBySrv, v30Item } from '../places/catalogue/find';
import { myOrders } from '../places/orders/my-orders';
import { isOff, unpaid } from '../places/orders/states';
import { sharedCarts, thingKey } from '../places/sharing/shared-carts';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { type Html, html } from '../shell/markup';
import type { DayPick } from './my-days/types';
import { thePlan } from './trip-plan/plan';
import type { PlanBooking } from './trip-plan/types';

/** What is booked already, here or by a friend who has the same plan or cart: no planner sells it again. */

type Sold = Pick<CatalogueItem, 'srvId'>;

/** The orders that hold; one that waits for its money lies in the cart itself. */
export const held = (): Order[] => (myOrders() ?? []).filter(order => !isOff(order) && !unpaid(order));

export const bookingOf = ({ srvId }: Sold, day = ''): Order | undefined =>
  held().find(({ item, date_for }) => item.id === srvId && (date_for ?? '') === day);

/** What friends have booked, by `thingKey`; a seat on a shared sail by the key of its pick. */
export const friendsBooked = (): Record<string, PlanBooking> =>
  Object.assign({}, ...sharedCarts().map(({ booked }) => booked), thePlan()?.booked);

/** The same as orders are read, each with its listing. */
export const friendsOrders = () =>
  Object.entries(friendsBooked()).flatMap(([key, { by, ...order }]) => {
    const [srvId = '', date_for = ''] = key.split('@');
    const listing = date_for ? itemBySrv(srvId) : undefined;
    return listing ? [{ ...order, key, by, listing, cat: listing.cat as string, date_for }] : [];
  });

const byFriend = ({ srvId }: Sold, day = ''): PlanBooking | undefined =>
  friendsBooked()[thingKey(srvId, day)];

export const isBooked = (item: Sold, day?: string): boolean =>
  (bookingOf(item, day) ?? byFriend(item, day)) !== undefined;

const whose = (own: unknown, friend?: PlanBooking): Html | undefined =>
  own ? html`Booked` : friend && byText(friend);

/** Says who has booked it; nothing while nobody has. */
export const bookedText = (item: Sold, day: string): Html | undefined =>
  whose(bookingOf(item, day), byFriend(item, day));

/** The own seats on a shared sail. */
export const seatsOn = (sail: string): ReturnType<typeof otherTrips>[number] | undefined =>
  otherTrips().find(trip => trip.sail === sail && trip.tab < 2);

/** The same for what somebody has picked. */
export function pickBooked({ kind, ref, d, k }: DayPick): Html | undefined {
  if (kind === 'sail') return whose(seatsOn(String(ref)), friendsBooked()[k]);
  const item = kind === 'it' ? v30Item(ref) : undefined;
  return item && bookedText(item, d);
}

export const byText = ({ by }: PlanBooking): Html =>
  by ? html`Booked by ${by}` : html`Booked by your friend`;

/** The hour that was chosen for a thing on a day: it is booked for it, or lies in the cart. */
export const chosenHour = (item: Sold, day: string): string | undefined =>
  bookingOf(item, day)?.time ??
  byFriend(item, day)?.time ??
  V30.cart.find(({ sid, date }) => sid === item.srvId && date === day)?.time;
