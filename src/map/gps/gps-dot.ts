import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { WALK } from '../../town/walking/walk-state';
import { MC } from '../mc';
import { M_PER_UNIT } from '../units';
import { fx, vb, vis } from '../view';
import { type Smoothed, smooth } from './gps-filter';

/** The blue dot that shows where the person is, how sure that is, and which way they go. */

let known: Smoothed | null = null;
/** The dot as it is drawn: it glides to where the person is. */
let dot: { x: number; y: number; acc: number } | null = null;
/** Degrees from north, while the person moves. */
let heading: number | null = null;
let gliding = 0;
/** No position has come for a while: the dot says where the person was. */
let old = false;
let ageing: ReturnType<typeof setTimeout> | undefined;
const OLD = 20_000;

/** The dot as drawn: map units, and metres of doubt. */
export const v348Dot = (): typeof dot => dot;

/** Where the person most likely is, not yet pulled onto a lane, and since when that is known. */
export const whereNow = (): Readonly<Pick<Smoothed, 'x' | 'y' | 'acc' | 't'>> | null => known;

const SVG = 'http://www.w3.org/2000/svg';
const WIDEST = 90;
/** A ring smaller than this, in metres or on the screen, says nothing. */
const CLEAR = 6;
const SEEN = 9;
/** A beam of light that leaves the dot to the north, in screen pixels. */
const BEAM = 'M-6-6L-17-30A36 36 0 0 1 17-30L6-6Z';

/** The pieces of the dot, the lowest first. */
const PIECES = { k18ring: 'circle', k18beam: 'path', k18dot: 'circle' };

function piece(layer: Element, id: keyof typeof PIECES): SVGElement {
  if (!layer.childElementCount)
    for (const [name, tag] of Object.entries(PIECES)) {
      const made = document.createElementNS(SVG, tag);
      made.id = name;
      layer.append(made);
    }
  return layer.querySelector<SVGElement>(`#${id}`)!;
}

function set(el: SVGElement, look: Record<string, string>): void {
  for (const [name, value] of Object.entries(look)) el.setAttribute(name, value);
}

/** Draws the dot where it stands now. */
export const drawGps = hookPoint('drawGps', (): void => {
  const layer = $('gpsLayer');
  if (!layer) return;
  if (!dot) return layer.replaceChildren();
  const px = 1 / vis(vb)[4];
  const doubt = dot.acc / M_PER_UNIT;
  const ring = dot.acc > CLEAR && doubt > SEEN * px;
  const [cx, cy] = [fx(dot.x), fx(dot.y)];
  set(piece(layer, 'k18ring'), { cx, cy, r: fx(ring ? Math.min(doubt, WIDEST / M_PER_UNIT) : 0) });
  set(piece(layer, 'k18beam'), {
    d: heading === null ? '' : BEAM,
    transform: `translate(${cx} ${cy}) scale(${px}) rotate(${heading ?? 0})`,
  });
  set(piece(layer, 'k18dot'), { cx, cy, r: fx(7 * px), class: old ? 'old' : '' });
}, ['survey']);

/** Brings the dot a little nearer to the person, unseen at once; true while it has some way to go. */
function glide(): boolean {
  if (!known || !dot) return false;
  if (!MC.W) dot = { x: known.sx, y: known.sy, acc: known.acc };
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
export const positionChanged = hookPoint(
  'positionChanged',
  (way: number | null = null): void => {
    heading = way;
    known = S.gps && smooth(known, S.gps);
    if (!known) dot = null;
    else dot ??= { x: known.sx, y: known.sy, acc: known.acc };
    old = false;
    clearTimeout(ageing);
    ageing = setTimeout(() => {
      old = true;
      drawGps();
    }, OLD);
    if (WALK.on || WALK.picking || WALK.beyond) run(call('walkOnGps'));
    if (!gliding) frame();
  },
  ['passport'],
);
