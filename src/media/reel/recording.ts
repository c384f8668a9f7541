/** Records a canvas as a film. */

export interface Quality {
  /** Kinds of film, the best first. */
  types: readonly string[];
  /** Bits a second. */
  video: number;
  audio: number;
}

export const FRAMES = 30;
/** Films take even sizes only. */
export const even = (pixels: number): number => 2 * Math.round(pixels / 2);
/** What has been recorded is handed over so often, ms. */
const SLICE = 500;

export const canRecord = (): boolean =>
  'MediaRecorder' in globalThis && 'captureStream' in HTMLCanvasElement.prototype;

export const typeFor = ({ types }: Quality): string | undefined =>
  types.find(type => MediaRecorder.isTypeSupported(type));

interface Recording {
  start(): void;
  /** Nothing is recorded meanwhile. */
  hold(on: boolean): void;
  /** Ends it; gives all that was recorded. */
  stop(): Promise<Blob[]>;
}

/** Without a type the recorder does as it likes. */
export function recording(stream: MediaStream, quality: Quality, type?: string): Recording {
  const recorder = new MediaRecorder(
    stream,
    type
      ? { mimeType: type, videoBitsPerSecond: quality.video, audioBitsPerSecond: quality.audio }
      : undefined,
  );
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => {
    if (data.size) parts.push(data);
  };
  const ended = new Promise<void>(done => {
    recorder.onstop = recorder.onerror = () => done();
  });
  return {
    start: () => recorder.start(SLICE),
    hold(on) {
      if (on && recorder.state === 'recording') recorder.pause();
      if (!on && recorder.state === 'paused') recorder.resume();
    },
    async stop() {
      if (recorder.state !== 'inactive') {
        recorder.stop();
        await ended;
      }
      return parts;
    },
  };
}
