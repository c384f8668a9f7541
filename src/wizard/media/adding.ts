import { MOST_CLIPS, MOST_PHOTOS } from '../../places/limits';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { $ } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { qzwQueue } from '../queue';
import { qzwSess } from '../state';
import { failed } from '../steps/act';
import type { ListingDraft } from '../types';
import { drawMedia } from './media';
import { saysOfFilm, sendLater } from './sending';
import { lineOf, type Outgoing, waitingPhotos } from './waiting';

/** Takes chosen photos and films, and puts them in their order. */

/** Takes the files out of their field, so that the same one can be chosen again. */
export function filesOf(field: HTMLInputElement): File[] {
  const files = [...(field.files ?? [])];
  field.value = '';
  return files;
}

/** Opens the editor on each chosen photo; what is done with one goes out while the next one is edited. */
export async function qzwAddPh(field: HTMLInputElement): Promise<void> {
  const draft = qzwSess!.it!;
  const room = MOST_PHOTOS - draft.photos.length - waitingPhotos(draft).length;
  lineOf(draft).warnings = [];
  const chosen = filesOf(field);
  const photos = chosen.slice(0, room);
  if (photos.length < chosen.length)
    lineOf(draft).warnings.push(html`${MOST_PHOTOS} photos at most — remove one first`);
  let asTheyAre = false;
  for (const [at, photo] of photos.entries()) {
    const title = photos.length > 1 ? html`Photo ${at + 1} of ${photos.length}` : undefined;
    const all = at + 1 < photos.length ? () => (asTheyAre = true) : undefined;
    const media = asTheyAre ? { file: photo, name: photo.name } : await edited(photo, title, all);
    if (!media) continue;
    if (!media.film || hasRoomForFilm(draft)) {
      await sendLater(draft, media);
      // It stands among the videos, further down than the photo that it was.
      if (media.film) $('qzwClips')?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    } else {
      lineOf(draft).warnings.push(html`${photo.name}: there is room for 4 videos`);
      drawMedia(draft);
    }
  }
}

const hasRoomForFilm = (draft: ListingDraft): boolean =>
  draft.clips.length + lineOf(draft).list.filter(({ film }) => film).length < MOST_CLIPS;

/** What a photo became in the editor; nothing when it was closed. One that cannot be edited here goes out as it is. */
async function edited(photo: File, title?: Html, all?: () => void): Promise<Outgoing | undefined> {
  const { name } = photo;
  try {
    const { mediaEdit } = await import('../../media/editor/editor');
    const media = await mediaEdit(photo, { ratio: 'orig', title, all });
    if (!media) return undefined;
    const { kind, blob, poster = null, light } = media;
    const file = new File([blob], name, { type: blob.type });
    return kind === 'image' ? { file, name } : { file, name, film: true, poster, light };
  } catch {
    return { file: photo, name };
  }
}

export type PhotoMove = 'del' | 'cover' | 'left' | 'right';

export function moved(photos: readonly string[], at: number, move: PhotoMove): string[] {
  const others = photos.filter((_, one) => one !== at);
  const to = { del: -1, cover: 0, left: at - 1, right: at + 1 }[move];
  return move === 'del' ? others : others.toSpliced(to, 0, photos[at]!);
}

/** Removes a photo, makes it the cover, or lets it change places with its neighbour. */
export function qzwPh(at: number, move: PhotoMove): void {
  const draft = qzwSess!.it!;
  qzwQueue({ photos: moved(draft.photos, at, move) });
  drawMedia(draft);
}

export async function qzwAddVid(field: HTMLInputElement): Promise<void> {
  const draft = qzwSess!.it!;
  const [chosen] = filesOf(field);
  if (!chosen) return;
  saysOfFilm(draft, html`Making a 9:16 reel… keep this screen open`);
  try {
    const { QZReel } = await import('../../media/reel/reel');
    let told = 0;
    const reel = await QZReel(chosen, share => {
      const percent = Math.round(100 * share);
      if (percent !== told) saysOfFilm(draft, html`Making a 9:16 reel… ${percent}%`);
      told = percent;
    });
    await sendLater(draft, { name: chosen.name, film: true, ...reel });
  } catch (error) {
    saysOfFilm(draft, html`Could not add the video: ${(error as Error).message}`, true);
  }
}

export function qzwClipDel(at: number): void {
  const draft = qzwSess!.it!;
  qzwQueue({ clips: draft.clips.toSpliced(at, 1) });
  drawMedia(draft);
}

/** The town may show the films of the business. */
export async function qzwShareReels(box: HTMLInputElement): Promise<void> {
  const draft = qzwSess!.it!;
  const on = box.checked;
  try {
    await api('PATCH', ofBusiness(draft.business.slug, 'provider/share-reels'), { on });
    draft.share_reels = on;
    if (qzwSess?.it === draft) qzwStatus(on ? 'Your videos can be featured ✓' : 'Saved ✓');
  } catch (error) {
    box.checked = !on;
    failed(draft, error);
  }
}
