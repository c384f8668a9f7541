import { recentOrders } from '../../places/orders/my-orders';
import { isHad, isUnderWay, mayChoose } from '../../places/orders/states';
import { SV } from '../../server/state';
import { nice, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { hhmm, joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { getConditions, setOut } from '../../town/conditions/conditions';
import { nextShoreTime } from '../../town/conditions/shore-walk';
import { prayersOn } from '../../town/conditions/sun';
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

/** What the shore path says, and until when that holds. */
function shore(): { day: string; at: string; text: string } | null {
  const next = nextShoreTime();
  if (!next) return null;
  const until = next.from > now() ? next.from : next.until;
  return {
    day: townDay(0, until),
    at: townClock(until),
    text: `${k29T(getConditions().advice)}. ${setOut()}`,
  };
}

/** Sends what is known now. */
export function k27Widget(): void {
  forWhom();
  window.QZNative?.widget?.(
    JSON.stringify({ area: XS.area, bookings: bookings(), prayers: prayers(), tide: shore() }),
  );
}

/** Sends it at once, and again when the person's bookings have been read. */
export async function freshWidget(): Promise<void> {
  k27Widget();
  if (!SV.on || !SV.user) return;
  await recentOrders();
  k27Widget();
}
