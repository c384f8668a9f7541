import type { Drop } from '../../../../src/market/delivery/types';
import { orderFacts, placeWords } from '../../../../src/places/orders/booking-note';
import { isBought, isOff, isOpen, isUnderWay, lastDay } from '../../../../src/places/orders/states';
import { houseName } from '../../../../src/places/orders/where-to';
import { momentOf, townDay, townTime } from '../../../../src/shell/calendar/dates';
import { money0 } from '../../../../src/shell/text/money';
import { joined } from '../../../../src/shell/text/text';
import { refuse } from '../../../asking/ask';
import { isGuest, tell } from '../../../concerned/tell';
import { hiresOf, type KeptHire } from '../../../hire/records';
import { canCome, comesAt, tellGuest as tellHirer, tellWorker } from '../../../hire/states';
import { hiredWith } from '../../../hire/with-booking';
import type { Happening } from '../../../store/happenings';
import type { Town } from '../../../store/town';
import { quote, villageOf } from '../../delivery/delivery';
import { deliveryWith, feeLeft, type KeptDelivery } from '../../delivery/kept-deliveries';
import { aloneFee } from '../../delivery/rounds';
import { broughtBy, giveUp, leaves } from '../../delivery/under-way';
import type { KeptErrand } from '../../errands/kept-errands';
import { tellCarrier } from '../../food/staff';
import { cooksFrom } from '../../food/stages';
import { foodMoves, foodWith } from '../../food/with-trip';
import type { KitchenOrder } from '../../food/work';
import { BECOMES, type Change, type Hears, offFor } from '../changes';
import { ended, foodOff } from '../ending';
import { foundBy, type KeptOrder, listingOf, startsIn } from '../kept-order';
import { WAIT } from '../lacking';
import { openOrders } from '../open-orders';
import { holdsNow, placeOf } from '../order-facts';
import { tellBusiness, tellGuest, whichOrder } from '../order-notes';
import { onlyWith } from './booked-with';

declare module '../../../hire/records' {
  interface KeptHire {
    /** The house to which they were to come is off: until then the guest says where they come now. */
    asks?: number;
  }
}

