import { ROUND_LASTS } from '../../../src/market/delivery/next-round';
import type { Delivery, DeliveryStatus } from '../../../src/market/delivery/types';
import { isBought, isWithSeller } from '../../../src/places/orders/states';
import { momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { sharing } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { type KeptPayment, wayOf } from '../paying/kept-payments';
import type { KeptPrompt } from '../paying/kept-prompts';
import { leftOn, payBack } from '../paying/paid';
import { sendBack } from '../paying/sent-back';
import { sharedFee } from './rounds';
import { feeOf, wayPrice } from './way-price';

declare module '../../store/town' {
  interface Town {
    /** What is being brought. */
    deliveries?: KeptDelivery[];
  }
}

declare module '../paying/kept-payments' {
  interface KeptPayment {
    delivery?: BookedDelivery;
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
  /** The village to which it was priced. */
  village?: string;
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

/** It is brought on another day. */
export const isForLater = (delivery: KeptDelivery): boolean => townDay(0, thereBy(delivery)) > townDay();

/** What brings an order already. */
export const deliveryWith = (town: Town, { code }: KeptOrder): KeptDelivery | undefined =>
  deliveriesOf(town).find(delivery => isOpen(delivery) && delivery.orders.includes(code));

/** Whoever brings it has other things for the same guest. */
export const bringsOthers = (town: Town, order: KeptOrder): boolean => {
  const delivery = deliveryWith(town, order);
  return delivery !== undefined && restOf(town, delivery, [order]).length > 0;
};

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

/** What was paid for bringing things with them, and has not gone back. */
export const feeLeft = ({ came, delivery, fee_back = 0 }: KeptPayment): number =>
  came && delivery ? delivery.fee - fee_back : 0;

/** Gives back what was paid for a delivery, or a part of it, and says how much that was; `order` is the one with which it ends. */
export function feeBack(town: Town, code: string, order?: string, part?: number): number {
  const about = { what: DELIVERY, order, link: order ? `?order=${order}` : '?go=bring' };
  const paid = town.payments.find(one => one.delivery?.code === code && feeLeft(one));
  if (!paid) return payBack(town, paidLater(town, code), about, part);
  const { person, by, receipt, fee_back = 0 } = paid;
  const amount = part ?? feeLeft(paid);
  paid.fee_back = fee_back + amount;
  sendBack(town, { person, phone: wayOf(by), receipt, amount, ...about });
  return amount;
}

const byDelivery = sharing(({ pays }: KeptPrompt) => ('delivery' in pays ? pays.delivery : undefined));

/** What has paid a delivery that was asked for later than its things. */
const paidLater = ({ prompts = [] }: Town, code: string): KeptPrompt[] =>
  byDelivery(prompts, code).filter(({ status }) => status === 'paid');

type Priced = Pick<KeptDelivery, 'code' | 'fee' | 'orders' | 'when_at' | 'village' | 'round'>;

/** What is still brought when these orders are not. */
const restOf = ({ orders }: Town, { orders: brought }: Priced, without: readonly KeptOrder[]): KeptOrder[] =>
  orders.filter(
    one =>
      !without.includes(one) && brought.includes(one.code) && isBought(one) && one.food?.stage !== 'declined',
  );

/** What the way costs less without some orders; nothing once somebody has set out with the others. */
function saved(town: Town, delivery: Priced, without: readonly KeptOrder[]): number {
  const { fee, when_at, village, round } = delivery;
  const rest = restOf(town, delivery, without);
  const items = rest.flatMap(one => (isWithSeller(one) && listingOf(town, one)) || []);
  if (!village || !rest.length || items.length < rest.length) return 0;
  const alone = feeOf(wayPrice(village, items, momentOf(when_at)));
  return Math.max(0, fee - (round === undefined ? alone : sharedFee(alone)));
}

const paidDeliveries = (town: Town): Priced[] => [
  ...town.payments.flatMap(one =>
    feeLeft(one) ? [{ ...one.delivery!, ...one.delivery!.goes, fee: feeLeft(one) }] : [],
  ),
  ...deliveriesOf(town).filter(({ code }) => leftOn(town, ...paidLater(town, code)) > 0),
];

/** What of the paid deliveries goes back without these orders: all of it where nothing else comes, else what the way costs less. */
export const feesWithout = (town: Town, ...without: KeptOrder[]): Pick<KeptDelivery, 'code' | 'fee'>[] =>
  paidDeliveries(town)
    .filter(({ orders }) => without.some(({ code }) => orders.includes(code)))
    .map(one => ({
      code: one.code,
      fee: restOf(town, one, without).length ? saved(town, one, without) : one.fee,
    }))
    .filter(({ fee }) => fee > 0);

/** An order has ended: what was paid for bringing it goes back, and what is paid at the door is less by as much. */
export function feesBack(town: Town, order: KeptOrder): number {
  const back = feesWithout(town, order);
  for (const one of deliveriesOf(town))
    if (isOpen(one) && one.orders.includes(order.code)) one.fee -= saved(town, one, [order]);
  return back.reduce((sum, { code, fee }) => sum + feeBack(town, code, order.code, fee), 0);
}

/** A delivery that is paid with its goods. */
export interface BookedDelivery extends Booked {
  /** Where to and when, as it was asked for. */
  asked: string;
}
