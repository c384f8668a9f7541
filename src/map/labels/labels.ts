import { hookPoint, provider } from '../../shell/hooks';
import { $ } from '../../shell/page';
import { mcPump } from '../frames';
import { mcPal } from '../looks/looks';
import { MC } from '../mc';
import type { Box } from '../types';
import { metres } from '../units';
import { putSurface, vb, vis } from '../view';
import { houseNumbers, itemLabels, type Label, type LabelView, laneNames, placeLabels } from './label-kinds';
import { isFree, type Room } from './room';
import { mcBadge, mcText, sharpness } from './sprites';

/**
 * Names and badges on a surface of their own over the map. Which of them have room is decided when the view rests,
 * and now and then while it moves; in between they only follow the map, and keep their size while it zooms.
 */

/** The surface reaches beyond the frame by this share of its size. */
const MARGIN = 0.08;
/** Widest view with labels, in map units. */
const LABEL_W = 250;

let surface: CanvasRenderingContext2D | undefined;
/** The labels as they were last placed; those without room fade out. */
let labels: Label[] = [];
let placed = new Set<string>();
/** The view for which the surface was painted: its corner without the margin, and the margin in pixels. */
let painted = { x: 0, y: 0, k: 1, mx: 0, my: 0 };
/** New places are due; the surface is to be painted anew; labels are on their way in or out. */
let [due, stale, fading, paintedAt] = [false, false, false, 0];

/** Areas in screen pixels that names keep clear of. */
export const v348Keep = provider((): Box[] => []);
let keep: Box[] = [];

/** Lines over the town and under its names: what is marked, and the way that somebody walks. */
export const mcOver = hookPoint(
  'mcOver',
  (_g: CanvasRenderingContext2D, _x: number, _y: number, _k: number): void => {},
  ['selection', 'walk'],
);

/** Has the labels placed anew in the next frame. */
export function labelsDue(): void {
  due = true;
}

/** They are finding their places, or have found them and are to be painted. */
let finding: Generator | undefined;
let found = false;

export const labelsWaiting = (): boolean => due || stale || fading || found || !!finding;

/** While the view moves the surface is painted anew at most so often, ms, and when letters are off by this share. */
const PAINT_MS = 450;
const ZOOMED = 0.06;
/** The largest change of their size, as a logarithm, that names are shown with. */
const MOST = 0.4;
/** Names that may be new in one frame: the first drawing of a text takes the browser longest. */
const NEW = { moving: 3, still: 40 };

/** Puts the labels where they belong in the view last written. */
export function putLabels(): void {
  const { x, y, k, mx, my } = painted;
  if (surface) putSurface(surface.canvas, [x - mx / k, y - my / k], k);
}

/** A movement begins: for a while the labels do as they are. */
export function keepLabels(): void {
  paintedAt = performance.now();
}

/** The view has moved: looks whether the labels still do. */
export function followLabels(): void {
  if (!surface) return;
  const [x, y, , , k] = vis(vb);
  const scale = k / painted.k;
  const [dx, dy] = [(painted.x - x) * k, (painted.y - y) * k];
  const { mx, my } = painted;
  // In a dive they would soon be as large as houses: they come back when they have been painted anew.
  const visibility = Math.abs(Math.log(scale)) > MOST ? 'hidden' : '';
  if (surface.canvas.style.visibility !== visibility) surface.canvas.style.visibility = visibility;
  if (Math.abs(dx) < 2 * mx && Math.abs(dy) < 2 * my && Math.abs(scale - 1) < ZOOMED) return;
  stale = true;
  mcPump();
}

/** The labels' part of a frame; true when there was something to paint. */
export function labelFrame(): boolean {
  const now = performance.now();
  const begun = found || finding;
  if (!labelsWaiting() || (MC.moving && !begun && now - paintedAt < PAINT_MS)) return false;
  if (finding || (!found && (due || stale))) {
    if (!finding) due = stale = false;
    finding ??= mcLabels();
    do found = !!finding.next().done;
    while (!found && !MC.moving);
    if (found) finding = undefined;
    return true;
  }
  found = false;
  fading = fade();
  paint();
  paintedAt = now;
  return true;
}

const KINDS = [placeLabels, itemLabels, houseNumbers, laneNames];

