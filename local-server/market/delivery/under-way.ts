import type { Carrier } from '../../../src/market/delivery/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { goesBack } from '../../../src/places/orders/gives-back';
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { isBought, isOff } from '../../../src/places/orders/states';
import { moment, townTime } from '../../../src/shell/calendar/dates';
import { untilWhen } from '../../../src/shell/calendar/deadline';
import { joined } from '../../../src/shell/text/text';
import { type KeptRide, ridesOf } from '../../boats/taxi/rides';
import { except, isGuest, tell } from '../../concerned/tell';
import { settled } from '../../concerned/took-place/words';
import type { Happening } from '../../store/happenings';
import { sharing } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { keyOf, ORDER_OFF, STAY, untilSeen, type Waiting } from '../../store/waiting';
import { BACK, handsOver, type KeptStaff, relieved, tellCarrier } from '../food/staff';
import { guestOf, type KeptOrder, listingOf, whoIsThere } from '../orders/kept-order';
import { inVain, late } from '../orders/kinds/order-waits';
import { sumsBack } from '../orders/money-back';
import { linkTo, tellBusiness, whichOrder, workOn } from '../orders/order-notes';
import { accepted, carried } from '../orders/orders';
import { playing } from '../paying/playing';
import { weightOf } from '../shop/goods';
import { carriersOf } from './carriers';
import {
  atDoor,
  type Booked,
  deliveriesOf,
  feeBack,
  isOpen,
  type KeptDelivery,
  readyFor,
  thereBy,
} from './kept-deliveries';

/** The moves of a delivery, those that a checkout pays and those that are asked for later. */

const MINUTE = 60_000;

const withCode = sharing(({ code }: KeptOrder) => code);

/** The order by which its guest knows it. */
export const orderIn = (town: Town, { orders }: Pick<KeptDelivery, 'orders'>): KeptOrder | undefined =>
  withCode(town.orders, orders[0]!)[0];

/** Whoever takes it at the door. */
export function receiverOf(town: Town, delivery: KeptDelivery): WhoComes {
  const order = orderIn(town, delivery);
  return order ? whoIsThere(town, order) : { name: '', phone: '' };
}

/** The orders of a delivery that nobody has cancelled. What a kitchen cooks has a runner of its own. */
export const broughtBy = (town: Town, { orders }: Pick<KeptDelivery, 'orders'>): KeptOrder[] =>
  [...new Set(orders)]
    .flatMap(code => withCode(town.orders, code))
    .filter(order => isBought(order) && !order.food);

/** A donkey takes what is too heavy to carry. */
export const carrierOf = (kg: number): Carrier => (kg > 12 ? 'donkey' : 'runner');

export function kilos(town: Town, orders: KeptOrder[]): number {
  const each = (order: KeptOrder): number => weightOf(listingOf(town, order) ?? {});
  return Math.ceil(orders.reduce((sum, order) => sum + each(order) * order.qty, 0));
}

/** When it leaves the businesses. */
export const leaves = ({ round, by, made }: Pick<KeptDelivery, 'round' | 'by' | 'made'>): number =>
  round ?? (by === undefined ? made : by - 30 * MINUTE);

/** Carriers collect what is packed so long before they start; to pack it takes as long. */
const READY = 15 * MINUTE;

/** By when it has to be packed. */
export const readyBy = (delivery: KeptDelivery): number =>
  Math.max(leaves(delivery) - READY, delivery.made + READY);

/** Puts a delivery on its way: its businesses pack it, once it is paid. */
export function sendOut(town: Town, person: number, delivery: Booked, at: number, unpaid = false): void {
  const { code, fee, when_at, drop, drop_code, orders, goes } = delivery;
  const brought = broughtBy(town, { orders });
  if (!brought.length) return;
  const kept: KeptDelivery = {
    code,
    fee,
    when_at,
    drop,
    drop_code,
    orders,
    ...goes,
    person,
    made: at,
    packed: [],
    status: 'awaiting_payment',
    kg: kilos(town, brought),
  };
  town.deliveries = [...deliveriesOf(town), kept];
  if (!unpaid) start(town, kept, at);
}

function start(town: Town, delivery: KeptDelivery, at: number): void {
  delivery.status = 'packing';
  delivery.due = at + 3 * playing(town).beat;
  for (const order of broughtBy(town, delivery)) order.delivers = true;
}

