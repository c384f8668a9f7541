import { addPhoto, sendEach, upload } from '../media/upload';
import { cmUploadVideo } from '../media/upload-video';
import { api } from '../server/requests/api';
import { html } from '../shell/markup';
import { toast } from '../shell/toast';
import type { WorkerMedia } from './types';
import { workerAgain } from './worker';

/** The team adds what it has photographed or filmed of somebody's work. */
export async function v4Media(id: number, picker: HTMLInputElement): Promise<void> {
  const files = [...(picker.files ?? [])];
  if (!files.length) return;
  picker.value = '';
  toast(html`Uploading…`, 60_000);
  const notAll = await sendEach(files, file =>
    file.type.startsWith('video/')
      ? addPhoto(file, url => save(id, 'videos', url), cmUploadVideo)
      : addPhoto(file, url => save(id, 'gallery', url), upload),
  );
  toast(notAll ?? html`Added`, notAll && 5000);
  await workerAgain(id);
}

async function save(id: number, kind: keyof WorkerMedia, url: string): Promise<void> {
  // A colleague may have added some during the upload, and an answer that was lost this one.
  const media = await api<WorkerMedia>('GET', `hire/workers/${id}/media`);
  if (!media[kind].includes(url))
    await api('POST', `team/workers/${id}/media`, { ...media, [kind]: [...media[kind], url] });
}