declare module '../kept-order' {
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
 * What was sent to a booking leans on it. When that moves or ends, or its guest has another house, what was to come there goes
 * along, or its guest is asked, and whoever cooks, packs, carries or comes reads the same.
 */

/** Those who have to know where it goes, and where it is noted that its guest is asked. */
interface Told {
  /** The orders that come with it; none for somebody who was hired. */
  orders: KeptOrder[];
  noted: { asks?: number }[];
  /** Somebody comes to the guest; else it is brought. */
  comes: boolean;
  /** `asks`: they open what asks them. */
  tellGuest(title: string, more: string, asks?: true): void;
  /** To whoever cooks, packs, carries or comes. */
  tellOthers(title: string, to?: string): void;
}

/** Something that is to come to a place: a meal, a delivery, an errand, or somebody. */
interface Sent extends Told {
  day: string;
  /** Where it leans on a booking, the code of that; and its name where that is all that was noted. */
  place?: string;
  named?: string;
  /** Until then it has to be known where it goes. */
  by: number;
  /** Its place stands in the booking itself: whoever has not paid yet is asked, too, for nobody asks them when they do. */
  inNote?: true;
  /** When it is wanted, and what was paid for bringing it. */
  when?: string;
  fee?: number;
  /** It ends with its place. */
  off?(at: number, why: string): void;
  /** Writes the place down where everybody reads it; none while its guest is asked. */
  goTo(drop?: Drop): void;
  /** Nobody has said where. */
  inVain(why: string): void;
}

const ASKED = 'Not known yet: the guest is asked';
/** Somebody who is asked has at least so long to answer. */
const ANSWER = 30 * 60_000;

const inWords = (drop: Drop): string => [...new Set([drop.text, villageOf(drop)])].filter(Boolean).join(', ');

/** The guest knows several orders by the first; `carrier` is who of the team brings them, and `work` opens it for them. */
function ofOrders(
  town: Town,
  orders: [KeptOrder, ...KeptOrder[]],
  carrier?: number,
  work = '?go=runs',
): Told {
  const [order] = orders;
  return {
    orders,
    noted: orders,
    comes: Boolean(orderFacts(order).place),
    tellGuest(title, more, asks) {
      tellGuest(town, order, title, more, asks && `?order=${order.code}`, { holds: 'now' });
    },
    tellOthers(title, to = '') {
      for (const one of orders)
        if (isUnderWay(one) && one.status !== 'on_the_way')
          tell(town, ['order', one], ({ as }) => (as === 'provides' ? { title, holds: 'now' } : undefined));
      if (carrier !== undefined)
        tellCarrier(town, carrier, order.code, title, joined(whichOrder(order), to), work);
    },
  };
}

function meal(town: Town, order: KitchenOrder): Sent {
  const { code, food, house } = order;
  const extras = town.orders.filter(one => one.food?.extra_of === code && isOpen(one));
  const paid = town.payments.findLast(({ came, delivery }) => came && delivery?.orders.includes(code));
  const off = (at: number, why: string): void => foodOff(town, order, at, why);
  return {
    ...ofOrders(town, [order, ...extras], food.runner),
    day: dayOf(order),
    place: house ?? food.trip,
    by: cooksFrom(food),
    when: food.slot,
    fee: paid && feeLeft(paid),
    // It was to be eaten aboard.
    off: food.trip ? off : undefined,
    goTo(drop) {
      const to = drop ? inWords(drop) : isUnderWay(order) ? ASKED : undefined;
      const trip = drop?.trip === food.trip ? food.trip : undefined;
      order.house = trip ? undefined : drop?.trip;
      for (const one of this.orders) Object.assign(one.food!, { to, village: drop && villageOf(drop), trip });
    },
    // What is cooked already the team brings to somebody who can be called.
    inVain(why) {
      if (food.stage === 'new' || food.stage === 'accepted') off(Date.now(), why);
    },
  };
}

const bag = (town: Town, delivery: KeptDelivery): Sent => ({
  ...ofOrders(town, broughtBy(town, delivery) as [KeptOrder], delivery.runner, '?go=carry'),
  day: delivery.when_at.slice(0, 10),
  place: delivery.trip,
  by: leaves(delivery),
  when: townTime(delivery.by),
  fee: aloneFee(delivery),
  goTo(drop) {
    const to = drop ? inWords(drop) : ASKED;
    Object.assign(delivery, { to, drop: { text: drop?.text ?? ASKED }, trip: drop?.trip, missed: undefined });
  },
  inVain: why => giveUp(town, delivery, why),
});

/** A booked house is known by its name alone. */
const byName = (drop?: Drop): string => (drop ? (drop.trip ? drop.text : inWords(drop)) : ASKED);

/** What a runner is sent for; once it is collected, they call whoever waits for it. */
function errandTo(town: Town, order: KeptOrder, errand: KeptErrand): Sent {
  const day = townDay(0, errand.pickup);
  return {
    ...ofOrders(town, [order], errand.staff),
    day,
    ...named(town, { ...order, date_for: day }, errand.drop),
    by: errand.pickup,
    inNote: true,
    goTo(drop) {
      errand.drop = byName(drop);
    },
    // What is collected already goes back.
    inVain(why) {
      if (errand.status === 'picked') Object.assign(errand, { missed: true, due: Date.now() });
      else ended(town, order, Date.now(), why);
    },
  };
}

/** Somebody who was hired. They read where to come once it is settled that they do. */
function help(town: Town, hire: KeptHire): Sent {
  const { person, date_from: day, status } = hire;
  const tellOthers = (title: string, to = ''): void => {
    if (status === 'confirmed') tellWorker(town, hire, title, to);
  };
  return {
    orders: [],
    noted: [hire],
    comes: true,
    tellGuest: (title, more) => tellHirer(town, hire, title, more),
    tellOthers,
    day,
    ...named(town, { person, date_for: day }, hire.place),
    by: comesAt(hire),
    inNote: true,
    goTo(drop) {
      hire.place = byName(drop);
    },
    inVain: () => tellOthers(CALL_THEM),
  };
}

const CALL_THEM = 'Your guest has not said where to come: call them';

/** Somebody comes to the guest, or takes them there: the business has read where. */
const visit = (town: Town, order: KeptOrder): Sent => ({
  ...ofOrders(town, [order]),
  day: dayOf(order),
  ...named(town, order, placeOf(order)),
  by: momentOf(`${order.date_for} ${order.time || '23:59'}`),
  inNote: true,
  goTo(drop) {
    // Where something is collected that goes elsewhere, that alone changes.
    holdsNow(order, { [orderFacts(order).place ? 'place' : 'to']: placeWords(byName(drop)) });
  },
  inVain() {
    if (isUnderWay(order)) tellBusiness(town, order, CALL_THEM);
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
  const errand = town.errands?.find(({ code }) => code === order.code);
  if (errand) return errand.status === 'picked' && !order.asks ? undefined : errandTo(town, order, errand);
  return placeOf(order) ? visit(town, order) : undefined;
}

/** The food that ends with a trip, with what was added to it; what is on its way is still brought. */
export const foodAboard = (town: Town, trip: KeptOrder): KeptOrder[] =>
  foodWith(town, trip).flatMap(order => {
    const sent = sentWith(town, order);
    return sent?.off ? sent.orders : [];
  });

/** All that a person waits for, each once. */
const sentTo = (town: Town, person: number): Sent[] => [
  ...town.orders
    .filter(order => order.person === person && isOpen(order))
    .flatMap(order => {
      const sent = sentWith(town, order);
      return sent?.orders[0] === order ? sent : [];
    }),
  ...hiresOf(town)
    .filter(hire => hire.person === person && canCome(hire))
    .map(hire => help(town, hire)),
];

const isAsked = ({ noted }: Sent): boolean => noted[0]?.asks !== undefined;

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
  housesOn(town, person, dayOf({ person, date_for })).filter(one => isCalled(town, one, name));

const isCalled = (town: Town, house: KeptOrder, name: string): boolean =>
  placeWords(nameOf(town, house)) === placeWords(name);

const named = (town: Town, guest: Guest, name?: string): Pick<Sent, 'place' | 'named'> => ({
  named: name,
  place: namedSo(town, guest, name).at(-1)?.code,
});

/** The one that they have booked for that day. */
export const houseCalled = (town: Town, guest: Guest, name: string): KeptOrder | undefined =>
  namedSo(town, guest, name).findLast(one => !isOff(one));

/** Where things are brought that go to a booked house, or to the boat of a trip. */
function dropAt(town: Town, booking: KeptOrder): Drop {
  const { code: trip, cat, item } = booking;
  if (cat !== 'stay')
    return { kind: 'boat', text: item.title, area: startsIn(town, booking), when: '', trip };
  const { area, lat, lng } = listingOf(town, booking) ?? {};
  return { kind: 'house', text: nameOf(town, booking), area, lat, lng, when: '', trip };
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

function goesThere(sent: Sent, drop: Drop): void {
  for (const one of sent.noted) delete one.asks;
  sent.goTo(drop);
  sent.tellOthers('The place has changed', inWords(drop));
}

/** It is off, or its guest is not there on that day; while it may still take place, what goes there keeps its place. */
function asks(sent: Sent, why: string, broken?: KeptOrder['broken'], unsure = false): void {
  if (!unsure) sent.goTo();
  // Who has not paid for what is brought is asked when they do.
  if (!sent.inNote && !sent.orders.some(isUnderWay)) return;
  // Who has no house any more may not come at all.
  if (sent.inNote) for (const one of sent.orders) one.broken ??= broken;
  if (isAsked(sent)) return;
  const until = Math.max(sent.by, Date.now() + ANSWER);
  for (const one of sent.noted) one.asks = until;
  sent.tellOthers(unsure ? WAIT : 'Wait: this place no longer holds, and the guest is asked for another one');
  const question = sent.comes ? 'Where should they come now?' : 'Where should it go now?';
  sent.tellGuest(question, why, true);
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
  goesThere(sent, drop);
  sent.tellGuest(sent.comes ? 'They come to your other house' : 'It comes to your other house', drop.text);
  return true;
}

const sentToPlace = (town: Town, { person, code }: Change): Sent[] =>
  sentTo(town, person).filter(({ place }) => place === code);

/** What is to come to a booking, or with it. */
export const sentThere: Hears = {
  off(town, place, order) {
    for (const sent of sentToPlace(town, place))
      if (sent.off) sent.off(Date.now(), offFor(place));
      else placeLost(town, sent, place, order?.broken);
  },
  unsure(town, place) {
    for (const sent of sentToPlace(town, place))
      if (sent.off) sent.tellOthers(WAIT);
      else asks(sent, BECOMES.unsure(place.title), undefined, true);
  },
  sure(town, place, order) {
    for (const sent of sentToPlace(town, place)) goesOn(sent, place.title);
    if (order?.cat === 'stay') houseFound(town, order);
  },
  'at another time'(town, place, order) {
    if (order?.cat === 'stay') return houseMoved(town, order);
    for (const sent of sentToPlace(town, place)) if (isAsked(sent)) goesOn(sent, place.title);
    if (order) foodMoves(town, order);
  },
  'at another place'(town, place, order) {
    if (!order) return;
    const drop = dropAt(town, order);
    for (const sent of sentToPlace(town, place)) {
      const why = whyNotTo(town, sent, drop);
      if (why) asks(sent, why);
      else goesThere(sent, drop);
    }
    // Whoever was to come to the boat may have read where that was.
    for (const one of onlyWith(town, order))
      if (orderFacts(one).place) asks(visit(town, one), BECOMES['at another place'](place.title));
    const there = joined(inWords(drop), foundBy(town, order));
    for (const hire of hiredWith(town, order)) help(town, hire).tellOthers('The place has changed', there);
  },
};

/** Its place is sure again: who was told to wait goes on, and nobody is asked any more. */
function goesOn(sent: Sent, title: string): void {
  const asked = isAsked(sent);
  if (!asked && !sent.off) return;
  for (const one of sent.noted) delete one.asks;
  sent.tellOthers('Go on: what this goes with takes place');
  if (asked) sent.tellGuest('It goes along with your booking', title);
}

/** It goes to the other house that its guest has that day, if there is one. */
function placeLost(
  town: Town,
  sent: Sent,
  { person, code, ...place }: Pick<Change, 'person' | 'code' | 'title' | 'given_up'>,
  broken?: KeptOrder['broken'],
): void {
  const other = housesOn(town, person, sent.day).find(one => one.code !== code && isBought(one));
  if (!other || !toHouse(town, sent, other)) asks(sent, offFor(place), broken);
}

/** Somebody comes to the house of the guest: the one that they have that day, or they say where. */
export function toOwnHouse(town: Town, order: KeptOrder): void {
  const sent = visit(town, order);
  const house = housesOn(town, order.person, sent.day).find(isBought);
  sent.goTo(house && dropAt(town, house));
  if (!house) order.asks = Math.max(sent.by, Date.now() + ANSWER);
}

/** A house has other days: what comes on one that it has left goes elsewhere. */
function houseMoved(town: Town, house: KeptOrder): void {
  for (const sent of sentTo(town, house.person)) {
    const { day, place, named = '' } = sent;
    // By its name it is not found any more on the day that it has left.
    const wasThere = place ? place === house.code : isCalled(town, house, named);
    if (!wasThere) continue;
    if (!sleepsOn(house, day)) placeLost(town, sent, { ...house, title: house.item.title }, house.broken);
    else goesOn(sent, house.item.title);
  }
}

/** A house is paid for: what waits for a place on one of its days comes there. */
function houseFound(town: Town, house: KeptOrder): void {
  for (const sent of sentTo(town, house.person))
    if (isAsked(sent) && sleepsOn(house, sent.day)) toHouse(town, sent, house);
}

/** Its guest has said where it goes now, and with it all that was paid for the same day. */
export function sendTo(town: Town, order: KeptOrder, drop: Drop): void {
  const asking = sentTo(town, order.person).filter(isAsked);
  const day = asking.find(({ orders }) => orders.includes(order))?.day;
  if (!day) return refuse(409, 'It is on its way already');
  const asked = asking.filter(sent => sent.day === day);
  const house = houseCalled(town, { ...order, date_for: day }, drop.text);
  const there = house ? dropAt(town, house) : drop;
  const why = asked.map(sent => whyNotTo(town, sent, there)).find(Boolean);
  if (why) refuse(409, why);
  for (const sent of asked) goesThere(sent, there);
}

/** The same for somebody who was hired. */
export function comeTo(town: Town, hire: KeptHire, text: string): void {
  const house = houseCalled(town, { person: hire.person, date_for: hire.date_from }, text);
  goesThere(help(town, hire), house ? dropAt(town, house) : { kind: 'house', text, when: '' });
}

/** Its guest collects it: what was paid for bringing it goes back. */
export function collected(town: Town, order: KeptOrder): void {
  const sent = sentWith(town, order);
  if (!sent || !deliveryWith(town, order)) return refuse(409, 'Say where it is to be brought');
  for (const one of sent.orders) delete one.asks;
  sent.inVain('You collect it at the shop');
}

/** Whoever has not said where it goes fetches it from its shop, or has the money back. */
function unsaid(order: { asks?: number }, sent?: Sent): void {
  for (const one of sent?.noted ?? [order]) delete one.asks;
  sent?.inVain('Nobody has said where it goes now');
}

export const whereTimes: Happening = {
  due: town => [
    ...openOrders(town).flatMap(order =>
      order.asks ? { at: order.asks, happen: () => unsaid(order, sentWith(town, order)) } : [],
    ),
    ...hiresOf(town).flatMap(hire =>
      hire.asks && canCome(hire) ? { at: hire.asks, happen: () => unsaid(hire, help(town, hire)) } : [],
    ),
  ],
};
