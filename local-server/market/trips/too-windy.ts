import type { BusinessOrder } from '../../../src/business/types';
import { isOff, isUnderWay } from '../../../src/places/orders/states';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, refuse } from '../../asking/ask';
import { day } from '../../asking/fields';
import { windy } from '../../town/conditions/forecast';
import { whyNot } from '../booking/rooms';
import { ended } from '../orders/ending';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { wentBack } from '../orders/money-back';
import { tellBusiness, tellGuest } from '../orders/order-notes';
import { wishOf } from '../orders/orders';
import { placeMoved } from '../orders/where-to';

/** A trip on the water that is paid for and still to come. */
function isAhead(order: KeptOrder): order is KeptOrder & { date_for: string } {
  const { cat, date_for } = order;
  const trip = cat === 'experience' || cat === 'transport';
  return trip && Boolean(date_for) && isUnderWay(order) && date_for! >= townDay();
}

const NOT_AHEAD = 'Only a paid trip that is still to come can be changed for the wind';

/** What its business can say of the wind, or has said already. */
export const windOf = (order: KeptOrder): BusinessOrder['wind'] =>
  isAhead(order) ? (order.blown_off ? 'told' : 'can tell') : undefined;

/** Its captain stays in: the guest chooses another day, or takes the money back. */
export function blownOff({ town }: Ask, order: KeptOrder): void {
  if (!isAhead(order)) refuse(409, NOT_AHEAD);
  if (order.blown_off) return;
  order.blown_off = Date.now();
  tellGuest(town, order, 'Too windy for your trip', null, `?weather=${order.code}`);
}

/** The captain has said that it is too windy, or the forecast does. */
function mustBeBlownOff(order: KeptOrder): void {
  // Whoever answers too late reads where the money is.
  if (isOff(order)) refuse(409, joined(order.message, wentBack(order)) || NOT_AHEAD);
  if (!isAhead(order)) return refuse(409, NOT_AHEAD);
  const { date_for, blown_off } = order;
  if (!blown_off && !windy(date_for))
    refuse(409, `The forecast for ${nice(date_for)} is calm: your trip goes ahead`);
}

export function moved({ town, body }: Ask, order: KeptOrder): string {
  mustBeBlownOff(order);
  const date = day(body, 'date') || refuse(400, 'Pick a new day first');
  if (date <= townDay()) refuse(409, 'Pick a day from tomorrow on');
  if (windy(date)) refuse(409, `${nice(date)} will be windy too — pick another day`);
  const item = listingOf(town, order) ?? refuse(409, 'This trip is not offered any more');
  const full = whyNot(town, item, { ...wishOf(order), day: date }, Date.now(), order.code);
  if (full) refuse(409, full);
  order.date_for = date;
  delete order.blown_off;
  placeMoved(town, order);
  tellGuest(town, order, 'Your trip has a new day');
  tellBusiness(town, order, 'Your guest comes on another day');
  return `Moved to ${nice(date)}, free of charge`;
}

export function windyRefund({ town }: Ask, order: KeptOrder): string {
  mustBeBlownOff(order);
  ended(town, order, Date.now(), 'Too windy');
  tellBusiness(town, order, 'The guest has cancelled');
  return wentBack(order);
}
