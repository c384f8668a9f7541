import { renderMap } from '../../map/commit';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { redrawSurvey, say, svyBar } from './bar';
import { svyForm } from './form';
import { svyBuildingAt } from './geometry';
import { type Average, svyAverage } from './gps';
import { type Corner, SVY } from './state';
import type { LatLng } from './types';

/** Points, corners and outlines: where the surveyor stands, or what they tap on the map. */

const HOLD = { point: 8, corner: 6 };

/** Stands still for a while; null when no position comes. */
export async function holdStill(seconds: number): Promise<Average | null> {
  say(html`Hold still…`);
  const found = await svyAverage(seconds, (left, fixes) => say(html`Hold still… ${left} s · ${fixes} fixes`));
  say();
  return found;
}

export async function svyPoint(): Promise<void> {
  const at = await holdStill(HOLD.point);
  if (!at) return toast(html`No GPS fix yet — step into the open, or tap the spot on the map`, 4000);
  const { lat, lng, acc } = at;
  svyForm({ kind: 'business', lat, lng, acc_m: acc, ref: svyBuildingAt([lat, lng]) ?? '' });
}

/** Waits for one tap. */
export function once(then: (place: LatLng) => void): void {
  SVY.tap = place => {
    SVY.tap = null;
    then(place);
  };
}

export function svyPointTap(): void {
  toast(html`👆 Tap the exact spot`, 3000);
  once(place => svyForm({ kind: 'tree', lat: place[0], lng: place[1], ref: svyBuildingAt(place) ?? '' }));
}

export function v347Note(): void {
  toast(html`👆 Tap the spot the note is about`, 3000);
  once(([lat, lng]) => svyForm({ kind: 'note', lat, lng }));
}

export function addCorner(corner: Corner): void {
  SVY.corners.push(corner);
  redrawSurvey();
}

export async function svyCorner(): Promise<void> {
  const { mode } = SVY;
  const at = await holdStill(HOLD.corner);
  // Whoever has cancelled meanwhile draws something else by now.
  if (SVY.mode !== mode || !mode) return;
  if (!at) return toast(html`No GPS fix — tap the corner on the map instead`, 3500);
  addCorner([at.lat, at.lng, at.acc]);
}

export function svyCornerTap(): void {
  toast(html`👆 Tap the corner on the map (zoom right in)`, 3000);
  SVY.tap = ([lat, lng]) => addCorner([lat, lng, null]);
}

export function svyUndo(): void {
  SVY.corners.pop();
  redrawSurvey();
}

/** Begins an outline; one that is drawn again brings its corners. */
export function svyOutline(corners: Corner[] = []): void {
  Object.assign(SVY, { mode: 'outline', corners, tap: null });
  redrawSurvey();
}

/** Leaves what is being drawn. */
export function drawnOff(): void {
  Object.assign(SVY, { mode: null, corners: [], tap: null, editing: null, rec: false });
  svyBar();
  renderMap();
}

export const leastExact = (corners: readonly Corner[]): number | null => {
  const known = corners.flatMap(([, , acc]) => acc ?? []);
  return known.length ? Math.max(...known) : null;
};
