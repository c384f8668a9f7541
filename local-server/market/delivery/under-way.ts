import type { Carrier, Delivery, DeliveryStatus } from '../../../src/market/delivery/types';
import { isBought } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { ridesOf } from '../../boats/taxi/rides';
import { noteTo } from '../../me/notes/notes';
import { ages, type Happening } from '../../store/happenings';
import { sharing } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { accepted, carried, listingOf } from '../orders/orders';
import { playing } from '../paying/playing';
import { allBack, sendBack } from '../paying/sent-back';

declare module '../../store/town' {
  interface Town {
    /** What is being brought. */
    deliveries?: KeptDelivery[];
  }
}

/** The moves of a delivery, those that a checkout pays and those that are asked for later. */

/** How a delivery gets to its place. */
export interface Goes {
  /** The place in words. */
  to: string;
  /** When its round starts; one without goes by itself. */
  round?: number;
  /** When it is wanted there; absent for as soon as it can be. */
  by?: number;
  /** The guest's own boat ride that takes it along. */
  ride?: string;
  /** The carrier gets the money at the door. */
  cash?: true;
}

export interface KeptDelivery extends Delivery, Goes {
  person: number;
  /** The orders that it brings, and those of them that are packed. */
  orders: string[];
  packed: string[];
  status: DeliveryStatus;
  kg: number;
  made: number;
  /** When something happens to it by itself. */
  due?: number;
  /** Who of the delivery team carries it. */
  runner?: number;
  /** It has waited for one. */
  waited?: true;
}

const MINUTE = 60_000;

export const deliveriesOf = (town: Town): KeptDelivery[] => town.deliveries ?? [];

/** What the guest has not got yet. */
export const isOpen = ({ status }: KeptDelivery): boolean => status !== 'delivered';

/** What brings an order already. */
export const deliveryWith = (town: Town, { code }: KeptOrder): KeptDelivery | undefined =>
  deliveriesOf(town).find(delivery => isOpen(delivery) && delivery.orders.includes(code));

const withCode = sharing(({ code }: KeptOrder) => code);

/** The orders of a delivery that nobody has cancelled. What a kitchen cooks has a runner of its own. */
export const broughtBy = (town: Town, { orders }: Pick<KeptDelivery, 'orders'>): KeptOrder[] =>
  [...new Set(orders)]
    .flatMap(code => withCode(town.orders, code))
    .filter(order => isBought(order) && !order.food);

/** A donkey takes what is too heavy to carry. */
export const carrierOf = (kg: number): Carrier => (kg > 12 ? 'donkey' : 'runner');

export function kilos(town: Town, orders: KeptOrder[]): number {
  const each = (order: KeptOrder): number => Number(listingOf(town, order)?.more?.attrs?.weight_kg) || 0.5;
  return Math.ceil(orders.reduce((sum, order) => sum + each(order) * order.qty, 0));
}

/** When it leaves the businesses. */
export const leaves = ({ round, by, made }: Pick<KeptDelivery, 'round' | 'by' | 'made'>): number =>
  round ?? (by === undefined ? made : by - 30 * MINUTE);

/** A delivery with the codes of its orders, before it is sent out. */
export interface Booked extends Delivery {
  orders: string[];
  goes: Goes;
}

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
  tell(town, delivery, 'Your delivery was not paid', [code, why].filter(Boolean).join(' · '));
}

const businessOf = (town: Town, { business }: KeptOrder): Business | undefined =>
  town.businesses.find(({ id }) => id === business);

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

/** When something happens to it: what waited for a thing that was called off waits no longer. */
function dueAt(town: Town, delivery: KeptDelivery): number | undefined {
  const ready = delivery.status === 'packing' && allPacked(town, delivery);
  return delivery.due ?? (ready ? Math.max(Date.now(), leaves(delivery)) : undefined);
}

