import {
  isAsked,
  isToPay,
  isUnderWay,
  isWithSeller,
  lastDay,
  unpaid,
} from '../../../src/places/orders/states';
import { add, momentOf } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import type { Concerned } from '../../concerned/people';
import { except, happened } from '../../concerned/tell';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { halfway, knownBy, STAY, untilSeen, type Waiting } from '../../store/waiting';
import { deliveryWith, thereBy } from '../delivery/kept-deliveries';
import { atSea, KEPT } from '../fish/fresh';
import { staffAccount } from '../food/staff';
import { isWork } from '../food/work';
import { closePayment } from '../paying/kept-payments';
import { splitOf } from '../split/kept-splits';
import { beginsAt, mealAt } from './begins';
import { ended, OFF } from './ending';
import { handedBy, handing } from './handing-over';
import { guestOf, type KeptOrder, toPay, wasHad } from './kept-order';
import { boatRests, LACKS, lacksUntil, sailsBy, whyNotThen } from './lacking';
import { wentBack, worthOf } from './money-back';
import { openOrders } from './open-orders';
import { linkTo, whichOrder, workOn } from './order-notes';
import { carried } from './orders';

/** Until when an order waits for its business, its kitchen or its guest, and how it ends then. */

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** So long before others can take it, whoever has to pay for it is reminded. */
const LAST_CALL = 3 * HOUR;
/** What has no day of its own waits so long for an answer. */
const WEEK = 7 * DAY;

/** Ends an order that was waited for in vain, and says what goes back. Its guest reads it in the note of `nobodyCame`. */
export function inVain(town: Town, order: KeptOrder, why: string): string {
  const { food } = order;
  // What a kitchen has heard of stays readable there.
  if (food && isUnderWay(order)) food.stage = 'declined';
  closePayment(town, order.code, why);
  ended(town, order, Date.now());
  order.message = why;
  return wentBack(order);
}

/** What is carried can still come a day after its time; after an hour the team hears of it. */
export const late = (promised: number): Pick<Waiting, 'remind' | 'until'> => ({
  remind: [promised + HOUR],
  until: promised + DAY,
});

/** When it was to be with its guest; nothing for what is not carried there. */
function promisedAt(town: Town, order: KeptOrder): number | undefined {
  if (isWork(order)) return order.food.stage === 'delivered' ? undefined : mealAt(order, order.made);
  const errand = town.errands?.find(({ code }) => code === order.code);
  if (errand) return errand.pickup + (errand.status === 'picked' ? HOUR : 0);
  const delivery = order.delivers ? deliveryWith(town, order) : undefined;
  return delivery ? thereBy(delivery) : (atSea(town, order.item.id) ?? handedBy(order));
}

/** It is paid and has not come in time: its guest can take it back, whatever state it is in. */
export const isOverdue = (town: Town, order: KeptOrder): boolean =>
  isUnderWay(order) && (promisedAt(town, order) ?? Number.POSITIVE_INFINITY) < Date.now();

export function takenBack(town: Town, order: KeptOrder): void {
  const says = { guests: OFF, sellers: 'The guest has cancelled', brings: STAY };
  happened(town, ['order', order], 'off by guest', says, except(order.person));
  inVain(town, order, 'It did not come in time');
}

/** It is paid and to be fetched, and its shop has not said that it has it. What goes abroad or is still made takes its time. */
const isUnanswered = ({ status, date_for, delivers, ship_to, left, code }: KeptOrder, town: Town): boolean =>
  status === 'paid' &&
  !(date_for || delivers || ship_to || left || town.errands?.some(errand => errand.code === code));

/** It is paid, and nobody of its business has the app: whether its guest can come, somebody has to ask by telephone. */
const isToBeAsked = ({ businesses }: Town, { status, business, food }: KeptOrder): boolean => {
  const { bookings_opened, owners } = withId(businesses, business) ?? {};
  return status === 'paid' && !food && bookings_opened === true && !owners?.length;
};

/** It is over, and its business has never said a word: only its guest knows whether it took place. */
export const isUnsaid = (order: KeptOrder): boolean =>
  order.status === 'paid' && worthOf(order) > 0 && !order.food && !order.blown_off && wasHad(order);

const nextMorning = (order: KeptOrder): number => momentOf(`${add(lastDay(order), 1)} 09:00`);

/** Its business gets the money once it has said that it took place. */
export const unsaidWaits = (town: Town): Waiting[] =>
  openOrders(town)
    .filter(isUnsaid)
    .map(order => ({
      ...untilSeen({ kind: 'unsaid', code: order.code, person: order.person, what: whichOrder(order) }),
      of: ['order', order],
      acts: ({ as }) => as === 'provides',
      remind: [nextMorning(order), nextMorning(order) + WEEK],
    }));

/** Its guest has given stars since. */
const hasSaid = ({ said = [] }: Town, { person, item, date_for }: KeptOrder): boolean =>
  said.some(
    one => one.person === person && one.stars && one.k === `item:${item.id}` && one.created_at >= date_for!,
  );

