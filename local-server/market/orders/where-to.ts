import type { Drop } from '../../../src/market/delivery/types';
import { comesToGuest, placeIn, placeWords, toPlace } from '../../../src/places/orders/booking-note';
import { isBought, isOff, isOpen, isUnderWay, lastDay } from '../../../src/places/orders/states';
import { houseName } from '../../../src/places/orders/where-to';
import { momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { refuse } from '../../asking/ask';
import { isGuest, tell } from '../../concerned/tell';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { quote, villageOf } from '../delivery/delivery';
import { deliveryWith, type KeptDelivery } from '../delivery/kept-deliveries';
import { aloneFee } from '../delivery/rounds';
import { broughtBy, giveUp, leaves } from '../delivery/under-way';
import { tellCarrier } from '../food/staff';
import { cooksFrom } from '../food/stages';
import { foodMoves } from '../food/with-trip';
import type { KitchenOrder } from '../food/work';
import { foodOff } from './ending';
import { type KeptOrder, listingOf } from './kept-order';
import { openOrders } from './open-orders';
import { tellBusiness, tellGuest, whichOrder } from './order-notes';

declare module './kept-order' {
  interface KeptOrder {
    /** The booked house to which a meal goes. */
    house?: string;
    /** The place to which it was to go is off: until then its guest says where it goes now. */
    asks?: number;
    /** What its guest has said of that before paying. */
    bring_to?: Drop | 'collected';
  }
}

/**
 * What was sent to a booking leans on it. Whatever moves or ends a booking, or gives its guest another house, says so here:
 * what was to come there goes along, or its guest is asked, and whoever cooks, packs, carries or comes reads the same.
 */

/** A booking by its code, or a shared sail by its token. */
export interface Place {
  code: string;
  person: number;
  title: string;
}

/** Something that is to come to a place: a meal, a delivery, or somebody. */
interface Sent {
  /** The orders that come with it; its guest knows it by the first. */
  orders: [KeptOrder, ...KeptOrder[]];
  day: string;
  /** Where it leans on a booking, the code of that. */
  place?: string;
  /** Until then it has to be known where it goes. */
  by: number;
  /** Its place stands in the booking itself: whoever has not paid yet is asked, too, for nobody asks them when they do. */
  inNote?: true;
  /** When it is wanted; what was paid for bringing it, and who of the team does. */
  when?: string;
  fee?: number;
  carrier?: number;
  /** Writes the place down where everybody reads it; none while its guest is asked. */
  goTo(drop?: Drop): void;
  /** Nobody has said where. */
  inVain(why: string): void;
}

const ASKED = 'Not known yet: the guest is asked';
/** Somebody who is asked has at least so long to answer. */
const ANSWER = 30 * 60_000;

const inWords = (drop: Drop): string => [...new Set([drop.text, villageOf(drop)])].filter(Boolean).join(', ');

function meal(town: Town, order: KitchenOrder): Sent {
  const { code, food, house } = order;
  const extras = town.orders.filter(one => one.food?.extra_of === code && isOpen(one));
  const paid = town.payments.findLast(({ came, delivery }) => came && delivery?.orders.includes(code));
  return {
    orders: [order, ...extras],
    day: dayOf(order),
    place: house ?? food.trip,
    by: cooksFrom(food),
    when: food.slot,
    fee: paid?.delivery?.fee,
    carrier: food.runner,
    goTo(drop) {
      const to = drop ? inWords(drop) : isUnderWay(order) ? ASKED : undefined;
      order.house = drop?.trip;
      for (const one of this.orders)
        Object.assign(one.food!, { to, village: drop && villageOf(drop), trip: undefined });
    },
    // What is cooked already the team brings to somebody who can be called.
    inVain(why) {
      if (food.stage !== 'new' && food.stage !== 'accepted') return;
      for (const one of this.orders) foodOff(town, one as KitchenOrder, Date.now(), why);
    },
  };
}

const bag = (town: Town, delivery: KeptDelivery): Sent => ({
  orders: broughtBy(town, delivery) as Sent['orders'],
  day: delivery.when_at.slice(0, 10),
  place: delivery.trip,
  by: leaves(delivery),
  when: townTime(delivery.by),
  fee: aloneFee(delivery),
  carrier: delivery.runner,
  goTo(drop) {
    const to = drop ? inWords(drop) : ASKED;
    Object.assign(delivery, { to, drop: { text: drop?.text ?? ASKED }, trip: drop?.trip, missed: undefined });
  },
  inVain: why => giveUp(town, delivery, why),
});

/** Somebody comes to the guest, or takes them there: the business has read where. */
const visit = (town: Town, order: KeptOrder): Sent => ({
  orders: [order],
  day: dayOf(order),
  place: namedSo(town, order, placeIn(order.note)).at(-1)?.code,
  by: momentOf(`${order.date_for} ${order.time || '23:59'}`),
  inNote: true,
  goTo(drop) {
    // A booked house is known by its name alone.
    order.note = toPlace(order.note, drop ? (drop.trip ? drop.text : inWords(drop)) : ASKED);
  },
  inVain() {
    if (isUnderWay(order)) tellBusiness(town, order, 'Your guest has not said where to come: call them');
  },
});

const CARRIED = ['onway', 'delivered', 'declined'];

/** What is to come to its guest with an order, as long as it has not left. */
function sentWith(town: Town, order: KeptOrder): Sent | undefined {
  const { food } = order;
  if (food)
    return food.extra_of || CARRIED.includes(food.stage) ? undefined : meal(town, order as KitchenOrder);
  const delivery = deliveryWith(town, order);
  if (delivery) return delivery.status === 'on_the_way' && !delivery.missed ? undefined : bag(town, delivery);
  return placeIn(order.note) ? visit(town, order) : undefined;
}

/** All that a person waits for, each once. */
const sentTo = (town: Town, person: number): Sent[] =>
  town.orders
    .filter(order => order.person === person && isOpen(order))
    .flatMap(order => {
      const sent = sentWith(town, order);
      return sent?.orders[0] === order ? sent : [];
    });

type Guest = Pick<KeptOrder, 'person' | 'date_for'>;

const dayOf = ({ date_for }: Guest): string => date_for ?? townDay();

// ---- houses ----

const nameOf = (town: Town, house: KeptOrder): string =>
  houseName(house.item.title, listingOf(town, house)?.kind, house.provider?.name);

const sleepsOn = (house: KeptOrder, day: string): boolean =>
  house.cat === 'stay' && Boolean(house.date_for) && house.date_for! <= day && lastDay(house) >= day;

const housesOn = (town: Town, person: number, day: string): KeptOrder[] =>
  town.orders.filter(one => one.person === person && sleepsOn(one, day));

/** The houses that somebody means by a name: also those that are off. */
const namedSo = (town: Town, { person, date_for }: Guest, name = ''): KeptOrder[] =>
  housesOn(town, person, dayOf({ person, date_for })).filter(
    one => placeWords(nameOf(town, one)) === placeWords(name),
  );

/** The one that they have booked for that day. */
export const houseCalled = (town: Town, guest: Guest, name: string): KeptOrder | undefined =>
  namedSo(town, guest, name).findLast(one => !isOff(one));

/** Where things are brought that go to a booked house. */
function dropAt(town: Town, house: KeptOrder): Drop {
  const { area, lat, lng } = listingOf(town, house) ?? {};
  return { kind: 'house', text: nameOf(town, house), area, lat, lng, when: '', trip: house.code };
}

// ---- what becomes of it ----

/** Why it cannot be brought to another place for what was paid; empty when it can. */
function whyNotTo(town: Town, { orders, fee, when = '' }: Sent, drop: Drop): string {
  if (fee === undefined) return '';
  const items = orders.flatMap(order => listingOf(town, order) ?? []);
  const isAhead = when !== '' && momentOf(when) > Date.now();
  const asked = quote(town, items, { ...drop, when: isAhead ? when : '' });
  if (asked.fee === null) return asked.note ?? '';
  const more = asked.fee - fee;
  return more > 0 ? `It costs ${money0(more)} more to bring it there: choose a place that is nearer` : '';
}

function tellAll(town: Town, { orders, carrier }: Sent, title: string, to = ''): void {
  for (const order of orders)
    if (isUnderWay(order) && order.status !== 'on_the_way') tellBusiness(town, order, title);
  const link = orders[0].food ? '?go=runs' : '?go=carry';
  if (carrier !== undefined) tellCarrier(town, carrier, title, joined(whichOrder(orders[0]), to), link);
}

function goesThere(town: Town, sent: Sent, drop: Drop): void {
  for (const order of sent.orders) delete order.asks;
  sent.goTo(drop);
  tellAll(town, sent, 'The place has changed', inWords(drop));
}

function asks(town: Town, sent: Sent, { title }: Place): void {
  sent.goTo();
  const [order] = sent.orders;
  // Who has not paid for what is brought is asked when they do.
  if (!sent.inNote && !sent.orders.some(isUnderWay)) return;
  const until = Math.max(sent.by, Date.now() + ANSWER);
  for (const one of sent.orders) one.asks = until;
  tellAll(town, sent, 'Wait: the place is off, and the guest is asked for another one', title);
  const question = comesToGuest(order) ? 'Where should they come now?' : 'Where should it go now?';
  tellGuest(town, order, question, `${title} is off`, `?order=${order.code}`);
}

/** Somebody stands there with it, and nobody takes it: they wait for a word, and bring it back without one. */
export function nobodyThere(town: Town, delivery: KeptDelivery): void {
  if (delivery.status !== 'on_the_way' || delivery.missed) return;
  delivery.missed = true;
  const orders = broughtBy(town, delivery);
  for (const order of orders) order.asks = Date.now() + ANSWER;
  const title = 'Nobody was there to take it: say where it goes now';
  tell(town, ['delivery', delivery], one =>
    isGuest(one) ? { title, link: `?order=${orders[0]!.code}` } : undefined,
  );
}

/** Somebody has another house: what waits for a place, or has lost its own, goes there. */
function toHouse(town: Town, sent: Sent, house: KeptOrder): boolean {
  const drop = dropAt(town, house);
  if (whyNotTo(town, sent, drop)) return false;
  goesThere(town, sent, drop);
  const [order] = sent.orders;
  const goes = comesToGuest(order) ? 'They come to your other house' : 'It comes to your other house';
  tellGuest(town, order, goes, drop.text);
  return true;
}

/** A booking does not go, or not with this guest. */
export function placeOff(town: Town, place: Place, at = Date.now()): void {
  for (const sent of sentTo(town, place.person)) {
    if (sent.place !== place.code) continue;
    const [order] = sent.orders;
    // It was to be eaten aboard.
    if (!order.food?.trip) placeLost(town, sent, place);
    else for (const one of sent.orders) foodOff(town, one as KitchenOrder, at, `${place.title} does not go`);
  }
}

/** It goes to the other house that its guest has that day, if there is one. */
function placeLost(town: Town, sent: Sent, place: Place): void {
  const other = housesOn(town, place.person, sent.day).find(one => one.code !== place.code && isBought(one));
  if (!other || !toHouse(town, sent, other)) asks(town, sent, place);
}

/** A booking has another day or hour. */
export function placeMoved(town: Town, booking: KeptOrder): void {
  if (booking.cat !== 'stay') return foodMoves(town, booking);
  for (const sent of sentTo(town, booking.person))
    if (sent.place === booking.code && !sleepsOn(booking, sent.day))
      placeLost(town, sent, { ...booking, title: booking.item.title });
}

/** A house is paid for: what waits for a place on one of its days comes there. */
function houseFound(town: Town, house: KeptOrder): void {
  for (const sent of sentTo(town, house.person))
    if (sent.orders[0].asks && sleepsOn(house, sent.day)) toHouse(town, sent, house);
}

/** Its guest has said where it goes now, and with it all that was paid for the same day. */
export function sendTo(town: Town, order: KeptOrder, drop: Drop): void {
  const asking = sentTo(town, order.person).filter(({ orders }) => orders[0].asks);
  const day = asking.find(({ orders }) => orders.includes(order))?.day;
  if (!day) return refuse(409, 'It is on its way already');
  const asked = asking.filter(sent => sent.day === day);
  const house = houseCalled(town, { ...order, date_for: day }, drop.text);
  const there = house ? dropAt(town, house) : drop;
  const why = asked.map(sent => whyNotTo(town, sent, there)).find(Boolean);
  if (why) refuse(409, why);
  for (const sent of asked) goesThere(town, sent, there);
}

/** Its guest collects it: what was paid for bringing it goes back. */
export function collected(town: Town, order: KeptOrder): void {
  const sent = sentWith(town, order);
  if (!sent || !deliveryWith(town, order)) return refuse(409, 'Say where it is to be brought');
  for (const one of sent.orders) delete one.asks;
  sent.inVain('You collect it at the shop');
}

/** A booking has ended, or a house was paid for. */
function follow(town: Town, code: string): void {
  const place = town.orders.find(one => one.code === code);
  if (place && isOff(place)) placeOff(town, { ...place, title: place.item.title });
  else if (place) houseFound(town, place);
}

/** Whoever has not said where it goes fetches it from its shop, or has the money back. */
function unsaid(town: Town, order: KeptOrder): void {
  const sent = sentWith(town, order);
  for (const one of sent?.orders ?? [order]) delete one.asks;
  sent?.inVain('Nobody has said where it goes now');
}

export const whereTimes: Happening = {
  due: town => [
    ...(town.changed_places ?? []).map(code => ({
      at: 0,
      happen() {
        town.changed_places = town.changed_places!.filter(one => one !== code);
        follow(town, code);
      },
    })),
    ...openOrders(town).flatMap(order =>
      order.asks ? { at: order.asks, happen: () => unsaid(town, order) } : [],
    ),
  ],
};
