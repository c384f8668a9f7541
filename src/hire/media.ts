import { sendEach, upload } from '../media/upload';
import { cmUploadVideo } from '../media/upload-video';
import { api } from '../server/requests/api';
import { tell } from '../server/requests/send-form';
import { html } from '../shell/markup';
import { toast } from '../shell/toast';
import type { WorkerMedia } from './types';
import { workerAgain } from './worker';

/** The team adds what it has photographed or filmed of somebody's work. */
export async function v4Media(id: number, picker: HTMLInputElement): Promise<void> {
  const files = [...(picker.files ?? [])];
  if (!files.length) return;
  toast(html`Uploading…`, 60_000);
  const added: WorkerMedia = { gallery: [], videos: [] };
  const notAll = await sendEach(files, async file => {
    const film = file.type.startsWith('video/');
    const { url } = await (film ? cmUploadVideo(file) : upload(file));
    (film ? added.videos : added.gallery).push(url);
  });
  try {
    if (notAll && !added.gallery.length && !added.videos.length) return toast(notAll, 5000);
    // A colleague may have added some during the upload.
    const { gallery, videos } = await api<WorkerMedia>('GET', `hire/workers/${id}/media`);
    await api('POST', `team/workers/${id}/media`, {
      gallery: [...gallery, ...added.gallery],
      videos: [...videos, ...added.videos],
    });
    toast(notAll ?? html`Added`, notAll && 5000);
    await workerAgain(id);
  } catch (error) {
    tell(error);
  } finally {
    picker.value = '';
  }
}
