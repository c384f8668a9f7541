import { orderFacts } from '../../../../src/places/orders/booking-note';
import { givesBack } from '../../../../src/places/orders/gives-back';
import { isOpen, isUnderWay, isWithSeller, lastDay } from '../../../../src/places/orders/states';
import { momentOf } from '../../../../src/shell/calendar/dates';
import { untilWhen } from '../../../../src/shell/calendar/deadline';
import { joined } from '../../../../src/shell/text/text';
import { happened, isGuest } from '../../../concerned/tell';
import { hiredOn, hiredWith, hireGoesOn, stillHired } from '../../../hire/with-booking';
import type { Town } from '../../../store/town';
import { startsAt } from '../begins';
import { BECOMES, type Change, type Hears, type Now, offFor } from '../changes';
import { isUnsure, type KeptOrder } from '../kept-order';
import { tellBooker } from '../order-notes';
import { fetchedAt } from './house-hears';

/**
 * What somebody has booked for one occasion: a package, the rooms of a family, the boat and the porter for one landing. When a
 * part of it falls away and its guest has not wished so, they choose what becomes of the rest: it stands, or all of its money
 * comes back.
 */

declare module '../kept-order' {
  interface KeptOrder {
    /** What of its occasion has fallen away, this itself or something else, and when. */
    broken?: {
      why: string;
      since: number;
      /** The booking because of which, where that may still take place. */
      unsure?: string;
    };
    /** The listing to which it was added: lunch for a sail, a cook for a house. */
    beside?: number;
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
  isOpen(order) && !isUnsure(order) && (startsAt(order) ?? Number.POSITIVE_INFINITY) > Date.now();

/** What else its guest has booked for the same occasion, and has not had yet. */
export const bookedWith = ({ orders }: Town, order: KeptOrder): KeptOrder[] =>
  orders.filter(
    one =>
      one.code !== order.code &&
      one.person === order.person &&
      one.person > 0 &&
      isAhead(one) &&
      belongs(order, one),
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

/** A boat comes so soon after the landing; others of a family may land later that day. */
const SOON = 60 * 60_000;

/** Whoever waits for somebody whom a boat fetches then from their flight: they are needed with any boat. */
export const whoWaits = ({ orders }: Town, person: number, at: number): KeptOrder[] =>
  orders.filter(one => {
    const { lands } = orderFacts(one);
    const isTheirs = one.person === person && one.cat !== 'transport' && lands !== undefined;
    return isTheirs && Math.abs(at - momentOf(`${one.date_for} ${lands}`)) <= SOON;
  });

/** What else belongs to it: of a ride, whoever waits where it lands. */
function restOf(town: Town, change: Change, order?: KeptOrder): KeptOrder[] {
  const { asks, person, was } = change;
  if (order) return (asks === 'all' ? bookedWith : onlyWith)(town, { ...order, ...was });
  const lands = fetchedAt(town, change);
  return lands ? whoWaits(town, person, lands).filter(isAhead) : [];
}

const ask =
  (now: keyof typeof BECOMES): Hears[Now] =>
  (town, change, order) => {
    const { code, asks, title, was } = change;
    if (!asks || (was && was.date_for === order?.date_for)) return;
    const unsure = now === 'at another time' ? undefined : code;
    const why = now === 'off' ? offFor(change) : BECOMES[now](title);
    const broken = { why, since: Date.now(), unsure };
    // Nobody pays back the discount of a package that its sellers have broken.
    if (asks === 'all') delete order?.alone;
    for (const one of restOf(town, change, order))
      if (asks === 'all') breaks(town, one, broken);
      // Who has cancelled a boat may have forgotten the porter who waits for it.
      else stillWanted(town, one, broken.why);
    const day = now === 'at another time' && order?.date_for;
    for (const hire of order ? hiredWith(town, { ...order, ...was }) : [])
      if (!day || !hiredOn(town, hire, day, title)) stillHired(town, hire, broken.why, asks);
  };

/** What else belongs to the occasion: its guest says whether they still want it. */
export const restOfOccasion: Hears = {
  off: ask('off'),
  unsure: ask('unsure'),
  'at another time': ask('at another time'),
  sure(town, { code }, order) {
    for (const hire of order ? hiredWith(town, order) : []) hireGoesOn(town, hire);
    for (const one of town.orders) {
      if (one.broken?.unsure !== code) continue;
      delete one.broken;
      const says = { guests: 'Your booking goes ahead', sellers: 'This booking goes ahead' };
      if (isUnderWay(one)) happened(town, ['order', one], 'moved', says);
    }
  },
};

/** Its guest may give it back whole, and whoever provides it hears so. */
export function breaks(town: Town, order: KeptOrder, broken: NonNullable<KeptOrder['broken']>): void {
  delete order.alone;
  // Who has not paid yet need not pay.
  if (isUnderWay(order)) order.broken = broken;
  const until = chooseUntil(order);
  const back = until && joined('All your money comes back if you cancel', untilWhen(until));
  stillWanted(town, order, joined(broken.why, back));
  const says = { guests: '', sellers: { title: 'Your guest may cancel this', more: broken.why } };
  if (until) happened(town, ['order', order], 'moved', says, who => !isGuest(who));
}

const stillWanted = (town: Town, order: KeptOrder, more: string): void =>
  tellBooker(town, order, 'Do you still want this?', more, { holds: 'now' });
