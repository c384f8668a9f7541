import { otherTrips } from '../market/trips/other-trips';
import type { Order } from '../market/types';
import { itemBySrv, v30Item } from '../places/catalogue/find';
import { myOrders } from '../places/orders/my-orders';
import { notAsBooked } from '../places/orders/order-words';
import { isOff, unpaid } from '../places/orders/states';
import { type Guests, quantityOf } from '../places/prices/price';
import { countOf } from '../places/sharing/for-how-many';
import { sharedCarts, thingKey } from '../places/sharing/shared-carts';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { nice } from '../shell/calendar/dates';
import { dotted, type Html, html, label, nothing } from '../shell/markup';
import type { DayPick } from './my-days/types';
import { party, planGuests } from './party';
import { type Paid, thingOf } from './trip-plan/paid';
import { thePlan } from './trip-plan/plan';
import type { PlanBooking } from './trip-plan/types';

/** What is booked already, here or by a friend who has the same plan or cart: no planner sells it again. */

type Sold = Pick<CatalogueItem, 'srvId'>;

/** The orders that hold; one that waits for its money lies in the cart itself. */
export const held = (): Order[] => (myOrders() ?? []).filter(order => !isOff(order) && !unpaid(order));

/** What is booked for a day, or was until it was moved to another one. */
export function bookingOf({ srvId }: Sold, day = ''): Order | undefined {
  const own = held().filter(({ item }) => item.id === srvId);
  return own.find(({ date_for }) => (date_for ?? '') === day) ?? own.find(one => one.moved_from === day);
}

/** What a booking is in plans and carts: a thing on the day for which it was wanted. */
export const wantedAs = ({ item, date_for, moved_from }: Order): string =>
  thingKey(item.id, moved_from ?? date_for);

/** How a booking stands: `booked` says that it holds. */
export const howItStands = (order: Pick<Order, 'gone' | 'unsure'>, booked: Html): Html => {
  const instead = notAsBooked(order);
  return instead ? html`${label(instead)}` : booked;
};

/** What friends have booked, by the entries of `thingKey`; a seat on a shared sail by those of its pick's key. */
export const friendsBooked = (): Paid =>
  Object.assign({}, ...sharedCarts().map(({ booked }) => booked), thePlan()?.booked);

/** The same as orders are read, each with its listing. */
export const friendsOrders = () =>
  Object.entries(friendsBooked()).flatMap(([key, { by, ...order }]) => {
    const [srvId = '', wanted = ''] = thingOf(key).split('@');
    const { day: date_for = wanted } = order;
    const listing = date_for ? itemBySrv(srvId) : undefined;
    return listing ? [{ ...order, key, by, listing, cat: listing.cat as string, date_for }] : [];
  });

/** What friends have booked of a thing, each for themselves. */
const partsOf = (thing: string): PlanBooking[] =>
  Object.entries(friendsBooked()).flatMap(([entry, part]) => {
    const wanted = thingOf(entry);
    return [wanted, part.day && thingKey(Number(wanted.split('@')[0]), part.day)].includes(thing)
      ? [part]
      : [];
  });

const itemOf = (thing: string): CatalogueItem | undefined => itemBySrv(thing.split('@')[0]!);

/** For how many these bookings of a thing are; a phone that has not said it means everybody. */
export function countOfAll(thing: string, bookings: readonly PlanBooking[]): number {
  const item = itemOf(thing);
  const count = (one: PlanBooking): number => (item ? countOf(item, one) : one.people) ?? Infinity;
  return bookings.reduce((sum, one) => sum + count(one), 0);
}

export const friendsCount = (thing: string): number => countOfAll(thing, partsOf(thing));

/** So many children and helpers come with them. */
export const withThem = (thing: string): { kids: number; helpers: number } =>
  partsOf(thing).reduce(
    (all, { kids = 0, helpers = 0 }) => ({ kids: all.kids + kids, helpers: all.helpers + helpers }),
    { kids: 0, helpers: 0 },
  );

/** For how many friends want a thing together: as the cart says that they share, else everybody in the plan. */
export function wantedOf(thing: string): number {
  const [shared] = sharedCarts().flatMap(({ many }) => many?.[thing] ?? []);
  if (shared) return shared;
  const [item, plan] = [itemOf(thing), thePlan()];
  const guests = plan?.token ? planGuests(plan) : party();
  const { people } = guests;
  return (item ? countOf(item, { people, qty: quantityOf(item, guests) }) : people) ?? 1;
}

/** Friends have booked a thing for everybody. */
function byFriends(thing: string): PlanBooking | undefined {
  const parts = partsOf(thing);
  if (!parts.length || countOfAll(thing, parts) < wantedOf(thing)) return undefined;
  return { ...parts[0], by: namesOf(parts) };
}

export const namesOf = (parts: readonly PlanBooking[]): string =>
  [...new Set(parts.map(({ by }) => by))].filter(Boolean).join(', ');

const byFriend = ({ srvId }: Sold, day?: string): PlanBooking | undefined => byFriends(thingKey(srvId, day));

export const isBooked = (item: Sold, day?: string): boolean =>
  (bookingOf(item, day) ?? byFriend(item, day)) !== undefined;

/** Those of a party for whom friends have not booked it yet. */
export function stillFor(item: Sold, guests: Guests): Guests {
  const left = guests.people - friendsCount(thingKey(item.srvId, guests.date));
  return left > 0 ? { ...guests, people: left } : guests;
}

/** Says how it stands, who has booked it, and for which day once it was moved; nothing while nobody has. */
export function bookedText(item: Sold, day: string): Html | undefined {
  const [own, friend] = [bookingOf(item, day), byFriend(item, day)];
  const on = own ? own.date_for : friend?.day;
  const says = own ? howItStands(own, html`Booked`) : friend && byText(friend);
  return says && dotted(says, on && on !== day && nice(on));
}

/** The own seats on a shared sail. */
export const seatsOn = (sail: string): ReturnType<typeof otherTrips>[number] | undefined =>
  otherTrips().find(trip => trip.sail === sail && trip.tab < 2);

/** The same for what somebody has picked. */
export function pickBooked({ kind, ref, d, k }: DayPick): Html | undefined {
  if (kind === 'sail') {
    const friend = byFriends(k);
    return seatsOn(String(ref)) ? html`Booked` : friend && byText(friend);
  }
  const item = kind === 'it' ? v30Item(ref) : undefined;
  return item && bookedText(item, d);
}

export const byText = ({ by, unsure }: PlanBooking): Html =>
  dotted(
    by ? html`Booked by ${by}` : html`Booked by your friend`,
    unsure && howItStands({ unsure }, nothing),
  );

/** The hour that was chosen for a thing on a day: it is booked for it, or lies in the cart. */
export const chosenHour = (item: Sold, day: string): string | undefined =>
  bookingOf(item, day)?.time ??
  partsOf(thingKey(item.srvId, day))[0]?.time ??
  V30.cart.find(({ sid, date }) => sid === item.srvId && date === day)?.time;
