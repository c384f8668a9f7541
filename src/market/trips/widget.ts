import type { MySailSeat } from '../../boats/types';
import { seatsAhead } from '../../places/catalogue/seats-ahead';
import { recentOrders } from '../../places/orders/my-orders';
import { isUnderWay } from '../../places/orders/states';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { XS } from '../../shell/explore/explore-state';
import { hhmm, joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { prayersOn } from '../../town/conditions/sun';
import { tideTurn } from '../../town/conditions/tide-text';
import { forWhom, K27 } from '../state';
import type { Order } from '../types';

/** What the Android app shows on the phone's home screen: the next bookings, prayers and tide. */

interface WidgetBooking {
  day: string;
  /** HH:MM; empty for the whole day. */
  at: string;
  title: string;
  when: string;
}

const MOST = 4;

const ofSeat = ({ day, at, title }: MySailSeat): WidgetBooking => {
  const time = at.slice(0, 5);
  return { day, at: time, title, when: [nice(day), time].filter(Boolean).join(' ') };
};

const ofOrder = ({ date_for, time, item }: Order): WidgetBooking => {
  const [day, at] = [date_for ?? '', time ?? ''];
  return { day, at, title: item.title, when: [nice(day), at].filter(Boolean).join(' ') };
};

function bookings(): WidgetBooking[] {
  const orders = K27.ord.filter(order => (order.date_for ?? '') >= townDay() && isUnderWay(order));
  const all = [...seatsAhead(K27.seats).map(ofSeat), ...orders.map(ofOrder)];
  return all.sort((a, b) => joined(a.day, a.at).localeCompare(joined(b.day, b.at))).slice(0, MOST);
}

/** Today's, tomorrow's and those of the day after. */
const prayers = (): Record<string, [name: string, at: string][]> =>
  Object.fromEntries(
    [0, 1, 2].map(days => [townDay(days), prayersOn(townDay(days)).map(([name, at]) => [name, hhmm(at)])]),
  );

function tide(): { day: string; at: string; text: string } | null {
  const { high, until } = tideTurn() ?? {};
  if (!until) return null;
  return { day: townDay(), at: until, text: k29T(high ? 'High tide till {1}' : 'Low tide till {1}', until) };
}

/** Sends what is known now. */
export function k27Widget(): void {
  forWhom();
  window.QZNative?.widget?.(
    JSON.stringify({ area: XS.area, bookings: bookings(), prayers: prayers(), tide: tide() }),
  );
}

/** Sends it at once, and again when the person's bookings have been read. */
export async function freshWidget(): Promise<void> {
  k27Widget();
  if (!SV.on || !SV.user) return;
  const [answer] = await Promise.all([
    api<{ seats: MySailSeat[] }>('GET', 'me/sails').catch(() => undefined),
    recentOrders(),
  ]);
  if (answer) K27.seats = answer.seats;
  k27Widget();
}
