import { clampC } from '../units';
import { mk, vb } from '../view';
import { animateVB, zoomStep } from './transitions';

/** The map by keyboard: arrows move it by a quarter of its size, plus and minus zoom. */

const PAN = 0.25;
const ARROWS: Record<string, [x: number, y: number]> = {
  ArrowLeft: [-PAN, 0],
  ArrowRight: [PAN, 0],
  ArrowUp: [0, -PAN],
  ArrowDown: [0, PAN],
};
const ZOOMS: Record<string, number> = { '+': 1, '=': 1, '-': -1, _: -1 };

export function byKey(event: KeyboardEvent): void {
  if (event.target !== event.currentTarget || event.ctrlKey || event.metaKey || event.altKey) return;
  const arrow = ARROWS[event.key];
  const zoom = ZOOMS[event.key];
  if (!arrow && !zoom) return;
  event.preventDefault();
  if (zoom) return zoomStep(zoom);
  const [x, y, w, h] = vb;
  animateVB(mk(...clampC([x + w * (0.5 + arrow![0]), y + h * (0.5 + arrow![1])], w), w), 400);
}
