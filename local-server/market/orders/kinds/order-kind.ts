/*
 * Gathers what the rest of the town asks of an order into one table: who is owed what, what a day
 * holds for its seller and its runner, and what its guest reads of it. A day's entries come from
 * forSeller, which draws on takenFor, comeTo and stayOn for hours, heads and nights, and from
 * forRunner for a meal that somebody carries. Both find a meal's hour through mealAt with the same
 * fallback, so kitchen and runner are held for the same time. The functions written here change no
 * order themselves: orderOff and foodHandedOn are handed on as callbacks.
 */
import { V346_STAGE } from '../../../../src/market/food/stages';
import { notAsBooked, ORDER_TXT } from '../../../../src/places/orders/order-words';
import {
  countsOn,
  isBought,
  isOff,
  isOpen,
  isToPay,
  isUnderWay,
  LASTS,
  lastDay,
  unpaid,
} from '../../../../src/places/orders/states';
import { v42Person } from '../../../../src/places/prices/price';
import { comingTo } from '../../../../src/places/who-comes';
import { townDay, townTime } from '../../../../src/shell/calendar/dates';
import { orderEarns } from '../../../business/ledger/entries';
import { brings, HOUR, type Kept, starts } from '../../../business/owner/apart';
import { business, guest, inHandsOf, type KindOf, type Owed, type Party } from '../../../concerned/kind';
import { isUnsettled } from '../../../concerned/took-place/words';
import { whereOf } from '../../../me/stay/stay';
import { type Step, stepOn } from '../../../me/trips/steps';
import { landsAt } from '../../../staff/planning/late-flights';
import { withId } from '../../../store/lists';
import type { Town } from '../../../store/town';
import { peopleIn } from '../../booking/same-thing';
import { deliveryWith } from '../../delivery/kept-deliveries';
import { readyBy } from '../../delivery/under-way';
import { staffAccount } from '../../food/staff';
import { foodHandedOn } from '../../food/stages';
import { handoverOf, isWork, mayBeInVain } from '../../food/work';
import { boatOfTrip } from '../../trips/too-windy';
import { boatsOfStay } from '../../trips/way-to-stay';
import { mealAt } from '../begins';
import { countsIn, guestFor, type KeptOrder, listingOf, sellerOf, wasHad, whoIsThere } from '../kept-order';
import { unsureOf } from '../lacking';
import { orderOff } from '../not-offered';
import { openOrders } from '../open-orders';
import { orderNeeds, orderPeople } from './order-people';
import { orderProof } from './order-proof';
import { orderWaits } from './order-waits';

/** Everything that is booked or bought from a business: rooms, outings, tables, meals and shopping. */
export const orderKind: KindOf<KeptOrder> = {
  all: ({ orders }) => orders,
  open: openOrders,
  people: orderPeople,
  needs: orderNeeds,
  owed,
  // What somebody has said of it is settled first.
  waits: (town, order) => (isUnsettled(town, 'order', order.code) ? [] : [orderWaits(town, order)]),
  // A meal with a runner can stand twice on a day, once for its kitchen and once for its carrier.
  // With the status on_the_way the seller's entry falls away.
  day: (town, order, day) => [...forSeller(town, order, day), ...forRunner(town, order, day)],
  earns: orderEarns,
  told: (_, { code, item: { title }, status, amount, date_for, made, cat, qty, person }, caller) => {
    if (person !== caller) return [];
    const ends = date_for ? lastDay({ cat, date_for, qty }) : undefined;
    // A purchase without a date is told under the day it was made, and has no end.
    return [{ code, title, status, amount, day: date_for || townDay(0, made), ends }];
  },
  steps,
  proof: orderProof,
  boats: (town, order) => (order.cat === 'stay' ? boatsOfStay : boatOfTrip)(town, order),
};

/**
 * What is still to be paid gives one entry that needs its guest and can be called off. Otherwise
 * the entry goes towards its guest, with no "what" once it was had or is no longer under way, and
 * a meal under way adds the hands of its runner.
 */
function owed(town: Town, order: KeptOrder): Owed[] {
  // If the listing has gone, both stay undefined, and the order still hangs on its business and on
  // the listing number it keeps itself.
  const { parent_id, boat_id } = listingOf(town, order) ?? {};
  const by: Party[] = [business(order.business), `listing ${order.item.id!}`];
  if (parent_id) by.push(`listing ${parent_id}`);
  if (boat_id) by.push(`boat ${boat_id}`);
  // What it needs is seen to in lacking.ts, by whichever road it goes.
  if (!isToPay(order))
    return [
      { what: isUnderWay(order) && !wasHad(order) ? 'order' : undefined, by, to: [order.person] },
      ...(isWork(order) && isUnderWay(order)
        ? inHandsOf(order.food.runner, () => foodHandedOn(town, order))
        : []),
    ];
  // What is no longer offered ends by itself: not-offered.ts.
  return [{ by, needs: [guest(order.person)], off: () => orderOff(town, order, 'Cancelled') }];
}

/** When somebody has to be there for it; a house and a shop need nobody at an hour. */
function takenFor(order: KeptOrder): Kept['takes'] {
  const { cat = '', date_for, time, minutes = LASTS, delivers } = order;
  if (!isUnderWay(order) || cat === 'stay' || cat === 'shop') return undefined;
  // Meals go before the check of date and time, as their moment comes from mealAt. It is given the
  // moment of payment, or that of ordering where nothing was paid.
  if (isWork(order)) return hourBefore(mealAt(order, order.paid_at ?? order.made));
  return date_for && time && !delivers ? starts(date_for, time, minutes) : undefined;
}

/**
 * A meal due at 19:00 takes whoever sees to it from 18:00 to 19:00.
 */
const hourBefore = (until: number): Kept['takes'] => ({ from: until - HOUR, until });

