import type { BusinessOrder } from '../../../src/business/types';
import { isOff, isUnderWay } from '../../../src/places/orders/states';
import { add, from, momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, refuse } from '../../asking/ask';
import { day } from '../../asking/fields';
import { isOnWater, staysIn } from '../../boats/kept-in';
import type { CountedOn } from '../../concerned/kind';
import { except, happened } from '../../concerned/tell';
import type { Town } from '../../store/town';
import { whyNot } from '../booking/rooms';
import { ordersOf } from '../booking/stock';
import { bookingIs, moveBooking } from '../orders/changes';
import { ended } from '../orders/ending';
import { isUnsure, type KeptOrder, listingOf } from '../orders/kept-order';
import { boatRests, sailsBy, whyNotThen } from '../orders/lacking';
import { wentBack } from '../orders/money-back';
import { tellGuest } from '../orders/order-notes';
import { wishOf } from '../orders/orders';
import { goesWithThose } from './too-few';

type Asked = Pick<Ask, 'town'> & Partial<Pick<Ask, 'person'>>;
type Dated = KeptOrder & { date_for: string };

const isPaidAhead = (order: KeptOrder): order is Dated =>
  Boolean(order.date_for) && isUnderWay(order) && order.date_for! >= townDay();

/** A trip on the water that is paid for and still to come. */
function isAhead(town: Town, order: KeptOrder): order is Dated {
  const item = listingOf(town, order);
  const isTrip = item ? isOnWater(item) : order.cat === 'experience' || order.cat === 'transport';
  return isTrip && isPaidAhead(order);
}

/** Why the boat of a trip stays in on its day; empty when it goes. */
function whyItStaysIn(town: Town, order: Dated): string {
  const item = listingOf(town, order);
  return item ? staysIn(town, item, order.date_for, order.time) : '';
}

const NOT_AHEAD = 'Only a paid trip that is still to come can be changed for the wind';

/** What its business can say of the wind, or has said already. */
export const windOf = (town: Town, order: KeptOrder): BusinessOrder['wind'] => {
  if (order.not_then && isPaidAhead(order)) return 'asked';
  return isAhead(town, order) ? (order.blown_off ? 'told' : 'can tell') : undefined;
};

/** All bookings of one sail: the wind is the same for each of them. */
export const sameSail = (town: Town, order: KeptOrder): KeptOrder[] => {
  const item = listingOf(town, order);
  const { date_for, time } = order;
  const wind = windOf(town, order);
  const others = item ? ordersOf(town, item, Date.now(), order.code) : [];
  return [
    order,
    ...others.filter(one => one.date_for === date_for && one.time === time && windOf(town, one) === wind),
  ];
};

/**
 * Its captain says so of one sail, or that it goes after all. Nobody else books that day meanwhile: it stands among the closed
 * ones, where its owner can open it again.
 */
export function saysWindy(ask: Asked, order: KeptOrder, isOver: boolean): void {
  for (const one of sameSail(ask.town, order)) isOver ? sailsAfterAll(ask, one) : blownOff(ask, one);
  const item = listingOf(ask.town, order);
  const day = order.date_for;
  if (!item || !day) return;
  const thatDay = ordersOf(ask.town, item, Date.now()).filter(one => one.date_for === day);
  const closed = (item.more?.closed_days ?? []).filter(one => one !== day);
  // At another hour it may still be too windy.
  const isOpen = isOver && !thatDay.some(one => one.blown_off);
  item.more = { ...item.more, closed_days: isOpen ? closed : [...closed, day] };
  item.changed = Date.now();
  // Whoever has booked it can still come, at another hour.
  for (const one of thatDay) one.stays = day;
}

/** Its captain stays in: the guest chooses another day, or takes the money back. */
export function blownOff({ town, person }: Asked, order: KeptOrder, why?: string): void {
  if (!isAhead(town, order)) refuse(409, NOT_AHEAD);
  if (order.blown_off) return;
  Object.assign(order, { blown_off: Date.now(), kept_in: why ? true : undefined });
  // Nobody confirms it before it has a new day.
  delete order.answers;
  tellGuest(town, order, 'Too windy for your trip', why ?? null, `?weather=${order.code}`, { holds: 'now' });
  const sellers = 'Too windy: your guest chooses another day or the money';
  happened(town, ['order', order], 'moved', { guests: '', sellers }, except(person?.id));
  if (!order.lacks) bookingIs(town, order, 'unsure', { by: 'seller' });
}

