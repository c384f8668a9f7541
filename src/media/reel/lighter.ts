import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import type { Progress } from '../upload-form';
import { QZReel, type Reel } from './reel';

/** A large film made lighter for phones; where that fails it stays as it is. */
export async function lighterFilm(file: File, onProgress: Progress): Promise<Pick<Reel, 'file' | 'light'>> {
  toast(html`Making the video lighter for phones…`, 4000);
  const reel = await QZReel(file, onProgress).catch(() => undefined);
  return reel && reel.file.size < file.size ? reel : { file };
}
