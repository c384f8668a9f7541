import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { WALK } from '../../town/walking/walk-state';
import { M_PER_UNIT } from '../units';
import { fx, vb, vis } from '../view';
import { type Smoothed, smooth } from './gps-filter';

/** The blue dot that shows where the person is, how sure that is, and which way they go. */

let known: Smoothed | null = null;
/** Degrees from north, while the person moves. */
let heading: number | null = null;
/** No position has come for a while: the dot says where the person was. */
let old = false;
let ageing: ReturnType<typeof setTimeout> | undefined;
const OLD = 20_000;

/** The dot as drawn: map units, and metres of doubt. */
export const v348Dot = (): { x: number; y: number; acc: number } | null =>
  known && { x: known.sx, y: known.sy, acc: known.acc };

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

const make = (tag: string): SVGElement => document.createElementNS(SVG, tag);

/** The dot on its layer. A new one is made where the person is: it does not glide there. */
function dotOn(layer: Element): SVGElement {
  const there = layer.querySelector<SVGElement>('.k18');
  if (there) return there;
  const dot = make('g');
  dot.classList.add('k18');
  for (const [id, tag] of Object.entries(PIECES)) dot.append(Object.assign(make(tag), { id }));
  layer.append(dot);
  return dot;
}

function set(dot: Element, piece: keyof typeof PIECES, look: Record<string, string>): void {
  const el = dot.querySelector(`#${piece}`)!;
  for (const [name, value] of Object.entries(look))
    if (el.getAttribute(name) !== value) el.setAttribute(name, value);
}

/** Draws the dot where the person is; the style has it glide there, which costs the page nothing. */
export const drawGps = hookPoint('drawGps', (): void => {
  const layer = $('gpsLayer');
  if (!layer) return;
  const at = v348Dot();
  if (!at) return layer.replaceChildren();
  const px = 1 / vis(vb)[4];
  const doubt = at.acc / M_PER_UNIT;
  const ring = at.acc > CLEAR && doubt > SEEN * px;
  const dot = dotOn(layer);
  dot.style.transform = `translate(${fx(at.x)}px,${fx(at.y)}px)`;
  set(dot, 'k18ring', { r: fx(ring ? Math.min(doubt, WIDEST / M_PER_UNIT) : 0) });
  set(dot, 'k18beam', {
    d: heading === null ? '' : BEAM,
    transform: `scale(${px}) rotate(${heading ?? 0})`,
  });
  set(dot, 'k18dot', { r: fx(7 * px), class: old ? 'old' : '' });
}, ['survey']);

/** A new position has come, or there is none any more. */
export const positionChanged = hookPoint(
  'positionChanged',
  (way: number | null = null): void => {
    heading = way;
    known = S.gps && smooth(known, S.gps);
    old = false;
    clearTimeout(ageing);
    ageing = setTimeout(() => {
      old = true;
      drawGps();
    }, OLD);
    if (WALK.on || WALK.picking || WALK.beyond) run(call('walkOnGps'));
    drawGps();
  },
  ['passport'],
);