/** It was said by mistake, or the wind has gone: whoever heard of it hears this, too. */
function sailsAfterAll({ town, person }: Asked, order: KeptOrder): void {
  if (order.not_then || !order.blown_off || !isAhead(town, order)) return refuse(409, NOT_AHEAD);
  const stays = whyItStaysIn(town, order);
  if (stays) refuse(409, stays);
  delete order.blown_off;
  delete order.kept_in;
  if (!goesWithThose(town, order, person !== undefined)) return;
  const says = { guests: 'Your trip takes place after all', sellers: 'This trip takes place after all' };
  happened(town, ['order', order], 'moved', says, except(person?.id));
  if (!isUnsure(order)) bookingIs(town, order, 'sure');
}

/** Where nobody has named an hour, its guests hear in time for the first one. */
export const EARLY = '08:00';

/** The boat of a trip that is paid. */
export function boatOfTrip(town: Town, order: KeptOrder): CountedOn[] {
  const kept_in = order.kept_in === true;
  if (!isAhead(town, order) || (order.blown_off && !kept_in)) return [];
  return [
    {
      leaves: momentOf(`${order.date_for} ${order.time || EARLY}`),
      staysIn: () => whyItStaysIn(town, order),
      kept_in,
      off: why => void (isAhead(town, order) && blownOff({ town }, order, why)),
      again: () => sailsAfterAll({ town }, order),
    },
  ];
}

/** Its business cannot have them that day, whatever it is: they choose in the same way. */
export function askedAway(town: Town, order: KeptOrder): void {
  Object.assign(order, { blown_off: Date.now(), not_then: true });
  const link = `?weather=${order.code}`;
  tellGuest(town, order, 'Choose another day or your money', null, link, { holds: 'now' });
  const sellers = 'Your guest chooses another day or the money';
  happened(town, ['order', order], 'moved', { guests: '', sellers });
  bookingIs(town, order, 'unsure', { by: 'seller' });
}

/** The captain has said that it is too windy, or the forecast does. */
function mustBeBlownOff(town: Town, order: KeptOrder): void {
  // Whoever answers too late reads where the money is.
  if (isOff(order)) refuse(409, joined(order.message, wentBack(order)) || NOT_AHEAD);
  if (order.not_then && isPaidAhead(order)) return;
  if (!isAhead(town, order)) return refuse(409, NOT_AHEAD);
  const { date_for, blown_off } = order;
  if (!blown_off && !whyItStaysIn(town, order))
    refuse(409, `The forecast for ${nice(date_for)} is calm: your trip goes ahead`);
}

/** Why it cannot be on another day; empty when it can. */
function whyNotOn(town: Town, order: KeptOrder, date: string): string {
  if (date <= townDay()) return 'Pick a day from tomorrow on';
  const item = listingOf(town, order);
  if (!item) return 'This trip is not offered any more';
  const full = whyNot(town, item, { ...wishOf(order), day: date }, Date.now(), order.code);
  const rests = boatRests(town, order) && sailsBy({ ...order, date_for: date }) <= Date.now();
  return full || (rests ? 'Its boat does not sail yet: pick a later day' : '');
}

const AROUND = 7;

/** The days to which its guest can move it, around its own: also while only the forecast keeps its boat in. */
export function movesTo(town: Town, order: KeptOrder): string[] | undefined {
  if (!isPaidAhead(order) || !(order.blown_off || whyItStaysIn(town, order))) return undefined;
  const first = [townDay(1), add(order.date_for, -AROUND)].sort().at(-1)!;
  return from(first, 3 * AROUND).filter(date => date !== order.date_for && !whyNotOn(town, order, date));
}

export function moved({ town, body }: Ask, order: KeptOrder): string {
  mustBeBlownOff(town, order);
  const date = day(body, 'date') || refuse(400, 'Pick a new day first');
  const why = whyNotOn(town, order, date);
  if (why) refuse(409, why);
  delete order.blown_off;
  delete order.kept_in;
  delete order.not_then;
  moveBooking(town, order, { date_for: date }, 'seller');
  return `Moved to ${nice(date)}, free of charge`;
}

export function windyRefund({ town }: Ask, order: KeptOrder): string {
  mustBeBlownOff(town, order);
  ended(town, order, Date.now(), whyNotThen(order), undefined, 'The guest has cancelled');
  return wentBack(order);
}
