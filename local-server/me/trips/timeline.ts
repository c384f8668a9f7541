import { html } from 'hono/html';
import type { RideStatus } from '../../../src/boats/taxi/types';
import type { DeliveryStatus } from '../../../src/market/delivery/types';
import { V346_STAGE } from '../../../src/market/food/stages';
import type { Timeline, TimelineEvent } from '../../../src/me/trips/types';
import { ORDER_TXT } from '../../../src/places/orders/order-words';
import { isBought, isOpen, lastDay } from '../../../src/places/orders/states';
import { momentOf, nice, townDay, townTime } from '../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { isForLater } from '../../../src/town/boats/ride-states';
import { type Routes, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { BAGS } from '../../boats/airport/airport';
import { followedRide, type KeptRide, ridesOf } from '../../boats/taxi/rides';
import { deliveriesOf, type KeptDelivery } from '../../market/delivery/kept-deliveries';
import { handoverOf } from '../../market/food/work';
import { type KeptOrder, sellerOf } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';
import { whereOf } from '../stay/stay';
import { type Beside, besidesOrders } from './besides';

declare module '../../store/town' {
  interface Town {
    /** Days that somebody lets others follow. */
    shared_days?: { token: string; person: number; day: string }[];
  }
}

/** A trip as one line of things that happen, from today on. */
export const timelineRoutes: Routes = {
  'GET me/timeline': (ask): Timeline => ({ events: tripOf(ask.town, signedIn(ask).id).map(told) }),
  'POST me/day-share': (ask): { url: string } => {
    const { town, base } = ask;
    const { id: person } = signedIn(ask);
    const day = townDay();
    // What is over opens nothing any more.
    town.shared_days = (town.shared_days ?? []).filter(one => one.day === day);
    const shared = town.shared_days.find(one => one.person === person) ?? { token: secret(), person, day };
    if (!town.shared_days.includes(shared)) town.shared_days.push(shared);
    return { url: `${base}/day/${shared.token}/` };
  },
};

/** What happens, and the last day on which it still goes on. */
type Happens = TimelineEvent & { until?: string };

const told = ({ until: _, ...event }: Happens): TimelineEvent => event;

const dayOf = ({ at }: TimelineEvent): string => at.slice(0, 10);
const endOf = (event: Happens): string => event.until ?? dayOf(event);

/** An errand has an order, too: it is told once. */
const isErrand = (town: Town, { code }: KeptOrder): boolean =>
  town.errands?.some(errand => errand.code === code) ?? false;

const tripOf = (town: Town, person: number): Happens[] =>
  [
    ...ridesOf(town)
      .filter(ride => ride.person === person && ride.status !== 'cancelled' && ride.status !== 'expired')
      .flatMap(ride => [...flightOf(ride), boat(town, ride)]),
    ...besidesOrders(town, person).map(beside),
    ...town.orders
      .filter(
        order => order.person === person && (isOpen(order) || isBought(order)) && !isErrand(town, order),
      )
      .flatMap(order => booking(town, order)),
    ...deliveriesOf(town)
      .filter(delivery => delivery.person === person)
      .map(delivery),
  ]
    .filter(event => endOf(event) >= townDay())
    .sort((a, b) => a.at.localeCompare(b.at));

const RIDES: Partial<Record<RideStatus, string>> = {
  requested: 'Finding your boat',
  accepted: 'Your boat is coming',
  arriving: 'Boat at the jetty',
  onboard: 'On board',
};

function boat(town: Town, ride: KeptRide): Happens {
  const { from, to, boat: taken, eta_min } = followedRide(town, ride);
  const later = isForLater(ride, Date.now());
  return {
    kind: 'boat',
    at: townTime(ride.for_at ?? ride.made),
    title: `${from.name} → ${to.name}`,
    who: taken?.captain,
    status: later ? (taken ? 'Booked' : 'Asked for') : (RIDES[ride.status] ?? 'Arrived'),
    eta_min,
  };
}

/** Whoever flies is at the airport before. */
const CHECK_IN = 3_600_000;

/** The flight that a boat was booked for. When somebody leaves, only its day is known. */
function flightOf({ note, for_at, from }: KeptRide): Happens[] {
  const [, number] = /^Flight ([^·]+) ·/.exec(note) ?? [];
  if (!number || !for_at) return [];
  const lands = from === AIRPORT;
  return [
    {
      kind: 'flight',
      at: townTime(lands ? for_at - BAGS : for_at + CHECK_IN),
      time_known: lands,
      title: `Flight ${number.trim()}`,
      status: lands ? 'Lands' : 'Takes off',
    },
  ];
}

const beside = ({ kind, day, at, title, who, status, until }: Beside): Happens => ({
  kind,
  at: `${day} ${at ?? '00:00'}`,
  time_known: at !== undefined,
  title,
  who,
  status,
  until,
});

function booking(town: Town, order: KeptOrder): Happens[] {
  const { date_for, time, item, status, food, cat } = order;
  const who = sellerOf(town, order)?.name;
  if (food) {
    const handed = handoverOf(order);
    const stage = isBought(order) && V346_STAGE.find(([key]) => key === food.stage)?.[1];
    const at = handed?.at ?? food.slot ?? date_for;
    if (!at) return [];
    return [
      {
        kind: 'delivery',
        at: at.replace('T', ' '),
        time_known: at.length > 10,
        title: item.title,
        who,
        status: stage || ORDER_TXT[status],
        drop_code: handed?.code,
      },
    ];
  }
  if (!date_for) return [];
  const stay = cat === 'stay';
  const { place, room } = whereOf(town, order);
  return [
    {
      kind: 'booking',
      at: `${date_for} ${time ?? '00:00'}`,
      time_known: Boolean(time),
      who,
      title: stay && room !== place ? `${place} · ${room}` : item.title,
      status: ORDER_TXT[status],
      until: stay ? lastDay(order) : undefined,
    },
  ];
}

const BROUGHT: Record<DeliveryStatus, string> = {
  awaiting_payment: 'Waiting for payment',
  packing: 'Being packed',
  on_the_way: 'On the way',
  delivered: 'Delivered',
};

function delivery({ when_at, drop, status, drop_code, orders }: KeptDelivery): Happens {
  const minutes = Math.round((momentOf(when_at) - Date.now()) / 60_000);
  return {
    kind: 'delivery',
    at: when_at,
    who: drop.text,
    status: BROUGHT[status],
    title: orders.length === 1 ? 'Delivery of 1 thing' : `Delivery of ${orders.length} things`,
    eta_min: status === 'on_the_way' && minutes > 0 ? minutes : undefined,
    drop_code: status === 'delivered' ? undefined : drop_code,
  };
}

/** The page behind a shared day: what, when and how it stands. No codes, no prices, no numbers. */
export const sharedDayPages: Pages = {
  'GET /day/:token/': (c, { town }) => {
    const shared = town.shared_days?.find(({ token }) => token === c.req.param('token'));
    if (!shared || shared.day !== townDay()) return c.html(OVER, 404);
    const name = town.people.find(({ id }) => id === shared.person)?.name.split(' ')[0] ?? '';
    const today = tripOf(town, shared.person).filter(event => dayOf(event) <= townDay());
    return c.html(page(`${name}’s day in Zandrel`, dayPage(today)));
  },
};

const OVER = page('This day is over', html`<p>Whoever shared it can share a new one from the app.</p>`);

const LOOK = html`<style>
  .day { margin: 0; padding: 0; list-style: none; }
  .day li { display: flex; gap: 1rem; padding: .8rem 0; border-bottom: 1px solid #e4e6ea; }
  .day time { flex: none; width: 5rem; color: #626975; font-variant-numeric: tabular-nums; }
  .day b { display: block; }
  .day ~ p { color: #626975; font-size: .9rem; }
</style>`;

function dayPage(events: Happens[]) {
  const again = html`<meta http-equiv="refresh" content="60">`;
  if (!events.length) return html`${again}<p>Nothing is planned today.</p>`;
  return html`${again}${LOOK}<ul class="day">${events.map(
    event => html`<li><time>${clockOf(event)}</time><span><b>${event.title}</b>${event.status}</span></li>`,
  )}</ul><p>It renews itself, and ends at midnight in the town.</p>`;
}

const clockOf = (event: Happens): string => {
  if (dayOf(event) < townDay()) return `until ${nice(endOf(event))}`;
  return event.time_known === false ? 'today' : event.at.slice(11);
};
