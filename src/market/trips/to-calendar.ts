import type { MySailSeat } from '../../boats/sails/types';
import { bookedItem } from '../../places/orders/booked-item';
import { ordersWith } from '../../places/orders/my-orders';
import { dayAndHour, lastDay } from '../../places/orders/states';
import { settings } from '../../server/link/settings';
import { type CalendarEntry, giveFile, icsOf } from '../../shell/calendar/calendar-file';
import { html } from '../../shell/markup';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { K27 } from '../state';
import type { Order } from '../types';

/** What is booked, for the phone's own calendar. */

export interface Booking {
  id: string;
  day: string;
  /** The last one, of what takes several. */
  to?: string;
  /** H:MM; it takes the whole day when left out. */
  at?: string;
  mins?: number;
  title: string;
  where?: string;
  note?: string;
}

const k27Ics = ({ id, day, to, at, mins, title, where, note }: Booking): string =>
  icsOf({
    uid: `qz-${id}@${settings.domain || location.hostname}`,
    from: day,
    to,
    title,
    place: where || 'Zandrel, Kenya',
    note: note || 'Booked on Marhalo Zandrel',
    at,
    minutes: mins,
  } satisfies CalendarEntry);

/** What is brought comes to its guest, and not they to the kitchen or the shop. */
function ofOrder(order: Order): Booking {
  const { code, item, provider, handover } = order;
  const [day, at] = dayAndHour(order);
  const listing = bookedItem(order);
  return {
    id: `o${code}`,
    day,
    to: handover ? undefined : lastDay(order),
    at,
    mins: handover ? HANDED_OVER : listing?.minutes,
    title: item.title,
    where: [
      ...(handover?.to ? [handover.to] : [provider?.name, order.leaves_from ?? listing?.area]),
      'Zandrel, Kenya',
    ]
      .filter(Boolean)
      .join(', '),
    note: `Marhalo Zandrel ${code}`,
  };
}

/** Minutes that it takes at the door. */
const HANDED_OVER = 30;

const SAIL_TAKES = 150;

const ofSeat = ({ token, day, at, title, seats, jetty, captain }: MySailSeat): Booking => ({
  id: `s${token}`,
  day,
  at,
  mins: SAIL_TAKES,
  title: `${title} (${seats} ${seats === 1 ? 'seat' : 'seats'})`,
  where: `${wholeText(jetty) || 'Zandrel'}, Zandrel, Kenya`,
  note: `Paid seat on Marhalo Zandrel${captain ? `. Captain: ${captain}` : ''}`,
});

export async function tripCal(booking: Booking): Promise<void> {
  try {
    const file = new File([k27Ics(booking)], 'marhalo-zandrel.ics', { type: 'text/calendar' });
    if ((await giveFile(file, booking.title)) === 'saved')
      toast(html`Calendar file saved. Open it to add the day to your calendar.`, 4000);
  } catch {
    toast(html`Your phone did not accept the calendar file`);
  }
}

/** An order, by its code, or a seat on a sail, by its token. */
export function k27Cal(kind: 'o' | 's', key: string): void {
  const order = kind === 'o' && ordersWith([key])[0];
  const seat = kind === 's' && K27.seats.find(({ token }) => token === key);
  if (order) void tripCal(ofOrder(order));
  else if (seat) void tripCal(ofSeat(seat));
}
