/*
 * Shows the photos and reels of a boat as one list of tiles and lets its owner add or remove them.
 * Adding and removing both compute a new list of paths and pass it to `save`, which sends it and
 * redraws the tiles if the same tab still shows. The handlers take `here()` before their first
 * await and use that place to the end, so switching boats during an upload does not move the
 * picture to another boat.
 */
import '../../shell/parts/media-tiles.css';
import { filmForm } from '../../media/film-form';
import { QZLightUp } from '../../media/reel/light-copy';
import { qzwShrink } from '../../media/shrink';
import type { UploadedVideo } from '../../media/types';
import { addPhoto, sendEach } from '../../media/upload';
import { BOAT_PHOTOS, BOAT_REELS } from '../../places/limits';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo, videoNo } from '../../shell/parts/media-tiles';
import { smallPhoto, v331IsVid } from '../../shell/storage/light-copies';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { boatWith, change, here, type Place, sayWhy, shows } from './state';
import type { OwnBoat } from './types';

/** Photos and reels of a boat. They belong to the boat for which they were chosen, whatever is open by then. */

export const photosTab = (boat?: OwnBoat): Html =>
  html`<h2>Photos and a reel</h2><p class="mut">The deck, the cushions, the boat from the water, at sunset. The first photo is the cover. Up to ${BOAT_PHOTOS}, and up to ${BOAT_REELS} reels (made 9:16 and light on the phone).</p>${tiles(
    boat!.photos,
  )}<div class="x-buttons">${filePicker('image', html`＋ Photos`, on('change', 'qzwFPhAdd', self), { many: true })}${filePicker(
    'video',
    html`🎬 ＋ A reel`,
    on('change', 'qzwFVid', self),
  )}</div>`;

/**
 * The index counts photos and reels together, because `qzwFPhDel` uses it to cut from that same
 * mixed list.
 */
const tiles = (photos: string[]): Html =>
  html`<div id="flPh" class="m-tiles">${photos.map(
    (path, at) =>
      html`<div class="m-tile">${
        v331IsVid(path)
          ? html`<span class="fl-reel">🎬</span>`
          : html`<img src="${smallPhoto(img(path))}" alt="">`
      }${dropTile(v331IsVid(path) ? videoNo(at) : photoNo(at), tap('qzwFPhDel', at))}</div>`,
  )}</div>`;

/**
 * Gives an empty list if the boat is no longer in that fleet.
 */
const photosOf = ({ fleet, boat }: Place): string[] => boatWith(boat, fleet)?.photos ?? [];

/**
 * Each path is its own key, so a path that occurs twice becomes one row. Keys keep the order in
 * which they were put in, which matters because the first photo is the cover.
 */
const rowsOf = ({ photos }: Pick<OwnBoat, 'photos'>): Rows<string> =>
  Object.fromEntries(photos.map(path => [path, path]));

/** What somebody else has added or taken off meanwhile stays so. */
async function save(place: Place, photos: string[]): Promise<void> {
  await saveRows(
    boatWith(place.boat, place.fleet)!,
    rowsOf({ photos }),
    rowsOf,
    () => 'Photos',
    (rows, mark) =>
      change('PATCH', `/boats/${place.boat}`, { photos: Object.keys(rows), mark }, undefined, place.fleet),
  );
  if (shows(place)) redraw($('flPh'), tiles(photosOf(place)));
}

const says = (place: Place, text: Word | Html, isError = false): void => {
  // Progress is dropped once the owner has gone elsewhere, but an error still reaches them as a
  // toast.
  if (shows(place)) qzwStatus(text, isError);
  else if (isError) toast(label(text), 5000);
};

/** Each photo is kept as soon as it has arrived, so that a line that breaks costs only the last one. */
export async function qzwFPhAdd(field: HTMLInputElement): Promise<void> {
  const place = here();
  // Copied before the field is emptied below, since that empties its file list too. Emptying it
  // lets the same file be chosen again and still fire a change.
  const chosen = [...(field.files ?? [])];
  const has = photosOf(place).filter(path => !v331IsVid(path)).length;
  // Reels don't count here. If the limit were 10, with 8 photos there and 5 chosen, the first 2
  // would go up. The 0 matters when a boat is already over the limit: a negative end would make
  // `slice` count from the back and let files through.
  const files = chosen.slice(0, Math.max(0, BOAT_PHOTOS - has));
  field.value = '';
  const notAll = await sendEach(files, async file => {
    says(place, 'Making the photo ready…');
    // The list is read again for each upload, so it includes the photos saved just before. A list
    // taken once at the start would lose them.
    await addPhoto((await qzwShrink(file)).file, url => save(place, [...photosOf(place), url]));
  });
  if (notAll) says(place, notAll, true);
  else if (files.length < chosen.length)
    says(place, html`${BOAT_PHOTOS} photos at most — remove one first`, true);
  else says(place, 'Photos saved ✓');
}

export async function qzwFVid(field: HTMLInputElement): Promise<void> {
  const place = here();
  const [file] = field.files ?? [];
  field.value = '';
  if (!file) return;
  if (photosOf(place).filter(v331IsVid).length >= BOAT_REELS)
    return qzwStatus('Two reels at most — remove one first', true);
  says(place, html`Making a 9:16 reel… keep this screen open`);
  try {
    const { QZReel } = await import('../../media/reel/reel');
    const reel = await QZReel(file, share =>
      says(place, html`Making a 9:16 reel… ${Math.round(100 * share)}%`),
    );
    says(place, 'Uploading the reel…');
    const { url } = await api<UploadedVideo>('POST', 'upload/video', await filmForm(reel.file));
    // Has to wait for the upload, because the light copy is handed over together with the url from
    // its answer.
    QZLightUp(reel.light, url);
    await save(place, [...photosOf(place), url]);
    says(place, 'Reel saved ✓');
  } catch (error) {
    says(place, html`${(error as Error).message}`, true);
  }
}

export async function qzwFPhDel(at: number): Promise<void> {
  const place = here();
  try {
    // `toSpliced` returns a new array, so the fleet's own list stays as it was if the change
    // fails.
    await save(place, photosOf(place).toSpliced(at, 1));
    says(place, 'Saved ✓');
  } catch (error) {
    sayWhy(error, place);
  }
}
