/*
 * Moves a sheet's panel with the finger or the mouse and dims its backdrop to match, then slides
 * it out or back. `start` decides whether a press may become a drag, `move` settles that within
 * the first few pixels, and `end` judges distance and speed. Both layers share the one `drag`,
 * while the timers in `ends` are held per layer, so a new slide or an opening sheet cancels the
 * one still pending there.
 */
import { before } from '../hooks';
import { k22Calm, k22Tick } from '../motion';
import { $ } from '../page';
import { addPoint, type DragPath, dragPath, dragSpeed } from '../touch/drag';
import { takeTouch, touchTaken } from '../touch/touch';
import { closeSheet, type Layer, panelOf } from './sheets';
import { mayLeave } from './unsent';

/** Closing a bottom sheet by dragging it down or tapping beside it. */

const BAND = 44;
/**
 * Outside the top band, a touch that begins in one of these is left to them; within the band the
 * sheet takes it.
 */
const OWN_GESTURES = 'input, textarea, select, [contenteditable], .chips, .hscroll, .seg, .whole-page';

interface Drag {
  layer: Layer;
  panel: HTMLElement;
  x: number;
  y: number;
  inBand: boolean;
  atTop: boolean;
  dragging: boolean;
  offset: number;
  path: DragPath;
}
let drag: Drag | null = null;

/** Whether anything under the finger has been scrolled: then it scrolls back first. */
function scrolled(from: Element, panel: Element): boolean {
  for (let el = from; panel.contains(el); el = el.parentElement!) if (el.scrollTop > 0) return true;
  return false;
}

const heightOf = (panel: HTMLElement, unknown: number): number => panel.offsetHeight || unknown;

/**
 * A `share` of 1 is the full shade and 0 is none: a 400 px panel pulled down 100 px gives 0.75, so
 * an opacity of 0.375.
 */
function dim(layer: Layer, share: number, ms = 0): void {
  const backdrop = $(layer)!;
  backdrop.style.transition = ms ? `background-color ${ms}ms` : 'none';
  backdrop.style.backgroundColor = `rgba(14, 23, 38, ${Math.max(0, 0.5 * share).toFixed(3)})`;
}

function reset(layer: Layer): void {
  for (const el of [$(layer), panelOf(layer)]) el?.removeAttribute('style');
}

/** What happens to a sheet once it has slid to its end. */
const ends: Partial<Record<Layer, ReturnType<typeof setTimeout>>> = {};

function afterSlide(layer: Layer, ms: number, work: () => void): void {
  clearTimeout(ends[layer]);
  ends[layer] = setTimeout(work, ms);
}

/** A sheet that opens while the one before it slides out takes its place and stays. */
function stay(layer: Layer): void {
  // Without this the old timer would close the sheet that has just opened.
  clearTimeout(ends[layer]);
  reset(layer);
}

/** Slides the sheet out at the speed of the finger, then closes it. */
export function slideCloseSheet(layer: Layer = 'sheet', speed = 0, offset = 0): void {
  const panel = panelOf(layer);
  if (!panel) return;
  const left = Math.max(40, heightOf(panel, 500) - offset);
  // Speed counts as px per ms: 300 px left at 2 px per ms gives 150 × 1.6 = 240 ms. A finger
  // almost at rest gives 260.
  const ms = k22Calm()
    ? 0
    : Math.round(Math.min(320, Math.max(140, speed > 0.05 ? (left / speed) * 1.6 : 260)));
  panel.style.transition = `transform ${ms}ms cubic-bezier(.2, .7, .4, 1)`;
  panel.style.transform = 'translateY(105%)';
  dim(layer, 0, ms);
  afterSlide(layer, ms + 10, () => {
    closeSheet(layer);
    reset(layer);
  });
}

