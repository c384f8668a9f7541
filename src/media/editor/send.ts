import { html } from '../../shell/markup';
import { hush, toast } from '../../shell/toast';
import { filmForm } from '../film-form';
import { QZLightUp } from '../reel/light-copy';
import type { UploadedVideo } from '../types';
import { sendPhoto } from '../upload';
import { cmXhr } from '../upload-form';
import { mediaEdit } from './editor';
import type { EditedMedia, EditorOptions } from './state';

export interface SentMedia {
  kind: EditedMedia['kind'];
  url: string;
  /** The first picture of a film. */
  poster?: string;
}

/** Sends what was edited; the lighter copy of a film follows by itself. */
async function medUploadResult({ kind, blob, poster, light }: EditedMedia): Promise<SentMedia> {
  if (kind === 'image') return { kind, url: (await sendPhoto(blob)).url };
  const sent = await cmXhr<UploadedVideo>('upload/video', await filmForm(blob, poster));
  QZLightUp(light, sent.url);
  return { kind, ...sent };
}

/** Has somebody edit a photo or a film and sends it; nothing when they close the editor. */
export async function editAndSend(
  source: Blob | string,
  options?: EditorOptions,
): Promise<SentMedia | undefined> {
  let sent: SentMedia | undefined;
  const edited = await mediaEdit(source, {
    ...options,
    use: async result => {
      toast(result.kind === 'image' ? html`Uploading…` : html`Uploading the clip…`, 120_000);
      sent = await medUploadResult(result).finally(hush);
    },
  });
  return edited && sent;
}