/** So many people come to it, where somebody has said it or each has a place. */
export function comeTo(town: Town, order: KeptOrder): number | undefined {
  // Goods and meals have no count of heads: they end in undefined here, and forSeller then falls
  // back on the quantity.
  const sold = order.cat === 'shop' || order.food ? undefined : listingOf(town, order);
  const coming = comingTo(order);
  const isKnown = sold && (coming.people || coming.kids || coming.helpers || v42Person(sold));
  return isKnown ? peopleIn(sold, coming) : undefined;
}

/** What is brought is ready when its carrier collects it. */
function forSeller(town: Town, order: KeptOrder, day: string): Kept[] {
  const { item, qty, status, cat, code, delivers, business } = order;
  // What is made for its guest takes weeks: it counts once it is ready.
  const isInTheMaking = order.custom && !order.finished;
  // Whose guest chooses another day, or the money, is not expected.
  if (isOff(order) || unpaid(order) || status === 'on_the_way' || isInTheMaking || order.blown_off) return [];
  // A stay from the 10th whose last day is the 13th passes for both of these days and those
  // between. What is delivered skips this test, as its day may be that of its delivery, found
  // below.
  if (!delivers && order.date_for && (order.date_for > day || lastDay(order) < day)) return [];
  const delivery = isOpen(order) ? deliveryWith(town, order) : undefined;
  // With a delivery, the day and hour are those by which it must be ready, and the order's own
  // date no longer counts.
  const [date_for, time] = delivery ? townTime(readyBy(delivery)).split(' ') : [order.date_for, order.time];
  const last_day = delivery || !date_for ? undefined : lastDay({ cat, date_for, qty });
  if (!countsOn({ status, date_for, last_day }, day)) return [];
  const sold = cat === 'shop' ? undefined : listingOf(town, order);
  const boat = sold?.boat_id;
  const come = comeTo(town, order) ?? qty;
  // If five come on an order for two, come is 5; the quantity stays 2, or turns to 1 where the
  // price is per person. A differing number comes only from comeTo having found a listing, which
  // is why sold is certain to be there below.
  const isSaid = come !== qty;
  const about = {
    item: { title: item.title },
    // Those who pay for a place are among them.
    qty: isSaid && v42Person(sold!) ? 1 : qty,
    counts: countsIn(town, order),
    come: isSaid ? come : undefined,
    time,
    status,
    code,
    ...guestFor(town, order),
  };
  const promised = {
    ...about,
    of: withId(town.businesses, business)?.slug,
    cooked: isWork(order) || undefined,
    on_hold: (isWork(order) && mayBeInVain(town, order)) || undefined,
    takes: takenFor(order),
    packed: delivery?.status === 'awaiting_payment' ? undefined : delivery?.packed.includes(code),
    whose: { business, boat },
  };
  return [cat === 'stay' && last_day ? { ...promised, ...stayOn(town, order, last_day, day) } : promised];
}

/** What the guests of a house do on a day. */
function stayOn(town: Town, { date_for, person }: KeptOrder, until: string, day: string): Partial<Kept> {
  // For a stay from the 10th to the 13th, the 13th reads leaves, the 11th and 12th stays, and the
  // 10th arrives, with the landing looked up for that day alone. Leaving is tested first, so it
  // wins if both days are the same.
  if (day === until) return { stay: { does: 'leaves', until } };
  if (day !== date_for) return { stay: { does: 'stays', until } };
  return { stay: { does: 'arrives', until }, lands: landsAt(town, person, day)?.[1] };
}

/** A meal in the hands of its runner. */
function forRunner(town: Town, order: KeptOrder, day: string): Kept[] {
  if (!isWork(order) || !isUnderWay(order) || !order.food.runner) return [];
  const until = mealAt(order, order.paid_at ?? order.made);
  const about = { title: order.item.title, client: whoIsThere(town, order), opens: 'runs' } as const;
  const by = [staffAccount(town, order.food.runner)];
  return brings(until, day, { ...about, by, takes: hourBefore(until) });
}

function steps(town: Town, order: KeptOrder, person: number): Step[] {
  const { code, date_for: day, time, item, status, food, cat } = order;
  if (order.person !== person || !(isOpen(order) || isBought(order))) return [];
  // An errand has an order, too: it is told once.
  if (town.errands?.some(errand => errand.code === code)) return [];
  const who = sellerOf(town, order)?.name;
  if (food) {
    // The hour of handover goes before the slot, and the slot before the bare day. A text such as
    // "2030-07-04 19:30" is cut into day and hour below; a bare day leaves the hour empty, and no
    // text at all gives no step.
    const { at = food.slot ?? day ?? '', code: drop_code } = handoverOf(order) ?? {};
    // The words of the kitchen's stage are used only once the meal is bought; until then, or for a
    // stage not in the list, the order's status speaks.
    const stage = isBought(order) && V346_STAGE.find(([key]) => key === food.stage)?.[1];
    const about = { title: item.title, as_written: true, who, status: stage || ORDER_TXT[status], drop_code };
    return at ? [stepOn(at.slice(0, 10), at.slice(11), { kind: 'delivery', ...about })] : [];
  }
  const { place, room } = whereOf(town, order);
  const until = cat === 'stay' ? lastDay(order) : undefined;
  // Only a stay has an until, so only a stay can be named by its house and room, and only where
  // the two differ.
  const title = until && room !== place ? `${place} · ${room}` : item.title;
  // Doubt about a booking goes before its status, or its guest would read it as if nothing had
  // changed.
  const says = notAsBooked(unsureOf(order) ?? {}) ?? ORDER_TXT[status];
  const about = { kind: 'booking', title, as_written: true, who, status: says, until } as const;
  return day ? [stepOn(day, time, about)] : [];
}
