import { orderFacts } from '../../../src/places/orders/booking-note';
import { givesBack } from '../../../src/places/orders/gives-back';
import { isOpen, isUnderWay, isWithSeller, lastDay } from '../../../src/places/orders/states';
import { untilWhen } from '../../../src/shell/calendar/deadline';
import { joined } from '../../../src/shell/text/text';
import { happened, isGuest } from '../../concerned/tell';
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

const belongs = (one: KeptOrder, other: KeptOrder): boolean =>
  one.together?.includes(other.code) ||
  (isDated(one) &&
    isDated(other) &&
    (sameLanding(one, other) || (one.business === other.business && daysMeet(one, other))));

const isAhead = (order: KeptOrder): boolean =>
  isOpen(order) && (startsAt(order) ?? Number.POSITIVE_INFINITY) > Date.now();

/** What else its guest has booked for the same occasion, and has not had yet. */
export const bookedWith = ({ orders }: Town, order: KeptOrder): KeptOrder[] =>
  orders.filter(
    one =>
      one !== order && one.person === order.person && one.person > 0 && isAhead(one) && belongs(order, one),
  );

/** Until when its guest can give it back whole because a part of its occasion has fallen away: a day, or as long as its rule says. */
export function chooseUntil(order: KeptOrder): number | undefined {
  const { broken, cancel_rule = '', date_for } = order;
  if (!broken || !isWithSeller(order)) return undefined;
  const aDay = Math.min(broken.since + DAY, startsAt(order) ?? Number.POSITIVE_INFINITY);
  const rule = givesBack(cancel_rule, date_for ?? '');
  const until = rule?.pct === 100 ? Math.max(aDay, rule.until) : aDay;
  return until > Date.now() ? until : undefined;
}

/** It falls away, or is on another day: its guest is asked about the rest of the occasion, and whoever provides that hears so. */
export function breaks(town: Town, order: KeptOrder, why: string): KeptOrder['broken'] {
  const broken = { why, since: Date.now() };
  const rest = bookedWith(town, order);
  // Nobody pays back the discount of a package that its sellers have broken.
  for (const one of [order, ...rest]) delete one.alone;
  for (const one of rest) {
    // Who has not paid yet need not pay.
    if (isUnderWay(one)) one.broken = broken;
    const until = chooseUntil(one);
    const back = until && joined('All your money comes back if you cancel', untilWhen(until));
    tellBooker(town, one, 'Do you still want this?', joined(why, back));
    const says = { guests: '', sellers: { title: 'Your guest may cancel this', more: why } };
    if (until) happened(town, ['order', one], 'moved', says, who => !isGuest(who));
  }
  return broken;
}
