import { html } from '../../shell/markup';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { rest } from '../commit';
import { mcMove } from '../engine';
import { MC } from '../mc';
import { fxScale, moveOverlay, stopOverlay } from '../pins/overlay-view';
import { mcAhead } from '../tiles/wants';
import type { MapPoint, ViewBox } from '../types';
import { clamp, ctr, LEVELS, type LevelKey, MAPC, ZMAX, ZMIN } from '../units';
import { mk, setBox, vb } from '../view';
import { fadeFromHere } from './fade';

/** How the view changes: frame by frame while something moves, then once for good (`rest`). */

/** Shows one frame of a movement. */
export function showVB(box: Readonly<ViewBox>): void {
  clearTimeout(settling);
  setBox(vb, box);
  moveOverlay();
  fxScale();
  mcMove();
}

/** The animation that moves the view now. */
let current = 0;

/** Stops whatever moves the view. */
export const stopAnim = (): number => ++current;

export const isRunning = (animation: number): boolean => animation === current;

/** Calls `frame` in every frame with the milliseconds since the last one, until it answers false or is stopped. */
export function animate(frame: (ms: number) => boolean): number {
  const animation = stopAnim();
  let last = performance.now();
  const next = (): void => {
    requestAnimationFrame(() => {
      if (!isRunning(animation)) return;
      const now = performance.now();
      const more = frame(now - last);
      last = now;
      if (more) next();
    });
  };
  next();
  return animation;
}

/** From this change of the width's logarithm on, a flight is one dive: its centre moves in step with the width. */
const DIVE = 0.25;

/** A way is too far to fly when one view is so many times as wide as the other, or so many views away. */
const FAR = { wider: 12, away: 8 };

/** The map is there at once, and the picture fades over to it. */
function jump(end: Readonly<ViewBox>): void {
  stopAnim();
  clearTimeout(settling);
  fadeFromHere();
  setBox(vb, end);
  rest();
}

/** Flies to the centre and width of a box and commits there. */
export function animateVB([x, y, w, h]: Readonly<ViewBox>, ms = 650): void {
  const duration = clamp(ms * 0.55, 260, 700);
  const width = clamp(w, ZMIN, ZMAX);
  const end = mk(x + w / 2, y + h / 2, width);
  const from = [...vb] as ViewBox;
  const [[cx, cy], [ex, ey], fromW] = [ctr(from), ctr(end), from[2]];
  const turn = Math.log(width / fromW);
  const away = Math.hypot(ex - cx, ey - cy) / Math.max(fromW, width);
  if (Math.abs(turn) > Math.log(FAR.wider) || away > FAR.away) return jump(end);
  const dive = Math.abs(turn) > DIVE;
  if (dive && turn > 0) {
    // The overlay of the wide view is there before the first frame.
    setBox(vb, end);
    rest();
    setBox(vb, from);
  }
  mcAhead(end);
  let spent = 0;
  animate(passed => {
    spent += passed;
    const share = Math.min(1, spent / duration);
    const eased = 1 - (1 - share) ** 3;
    const now = Math.exp(Math.log(fromW) + turn * eased);
    const left = dive ? (now - width) / (fromW - width) : 1 - eased;
    if (share < 1) showVB(mk(ex + (cx - ex) * left, ey + (cy - ey) * left, now));
    else commit(end);
    return share < 1;
  });
}

/** A map that has just stopped is often moved on at once: what stands on it is drawn exactly after so long, ms. */
const SETTLES = 90;
let settling = 0;

/** Ends a movement at a box. */
export function commit(box: Readonly<ViewBox> = vb): void {
  mcAhead();
  if (MC.moving) {
    showVB(box);
    stopOverlay();
    settling = window.setTimeout(rest, SETTLES);
  } else {
    setBox(vb, box);
    rest();
  }
}

const STREET_W = 18;
const WIDTHS = LEVELS.map(([, , width]) => width);

/** The width one step in or out. */
function nextWidth(w: number, inward: boolean): number {
  if (inward)
    return w > STREET_W * 1.05 ? (WIDTHS.find(width => width < 0.95 * w) ?? w) : Math.max(ZMIN, w / 3);
  return w < STREET_W * 0.95 ? Math.min(STREET_W, 3 * w) : (WIDTHS.findLast(width => width > 1.05 * w) ?? w);
}

/** Zooms one step; the anchor, if given, stays where it is on the screen. */
export function zoomStep(direction: number, anchor?: MapPoint): void {
  const w = vb[2];
  const width = nextWidth(w, direction > 0);
  if (Math.abs(width - w) < 1e-9)
    return toast(
      direction > 0
        ? html`Closest view — you can see faces now`
        : html`This is the whole Zandrel archipelago`,
    );
  const [cx, cy] = ctr(vb);
  const to = width / w;
  const [x, y] = anchor
    ? [anchor[0] + (cx - anchor[0]) * to, anchor[1] + (cy - anchor[1]) * to]
    : centreFor(width);
  animateVB(mk(x, y, width), 620);
}

/** Where a view of that width is centred: the whole map, or the last place that was looked at. */
function centreFor(width: number): Readonly<MapPoint> {
  if (width >= 2600) return MAPC;
  return vb[2] >= 1000 ? S.focus : ctr(vb);
}

/** Flies to one of the named widths. */
export function setLevel(level: LevelKey): void {
  const width = LEVELS.find(([key]) => key === level)![2];
  animateVB(mk(...(centreFor(width) as MapPoint), width), 650);
}
