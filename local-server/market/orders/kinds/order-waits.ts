import {
  isAsked,
  isSure,
  isUnderWay,
  isWithSeller,
  lastDay,
  unpaid,
} from '../../../../src/places/orders/states';
import { LATE } from '../../../../src/places/orders/took-place';
import { add, momentOf } from '../../../../src/shell/calendar/dates';
import { money0 } from '../../../../src/shell/text/money';
import { joined } from '../../../../src/shell/text/text';
import { except, happened } from '../../../concerned/tell';
import { say } from '../../../concerned/took-place/words';
import type { KeptSaid } from '../../../discover/comments/said';
import { byDay } from '../../../store/by-day';
import { sharing, withId } from '../../../store/lists';
import type { Town } from '../../../store/town';
import { halfway, knownBy, STAY, untilSeen, type Waiting, withinDays } from '../../../store/waiting';
import { canAnswer } from '../../../town/standstill';
import { bringsOthers, deliveryWith, thereBy } from '../../delivery/kept-deliveries';
import { atSea, KEPT, LANDED } from '../../fish/fresh';
import { staffAccount } from '../../food/staff';
import { isWork } from '../../food/work';
import { closePayment } from '../../paying/kept-payments';
import { splitOf } from '../../split/kept-splits';
import { beginsAt, mealAt } from '../begins';
import { ended, OFF } from '../ending';
import { handing } from '../handing-over';
import { guestOf, type KeptOrder, toPay, wasHad } from '../kept-order';
import { boatRests, LACKS, lacksUntil, sailsBy, whyNotThen } from '../lacking';
import { wentBack, worthOf } from '../money-back';
import { openOrders } from '../open-orders';
import { linkTo, tellBusiness, whichOrder, workOn } from '../order-notes';
import { carried } from '../orders';

/** Until when an order waits for its business, its kitchen or its guest, and how it ends then. */

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** So long before others can take it, whoever has to pay for it is reminded. */
const LAST_CALL = 3 * HOUR;
/** What has no day of its own waits so long for an answer. */
const WEEK = 7 * DAY;

/**
 * Ends an order that was waited for in vain, and says what goes back. Its guest reads it in the note of `nobodyCame`.
 * `isTheirs`: whoever was to act could have.
 */
export function inVain(town: Town, order: KeptOrder, why: string, isTheirs = true): string {
  const { food } = order;
  // What a kitchen has heard of stays readable there.
  if (food && isUnderWay(order)) food.stage = 'declined';
  if (isUnderWay(order) && isTheirs) order.let_down = true;
  closePayment(town, order.code, why);
  if (order.pay_by) tellBusiness(town, order, 'It was not paid: its place is free again');
  ended(town, order, Date.now());
  order.message = why;
  return wentBack(order);
}

/** What is carried can still come a day after its time; after an hour the team hears of it. */
export const late = (promised: number): Pick<Waiting, 'due' | 'remind' | 'until' | 'asks'> => ({
  due: promised,
  remind: [promised + HOUR],
  asks: promised + HOUR,
  until: promised + DAY,
});

/** When it was to be with its guest; nothing for what is not carried there, of which they say themselves that they have not had it. */
function promisedAt(town: Town, order: KeptOrder): number | undefined {
  if (isWork(order))
    return ['delivered', 'declined'].includes(order.food.stage) ? undefined : mealAt(order, order.made);
  const errand = town.errands?.find(({ code }) => code === order.code);
  if (errand) return errand.pickup + (errand.status === 'picked' ? HOUR : 0);
  const delivery = order.delivers ? deliveryWith(town, order) : undefined;
  return delivery ? thereBy(delivery) : atSea(town, order.item.id);
}

/** It is paid and has not come in time. */
const isLate = (town: Town, order: KeptOrder): boolean =>
  isUnderWay(order) && (promisedAt(town, order) ?? Number.POSITIVE_INFINITY) + LATE < Date.now();

/** Nobody has set out with it: its guest can take it back, whatever state it is in. */
export const isOverdue = (town: Town, order: KeptOrder): boolean =>
  order.status !== 'on_the_way' && isLate(town, order);

/** Somebody carries it, and it should be there: its guest can say that it is not, and its carrier otherwise. */
export const isMissing = (town: Town, order: KeptOrder): boolean =>
  order.status === 'on_the_way' && isLate(town, order);

export function takenBack(town: Town, order: KeptOrder): void {
  const says = { guests: OFF, sellers: 'The guest has cancelled', brings: STAY };
  const isOthers = bringsOthers(town, order);
  const hears = except(order.person);
  happened(
    town,
    ['order', order],
    'off by guest',
    says,
    one => !(one.as === 'brings' && isOthers) && hears(one),
  );
  inVain(town, order, 'It did not come in time');
}

/** It is paid and to be fetched, and its shop has not said that it has it. What goes abroad or is made to a wish takes its time. */
const isUnanswered = (
  { status, date_for, delivers, ship_to, custom, food, code }: KeptOrder,
  town: Town,
): boolean =>
  status === 'paid' &&
  !(date_for || delivers || ship_to || custom || food || town.errands?.some(errand => errand.code === code));

