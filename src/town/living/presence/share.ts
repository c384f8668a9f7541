import { hereNow } from '../../../map/gps/position';
import { needAccount } from '../../../server/account/need-account';
import { ofBusiness, workedOn } from '../../../server/account/of-business';
import { signalOr } from '../../../server/link/offline-banner';
import { api } from '../../../server/requests/api';
import { noNetwork, RequestFailure } from '../../../server/requests/failure';
import { oneByOne } from '../../../server/requests/one-by-one';
import { tell } from '../../../server/requests/send-form';
import { SV } from '../../../server/state';
import { townClock } from '../../../shell/calendar/dates';
import { now, wait } from '../../../shell/clock';
import { after, around } from '../../../shell/hooks';
import { html, label } from '../../../shell/markup';
import { call } from '../../../shell/operations-table';
import { closeSheet } from '../../../shell/sheets/sheets';
import { toast } from '../../../shell/toast';
import type { Word } from '../../../words';
import { actRefresh } from '../layer/layer';
import { QZV } from '../state';
import { liveRefresh, notAnswered } from './live';
import { sharingChanged } from './sharing-now';
import type { LiveShare, Visibility } from './types';

/** This phone tells where its person is, for two hours at most, to those whom they have chosen. */

const MINUTE = 60_000;
const LASTS = 120 * MINUTE;
const EVERY = 12_000;
const FIXES: PositionOptions = { enableHighAccuracy: true, maximumAge: 5000, timeout: 30_000 };

/** Requests about the position go one after another, so that none arrives after the end. */
const inTurn = oneByOne();

// ---- going live ----

export async function goLive(vis: Visibility, carrying = false): Promise<void> {
  if (!needAccount(call('openLiveSheet'))) return;
  const gps = navigator.geolocation;
  if (!gps) return toast(html`This phone gives no GPS to the app`);
  if (QZV.me) await stopLive(true);
  around('signingOut', 'live position', async next => {
    if (QZV.me) await signOff();
    return next();
  });
  after('clearAccount', 'live position', silence);
  QZV.me = {
    vis,
    shop: workedOn(),
    carrying,
    until: now() + LASTS,
    end: setTimeout(() => void stopLive(), LASTS),
    watch: gps.watchPosition(moved, unseen, FIXES),
    // Who stands still is not found anew: the map knows where they are.
    pos: hereNow() ?? undefined,
  };
  closeSheet();
  toast(html`Looking for your position…`);
  sharingChanged();
  await liveSend();
}

function moved({ coords }: GeolocationPosition): void {
  if (!QZV.me) return;
  QZV.me.pos = { lat: coords.latitude, lng: coords.longitude, acc: Math.round(coords.accuracy) };
  void liveSend();
}

/** Walls come between the phone and the sky: who has been found is looked for further on. */
function unseen({ code, PERMISSION_DENIED }: GeolocationPositionError): void {
  const refused = code === PERMISSION_DENIED;
  if (!QZV.me || (QZV.me.pos && !refused)) return;
  toast(refused ? html`Location permission was refused` : html`No GPS fix yet — step outside`, 3500);
  void stopLive(true);
}

const SEEN: Record<Visibility, Word> = {
  friends: '● Live — your friends can see you',
  public: '● Live — everyone can see your shop on the map',
};

/** Sends the last position when it is due. */
async function liveSend(): Promise<void> {
  const { me } = QZV;
  if (!me?.pos) return;
  const at = now();
  if (at > me.until) return void stopLive();
  // The server keeps it no longer than the person was told.
  const minutes = Math.floor((me.until - at) / MINUTE);
  if (!minutes || at - (me.last ?? 0) < EVERY) return;
  const first = me.last === undefined;
  me.last = at;
  try {
    await inTurn(async () => {
      if (QZV.me === me)
        await api('POST', ofBusiness(me.shop, 'presence'), { ...me.pos, visibility: me.vis, minutes });
    });
    if (QZV.me === me) nowSeen(me);
  } catch (error) {
    if (!noNetwork(error)) {
      tell(error);
      void stopLive(true);
    } else if (first) toast(html`No signal yet — you are seen as soon as it is back`, 3500);
  }
}

function nowSeen(me: LiveShare): void {
  if (!me.seen) toast(label(me.carrying ? '● Live — your guest can see you coming' : SEEN[me.vis]), 3500);
  me.seen = true;
  sharingChanged();
  void liveRefresh();
}

// ---- the end ----

/** Nothing more is sent, and the person is no longer on their own map. */
function silence(): void {
  if (QZV.me) {
    navigator.geolocation.clearWatch(QZV.me.watch);
    clearTimeout(QZV.me.end);
  }
  QZV.me = null;
  QZV.live = QZV.live.filter(({ role }) => role !== 'me');
  notAnswered();
  actRefresh();
  sharingChanged();
}

/**
 * The sign-in that shared takes the position off, also when this phone has forgotten it already. Whether it worked; a
 * sign-in that is over shows nobody.
 */
const takeOff = (token: string): Promise<boolean> =>
  inTurn(() => api('DELETE', 'presence', undefined, { headers: { 'X-QZ-Token': token } })).then(
    () => true,
    error => error instanceof RequestFailure && error.status === 401,
  );

const isOff = (): void => toast(html`You are no longer visible on the map`, 3500);

/** Ends the share, and says so once it is true. */
export async function stopLive(quiet = false): Promise<boolean> {
  const { me } = QZV;
  const { token, user } = SV;
  silence();
  // No position has ever left this phone.
  const off = (me && me.last === undefined) || (await takeOff(token));
  const until = me?.until ?? now() + LASTS;
  if (off || until <= now()) {
    if (!quiet) isOff();
    return true;
  }
  if (!quiet) stillSeen(until);
  void askAgain(token, until, user?.id);
  return false;
}

const stillSeen = (until: number): void =>
  toast(
    html`No signal: your last position may be seen until ${townClock(until)}. It is taken off as soon as there is signal.`,
    6000,
  );

/** Goes on asking until the position is off, or they share again. The next person on this phone hears nothing of it. */
async function askAgain(token: string, until: number, who?: number): Promise<void> {
  for (;;) {
    await signalOr();
    const others = SV.user !== null && SV.user.id !== who;
    if ((QZV.me && !others) || now() >= until) return;
    if (await takeOff(token)) return others ? undefined : isOff();
  }
}

/** Nobody waits longer to be signed out, ms. */
const PATIENCE = 3000;
/** Until then it says that they are signed out, ms. */
const TOLD = 2400;

async function signOff(): Promise<void> {
  const { until } = QZV.me!;
  const off = await Promise.race([stopLive(true), wait(PATIENCE)]);
  if (!off) setTimeout(() => stillSeen(until), TOLD);
}
