import { orderFacts } from '../../../src/places/orders/booking-note';
import { givesBack } from '../../../src/places/orders/gives-back';
import { isOpen, isUnderWay, isWithSeller, lastDay } from '../../../src/places/orders/states';
import { untilWhen } from '../../../src/shell/calendar/deadline';
import { joined } from '../../../src/shell/text/text';
import { happened, isGuest } from '../../concerned/tell';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { startsAt } from './begins';
import type { KeptOrder } from './kept-order';
import { tellBooker } from './order-notes';

/**
 * What somebody has booked for one occasion: a package, the rooms of a family, the boat and the porter for one landing. When a
 * part of it falls away and its guest has not wished so, they choose what becomes of the rest: it stands, or all of its money
 * comes back.
 */

declare module './kept-order' {
  interface KeptOrder {
    /** What of its occasion has fallen away, this itself or something else, and when. */
    broken?: { why: string; since: number };
    /** The listing to which it was added: lunch for a sail, a cook for a house. */
    beside?: number;
  }
}

declare module '../../store/town' {
  interface Town {
    /**
     * What has fallen away a moment ago, and whether its guest has wished so. They are asked about the rest once all has ended
     * that ends with it.
     */
    fallen?: { code: string; wished: boolean }[];
  }
}

const DAY = 86_400_000;

const isDated = ({ date_for, food, cat }: KeptOrder): boolean => Boolean(date_for) && !food && cat !== 'shop';

const daysMeet = (one: KeptOrder, other: KeptOrder): boolean =>
  one.date_for! <= lastDay(other) && other.date_for! <= lastDay(one);

/** They are timed to one flight. */
export function sameLanding(one: KeptOrder, other: KeptOrder): boolean {
  const { lands } = orderFacts(one);
  return lands !== undefined && lands === orderFacts(other).lands && one.date_for === other.date_for;
}

/** A porter waits for a boat, and musicians for a sail; not the other way round. */
const leansOn = (order: KeptOrder, one: KeptOrder): boolean =>
  (order.cat === 'transport' && sameLanding(order, one)) ||
  (one.beside === order.item.id && daysMeet(order, one));

/** Whether one of them is wanted only with the first. */
const belongs = (order: KeptOrder, one: KeptOrder): boolean =>
  order.together?.includes(one.code) ||
  (isDated(order) &&
    isDated(one) &&
    (leansOn(order, one) || (order.business === one.business && daysMeet(order, one))));

/** What is not sure itself has a question of its own. */
const isAhead = (order: KeptOrder): boolean =>
  isOpen(order) &&
  !(order.lacks || order.blown_off) &&
  (startsAt(order) ?? Number.POSITIVE_INFINITY) > Date.now();

/** What else its guest has booked for the same occasion, and has not had yet. */
export const bookedWith = ({ orders }: Town, order: KeptOrder): KeptOrder[] =>
  orders.filter(
    one =>
      one !== order && one.person === order.person && one.person > 0 && isAhead(one) && belongs(order, one),
  );

/** What its guest wants only as long as they have this. */
export const onlyWith = (town: Town, order: KeptOrder): KeptOrder[] =>
  bookedWith(town, order).filter(one => leansOn(order, one));

/** Until when its guest can give it back whole because a part of its occasion has fallen away: a day, or as long as its rule says. */
export function chooseUntil(order: KeptOrder): number | undefined {
  const { broken, cancel_rule = '', date_for } = order;
  if (!broken || !isWithSeller(order)) return undefined;
  const aDay = Math.min(broken.since + DAY, startsAt(order) ?? Number.POSITIVE_INFINITY);
  const rule = givesBack(cancel_rule, date_for ?? '');
  const until = rule?.pct === 100 ? Math.max(aDay, rule.until) : aDay;
  return until > Date.now() ? until : undefined;
}

/** An order has ended: by the wish of its guest, or without it. */
export function fallsAway(town: Town, order: KeptOrder, wished = false): void {
  const { code, item } = order;
  if (!wished) order.broken = { why: `${item.title} is off`, since: Date.now() };
  town.fallen = [...(town.fallen ?? []), { code, wished }];
}

/** It is off, or on another day: its guest is asked about the rest of the occasion, and whoever provides that hears so. */
export function breaks(town: Town, order: KeptOrder, why: string): void {
  const broken = { why, since: Date.now() };
  const rest = bookedWith(town, order);
  // Nobody pays back the discount of a package that its sellers have broken.
  for (const one of [order, ...rest]) delete one.alone;
  for (const one of rest) {
    // Who has not paid yet need not pay.
    if (isUnderWay(one)) one.broken = broken;
    const until = chooseUntil(one);
    const back = until && joined('All your money comes back if you cancel', untilWhen(until));
    asks(town, one, joined(why, back));
    const says = { guests: '', sellers: { title: 'Your guest may cancel this', more: why } };
    if (until) happened(town, ['order', one], 'moved', says, who => !isGuest(who));
  }
}

const asks = (town: Town, order: KeptOrder, more: string): void =>
  tellBooker(town, order, 'Do you still want this?', more);

/** Who has cancelled a boat may have forgotten the porter who waits for it. */
function forgotten(town: Town, order: KeptOrder): void {
  for (const one of onlyWith(town, order)) asks(town, one, `${order.item.title} is off`);
}

export const occasionTimes: Happening = {
  due: town =>
    (town.fallen ?? []).map(one => ({
      at: 0,
      happen() {
        town.fallen = town.fallen!.filter(other => other !== one);
        const order = town.orders.find(({ code }) => code === one.code);
        if (order && one.wished) forgotten(town, order);
        else if (order?.broken) breaks(town, order, order.broken.why);
      },
    })),
};
