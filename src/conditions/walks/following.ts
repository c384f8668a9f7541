import { kmApart } from '../../map/units';
import { api, img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { guard } from '../../shell/fault';
import { type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { xSpeak, xSpeakStop } from '../../shell/speech/voice';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { V3W } from './state';
import type { WalkStop } from './types';

/** Goes along with the walker and plays each stop as they reach it. */

export const textOf = ({ text, text_sw }: WalkStop): string => (S.lang === 'sw' && text_sw) || text;

export const startWord = (): Html =>
  V3W.watch === undefined ? html`▶ Start walking` : html`📍 Following you…`;

/** Metres between two positions. */
export const v3Dist = (lat1: number, lng1: number, lat2: number, lng2: number): number =>
  kmApart([lat1, lng1], [lat2, lng2]) * 1000;

// ---- one stop ----

function quiet(): void {
  V3W.a?.pause();
  V3W.a = null;
  xSpeakStop();
}

function read(stop: WalkStop): void {
  if (!xSpeak(`${stop.name}. ${textOf(stop)}`)) toast(html`This phone cannot read aloud`);
}

/** Guides are paid for what was heard of them. */
function count({ audioId }: WalkStop): void {
  if (audioId !== undefined && SV.on) api('POST', `walk-audio/${audioId}/play`, {}).catch(() => {});
}

async function playRecording(stop: WalkStop): Promise<void> {
  const recording = new Audio(img(stop.audio));
  V3W.a = recording;
  try {
    await recording.play();
    count(stop);
  } catch {
    // The next stop, or "Stop", may have ended it before it began.
    if (V3W.a === recording) read(stop);
  }
}

/** Shows which stop is told. */
export function markRow(at: number): void {
  for (const row of document.querySelectorAll<HTMLElement>('.wk li')) {
    const plays = row.dataset.stop === String(at);
    row.ariaCurrent = plays ? 'step' : null;
    if (plays) row.scrollIntoView({ block: 'nearest' });
  }
}

/** Plays a stop of the open walk, or reads it aloud. */
export function v3WalkPlay(at: number): void {
  const stop = V3W.w?.stops[at];
  if (!stop) return;
  V3W.played.delete(at);
  V3W.played.add(at);
  markRow(at);
  quiet();
  if (stop.audio) void playRecording(stop);
  else read(stop);
}

// ---- the way ----

/** So near is there, metres. */
const ARRIVED = 35;
const REFUSED = 1;

/** The phone has said where it is: between high walls it falls silent now and then. */
let found = false;

function moved({ coords: { latitude, longitude } }: GeolocationPosition): void {
  found = true;
  for (const [at, { lat, lng }] of (V3W.w?.stops ?? []).entries()) {
    if (V3W.played.has(at) || v3Dist(latitude, longitude, lat, lng) >= ARRIVED) continue;
    v3WalkPlay(at);
    guard('vibrate', () => navigator.vibrate?.(200));
  }
}

function stopWatch(): void {
  if (V3W.watch !== undefined) navigator.geolocation.clearWatch(V3W.watch);
  V3W.watch = undefined;
  draw($('v3wGo'), startWord());
}

function unseen({ code }: GeolocationPositionError): void {
  if (!found || code === REFUSED) toast(html`Turn on location to play stops as you arrive`);
  if (code === REFUSED) stopWatch();
}

/** Plays the first stop, and from then on each one that the walker reaches. */
export function v3WalkGo(): void {
  // Already on the way.
  if (V3W.watch !== undefined && V3W.played.size) return;
  v3WalkPlay(0);
  if (!navigator.geolocation || V3W.watch !== undefined) return;
  found = false;
  V3W.watch = navigator.geolocation.watchPosition(moved, unseen, {
    enableHighAccuracy: true,
    maximumAge: 5000,
  });
  draw($('v3wGo'), startWord());
}

export function v3WalkStop(): void {
  stopWatch();
  quiet();
}
