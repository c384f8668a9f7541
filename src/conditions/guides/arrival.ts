/*
 * Builds a numbered list for the day of arrival from the viewer's orders. `comingUp` picks and
 * sorts the orders, `steps` weaves them between fixed offers, and `page` numbers the result. A
 * flight ride that is already booked takes the place of the boat offer. Each step carries its own
 * list of actions for a tap.
 */
import './guides.css';
import { isForFlight, ridesFromFlight } from '../../market/booking/ride';
import type { OtherTrip } from '../../market/trips/other-trips';
import type { Order } from '../../market/types';
import { itemBySrv } from '../../places/catalogue/find';
import { recentOrders } from '../../places/orders/my-orders';
import { isHad, isUnderWay } from '../../places/orders/states';
import { openPage } from '../../server/requests/open-page';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import type { Word } from '../../words';

/** Everything for the day one lands, in order. */

type Step = [title: Word | Html, line: Word | Html, action: readonly Action[]];

/**
 * The cut comes after sorting, so the earliest orders remain. Within a day a stay without a time
 * comes first, and anything else without one comes last, since "99" sorts behind "23:59".
 */
const MOST = 3;

/** The house is there all day. */
const at = ({ cat, date_for, time }: Order): string => `${date_for} ${time ?? (cat === 'stay' ? '' : '99')}`;

/** What is booked from today on, and still to be had, the next first. */
export const comingUp = (orders: readonly Order[]): Order[] =>
  orders
    .filter(order => isUnderWay(order) && (order.date_for ?? '') >= townDay() && !isHad(order))
    .sort((a, b) => at(a).localeCompare(at(b)))
    .slice(0, MOST);

/**
 * Expects an order with a date, which `comingUp` ensures: a missing date counts as empty text and
 * sorts before today. An item in the catalogue opens as a place; otherwise the order itself opens
 * by its code.
 */
function bookedStep({ code, cat, item, date_for }: Order): Step {
  const known = itemBySrv(item.id);
  return [
    cat === 'stay' ? html`Your stay: ${item.title}` : html`${item.title}`,
    html`${nice(date_for!)} · ${html`${code} — tap for the map`}`,
    known ? [call('closeSheet'), call('xPlace', 'item', known.id)] : [call('openOrder', code)],
  ];
}

/**
 * The ride brings its own action; it is wrapped in a list because a step may hold several.
 */
const rideStep = ({ title, day, at, code, action }: OtherTrip): Step => [
  html`${title}`,
  dotted(nice(day), at, code),
  [action],
];

/** Nobody who has booked the boat for their flight needs another one. */
const boat = (orders: readonly Order[]): Step[] => {
  // Rides can come from two sources, and one from either is enough to drop the offer below.
  const booked = [...ridesFromFlight().map(rideStep), ...orders.filter(isForFlight).map(bookedStep)];
  return booked.length
    ? booked
    : [
        [
          'Boat from Manda airstrip',
          'Give your flight number — the boat waits for you',
          [call('closeSheet'), call('airportOpen', 'arrive')],
        ],
      ];
};

/**
 * Orders for the flight are already in the boat part, so the middle leaves them out, or they would
 * show twice. With a boat order and a booked house the list runs boat, porter, house, essentials,
 * offline.
 */
export const steps = (orders: readonly Order[]): Step[] => [
  ...boat(orders),
  [
    'A porter for your bags',
    'Hand-cart or donkey from the jetty to your door',
    [call('closeSheet'), call('hireOpen', 'porter')],
  ],
  ...(orders.some(order => !isForFlight(order))
    ? orders.filter(order => !isForFlight(order)).map(bookedStep)
    : [
        [
          'Your stay',
          'Find and book a place to sleep',
          [call('closeSheet'), call('v341Home', 'stay')],
        ] satisfies Step,
      ]),
  ['Zandrel essentials', 'Money, dress, tides, emergency numbers', [call('v3Ess')]],
  ['Download for offline', 'Map, essentials and your bookings without signal', [call('v3Offline')]],
];

/**
 * The number is the position in the finished list, so it stays without gaps however many bookings
 * are in it.
 */
const page = (orders: readonly Order[]): Html =>
  html`${sheetHead(html`🛬 Arrival day`, { sub: html`Everything for the day you land, in order.` })}<div class="x-card gd-steps">${steps(
    orders,
  ).map(([title, line, action], at) => xRow(String(at + 1), label(title), action, line))}</div>`;

/** What somebody who arrives soon needs to know. */
export const v3Arrive = (): Promise<void> =>
  openPage(
    () => recentOrders(),
    orders => page(comingUp(orders)),
  );
