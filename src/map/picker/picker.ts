import './picker.css';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { asReturn } from '../../shell/back/returning';
import { around } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S, type TabId } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { renderMap } from '../commit';
import { animateVB } from '../moving/transitions';
import type { MapPoint } from '../types';
import { ctr, llXY, metres, xyLL } from '../units';
import { mk, vb } from '../view';

/** Places something on the map: it moves under a pin that stays in the middle, or is tapped. */

export type Place = [lat: number, lng: number];

interface PickStart {
  lat?: number | null;
  lng?: number | null;
  /** What is placed. */
  title?: string;
}

type Done = (place?: Place) => void;

/** Widths of the view in map units: at a pin that is there, at the person, and around the village. */
const [DOOR_W, PERSON_W, VILLAGE_W] = [1.6, 1.2, 8];
const VILLAGE: Place = [-2.2945, 40.9163];
/** From wider views than this nobody finds a house, m. */
const FAR = 2500;

let done: Done | undefined;
/** A tap on the map is the answer. */
let byTap = false;
/** Where the person was when a place was asked for. */
let from: TabId = 'ramani';

/** Asks for a place; `then` hears it once, or hears of none when the person thinks better of it. */
export function QZPICK({ lat, lng, title }: PickStart, then: Done): void {
  begin(
    then,
    html`Move the map so the pin sits on the building`,
    title ? html`Pinch to zoom in close · ${title}` : html`Pinch to zoom in close`,
  );
  insert($('mapwrap')!, 'append', PIN);
  if (lat != null && lng != null) fly([lat, lng], DOOR_W);
  else if (metres(vb[2]) > FAR) fly(VILLAGE, VILLAGE_W);
}

/** Asks for one tap on the map in the same way. */
export const plPick = (then: Done, message = html`👆 Tap the exact spot on the map`): void =>
  begin(then, message);

/** With a hint how to move the map there is a pin to set, else the map is tapped. */
function begin(then: Done, what: Html, hint?: Html): void {
  finish();
  around('mapTap', 'place pin', (next, tapped) => (done ? plPinAt(tapped.at) : next(tapped)));
  closeSheet('sheet2');
  closeSheet();
  from = S.tab;
  if (from !== 'ramani') asReturn(() => go('ramani'));
  done = then;
  byTap = !hint;
  insert($('frame')!, 'append', layer(what, hint));
  overlayCloser('qzpick', qzpickCancel);
  showOverlay('qzpick');
  $('mapwrap')!.focus({ preventScroll: true });
}

const fly = (place: Place, width: number): void => animateVB(mk(...(llXY(...place) as MapPoint), width), 600);

/** Its tip is the middle of the map. */
const PIN = html`<svg id="qzpickPin" viewBox="0 0 34 44" aria-hidden="true"><path d="M17 43C13 34 3 28 3 16.5a14 14 0 0 1 28 0C31 28 21 34 17 43z"/><circle cx="17" cy="16.5" r="5.5"/></svg>`;

const layer = (what: Html, hint?: Html): Html =>
  html`<div id="qzpick" role="group" aria-label="Choose a place on the map"><p class="pick-t"><b>${what}</b>${
    hint && html`<small>${hint}</small>`
  }</p><footer><button class="btn" ${tap('qzpickCancel')}>Cancel</button>${
    hint &&
    html`<button class="btn" ${tap('qzpickMe')}>📍 Me</button><button class="btn" ${tap('qzpickSet')}>Set here</button>`
  }</footer></div>`;

function set(at: Readonly<MapPoint>, digits: number): void {
  const [lat, lng] = xyLL(at).map(degrees => Number(degrees.toFixed(digits))) as Place;
  finish(Number.isFinite(lat + lng) ? [lat, lng] : undefined);
}

export const qzpickSet = (): void => set(ctr(vb), 6);

/** A tap on the map while a place is asked for: under the pin it opens nothing. */
export function plPinAt(at: Readonly<MapPoint>): true {
  if (byTap) set(at, 7);
  return true;
}

export const qzpickCancel = (): void => finish();

export function qzpickMe(): void {
  const lost = (): void => {
    if (done) toast(html`Could not find you — move the map by hand`);
  };
  if (!navigator.geolocation) return lost();
  navigator.geolocation.getCurrentPosition(
    ({ coords }) => done && fly([coords.latitude, coords.longitude], PERSON_W),
    lost,
    { enableHighAccuracy: true, maximumAge: 30_000, timeout: 12_000 },
  );
}

function finish(place?: Place): void {
  const tell = done;
  if (!tell) return;
  done = undefined;
  hideOverlay('qzpick');
  $('qzpick')?.remove();
  $('qzpickPin')?.remove();
  renderMap();
  if (from !== 'ramani' && S.tab === 'ramani') asReturn(() => go(from));
  tell(place);
}
