import { xIsWide } from '../motion';
import { $ } from '../page';
import { addPoint, type DragPath, dragPath, dragSpeed } from '../touch/drag';
import { takeTouch, touchTaken } from '../touch/touch';
import { placeSheet, xsPos, xsSnap } from './explore-sheet';
import { type SheetPosition, XS } from './explore-state';

/** Dragging the explore sheet between its positions. */

export const HANDLE = '.xs-grab, .xs-head, .v45-stick, .v39-tabs, .v39-chips';
const RESTS: SheetPosition[] = ['full', 'half', 'peek', 'low'];

interface Drag {
  x: number;
  y: number;
  from: number;
  low: number;
  onHandle: boolean;
  moving: boolean;
  path: DragPath;
}
let drag: Drag | null = null;

export function start(target: Element, x: number, y: number): void {
  const top = $('xs')!.getBoundingClientRect().top;
  drag = {
    x,
    y,
    from: XS.y,
    low: 0,
    onHandle: target.closest(HANDLE) !== null || y - top < 64,
    moving: false,
    path: dragPath(),
  };
}

/** A thumb that goes up sets out aslant: only so much more aside than along is a row's. */
const ASIDE = 1.4;

/** True when the move is the sheet's, false when it belongs to the content. */
export function move(x: number, y: number): boolean {
  if (!drag) return false;
  const dx = x - drag.x;
  const dy = y - drag.y;
  if (!drag.moving) {
    if (Math.max(Math.abs(dx), Math.abs(dy)) < 6) return false;
    const sideways = Math.abs(dx) > ASIDE * Math.abs(dy);
    const scrolls = XS.state === 'full' && ($('xsBody')!.scrollTop > 0 || dy < 0 || !drag.onHandle);
    if (sideways || scrolls || touchTaken('explore') || !takeTouch('explore')) {
      drag = null;
      return false;
    }
    drag.moving = XS.dragging = true;
    drag.low = xsPos('low');
    $('xs')!.classList.add('still');
    $('v-ramani')!.classList.remove('covered');
  }
  placeSheet(Math.min(drag.low + 30, Math.max(xsPos('full'), drag.from + dy)));
  addPoint(drag.path, y, 6);
  return true;
}

/**
 * The next position, up (-1) or down (1), from where the sheet was taken or is now. One that it has just passed is still
 * the next until the one after it is nearer.
 */
function nextRest(
  y: number,
  travel: number,
  rests: [SheetPosition, number][],
  way: -1 | 1,
): SheetPosition | undefined {
  const from = Math.min(way * y, way * (y - travel));
  const ahead = rests
    .map(([position, at]) => [position, way * at] as const)
    .filter(([, at]) => at > from + 1)
    .sort(([, a], [, b]) => a - b);
  const isNearer = ([, at]: (typeof ahead)[number], i: number): boolean =>
    way * y < (at + (ahead[i + 1]?.[1] ?? Number.POSITIVE_INFINITY)) / 2;
  return ahead.find(isNearer)?.[0];
}

/** Where a sheet let go at `y` comes to rest, by its speed (px per ms, down) and how far it was moved. */
export function restFor(
  y: number,
  speed: number,
  travel: number,
  rests: [SheetPosition, number][],
): SheetPosition {
  if (speed < -0.3 || (travel < -90 && speed <= 0.05)) return nextRest(y, travel, rests, -1) ?? 'full';
  if (speed > 0.3 || (travel > 90 && speed >= -0.05)) return nextRest(y, travel, rests, 1) ?? 'low';
  const nearest = Math.min(...rests.map(([, at]) => Math.abs(at - y)));
  return rests.find(([, at]) => Math.abs(at - y) === nearest)?.[0] ?? 'peek';
}

export function end(): void {
  const done = drag;
  drag = null;
  if (!done?.moving) return;
  XS.dragging = false;
  const rests = RESTS.map((position): [SheetPosition, number] => [position, xsPos(position)]);
  xsSnap(restFor(XS.y, dragSpeed(done.path, 16), XS.y - done.from, rests));
}

const NEXT: Record<SheetPosition, SheetPosition> = {
  low: 'peek',
  peek: 'half',
  half: 'full',
  full: 'peek',
  hide: 'peek',
};

/** A tap on the grab bar. */
export const xsStep = (): void => xsSnap(NEXT[XS.state]);

function touched(event: TouchEvent): void {
  const finger = event.touches[0];
  if (!finger) end();
  else if (move(finger.clientX, finger.clientY) && event.cancelable) event.preventDefault();
}

/** What was drawn anew under a finger still gets its touches, but hands them up to nobody. */
function touchedBefore(event: TouchEvent): void {
  if (!(event.target as Element).isConnected) touched(event);
}

const listen = (to: EventTarget, work: (event: TouchEvent) => void): void => {
  for (const type of ['touchmove', 'touchend', 'touchcancel'])
    to.addEventListener(type, work as EventListener);
};

export function xsDragInit(): void {
  const sheet = $('xs')!;
  sheet.addEventListener(
    'touchstart',
    event => {
      const finger = event.touches[0]!;
      if (event.touches.length > 1 || xIsWide()) return end();
      start(event.target as Element, finger.clientX, finger.clientY);
      listen(event.target!, touchedBefore);
    },
    { passive: true },
  );
  listen(sheet, touched);
}
