import { MC } from './mc';
import type { MapPoint, ViewBox } from './types';
import { decimals, MAP_H, MAP_W } from './units';

/** The view that gestures and flights change frame by frame, and the one last written to the overlay. */
export const vb: ViewBox = [0, 0, MAP_W, MAP_H];
export const cvb: ViewBox = [0, 0, MAP_W, MAP_H];

/** The records stay the same arrays, so that every reader sees the change. */
export function setBox(box: ViewBox, to: Readonly<ViewBox>): void {
  for (let i = 0; i < 4; i++) box[i] = to[i]!;
}

/** The map's size on the screen in pixels. */
export function vpx(): [w: number, h: number] {
  if (MC.on && MC.W && MC.H) return [MC.W, MC.H];
  const frame = document.getElementById('mapwrap');
  return [frame?.clientWidth || 400, frame?.clientHeight || 600];
}

export function aspect(): number {
  const [w, h] = vpx();
  return h / w;
}

/** The view box of a width around a centre. */
export function mk(cx: number, cy: number, w: number): ViewBox {
  const h = w * aspect();
  return [cx - w / 2, cy - h / 2, w, h];
}

/** What is seen when the box is fitted into the viewport, and the screen pixels per map unit. */
export function vis([x, y, w, h]: Readonly<ViewBox>): [
  x: number,
  y: number,
  w: number,
  h: number,
  k: number,
] {
  const [W, H] = vpx();
  const k = Math.min(W / w, H / h);
  return [x + w / 2 - W / k / 2, y + h / 2 - H / k / 2, W / k, H / k, k];
}

/** Puts a surface that was drawn from a corner on, at so many pixels a unit, where it lies in the view last written. */
export function putSurface(surface: HTMLElement, corner: Readonly<MapPoint>, pixels: number): void {
  const [x, y, , , k] = vis(cvb);
  const [dx, dy] = [(corner[0] - x) * k, (corner[1] - y) * k];
  surface.style.transform = `translate(${dx.toFixed(3)}px,${dy.toFixed(3)}px) scale(${(k / pixels).toFixed(6)})`;
}

/** The map point under a screen point, counted from the map's top left corner. */
export function pointAt(px: number, py: number, box: Readonly<ViewBox> = vb): MapPoint {
  const [x, y, , , k] = vis(box);
  return [x + px / k, y + py / k];
}

/** A coordinate as text, as exact as the current view needs it. */
export const fx = (n: number): string => n.toFixed(decimals(vb[2]));

const LEVEL_WIDTHS = [950, 500, 250, 125, 12, 1.5];

/** 1 (the whole coast) to 7 (a doorstep). */
export const zoomLevel = (): number => 1 + LEVEL_WIDTHS.filter(w => vb[2] <= w).length;
