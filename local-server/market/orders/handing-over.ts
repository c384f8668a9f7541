import { opensNext } from '../../../src/places/catalogue/opening';
import { isShopping, isUnderWay } from '../../../src/places/orders/states';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';
import type { KeptOrder } from './kept-order';

declare module './kept-order' {
  interface KeptOrder {
    /** When its parcel left. */
    sent?: number;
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

/** Why a shop hands nothing over in that time: it is closed for a season. Empty when it can. */
export function closedFor({ businesses }: Town, { business }: Pick<Listing, 'business'>, at: number): string {
  const shop = withId(businesses, business);
  const opens = shop ? opensNext(shop, at) : at;
  return opens > at + READY ? `${shop!.name} opens again on ${nice(townDay(0, opens))}` : '';
}

/** When it should be with its guest, or on its way to them; nothing for what has a day, a kitchen or a carrier. */
export function handedBy(order: KeptOrder): number | undefined {
  const { status, delivers, food, custom, left, paid_at, made } = order;
  if (!isShopping(order) || !isUnderWay(order) || status === 'on_the_way' || delivers || food)
    return undefined;
  return (paid_at ?? made) + (custom || left ? MADE : READY);
}

/** Its shop is reminded, and after another week its guest has the money back. A parcel that has left counts as arrived then. */
export function handing(order: KeptOrder): Pick<Waiting, 'kind' | 'remind' | 'until'> | undefined {
  const { status, ship_to, custom, left, paid_at, made, sent } = order;
  if (ship_to && status === 'on_the_way') {
    const there = (sent ?? (paid_at ?? made) + READY) + ON_ITS_WAY;
    return { kind: 'parcel', remind: [there], until: there + 2 * WEEK };
  }
  const by = handedBy(order);
  if (!by) return undefined;
  const kind = ship_to || custom || left ? 'goods' : 'fetch';
  return { kind, remind: [by - READY / 2, by], until: by + WEEK };
}
