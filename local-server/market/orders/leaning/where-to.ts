import type { Drop } from '../../../../src/market/delivery/types';
import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isBought, isUnderWay } from '../../../../src/places/orders/states';
import { momentOf } from '../../../../src/shell/calendar/dates';
import { money0 } from '../../../../src/shell/text/money';
import { joined } from '../../../../src/shell/text/text';
import { BOAT_JETTIES } from '../../../../src/town/boats/jetty-list';
import { isBy, onlyTo } from '../../../../src/town/boats/leads-to';
import { refuse } from '../../../asking/ask';
import { isGuest, tell } from '../../../concerned/tell';
import { hiresOf, type KeptHire } from '../../../hire/records';
import { canCome } from '../../../hire/states';
import { hiredWith } from '../../../hire/with-booking';
import type { Happening } from '../../../store/happenings';
import { withId } from '../../../store/lists';
import type { Town } from '../../../store/town';
import { quote } from '../../delivery/delivery';
import { deliveryWith, type KeptDelivery } from '../../delivery/kept-deliveries';
import { broughtBy } from '../../delivery/under-way';
import { foodMoves, isBegun } from '../../food/with-trip';
import { type Booking, becomes, type Change, type Hanging, type Leans } from '../changes';
import { foundBy, type KeptOrder, listingOf } from '../kept-order';
import { WAIT } from '../lacking';
import { openOrders } from '../open-orders';
import { onlyWith } from './booked-with';
import { dropAt, houseCalled, housesOn, isCalled, sleepsOn } from './houses';
import { hasLost } from './losses';
import { ANSWER, help, inWords, isAsked, type Sent, sentTo, sentWith, visit } from './sent';

/**
 * What was sent to a booking leans on it. When that moves or ends, or its guest has another house, what was to come there goes
 * along, or its guest is asked, and whoever cooks, packs, carries or comes reads the same.
 */

/** A boat that leads to one jetty alone takes nobody to a house elsewhere. */
function leadsAway({ cat, item }: KeptOrder, { lat, lng }: Drop): boolean {
  const jetty = cat === 'transport' && BOAT_JETTIES.find(({ id }) => id === onlyTo(item.title));
  return Boolean(jetty && lat && lng && !isBy(jetty, [lat, lng]));
}

/** Why it cannot be brought to another place for what was paid; empty when it can. */
function whyNotTo(town: Town, { orders, fee, when = '' }: Sent, drop: Drop): string {
  if (orders.some(order => leadsAway(order, drop))) return 'This boat does not go there: book another one';
  if (fee === undefined) return '';
  const items = orders.flatMap(order => listingOf(town, order) ?? []);
  const isAhead = when !== '' && momentOf(when) > Date.now();
  const asked = quote(town, items, { ...drop, when: isAhead ? when : '' });
  if (asked.fee === null) return asked.note ?? '';
  const more = asked.fee - fee;
  return more > 0 ? `It costs ${money0(more)} more to bring it there: choose a place that is nearer` : '';
}

function goesThere(sent: Sent, drop: Drop): void {
  for (const one of sent.noted) delete one.where_by;
  sent.goTo(drop);
  sent.tellOthers('The place has changed', inWords(drop));
}

/** Who has not paid for what is brought is asked when they do. */
const asksNow = ({ inNote, orders }: Sent): boolean => inNote === true || orders.some(isUnderWay);

/** It is off, or its guest is not there on that day; while it may still take place, what goes there keeps its place. */
function askWhere(sent: Sent, place: Change): void {
  const unsure = place.now === 'unsure';
  if (!unsure) sent.goTo();
  if (!asksNow(sent)) return;
  // Who has no house any more may not come at all.
  if (sent.inNote && place.by === 'seller' && !unsure) for (const one of sent.orders) hasLost(one, place);
  if (isAsked(sent)) return;
  const until = Math.max(sent.by, Date.now() + ANSWER);
  for (const one of sent.noted) one.where_by = until;
  sent.tellOthers(unsure ? WAIT : 'Wait: this place no longer holds, and the guest is asked for another one');
  const question = sent.comes ? 'Where should they come now?' : 'Where should it go now?';
  sent.tellGuest(question, becomes(place), true);
}

/** Somebody stands there with it, and nobody takes it: they wait for a word, and bring it back without one. */
export function nobodyThere(town: Town, delivery: KeptDelivery): void {
  if (delivery.status !== 'on_the_way' || delivery.missed) return;
  delivery.missed = true;
  const orders = broughtBy(town, delivery);
  for (const order of orders) order.where_by = Date.now() + ANSWER;
  const title = 'Nobody was there to take it: say where it goes now';
  tell(town, ['delivery', delivery], one =>
    isGuest(one) ? { title, link: `?order=${orders[0]!.code}` } : undefined,
  );
}

const mayGoTo = (town: Town, sent: Sent, house: KeptOrder): boolean =>
  !whyNotTo(town, sent, dropAt(town, house));

/** Somebody has another house: what waits for a place, or has lost its own, goes there. */
function toHouse(town: Town, sent: Sent, house: KeptOrder): void {
  const drop = dropAt(town, house);
  goesThere(sent, drop);
  sent.tellGuest(sent.comes ? 'They come to your other house' : 'It comes to your other house', drop.text);
}

/** The other house that its guest has that day, where it can go there. */
function otherHouse(town: Town, sent: Sent, { person, code }: Booking): KeptOrder | undefined {
  const other = housesOn(town, person, sent.day).find(one => one.code !== code && isBought(one));
  return other && mayGoTo(town, sent, other) ? other : undefined;
}

