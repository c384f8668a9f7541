import './help-now.css';
import { hereNow } from '../../map/gps/position';
import { llXY } from '../../map/units';
import { leaveFollowed } from '../../places/sharing/followed';
import { goesWithPerson } from '../../server/account/account';
import { signal } from '../../server/link/offline-banner';
import { says, wantsSignIn } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { noNetwork, RequestFailure } from '../../server/requests/failure';
import { sendOnce, signInFirst } from '../../server/requests/send-form';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after, around } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { dial, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { k29T, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { xWalk } from '../../town/boats/trip';
import { stInit } from '../../town/streets/model';
import { shoreWords } from '../../town/walking/shore-words';
import { funNeed } from '../culture/gate';
import { v3Dist } from '../walks/following';
import { type Tapped, tappedAgo, tappedNow } from './tapped';
import type { HomeWalk } from './types';
import { WALK_LASTS } from './walk-time';

/** A guest walks back to their stay at night, and the host follows. */

interface Walk extends HomeWalk {
  begun?: Tapped;
  /** When the host last got a position. */
  seen?: number;
  /** The guest is home, and the host has still to be told. */
  home?: 'found' | 'said';
}

/** It survives a reload. */
const kept = storedJson<Walk | null>('qz-walk-home', null, { token: '', to: { title: '' } });

type Seen = Pick<GeolocationCoordinates, 'latitude' | 'longitude' | 'accuracy'>;

/** The way home under way, and what follows the phone. */
export const HOME = {
  walk: null as Walk | null,
  /** Where the phone is, until that has been sent. */
  fix: undefined as Seen | undefined,
  /** The phone has said where it is since this began. */
  found: false,
  /** Metres that are left. */
  left: undefined as number | undefined,
  /** What sea and darkness mean for the way from where it began. */
  way: '',
  /** The phone does not say where it is. */
  blind: false,
  /** What was sent last did not arrive. */
  silent: false,
  watch: undefined as number | undefined,
  timer: undefined as ReturnType<typeof setInterval> | undefined,
};

const EVERY = 20_000;
/** So near is there, and so sure the phone has to be of it, metres. */
const THERE = 35;
const REFUSED = 1;

// ---- the sheets ----

/** Lets a host follow their guest's walk home. */
export function v330Walk(): void {
  if (HOME.walk) return v330WalkSheet();
  if (!funNeed(call('v330Walk'))) return;
  openSheet(
    html`<div class="wh">${sheetHead(html`🌙 Walk me home`, {
      sub: html`Your host gets a link and follows your walk until you tap ${html`<b>I’m home</b>`}. The link ends after 2 hours.`,
    })}<p class="mut">Works with a paid stay booked through Marhalo Zandrel. Keep the app open while you walk.</p><div class="x-stack"><button class="btn gold wide" ${tap(
      'v330WalkGo',
      self,
    )}>Start — tell my host</button></div><div id="whNo" role="alert"></div></div>`,
  );
}

/** What the host knows by now. */
function hostKnows({ home, seen }: Walk): Html {
  if (home && HOME.silent)
    return html`<b>Your host does not know yet that you are home.</b> It does not get through right now, and goes out again by itself.`;
  if (home) return html`Telling your host…`;
  if (seen) return html`Your host last got your position at ${townClock(seen)}.`;
  return HOME.blind
    ? html`This phone does not say where it is. Your host only knows that you are on the way.`
    : html`Your host has not got a position yet.`;
}

const walking = (walk: Walk): Html =>
  html`<div id="k330w" class="wh">${sheetHead(html`🌙 Walking home`)}<p>${
    walk.note
      ? serverText(walk.note)
      : walk.host
        ? html`${walk.host} can follow you now.`
        : html`Your host can follow you now.`
  } ${html`Going to ${html`<b>${walk.to.title}</b>`}.`}</p><p class="mut" role="status">${(!walk.note || walk.home) && hostKnows(walk)}</p><p class="wh-left" id="k330wd">${
    !walk.home && HOME.left !== undefined && html`${Math.round(HOME.left)} m to go`
  }</p>${!walk.home && HOME.way !== '' && html`<p class="bad">${HOME.way}</p>`}<div class="x-stack">${
    !walk.home && html`<button class="btn gold wide" ${tap('v330WalkEnd', self)}>I’m home</button>`
  }${!walk.home && HOME.way !== '' && html`<button class="btn wide" ${tap('openBoat')}>Book a boat</button>`}<div class="wh-sos">${dial('999', html`Emergency: call 999`)}</div></div></div>`;

function v330WalkSheet(): void {
  if (HOME.walk) openSheet(walking(HOME.walk));
}

function drawWalk(): void {
  if (HOME.walk && isOpen('sheet')) redraw($('k330w'), walking(HOME.walk));
}

// ---- the way ----

/** Whoever sets out believes to be followed, unless it stands there. */
const nobodyFollows = (): Html =>
  html`<p class="bad"><b>Nobody follows you: your host does not know that you are walking.</b> There is no signal here. Tap Start again once there is some, or ask somebody to walk with you.</p>`;

export const v330WalkGo = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    const walk = await api<HomeWalk>('POST', 'walk/home', {}).catch(error => {
      if (noNetwork(error)) draw($('whNo'), nobodyFollows());
      throw error;
    });
    follow({ ...walk, begun: tappedNow() });
    v330WalkSheet();
  });

/** The walk goes on after the app was opened anew. */
export function goOnHome(): void {
  const walk = kept.get();
  if (walk?.token && !HOME.walk) follow(walk);
}

