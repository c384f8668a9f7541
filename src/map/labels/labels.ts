import { hookPoint, provider } from '../../shell/hooks';
import { $ } from '../../shell/page';
import { mcPump } from '../frames';
import { MC } from '../mc';
import type { Rect } from '../rect';
import type { Box } from '../types';
import { putSurface, vb, vis } from '../view';
import {
  badgeBox,
  houseNumbers,
  itemLabels,
  type Label,
  labelView,
  laneNames,
  placeLabels,
  wordsBox,
} from './label-kinds';
import { isCut, isFree, type Room } from './room';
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
/** The same for the names of people who are there themselves. */
export const namesOfPeople = provider((): Box[] => []);
let keep: Box[] = [];

/** Whether the markers have left a badge its place. */
export const badgeKept = provider((_id: string): boolean => false);

/** Lines over the town and under its names: what is marked, and the way that somebody walks. */
export const mcOver = hookPoint(
  'mcOver',
  (_g: CanvasRenderingContext2D, _x: number, _y: number, _k: number): void => {},
  ['selection', 'walk'],
);

/** Has the labels placed anew in the next frame. There are none before the town has come. */
export function labelsDue(): void {
  due ||= MC.ready;
}

/** The lines under the names have changed, and are painted anew; the names stay where they are. */
export function linesChanged(): void {
  found ||= MC.ready;
  mcPump();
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
  const hits: typeof MC.hits = [];
  const now: Label[] = [];
  if (MC.ready && vb[2] <= LABEL_W) {
    const view = labelView(MARGIN);
    const seen = vis(vb);
    // To measure what lies over the map would hold up a frame of a movement.
    if (!MC.moving) keep = [...v348Keep(), ...namesOfPeople()];
    const room: Room = [...keep];
    let left = MC.moving ? NEW.moving : NEW.still;
    for (const kind of KINDS) {
      for (const label of shownFirst(kind(view))) {
        const pieces = withRoom(label, room, seen);
        if (pieces.some(([{ id, words }]) => words && !MC.fade.has(id)) && left-- <= 0) {
          due = !MC.moving;
          break;
        }
        for (const [piece, box] of pieces) {
          room.push(box);
          now.push(piece);
          hits.push([box, piece.hit, piece.at]);
        }
      }
      yield;
    }
  }
  placed = new Set(now.map(({ id }) => id));
  labels = [...labels.filter(({ id }) => MC.fade.has(id) && !placed.has(id)), ...now];
  MC.hits = hits;
}

/**
 * The pieces of a label that have room, and where on the screen. A badge without its name would say little: only where
 * the edge cuts the name it stands alone, or where the markers have left it its place.
 */
function withRoom(label: Label, room: Room, [x, y, w, , k]: Rect): [piece: Label, box: Box][] {
  const { id, at, badge, words } = label;
  const [px, py] = [(at[0] - x) * k, (at[1] - y) * k];
  const there = ([x0, y0, x1, y1]: Box): Box => [x0 + px, y0 + py, x1 + px, y1 + py];
  const name = words && there(wordsBox(words));
  const cut = name && !MC.moving && isCut(name, w * k);
  const named: [Label, Box][] =
    name && !cut && isFree(room, name)
      ? [[{ ...label, id: badge ? `${id} name` : id, badge: undefined }, name]]
      : [];
  if (!badge) return named;
  const box = there(badgeBox(badge));
  const stands = badgeKept(id) || ((!name || cut || named.length > 0) && isFree(room, box));
  return stands ? [[{ ...label, words: undefined }, box], ...named] : [];
}

/** What is marked has its place first; names on the screen keep theirs while others look for one. */
function shownFirst(candidates: Label[]): Label[] {
  const isShown = ({ id, badge }: Label): boolean => !!badge?.selected || (MC.fade.get(id) ?? 0) > 0.5;
  return [...candidates.filter(isShown), ...candidates.filter(label => !isShown(label))];
}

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
