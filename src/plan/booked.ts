import { otherTrips } from '../market/trips/other-trips';
import type { Order } from '../market/types';
import { itemBySrv, v30Item } from '../places/catalogue/find';
import { myOrders } from '../places/orders/my-orders';
import { notAsBooked } from '../places/orders/order-words';
import { isOff, unpaid } from '../places/orders/states';
import { type Guests, quantityOf } from '../places/prices/price';
import { countOf } from '../places/sharing/for-how-many';
import { isSameThing, lineThing, thingKey } from '../places/sharing/same-thing';
import { sharedAs, sharedCarts, sharedFor } from '../places/sharing/shared-carts';
import { V30 } from '../places/state';
import type { CatalogueItem } from '../places/types';
import { nice } from '../shell/calendar/dates';
import { dotted, type Html, html, label, nothing } from '../shell/markup';
import { beginsIn, PARTS } from './hours';
import type { DayPick } from './my-days/types';
import { party, planGuests } from './party';
import { type Paid, thingAt, thingOf } from './trip-plan/paid';
import { thePlan } from './trip-plan/plan';
import type { PlanBooking } from './trip-plan/types';

/** What is booked already, here or by a friend who has the same plan or cart: no planner sells it again. */

type Sold = Pick<CatalogueItem, 'srvId'>;

/** The orders that hold; one that waits for its money lies in the cart itself. */
export const held = (): Order[] => (myOrders() ?? []).filter(order => !isOff(order) && !unpaid(order));

/** When the plan has a thing on its day, by the keys of `thingKey`. */
function plannedAs(thing: string): string[] {
  const item = itemOf(thing);
  const days = (thePlan()?.days ?? []).filter(({ date }) => thing.includes(`@${date}`));
  return days.flatMap(({ date, slots }) =>
    PARTS.flatMap(part => {
      const slot = slots[part];
      return item && slot && 'id' in slot && slot.id === item.id
        ? thingKey(item.srvId, date, slot.time ?? beginsIn(item, date, part))
        : [];
    }),
  );
}

/** Whether two keys mean the same one of what is shared with friends, or else planned: a day may have two boats. */
export const isSame = (one: string, other: string): boolean =>
  isSameThing(one, other, () => {
    const shared = sharedAs(one);
    return shared.length ? shared : plannedAs(one);
  });

/** What is booked for a day, or was until it was moved to another one. */
export function bookingOf({ srvId }: Sold, day = '', hour?: string): Order | undefined {
  const thing = thingKey(srvId, day, hour);
  const own = held().filter(({ item }) => item.id === srvId);
  return (
    own.find(({ date_for, time }) => isSame(thingKey(srvId, date_for, time), thing)) ??
    own.find(({ moved_from, time }) => moved_from && isSame(thingKey(srvId, moved_from, time), thing))
  );
}

/** What a booking is in plans and carts: a thing on the day for which it was wanted. */
export const wantedAs = ({ item, date_for, moved_from, time }: Order): string =>
  thingKey(item.id, moved_from ?? date_for, time);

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

/** Friends' carts call a line alike once they were shared; what each has put there from a plan, or anew, they do not. */
const isCalledAlike = (line: string): boolean =>
  V30.cart.some(({ key }) => key === line) || sharedCarts().some(({ lines }) => lines?.includes(line));

/** What friends have booked of a thing, each for themselves; of a line of the cart, as far as they say which it was. */
const partsOf = (thing: string, line?: string): PlanBooking[] =>
  Object.entries(friendsBooked()).flatMap(([entry, part]) => {
    if (line && part.line && isCalledAlike(part.line)) return part.line === line ? [part] : [];
    const moved = part.day && thingKey(Number(entry.split('@')[0]), part.day, part.time);
    return isSame(thingAt(entry, part), thing) || (moved && isSame(moved, thing)) ? [part] : [];
  });

const itemOf = (thing: string): CatalogueItem | undefined => itemBySrv(thing.split('@')[0]!);

/** For how many these bookings of a thing are; a phone that has not said it means everybody. */
export function countOfAll(thing: string, bookings: readonly PlanBooking[]): number {
  const item = itemOf(thing);
  const count = (one: PlanBooking): number => (item ? countOf(item, one) : one.people) ?? Infinity;
  return bookings.reduce((sum, one) => sum + count(one), 0);
}

export const friendsCount = (thing: string, line?: string): number => countOfAll(thing, partsOf(thing, line));

/** So many children and helpers come with them. */
export const withThem = (thing: string, line?: string): { kids: number; helpers: number } =>
  partsOf(thing, line).reduce(
    (all, { kids = 0, helpers = 0 }) => ({ kids: all.kids + kids, helpers: all.helpers + helpers }),
    { kids: 0, helpers: 0 },
  );

/** For how many friends want a thing together: as the cart says that they share, else everybody in the plan. */
export function wantedOf(thing: string): number {
  const shared = sharedFor(thing);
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

const byFriend = ({ srvId }: Sold, day?: string, hour?: string): PlanBooking | undefined =>
  byFriends(thingKey(srvId, day, hour));

export const isBooked = (item: Sold, day?: string, hour?: string): boolean =>
  (bookingOf(item, day, hour) ?? byFriend(item, day, hour)) !== undefined;

/** Those of a party for whom friends have not booked it yet. */
export function stillFor(item: Sold, guests: Guests, hour?: string): Guests {
  const left = guests.people - friendsCount(thingKey(item.srvId, guests.date, hour));
  return left > 0 ? { ...guests, people: left } : guests;
}

/** Says how it stands, who has booked it, and for which day once it was moved; nothing while nobody has. */
export function bookedText(item: Sold, day: string, hour?: string): Html | undefined {
  const [own, friend] = [bookingOf(item, day, hour), byFriend(item, day, hour)];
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

/** The hour that was chosen for a thing on a day: it is booked for it, or lies in the cart. `about` says which of two is meant. */
export const chosenHour = (item: Sold, day: string, about?: string): string | undefined =>
  bookingOf(item, day, about)?.time ??
  partsOf(thingKey(item.srvId, day, about))[0]?.time ??
  V30.cart.find(line => line.date === day && isSame(lineThing(line), thingKey(item.srvId, day, about)))?.time;