const sentToPlace = (town: Town, { person, code }: Booking): Sent[] =>
  sentTo(town, person).filter(({ place }) => place === code);

/** What is to come to a booking, or with it. */
export const sentThere: Leans = {
  hangs: (town, place) =>
    sentToPlace(town, place).flatMap((sent): Hanging[] => {
      const { orders, hire, off, by } = sent;
      if (!off)
        return asksNow(sent) && !otherHouse(town, sent, place) ? [{ orders, hire, asks_where: true }] : [];
      // The food that ends with a trip, with what was added to it; what is on its way is still brought.
      const waits = { until: by, off: (why: string) => off(Date.now(), why) };
      return [{ orders, ends_too: true, waits: orders.some(isBegun) ? undefined : waits }];
    }),
  off(town, place) {
    for (const sent of sentToPlace(town, place))
      if (sent.off) sent.off(Date.now(), becomes(place));
      else placeLost(town, sent, place);
  },
  unsure(town, place) {
    for (const sent of sentToPlace(town, place))
      if (sent.off) sent.tellOthers(WAIT);
      else askWhere(sent, place);
  },
  sure(town, place, order) {
    for (const sent of sentToPlace(town, place)) goesOn(sent, place.title);
    if (order?.cat === 'stay') houseFound(town, order);
  },
  'at another time'(town, place, order) {
    if (order?.cat === 'stay') return houseMoved(town, order, place);
    for (const sent of sentToPlace(town, place)) if (isAsked(sent)) goesOn(sent, place.title);
    if (order) foodMoves(town, order);
  },
  'at another place'(town, place, order) {
    if (!order) return;
    const drop = dropAt(town, order);
    for (const sent of sentToPlace(town, place)) {
      const why = whyNotTo(town, sent, drop);
      if (why) askWhere(sent, { ...place, why });
      else goesThere(sent, drop);
    }
    // Whoever was to come to the boat may have read where that was.
    for (const one of onlyWith(town, place)) if (orderFacts(one).place) askWhere(visit(town, one), place);
    const there = joined(inWords(drop), foundBy(town, order));
    for (const hire of hiredWith(town, place)) help(town, hire).tellOthers('The place has changed', there);
  },
};

/** Its place is sure again: who was told to wait goes on, and nobody is asked any more. */
function goesOn(sent: Sent, title: string): void {
  const asked = isAsked(sent);
  if (!asked && !sent.off) return;
  for (const one of sent.noted) delete one.where_by;
  sent.tellOthers('Go on: what this goes with takes place');
  if (asked) sent.tellGuest('It goes along with your booking', title);
}

/** It goes to the other house that its guest has that day, if there is one. */
function placeLost(town: Town, sent: Sent, place: Change): void {
  const other = otherHouse(town, sent, place);
  if (other) toHouse(town, sent, other);
  else askWhere(sent, place);
}

/** Somebody comes to the house of the guest: the one that they have that day, or they say where. */
export function toOwnHouse(town: Town, order: KeptOrder): void {
  const sent = visit(town, order);
  const house = housesOn(town, order.person, sent.day).find(isBought);
  sent.goTo(house && dropAt(town, house));
  if (!house) order.where_by = Math.max(sent.by, Date.now() + ANSWER);
}

/** A house has other days: what comes on one that it has left goes elsewhere. */
function houseMoved(town: Town, house: KeptOrder, change: Change): void {
  for (const sent of sentTo(town, house.person)) {
    const { day, place, named = '' } = sent;
    // By its name it is not found any more on the day that it has left.
    const wasThere = place ? place === house.code : isCalled(town, house, named);
    if (!wasThere) continue;
    if (!sleepsOn(house, day)) placeLost(town, sent, change);
    else goesOn(sent, house.item.title);
  }
}

/** Who was asked for together with a house that its guest has never booked was to come there. */
function asksElsewhere(town: Town, { hire, place }: Sent, house: KeptOrder): boolean {
  const other = hire?.beside ? withId(town.items, hire.beside) : undefined;
  return other?.cat === 'stay' && other.id !== house.item.id && !place && hire!.place === other.title;
}

/** A house is paid for: what waits for a place on one of its days comes there, and so does who was asked for with another one. */
function houseFound(town: Town, house: KeptOrder): void {
  for (const sent of sentTo(town, house.person)) {
    const goes = isAsked(sent) || asksElsewhere(town, sent, house);
    if (goes && sleepsOn(house, sent.day) && mayGoTo(town, sent, house)) toHouse(town, sent, house);
  }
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
  for (const one of sent.orders) delete one.where_by;
  sent.inVain('You collect it at the shop');
}

/** Whoever has not said where it goes fetches it from its shop, or has the money back. */
function unsaid(order: { where_by?: number }, sent?: Sent): void {
  for (const one of sent?.noted ?? [order]) delete one.where_by;
  sent?.inVain('Nobody has said where it goes now');
}

export const whereTimes: Happening = {
  due: town => [
    ...openOrders(town).flatMap(order =>
      order.where_by ? { at: order.where_by, happen: () => unsaid(order, sentWith(town, order)) } : [],
    ),
    ...hiresOf(town).flatMap(hire =>
      hire.where_by && canCome(hire)
        ? { at: hire.where_by, happen: () => unsaid(hire, help(town, hire)) }
        : [],
    ),
  ],
};
