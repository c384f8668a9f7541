import { ROUND_LASTS } from '../../../src/market/delivery/next-round';
import type { Delivery, DeliveryStatus } from '../../../src/market/delivery/types';
import { isBought } from '../../../src/places/orders/states';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { allBack, sendBack } from '../paying/sent-back';

declare module '../../store/town' {
  interface Town {
    /** What is being brought. */
    deliveries?: KeptDelivery[];
  }
}

declare module '../paying/kept-prompts' {
  interface Buys {
    delivery: { delivery: string };
  }
}

/** Deliveries as they are kept, and the money for them. */

/** How a delivery gets to its place. */
export interface Goes {
  /** The place in words. */
  to: string;
  /** When its round starts; one without goes by itself. */
  round?: number;
  /** When it is wanted there; absent for as soon as it can be. */
  by?: number;
  /** The booking at which it is handed over. */
  trip?: string;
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
  /** When its guest got it. */
  arrived?: number;
  /** Who of the delivery team carries it. */
  runner?: number;
  /** It has waited for one. */
  waited?: true;
  /** Who of the team still has it in their hands: whoever carries it now takes it from them. */
  from?: number;
  /** Nobody was there to take it, and its guest is asked where it goes now. */
  missed?: true;
  /** It went back to its businesses, where it can be collected. */
  returned?: true;
}

export const deliveriesOf = (town: Town): KeptDelivery[] => town.deliveries ?? [];

/** What the guest has not got yet. */
export const isOpen = ({ status }: KeptDelivery): boolean => status !== 'delivered';

/** What its carrier collects at the door. */
export const atDoor = (delivery: KeptDelivery): number | undefined =>
  delivery.cash && isOpen(delivery) ? delivery.fee : undefined;

/** What whoever is there reads of it. */
export const readyFor = (fee: number): string => `Have ${money0(fee)} ready for the carrier`;

/** When it is promised; a round takes a while from its start. */
export const thereBy = ({ when_at, round = 0 }: KeptDelivery): number =>
  Math.max(momentOf(when_at), round + ROUND_LASTS * 60_000);

/** What brings an order already. */
export const deliveryWith = (town: Town, { code }: KeptOrder): KeptDelivery | undefined =>
  deliveriesOf(town).find(delivery => isOpen(delivery) && delivery.orders.includes(code));

/** When its guest got it from a carrier. */
export function broughtAt(town: Town, { code }: KeptOrder): string | undefined {
  const done = deliveriesOf(town).findLast(({ arrived, orders }) => arrived && orders.includes(code));
  return done && townTime(done.arrived);
}

/** A delivery with the codes of its orders, before it is sent out. */
export interface Booked extends Delivery {
  orders: string[];
  goes: Goes;
}

const DELIVERY = 'Delivery';

/** Gives back what was paid for a delivery, and says how much that was; `order` is the one with which it ends. */
export function feeBack(town: Town, code: string, order?: string): number {
  const about = { what: DELIVERY, order, link: order ? `?order=${order}` : '?go=bring' };
  const paid = town.payments.find(one => one.came && !one.fee_back && one.delivery?.code === code);
  if (!paid) return allBack(town, pays => 'delivery' in pays && pays.delivery === code, about);
  paid.fee_back = true;
  const { person, by: phone, receipt, delivery } = paid;
  sendBack(town, { person, phone, receipt, amount: delivery!.fee, ...about });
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
  broughtAlone(town, order).reduce((sum, { code }) => sum + feeBack(town, code, order.code), 0);

/** A delivery that is paid with its goods. */
export interface BookedDelivery extends Booked {
  /** Where to and when, as it was asked for. */
  asked: string;
}
