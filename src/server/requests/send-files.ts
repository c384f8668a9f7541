import { unanswered } from './failure';

/** Hears how much of a form has gone out, from 0 to 1. */
export type Progress = (share: number) => void;

/** What a server has answered, as text. */
export interface Answered {
  status: number;
  ok: boolean;
  text: string;
}

/** Nothing more will come after so long without a sign, ms: the last bytes leave the phone’s own buffer unseen. */
const STILL = 120_000;

/** Sends a form with files. On a bad line that takes minutes: as long as something moves, it goes on. */
export const sendFiles = (
  url: string,
  {
    method,
    headers,
    body,
    signal,
  }: { method: string; headers: object; body: FormData; signal?: AbortSignal },
  onProgress?: Progress,
): Promise<Answered> =>
  new Promise((done, fail) => {
    const request = new XMLHttpRequest();
    let still: ReturnType<typeof setTimeout> | undefined;
    const moves = (): void => {
      clearTimeout(still);
      still = setTimeout(() => request.abort(), STILL);
    };
    const lost = (): void => fail(unanswered());
    if (signal?.aborted) return lost();
    signal?.addEventListener('abort', () => request.abort());
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      moves();
      if (lengthComputable) onProgress?.(loaded / total);
    };
    request.onprogress = moves;
    request.onload = () => {
      const { status, responseText: text } = request;
      done({ status, ok: status >= 200 && status < 300, text });
    };
    request.onerror = request.onabort = lost;
    request.onloadend = () => clearTimeout(still);
    moves();
    request.send(body);
  });

/** So much of a file tells it from others, bytes. */
const TELLS = 65_536;

/**
 * What a form says, to compare it with one that was sent before: files by their size and how they begin, and a film without
 * its first picture, which is not made in time each time.
 */
export const saidIn = (form: FormData): Promise<unknown[]> =>
  Promise.all(
    [...form]
      .filter(([name]) => name !== 'poster')
      .map(async ([name, value]) =>
        typeof value === 'string' ? [name, value] : [name, value.size, await value.slice(0, TELLS).text()],
      ),
  );
