import type { Timeline, TimelineEvent } from '../../me/trips/types';
import { type BoatForecast, forecastLine } from '../../places/orders/boat-forecast';
import { myOrders } from '../../places/orders/my-orders';
import { stepTitle } from '../../places/orders/step-title';
import { keepsCopy } from '../../server/copies/offline-copies';
import { ifTold } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { forgetReads, lastChange } from '../../server/requests/layers/read-cache';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { hookPoint } from '../../shell/hooks';
import { dotted, emblem, type Html, html, type Part } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { notLoaded } from '../../shell/parts/parts';
import { S } from '../../shell/state';
import { serverText, wholeText } from '../../shell/text/words';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';
import { ofOrder } from '../orders/order-row';
import type { Order } from '../types';

/** What was booked, joined or hired without an order, and stands among the orders all the same. */
export interface OtherTrip {
  /** Unique among them; an order of that code is the same thing. */
  code: string;
  /** Upcoming, past or cancelled. */
  tab: 0 | 1 | 2;
  /** YYYY-MM-DD and HH:MM; empty where they are not known. */
  day: string;
  /** The last one, of what takes several. */
  to?: string;
  at?: string;
  icon: string;
  title: string;
  /** From where it leaves, for the calendar. */
  where?: string;
  /** In place of day and hour, where it takes more to say. */
  when?: Html;
  /** Seats on a shared sail: its token, and how many. */
  sail?: string;
  people?: number;
  /** A boat from the airport, or to it. */
  airport?: 'arrive' | 'depart';
  /** How it stands. */
  status: Part;
  /** What a calendar says of it, where it is not booked yet. */
  note?: string;
  lines: Part[];
  /** The code by which its receipt is asked for, where it was paid. */
  receipt?: string | false;
  /** What opens it. */
  action: Action;
  /** Its money has gone back, or is on its way. */
  refunded?: boolean;
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  /** It stands over the list in the bookings view: a ride under way, the next seats on a sail. */
  above?: boolean;
}

/** Those of which a room knows more than the steps of the trip tell. */
export const otherTrips = hookPoint('otherTrips', (): OtherTrip[] => [], [
  'boat taxi',
  'group trips',
  'sail seats',
  'hired help',
  'shares',
]);

/** An errand may have an order, too: it is one thing. */
export const besides = (others: readonly OtherTrip[], orders: readonly Order[]): OtherTrip[] =>
  others.filter(({ code }) => !orders.some(order => order.code === code));

/** What every list of bookings shows beside the person's orders: each kind of booking is a step of their trip. */
export function besidesOrders(): OtherTrip[] {
  const known = otherTrips();
  const { events = [], past = [] } = steps.get() ?? {};
  const all = [...events.map(step => ofStep(step, 0)), ...past.map(step => ofStep(step, 1))];
  const others = all.filter(({ code, part_of = code }) => code && !known.some(trip => trip.code === part_of));
  const foreseen = (trip: OtherTrip): BoatForecast | undefined =>
    all.find(({ code, part_of = code, forecast }) => forecast && part_of === trip.code)?.forecast;
  // An hour that somebody has typed in their own words is understood there.
  const hourOf = (trip: OtherTrip): string | undefined => all.find(({ code }) => code === trip.code)?.at;
  const told = known.map(trip => ({ forecast: foreseen(trip), ...trip, at: trip.at ?? hourOf(trip) }));
  return besides([...told, ...others], myOrders() ?? []);
}

const ICONS: Partial<Record<string, string>> = { boat: '⛵', delivery: '🏃' };

function ofStep(step: TimelineEvent, tab: 0 | 1): OtherTrip & Pick<TimelineEvent, 'part_of'> {
  const { code = '', part_of, kind, at, time_known, until, who, where, status, opens, forecast } = step;
  const day = at.slice(0, 10);
  return {
    code,
    part_of,
    tab,
    day,
    to: until && until > day ? until : undefined,
    at: time_known === false ? undefined : at.slice(11, 16),
    icon: ICONS[kind] ?? '🎫',
    title: stepTitle(step),
    where: where && `${wholeText(where)}, Zandrel, Kenya`,
    status: serverText(status),
    lines: [dotted(who, wholeText(where))],
    forecast,
    action: opens ? call('v38Go', opens) : call('v317Timeline'),
  };
}