const unpaidWith = (town: Town, code: string): KeptDelivery | undefined =>
  deliveriesOf(town).find(one => one.code === code && one.status === 'awaiting_payment');

/** Its money has come; false when nobody waits for it any more. */
export function deliveryPaid(town: Town, code: string, at: number): boolean {
  const delivery = unpaidWith(town, code);
  if (delivery) start(town, delivery, at);
  return delivery !== undefined;
}

/** What nobody paid is not brought, and its things can be asked for again. */
export function deliveryUnpaid(town: Town, code: string, why: string): void {
  const delivery = unpaidWith(town, code);
  if (!delivery) return;
  drop(town, delivery);
  tellGuest(town, delivery, 'Your delivery was not paid', why);
}

const businessOf = (town: Town, { business }: KeptOrder): Business | undefined =>
  town.businesses.find(({ id }) => id === business);

/** Where it is collected. */
export const shopsOf = (town: Town, delivery: KeptDelivery): string =>
  joined(...new Set(broughtBy(town, delivery).map(order => businessOf(town, order)?.name)));

/** Somebody carries it who says how far it is; the practice town's own carriers go by themselves. */
const isHeld = (town: Town, delivery: KeptDelivery): boolean => carriersOf(town, delivery).length > 0;

const rideOf = (town: Town, { ride: code }: KeptDelivery): KeptRide | undefined =>
  code ? ridesOf(town).find(ride => ride.code === code) : undefined;

const isRideOff = (ride: KeptRide | undefined): boolean =>
  ride !== undefined && ['cancelled', 'expired'].includes(ride.status);

/** A business packs, or takes something out again. */
export function pack(
  town: Town,
  delivery: KeptDelivery,
  order: KeptOrder,
  packed: boolean,
  at: number,
): void {
  if (packed && order.status === 'paid') accepted(town, order, at);
  delivery.packed = delivery.packed.filter(code => code !== order.code);
  if (packed) delivery.packed.push(order.code);
  delivery.due = allPacked(town, delivery) ? Math.max(at + playing(town).beat, leaves(delivery)) : undefined;
}

const allPacked = (town: Town, delivery: KeptDelivery): boolean =>
  broughtBy(town, delivery).every(({ code }) => delivery.packed.includes(code));

/** Its shops still have time for it: later they may have forgotten to say that they are done. */
export const isBeingPacked = (town: Town, delivery: KeptDelivery): boolean =>
  delivery.status === 'packing' && !allPacked(town, delivery) && readyBy(delivery) > Date.now();

/** When something happens to it: what waited for a thing that was called off waits no longer. */
function dueAt(town: Town, delivery: KeptDelivery): number | undefined {
  if (broughtBy(town, delivery).some(({ where_by }) => where_by)) return undefined;
  if (isOpen(delivery) && isRideOff(rideOf(town, delivery))) return Date.now();
  const ready =
    (delivery.status === 'packing' && allPacked(town, delivery) && !isHeld(town, delivery)) ||
    (delivery.status === 'on_the_way' && !broughtBy(town, delivery).length);
  return delivery.due ?? (ready ? Math.max(Date.now(), leaves(delivery)) : undefined);
}

/** Lets happen what is due: businesses of the practice town pack, and the carriers walk. */
function deliveryHappens(town: Town, delivery: KeptDelivery, at: number): void {
  delivery.due = undefined;
  const orders = broughtBy(town, delivery);
  const ride = rideOf(town, delivery);
  if (!orders.length && bringsFood(town, delivery)) return drop(town, delivery);
  if (!orders.length) return giveUp(town, delivery, 'Nothing is left to bring');
  if (isRideOff(ride))
    return giveUp(town, delivery, 'Your boat does not go: ask for it to be brought another way');
  const isGone = delivery.status === 'on_the_way';
  if (ride && ride.status !== 'completed' && (isGone || (ride.boat === null && allPacked(town, delivery)))) {
    // It comes with its boat, and not before.
    delivery.due = Math.max(at + MINUTE, ride.for_at ?? 0);
    return;
  }

  if (isGone) return isHeld(town, delivery) ? askGuest(town, delivery) : arrive(town, delivery, orders);
  if (allPacked(town, delivery)) {
    if (isHeld(town, delivery)) return tellCarriers(town, delivery, 'It is packed: collect it now');
    // While somebody of the team looks for work, it waits a while to be taken.
    const wait = !ride && !delivery.waited && someoneLooks(town);
    if (!wait) return leave(town, delivery, orders, at);
    delivery.waited = true;
    delivery.due = at + 2 * MINUTE;
    return;
  }
  // Whoever has once looked at what they have to pack does it by hand from then on.
  for (const order of orders)
    if (order.status === 'confirmed' && !businessOf(town, order)?.bookings_opened)
      pack(town, delivery, order, true, at);
}

