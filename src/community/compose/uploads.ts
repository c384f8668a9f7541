import { upload } from '../../media/upload';
import { cmUploadVideo } from '../../media/upload-video';
import { needAccount } from '../../server/account/need-account';
import { v310Put } from '../../server/copies/kept-values';
import { signal } from '../../server/link/offline-banner';
import { isRefused } from '../../server/requests/answer';
import { noNetwork } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { CM } from '../state';
import type { PostMedia, SentMedia } from '../types';

/** The way of pictures and films to the server, for any list of them. `redraw` shows the list again. */

const MOST = 10;

/** Adds picked files to a list and uploads them. Done when each of them is up, refused, or waits for a signal. */
export async function cmAdd(
  files: Iterable<File>,
  kind: PostMedia['kind'],
  list: PostMedia[] = CM.media,
  redraw = (): void => {},
): Promise<void> {
  if (!needAccount(call('go', 'jamii'))) return;
  for (const file of files) {
    if (list.length >= MOST) {
      toast(html`Ten photos or videos per post`);
      break;
    }
    list.push({ kind, file, local: URL.createObjectURL(file) });
  }
  await uploadAll(list, redraw);
}

const underWay = new WeakMap<PostMedia[], Promise<void>>();

/** Uploads what a list still holds as files, one after another; what was broken off begins again. */
export function uploadAll(list: PostMedia[], redraw: () => void): Promise<void> {
  for (const one of list) if (one.file) one.prog ??= 0;
  redraw();
  const all = underWay.get(list) ?? oneByOne(list, redraw).finally(() => underWay.delete(list));
  underWay.set(list, all);
  return all;
}

async function oneByOne(list: PostMedia[], redraw: () => void): Promise<void> {
  for (;;) {
    const next = list.find(({ file, prog }) => file && prog !== undefined);
    if (!next) return;
    CM.busy++;
    try {
      await send(next);
    } catch (error) {
      if (list.includes(next)) failed(next, error, list, redraw);
    } finally {
      CM.busy--;
      redraw();
    }
  }
}

async function send(one: PostMedia): Promise<void> {
  const file = one.file!;
  one.stop = new AbortController();
  const progress = (share: number): void => {
    one.prog = share;
    barOf(one)?.style.setProperty('width', percent(one));
  };
  const sent =
    one.kind === 'video' ? await cmUploadVideo(file, progress, one.stop.signal) : await upload(file);
  Object.assign(one, sent, { prog: 1, file: undefined, stop: undefined });
}

export const percent = ({ prog = 0 }: PostMedia): string => `${Math.round(prog * 100)}%`;

/** The bar on the tile of a file, while one is shown. */
const barOf = ({ local }: PostMedia): HTMLElement | null => document.querySelector(`[data-of="${local}"]`);

/** What the server will never take leaves the list. Anything else rests, and what would come after it too. */
function failed(one: PostMedia, error: unknown, list: PostMedia[], redraw: () => void): void {
  if (isRefused(error)) takeOut(list, one);
  else for (const other of list) if (other.file) other.prog = undefined;
  if (!noNetwork(error)) return tell(error);
  // Once its sheet is closed, a large film does not try again and again by itself.
  void signal().then(() => {
    if (list.some(other => barOf(other)?.closest('.sheet.on'))) void uploadAll(list, redraw);
  });
}

/** Takes one out of a list, also while it is on its way. */
export function takeOut(list: PostMedia[], one: PostMedia | undefined): void {
  if (!one || !list.includes(one)) return;
  list.splice(list.indexOf(one), 1);
  one.stop?.abort();
  if (one.kept) void v310Put(one.kept, undefined);
}

/** Whether a post has to wait for its pictures and films. */
export const uploading = (list: PostMedia[]): boolean => CM.busy > 0 || list.some(({ url }) => !url);

/** What a post shows, as the server takes it. */
export const sentMedia = (list: PostMedia[]): SentMedia[] =>
  list.flatMap(({ kind, url, poster = null, w = null, h = null }) =>
    url ? [{ kind, url, poster, w, h }] : [],
  );
