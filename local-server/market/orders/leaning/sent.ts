import type { Drop } from '../../../../src/market/delivery/types';
import { orderFacts, placeWords } from '../../../../src/places/orders/booking-note';
import { isOpen, isUnderWay } from '../../../../src/places/orders/states';
import { momentOf, townDay, townTime } from '../../../../src/shell/calendar/dates';
import { joined } from '../../../../src/shell/text/text';
import { tell } from '../../../concerned/tell';
import { hiresOf, type KeptHire } from '../../../hire/records';
import { canCome, comesAt, tellGuest as tellHirer, tellWorker } from '../../../hire/states';
import type { Town } from '../../../store/town';
import { villageOf } from '../../delivery/delivery';
import { deliveryWith, feeLeft, type KeptDelivery } from '../../delivery/kept-deliveries';
import { aloneFee } from '../../delivery/rounds';
import { broughtBy, giveUp, leaves } from '../../delivery/under-way';
import type { KeptErrand } from '../../errands/kept-errands';
import { tellCarrier } from '../../food/staff';
import { cooksFrom } from '../../food/stages';
import type { KitchenOrder } from '../../food/work';
import { ended, foodOff } from '../ending';
import type { KeptOrder } from '../kept-order';
import { holdsNow, placeFact, placeOf } from '../order-facts';
import { tellBusiness, tellGuest, whichOrder } from '../order-notes';
import { dayOf, named } from './houses';

/** What is to come to a guest: a meal, a delivery, an errand, or somebody. */

declare module '../../../hire/records' {
  interface KeptHire {
    /** The house to which they were to come is off: until then the guest says where they come now. */
    where_by?: number;
  }
}

declare module '../kept-order' {
  interface KeptOrder {
    /** The booked house to which a meal goes. */
    house?: string;
    /** The place to which it was to go is off: until then its guest says where it goes now. */
    where_by?: number;
    /** What its guest has said of that before paying. */
    bring_to?: Drop | 'collected';
  }
}

/** Those who have to know where it goes, and where it is noted that its guest is asked. */
interface Told {
  /** The orders that come with it; none for somebody who was hired. */
  orders: KeptOrder[];
  hire?: KeptHire;
  noted: { where_by?: number }[];
  /** Somebody comes to the guest; else it is brought. */
  comes: boolean;
  /** `isAsked`: their answer is given where the note leads. */
  tellGuest(title: string, more: string, isAsked?: true): void;
  /** To whoever cooks, packs, carries or comes. */
  tellOthers(title: string, to?: string): void;
}

/** Something that is to come to a place: a meal, a delivery, an errand, or somebody. */
export interface Sent extends Told {
  day: string;
  /** Where it leans on a booking, the code of that; and its name where that is all that was noted. */
  place?: string;
  named?: string;
  /** Until then it has to be known where it goes. */
  by: number;
  /** Its place stands in the booking itself: whoever has not paid yet is asked, too, for nobody asks them when they do. */
  inNote?: true;
  /** When it is wanted, and what was paid for bringing it. */
  when?: string;
  fee?: number;
  /** It ends with its place. */
  off?(at: number, why: string): void;
  /** Writes the place down where everybody reads it; none while its guest is asked. */
  goTo(drop?: Drop): void;
  /** Nobody has said where. */
  inVain(why: string): void;
}

const ASKED = 'Not known yet: the guest is asked';
/** Somebody who is asked has at least so long to answer. */
export const ANSWER = 30 * 60_000;

export const inWords = (drop: Drop): string =>
  [...new Set([drop.text, villageOf(drop)])].filter(Boolean).join(', ');

/** The guest knows several orders by the first; `carrier` is who of the team brings them, and `work` opens it for them. */
function ofOrders(
  town: Town,
  orders: [KeptOrder, ...KeptOrder[]],
  carrier?: number,
  work = '?go=runs',
): Told {
  const [order] = orders;
  return {
    orders,
    noted: orders,
    comes: Boolean(orderFacts(order).place),
    tellGuest(title, more, asked) {
      tellGuest(town, order, title, more, asked && `?order=${order.code}`, { holds: 'now' });
    },
    tellOthers(title, to = '') {
      for (const one of orders)
        if (isUnderWay(one) && one.status !== 'on_the_way')
          tell(town, ['order', one], ({ as }) => (as === 'provides' ? { title, holds: 'now' } : undefined));
      if (carrier !== undefined)
        tellCarrier(town, carrier, order.code, title, joined(whichOrder(order), to), work);
    },
  };
}