function leave(town: Town, delivery: KeptDelivery, orders: KeptOrder[], at: number): void {
  delivery.status = 'on_the_way';
  delivery.due = isHeld(town, delivery)
    ? Math.max(at, thereBy(delivery))
    : Math.max(at + 5 * playing(town).beat, delivery.by ?? 0);
  for (const order of orders) carried(order, 'on_the_way');
  const cash = atDoor(delivery);
  const more = joined(`your code is ${delivery.drop_code}`, cash && readyFor(cash));
  tellGuest(town, delivery, 'Your delivery is on its way', more);
}

/** Its hour has come, and whoever carries it has not said that it is there. */
const askGuest = (town: Town, delivery: KeptDelivery): void =>
  tellGuest(town, delivery, 'Has your delivery arrived? Say so, or call');

/** Whoever brings it reads it, with whom to call and where to go. */
export const tellCarriers = (town: Town, delivery: KeptDelivery, title: string): void =>
  void tell(town, ['delivery', delivery], one => (one.as === 'brings' ? { title, holds: 'now' } : undefined));

/** Its carrier has it in their hands, whichever shop has forgotten to say that it is packed; or has it from whoever had it before. */
export function collected(town: Town, delivery: KeptDelivery, at: number): void {
  if (delivery.status === 'on_the_way') {
    delete delivery.from;
    return;
  }
  const orders = broughtBy(town, delivery);
  for (const order of orders)
    if (!delivery.packed.includes(order.code)) pack(town, delivery, order, true, at);
  leave(town, delivery, orders, at);
}

/** Whoever carried it does so no longer. What they have in their hands the next one takes from them. */
export function handedOn(town: Town, delivery: KeptDelivery, next?: KeptStaff): void {
  const { runner, status, from = runner } = delivery;
  const isGone = status === 'on_the_way';
  const work = joined(whichDelivery(town, delivery), delivery.drop.text);
  relieved(town, runner, keyOf({ kind: 'delivery', code: delivery.code }), ...delivery.orders);
  if (isGone) handsOver(town, from, delivery.code, work, next, '?go=carry');
  else tellCarrier(town, runner, delivery.code, STAY, work, '?go=carry');
  delivery.runner = next?.id;
  delete delivery.waited;
  if (!isGone) return;
  Object.assign(delivery, { from, due: undefined });
  tellGuest(town, delivery, 'Somebody else brings it to you');
}

const LOOKING = 60 * MINUTE;

const someoneLooks = (town: Town): boolean =>
  (town.food_staff ?? []).some(({ looked = 0 }) => looked > Date.now() - LOOKING);

/** It is with its guest, as they or its carrier say. */
export const handOver = (town: Town, delivery: KeptDelivery): void =>
  arrive(town, delivery, broughtBy(town, delivery));

function arrive(town: Town, delivery: KeptDelivery, orders: KeptOrder[]): void {
  Object.assign(delivery, {
    status: 'delivered',
    arrived: Date.now(),
    from: undefined,
    due: undefined,
    missed: undefined,
  });
  for (const order of orders) {
    carried(order, 'completed');
    settled(town, 'order', order.code);
    // They were there after all.
    delete order.where_by;
  }
  tellGuest(town, delivery, 'Your delivery has arrived');
}

/** The same fee brings what a kitchen cooks; that comes with a runner of its own. */
const bringsFood = (town: Town, { orders }: KeptDelivery): boolean =>
  town.orders.some(order => order.food && isBought(order) && orders.includes(order.code));

function drop(town: Town, delivery: KeptDelivery): void {
  town.deliveries = deliveriesOf(town).filter(one => one !== delivery);
}