/** Finds room for the labels of the view, kind by kind: on a moving map each kind has a frame of its own. */
function* mcLabels(): Generator {
  const [x, y, w, h, k] = vis(vb);
  const hits: typeof MC.hits = [];
  const now: Label[] = [];
  if (MC.ready && vb[2] <= LABEL_W) {
    const rect: Box = [x - w * MARGIN, y - h * MARGIN, x + w * (1 + MARGIN), y + h * (1 + MARGIN)];
    const view: LabelView = { rect, k, metres: metres(vb[2]), pal: mcPal() };
    // To measure what lies over the map would hold up a frame of a movement.
    if (!MC.moving) keep = v348Keep();
    const room: Room = [...keep];
    let left = MC.moving ? NEW.moving : NEW.still;
    for (const kind of KINDS) {
      for (const label of shownFirst(kind(view))) {
        const [px, py] = [(label.at[0] - x) * k, (label.at[1] - y) * k];
        const box: Box = [label.box[0] + px, label.box[1] + py, label.box[2] + px, label.box[3] + py];
        if (cutOff(box, w * k) || !isFree(room, box)) continue;
        if (!MC.fade.has(label.id) && left-- <= 0) {
          due = !MC.moving;
          break;
        }
        room.push(box);
        now.push(label);
        hits.push([box, label.hit]);
      }
      yield;
    }
  }
  placed = new Set(now.map(({ id }) => id));
  labels = [...labels.filter(({ id }) => MC.fade.has(id) && !placed.has(id)), ...now];
  MC.hits = hits;
}

/** What is marked has its place first; names on the screen keep theirs while others look for one. */
function shownFirst(candidates: Label[]): Label[] {
  const isShown = ({ id, badge }: Label): boolean => !!badge?.selected || (MC.fade.get(id) ?? 0) > 0.5;
  return [...candidates.filter(isShown), ...candidates.filter(label => !isShown(label))];
}

/** At rest no name is cut by the left or right edge of the screen. */
const cutOff = ([x0, , x1]: Box, width: number): boolean =>
  !MC.moving && ((x0 < 3 && x1 > 3) || (x0 < width - 3 && x1 > width - 3));

/** Brings every label a step nearer to being there or gone; true while any is on its way. */
function fade(): boolean {
  let more = false;
  for (const { id } of labels) {
    const to = placed.has(id) ? 1 : 0;
    const from = MC.fade.get(id) ?? (MC.moving ? to : 0);
    const next = from + (to - from) * 0.3;
    const there = Math.abs(to - next) < 0.02;
    if (there && !to) MC.fade.delete(id);
    else MC.fade.set(id, there ? to : next);
    more ||= !there;
  }
  return more;
}

function makeSurface(): CanvasRenderingContext2D {
  const cv = document.createElement('canvas');
  cv.className = 'maplabels';
  cv.setAttribute('aria-hidden', 'true');
  $('mapsvg')!.before(cv);
  return cv.getContext('2d')!;
}

function paint(): void {
  surface ??= makeSurface();
  const g = surface;
  const ratio = sharpness();
  const [x, y, w, h, k] = vis(vb);
  const [mx, my] = [Math.round(w * k * MARGIN), Math.round(h * k * MARGIN)];
  const [width, height] = [Math.round((w * k + 2 * mx) * ratio), Math.round((h * k + 2 * my) * ratio)];
  if (g.canvas.width !== width || g.canvas.height !== height) {
    Object.assign(g.canvas, { width, height });
    Object.assign(g.canvas.style, { width: `${width / ratio}px`, height: `${height / ratio}px` });
  }
  g.setTransform(1, 0, 0, 1, 0, 0);
  g.clearRect(0, 0, width, height);
  g.setTransform(ratio, 0, 0, ratio, 0, 0);
  const [x0, y0] = [x - mx / k, y - my / k];
  mcOver(g, x0, y0, k);
  Object.assign(g, { textAlign: 'center', textBaseline: 'middle', lineJoin: 'round' });
  for (const label of labels) draw(g, label, (label.at[0] - x0) * k, (label.at[1] - y0) * k, ratio);
  g.globalAlpha = 1;
  painted = { x, y, k, mx, my };
  putLabels();
  followLabels();
}

function draw(
  g: CanvasRenderingContext2D,
  { id, badge, words, alpha }: Label,
  x: number,
  y: number,
  ratio: number,
): void {
  const opacity = (MC.fade.get(id) ?? 0) * alpha;
  if (opacity <= 0.01) return;
  g.globalAlpha = opacity;
  if (badge) {
    const { cv, w, h } = mcBadge(badge.colour, badge.emoji, badge.size, badge.selected);
    g.drawImage(cv, x - w / 2, y + badge.dy - h / 2, w, h);
  }
  if (words?.turn) {
    g.setTransform(ratio, 0, 0, ratio, x * ratio, y * ratio);
    g.rotate(words.turn);
    mcText(g, words.text, words.look, 0, 0);
    g.setTransform(ratio, 0, 0, ratio, 0, 0);
  } else if (words) mcText(g, words.text, words.look, x, y + words.dy);
}
