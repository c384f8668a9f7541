import { RequestFailure } from '../server/requests/failure';
import { around } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

/** Bytes of a film that a phone makes lighter before it is sent. */
const HEAVY = 6_000_000;

/** A line is not kept busy with a film that nobody could see to its end. */
async function refuseCut(file: File): Promise<void> {
  const { CUT, isCut } = await import('./unreadable');
  if (await isCut(file)) throw new RequestFailure('refused', CUT);
}

export function installMedia(): void {
  addOperations(operations);
  around('cmUploadVideo', 'whole video', async (next, ...film) => {
    await refuseCut(film[0]);
    return next(...film);
  });
  around('cmUploadVideo', 'lighter video', async (next, file, onProgress, stop) => {
    const second = (share: number): void => onProgress?.(0.5 + share / 2);
    if (file.size <= HEAVY) return next(file, second, stop);
    const { lighterFilm } = await import('./reel/lighter');
    const { file: lighter, light } = await lighterFilm(file, share => onProgress?.(share / 2));
    const sent = await next(lighter, second, stop);
    if (light) void import('./reel/light-copy').then(({ QZLightUp }) => QZLightUp(light, sent.url));
    return sent;
  });
}
