import { hereNow } from '../../map/gps/position';
import { onLand } from '../../map/ground/land';
import { llXY } from '../../map/units';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { hourOf } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { after, around } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { toast } from '../../shell/toast';
import { BT } from '../../town/boats/boat-quote';
import { btNearestJetty } from '../../town/boats/jetties';
import { btCapPoll } from './feed';
import type { Reported } from './types';

/** This phone tells where a boat is, until its captain goes offline or the page ends. */

/** A moving boat is reported so often, one at rest by the heartbeat. */
const MOVING = 12_000;
const HEARTBEAT = 30_000;
const FIXES: PositionOptions = { enableHighAccuracy: true, maximumAge: 5000, timeout: 20_000 };

interface Phone {
  lat: number;
  lng: number;
  heading: number;
}

/** Where the phone was last, when that was last sent, and what has to be stopped. */
const beacon = {
  pos: null as Phone | null,
  sent: 0,
  watch: 0,
  beat: 0,
  /** Its owner, who has another captain, sails it today; or a captain who seems to be ashore is on board. */
  aboard: false,
  /** The server has not heard yet that this phone begins: that takes the boat over from another one. */
  starts: false,
};

/** No boat sails on land: from a captain's house it is shown at the nearest jetty. */
function whereBoat(phone: Phone): Phone {
  const jetty =
    !beacon.aboard && onLand(...llXY(phone.lat, phone.lng)) && btNearestJetty(phone.lat, phone.lng);
  return jetty ? { ...phone, lat: jetty.lat, lng: jetty.lng } : phone;
}

const place = (boat: number | null): string => `boats/${boat}/live`;
const isAboard = () => beacon.aboard && { aboard: true };

/** A phone that has slept for so long is not on the boat any more: nobody is to wait there for its captain, ms. */
const NIGHT = 4 * 3_600_000;

async function report(force = false): Promise<void> {
  const { boat, online } = BT.cap;
  if (!online || !beacon.pos || (!force && now() - beacon.sent < MOVING)) return;
  if (beacon.sent && now() - beacon.sent > NIGHT) {
    toast(html`Your boat is offline: this phone has slept since ${hourOf(beacon.sent)}.`, 6000);
    return ended();
  }
  beacon.sent = now();
  const { pos, starts } = beacon;
  const shown = whereBoat(pos);
  try {
    const sent = { online: true, ...shown, ...isAboard(), starts };
    const { ashore = shown !== pos } = await api<Reported>('POST', place(boat), sent);
    if (!BT.cap.online) return;
    const isNews = !BT.cap.confirmed;
    Object.assign(BT.cap, { ashore, confirmed: true });
    if (starts) beacon.starts = false;
    if (isNews) again();
  } catch (error) {
    tell(error);
    // A boat that may not go online is not, nor one that another phone has taken over.
    if (!(error instanceof RequestFailure && [401, 403, 404, 409].includes(error.status))) return;
    ended();
  }
}

/** How the boat stands has changed by itself. */
function again(): void {
  if ($('capFeed')) void run(call('btTab', 'captain'));
}

function ended(): void {
  stop();
  again();
}

/** Whether the phone tells where it is: riders see no boat that has no place. */
function hide(hidden: boolean): void {
  if (BT.cap.hidden === hidden) return;
  BT.cap.hidden = hidden;
  again();
}

function moved({ coords }: GeolocationPosition): void {
  const heading = Math.round(coords.heading || 0);
  beacon.pos = { lat: coords.latitude, lng: coords.longitude, heading };
  hide(false);
  void report();
}

/** A fix that takes long is no refusal: the last one still holds. */
function unseen({ code, TIMEOUT }: GeolocationPositionError): void {
  if (code !== TIMEOUT) hide(true);
}

/** The boat is where this phone is, though another captain usually sails it. */
export function btCapAboard(): void {
  beacon.aboard = true;
  void report(true).then(btCapPoll);
}

/** Starts to report the chosen boat; false when this phone cannot. */
export function start(): boolean {
  const gps = navigator.geolocation;
  if (!gps) {
    toast(html`This phone gives no GPS`);
    return false;
  }
  Object.assign(BT.cap, { online: true, confirmed: false, hidden: false });
  Object.assign(beacon, { sent: 0, aboard: false, starts: true });
  const here = hereNow();
  beacon.pos = here && { lat: here.lat, lng: here.lng, heading: 0 };
  gps.getCurrentPosition(moved, () => {}, FIXES);
  beacon.watch = gps.watchPosition(moved, unseen, FIXES);
  beacon.beat = window.setInterval(() => void report(true), HEARTBEAT);
  around('signingOut', 'boat online', async next => {
    await offline();
    return next();
  });
  after('clearAccount', 'boat online', stop);
  void report(true);
  return true;
}

/** Asks the phone for its place once more, when its captain has allowed it. */
export function btCapLocate(): void {
  navigator.geolocation.clearWatch(beacon.watch);
  beacon.watch = navigator.geolocation.watchPosition(moved, unseen, FIXES);
}

/** Nothing more is reported. */
function stop(): void {
  if (!BT.cap.online) return;
  Object.assign(BT.cap, { online: false, ashore: false, confirmed: false, hidden: false });
  navigator.geolocation.clearWatch(beacon.watch);
  clearInterval(beacon.beat);
}

/** The server takes a boat for online until it hears otherwise; nobody waits for it longer than this, ms. */
const PATIENCE = 3000;

/** Takes the boat offline, first here and then on the server. */
export async function offline(): Promise<void> {
  if (!BT.cap.online) return;
  stop();
  const told = api('POST', place(BT.cap.boat), { online: false, ...isAboard() }).catch(() => {});
  await Promise.race([told, wait(PATIENCE)]);
}
