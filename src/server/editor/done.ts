/*
 * Draws the open edit into a finished JPEG or film and hands it to whoever opened the editor.
 * `medDone` marks the editor busy, makes the result once, passes it to `use` and then closes.
 * Since all of this takes time, the shared `MED.now` is compared with the editor it began with
 * after each wait.
 */
import { fault } from '../../shell/fault';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { RequestFailure } from '../requests/failure';
import { tell } from '../requests/send-form';
import { asJpeg } from '../upload';
import { canvasOf, medDraw } from './draw';
import { LOOP_SECONDS, medMotion, medOutSize } from './edit';
import { medClose } from './editor';
import type { Film } from './film';
import { medUI } from './panel';
import { medRender } from './stage';
import { type EditedMedia, MED, type OpenEditor } from './state';

/** Makes the result of the open editor and closes it. Whatever fails, the edit stays. */
export async function medDone(): Promise<void> {
  const { now } = MED;
  if (!now || now.busy) return;
  const busy = (is: boolean): void => {
    now.busy = is;
    medUI();
    medRender();
  };
  busy(true);
  try {
    // Kept on the editor before `use` runs: when an upload fails, the next press hands over the
    // same result without encoding it again.
    now.made ??= await made(now);
    if (MED.now === now) await now.opt.use?.(now.made);
    // `use` may have taken long; without this second check an editor opened meanwhile would be
    // closed with a result that is not its own.
    if (MED.now === now) medClose(now.made);
  } catch (error) {
    if (MED.now !== now) return;
    if (error instanceof RequestFailure) tell(error);
    else {
      fault('the editor', error);
      toast(html`Could not finish`);
    }
    busy(false);
  }
}

const PHOTO = 1600;
const FILM = 960;

/**
 * A photo with `loop` set goes the way of films, drawn in motion from the one still picture.
 */
const made = (now: OpenEditor): Promise<EditedMedia> =>
  now.kind === 'image' && !now.loop ? photo(now) : film(now);

async function photo(now: OpenEditor): Promise<EditedMedia> {
  const canvas = canvasOf(medOutSize(now, now, now.opt.long ?? PHOTO));
  medDraw(canvas, now, now.el);
  return { kind: 'image', blob: await jpeg(canvas, 0.86), w: canvas.width, h: canvas.height };
}

async function jpeg(canvas: HTMLCanvasElement, quality: number): Promise<Blob> {
  const blob = await asJpeg(canvas, quality);
  if (!blob) throw new Error('no picture');
  return blob;
}

/** Films take even sizes only. */
const even = (pixels: number): number => 2 * Math.round(pixels / 2);

async function film(now: OpenEditor): Promise<EditedMedia> {
  // Rounded after scaling, so a side of 853 becomes 854.
  const [w, h] = medOutSize(now, now, FILM).map(even) as [number, number];
  const canvas = canvasOf([w, h]);
  let poster: Promise<Blob> | undefined;
  /** The first picture is the poster, too. */
  const drawn = (draw: () => void): void => {
    draw();
    poster ??= jpeg(canvas, 0.82);
  };
  const { clipOf, medRecord } = await import('./film');
  const { signal } = now.closed;
  const film: Film = await (now.kind === 'video'
    ? clipOf(now, canvas, picture => drawn(() => medDraw(canvas, now, picture)), signal)
    : medRecord(
        canvas,
        LOOP_SECONDS,
        at => drawn(() => medDraw(canvas, now, now.el, { move: medMotion(now.motion, at / LOOP_SECONDS) })),
        signal,
      ));
  return { kind: 'video', ...film, poster: await poster, w, h };
}