/** It is paid for its day, which is still ahead, and its business has not said that it has read it. */
const isUnread = (order: KeptOrder): boolean =>
  isSure({ ...order, stage: order.food?.stage }) && !order.blown_off && !wasHad(order);

/** By then it should have: an hour before it begins, or that morning where it has no hour. */
const readBy = ({ date_for, time }: KeptOrder, since: number): number =>
  knownBy(momentOf(`${date_for} ${time || '08:00'}`), since);

/** It is over, and its business has never said a word: only its guest knows whether it took place. */
export const isUnsaid = (order: KeptOrder): boolean =>
  order.status === 'paid' && worthOf(order) > 0 && !order.food && !order.blown_off && wasHad(order);

const nextMorning = (order: KeptOrder): number => momentOf(`${add(lastDay(order), 1)} 09:00`);

/** Its business gets the money once it has said that it took place. */
export const unsaidWaits = (town: Town): Waiting[] =>
  openOrders(town)
    .filter(isUnsaid)
    .map(order => [order, withId(town.businesses, order.business)] as const)
    .map(([order, by]) => ({
      ...untilSeen({ kind: 'unsaid', code: order.code, person: order.person, what: whichOrder(order) }),
      of: ['order', order],
      acts: ({ as }) => as === 'provides',
      by,
      work: by && workOn(order, by),
      remind: [nextMorning(order), nextMorning(order) + WEEK],
    }));

const saidBy = sharing(({ person }: KeptSaid) => person);

/** Its guest has given stars since. */
const hasSaid = ({ said = [] }: Town, { person, item, date_for }: KeptOrder): boolean =>
  saidBy(said, person).some(
    ({ k, stars, created_at }) => stars && k === `item:${item.id}` && created_at >= date_for!,
  );

type When = Pick<Waiting, 'remind' | 'until'> & Partial<Waiting>;

/** One thing that an order can wait for. */
interface Row {
  kind: Waiting['kind'];
  /** Who has to act. */
  who: 'guest' | 'seller';
  /** Until when it waits for that; nothing while it does not. */
  when(town: Town, order: KeptOrder): When | undefined;
  /** Why its guest has the money back when nobody has acted. Where no reason stands, nothing ends. */
  why?: string | ((order: KeptOrder) => string);
  /** It waits for an answer, which needs a network. */
  answer?: true;
}

const ENDLESS = Number.POSITIVE_INFINITY;
const NOT_BROUGHT = 'It did not come in time';
const NOT_HANDED = 'It was not handed over in time';

const sinceOf = ({ paid_at, made }: KeptOrder): number => paid_at ?? made;
const answered = (since: number, until: number): When => ({ remind: halfway(since, until), until });

/** What lies in its shop, is made there, or is sent. Errands, fish at sea and what nobody has said yes to have rows of their own. */
const hands =
  (kind: Waiting['kind']): Row['when'] =>
  (town, order) => {
    const when = handing(town, order);
    if (when?.kind !== kind || isUnanswered(order, town) || atSea(town, order.item.id)) return undefined;
    return town.errands?.some(({ code }) => code === order.code) ? undefined : when;
  };

/** Its money. Fish is kept for some hours, what is reserved until the last day for paying it, and an offer for as long as was said. */
function toBePaid(order: KeptOrder): When | undefined {
  const { date_for, held, pay_by, agreed, fish } = order;
  const until = fish || pay_by || (agreed && !date_for) ? held : date_for && beginsAt(order);
  if (!unpaid(order) || !until) return undefined;
  const last = pay_by?.slice(0, 10) ?? '';
  const lastCall = agreed || fish ? [byDay(held - LAST_CALL, order.made, held)] : [];
  return {
    what: joined(whichOrder(order), money0(toPay(order))),
    acts: ({ owes }) => owes !== undefined,
    remind: pay_by ? [add(last, -1), last].map(day => momentOf(`${day} 08:00`)) : lastCall,
    until,
  };
}

/** Another day, or the money. */
const chosen = (order: KeptOrder): When | undefined =>
  order.blown_off && isUnderWay(order) ? answered(order.blown_off, beginsAt(order)) : undefined;

