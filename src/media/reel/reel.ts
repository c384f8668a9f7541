import { RequestFailure } from '../../server/requests/failure';
import { wait } from '../../shell/clock';
import { asJpeg } from '../upload';
import type { Progress } from '../upload-form';
import { QZLightRec } from './light-copy';
import { qzwPartPick } from './part-picker';
import { canRecord, FRAMES, type Quality, recording, typeFor } from './recording';
import { LONGEST, uprightCanvas } from './upright';

/** Makes an upright film of half a minute out of any film, while it plays unseen. */

const REEL: Quality = {
  types: [
    'video/mp4;codecs=avc1.42E01E,mp4a.40.2',
    'video/mp4',
    'video/webm;codecs=vp9,opus',
    'video/webm;codecs=vp8,opus',
    'video/webm',
  ],
  video: 1_200_000,
  audio: 80_000,
};
/** Nobody is asked to choose for two seconds more than a reel has. */
const NEARLY = LONGEST + 2;
/** Bytes of a film that is sent as it is. */
const LARGEST = 60_000_000;

export interface Reel {
  file: File;
  /** One picture of it. */
  poster: Blob | null;
  /** A much smaller copy. */
  light?: Blob;
}

interface ReelHow {
  /** The second at which it begins; without it the person chooses. */
  start?: number;
  noPick?: boolean;
  light?: boolean;
}

/** Makes an upright film of half a minute out of a chosen one. */
export async function QZReel(file: File, onProgress?: Progress, how: ReelHow = {}): Promise<Reel> {
  const film = await opened(file);
  try {
    const length = Number.isFinite(film.duration) ? film.duration : 0;
    const part = partOf(length, how.start ?? (await chosenStart(film.src, length, how)));
    const upright = uprightCanvas(film);
    await seek(film, part.from + Math.min(1, (part.to - part.from) / 3), 1500);
    upright.draw();
    const poster = await asJpeg(upright.canvas, 0.8);
    const reel = canRecord() ? await recorded(film, upright, part, how, onProgress) : undefined;
    // A recorder that is too slow gives nothing, or a film without pictures.
    if (reel && (await isFilm(reel.file))) return { poster, ...reel };
    if (file.size > LARGEST)
      throw new RequestFailure('refused', 'This video is too big — trim it to under 30 seconds');
    return { file, poster };
  } finally {
    letGo(film);
  }
}

/** Phones have few decoders: this film's is free again. */
function letGo(film: HTMLVideoElement): void {
  URL.revokeObjectURL(film.src);
  film.removeAttribute('src');
  film.load();
}

const isFilm = (file: File): Promise<boolean> =>
  opened(file).then(
    film => {
      letGo(film);
      return true;
    },
    () => false,
  );

function opened(file: File): Promise<HTMLVideoElement> {
  const film = document.createElement('video');
  Object.assign(film, { playsInline: true, preload: 'auto', src: URL.createObjectURL(file) });
  return new Promise((done, fail) => {
    const unreadable = (): void => {
      URL.revokeObjectURL(film.src);
      fail(new RequestFailure('refused', 'This video cannot be read on this phone'));
    };
    film.onerror = unreadable;
    // A sound alone has a length and no size.
    film.onloadeddata = () => (film.videoWidth ? done(film) : unreadable());
    film.load();
  });
}

const chosenStart = (src: string, length: number, { noPick }: ReelHow): Promise<number> | 0 =>
  length > NEARLY && !noPick ? qzwPartPick(src, length).catch(() => 0) : 0;

/** Seconds of the film. */
interface Part {
  from: number;
  to: number;
}

/** What is kept of a film; one that doesn't tell its length plays to its end. */
export function partOf(length: number, start: number): Part {
  const from = Math.max(0, length ? Math.min(start, length - 1) : start);
  return { from, to: Math.min(length || Number.POSITIVE_INFINITY, from + LONGEST) };
}

async function seek(film: HTMLVideoElement, to: number, patience: number): Promise<void> {
  const there = new Promise(done => film.addEventListener('seeked', done, { once: true }));
  film.currentTime = to;
  await Promise.race([there, wait(patience)]);
}

/** Records a part of a film as it plays and is drawn. */
export async function recorded(
  film: HTMLVideoElement,
  { canvas, draw }: ReturnType<typeof uprightCanvas>,
  part: Part,
  how: ReelHow,
  onProgress?: Progress,
): Promise<Pick<Reel, 'file' | 'light'>> {
  const stream = canvas.captureStream(FRAMES);
  const sound = await soundOf(film, stream);
  const type = typeFor(REEL);
  const reel = recording(stream, REEL, type);
  const light = how.light === false ? undefined : QZLightRec(canvas, stream.getAudioTracks());
  const both = [reel, ...(light ? [light] : [])];
  // Behind another app no picture is drawn: the film waits.
  const aside = (): void => {
    for (const one of both) one.hold(document.hidden);
    if (document.hidden) film.pause();
    else void film.play();
  };
  try {
    await seek(film, part.from, 800);
    draw();
    await film.play().catch(() => {
      film.muted = true;
      return film.play();
    });
    for (const one of both) one.start();
    document.addEventListener('visibilitychange', aside);
    await played(film, part, () => {
      draw();
      light?.draw();
      onProgress?.(
        Math.min(1, Math.max(0, film.currentTime - part.from) / Math.max(part.to - part.from, 0.1)),
      );
    });
    const parts = await reel.stop();
    const kind = (type ?? 'video/webm').split(';')[0]!;
    const name = kind.includes('mp4') ? 'reel.mp4' : 'reel.webm';
    const file = new File(parts, name, { type: kind });
    const copy = await light?.stop();
    return { file, light: copy && copy.size < file.size ? copy : undefined };
  } finally {
    document.removeEventListener('visibilitychange', aside);
    for (const track of stream.getTracks()) track.stop();
    void sound?.close();
  }
}

/** Drawing takes no more than this share of the page's time: on a weak phone the reel has fewer pictures instead. */
const SHARE = 0.4;

/** Plays until the part is over, and calls `frame` for each picture. */
function played(film: HTMLVideoElement, { to }: Part, frame: () => void): Promise<void> {
  return new Promise(done => {
    let due = 0;
    const next = (): void => {
      const over = film.ended || film.currentTime >= to;
      const begun = performance.now();
      if (over || begun >= due) {
        frame();
        due = begun + Math.max(900 / FRAMES, (performance.now() - begun) / SHARE);
      }
      if (!over) return void requestAnimationFrame(next);
      film.pause();
      done();
    };
    next();
  });
}

/** Leads the film's sound into the stream instead of the loudspeaker; where that fails the reel is silent. */
async function soundOf(film: HTMLVideoElement, stream: MediaStream): Promise<AudioContext | undefined> {
  let context: AudioContext | undefined;
  try {
    context = new AudioContext();
    await Promise.race([context.resume(), wait(500)]);
    // One that is not allowed to run would stop the film.
    if (context.state !== 'running') throw new Error('no sound');
    const out = context.createMediaStreamDestination();
    context.createMediaElementSource(film).connect(out);
    for (const track of out.stream.getAudioTracks()) stream.addTrack(track);
    return context;
  } catch {
    film.muted = true;
    void context?.close().catch(() => {});
    return undefined;
  }
}
