import { hookPoint } from '../../shell/hooks';
import { $ } from '../../shell/page';
import { takeTouch } from '../../shell/touch/touch';
import { MC } from '../mc';
import { movePin, pickPin, putPin } from '../pins/pin-edit';
import type { MapPoint } from '../types';
import { clamp, ZMAX, ZMIN } from '../units';
import { mk, pointAt, vb } from '../view';
import { centreFor, fling, flingSpeed, type PanSample, pinchGlide, type WidthSample } from './glide';
import { labelAt } from './hit-test';
import { byKey } from './keys';
import { mapTap, markOf } from './map-taps';
import { commit, showVB, stopAnim, zoomStep } from './transitions';
import { wheelZoom } from './wheel';

/** One finger or the mouse pans, two fingers pinch, the wheel zooms, two quick taps zoom a step. */

/** Travel in pixels that makes a touch a move, and that keeps a click from counting as a tap. */
const MOVES = 4;
const NO_TAP = 6;
/** A touch from the edge of the screen may be a swipe back: the map only takes what that has left over. */
const EDGE = 18;
const FROM_EDGE = 16;
const FLINGS = 10;

interface Hold {
  /** The middle of the fingers, from the map's corner, and the map point under it. */
  middle: MapPoint;
  point: MapPoint;
  /** Distance of the first two fingers; 0 for one. */
  apart: number;
  width: number;
  count: number;
}

const gesture = {
  fingers: new Map<number, MapPoint>(),
  hold: undefined as Hold | undefined,
  corner: [0, 0] as MapPoint,
  travel: 0,
  fromEdge: false,
  moved: false,
  /** The finger has stopped a map that was gliding: that is no tap on what lies there. */
  caught: false,
  pinched: false,
  pans: [] as PanSample[],
  widths: [] as WidthSample[],
  pinchAt: undefined as MapPoint | undefined,
  next: undefined as { centre: MapPoint; w: number } | undefined,
  frame: 0,
  tap: undefined as { at: number; x: number; y: number } | undefined,
};

/** A finger has come down on the map: whatever moved it by itself stops. */
export const mapPressed = hookPoint('mapPressed', (): void => void stopAnim(), [
  'following',
  'living things',
]);

const spot = (event: MouseEvent): MapPoint => [
  event.clientX - gesture.corner[0],
  event.clientY - gesture.corner[1],
];

function readCorner(): void {
  const { left, top } = $('mapwrap')!.getBoundingClientRect();
  gesture.corner = [left, top];
}

/** Remembers how the fingers hold the map, whenever one comes or goes: so it never jumps. */
function takeHold(): void {
  const fingers = [...gesture.fingers.values()];
  const [a, b] = fingers;
  if (!a) {
    gesture.hold = undefined;
    return;
  }
  const middle = middleOf(fingers);
  const apart = b ? Math.hypot(a[0] - b[0], a[1] - b[1]) : 0;
  gesture.hold = { middle, point: pointAt(...middle), apart, width: vb[2], count: fingers.length };
}

const middleOf = (fingers: MapPoint[]): MapPoint => [
  fingers.reduce((sum, [x]) => sum + x, 0) / fingers.length,
  fingers.reduce((sum, [, y]) => sum + y, 0) / fingers.length,
];

function down(event: PointerEvent): void {
  if (event.button > 0 || isControl(event)) return;
  readCorner();
  if (event.isPrimary && pickPin(event)) return;
  if (event.isPrimary) gesture.caught = MC.moving;
  mapPressed();
  showNext();
  if (event.isPrimary) gesture.fingers.clear();
  gesture.fingers.set(event.pointerId, spot(event));
  if (gesture.fingers.size === 1) {
    const fromEdge = event.pointerType === 'touch' && event.clientX < EDGE;
    Object.assign(gesture, { fromEdge, travel: 0, moved: false, pinched: false, pans: [], widths: [] });
  } else gesture.pinched = true;
  takeHold();
}

/** The search bar and buttons lie on the map but are not of it. */
const isControl = ({ target }: Event): boolean => (target as Element).closest('#xTop, button, a') !== null;

