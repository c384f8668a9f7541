import { MED_FILTER_OK, medCopy, medDraw } from './draw';
import {
  type Edit,
  LOOP_SECONDS,
  type Move,
  medClamp,
  medFilterCss,
  medMotion,
  medPlace,
  ratioOf,
} from './edit';
import { MED, type OpenEditor } from './state';

/** The canvas on which the edit shows. */

/** Changes the edit; what was made of it before counts no more. */
export function medChange(changes: Partial<Edit>): void {
  const { now } = MED;
  if (!now || now.busy) return;
  Object.assign(now, changes);
  now.made = undefined;
  medClamp(now, now);
  medRender();
}

/** Pixels that stay free around it. */
const RIM = 16;

/** Gives the canvas the largest size of the edit's shape that its place has room for. */
function fitTo(canvas: HTMLCanvasElement, ratio: number): void {
  const { clientWidth, clientHeight } = canvas.parentElement!;
  const height = Math.min(clientHeight - RIM, (clientWidth - RIM) / ratio);
  const dense = Math.min(2, devicePixelRatio);
  const [w, h] = [Math.round(height * ratio * dense), Math.round(height * dense)];
  if (canvas.width === w && canvas.height === h) return;
  Object.assign(canvas, { width: w, height: h });
  Object.assign(canvas.style, { width: `${height * ratio}px`, height: `${height}px` });
}

/** Draws the edit as it stands, and what moves again in each frame. */
export function medRender(): void {
  const { now } = MED;
  if (!now) return;
  cancelAnimationFrame(now.raf);
  const canvas = document.querySelector<HTMLCanvasElement>('.med-s canvas')!;
  fitTo(canvas, ratioOf(now, now));
  const loops = now.tab === 'loop' && now.loop;
  if (now.kind === 'image') keepSharp(now, medPlace(now, now, canvas.width, canvas.height).scale);
  // The screen's own filter costs nothing while a finger drags.
  canvas.style.filter = MED_FILTER_OK ? medFilterCss(now) : '';
  medDraw(canvas, now, now.copy ?? now.el, {
    filter: 'none',
    quick: now.held,
    move: loops ? loopNow(now) : undefined,
  });
  if (now.busy) return;
  if (now.el instanceof HTMLVideoElement) stayInPart(now.el, now);
  if (loops || now.kind === 'video') now.raf = requestAnimationFrame(medRender);
}

const loopNow = ({ motion }: Edit): Move => medMotion(motion, (performance.now() / 1000 / LOOP_SECONDS) % 1);

function stayInPart(film: HTMLVideoElement, { start, len }: Edit): void {
  const { currentTime: at, seeking, ended } = film;
  if (seeking || (at >= start - 0.2 && at <= start + len && !ended)) return;
  film.currentTime = start;
  void film.play().catch(() => {});
}

// ---- the copy of a photo that is drawn ----

/** Fingers have come to rest, ms. */
const REST = 150;
let resting: ReturnType<typeof setTimeout> | undefined;

/** Keeps a copy that has as many pixels as the canvas shows; `scale` is how many that are of the photo's own. */
function keepSharp(now: OpenEditor, scale: number): void {
  const { w, copy } = now;
  const renew = (): void => {
    now.copy = medCopy(now, scale);
  };
  if (!copy) return renew();
  const has = copy.width / w;
  if (Math.min(1, scale) < 1.1 * has && scale > has / 2) return;
  clearTimeout(resting);
  resting = setTimeout(() => {
    if (MED.now !== now) return;
    renew();
    medRender();
  }, REST);
}