/** All that an order can wait for, one thing at a time: the first that is true of it. What a carrier has waits with its delivery. */
const ROWS: readonly Row[] = [
  {
    kind: 'past',
    who: 'guest',
    when: (town, order) =>
      isUnsaid(order) && !hasSaid(town, order) ? { remind: [nextMorning(order)], until: ENDLESS } : undefined,
  },
  {
    kind: 'lost',
    who: 'seller',
    when: (_, order) =>
      order.lacks && isWithSeller(order)
        ? { since: order.lacks.since, remind: [], until: lacksUntil(order, order.lacks) }
        : undefined,
    why: ({ lacks }) => LACKS[lacks!.what],
  },
  {
    kind: 'boat',
    who: 'seller',
    when: (town, order) =>
      isWithSeller(order) && !order.blown_off && boatRests(town, order)
        ? { remind: [sailsBy(order) - DAY], until: sailsBy(order) }
        : undefined,
    why: 'Its boat does not sail',
  },
  {
    kind: 'parcel',
    who: 'guest',
    when(town, order) {
      const when = hands('parcel')(town, order);
      const ends = (): string => {
        carried(order, 'completed');
        return '';
      };
      return when && { ...when, ends };
    },
  },
  { kind: 'ready', who: 'guest', when: hands('ready') },
  {
    // Its shop has it there, and who has not got it says so: it ends as if the shop had called it done.
    kind: 'fetch',
    who: 'seller',
    when(town, order) {
      const when = hands('fetch')(town, order);
      const ends = (): string => {
        carried(order, 'completed');
        say(town, ['order', order], 'had', 'seller');
        return '';
      };
      return when && { ...when, ends };
    },
  },
  { kind: 'goods', who: 'seller', when: hands('goods'), why: NOT_HANDED },
  {
    kind: 'fish',
    who: 'seller',
    when(town, order) {
      const lands = order.lands ?? (isUnderWay(order) ? atSea(town, order.item.id) : undefined);
      return lands
        ? { remind: [lands + HOUR], until: order.lands ? order.held : lands + KEPT, work: LANDED }
        : undefined;
    },
    why: NOT_BROUGHT,
  },
  {
    kind: 'shares',
    who: 'guest',
    when: (town, order) => (splitOf(town, order) ? toBePaid(order) : undefined),
    why: 'It was not paid in time',
  },
  {
    kind: 'unpaid',
    who: 'guest',
    when: (town, order) => (splitOf(town, order) ? undefined : toBePaid(order)),
    why: 'It was not paid in time',
  },
  {
    // It is paid and may well take place: it never ends because nobody has tapped.
    kind: 'booking',
    who: 'seller',
    when({ businesses }, order) {
      if (!isUnread(order)) return undefined;
      const since = sinceOf(order);
      const due = readBy(order, since);
      const remind = halfway(since, due);
      // Nobody waits for an answer, so once before its day is enough. Whoever does not have the app is called sooner.
      const hasApp = withId(businesses, order.business)?.owners.length;
      return {
        remind: hasApp ? remind.slice(-1) : remind,
        until: ENDLESS,
        due,
        acts: ({ as }) => as === 'provides',
      };
    },
  },
  {
    kind: 'booking',
    who: 'seller',
    when(town, order) {
      if (!isAsked(order) && !isUnanswered(order, town)) return undefined;
      const since = sinceOf(order);
      if (order.date_for) return answered(since, withinDays(knownBy(beginsAt(order), since), since));
      const until = since + WEEK;
      return { ...answered(since, until), asks: isAsked(order) ? undefined : until - DAY };
    },
    why: 'Nobody has answered in time',
    answer: true,
  },
  {
    kind: 'windy',
    who: 'guest',
    when: (_, order) => (order.not_then ? undefined : chosen(order)),
    why: whyNotThen,
  },
  {
    kind: 'other day',
    who: 'guest',
    when: (_, order) => (order.not_then ? chosen(order) : undefined),
    why: whyNotThen,
  },
  {
    kind: 'meal',
    who: 'seller',
    when(_, order) {
      if (!isWork(order) || !isUnderWay(order) || order.food.stage !== 'new') return undefined;
      const since = sinceOf(order);
      return answered(since, knownBy(mealAt(order, since), since));
    },
    why: 'The kitchen has not answered in time',
    answer: true,
  },
  {
    kind: 'food',
    who: 'seller',
    when(town, order) {
      if (!isWork(order) || !isUnderWay(order) || order.food.stage === 'new') return undefined;
      const { stage, runner } = order.food;
      const when = late(mealAt(order, sinceOf(order)));
      if (stage === 'accepted' || stage === 'cooking') return when;
      // Until somebody carries it, the team looks at it, packs it and finds its runner.
      return { ...when, by: undefined, asked: runner ? [staffAccount(town, runner) ?? 0] : [] };
    },
    why: NOT_BROUGHT,
  },
];

/** What somebody waits for while this order is open; nothing when all of it is settled, or a carrier has it. */
export function orderWaits(town: Town, order: KeptOrder): Waiting | undefined {
  for (const { kind, who, when, why, answer } of ROWS) {
    const waits = when(town, order);
    if (!waits) continue;
    const { code, person } = order;
    const link = linkTo(order);
    const business = withId(town.businesses, order.business);
    const ends = (): string => {
      const says = typeof why === 'function' ? why(order) : why;
      return says ? inVain(town, order, says, !answer || canAnswer(town)) : '';
    };
    return {
      kind,
      of: ['order', order],
      code,
      person,
      ...guestOf(town, order),
      link,
      since: sinceOf(order),
      what: whichOrder(order),
      ...(who === 'guest'
        ? { asked: [person], work: link }
        : { asked: business?.owners, by: business, work: business && workOn(order, business) }),
      ends,
      ...waits,
    };
  }
  return undefined;
}
