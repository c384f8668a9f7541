import type { MapPoint } from '../../map/types';
import { itemBySrv } from '../../places/catalogue/find';
import { orderSeen, recentOrders } from '../../places/orders/my-orders';
import { SV } from '../../server/state';
import { openOverlays } from '../../shell/back/overlays';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after, before } from '../../shell/hooks';
import { call } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { goOn } from '../../shell/views/go-on';
import { btJ } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { xXY } from '../../town/streets/distance';
import { fetches } from '../booking/ride';
import type { Order } from '../types';
import { hidden, nextToday, tripCard, tripToday } from './trip-today';

const KEEP = 20;
const FRESH = 10 * 60_000;
const MINUTE = 60_000;

const looksAtSheet = (): boolean => !(document.hidden || anySheet() || openOverlays().length);

/**
 * Shows what is next today over the map, until it is closed. Under somebody's eyes one trip may take the place of another,
 * but no card comes or goes: all below it would move under their thumb. It does when they come back to the sheet.
 */
export async function v37TripCard(): Promise<void> {
  if (SV.on && SV.user) await recentOrders(FRESH);
  const { order } = tripToday;
  if (S.tab !== 'ramani' || XS.mode !== 'home') return;
  const next = nextToday();
  if (!next !== !order && !looksAtSheet()) {
    tripToday.order = undefined;
    xsRender();
  } else if (order) {
    Object.assign(tripToday, { order: next ?? order, over: !next });
    redraw($('v37Trip'), tripCard(next ?? order));
  }
}

/** After the first screen. */
export function followToday(): void {
  const lookAnew = (): void => {
    tripToday.order = undefined;
  };
  before('go', 'trip today', tab => {
    if (tab !== S.tab) lookAnew();
  });
  before('newDay', 'trip today', lookAnew);
  after('ordersChanged', 'trip today', () => void v37TripCard());
  void v37TripCard();
  setInterval(v37TripCard, MINUTE);
}

export function tripHide(code: string): void {
  tripToday.closed!.add(code);
  hidden.set([...tripToday.closed!].slice(-KEEP).join(' '));
  tripToday.order = undefined;
  xsRender();
}

/** Where somebody goes for it: the boat from the airport lies there, wherever its business is. */
function meetingPoint({ item }: Order): MapPoint | null {
  const listing = itemBySrv(item.id);
  const place = fetches(listing) ? btJ(AIRPORT) : listing;
  return place ? xXY(place) : null;
}

/** Leads there; when nobody knows where that is, to what is known of the booking. */
export function tripWay(code: string): void {
  const order = orderSeen(code);
  const spot = order && meetingPoint(order);
  void goOn(spot ? call('xRoute', ...spot, order.item.title) : call('go', 'trips'));
}
