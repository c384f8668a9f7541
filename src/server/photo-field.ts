import { html } from '../shell/markup';
import { toast } from '../shell/toast';
import { upload } from './upload';

/** Sends the photo that was chosen in a file field, and gives its path; nothing when none was chosen. */
export async function funPhoto(field: HTMLInputElement): Promise<string | undefined> {
  const file = field.files?.[0];
  if (!file) return undefined;
  toast(html`Uploading…`);
  try {
    return (await upload(file)).url;
  } finally {
    // The same photo can be chosen again.
    field.value = '';
  }
}
