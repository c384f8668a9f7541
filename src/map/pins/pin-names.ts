import './pins.css';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { $ } from '../../shell/page';
import { mcPump } from '../frames';
import { labelsDue, v348Keep } from '../labels/labels';
import { mcMeasure } from '../labels/measure';
import { isCut, type Room, SIDE, take } from '../labels/room';
import { MC } from '../mc';
import type { Box, MapPoint } from '../types';
import { clamp } from '../units';
import { vb, vis } from '../view';
import { type Drawing, drawn, type Pin } from './overlay';
import { placed, sized, standing } from './pin-room';

/** Names of pins show where the resting view has room for them: a name gives way, its pin stays. */

const FONT = '800 10px system-ui';

/** A name under a pin, its foot at `y`. */
export function nameUnder(name: string, look: string, y: number): Drawing {
  const half = mcMeasure(name, FONT) / 2 + 3;
  return {
    art: html`<text class="${look}" y="${y}">${name}</text>`,
    box: [-half, y - 9, half, y + 3],
  };
}

/** What lies over the map. The explore sheet hides whole names; those that it would cut keep clear of its edge. */
const CONTROLS = '#xSearch, #xChips > *, #k13lay > *, #k17mi, #svyBar, .xs-fabs button, .map-zoom';
const MEASURED_MS = 500;
const controls = { at: Number.NEGATIVE_INFINITY, boxes: [] as Box[] };

/** Measures what lies over the map, and places the names anew when that has changed. */
export function measureControls(): void {
  const map = $('mapwrap')!.getBoundingClientRect();
  const boxOf = (el: Element): Box => {
    const { left, top, right, bottom } = el.getBoundingClientRect();
    return [left - map.left - 4, top - map.top - 4, right - map.left + 4, bottom - map.top + 4];
  };
  const boxes = [...document.querySelectorAll(CONTROLS)].map(boxOf);
  const sheet = $('xs');
  if (sheet) {
    const [x0, y0, x1] = boxOf(sheet);
    boxes.push([x0, y0, x1, y0 + 8]);
  }
  controls.at = performance.now();
  if (boxes.join() === controls.boxes.join()) return;
  controls.boxes = boxes;
  showNames();
  labelsDue();
  mcPump();
}

/**
 * They are measured right after a frame, when the page has just been laid out, and not while the map moves under them.
 */
function controlBoxes(): Box[] {
  const known = MC.moving && controls.boxes.length > 0;
  if (!known && performance.now() - controls.at > MEASURED_MS) {
    controls.at = performance.now();
    requestAnimationFrame(() => setTimeout(measureControls));
  }
  return controls.boxes.filter(([x0, , x1]) => x1 - x0 > 12);
}

/** How far a name has to move to be on the screen whole. It stays with its place: both are there, or neither. */
function inwards([x0, , x1]: Box, { at }: Pin, x: number, k: number, width: number): number {
  const here = (at[0] - x) * k;
  return here > 0 && here < width ? clamp(0, SIDE - x0, width - SIDE - x1) : 0;
}

/** All that is taken on the screen, in pixels. */
let taken: Room = [];

/** Decides which names show in the view as it stands, and where. */
export function showNames(): void {
  const [x, y, w, , k] = vis(vb);
  taken = [...controlBoxes(), ...standing().map(piece => placed(piece, k, x, y))];
  // A town's second line goes with its name.
  const gone = new Set<string>();
  const named = [...drawn].filter(([{ name }]) => name);
  const opened = ([{ kind }]: (typeof named)[number]): number => Number(kind === 'open');
  for (const [pin, shape] of named.sort((a, b) => opened(b) - opened(a))) {
    const { box, slides, orAbove } = pin.name!;
    const { namedWith = `${pin.kind} ${pin.id}` } = pin;
    const there = placed([pin, sized(box, pin.size ?? 1)], k, x, y);
    const spots: MapPoint[] = [[slides ? inwards(there, pin, x, k, w * k) : 0, 0]];
    if (orAbove) spots.push([0, pin.box![1] - box[3]]);
    const spot = spots.find(([dx, dy]) => {
      if (gone.has(namedWith)) return false;
      const moved: Box = [there[0] + dx, there[1] + dy, there[2] + dx, there[3] + dy];
      return !isCut(moved, w * k) && take(taken, moved);
    });
    if (!spot) gone.add(namedWith);
    shape.classList.toggle('nameless', !spot);
    if (spot && (slides || orAbove))
      shape.querySelector<SVGElement>('.pin-name')!.style.translate = `${spot[0]}px ${spot[1]}px`;
  }
}

/** The sheet takes so long to come to rest, ms. */
const SHEET_MS = 400;

export function installPinNames(): void {
  v348Keep.give(() => taken);
  after('applyVB', 'names', showNames);
  after('xsSnap', 'names on the map', () => void setTimeout(measureControls, SHEET_MS));
}
