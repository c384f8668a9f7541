import { isUnderWay } from '../../../src/places/orders/states';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { type Ask, refuse } from '../../asking/ask';
import { day } from '../../asking/fields';
import { windy } from '../../town/conditions/forecast';
import { whyNot } from '../booking/rooms';
import { foodMoves } from '../food/with-trip';
import type { KeptOrder } from '../orders/kept-order';
import { tellGuest } from '../orders/order-notes';
import { ended, listingOf, wentBack, wishOf } from '../orders/orders';

/** A trip on the water that is paid for, on a day when boats stay in. */
function mustBeBlownOff(order: KeptOrder): void {
  const { cat, date_for } = order;
  const trip = cat === 'experience' || cat === 'transport';
  if (!trip || !date_for || !isUnderWay(order) || date_for < townDay())
    refuse(409, 'Only a paid trip that is still to come can be changed for the wind');
  if (!windy(date_for)) refuse(409, `The forecast for ${nice(date_for)} is calm: your trip goes ahead`);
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
  foodMoves(town, order);
  tellGuest(town, order, 'Your trip has a new day');
  return `Moved to ${nice(date)}, free of charge`;
}

export function windyRefund({ town }: Ask, order: KeptOrder): string {
  mustBeBlownOff(order);
  ended(town, order, Date.now(), 'Too windy');
  return wentBack(order);
}
