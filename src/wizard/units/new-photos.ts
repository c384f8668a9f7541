/*
 * Holds the photos chosen for a unit before it is added, and draws their tiles with a picker
 * beside them. `photosOf` makes the list with the functions that keep, draw and report it; adding
 * and deleting hand that object to the shared photo code, which works through them.
 */
import { MOST_PHOTOS } from '../../places/limits';
import { keptEach } from '../../server/account/kept';
import { begunBy } from '../../server/account/person';
import { type Html, html, nothing } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { filesOf } from '../media/adding';
import { addPhotos, type Chosen, type ChosenPhotos, chosen, picture, setPhotos } from '../media/chosen';
import { qzwSess, shows, UNITS } from '../state';
import { type Units, unitsOf } from './state';

/** Photos of a unit that is being added. */

export function photosOf(at: Units): ChosenPhotos {
  // Made once for each `Units` object, so drawing, adding and deleting all work on the same list.
  if (at.photos) return at.photos;
  const { draft } = at;
  const by = begunBy();
  const phone = keptEach<Chosen[]>('qzw-unit-photos', by);
  at.photos = {
    list: [],
    by,
    // Kept under the draft's id, so that the photos for one listing do not turn up at another.
    left: () => phone.of(draft.id),
    keep: list => phone.put(draft.id, list),
    draw() {
      // Draws only while this draft's units step is open, as a change may come when another screen
      // is shown.
      if (shows(draft, UNITS)) draw($('unP'), newPhotos(at));
    },
    says: (now, refused) => unitsSay(at, now, refused),
  };
  return at.photos;
}

/** What is being done with the photos of this screen; then why some were refused, or `done`. */
export function unitsSay({ draft }: Units, now: Html | undefined, refused: Html[], done = nothing): void {
  if (!shows(draft, UNITS)) return;
  // Refusals wait while something is still being done, and are then shown as an error; without
  // any, `done` is shown.
  const isWrong = !now && refused.length > 0;
  qzwStatus(isWrong ? html`${refused.map(one => html`${one} `)}` : (now ?? done), isWrong);
}

export function newPhotos(at: Units): Html {
  const { list } = photosOf(at);
  return html`<div class="m-tiles">${list.map(
    (one, i) =>
      html`<div class="m-tile ${!one.url && 'way'}">${picture(one)}${dropTile(photoNo(i), tap('unPhDel', i))}</div>`,
  )}${
    list.length < MOST_PHOTOS &&
    filePicker('image', html`＋ Photos`, on('change', 'unPhAdd', self), { many: true, look: 'm-more' })
  }</div>`;
}

export async function unPhAdd(picker: HTMLInputElement): Promise<void> {
  const photos = photosOf(unitsOf(qzwSess!.it!));
  const all = filesOf(picker);
  // Takes as many as there is room for: with two places left and five files, the first two are
  // added and one message tells of the limit.
  const files = all.slice(0, MOST_PHOTOS - photos.list.length);
  const tooMany = files.length < all.length ? [html`${MOST_PHOTOS} photos at most — remove one first`] : [];
  await addPhotos(photos, chosen(files), tooMany);
}

export function unPhDel(index: number): void {
  const photos = photosOf(unitsOf(qzwSess!.it!));
  // The index is the tile's place when it was drawn. `toSpliced` leaves the old list as it is and
  // gives `setPhotos` a new one.
  setPhotos(photos, photos.list.toSpliced(index, 1));
}