function follow(walk: Walk): void {
  halt();
  HOME.walk = walk;
  kept.set(walk);
  HOME.watch = navigator.geolocation?.watchPosition(moved, unseen, {
    enableHighAccuracy: true,
    maximumAge: 10_000,
  });
  HOME.blind = HOME.watch === undefined;
  HOME.timer = setInterval(v330WalkPos, EVERY);
  around('signingOut', 'walk home', async next => {
    const { token } = HOME.walk ?? {};
    halt();
    if (token) await leaveFollowed(token);
    return next();
  });
  goesWithPerson('walk home', () => {
    const left = HOME.walk;
    halt();
    return () => left && follow(left);
  });
  after('xsBlocks', 'walk home', blocks =>
    HOME.walk && XS.mode === 'home' ? [{ name: 'walk home', markup: card(HOME.walk) }, ...blocks] : undefined,
  );
  xsRender();
  const here = hereNow();
  // The phone may die before it finds itself again.
  if (here) moved({ coords: { latitude: here.lat, longitude: here.lng, accuracy: here.acc } });
  else void v330WalkPos();
}

/** The way back to the sheet. */
const card = ({ to }: Walk): Html =>
  html`<article class="trip"><button class="trip-t" ${tap('v330Walk')}><small>🌙 Walking home</small><b>${to.title}</b></button></article>`;

function moved({ coords }: { coords: Seen }): void {
  const first = !HOME.found;
  Object.assign(HOME, { fix: coords, found: true, blind: false, left: leftFrom(coords) });
  if (first) HOME.way = wayFrom(coords);
  drawWalk();
  // The host sees at once where the way begins.
  if (first) void v330WalkPos();
}

function unseen({ code }: GeolocationPositionError): void {
  if (code !== REFUSED) return;
  HOME.blind = true;
  drawWalk();
}

function leftFrom({ latitude, longitude }: Seen): number | undefined {
  const { lat, lng } = HOME.walk?.to ?? {};
  return lat == null || lng == null ? undefined : v3Dist(latitude, longitude, lat, lng);
}

function wayFrom({ latitude, longitude }: Seen): string {
  const { lat, lng } = HOME.walk?.to ?? {};
  if (lat == null || lng == null || !stInit()) return '';
  const walk = xWalk(llXY(latitude, longitude), llXY(lat, lng));
  return walk ? shoreWords(walk) : k29T('There is water between you and your house: take a boat.');
}

let sending = false;

/** Tells the host where the guest is, or that they are home. What is not heard goes again with the next turn. */
async function v330WalkPos(): Promise<void> {
  const { walk } = HOME;
  if (!walk || sending) return;
  // That the guest is home arrives however late the signal is.
  if (!walk.home && walk.begun && tappedAgo(walk.begun).ago * 1000 > WALK_LASTS)
    return ended(html`The link to your host has ended after 2 hours.`);
  sending = true;
  try {
    if (!walk.home) await sendPosition(walk);
    if (walk.home) await sendHome(walk);
    HOME.silent = false;
  } catch (error) {
    if (HOME.walk === walk) notSent(error);
    // The host hears of it after the sign-in.
    else if (walk.home && wantsSignIn(error)) signInFirst();
  } finally {
    sending = false;
  }
  drawWalk();
}

function notSent(error: unknown): void {
  if (error instanceof RequestFailure && says(error)) return ended(html`${error.message}`);
  HOME.silent = true;
  // A server in trouble is asked again with the next turn.
  if (noNetwork(error)) void signal().then(v330WalkPos);
}

async function sendPosition(walk: Walk): Promise<void> {
  const { fix } = HOME;
  if (!fix) return;
  const { latitude: lat, longitude: lng, accuracy } = fix;
  // A rough position could be anywhere in the lanes around.
  if (HOME.left !== undefined && HOME.left < THERE && accuracy <= THERE) arrive(walk, 'found');
  const acc = Math.round(accuracy || 0);
  await api('POST', `trips/share/${walk.token}/pos`, { lat, lng, acc });
  walk.seen = now();
  kept.set(walk);
  // What was sent is not where the guest is a minute later.
  if (HOME.fix === fix) HOME.fix = undefined;
}

function arrive(walk: Walk, how: 'found' | 'said'): void {
  walk.home ??= how;
  kept.set(walk);
}

async function sendHome(walk: Walk): Promise<void> {
  await api('POST', `walk/home/${walk.token}/arrived`, {});
  if (HOME.walk !== walk) return;
  if (walk.note) ended(html`You’re home`);
  else if (walk.home === 'found') ended(html`You’re home — your host was told`);
  else ended(html`Your host knows you’re home`);
}

/** So near is the door, metres; a question that counts in such steps stays the same while somebody walks. */
const NEAR = 100;

/** "I’m home": nobody looks after them from then on, and it lies under the thumb all the way. */
export function v330WalkEnd(button: HTMLElement): void {
  // The sign-in has ended under it: the walk comes back with its person.
  if (!HOME.walk) return signInFirst();
  const left = Math.round((HOME.left ?? 0) / NEAR) * NEAR;
  if (!sure(button, left ? html`Tap again: ${left} m to go` : 'Tap again: nobody follows you then')) return;
  arrive(HOME.walk, 'said');
  drawWalk();
  void v330WalkPos();
}

/** Nothing follows the phone any more. */
function halt(): void {
  if (HOME.watch !== undefined) navigator.geolocation.clearWatch(HOME.watch);
  clearInterval(HOME.timer);
  Object.assign(HOME, {
    walk: null,
    fix: undefined,
    left: undefined,
    way: '',
    watch: undefined,
    found: false,
    blind: false,
    silent: false,
  });
  kept.remove();
}

function ended(why: Html): void {
  halt();
  const sheet = $('k330w');
  if (sheet) closeSheetOf(sheet);
  xsRender();
  toast(why, 5000);
}
