import { RequestFailure } from '../server/requests/failure';

/** Has somebody edit the photo that they chose in a file field and sends it. Gives its path; nothing when none was chosen. */
export async function funPhoto(field: HTMLInputElement): Promise<string | undefined> {
  const file = field.files?.[0];
  // The same photo can be chosen again.
  field.value = '';
  if (!file) return undefined;
  const { editAndSend } = await import('./editor/send');
  const sent = await editAndSend(file, { ratio: '4:5' });
  if (!sent) throw new RequestFailure('refused', 'Cancelled');
  return sent.poster || sent.url;
}
