/*
 * Records lanes, both those the map draws and those it lacks. A tap or a GPS position is matched
 * to the nearest drawn lane, whose record then opens; where GPS finds none, drawing begins. While
 * a line is drawn, its corners gather in `SVY`, from taps or from a timer that follows the walk.
 * `v347LineDone` thins them and opens the form, and `v347LineOff` gives them up.
 */
import { renderMap } from '../../map/commit';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { redrawSurvey, svyBar } from './bar';
import { addCorner, drawnOff, holdStill, leastExact, once } from './capture';
import { svyForm } from './form';
import { v347LaneAt, v347M } from './geometry';
import { SVY, seven } from './state';
import type { LatLng, SurveyRecord } from './types';

/** Lanes: what the map has wrong about one, and those that it lacks. */

export const v347Street = (): void =>
  openSheet(
    html`${sheetHead(html`🛣 Street`, {
      sub: html`Record a lane: what the map has wrong, its real width, and a photo from each end and corner.`,
    })}<div class="x-card">${xRow(
      '👆',
      'Tap a lane on the map',
      [call('closeSheet'), call('v347LanePick')],
      'one that is drawn',
    )}${xRow(
      '📍',
      'I am standing in it',
      [call('closeSheet'), call('v347LaneHere')],
      'GPS finds the lane',
    )}${xRow(
      '✏️',
      'Draw a lane the map is missing',
      [call('closeSheet'), call('v347LineNew')],
      'tap along it, or record your walk',
    )}</div>`,
  );

/**
 * In metres. The message in `v347LaneHere` names the 15 itself, so the two change together.
 */
const AROUND = { tap: 8, gps: 15 };

export function v347LanePick(): void {
  toast(html`👆 Tap the lane`, 2500);
  once(place => {
    const lane = v347LaneAt(place, AROUND.tap);
    if (lane) v347Lane(lane.id, place);
    else toast(html`No lane is drawn there. Use Street → Draw a lane the map is missing.`, 4500);
  });
}

export async function v347LaneHere(): Promise<void> {
  const at = await holdStill(5);
  if (!at) return toast(html`No GPS fix yet. Tap the lane on the map instead.`, 4000);
  const place: LatLng = [at.lat, at.lng];
  const lane = v347LaneAt(place, AROUND.gps);
  if (lane)
    return v347Lane(lane.id, place, html`GPS puts you in lane ${lane.id} (±${Math.round(at.acc)} m).`);
  // Quiet, so that its own advice does not compete with the message that follows.
  v347LineNew(true);
  toast(html`The map has no lane within 15 m of you. Draw it.`, 4000);
}

/** The record of a drawn lane: the one that there is, else a new one. */
function v347Lane(id: string, [lat, lng]: LatLng, hint?: Html): void {
  SVY.sel = id;
  renderMap();
  const known = SVY.list.find(({ kind, ref }) => kind === 'street' && ref === id);
  // A numeric id marks a record that can be edited. One that has only a "local-" id so far is not
  // opened again; the lane gets a new form.
  if (typeof known?.id === 'number') svyForm({ ...known, hint });
  else svyForm({ kind: 'street', ref: id, lat: seven(lat), lng: seven(lng), hint });
}

// ---- drawing a line ----

export function v347LineNew(quiet = false, editing: SurveyRecord | null = null): void {
  Object.assign(SVY, { mode: 'line', corners: [], editing, rec: false });
  redrawSurvey();
  v347LineTap(quiet);
}

export function v347LineTap(quiet = false): void {
  if (!quiet) toast(html`👆 Tap along the lane, corner by corner. Zoom right in.`, 3500);
  SVY.tap = ([lat, lng]) => addCorner([lat, lng, null]);
}

/** Leaves the drawing; a record that was placed again is there as it was. */
export function v347LineOff(): void {
  // Read first, because `drawnOff` clears it.
  const { editing } = SVY;
  drawnOff();
  if (editing) svyForm(editing);
}

/** Positions older than this, in ms, or less exact, in metres, draw no lane; nor does who stands still. */
const RECENT = 4000;
const EXACT = 12;
const STEP = 3;

let recorder: ReturnType<typeof setInterval> | undefined;

export function v347Rec(): void {
  SVY.rec = !SVY.rec;
  // Stops the old timer in either case, so no two ever add points side by side.
  clearInterval(recorder);
  if (SVY.rec) {
    // Taps add no corners during the walk, and stopping does not bring them back: `v347LineTap`
    // has to be called again.
    SVY.tap = null;
    toast(html`● Walk the lane. A point is added every few metres while GPS is good.`, 4000);
    recorder = setInterval(recordStep, 1000);
  }
  svyBar();
}

function recordStep(): void {
  // `drawnOff` resets the flags but not the timer, which therefore ends itself here at its next
  // tick.
  if (!SVY.rec || SVY.mode !== 'line') return clearInterval(recorder);
  const { fix } = SVY;
  if (!fix || now() - fix.t > RECENT || fix.acc > EXACT) return;
  const last = SVY.corners.at(-1);
  if (last && v347M([last[0], last[1]], [fix.lat, fix.lng]) < STEP) return;
  addCorner([seven(fix.lat), seven(fix.lng), fix.acc]);
}

const SHORT = 60;
const MOST = 380;

/** A line with no more points than a record holds; its ends stay. */
export function thinned(line: readonly LatLng[], apart = 4): LatLng[] {
  // Each round starts again from the full line with a gap half as large again. For 1000 points in
  // a straight line, 5 m apart, a gap of 4 m keeps all, 6 and 9 m keep 501, and 13.5 m keeps 334,
  // which is within the limit.
  if (line.length <= SHORT) return [...line];
  const kept = [line[0]!];
  for (const point of line.slice(1, -1)) if (v347M(kept.at(-1)!, point) >= apart) kept.push(point);
  kept.push(line.at(-1)!);
  return kept.length > MOST ? thinned(line, apart * 1.5) : kept;
}

export function v347LineDone(): void {
  const { corners, editing } = SVY;
  if (corners.length < 2) return;
  const ring = thinned(corners.map(([lat, lng]): LatLng => [lat, lng]));
  const acc_m = leastExact(corners);
  drawnOff();
  if (!editing) return svyForm({ kind: 'street', ring, acc_m, props: { state: 'new' } });
  const { state = '' } = editing.props;
  // A newly drawn line contradicts "ok" and "wide", so those give way: to "moved" if the lane has
  // a map number, else to "new". A state such as "blocked" stays.
  const fits = state && state !== 'ok' && state !== 'wide';
  const props = { ...editing.props, state: fits ? state : editing.ref ? 'moved' : 'new' };
  svyForm({ ...editing, ring, acc_m, props, lat: null, lng: null });
}
