/*
 * Turns pointers and the wheel into changes of px, py and zoom, which go through medChange and so
 * are clamped and drawn there. The map of fingers on the canvas decides what a move means: one
 * shifts, two zoom, more do nothing.
 */
import { medChange, medRender } from './stage';
import { MED } from './state';

/** One finger moves the picture, two make it larger or smaller, and so does the wheel of a mouse. */

const zoomBy = (factor: number): void =>
  medChange({ zoom: Math.min(5, Math.max(1, MED.now!.zoom * factor)) });

export function medStageInit(canvas: HTMLCanvasElement): void {
  const fingers = new Map<number, { x: number; y: number }>();
  const apart = (): number => {
    const [a, b] = [...fingers.values()];
    return Math.hypot(a!.x - b!.x, a!.y - b!.y);
  };
  const hold = (): void => {
    if (!MED.now) return;
    MED.now.held = fingers.size > 0;
    medRender();
  };
  canvas.onpointerdown = ({ pointerId, clientX: x, clientY: y }) => {
    fingers.set(pointerId, { x, y });
    // Moves and the lift keep coming here when the finger slides off the canvas; otherwise it
    // would stay in the map.
    canvas.setPointerCapture(pointerId);
    hold();
  };
  canvas.onpointermove = ({ pointerId, clientX: x, clientY: y }) => {
    const finger = fingers.get(pointerId);
    if (!finger || !MED.now) return;
    // Measured before the finger gets its new place, since apart reads the map. From 100 to 150 px
    // apart is a factor of 1.5, so zoom 2 becomes 3.
    const before = { ...finger, apart: fingers.size === 2 ? apart() : 0 };
    Object.assign(finger, { x, y });
    if (before.apart) return zoomBy(apart() / before.apart);
    if (fingers.size > 1) return;
    const { px, py } = MED.now;
    // Shifts are shares of the canvas: 50 px on a canvas 400 px wide adds 0.125 to px.
    medChange({
      px: px + (x - before.x) / canvas.clientWidth,
      py: py + (y - before.y) / canvas.clientHeight,
    });
  };
  canvas.onpointerup = canvas.onpointercancel = ({ pointerId }) => {
    fingers.delete(pointerId);
    hold();
  };
  // preventDefault works only in a listener that is not passive.
  canvas.addEventListener(
    'wheel',
    event => {
      event.preventDefault();
      zoomBy(event.deltaY < 0 ? 1.08 : 0.93);
    },
    { passive: false },
  );
}
