import { recentOrders } from '../../places/orders/my-orders';
import { isHad, isUnderWay, mayChoose } from '../../places/orders/states';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { XS } from '../../shell/explore/explore-state';
import { hhmm, joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { prayersOn } from '../../town/conditions/sun';
import { tideTurn } from '../../town/conditions/tide-text';
import { forWhom, K27 } from '../state';
import { besidesOrders } from './other-trips';

/** What the Android app shows on the phone's home screen: the next bookings, prayers and tide. */

interface WidgetBooking {
  day: string;
  /** HH:MM; empty for the whole day. */
  at: string;
  title: string;
  when: string;
}

const MOST = 4;

const booking = (title: string, day: string, at = ''): WidgetBooking => ({
  day,
  at,
  title,
  when: [nice(day), at].filter(Boolean).join(' '),
});

function bookings(): WidgetBooking[] {
  const all = [
    ...K27.ord
      .filter(order => isUnderWay(order) && !isHad(order) && !mayChoose(order))
      .map(({ date_for, time, item }) => booking(item.title, date_for ?? '', time ?? '')),
    ...besidesOrders()
      .filter(({ tab }) => tab === 0)
      .map(({ title, day, at }) => booking(title, day, at)),
  ].filter(({ day }) => day >= townDay());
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
  await recentOrders();
  k27Widget();
}
