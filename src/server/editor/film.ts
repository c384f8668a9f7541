/*
 * Encodes films in the browser, either from a canvas drawn second by second (`medRecord`) or from
 * the kept part of an existing film (`clipOf`). Both first ask `written` for a codec and an output
 * that this phone can encode. Without one, or when a conversion fails, they fall back to recording
 * in real time. A stop signal ends the work early on either way. The lighter copy is made from the
 * finished clip, not from the source.
 */
import {
  BlobSource,
  BufferTarget,
  CanvasSource,
  Conversion,
  type ConversionOptions,
  getFirstEncodableVideoCodec,
  Input,
  MATROSKA,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  Quality,
  type VideoCodec,
  WEBM,
  WebMOutputFormat,
} from 'mediabunny';
import { canRecord, FRAMES, type Quality as Kinds, recording, typeFor } from '../reel/recording';
import { RequestFailure } from '../requests/failure';
import { canvasOf } from './draw';
import type { EditedMedia, OpenEditor } from './state';

/** Writes films picture by picture: a slow phone takes longer and leaves none out. */

export type Film = Pick<EditedMedia, 'blob' | 'light' | 'secs'>;

/**
 * Bits per second; `long` in the next line is the longer side in pixels.
 */
const RATE = { video: 1_400_000, audio: 96_000 };
const LIGHT = { video: 450_000, audio: 48_000, long: 854 };
/** Longer films have a lighter copy. */
const SHORT = 4;

const quality = (bitrate: number): Quality => new Quality({ bitrate });

// ---- what this phone can write ----

interface Written {
  codec: VideoCodec;
  output: Output<Mp4OutputFormat | WebMOutputFormat, BufferTarget>;
  /**
   * Only to be called when the output is finished: until then the target has no buffer.
   */
  file(): Blob;
}

async function written({ width, height }: HTMLCanvasElement): Promise<Written | undefined> {
  if (!('VideoEncoder' in globalThis)) return undefined;
  // Tried in this order and for this very size, as an encoder may take small pictures and refuse
  // large ones.
  const codec = await getFirstEncodableVideoCodec(['avc', 'vp9', 'vp8'], { width, height });
  if (!codec) return undefined;
  const mp4 = codec === 'avc';
  // The index of the MP4 goes to the front so that playing can begin before all is loaded; for
  // this the whole film is held in memory until the end.
  const format = mp4 ? new Mp4OutputFormat({ fastStart: 'in-memory' }) : new WebMOutputFormat();
  const target = new BufferTarget();
  const type = mp4 ? 'video/mp4' : 'video/webm';
  return {
    codec,
    output: new Output({ format, target }),
    file: () => new Blob([target.buffer!], { type }),
  };
}

