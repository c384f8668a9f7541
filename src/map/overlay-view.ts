import { $ } from '../shell/page';
import { MC } from './mc';
import { fmtVB } from './units';
import { cvb, setBox, vb, vis } from './view';

/** The vector overlay as a picture that is moved and scaled while the view changes, and drawn exactly when it rests. */

/** Drawn afresh only when its picture would be magnified or shrunk by more than this. */
const MOST = 4;

/** Names found room for a view of this width; in one so much wider they would lie on each other. */
let restW = 0;
const CROWDED = 1.3;

/** Markers may swell or shrink by this share while the map moves: each change has the browser lay them out. */
const SWELL = 0.07;

let shownPx = 0;
let perMarker = false;

/**
 * Markers are drawn in screen pixels: tells them how much of the map one pixel is now. At rest a property of the
 * overlay says it; while the view moves each marker is told, which spares the browser all that is inside them.
 */
export function fxScale(): void {
  const px = 1 / vis(vb)[4];
  const overlay = $('mapsvg')!;
  if (Math.abs(px / shownPx - 1) < (MC.moving ? SWELL : 1e-6) && MC.moving === perMarker) return;
  shownPx = px;
  const text = px.toPrecision(6);
  if (MC.moving || perMarker)
    for (const marker of overlay.getElementsByClassName('fx') as HTMLCollectionOf<SVGElement>)
      marker.style.transform = MC.moving ? `scale(${text})` : '';
  if (!MC.moving) overlay.style.setProperty('--px', text);
  perMarker = MC.moving;
}

/** Draws the overlay for the current view. */
export function rebase(): void {
  setBox(cvb, vb);
  const overlay = $('mapsvg')!;
  overlay.setAttribute('viewBox', fmtVB(vb));
  overlay.style.transform = '';
}

/** Moves it along with the view, until the movement is committed. */
export function moveOverlay(): void {
  const overlay = $('mapsvg') as unknown as SVGSVGElement;
  if (!MC.moving) {
    MC.moving = true;
    overlay.classList.add('moving');
    overlay.pauseAnimations();
  }
  overlay.classList.toggle('crowded', vb[2] > CROWDED * restW);
  const now = vis(vb);
  const drawn = vis(cvb);
  const scale = now[4] / drawn[4];
  if (scale > MOST || scale < 1 / MOST) return rebase();
  const [x, y] = [(drawn[0] - now[0]) * now[4], (drawn[1] - now[1]) * now[4]];
  overlay.style.transform = `translate3d(${x.toFixed(2)}px,${y.toFixed(2)}px,0) scale(${scale.toFixed(5)})`;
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
  overlay.unpauseAnimations();
}
