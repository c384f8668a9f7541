import { changeRefused, RequestFailure } from '../server/requests/failure';
import { SV } from '../server/state';

/** Hears how much of a form has gone out, from 0 to 1. */
export type Progress = (share: number) => void;

/**
 * Sends a form that may take minutes and tells how far it is; small ones go through `api`. Breaking it off counts as no
 * network.
 */
export const cmXhr = <T = unknown>(
  path: string,
  form: FormData,
  onProgress?: Progress,
  stop?: AbortSignal,
): Promise<T> =>
  new Promise((done, fail) => {
    if (!SV.base) throw new RequestFailure('no server', 'No connection to Marhalo Zandrel');
    const refused = changeRefused(path);
    if (refused) throw refused;
    stop?.throwIfAborted();
    const request = new XMLHttpRequest();
    request.open('POST', `${SV.base}/api/${path}`);
    request.responseType = 'json';
    if (SV.token) request.setRequestHeader('X-QZ-Token', SV.token);
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      if (lengthComputable) onProgress?.(loaded / total);
    };
    request.onload = () => {
      const { status, response } = request;
      if (status < 400) done(response ?? {});
      else fail(new RequestFailure('refused', response?.error || `Upload failed (${status})`, status));
    };
    request.onerror = request.onabort = () =>
      fail(new RequestFailure('no network', 'No signal — try again on Wi-Fi'));
    stop?.addEventListener('abort', () => request.abort());
    request.send(form);
  });
