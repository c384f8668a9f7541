import { townClock } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { WALK } from '../../town/walking/walk-state';
import type { Word } from '../../words';
import { around } from '../moving/home';
import { animateVB } from '../moving/transitions';
import type { MapPoint } from '../types';
import { ctr, llXY, MAP_H, MAP_W } from '../units';
import { vb, vis } from '../view';
import { positionChanged } from './gps-dot';
import { hereNow } from './position';

/** Finding the person: one watch, started by a tap or quietly by what needs a position. */

let watch: number | null = null;
let watched: PositionOptions;
/** Nobody asked: the search neither moves the map nor says anything. */
let quiet = false;
let first = true;
let refused = false;
/** Somebody in need is looked for until the page ends. */
let followed = false;
let patience: ReturnType<typeof setTimeout> | undefined;
const waiting = new Set<(found: boolean) => void>();

const CLOSE = 18;
const NO_FIX = 9000;
const REFUSED = 1;
const EXACT: PositionOptions = { enableHighAccuracy: true, maximumAge: 3000, timeout: 25_000 };
/** It costs the phone next to nothing, and does for how far things are. */
const ROUGH: PositionOptions = { enableHighAccuracy: false, maximumAge: 60_000, timeout: 25_000 };

const say = (text: Word | Html, ms?: number): void => toast(label(text), ms);

const here = (): MapPoint | null => S.gps && llXY(S.gps.lat, S.gps.lng);
const onMap = ([x, y]: MapPoint): boolean => x >= 0 && y >= 0 && x <= MAP_W && y <= MAP_H;

/** Brings the dot into the middle of what can be seen beside the sheet. */
function flyTo(at: MapPoint, ms: number): void {
  if (S.tab !== 'ramani') go('ramani');
  animateVB(around(at, Math.min(vb[2], CLOSE)), ms);
}

const told = (): Html => html`📍 You are here · ±${Math.round(S.gps!.acc)} m`;

function settle(found: boolean): void {
  for (const done of waiting) done(found);
  waiting.clear();
}

function stop(): void {
  if (watch !== null) navigator.geolocation.clearWatch(watch);
  watch = null;
  clearTimeout(patience);
  settle(false);
}

function gpsOff(): void {
  stop();
  S.gps = null;
  positionChanged();
  $('xs')?.classList.remove('gps-on');
  say('GPS off');
}

function arrived({ coords }: GeolocationPosition): void {
  clearTimeout(patience);
  refused = false;
  S.gps = { lat: coords.latitude, lng: coords.longitude, acc: coords.accuracy, at: now() };
  if (first) {
    first = false;
    firstFix(here()!);
  }
  positionChanged(Number.isFinite(coords.heading) ? coords.heading : null);
  settle(true);
}

function firstFix(at: MapPoint): void {
  const asked = !quiet;
  quiet = false;
  if (onMap(at)) $('xs')?.classList.add('gps-on');
  if (!asked) return;
  if (!onMap(at)) return say('📍 You are outside the Zandrel map — showing the dot when you arrive');
  flyTo(at, 700);
  say(told());
}

/** Walls come between the phone and the sky: who has been found, or is being led, is looked for further on. */
const needed = (): boolean => followed || S.gps !== null || WALK.on || WALK.picking;

function failed({ code }: GeolocationPositionError): void {
  refused = code === REFUSED;
  if (!refused && needed()) return;
  stop();
  if (quiet) return;
  say(
    refused
      ? '📍 Location permission was refused. Allow it in your phone settings to see yourself on the map.'
      : '📍 No GPS fix yet. Step outside and try again.',
    4000,
  );
}

/** Somebody who asked gets an answer in time. */
function answerSoon(): void {
  say('📍 Finding you…');
  clearTimeout(patience);
  patience = setTimeout(() => {
    if (!needed()) stop();
    // Found later on, they may be looking elsewhere.
    quiet = true;
    const last = here();
    if (!last || !onMap(last)) return say('Couldn’t find you — try again');
    flyTo(last, 700);
    say(html`📍 No new position. At ${townClock(S.gps!.at)} you were here.`, 5000);
  }, NO_FIX);
}

/** Who stands still, or between walls, is not found anew by themselves. */
const askAnew = (): void => navigator.geolocation.getCurrentPosition(arrived, () => {}, EXACT);

/** As exactly as somebody can see it: on a map, or on the way that leads them. */
const precision = (): PositionOptions =>
  S.tab === 'ramani' || xIsWide() || followed || WALK.on || WALK.picking ? EXACT : ROUGH;

function follow(): void {
  if (watch !== null) navigator.geolocation.clearWatch(watch);
  watched = precision();
  watch = navigator.geolocation.watchPosition(arrived, failed, watched);
}

function start(): void {
  if (!navigator.geolocation) return say('This phone gives no GPS to the app.');
  if (!quiet) answerSoon();
  first = true;
  follow();
  after('go', 'precision', () => {
    if (watch !== null && watched !== precision()) follow();
  });
}

/** Somebody asks where they are. */
function seek(): void {
  quiet = false;
  if (watch === null) return start();
  first = true;
  answerSoon();
  askAnew();
}

/** Finds the person, shows where they are, or, asked again while looking at the dot, switches off. */
export function locateMe(): void {
  const at = here();
  if (watch === null || !at || !hereNow()) return seek();
  if (!onMap(at)) return say('📍 You are outside the Zandrel map — the dot shows when you arrive');
  const [[cx, cy], [x, y]] = [ctr(vb), ctr(around(at, vb[2]))];
  const pixels = Math.hypot(x - cx, y - cy) * vis(vb)[4];
  if (pixels <= 60 && !followed) return gpsOff();
  flyTo(at, 600);
  say(told());
}

/** Brings the map to the person; never switches off. */
export function centreMe(): void {
  const at = here();
  if (!at || !hereNow()) return seek();
  if (!onMap(at)) return say('You are outside the Zandrel map right now');
  flyTo(at, 650);
  askAnew();
}

/** What needs a position waits so long for it, ms. */
const NEEDED = 15_500;

/** Looks for the person without a word. True once they have been found, false when nothing new comes of it. */
export async function locateQuietly(): Promise<boolean> {
  if (hereNow() || refused || !navigator.geolocation) return false;
  const found = new Promise<boolean>(done => waiting.add(done));
  if (watch === null) {
    quiet = true;
    start();
  } else askAnew();
  return Promise.race([found, wait(NEEDED).then(() => false)]);
}

/** The same, and the search goes on when nothing comes of it. */
export function lookOn(): Promise<boolean> {
  followed = true;
  if (watch !== null && watched !== EXACT) follow();
  return locateQuietly();
}

/** Somebody who allowed it before is found at the start. */
export async function locateAtStart(): Promise<void> {
  const allowed = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => null);
  if (allowed?.state === 'granted') void locateQuietly();
}