// ---- a film that is drawn ----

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
  // Time is counted in pictures, not by the clock: 3 s make 3 × `FRAMES` of them, the last
  // beginning at 3 − 1/`FRAMES`.
  for (let n = 0; n < secs * FRAMES; n++) {
    // Cancelled first, so that the encoder is released before the error leaves the loop.
    if (stop.aborted) await film.output.cancel();
    stop.throwIfAborted();
    draw(n / FRAMES);
    // Takes the canvas as it is now, so the drawing comes before it. Waiting keeps pictures from
    // piling up faster than they are encoded.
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

function needRecorder(): void {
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
  // The canvas has its first picture before the recorder starts, so the film does not open with an
  // empty one.
  draw(0);
  film.start();
  const begun = performance.now();
  // Here the clock decides: a slow phone draws fewer pictures, but the film keeps its length.
  for (let at = 0; at < secs && !stop.aborted; at = (performance.now() - begun) / 1000) {
    draw(at);
    await new Promise(requestAnimationFrame);
  }
  // The codecs are cut from the type: `video/mp4;codecs=avc1` becomes `video/mp4`.
  return new Blob(await film.stop(), { type: type.split(';')[0] });
}

// ---- a film out of another ----

/** The kept part of the editor's film with its own sound; `draw` puts each of its pictures on the canvas. */
export async function clipOf(
  now: OpenEditor,
  canvas: HTMLCanvasElement,
  draw: (picture: CanvasImageSource) => void,
  stop: AbortSignal,
): Promise<Film> {
  const film = now.el as HTMLVideoElement;
  film.pause();
  // Some films report an infinite or unknown duration; then the chosen end counts. Otherwise the
  // film's own end is the limit: from 2 s with a length of 6, a film of 7.5 s ends at 7.5 and
  // gives 5.5.
  const end = Math.min(now.start + now.len, Number.isFinite(film.duration) ? film.duration : Infinity);
  const secs = end - now.start;
  const blob = await converted(await written(canvas), now.file, stop, {
    trim: { start: now.start, end },
    video: {
      ...{ quality: quality(RATE.video), frameRate: FRAMES, allowTransformationMetadata: false },
      ...{ forceTranscode: true, processedWidth: canvas.width, processedHeight: canvas.height },
      // Each decoded picture is drawn with the edit, and the canvas goes to the encoder in its
      // place.
      process: picture => {
        draw(picture.toCanvasImageSource());
        return canvas;
      },
    },
    audio: { discard: now.mute, quality: quality(RATE.audio) },
  });
  // A clip of exactly 4 s gets no lighter copy. When making that copy fails, the clip still goes
  // out without it.
  if (blob) return { blob, secs, light: secs > SHORT ? await lightOf(blob, canvas, stop) : undefined };

  // The slow way: the film is played from start to end and recorded meanwhile.
  needRecorder();
  const { recorded: playedAndRecorded } = await import('../reel/reel');
  const upright = { canvas, draw: () => draw(film) };
  film.muted = now.mute;
  const { file, light } = await playedAndRecorded(
    film,
    upright,
    { from: now.start, to: end },
    { light: secs > SHORT },
  );
  return { blob: file, light, secs };
}

/** Nothing when this phone cannot read or write such a film. */
async function converted(
  film: Written | undefined,
  source: Blob,
  stop: AbortSignal,
  how: Omit<ConversionOptions, 'input' | 'output'> & { video: object },
): Promise<Blob | undefined> {
  if (!film) return undefined;
  const input = new Input({ source: new BlobSource(source), formats: [MP4, QTFF, WEBM, MATROSKA] });
  try {
    const conversion = await Conversion.init({
      ...how,
      ...{ input, output: film.output, tracks: 'primary', showWarnings: false },
      video: { codec: film.codec, ...how.video },
    });
    // A track that cannot be decoded is left out of the conversion, and sound alone is no film.
    if (!conversion.utilizedTracks.some(track => track.type === 'video')) return undefined;
    // Cancelling makes `execute` fail, which leads into the `catch` below.
    stop.addEventListener('abort', () => void conversion.cancel());
    await conversion.execute();
    return film.file();
  } catch {
    // A stop must go on as an error; returned as nothing, it would look like an unsupported film
    // and start the recording.
    stop.throwIfAborted();
    return undefined;
  } finally {
    input.dispose();
  }
}

async function lightOf(
  film: Blob,
  { width, height }: HTMLCanvasElement,
  stop: AbortSignal,
): Promise<Blob | undefined> {
  if (film.type !== 'video/mp4') return undefined;
  // Never enlarges. For 768 × 960 the scale is 854/960, and the sides become 684 × 854.
  const scale = Math.min(1, LIGHT.long / Math.max(width, height));
  const side = (pixels: number): number => 2 * Math.round((pixels * scale) / 2);
  const canvas = canvasOf([side(width), side(height)]);
  // Nothing is drawn on this canvas; it only carries the size by which the codec is chosen.
  const light = await converted(await written(canvas), film, stop, {
    video: {
      width: canvas.width,
      height: canvas.height,
      fit: 'fill',
      quality: quality(LIGHT.video),
      forceTranscode: true,
    },
    audio: { quality: quality(LIGHT.audio), forceTranscode: true },
  });
  // A copy that saves nothing is dropped.
  return light && light.size < film.size ? light : undefined;
}
