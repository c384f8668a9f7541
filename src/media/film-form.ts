import { RequestFailure } from '../server/requests/failure';
import { UNREADABLE } from './unreadable';

/** The form in which a film goes up: without the place where it was made, or not at all. */
export async function filmForm(film: Blob, poster?: Blob | null): Promise<FormData> {
  const { cleaned } = await import('./cleaned');
  const clean = await cleaned(film);
  if (!clean) throw new RequestFailure('refused', UNREADABLE);
  const form = new FormData();
  form.append('video', clean, clean.type === 'video/mp4' ? 'film.mp4' : 'film.webm');
  if (poster) form.append('poster', poster, 'poster.jpg');
  return form;
}
