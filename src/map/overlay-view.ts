import { $ } from '../shell/page';
import { putLabels } from './labels';
import { MC } from './mc';
import { placePicture } from './picture';
import type { MapPoint } from './types';
import { fmtVB } from './units';
import { cvb, pointAt, setBox, vb, vis } from './view';

/** While the view changes all of the map is moved and scaled as one picture; when it rests the markers are drawn exactly. */

/** Drawn afresh only when its picture would be magnified or shrunk by more than this. */
const MOST = 4;

/** Names found room for a view of this width; in one so much wider they would lie on each other. */
let restW = 0;
const CROWDED = 1.3;

/** Markers may swell or shrink by this share while the map moves: each change has the browser lay them out. */
const SWELL = 0.12;
/** So many of them are set right in one frame. */
const AT_ONCE = 6;

interface Marker {
  art: SVGElement;
  at: MapPoint;
  /** How much of the map one pixel was when it was last drawn. */
  px: number;
}

/** Map units in one screen pixel, as the resting overlay has it. */
let restPx = 0;
/** The markers of a moving overlay, once they need care. */
let markers: Marker[] | undefined;

function findMarkers(): Marker[] {
  const frame = $('mapwrap')!.getBoundingClientRect();
  return [...$('mapsvg')!.getElementsByClassName('fx')].map(art => {
    const { left, top, width, height } = art.getBoundingClientRect();
    return {
      art: art as SVGElement,
      at: pointAt(left + width / 2 - frame.left, top + height / 2 - frame.top),
      px: restPx,
    };
  });
}

/**
 * Markers are drawn in screen pixels: tells them how much of the map one pixel is now. At rest a property of the
 * overlay says it; while the view moves those that can be seen are told one by one, the worst first.
 */
export function fxScale(): void {
  const px = 1 / vis(vb)[4];
  const off = (than: number): number => Math.abs(Math.log(px / than));
  if (!MC.moving) {
    for (const { art } of markers ?? []) art.style.transform = '';
    markers = undefined;
    if (off(restPx) > 1e-6) $('mapsvg')!.style.setProperty('--px', px.toPrecision(6));
    restPx = px;
    return;
  }
  if (!markers && off(restPx) < SWELL) return;
  markers ??= findMarkers();
  const [x, y, w, h] = vis(vb);
  const seen = ({ at }: Marker): boolean => at[0] > x && at[0] < x + w && at[1] > y && at[1] < y + h;
  const wrong = markers.filter(marker => off(marker.px) > SWELL && seen(marker));
  for (const marker of wrong.sort((a, b) => off(b.px) - off(a.px)).slice(0, AT_ONCE)) {
    marker.px = px;
    marker.art.style.transform = `scale(${px.toPrecision(6)})`;
  }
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
  overlay.unpauseAnimations();
}