export const otherRow = ({
  code,
  tab,
  day,
  to,
  at,
  when,
  icon,
  title,
  where,
  status,
  lines,
  note,
  action,
  receipt,
  forecast,
}: OtherTrip): Html => {
  const isAhead = tab === 0 && day >= townDay();
  return html`<li class="x-box ord"><button class="ct-p" aria-label="${title}" ${tap(action)}>${emblem(icon)}</button><div><small class="ord-s">${status as Html}</small><button class="ord-t" id="of-${code}" ${tap(action)}>${title}</button>${[
    when ?? dotted([day, to ?? ''].filter(Boolean).map(nice).join(' – '), at),
    ...lines,
    tab === 0 && forecastLine(forecast),
  ]
    .filter(Boolean)
    .map(line => html`<small>${line}</small>`)}</div>${
    (isAhead || receipt) &&
    html`<div class="ord-a">${
      isAhead &&
      html`<button class="btn" ${ofOrder(code)} ${tap('tripCal', { id: code, day, to, at, title, where, note })}>Add to calendar</button>`
    }${receipt && html`<button class="btn" ${ofOrder(code)} ${tap('v330Receipt', receipt)}>Receipt</button>`}</div>`
  }</li>`;
};

/** Stands where orders would be, when nobody knows whether there are any. */
export const unreadOrders = (again: Action): Html =>
  notLoaded(html`Your orders could not be read just now.`, again);

/** Lists of the person's own of which nothing is known, for no answer came: some of their bookings may be missing. */
const unread = new Set<{ of: string }>();

/** Stands over bookings of which some may be missing. */
export const someUnread = (): Html | false =>
  [...unread].some(({ of }) => of === SV.token) &&
  html`<p class="ck-e" role="status">Not all of your bookings could be read. <button class="link" ${tap('tripsMoved')}>Try again</button></p>`;

const FRESH = 60_000;

/**
 * What a path tells of the person's own, read again once it is a minute old or they have changed something; the screens
 * follow when it is otherwise.
 */
export function ownList<T>(path: string, areBookings = true) {
  keepsCopy(path);
  const kept = { of: '', on: false, at: 0, told: undefined as T | undefined };
  async function read(): Promise<void> {
    const of = SV.token;
    const before = kept.of === of ? kept.told : undefined;
    Object.assign(kept, { of, on: SV.on, at: now(), told: before });
    let isMissing = false;
    const told = await ifTold(api<T>('GET', path)).catch(() => {
      isMissing = areBookings && !before;
    });
    if (kept.of !== of) return;
    const same = unread.has(kept) === isMissing && JSON.stringify(told ?? before) === JSON.stringify(before);
    if (isMissing) unread.add(kept);
    else unread.delete(kept);
    if (same) return;
    kept.told = told ?? before;
    tripsChanged();
  }
  return {
    get(): T | undefined {
      if (!SV.user) return undefined;
      // Without signal the phone's copy tells it, and the server as soon as it is there.
      const isLast = kept.of === SV.token && kept.on === SV.on && kept.at >= lastChange();
      const fresh = isLast && now() - kept.at < FRESH;
      if (!fresh) void read();
      return kept.of === SV.token ? kept.told : undefined;
    },
  };
}

const steps = ownList<Timeline>('me/timeline');

/** Counts what is ahead, for Me and its button, and draws the lists again that show it. */
export const tripsChanged = hookPoint('tripsChanged', (): void => {
  const ahead = SV.user ? besidesOrders().filter(({ tab }) => tab === 0).length : 0;
  if (ahead !== XS.others) {
    XS.others = ahead;
    if (S.tab === 'mimi') rerender();
    else drawNav();
  }
  if ($('k42tBody')) void run(call('tripsRedraw'));
  if ($('srvOrders')) void run(call('ordersRedraw'));
  if ($('k27o')) void run(call('redrawMyOrders'));
}, ['shared plan', 'trip today']);

/** Something was paid without an order: it stands among the trips at once. */
export function tripsMoved(): void {
  forgetReads();
  tripsChanged();
}
