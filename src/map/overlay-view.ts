import { restSheet } from '../shell/explore-sheet';
import { $ } from '../shell/page';
import { keepLabels, putLabels } from './labels';
import { MC } from './mc';
import { placePicture } from './picture';
import type { MapPoint } from './types';
import { clamp, fmtVB } from './units';
import { cvb, pointAt, setBox, vb, vis } from './view';

/** While the view changes all of the map is moved and scaled as one picture; when it rests the markers are drawn exactly. */

/** Drawn afresh only when its picture would be magnified or shrunk by more than this. */
const MOST = 4;

/** Names found room for a view of this width; in one so much wider they would lie on each other. */
let restW = 0;
const CROWDED = 1.3;

/**
 * Markers may swell or shrink by this share while the map moves: each change has the browser lay them out. The faster
 * it zooms, the less anybody sees of that: so many times the change of one frame, up to a limit.
 */
const SWELL = { least: 0.12, most: 0.4, ofFrame: 9 };

/** Map units in one screen pixel, as the markers that can be seen were last told, and as the resting overlay has it. */
let [shownPx, restPx] = [0, 0];
/** The same in the frame before. */
let lastPx = 0;
/** The markers of a moving overlay and where they are, once they need care. */
let markers: { art: SVGElement; at: MapPoint }[] | undefined;

function findMarkers(): typeof markers {
  const frame = $('mapwrap')!.getBoundingClientRect();
  return [...$('mapsvg')!.getElementsByClassName('fx')].map(art => {
    const { left, top, width, height } = art.getBoundingClientRect();
    return {
      art: art as SVGElement,
      at: pointAt(left + width / 2 - frame.left, top + height / 2 - frame.top),
    };
  });
}

/**
 * Markers are drawn in screen pixels: tells them how much of the map one pixel is now. At rest a property of the
 * overlay says it; while the view moves those that can be seen are told, now and then.
 */
export function fxScale(): void {
  const px = 1 / vis(vb)[4];
  const frame = Math.abs(Math.log(px / lastPx));
  lastPx = px;
  const swell = clamp(SWELL.ofFrame * frame, SWELL.least, SWELL.most);
  if (MC.moving && Math.abs(Math.log(px / shownPx)) < swell) return;
  shownPx = px;
  if (!MC.moving) {
    for (const { art } of markers ?? []) art.style.transform = '';
    markers = undefined;
    if (px !== restPx) $('mapsvg')!.style.setProperty('--px', px.toPrecision(6));
    restPx = px;
    return;
  }
  markers ??= findMarkers();
  const [x, y, w, h] = vis(vb);
  for (const { art, at } of markers!)
    if (at[0] > x && at[0] < x + w && at[1] > y && at[1] < y + h)
      art.style.transform = `scale(${px.toPrecision(6)})`;
}

/** Draws the overlay for the current view. */
export function rebase(): void {
  setBox(cvb, vb);
  const overlay = $('mapsvg')!;
  overlay.setAttribute('viewBox', fmtVB(vb));
  $('mapmove')!.style.transform = '';
  placePicture();
  putLabels();
}

/** Moves it along with the view, until the movement is committed. */
export function moveOverlay(): void {
  const overlay = $('mapsvg') as unknown as SVGSVGElement;
  if (!MC.moving) {
    MC.moving = true;
    overlay.classList.add('moving');
    restSheet(true);
    keepLabels();
    overlay.pauseAnimations();
  }
  overlay.classList.toggle('crowded', vb[2] > CROWDED * restW);
  const now = vis(vb);
  const drawn = vis(cvb);
  const scale = now[4] / drawn[4];
  if (scale > MOST || scale < 1 / MOST) return rebase();
  const [x, y] = [(drawn[0] - now[0]) * now[4], (drawn[1] - now[1]) * now[4]];
  $('mapmove')!.style.transform =
    `translate3d(${x.toFixed(2)}px,${y.toFixed(2)}px,0) scale(${scale.toFixed(5)})`;
}

/** The movement has ended. */
export function restOverlay(): void {
  const moved = MC.moving;
  MC.moving = false;
  restW = vb[2];
  rebase();
  fxScale();
  if (!moved) return;
  const overlay = $('mapsvg') as unknown as SVGSVGElement;
  overlay.classList.remove('moving', 'crowded');
  restSheet(false);
  overlay.unpauseAnimations();
}