/** What somebody waits for while this order is open; nothing when all of it is settled, or a carrier has it. */
export function orderWaits(town: Town, order: KeptOrder): Waiting | undefined {
  const swims = isUnderWay(order) ? atSea(town, order.item.id) : undefined;
  const unanswered = !order.food && isUnanswered(order, town);
  const byPhone = isToBeAsked(town, order);
  const unsaid = isUnsaid(order) && !hasSaid(town, order);
  const lacks = isWithSeller(order) ? order.lacks : undefined;
  const rests = isWithSeller(order) && !order.blown_off && boatRests(town, order);
  const isErrand = town.errands?.some(({ code }) => code === order.code);
  const hands = swims || unanswered || isErrand ? undefined : handing(town, order);
  // Most are booked for a day ahead, and both sides know it.
  if (
    !isToPay(order) &&
    !order.blown_off &&
    !order.food &&
    !swims &&
    !unanswered &&
    !byPhone &&
    !unsaid &&
    !hands &&
    !lacks &&
    !rests
  )
    return undefined;
  const { code, person, made, paid_at: since = made, date_for, held, pay_by } = order;
  const business = town.businesses.find(({ id }) => id === order.business);
  const link = linkTo(order);
  const ends = (why: string) => () => inVain(town, order, why);
  const about = {
    of: ['order', order] as const,
    code,
    person,
    ...guestOf(town, order),
    link,
    since,
    what: whichOrder(order),
  };
  const forGuest = { ...about, asked: [person], work: link };
  const forSeller = { ...about, asked: business?.owners, work: business && workOn(order, business) };

  if (unsaid) return { ...untilSeen({ ...forGuest, kind: 'past' }), remind: [nextMorning(order)] };
  if (lacks)
    return {
      ...forSeller,
      kind: 'lost',
      since: lacks.since,
      remind: [],
      until: lacksUntil(order, lacks),
      ends: ends(LACKS[lacks.what]),
    };
  if (rests) {
    const until = sailsBy(order);
    return { ...forSeller, kind: 'boat', remind: [until - DAY], until, ends: ends('Its boat does not sail') };
  }
  if (hands?.kind === 'parcel') {
    const arrives = (): string => {
      carried(order, 'completed');
      return '';
    };
    return { ...forGuest, ...hands, ends: arrives };
  }
  if (hands?.kind === 'ready') return untilSeen({ ...forGuest, ...hands });
  if (hands) return { ...forSeller, ...hands, ends: ends('It was not handed over in time') };
  const lands = order.lands ?? swims;
  if (lands)
    return {
      ...forSeller,
      kind: 'fish',
      remind: [lands + HOUR],
      until: order.lands ? held : lands + KEPT,
      ends: ends('It did not come in time'),
    };
  if (unpaid(order)) {
    // Fish is kept for some hours, what is reserved until the last day for paying it, and an offer for as long as was said.
    const until = order.fish || pay_by || (order.agreed && !date_for) ? held : date_for && beginsAt(order);
    if (!until) return undefined;
    const last = pay_by?.slice(0, 10) ?? '';
    const lastCall = order.agreed || order.fish ? [held - LAST_CALL] : [];
    const remind = pay_by ? [add(last, -1), last].map(day => momentOf(`${day} 08:00`)) : lastCall;
    const what = joined(about.what, money0(toPay(order)));
    const kind = splitOf(town, order) ? 'shares' : 'unpaid';
    const acts = ({ owes }: Concerned): boolean => owes !== undefined;
    return { ...forGuest, kind, what, acts, remind, until, ends: ends('It was not paid in time') };
  }
  if (byPhone && date_for) {
    // It is paid and may well take place: it never ends because nobody has tapped.
    const due = beginsAt(order);
    const acts = ({ as }: Concerned): boolean => as === 'provides';
    return { ...untilSeen({ ...forSeller, kind: 'booking' }), acts, remind: halfway(since, due), due };
  }
  if (isAsked(order) || unanswered) {
    const until = date_for ? knownBy(beginsAt(order), since) : since + WEEK;
    return {
      ...forSeller,
      kind: 'booking',
      remind: halfway(since, until),
      until,
      ends: ends('Nobody has answered in time'),
    };
  }
  if (!isUnderWay(order)) return undefined;
  if (order.blown_off) {
    const until = beginsAt(order);
    return {
      ...forGuest,
      kind: order.not_then ? 'other day' : 'windy',
      remind: halfway(order.blown_off, until),
      until,
      ends: ends(whyNotThen(order)),
    };
  }
  if (!isWork(order)) return undefined;
  const promised = mealAt(order, since);
  if (order.food.stage !== 'new') {
    const { stage, runner } = order.food;
    const inKitchen = stage === 'accepted' || stage === 'cooking';
    // Until somebody carries it, the team looks at it, packs it and finds its runner.
    const asked = inKitchen ? business?.owners : runner ? [staffAccount(town, runner) ?? 0] : [];
    return { ...forSeller, ...late(promised), asked, kind: 'food', ends: ends('It did not come in time') };
  }
  const until = knownBy(promised, since);
  return {
    ...forSeller,
    kind: 'meal',
    remind: halfway(since, until),
    until,
    ends: ends('The kitchen has not answered in time'),
  };
}
