import { RequestFailure } from '../server/requests/failure';
import { wait } from '../shell/clock';
import { hookPoint } from '../shell/hooks';
import { filmForm } from './film-form';
import { LARGEST_FILM } from './film-size';
import type { UploadedVideo } from './types';
import { jpegOf } from './upload';
import { cmXhr, type Progress } from './upload-form';

const LARGEST = LARGEST_FILM * 1024 * 1024;
/** Seconds; a little more than the minute that people are told. */
const LONGEST = 75;

interface SentVideo extends UploadedVideo {
  kind: 'video';
  /** Its size in pixels, where it could be read. */
  w: number | null;
  h: number | null;
}

/** Sends a film with its first picture. */
export const cmUploadVideo = hookPoint(
  'cmUploadVideo',
  async (file: File, onProgress?: Progress, stop?: AbortSignal): Promise<SentVideo> => {
    if (file.size > LARGEST)
      throw new RequestFailure('refused', 'Videos up to 60 MB please (about a minute)');
    const { blob, dur, w = null, h = null } = await cmPoster(file);
    if (dur > LONGEST) throw new RequestFailure('refused', 'Keep videos under a minute');
    stop?.throwIfAborted();
    const form = await filmForm(file, blob);
    const { url, poster } = await cmXhr<UploadedVideo>('upload/video', form, onProgress, stop);
    return { kind: 'video', url, poster, w, h };
  },
  ['lighter video', 'whole video'],
);

interface Poster {
  /** A JPEG picture, where one could be made. */
  blob?: Blob | null;
  /** The film's length in seconds, 0 when it cannot be read. */
  dur: number;
  w?: number;
  h?: number;
}

const LONG_SIDE = 1280;
/** A film that has not shown anything by then is sent without a picture, ms. */
const PATIENCE = 8000;

/** The picture that stands until a film plays, from its first half second. */
async function cmPoster(file: File): Promise<Poster> {
  const film = document.createElement('video');
  Object.assign(film, { muted: true, playsInline: true, preload: 'metadata' });
  const length = (): number => (Number.isFinite(film.duration) ? film.duration : 0);
  const happened = (event: string): Promise<unknown> =>
    new Promise((done, fail) => {
      film.addEventListener(event, done, { once: true });
      film.addEventListener('error', fail, { once: true });
    });
  const taken = async (): Promise<Poster> => {
    await happened('loadedmetadata');
    film.currentTime = Math.min(0.5, (length() || 1) / 2);
    await happened('seeked');
    const { videoWidth: w, videoHeight: h } = film;
    const blob = await jpegOf(film, { width: w, height: h }, LONG_SIDE, 0.85);
    return { blob, dur: length(), w, h };
  };
  film.src = URL.createObjectURL(file);
  try {
    const late = wait(PATIENCE).then((): Poster => ({ dur: length() }));
    return await Promise.race([taken().catch((): Poster => ({ dur: length() })), late]);
  } finally {
    URL.revokeObjectURL(film.src);
    // Phones have few decoders: this one is free again.
    film.removeAttribute('src');
    film.load();
  }
}
