import { api } from '../../server/requests/api';
import { wait } from '../../shell/clock';
import { canRecord, even, FRAMES, type Quality, recording, typeFor } from './recording';

/** A second, much smaller copy of a film, for phones on slow lines. */

const LIGHT: Quality = {
  types: ['video/mp4;codecs=avc1.42E01E,mp4a.40.2', 'video/mp4;codecs=avc1', 'video/mp4'],
  video: 450_000,
  audio: 48_000,
};
const LONG_SIDE = 854;
/** A recorder that has not ended by then gives nothing more, ms. */
const PATIENCE = 3000;

interface LightRecorder {
  start(): void;
  /** Takes over the picture that the canvas shows now. */
  draw(): void;
  hold(on: boolean): void;
  stop(): Promise<Blob | undefined>;
}

/** Records whatever its owner draws on a canvas; none where the phone cannot. */
export function QZLightRec(
  from: HTMLCanvasElement,
  sounds: readonly MediaStreamTrack[] = [],
): LightRecorder | undefined {
  try {
    const type = canRecord() ? typeFor(LIGHT) : undefined;
    return type ? recorder(from, sounds, type) : undefined;
  } catch {
    return undefined;
  }
}

function recorder(from: HTMLCanvasElement, sounds: readonly MediaStreamTrack[], type: string): LightRecorder {
  const scale = Math.min(1, LONG_SIDE / Math.max(from.width, from.height));
  const canvas = document.createElement('canvas');
  canvas.width = even(from.width * scale);
  canvas.height = even(from.height * scale);
  const context = canvas.getContext('2d', { alpha: false })!;
  const stream = canvas.captureStream(FRAMES);
  for (const sound of sounds) stream.addTrack(sound.clone());
  const film = recording(stream, LIGHT, type);
  const quietly = (work: () => void): void => {
    try {
      work();
    } catch {
      // The film itself goes on.
    }
  };
  return {
    start: () => quietly(() => film.start()),
    draw: () => quietly(() => context.drawImage(from, 0, 0, canvas.width, canvas.height)),
    hold: on => quietly(() => film.hold(on)),
    async stop() {
      const parts = await Promise.race([film.stop(), wait(PATIENCE)]).catch(() => undefined);
      for (const track of stream.getTracks()) track.stop();
      return parts?.length ? new Blob(parts, { type: 'video/mp4' }) : undefined;
    },
  };
}

/** Sends a light copy after its film; nobody waits for it, and nobody misses it. */
export function QZLightUp(light: Blob | undefined, url: string): void {
  if (!light || !/\.(mp4|mov)$/i.test(url)) return;
  const form = new FormData();
  form.append('of', url);
  form.append('video', light, 'light.mp4');
  api('POST', 'upload/video/light', form).catch(() => {});
}
