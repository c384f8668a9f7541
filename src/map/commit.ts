import { wait } from '../shell/clock';
import { hookPoint } from '../shell/hooks';
import { breath } from '../shell/slices';
import { S } from '../shell/state';
import { mcDraw, mcSize, wholeMap } from './engine';
import { drawOverlay } from './pins/overlay';
import { restOverlay } from './pins/overlay-view';
import { grown, holds, type Rect } from './rect';
import { ctr } from './units';
import { mk, setBox, vb, vis, zoomLevel } from './view';

/** Zoom level and width for which the overlay was built, and the part of the map that it has. */
const built: { level: number; width: number; area: Rect } = { level: 0, width: 0, area: [0, 0, 0, 0, 0] };

/** It reaches beyond the view by so many times its size. */
const AROUND = 1;
/** Built anew once less than this is left beside the view. */
const MARGIN = 0.4;

/** Close up the overlay changes with the width as well, from this change of its logarithm on. */
const CHANGE = 0.16;

function overlayFits(): boolean {
  if (zoomLevel() !== built.level || !holds(built.area, grown(vis(vb), MARGIN))) return false;
  return built.level < 4 || Math.abs(Math.log(vb[2] / built.width)) <= CHANGE;
}

/** Everything on the map is drawn exactly for the view as it stands. */
export const applyVB = hookPoint('applyVB', (): void => {
  restOverlay();
  mcDraw();
  if (vb[2] <= 1000) S.focus = ctr(vb);
}, ['position', 'living map', 'overview']);

/** The view has come to rest. An overlay that does not reach so far is built anew first: then all is drawn once. */
export const rest = (): void => (overlayFits() ? applyVB() : renderMap());

/** Something has come that is not on the overlay yet. */
let come = false;

/** Builds the overlay anew: what stands on it has changed, or the view is another. */
export const renderMap = hookPoint('renderMap', (): void => {
  come = false;
  Object.assign(built, { level: zoomLevel(), width: vb[2], area: grown(vis(vb), AROUND) });
  drawOverlay(built.area);
  applyVB();
}, ['position']);

/** So long what comes waits for the first whole map, ms. */
const PATIENCE = 1500;

/** The same for what comes from the server: once for all that comes together, and while the page starts with the town. */
export async function renderArrivals(): Promise<void> {
  if (come) return;
  come = true;
  await Promise.race([wholeMap, wait(PATIENCE)]);
  await breath();
  if (come) renderMap();
}

/** Another size of the map's frame keeps the centre and the width of the view. */
export function followSize(frame: HTMLElement): void {
  new ResizeObserver(() => {
    if (!mcSize(true)) return;
    setBox(vb, mk(...ctr(vb), vb[2]));
    rest();
  }).observe(frame);
}
