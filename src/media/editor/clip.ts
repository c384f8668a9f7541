/*
 * Cuts the kept part out of a film, with the edit drawn on each picture, and adds a lighter copy
 * when it is long enough. clipOf first tries a conversion of the file; when that gives nothing, it
 * plays the film and records the canvas instead. Both ways draw on the same canvas, and an abort
 * ends the conversion without starting the recording.
 */
import { BlobSource, Conversion, type ConversionOptions, Input, MATROSKA, MP4, QTFF, WEBM } from 'mediabunny';
import { even, FRAMES } from '../reel/recording';
import { type Film, needRecorder, quality, RATE, type Size, type Written, written } from './film';
import type { OpenEditor } from './state';

/** Makes a film out of a part of another. */

const LIGHT = { video: 450_000, audio: 48_000, long: 854 };
/** Longer films have a lighter copy. */
const SHORT = 4;

/** The kept part of the editor's film with its own sound; `draw` puts each of its pictures on the canvas. */
export async function clipOf(
  now: OpenEditor,
  canvas: HTMLCanvasElement,
  draw: (picture: CanvasImageSource) => void,
  stop: AbortSignal,
): Promise<Film> {
  const film = now.el as HTMLVideoElement;
  film.pause();
  // The part may reach past the film's end: start 4 and len 6 in a film of 8.5 seconds give end
  // 8.5 and secs 4.5. A duration that is not finite sets no limit.
  const end = Math.min(now.start + now.len, Number.isFinite(film.duration) ? film.duration : Infinity);
  const secs = end - now.start;
  const blob = await converted(await written(canvas), now.file, stop, {
    trim: { start: now.start, end },
    video: {
      quality: quality(RATE.video),
      frameRate: FRAMES,
      allowTransformationMetadata: false,
      forceTranscode: true,
      processedWidth: canvas.width,
      processedHeight: canvas.height,
      // The edited canvas is returned as the new picture, so its size must be the processed size
      // given above.
      process: picture => {
        draw(picture.toCanvasImageSource());
        return canvas;
      },
    },
    audio: { discard: now.mute, quality: quality(RATE.audio) },
  });
  // Exactly 4 seconds still count as short and get no light copy.
  if (blob) return { blob, secs, light: secs > SHORT ? await lightOf(blob, canvas, stop) : undefined };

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
      input,
      output: film.output,
      tracks: 'primary',
      // What the phone has written into the film, such as its place, stays behind.
      tags: {},
      showWarnings: false,
      video: { codec: film.codec, ...how.video },
    });
    if (!conversion.utilizedTracks.some(track => track.type === 'video')) return undefined;
    stop.addEventListener('abort', () => void conversion.cancel());
    await conversion.execute();
    return film.file();
  } catch {
    // Tells a cancelled conversion from one that this phone cannot do. Returning undefined after
    // an abort would make clipOf go on to play and record.
    stop.throwIfAborted();
    return undefined;
  } finally {
    input.dispose();
  }
}

async function lightOf(film: Blob, size: Size, stop: AbortSignal): Promise<Blob | undefined> {
  if (film.type !== 'video/mp4') return undefined;
  // Only shrinks: 768 by 960 is scaled by 854 / 960 to about 683 by 854, then made even, while a
  // film of 640 by 800 keeps its size.
  const scale = Math.min(1, LIGHT.long / Math.max(size.width, size.height));
  const width = even(size.width * scale);
  const height = even(size.height * scale);
  const light = await converted(await written({ width, height }), film, stop, {
    video: { width, height, fit: 'fill', quality: quality(LIGHT.video), forceTranscode: true },
    audio: { quality: quality(LIGHT.audio), forceTranscode: true },
  });
  // A copy that came out no smaller than the film is dropped.
  return light && light.size < film.size ? light : undefined;
}