/** Lets happen what is due: businesses of the practice town pack, and the carriers walk. */
function deliveryHappens(town: Town, delivery: KeptDelivery, at: number): void {
  delivery.due = undefined;
  const orders = broughtBy(town, delivery);
  const ride = ridesOf(town).find(({ code }) => code === delivery.ride);
  if (!orders.length && bringsFood(town, delivery)) return drop(town, delivery);
  if (!orders.length) return giveUp(town, delivery, 'Nothing is left to bring');
  if (ride && ['cancelled', 'expired'].includes(ride.status))
    return giveUp(town, delivery, 'Your boat does not go: ask for it to be brought another way');

  if (delivery.status === 'on_the_way') return arrive(town, delivery, orders);
  if (allPacked(town, delivery)) {
    // While somebody of the team looks for work, it waits a while to be taken.
    const wait = delivery.runner === undefined && !delivery.waited && someoneLooks(town);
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
  // What somebody carries arrives when they hand it over.
  if (delivery.runner === undefined) delivery.due = Math.max(at + 5 * playing(town).beat, delivery.by ?? 0);
  for (const order of orders) carried(order, 'on_the_way');
  const body = `${delivery.drop.text} · your code is ${delivery.drop_code}`;
  tell(town, delivery, 'Your delivery is on its way', body);
}

/** Who carried it has left the team: somebody else takes it over, as if it had just been packed. */
export function handedOn(town: Town, delivery: KeptDelivery): void {
  delete delivery.runner;
  if (delivery.status !== 'on_the_way') return;
  for (const order of broughtBy(town, delivery)) order.status = 'confirmed';
  Object.assign(delivery, { status: 'packing', waited: undefined, due: Date.now() + playing(town).beat });
  tell(town, delivery, 'Somebody else brings it to you', delivery.drop.text);
}

const LOOKING = 60 * MINUTE;

const someoneLooks = (town: Town): boolean =>
  (town.food_staff ?? []).some(({ looked = 0 }) => looked > Date.now() - LOOKING);

/** Its carrier has given it to the guest. */
export const handOver = (town: Town, delivery: KeptDelivery): void =>
  arrive(town, delivery, broughtBy(town, delivery));

function arrive(town: Town, delivery: KeptDelivery, orders: KeptOrder[]): void {
  delivery.status = 'delivered';
  for (const order of orders) carried(order, 'completed');
  tell(town, delivery, 'Your delivery has arrived', delivery.drop.text);
}

const DELIVERY = 'Delivery';

/** Gives back what was paid for a delivery, and says how much that was. */
export function feeBack(town: Town, code: string): number {
  const paid = town.payments.find(one => one.came && !one.fee_back && one.delivery?.code === code);
  if (!paid) return allBack(town, pays => 'delivery' in pays && pays.delivery === code, DELIVERY);
  paid.fee_back = true;
  const { person, by: phone, receipt, delivery } = paid;
  sendBack(town, { person, phone, receipt, amount: delivery!.fee, what: DELIVERY });
  return delivery!.fee;
}

/** The paid deliveries that have nothing to bring without this order: their fee goes back with it. */
export function broughtAlone(town: Town, { code }: KeptOrder): Pick<KeptDelivery, 'code' | 'fee'>[] {
  const isWanted = (other: string): boolean =>
    other !== code &&
    town.orders.some(one => one.code === other && isBought(one) && one.food?.stage !== 'declined');
  const paid = [
    ...town.payments.flatMap(({ came, fee_back, delivery }) => (came && !fee_back && delivery) || []),
    ...(town.prompts ?? []).flatMap(({ status, returned, pays }) =>
      status === 'paid' && !returned && 'delivery' in pays
        ? deliveriesOf(town).filter(one => one.code === pays.delivery)
        : [],
    ),
  ];
  return paid.filter(({ orders }) => orders.includes(code) && !orders.some(isWanted));
}

/** An order has ended: what was paid for bringing it goes back, unless something else still comes with it. */
export const feesBack = (town: Town, order: KeptOrder): number =>
  broughtAlone(town, order).reduce((sum, { code }) => sum + feeBack(town, code), 0);

/** The same fee brings what a kitchen cooks; that comes with a runner of its own. */
const bringsFood = (town: Town, { orders }: KeptDelivery): boolean =>
  town.orders.some(order => order.food && isBought(order) && orders.includes(order.code));

function drop(town: Town, delivery: KeptDelivery): void {
  town.deliveries = deliveriesOf(town).filter(one => one !== delivery);
}

function giveUp(town: Town, delivery: KeptDelivery, why: string): void {
  drop(town, delivery);
  for (const order of broughtBy(town, delivery)) order.delivers = false;
  const fee = feeBack(town, delivery.code);
  const back = fee ? `${money0(fee)} was refunded` : '';
  tell(town, delivery, why, [delivery.code, back].filter(Boolean).join(' · '));
}

const tell = (town: Town, { person }: KeptDelivery, title: string, body: string): void =>
  noteTo(town, { id: person }, { grp: 'bookings', title, body, link: '?go=bring' });

export const deliveryTimes: Happening = {
  due: town =>
    deliveriesOf(town).flatMap(delivery => {
      const at = dueAt(town, delivery);
      return at === undefined ? [] : { at, happen: () => deliveryHappens(town, delivery, at) };
    }),
  ...ages(deliveriesOf, 'due', 'round', 'by', 'made'),
};
