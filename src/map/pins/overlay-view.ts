import { $ } from '../../shell/page';
import { keepLabels, putLabels } from '../labels/labels';
import { MC } from '../mc';
import { holdFigures, putFigures } from '../moving/figures';
import { placePicture } from '../tiles/picture';
import type { MapPoint } from '../types';
import { fmtVB } from '../units';
import { cvb, setBox, vb, vis } from '../view';

/** While the view changes all of the map is moved and scaled as one picture; when it rests the markers are drawn exactly. */

/** Drawn afresh only when its picture would be magnified or shrunk by more than this. */
const MOST = 4;

/**
 * Names found room for a view of this width; in one so much wider they would lie on each other. From one that is
 * so much closer nearly all markers are far away.
 */
let restW = 0;
const CROWDED = 1.3;
const FAR_OFF = 1 / 16;

/** Map units in one screen pixel, as the overlay was told and as the markers that can be seen were. */
let [restPx, shownPx] = [0, 0];
/** Nobody sees it when they swell or shrink by this share of their size, or for so many milliseconds by a larger one. */
const UNSEEN = { share: 0.05, ms: 180, atOnce: 0.5 };
let shownAt = 0;
/** The markers of a moving overlay, once the map zooms; what sails about has no place of its own. */
let markers: { art: SVGElement; at?: MapPoint }[] | undefined;

function findMarkers(): typeof markers {
  return [...$('mapsvg')!.querySelectorAll<SVGGElement>('.fx')].map(art => {
    const place = art.closest<SVGGElement>('.pin')?.transform.baseVal[0]?.matrix;
    return { art, at: place && [place.e, place.f] };
  });
}

/** Markers are drawn in screen pixels: a property of the overlay tells them how much of the map one pixel is now. */
function tellAll(px: number): void {
  for (const { art } of markers ?? []) art.style.transform = '';
  markers = undefined;
  if (px !== restPx) $('mapsvg')!.style.setProperty('--px', px.toPrecision(6));
  restPx = shownPx = px;
}

/** The size of the markers follows the view: while the map zooms only those that can be seen are told. */
export function fxScale(): void {
  const [x, y, w, h, k] = vis(vb);
  const px = 1 / k;
  if (!MC.moving) return tellAll(px);
  const off = Math.abs(Math.log(px / shownPx));
  if (off > UNSEEN.atOnce || (off > UNSEEN.share && performance.now() - shownAt > UNSEEN.ms)) {
    [shownPx, shownAt] = [px, performance.now()];
    markers ??= findMarkers();
    for (const { art, at } of markers!)
      if (!at || (at[0] > x && at[0] < x + w && at[1] > y && at[1] < y + h))
        art.style.transform = `scale(${px.toPrecision(6)})`;
  }
}

/** Draws the overlay for the current view. Markers out of sight are told too: they would be as large as the town. */
function rebase(): void {
  setBox(cvb, vb);
  tellAll(1 / vis(vb)[4]);
  const overlay = $('mapsvg')!;
  overlay.setAttribute('viewBox', fmtVB(vb));
  $('mapmove')!.style.transform = '';
  placePicture();
  putFigures();
  putLabels();
}

/**
 * An animation that changes nothing: while an element has one, browsers move it without putting all layers of the page
 * together anew in each frame.
 */
let free: Animation | undefined;

function moveFreely(): void {
  free = $('mapmove')!.animate({ transform: ['none', 'none'] }, { duration: 1, composite: 'add' });
  free.pause();
}

/** Moves it along with the view, until the movement is committed. */
export function moveOverlay(): void {
  const overlay = $('mapsvg')!;
  if (!MC.moving) {
    MC.moving = true;
    moveFreely();
    keepLabels();
    // The first frame of a movement has enough to do.
    shownAt = performance.now();
  }
  $('mapmove')!.classList.add('moving');
  overlay.classList.toggle('crowded', vb[2] > CROWDED * restW);
  overlay.classList.toggle('far-off', vb[2] < FAR_OFF * restW);
  holdFigures();
  const now = vis(vb);
  const drawn = vis(cvb);
  const scale = now[4] / drawn[4];
  if (scale > MOST || scale < 1 / MOST) return rebase();
  const [x, y] = [(drawn[0] - now[0]) * now[4], (drawn[1] - now[1]) * now[4]];
  $('mapmove')!.style.transform =
    `translate3d(${x.toFixed(2)}px,${y.toFixed(2)}px,0) scale(${scale.toFixed(5)})`;
}

/** The movement has ended. */
export const stopOverlay = (): void => $('mapmove')!.classList.remove('moving');

/** The map has come to rest. */
export function restOverlay(): void {
  const moved = MC.moving;
  MC.moving = false;
  restW = vb[2];
  rebase();
  if (!moved) return;
  free?.cancel();
  const overlay = $('mapsvg')!;
  stopOverlay();
  overlay.classList.remove('crowded', 'far-off');
}
