/*
 * Turns drawings on a canvas into a film, in one of two ways. medRecord asks written for an
 * encoder that suits the canvas and feeds it picture by picture, at times it counts out itself.
 * Without such an encoder it falls back to recorded, which films the canvas live and so takes
 * about as long as the film lasts.
 */
import {
  BufferTarget,
  CanvasSource,
  getFirstEncodableVideoCodec,
  Mp4OutputFormat,
  Output,
  Quality,
  type VideoCodec,
  WebMOutputFormat,
} from 'mediabunny';
import { RequestFailure } from '../../server/requests/failure';
import { canRecord, FRAMES, type Quality as Kinds, recording, typeFor } from '../reel/recording';
import type { EditedMedia } from './state';

/** Writes films picture by picture: a slow phone takes longer and leaves none out. */

export type Film = Pick<EditedMedia, 'blob' | 'light' | 'secs'>;

export const RATE = { video: 1_400_000, audio: 96_000 };

export const quality = (bitrate: number): Quality => new Quality({ bitrate });

// ---- what this phone can write ----

export interface Size {
  width: number;
  height: number;
}

/**
 * The output is not started yet: tracks are added first, then start, then the pictures, then
 * finalize. file() may be called only after finalize, because the buffer is empty until then.
 */
export interface Written {
  codec: VideoCodec;
  output: Output<Mp4OutputFormat | WebMOutputFormat, BufferTarget>;
  file(): Blob;
}

export async function written({ width, height }: Size): Promise<Written | undefined> {
  if (!('VideoEncoder' in globalThis)) return undefined;
  // Tried in this order, at this very size: a codec may work for small pictures and be refused for
  // large ones.
  const codec = await getFirstEncodableVideoCodec(['avc', 'vp9', 'vp8'], { width, height });
  if (!codec) return undefined;
  const mp4 = codec === 'avc';
  // 'in-memory' puts the index of the MP4 at its front, so playing can begin before all of it has
  // arrived; the price is that the whole film is held in memory until finalize.
  const format = mp4 ? new Mp4OutputFormat({ fastStart: 'in-memory' }) : new WebMOutputFormat();
  const target = new BufferTarget();
  const type = mp4 ? 'video/mp4' : 'video/webm';
  return {
    codec,
    output: new Output({ format, target }),
    file: () => new Blob([target.buffer!], { type }),
  };
}

/** Makes a film of what `draw` draws on the canvas, for each second of it. */
export async function medRecord(
  canvas: HTMLCanvasElement,
  secs: number,
  draw: (at: number) => void,
  stop: AbortSignal,
): Promise<Film> {
  const film = await written(canvas);
  if (!film) return { blob: await recorded(canvas, secs, draw, stop), secs };
  const source = new CanvasSource(canvas, { codec: film.codec, quality: quality(RATE.video) });
  film.output.addVideoTrack(source, { frameRate: FRAMES });
  await film.output.start();
  // Times come from the count, not from a clock, so slow drawing cannot shift them. The end is
  // left out: at 30 pictures a second, 3 s would give n from 0 to 89, the last at 2.97 s.
  for (let n = 0; n < secs * FRAMES; n++) {
    // The output is cancelled before the throw, so that the encoder is let go; the caller then
    // gets the abort reason instead of half a film.
    if (stop.aborted) await film.output.cancel();
    stop.throwIfAborted();
    draw(n / FRAMES);
    // Takes the canvas as it is now, hence after draw. Waiting here keeps pictures from piling up
    // faster than they are encoded.
    await source.add(n / FRAMES, 1 / FRAMES);
  }
  await film.output.finalize();
  return { blob: film.file(), secs };
}

const KINDS: Kinds = {
  types: [
    'video/mp4;codecs=avc1',
    'video/mp4',
    'video/webm;codecs=vp9',
    'video/webm;codecs=vp8',
    'video/webm',
  ],
  ...RATE,
};

export function needRecorder(): void {
  if (!canRecord() || !typeFor(KINDS))
    throw new RequestFailure('refused', 'This phone cannot make clips — update the browser or the app');
}

/** The same on phones that only record what they show. */
async function recorded(
  canvas: HTMLCanvasElement,
  secs: number,
  draw: (at: number) => void,
  stop: AbortSignal,
): Promise<Blob> {
  needRecorder();
  const type = typeFor(KINDS)!;
  const film = recording(canvas.captureStream(FRAMES), KINDS, type);
  // Something must be on the canvas before recording starts, or the film could open with an old or
  // empty picture.
  draw(0);
  film.start();
  const begun = performance.now();
  // Here the clock leads: a slow frame makes the next one jump ahead, and the film keeps its
  // length.
  for (let at = 0; at < secs && !stop.aborted; at = (performance.now() - begun) / 1000) {
    draw(at);
    await new Promise(requestAnimationFrame);
  }
  // The codec part is cut off: 'video/mp4;codecs=avc1' becomes 'video/mp4'.
  return new Blob(await film.stop(), { type: type.split(';')[0] });
}
