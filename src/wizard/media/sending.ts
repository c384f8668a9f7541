import { v310Get, v310Put } from '../../server/copies/catalogue-store';
import { QZLightUp } from '../../server/reel/light-copy';
import type { UploadedVideo } from '../../server/types';
import { sendPhoto } from '../../server/upload';
import { cmXhr } from '../../server/upload-form';
import { type Html, html } from '../../shell/markup';
import { qzwStatus } from '../panel/panel';
import { hasToWait, qzwQueue } from '../queue';
import { type PhotoMeta, qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { drawClips, drawMedia } from './media';

/**
 * Photos and films on their way to the server. They belong to the draft for which they were chosen, whatever opens and
 * closes; until they are there the phone keeps them, also when the app is closed.
 */

export const [MOST_PHOTOS, MOST_CLIPS] = [8, 4];

export interface Outgoing {
  file: File;
  /** As it was called on the phone. */
  name: string;
  /** Of a photo. */
  meta?: PhotoMeta;
  /** Of a film. */
  poster?: Blob | null;
  light?: Blob;
}

interface Line {
  list: Outgoing[];
  /** Those that went out since the line was last empty. */
  gone: number;
  running: boolean;
  /** What went wrong with files that were left out. */
  warnings: Html[];
  /** What is being done with a film. */
  film?: Html;
  filmFailed?: boolean;
}

const lines = new Map<number, Line>();

export function lineOf({ id }: ListingDraft): Line {
  const line = lines.get(id) ?? { list: [], gone: 0, running: false, warnings: [] };
  lines.set(id, line);
  return line;
}

export const isFilm = ({ file }: Outgoing): boolean => file.type.startsWith('video');

export const waitingPhotos = (draft: ListingDraft): Outgoing[] =>
  lineOf(draft).list.filter(one => !isFilm(one));

const keyOf = ({ id }: ListingDraft): string => `qzw-media-${id}`;
const keep = (draft: ListingDraft): Promise<void> => {
  const { list } = lineOf(draft);
  return v310Put(keyOf(draft), list.length ? list : undefined);
};

/** Says in the status line how far it is, where the draft shows. */
export function says(draft: ListingDraft, text: Html): void {
  if (qzwSess?.it === draft) qzwStatus(text);
}

/** What is being done with a draft's film. */
export function saysOfFilm(draft: ListingDraft, film?: Html, filmFailed = false): void {
  Object.assign(lineOf(draft), { film, filmFailed });
  drawClips(draft);
}

/** Sends a photo or a film after those that wait already. */
export async function sendLater(draft: ListingDraft, one: Outgoing): Promise<void> {
  lineOf(draft).list.push(one);
  drawMedia(draft);
  await keep(draft);
  void sendAll(draft);
}

/** What an earlier day left on the phone goes out now. */
export async function sendKept(draft: ListingDraft): Promise<void> {
  if (lines.has(draft.id)) return;
  const line = lineOf(draft);
  line.list.push(...((await v310Get<Outgoing[]>(keyOf(draft))) ?? []));
  if (!line.list.length) return;
  drawMedia(draft);
  void sendAll(draft);
}

/** The draft is gone for good, and so is what was meant for it. */
export function forgetMedia(draft: ListingDraft): void {
  lineOf(draft).list.length = 0;
  void keep(draft);
}

async function sendAll(draft: ListingDraft): Promise<void> {
  const line = lineOf(draft);
  if (line.running) return;
  line.running = true;
  while (line.list.length) {
    // A film takes long: photos that were chosen after it go first.
    const next = line.list.find(one => !isFilm(one)) ?? line.list[0]!;
    try {
      await (isFilm(next) ? sendFilm(draft, next) : sendOne(draft, next));
    } catch (error) {
      if (hasToWait(error)) {
        tellWaiting(draft, next);
        await signal();
        continue;
      }
      const reason = (error as Error).message;
      if (isFilm(next)) saysOfFilm(draft, html`Could not add the video: ${reason}`, true);
      else line.warnings.push(html`${next.name}: ${reason}`);
    }
    line.gone++;
    line.list = line.list.filter(one => one !== next);
    await keep(draft);
    drawMedia(draft);
  }
  Object.assign(line, { gone: 0, running: false });
}

async function sendOne(draft: ListingDraft, { file, meta }: Outgoing): Promise<void> {
  const { gone } = lineOf(draft);
  says(draft, html`Photo ${gone + 1} of ${gone + waitingPhotos(draft).length}: uploading…`);
  const { url } = await sendPhoto(file);
  if (qzwSess?.it === draft && meta) qzwSess.meta[url] = meta;
  qzwQueue({ photos: [...draft.photos, url].slice(0, MOST_PHOTOS) }, draft);
}

async function sendFilm(draft: ListingDraft, { file, poster, light }: Outgoing): Promise<void> {
  saysOfFilm(draft, html`Uploading the reel…`);
  const form = new FormData();
  form.append('video', file, file.name);
  if (poster) form.append('poster', poster, 'poster.jpg');
  const answer = await cmXhr<UploadedVideo>('upload/video', form);
  QZLightUp(light, answer.url);
  const clip = { url: answer.url, ...(answer.poster && { poster: answer.poster }) };
  saysOfFilm(draft);
  qzwQueue({ clips: [...draft.clips, clip].slice(0, MOST_CLIPS) }, draft);
}

function tellWaiting(draft: ListingDraft, next: Outgoing): void {
  says(draft, html`No signal — saved on this phone`);
  if (isFilm(next))
    saysOfFilm(draft, html`The video is kept on this phone and goes out with the next signal`);
}

/** Until it is worth trying again, ms. */
const AGAIN = 15_000;

const signal = (): Promise<unknown> =>
  new Promise(done => {
    setTimeout(done, AGAIN);
    addEventListener('online', done, { once: true });
  });