function move(event: PointerEvent): void {
  if (movePin(event)) return;
  const { fingers, hold } = gesture;
  const before = fingers.get(event.pointerId);
  if (!before || !hold) return;
  const now = spot(event);
  const travelled = gesture.travel;
  gesture.travel += Math.abs(now[0] - before[0]) + Math.abs(now[1] - before[1]);
  fingers.set(event.pointerId, now);
  if (gesture.fromEdge ? travelled < FROM_EDGE : gesture.travel < MOVES) return;
  if (!gesture.moved && event.pointerType === 'touch' && !takeTouch('map')) {
    fingers.clear();
    if (MC.moving) commit();
    return takeHold();
  }
  gesture.moved = true;
  follow(hold, event.timeStamp);
}

/** Keeps the map point that the fingers took hold of between them. */
function follow({ point, apart, width, count }: Hold, at: number): void {
  const fingers = [...gesture.fingers.values()];
  const [a, b] = fingers;
  const middle = middleOf(fingers);
  if (count === 1) {
    gesture.pans.push({ at, x: middle[0], y: middle[1] });
    if (gesture.pans.length > 12) gesture.pans.shift();
  } else {
    gesture.pans = [];
    gesture.pinchAt = middle;
  }
  const spread = b && apart ? Math.hypot(a![0] - b[0], a![1] - b[1]) / apart : 1;
  const w = clamp(width / Math.max(spread, 1e-3), ZMIN, ZMAX);
  gesture.next = { centre: centreFor(point, middle, w), w };
  gesture.frame ||= requestAnimationFrame(showNext);
}

/** Shows where the fingers have brought the map: once in a frame, however often they moved. */
function showNext(): void {
  cancelAnimationFrame(gesture.frame);
  gesture.frame = 0;
  const { next, widths } = gesture;
  if (!next) return;
  gesture.next = undefined;
  showVB(mk(...next.centre, next.w));
  widths.push({ at: performance.now(), w: next.w });
  if (widths.length > 10) widths.shift();
}

function up(event: PointerEvent): void {
  if (putPin() || !gesture.fingers.delete(event.pointerId)) return;
  takeHold();
  if (gesture.fingers.size) return;
  if (!gesture.moved) {
    if (MC.moving) commit();
    return void (event.type === 'pointerup' && tapped(event));
  }
  showNext();
  if (gesture.pinched) return pinchGlide(gesture.widths, performance.now(), gesture.pinchAt);
  const speed = gesture.travel > FLINGS ? flingSpeed(gesture.pans, event.timeStamp) : undefined;
  if (speed) fling(speed);
  else commit();
}

const DOUBLE = { ms: 320, px: 30 };

/** Two quick taps beside each other, on nothing that opens by itself, zoom in there. */
function tapped(event: PointerEvent): void {
  const [x, y] = spot(event);
  const before = gesture.tap;
  const at = event.timeStamp;
  const twice = before && at - before.at < DOUBLE.ms && Math.hypot(x - before.x, y - before.y) < DOUBLE.px;
  const onMark = markOf(event.target as Element) || labelAt(x, y);
  gesture.tap = twice && !onMark ? undefined : { at, x, y };
  if (twice && !onMark) zoomStep(1, pointAt(x, y));
}

function clicked(event: MouseEvent): void {
  if (isControl(event) || gesture.caught || gesture.travel > NO_TAP) return;
  readCorner();
  const [px, py] = spot(event);
  mapTap({ px, py, at: pointAt(px, py), on: event.target as Element });
}

export function installGestures(): void {
  const map = $('mapwrap')!;
  map.addEventListener('pointerdown', down);
  addEventListener('pointermove', move);
  addEventListener('pointerup', up);
  addEventListener('pointercancel', up);
  map.addEventListener('click', clicked);
  map.addEventListener('dblclick', event => event.preventDefault());
  map.addEventListener(
    'wheel',
    event => {
      if (isControl(event)) return;
      event.preventDefault();
      readCorner();
      wheelZoom(event, spot(event));
    },
    { passive: false },
  );
  map.addEventListener('keydown', byKey);
}
