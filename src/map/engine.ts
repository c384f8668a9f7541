import { wait } from '../shell/clock';
import { $ } from '../shell/page';
import { storedText } from '../shell/storage/stored';
import { afterFrame, eachFrame, mcPump } from './frames';
import { followLabels, labelFrame, labelsDue, labelsWaiting } from './labels/labels';
import { MC } from './mc';
import { fillGaps, gapsIn, picture } from './tiles/picture';
import { heldBy, inSight, outgrown, plan } from './tiles/plan';
import { mcInvalidate } from './tiles/tile-cache';
import { mcWork } from './tiles/tiles';
import { drawnAhead, LATER } from './tiles/wants';
import { vb, vis } from './view';

/** Keeps the map drawn: moves what is shown at once, and shares each frame's few milliseconds among the rest. */

const mode = storedText('qz-mapmode');

export function mcInit(): void {
  if (!$('mapwrap') || MC.on) return;
  MC.on = true;
  MC.comp = mode.get() !== 'frame';
  eachFrame(share);
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) mcDraw();
  });
  mcSize();
}

/** Reads the frame's size when it may have changed; false while the map is not shown. */
export function mcSize(changed = false): boolean {
  if (MC.sizeDirty || changed) {
    const frame = $('mapwrap')!;
    [MC.W, MC.H, MC.sizeDirty] = [frame.clientWidth, frame.clientHeight, false];
    const dpr = MC.comp ? 1 : Math.min(2, devicePixelRatio || 1);
    if (dpr !== MC.dpr) {
      MC.dpr = dpr;
      mcInvalidate();
    }
  }
  return MC.W > 0 && MC.H > 0;
}

/** A draw was asked for. */
let due = false;
/** The picture stays only until the tiles that take its place are made. */
let waiting = false;

/** Has the map drawn for the current view. What is shown moves along at once, the rest follows in the next frames. */
export function mcDraw(): void {
  if (!MC.on) return;
  due = true;
  followLabels();
  if (outgrown(vis(vb))) draw();
  mcPump();
}

const REDRAW_MS = 90;
/** Fingers that rest on the map for so long see it sharpen. */
const PAUSE_MS = 120;
let movedAt = 0;

/** Called in every frame of a gesture or flight: moves what is shown, and has it drawn anew when it no longer does. */
export function mcMove(): void {
  if (!MC.on) return;
  if (!MC.comp) return mcDraw();
  followLabels();
  movedAt = performance.now();
  const seen = vis(vb);
  if (outgrown(seen)) draw();
  if (due || movedAt - MC.drawnAt < REDRAW_MS || heldBy(seen)) return;
  due = true;
  mcPump();
}

/** Milliseconds for tiles in a frame of the resting map, and until it first is whole. */
const STILL_MS = 14;
const STARTING_MS = 60;
/** Whatever else a frame had to do, tiles get on a little. */
const LEAST_MS = 4;
/** While the map moves tiles are made when a frame has been shown, until so many milliseconds after it began. */
const MOVING_MS = 4;
/** New tiles come onto the picture together, so often. */
const FILL_MS = { moving: 300, still: 60 };

/**
 * A frame has one kind of work: a new picture, new names, or tiles. When nothing moves tiles come with the names, and
 * while the page starts the names come last: each surface that is painted costs a slow phone a frame.
 */
function share(at: number): void {
  const before = picture;
  if (due && rested(performance.now())) draw();
  if (picture !== before) {
    // It is shown at once.
  } else if (MC.moving) {
    if (!labelFrame() && !fill(FILL_MS.moving)) afterFrame(() => makeTiles(at + MOVING_MS, LATER));
  } else if (moments.length) {
    if (!fill(0)) makeTiles(performance.now() + STARTING_MS);
  } else {
    labelFrame();
    fill(FILL_MS.still);
    makeTiles(Math.max(at + STILL_MS, performance.now() + LEAST_MS));
  }
  tellMoments();
  // A map that isn't shown has no size, and nothing to draw.
  const more =
    due || waiting || fresh || labelsWaiting() || MC.want.some(({ pri }) => !MC.moving || pri < LATER);
  if (more && MC.W) mcPump();
}

function draw(): void {
  due = false;
  // Houses without their shore would stand in the sea.
  if (!mcSize() || !(MC.GEO || drawnAhead(vis(vb)))) return;
  waiting = plan();
  labelsDue();
}

/**
 * The first picture: when it comes as tiles drawn in advance, they are asked for at once, and nothing else of the map is
 * read until it stands, or for so long, ms.
 */
export async function beginAhead(): Promise<void> {
  if (!MC.on || MC.GEO || !drawnAhead(vis(vb))) return;
  draw();
  mcWork(performance.now());
  mcPump();
  await Promise.race([firstPicture, wait(AHEAD_MS)]);
}
const AHEAD_MS = 700;

/** While the page starts, draws of the same view keep a distance, ms. */
const GAPS = { loading: 700, young: 320, youngUntil: 9000 };

function rested(now: number): boolean {
  // Nothing is left to wait for.
  if (!picture || picture.blank || !MC.want.length) return true;
  const loading = document.readyState !== 'complete';
  const gap = loading ? GAPS.loading : now < GAPS.youngUntil && !MC.moving ? GAPS.young : 0;
  const [x, y, w] = vis(vb);
  const same = x === MC.Rd[0] && y === MC.Rd[1] && w === MC.Rd[2];
  return !same || now - MC.drawnAt >= gap;
}

/** There are tiles that the picture does not show yet. */
let fresh = false;
let filledAt = 0;

/** Puts new tiles on the picture; while it moves only when they can be seen. */
function fill(pause: number): boolean {
  const now = performance.now();
  if (!fresh || now - filledAt < pause) return false;
  fresh = false;
  // The first tile may be a coarse one that stands in for all others.
  if (picture?.blank !== false) due = true;
  if (!fillGaps(MC.moving ? vis(vb) : MC.R)) return false;
  filledAt = now;
  return true;
}

function makeTiles(until: number, below?: number): void {
  // What the next picture waits for comes first, and is shown before anything else is made.
  if (performance.now() < until && mcWork(until, waiting && !MC.moving ? 0 : below)) fresh = true;
  const paused = !MC.moving || performance.now() - movedAt > PAUSE_MS;
  if (waiting && paused && !MC.want.some(({ pri }) => pri < 0)) due = true;
}

/** When the first picture of the map stood, and when it was whole: `npm run bench` prints these moments. */
const moments: [name: string, come: () => boolean][] = [
  ['first picture of the map', () => picture?.blank === false],
  ['whole map', () => MC.ready && !due && !waiting && !gapsIn(inSight(vis(vb)))],
];

const tell: (() => void)[] = [];

/** Kept when these moments come: what can wait lets the map go first. */
export const [firstPicture, wholeMap] = moments.map(() => new Promise<void>(done => tell.push(done))) as [
  Promise<void>,
  Promise<void>,
];

/** What the first screen does not draw begins with this: the map goes first, unless a bad line keeps it waiting. */
export const mapStands: Promise<void> = Promise.race([wholeMap, wait(4000)]);

function tellMoments(): void {
  if (!moments[0]?.[1]()) return;
  performance.mark(moments.shift()![0]);
  tell.shift()!();
}
