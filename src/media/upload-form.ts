import { type Api, api } from '../server/requests/api';
import { noNetwork, RequestFailure } from '../server/requests/failure';
import type { Progress } from '../server/requests/send-files';

export type { Progress } from '../server/requests/send-files';

/** Sends a form that may take minutes and tells how far it is. Breaking it off counts as no network. */
export async function cmXhr<T = unknown>(
  path: string,
  form: FormData,
  onProgress?: Progress,
  stop?: AbortSignal,
): Promise<T> {
  stop?.throwIfAborted();
  try {
    return await (api as Api)<T>('POST', path, form, { signal: stop, onProgress });
  } catch (error) {
    if (noNetwork(error)) throw new RequestFailure('no network', 'No signal — try again on Wi-Fi');
    if (error instanceof RequestFailure && error.isMute)
      throw new RequestFailure('refused', `Upload failed (${error.status})`, error.status);
    throw error;
  }
}