/** It is not brought: its guest fetches it, or asks anew. */
export function giveUp(town: Town, delivery: KeptDelivery, why: string): void {
  const orders = broughtBy(town, delivery);
  if (delivery.status === 'on_the_way') {
    tellCarriers(town, delivery, BACK);
    for (const order of orders) order.status = 'confirmed';
  }
  for (const order of orders) order.delivers = false;
  if (delivery.missed) {
    // Whoever went there has earned the fee.
    Object.assign(delivery, { status: 'delivered', returned: true, due: undefined });
    return tellGuest(town, delivery, why, shopsOf(town, delivery));
  }
  drop(town, delivery);
  const fee = feeBack(town, delivery.code);
  // Its guest has called all of it off.
  const isOwn = town.orders.every(
    one => !delivery.orders.includes(one.code) || (isOff(one) && one.off_by === delivery.person),
  );
  if (fee || !isOwn) tellGuest(town, delivery, why, fee ? goesBack(fee) : '');
}

/** Its guest waits for it: for the businesses that pack it, then for whoever carries it. */
export function deliveryWaits(town: Town, delivery: KeptDelivery): Waiting | undefined {
  // Whoever was not there is asked where it goes now.
  if (delivery.missed || (delivery.status !== 'packing' && delivery.status !== 'on_the_way'))
    return undefined;
  const { code, person, made, packed } = delivery;
  const orders = broughtBy(town, delivery);
  if (!orders.length) return undefined;
  const packing = orders.find(order => !packed.includes(order.code));
  const shop = packing && businessOf(town, packing);
  return {
    ...late(thereBy(delivery)),
    kind: 'delivery',
    code,
    person,
    ...guestOf(town, orders[0]!),
    what: whichDelivery(town, delivery),
    since: made,
    link: linkTo(orders[0]!),
    asked:
      shop?.owners ??
      carriersOf(town, delivery).flatMap(({ person: id, through = [0] }) => (id ? [id] : through)),
    work: packing && shop ? workOn(packing, shop) : '?go=carry',
    ends() {
      tellCarriers(town, delivery, delivery.status === 'on_the_way' ? BACK : STAY);
      for (const order of orders) tellBusiness(town, order, ORDER_OFF);
      // With the last of them goes the fee, as long as the delivery is known.
      for (const order of orders) inVain(town, order, 'It did not come in time');
      drop(town, delivery);
      return goesBack(orders.reduce((sum, one) => sum + (sumsBack(one, one.fee_back)?.refunded ?? 0), 0));
    },
  };
}

/** Each of its shops has to pack, and hears so at once. */
export function packingWaits(town: Town, delivery: KeptDelivery): Waiting[] {
  const { code, person, made, packed, status } = delivery;
  if (status !== 'packing') return [];
  const left = broughtBy(town, delivery).filter(order => !packed.includes(order.code));
  const due = readyBy(delivery);
  return [...groupBy(left, ({ business }) => business)].map(([business, orders]) => {
    const [first, ...others] = orders.map(whichOrder);
    return {
      ...untilSeen({ kind: 'pack', code: `${code} ${business}`, person, what: joined(first, ...others) }),
      ...guestOf(town, orders[0]!),
      of: ['order', orders[0]!],
      acts: ({ as }) => as === 'provides',
      by: businessOf(town, orders[0]!),
      work: '?go=topack',
      more: joined(...others, untilWhen(due)),
      since: made,
      remind: [made],
      due,
    };
  });
}

/** Which delivery it is, in a note: what it brings, and when it is to be there. Not every shop is to know where. */
export function whichDelivery(town: Town, delivery: KeptDelivery): string {
  const all = town.orders.filter(({ code }) => delivery.orders.includes(code));
  const brought = all.filter(isBought);
  // When nothing is left of it, it is known by what it was to bring.
  const titles = (brought.length ? brought : all).map(({ item }) => item.title);
  return joined(titles.join(', '), moment(townTime(thereBy(delivery))));
}

function tellGuest(town: Town, delivery: KeptDelivery, title: string, more = ''): void {
  tell(town, ['delivery', delivery], one =>
    isGuest(one) && except()(one) === true ? { title, more, holds: 'now' } : undefined,
  );
}

export const deliveryTimes: Happening = {
  due: town =>
    deliveriesOf(town).flatMap(delivery => {
      const at = dueAt(town, delivery);
      return at === undefined ? [] : { at, happen: () => deliveryHappens(town, delivery, at) };
    }),
};
