import { drawn } from '../upload';
import { type Edit, type Move, medFilterCss, medPlace, type Size } from './edit';
import type { Loaded } from './state';

/** Some browsers draw no filters. */
export const MED_FILTER_OK = 'filter' in CanvasRenderingContext2D.prototype;

/** Draws a picture as it was edited. `size` is that of the whole picture, also when a smaller copy is drawn. */
export function medDraw(
  canvas: HTMLCanvasElement,
  edit: Edit & Size,
  picture: CanvasImageSource,
  {
    move,
    filter = medFilterCss(edit),
    quick = false,
  }: { move?: Move; filter?: string; quick?: boolean } = {},
): void {
  const { width, height } = canvas;
  const { scale, angle, x, y } = medPlace(edit, edit, width, height, move);
  const g = canvas.getContext('2d', { alpha: false })!;
  g.save();
  if (MED_FILTER_OK) g.filter = filter;
  g.imageSmoothingEnabled = !quick;
  g.imageSmoothingQuality = scale < 0.5 ? 'high' : 'low';
  g.translate(width / 2 + x, height / 2 + y);
  g.rotate(angle);
  g.scale(edit.flip ? -scale : scale, scale);
  g.drawImage(picture, -edit.w / 2, -edit.h / 2, edit.w, edit.h);
  g.restore();
}

/** A photo with no more pixels than are seen of it at that scale. */
export const medCopy = ({ el, w, h }: Loaded, scale: number): HTMLCanvasElement =>
  drawn(el, { width: w, height: h }, Math.max(w, h) * Math.min(1, scale));

export const canvasOf = ([width, height]: [number, number]): HTMLCanvasElement =>
  Object.assign(document.createElement('canvas'), { width, height });