function meal(town: Town, order: KitchenOrder): Sent {
  const { code, food, house } = order;
  const extras = town.orders.filter(one => one.food?.extra_of === code && isOpen(one));
  const paid = town.payments.findLast(({ came, delivery }) => came && delivery?.orders.includes(code));
  const off = (at: number, why: string): void => foodOff(town, order, at, why);
  return {
    ...ofOrders(town, [order, ...extras], food.runner),
    day: dayOf(order),
    place: house ?? food.trip,
    by: cooksFrom(food),
    when: food.slot,
    fee: paid && feeLeft(paid),
    // It was to be eaten aboard.
    off: food.trip ? off : undefined,
    goTo(drop) {
      const to = drop ? inWords(drop) : isUnderWay(order) ? ASKED : undefined;
      const trip = drop?.trip === food.trip ? food.trip : undefined;
      order.house = trip ? undefined : drop?.trip;
      for (const one of this.orders) Object.assign(one.food!, { to, village: drop && villageOf(drop), trip });
    },
    // What is cooked already the team brings to somebody who can be called.
    inVain(why) {
      if (food.stage === 'new' || food.stage === 'accepted') off(Date.now(), why);
    },
  };
}

const bag = (town: Town, delivery: KeptDelivery): Sent => ({
  ...ofOrders(town, broughtBy(town, delivery) as [KeptOrder], delivery.runner, '?go=carry'),
  day: delivery.when_at.slice(0, 10),
  place: delivery.trip,
  by: leaves(delivery),
  when: townTime(delivery.by),
  fee: aloneFee(delivery),
  goTo(drop) {
    const to = drop ? inWords(drop) : ASKED;
    Object.assign(delivery, { to, drop: { text: drop?.text ?? ASKED }, trip: drop?.trip, missed: undefined });
  },
  inVain: why => giveUp(town, delivery, why),
});

/** A booked house is known by its name alone. */
const byName = (drop?: Drop): string => (drop ? (drop.trip ? drop.text : inWords(drop)) : ASKED);

/** What a runner is sent for; once it is collected, they call whoever waits for it. */
function errandTo(town: Town, order: KeptOrder, errand: KeptErrand): Sent {
  const day = townDay(0, errand.pickup);
  return {
    ...ofOrders(town, [order], errand.staff),
    day,
    ...named(town, { ...order, date_for: day }, errand.drop),
    by: errand.pickup,
    inNote: true,
    goTo(drop) {
      errand.drop = byName(drop);
    },
    // What is collected already goes back.
    inVain(why) {
      if (errand.status === 'picked') Object.assign(errand, { missed: true, due: Date.now() });
      else ended(town, order, Date.now(), why);
    },
  };
}

/** Somebody who was hired. They read where to come once it is settled that they do. */
export function help(town: Town, hire: KeptHire): Sent {
  const { person, date_from: day, status } = hire;
  const tellOthers = (title: string, to = ''): void => {
    if (status === 'confirmed') tellWorker(town, hire, title, to);
  };
  return {
    orders: [],
    hire,
    noted: [hire],
    comes: true,
    tellGuest: (title, more) => tellHirer(town, hire, title, more),
    tellOthers,
    day,
    ...named(town, { person, date_for: day }, hire.place),
    by: comesAt(hire),
    inNote: true,
    goTo(drop) {
      hire.place = byName(drop);
    },
    inVain: () => tellOthers(CALL_THEM),
  };
}

const CALL_THEM = 'Your guest has not said where to come: call them';

/** Somebody comes to the guest, or takes them there: the business has read where. */
export const visit = (town: Town, order: KeptOrder): Sent => ({
  ...ofOrders(town, [order]),
  day: dayOf(order),
  ...named(town, order, placeOf(order)),
  by: momentOf(`${order.date_for} ${order.time || '23:59'}`),
  inNote: true,
  goTo(drop) {
    // Where something is collected that goes elsewhere, that alone changes.
    holdsNow(order, { [placeFact(order)]: placeWords(byName(drop)) });
  },
  inVain() {
    if (isUnderWay(order)) tellBusiness(town, order, CALL_THEM);
  },
});

const CARRIED = ['onway', 'delivered', 'declined'];

/** What is to come to its guest with an order, as long as it has not left. */
export function sentWith(town: Town, order: KeptOrder): Sent | undefined {
  const { food } = order;
  if (food)
    return food.extra_of || CARRIED.includes(food.stage) ? undefined : meal(town, order as KitchenOrder);
  const delivery = deliveryWith(town, order);
  if (delivery) return delivery.status === 'on_the_way' && !delivery.missed ? undefined : bag(town, delivery);
  const errand = town.errands?.find(({ code }) => code === order.code);
  if (errand)
    return errand.status === 'picked' && !order.where_by ? undefined : errandTo(town, order, errand);
  return placeOf(order) ? visit(town, order) : undefined;
}

/** All that a person waits for, each once. */
export const sentTo = (town: Town, person: number): Sent[] => [
  ...town.orders
    .filter(order => order.person === person && isOpen(order))
    .flatMap(order => {
      const sent = sentWith(town, order);
      return sent?.orders[0] === order ? sent : [];
    }),
  ...hiresOf(town)
    .filter(hire => hire.person === person && canCome(hire))
    .map(hire => help(town, hire)),
];

export const isAsked = ({ noted }: Sent): boolean => noted[0]?.where_by !== undefined;
