import { opensNext } from '../../../src/places/catalogue/opening';
import { isShopping, isUnderWay, isWithSeller } from '../../../src/places/orders/states';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';
import { madeToOrder } from '../shop/goods';
import { type KeptOrder, listingOf } from './kept-order';

declare module './kept-order' {
  interface KeptOrder {
    /** When its parcel left. */
    sent?: number;
    /** Since when a piece that was made for its guest waits for them, or for the rest of its money. */
    finished?: number;
  }
}

/** Shopping that is paid and that nobody here carries: how long its shop may take, and when it is over. */

const DAY = 86_400_000;
const WEEK = 7 * DAY;
/** What lies in a shop, or only has to be packed. */
const READY = WEEK;
/** A piece that is made to somebody's wishes. */
const MADE = 30 * DAY;
/** The longest way takes twenty days. */
const ON_ITS_WAY = 30 * DAY;

export const opensAgain = (name: string, at: number): string =>
  `${name} opens again on ${nice(townDay(0, at))}`;

/** Why a shop hands nothing over in that time: it is closed for a season. Empty when it can. */
export function closedFor({ businesses }: Town, { business }: Pick<Listing, 'business'>, at: number): string {
  const shop = withId(businesses, business);
  const opens = shop ? opensNext(shop, at) : at;
  return opens > at + READY ? opensAgain(shop!.name, opens) : '';
}

/** When it should be with its guest, or on its way to them; nothing for what has a day, a kitchen or a carrier. */
export function handedBy(order: KeptOrder): number | undefined {
  const { status, delivers, food, custom, left, paid_at, made, finished, ship_to } = order;
  if (!isShopping(order) || !isUnderWay(order) || status === 'on_the_way' || delivers || food)
    return undefined;
  if (finished) return ship_to && !left ? finished + READY : undefined;
  return (paid_at ?? made) + (custom || left ? MADE : READY);
}

/** It is made once it is paid, and is not ready yet: nobody can fetch it or bring it. */
export function isToBeMade(town: Town, order: KeptOrder): boolean {
  const { delivers, food, custom, finished } = order;
  const item = listingOf(town, order);
  const isMade = Boolean(custom || (item && madeToOrder(item)));
  return isMade && isWithSeller(order) && isShopping(order) && !(delivers || food || finished);
}

/** Its maker has said yes to it, and can say that it is ready. What is paid whole and sent has its parcel. */
export const isBeingMade = (town: Town, order: KeptOrder): boolean =>
  order.status === 'confirmed' && isToBeMade(town, order) && !(order.ship_to && !order.left);

/** The nearest parcels are under way for two days. */
const ARRIVES = 2 * DAY;

/** Why its guest cannot have it yet, whatever its seller says; empty when they can. */
export function whyNotDone(town: Town, order: KeptOrder): string {
  if (isBeingMade(town, order)) return 'Say first that it is ready';
  const { sent, status } = order;
  return status === 'on_the_way' && sent && sent + ARRIVES > Date.now()
    ? 'It cannot have arrived yet: it has just been sent'
    : '';
}

/** A piece that is made to somebody's wishes takes its maker a day at least. */
export const readyFrom = ({ deposit, paid_at, made }: KeptOrder): number =>
  (paid_at ?? made) + (deposit ? DAY : 0);

/** A finished piece waits in its shop for its guest, or for the rest of its money. */
export const waitsFinished = (order: KeptOrder): boolean =>
  order.finished !== undefined &&
  isWithSeller(order) &&
  !order.delivers &&
  Boolean(order.left || !order.ship_to);

/**
 * Its shop is reminded, and after another week it is over: what had to be made or sent did not come, and what lay there was
 * fetched, as a parcel that has left has arrived.
 */
export function handing(
  town: Town,
  order: KeptOrder,
): Pick<Waiting, 'kind' | 'due' | 'remind' | 'until' | 'asks'> | undefined {
  const { status, ship_to, left, paid_at, made, sent, finished } = order;
  if (ship_to && status === 'on_the_way') {
    const there = (sent ?? (paid_at ?? made) + READY) + ON_ITS_WAY;
    return { kind: 'parcel', remind: [there], until: there + 2 * WEEK };
  }
  if (waitsFinished(order))
    return {
      kind: 'ready',
      remind: [finished! + WEEK / 2, finished! + 2 * WEEK],
      until: Number.POSITIVE_INFINITY,
    };
  const by = handedBy(order);
  if (!by) return undefined;
  const kind = ship_to || left || isToBeMade(town, order) ? 'goods' : 'fetch';
  return { kind, due: by, remind: [by - READY / 2, by], until: by + WEEK, asks: by + WEEK - DAY };
}
