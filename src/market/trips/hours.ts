import { k31Det } from '../../places/catalogue/item-record';
import { bookedItem } from '../../places/orders/booked-item';
import { myOrders, ordersChanged } from '../../places/orders/my-orders';
import { dayAndHour, isOff, isUnderWay } from '../../places/orders/states';
import { flightSaid } from '../../places/visit';
import { SV } from '../../server/state';
import { moment, townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { storedJson } from '../../shell/storage/stored';
import { BEFORE_FLIGHT } from '../../town/boats/timetable';
import { fetches, isForFlight, ridesFromFlight } from '../booking/ride';
import type { Order } from '../types';
import { besidesOrders } from './other-trips';

/** At which hour of its day something comes that is booked. */

/** From when houses take their guests, by listing: whoever lands without signal finds it, too. */
const kept = storedJson<Record<string, string>>('qz-check-in', {});
const asked = new Set<number>();

type Booked = Pick<Order, 'cat' | 'date_for' | 'time' | 'handover' | 'brought' | 'item' | 'status'>;

/** Its guests are still to come to the house. */
const isAwaited = (order: Booked): boolean =>
  order.cat === 'stay' && !isOff(order) && (order.date_for ?? '') >= townDay();

/** From when the house takes its guests, HH:MM; empty once they are there, and while it is not known. */
function checkIn(order: Booked): string {
  const { id } = order.item;
  if (!isAwaited(order)) return '';
  if (SV.on && !asked.has(id)) {
    asked.add(id);
    void readCheckIn(id);
  }
  return kept.get()[id] ?? '';
}

export function checkInText(order: Booked): Html | false {
  const from = checkIn(order);
  return from !== '' && html`${label('Check-in from')} ${from}`;
}

async function readCheckIn(id: number): Promise<void> {
  const record = await k31Det({ srvId: id });
  const known = kept.get();
  const [from = ''] = /^\d\d:\d\d$/.exec(String(record?.attrs?.checkin)) ?? [];
  if (!record || from === (known[id] ?? '')) return;
  kept.set({ ...known, [id]: from });
  // The screens that show the house now tell its hour.
  ordersChanged(myOrders() ?? []);
}

/** When somebody lands, HH:MM: as the boat for their flight comes on the day on which a stay begins, else as they have said. Empty for none. */
export function landsOn(day: string): string {
  const its = (myOrders() ?? []).filter(order => order.date_for === day && !isOff(order));
  const begins = its.some(({ cat }) => cat === 'stay');
  const boats = its.flatMap(order => (begins && isForFlight(order) && order.time) || []);
  const rides = begins ? ridesFromFlight() : [];
  boats.push(...rides.flatMap(ride => (ride.day === day && ride.at) || []));
  const { at = '' } = flightSaid('arrive') ?? {};
  return boats.sort().at(-1) ?? (at.startsWith(day) ? at.slice(11) : '');
}

/** Their flight has moved, and something that they have booked begins before they land now: nothing moves it but they. */
export function landsLater(order: Order): Html | false {
  const when = (one: Order): string => dayAndHour(one).join(' ');
  const isMissed = ({ planned }: Order, lands: string): boolean =>
    planned !== undefined && planned <= when(order) && when(order) < lands;
  const boat = (myOrders() ?? []).find(
    one => isMissed(one, when(one)) && !isOff(one) && fetches(bookedItem(one)),
  );
  return (
    boat !== undefined &&
    isUnderWay(order) &&
    html`<span class="bad">You land later: ${moment(when(boat))}</span>`
  );
}

/** From the landing it takes so long to the jetty where the boat arrives, minutes. */
const OVER = 40;

/** When somebody who lands then is in town, the same day. */
export const ashoreFrom = (lands: string): string =>
  lands && v346Fmt(Math.min(v346Hm(lands) + OVER, v346Hm('23:59')));

/** From when somebody who lands on a day can do something there; empty for who does not. */
export const inTownFrom = (day: string): string => ashoreFrom(landsOn(day));

/** When somebody leaves town for good, HH:MM: with the boat for their flight, else in time for it. Empty for none. */
export function leavesTown(day: string): string {
  const boats = besidesOrders().flatMap(ride =>
    ride.airport === 'depart' && ride.tab === 0 && ride.day === day && ride.at ? ride.at : [],
  );
  const { at = '' } = flightSaid('depart') ?? {};
  const flies = at.startsWith(day) ? at.slice(11) : '';
  return boats.sort()[0] ?? (flies && v346Fmt(Math.max(0, v346Hm(flies) - BEFORE_FLIGHT)));
}

/** Whether who flies out on a day has left town by such a minute of it. */
export function hasLeft(day: string, minute: number): boolean {
  const leaves = leavesTown(day);
  return leaves !== '' && minute >= v346Hm(leaves);
}

/** Whether people are there for something that begins on a day and ends at such a minute of it: they have landed, and have not left. */
export const isInTown = (day: string, begins: string, ends: number): boolean =>
  begins >= inTownFrom(day) && !hasLeft(day, ends);

/** When it comes: nobody is in their room before they are ashore. Empty for what has no hour. */
export const comesAt = (order: Booked): string =>
  dayAndHour(order)[1] || (isAwaited(order) ? [checkIn(order), landsOn(order.date_for!)].sort()[1]! : '');
