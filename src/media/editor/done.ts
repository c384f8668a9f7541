/*
 * Turns the open edit into a JPEG or a film, hands it to the editor's owner and closes the editor.
 * medDone holds the busy flag meanwhile and keeps the result on the open editor, so a failed
 * hand-over can be repeated. Photos are drawn once; films and loops are drawn picture by picture
 * on one canvas, whose first picture becomes the poster.
 */
import { RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { fault } from '../../shell/fault';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { even } from '../reel/recording';
import { asJpeg } from '../upload';
import { canvasOf, medCopy, medDraw } from './draw';
import { LOOP_SECONDS, medMotion, medOutSize, medPlace } from './edit';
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
    // Kept on the editor, so when opt.use fails and is tried again, nothing is encoded a second
    // time.
    now.made ??= await made(now);
    // The editor may have been closed or replaced during an await, so MED.now is compared again
    // before each step that acts on it.
    if (MED.now === now) await now.opt.use?.(now.made);
    if (MED.now === now) medClose(now.made);
  } catch (error) {
    // An error of an editor that is no longer open, such as the abort on closing, is not reported.
    if (MED.now !== now) return;
    if (error instanceof RequestFailure) tell(error);
    else {
      fault('the editor', error);
      toast(html`Could not finish`);
    }
    busy(false);
    // clipOf has paused the film, so it plays on for further editing; a refused play is ignored.
    if (now.el instanceof HTMLVideoElement) void now.el.play().catch(() => {});
  }
}

/** This one and all that follow. */
export function medAll(): Promise<void> {
  MED.now?.opt.all?.();
  return medDone();
}

const PHOTO = 1600;
const FILM = 960;

const made = (now: OpenEditor): Promise<EditedMedia> =>
  now.kind === 'image' && !now.loop ? photo(now) : film(now);

async function photo(now: OpenEditor): Promise<EditedMedia> {
  const [width, height] = medOutSize(now, now, now.opt.long ?? PHOTO);
  // A small photo gains nothing by more pixels than it has.
  const larger = Math.max(1, medPlace(now, now, width, height).scale);
  // A photo of 400 by 300 on a 4:5 card would fill 1280 by 1600 at scale 5.33; divided by that,
  // the canvas is 240 by 300.
  const canvas = canvasOf([Math.round(width / larger), Math.round(height / larger)]);
  medDraw(canvas, now, now.el);
  return { kind: 'image', blob: await jpeg(canvas, 0.86), w: canvas.width, h: canvas.height };
}

async function jpeg(canvas: HTMLCanvasElement, quality: number): Promise<Blob> {
  const blob = await asJpeg(canvas, quality);
  if (!blob) throw new Error('no picture');
  return blob;
}

async function film(now: OpenEditor): Promise<EditedMedia> {
  const [w, h] = medOutSize(now, now, FILM).map(even) as [number, number];
  const canvas = canvasOf([w, h]);
  let poster: Promise<Blob> | undefined;
  /** The first picture is the poster, too. */
  const drawn = (draw: () => void): void => {
    draw();
    poster ??= jpeg(canvas, 0.82);
  };
  const { signal } = now.closed;
  const film = now.kind === 'video' ? await clip() : await loop();
  return { kind: 'video', ...film, poster: await poster, w, h };

  async function clip(): Promise<Film> {
    const { clipOf } = await import('./clip');
    return clipOf(now, canvas, picture => drawn(() => medDraw(canvas, now, picture)), signal);
  }
  async function loop(): Promise<Film> {
    const { medRecord } = await import('./film');
    // The motions zoom to 1.14 at most, so the copy has enough pixels for the closest moment and
    // is not drawn from the full photo each time.
    const copy = medCopy(now, medPlace(now, now, w, h).scale * CLOSEST);
    const at = (share: number): void => medDraw(canvas, now, copy, { move: medMotion(now.motion, share) });
    return medRecord(canvas, LOOP_SECONDS, second => drawn(() => at(second / LOOP_SECONDS)), signal);
  }
}

/** A loop comes no closer to its photo. */
const CLOSEST = 1.14;
