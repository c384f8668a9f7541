import { hookPoint } from '../shell/hooks';
import { call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { S } from '../shell/state';
import { WALK } from '../town/walk-state';
import { type Smoothed, smooth } from './gps-filter';
import { M_PER_UNIT } from './units';
import { fx, vb, vis } from './view';

/** The blue dot that shows where the person is, and how sure that is. */

let known: Smoothed | null = null;
/** The dot as it is drawn: it glides to where the person is. */
let dot: { x: number; y: number; acc: number } | null = null;
let gliding = 0;

/** The dot as drawn: map units, and metres of doubt. */
export const v348Dot = (): typeof dot => dot;

const SVG = 'http://www.w3.org/2000/svg';
const WIDEST = 90;
/** A ring smaller than this, in metres or on the screen, says nothing. */
const CLEAR = 6;
const SEEN = 9;

function circle(layer: Element, id: string): SVGElement {
  const found = layer.querySelector<SVGElement>(`#${id}`);
  if (found) return found;
  const made = document.createElementNS(SVG, 'circle');
  made.id = id;
  layer.append(made);
  return made;
}

function place(el: Element, x: number, y: number, radius: number): void {
  el.setAttribute('cx', fx(x));
  el.setAttribute('cy', fx(y));
  el.setAttribute('r', fx(radius));
}

/** Draws the dot where it stands now. */
export const drawGps = hookPoint('drawGps', (): void => {
  const layer = $('gpsLayer');
  if (!layer) return;
  if (!dot) return layer.replaceChildren();
  const px = 1 / vis(vb)[4];
  const doubt = dot.acc / M_PER_UNIT;
  const ring = dot.acc > CLEAR && doubt > SEEN * px;
  place(circle(layer, 'k18ring'), dot.x, dot.y, ring ? Math.min(doubt, WIDEST / M_PER_UNIT) : 0);
  place(circle(layer, 'k18dot'), dot.x, dot.y, 7 * px);
}, ['survey']);

/** Brings the dot a little nearer to the person; true while it has some way to go. */
function glide(): boolean {
  if (!known || !dot) return false;
  dot.x += 0.22 * (known.sx - dot.x);
  dot.y += 0.22 * (known.sy - dot.y);
  dot.acc += 0.15 * (known.acc - dot.acc);
  const px = 1 / vis(vb)[4];
  const far = Math.max(Math.abs(known.sx - dot.x), Math.abs(known.sy - dot.y)) > 0.02 * px;
  return far || Math.abs(known.acc - dot.acc) > 0.3;
}

function frame(): void {
  gliding = glide() ? requestAnimationFrame(frame) : 0;
  drawGps();
}

/** A new position has come, or there is none any more. */
export function positionChanged(): void {
  if (WALK.on) run(call('walkOnGps'));
  known = S.gps && smooth(known, S.gps);
  if (!known) dot = null;
  else dot ??= { x: known.sx, y: known.sy, acc: known.acc };
  if (!gliding) frame();
}