function start(layer: Layer, target: Element, x: number, y: number, mouse: boolean): void {
  drag = null;
  const panel = panelOf(layer)!;
  if (!panel.contains(target)) return;
  const inBand = target.closest('.grab') !== null || y - panel.getBoundingClientRect().top < BAND;
  const atTop = !scrolled(target, panel);
  // The band takes a finger or a mouse; below it only a finger may drag, and nothing under it may
  // be scrolled.
  if (!inBand && (mouse || !atTop || target.closest(OWN_GESTURES))) return;
  drag = { layer, panel, x, y, inBand, atTop, dragging: false, offset: 0, path: dragPath() };
}

/** Follows the finger; true when the move is the sheet's. */
function move(x: number, y: number): boolean {
  if (!drag) return false;
  const dx = x - drag.x;
  const dy = y - drag.y;
  if (!drag.dragging) {
    const sideways = Math.abs(dx) > Math.abs(dy) && Math.abs(dx) > 10;
    if (sideways || dy < -4 || drag.panel.scrollTop > 0 || touchTaken('sheet')) drag = null;
    // Until 3 px down the drag stays undecided, yet a downward move already gives true, so that
    // the browser is kept from starting a scroll of its own.
    if (!drag || dy < 3 || !takeTouch('sheet')) return dy > 0 && drag !== null;
    drag.dragging = true;
  }
  drag.offset = Math.max(0, dy);
  drag.panel.style.transition = 'none';
  drag.panel.style.transform = `translateY(${drag.offset}px)`;
  dim(drag.layer, 1 - drag.offset / heightOf(drag.panel, 400));
  addPoint(drag.path, y, 8);
  return true;
}

function end(): void {
  const done = drag;
  drag = null;
  if (!done?.dragging) return;
  const { layer, panel, offset } = done;
  const speed = dragSpeed(done.path, 1, 100);
  // For a 600 px panel that means more than 132 px, or more than 12 px when fast.
  const pulledFar = offset > 0.22 * heightOf(panel, 400) || (speed > 0.35 && offset > 12);
  const pulledByHandle = layer === 'sheet' && done.inBand && done.atTop && offset > 110;
  // `mayLeave` comes last, so it is asked only about a pull that would close the sheet; a refusal
  // glides the panel back.
  if ((pulledFar || pulledByHandle) && mayLeave(panel)) {
    if (!pulledFar) k22Tick();
    return slideCloseSheet(layer, speed, offset);
  }
  panel.style.transition = 'transform .2s ease-out';
  panel.style.transform = '';
  dim(layer, 1, 200);
  afterSlide(layer, 210, () => {
    // A new drag may have begun during the glide, and its inline position must stay.
    if (!drag) reset(layer);
  });
}

function bind(layer: Layer): void {
  const sheet = $(layer)!;
  sheet.addEventListener(
    'touchstart',
    event => {
      const finger = event.touches[0]!;
      if (event.touches.length === 1)
        start(layer, event.target as Element, finger.clientX, finger.clientY, false);
      else drag = null;
    },
    { passive: true },
  );
  // Not passive, unlike touchstart, since it must be able to cancel the browser's scroll.
  sheet.addEventListener('touchmove', event => {
    const finger = event.touches[0]!;
    if (move(finger.clientX, finger.clientY) && event.cancelable) event.preventDefault();
  });
  sheet.addEventListener('touchend', end);
  sheet.addEventListener('touchcancel', end);
  sheet.addEventListener('mousedown', event => {
    if (event.button === 0) start(layer, event.target as Element, event.clientX, event.clientY, true);
  });
  sheet.addEventListener('click', event => {
    if (event.target === sheet && mayLeave(panelOf(layer))) slideCloseSheet(layer);
  });
}

export function installSheetDrag(): void {
  bind('sheet');
  bind('sheet2');
  before('openSheet', 'slide out', (_, layer = 'sheet') => stay(layer));
  addEventListener('mousemove', event => {
    if (drag && event.buttons === 1) move(event.clientX, event.clientY);
  });
  addEventListener('mouseup', end);
}
