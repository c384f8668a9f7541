import type { MapPoint } from '../../map/types';
import { recentOrders } from '../../places/orders/my-orders';
import { copyTime } from '../../server/copies/offline-copies';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { openOverlays } from '../../shell/back/overlays';
import { now } from '../../shell/clock';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after, before } from '../../shell/hooks';
import { call } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { wholeText } from '../../shell/text/words';
import { goOn } from '../../shell/views/go-on';
import { sailStart } from '../../town/boats/sail-start';
import { meetingPoint } from './meeting-point';
import {
  hidden,
  nextToday,
  opensTrip,
  stepsKey,
  type Trip,
  tripCard,
  tripToday,
  tripWith,
} from './trip-today';

const KEEP = 20;
const FRESH = 10 * 60_000;
const MINUTE = 60_000;

/** The phone keeps the answer. */
async function readSteps(fresh: number): Promise<void> {
  const readAt = copyTime(stepsKey() ?? '') ?? 0;
  if (now() - readAt >= fresh) await api('GET', 'me/timeline').catch(() => {});
}

const looksAtSheet = (): boolean => !(document.hidden || anySheet() || openOverlays().length);

/**
 * Shows what is next today over the map, until it is closed. Under somebody's eyes one trip may take the place of another,
 * but no card comes or goes: all below it would move under their thumb. It does when they come back to the sheet.
 */
export async function v37TripCard(fresh = FRESH): Promise<void> {
  if (SV.on && SV.user) await Promise.all([recentOrders(FRESH), readSteps(fresh)]);
  const { trip } = tripToday;
  if (S.tab !== 'ramani' || XS.mode !== 'home') return;
  const next = nextToday();
  if (!next !== !trip && !looksAtSheet()) {
    tripToday.trip = undefined;
    xsRender();
  } else if (trip) {
    Object.assign(tripToday, { trip: next ?? trip, over: !next });
    redraw($('v37Trip'), tripCard(next ?? trip));
  }
}

const MOMENT = 10_000;

/** A note has come that may be about it: nobody is shown the way to what was called off. */
export async function tripNews(): Promise<void> {
  await recentOrders(MOMENT);
  await v37TripCard(MOMENT);
}

/** After the first screen. */
export function followToday(): void {
  const lookAnew = (): void => {
    tripToday.trip = undefined;
  };
  before('go', 'trip today', tab => {
    if (tab !== S.tab) lookAnew();
  });
  before('newDay', 'trip today', lookAnew);
  after('ordersChanged', 'trip today', () => void v37TripCard());
  after('tripsChanged', 'trip today', () => void v37TripCard(0));
  void v37TripCard();
  setInterval(() => void v37TripCard(), MINUTE);
}

export function tripHide(code: string): void {
  tripToday.closed!.add(code);
  hidden.set([...tripToday.closed!].slice(-KEEP).join(' '));
  tripToday.trip = undefined;
  xsRender();
}

const startOf = ({ order, where = '' }: Trip): MapPoint | null =>
  order ? (meetingPoint(order)?.spot ?? null) : sailStart(where);

/** Leads there; when nobody knows where that is, to what is known of the booking. */
export function tripWay(code: string): void {
  const trip = tripWith(code);
  const spot = trip && startOf(trip);
  if (!spot) return void goOn(trip ? opensTrip(trip) : call('go', 'trips'));
  void goOn(call('xRoute', ...spot, trip.order ? trip.title : wholeText(trip.where)));
}
