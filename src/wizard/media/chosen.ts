import { qzwShrink } from '../../media/shrink';
import type { Beginner } from '../../server/account/person';
import { WAITS } from '../../server/account/saves-itself';
import { v310Get, v310Put } from '../../server/copies/kept-values';
import { newKey } from '../../server/requests/outbox';
import { type Html, html, label } from '../../shell/markup';
import { preview, showAll } from './previews';
import { thumb } from './thumb';
import { smallUp } from './uploads';

/**
 * Photos that were chosen for something that is still being made: a new room, products, rooms that share them. The phone
 * keeps them until that is there, also when the app is closed.
 */

export interface Chosen {
  /** As it was chosen, until it has left the phone, and where that keeps it. */
  file?: File;
  key?: string;
  /** It has been shrunk. */
  ready?: boolean;
  /** None while it is on its way. */
  url?: string;
}

export interface ChosenPhotos<P extends Chosen = Chosen> {
  list: P[];
  /** Whoever has chosen them. */
  by: Beginner;
  /** What an earlier page has left on the phone. */
  left(): P[] | undefined;
  /** Puts them there, without their files; none when nothing waits any more. */
  keep(list?: P[]): void;
  draw(): void;
  /** What is being done with them, and which were refused; nothing is being done once all have left. */
  says(now: Html | undefined, refused: Html[]): void;
  /** What was left is among them. */
  found?: Promise<void>;
  /** Ends when none of them is on its way any more; tells whether one was refused. */
  coming?: Promise<boolean>;
}

/** Files that somebody has just chosen: the phone has them from now on. */
export const chosen = (files: readonly File[]): Chosen[] =>
  files.map(file => {
    const key = `qzw-chosen-${newKey()}`;
    void v310Put(key, file);
    return { file, key };
  });

/** Changes which photos there are. */
export function setPhotos<P extends Chosen>(of: ChosenPhotos<P>, list: P[]): void {
  for (const one of of.list) if (!list.includes(one)) letGo(one);
  of.list = list;
  photosChanged(of);
}

export function photosChanged<P extends Chosen>(of: ChosenPhotos<P>): void {
  of.keep(of.list.length ? of.list.map(one => ({ ...one, file: undefined })) : undefined);
  of.draw();
}

/** The phone need not hold the file any more. */
function letGo(photo: Chosen): void {
  if (photo.key) void v310Put(photo.key, undefined);
  Object.assign(photo, { file: undefined, key: undefined, ready: undefined });
}

/** What an earlier page has left goes on. */
export function findPhotos<P extends Chosen>(of: ChosenPhotos<P>): Promise<void> {
  const found = async (one: P): Promise<P> => ({
    ...one,
    file: one.key ? await v310Get<File>(one.key) : undefined,
  });
  of.found ??= Promise.all((of.left() ?? []).map(found)).then(all => {
    const photos = all.filter(({ url, file }) => url || file);
    if (photos.length) void addPhotos(of, photos);
  });
  return of.found;
}

/** Done once none of them is on its way. False when one was refused: why stands on the screen by then, and perhaps there is another. */
export const haveCome = async ({ list, coming }: ChosenPhotos, photos: Chosen[] = list): Promise<boolean> =>
  photos.every(({ url }) => url) || !(await coming);

/** Sends them after those that are there; `leftOut` says why some of the chosen ones are not among them. */
export async function addPhotos<P extends Chosen>(
  of: ChosenPhotos<P>,
  photos: P[],
  leftOut: Html[] = [],
): Promise<void> {
  if (of.list.every(({ url }) => url)) of.coming = undefined;
  setPhotos(of, [...of.list, ...photos]);
  const sent = sendAll(
    of,
    photos.filter(({ url }) => !url),
    leftOut,
  );
  of.coming = Promise.all([of.coming, sent]).then(all => all.some(Boolean));
  await sent;
}

/** Sixty whole photos are too much for a phone. One that cannot be shrunk goes as it is. */
async function makeReady<P extends Chosen>(of: ChosenPhotos<P>, photo: P): Promise<void> {
  if (photo.file && !photo.ready) {
    const { file } = await qzwShrink(photo.file);
    // Its person may have taken it away meanwhile.
    if (!photo.key) return;
    Object.assign(photo, { file, ready: true });
    await v310Put(photo.key, file);
  }
  await showAll([photo], of.draw);
}

/** One after another, whatever happens to the one before. */
async function sendAll<P extends Chosen>(
  of: ChosenPhotos<P>,
  photos: P[],
  leftOut: Html[],
): Promise<boolean> {
  const refused: Html[] = [];
  const says = (now?: Html): void => of.says(now, [...leftOut, ...refused]);
  const names = photos.map(({ file }) => file!.name);
  // Those that wait for their turn are made ready meanwhile, one at a time.
  let last = Promise.resolve();
  const ready = photos.map(photo => {
    last = last.then(() => makeReady(of, photo)).catch(() => {});
    return last;
  });
  for (const [i, photo] of photos.entries()) {
    if (photo.file) says(html`Photo ${i + 1} of ${photos.length}: making it ready…`);
    await ready[i];
    // Its person has taken it away.
    if (!photo.file) continue;
    try {
      photo.url = await smallUp(photo.file, why => says(label(WAITS[why])), of.by);
      letGo(photo);
      photosChanged(of);
    } catch (error) {
      refused.push(html`${names[i]}: ${(error as Error).message}`);
      setPhotos(
        of,
        of.list.filter(one => one !== photo),
      );
    }
  }
  if (photos.length || leftOut.length) says();
  return refused.length > 0;
}

/** What its tile shows; the tile has the class "way" while it is on its way. */
export function picture(photo: Chosen): Html {
  if (photo.url) return thumb(photo.url);
  const small = preview(photo);
  return html`${small && html`<img src="${small}" alt="">`}<span>On its way…</span>`;
}
