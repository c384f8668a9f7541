import { sendEach } from '../../media/upload';
import { MOST_PHOTOS } from '../../places/limits';
import { keptEach } from '../../server/account/kept';
import { v310Get, v310Put } from '../../server/copies/kept-values';
import { newKey } from '../../server/requests/outbox';
import { type Html, html, nothing } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { filesOf } from '../media/adding';
import { thumb } from '../media/thumb';
import { noSignal, photoUp } from '../media/uploads';
import { qzwSess, shows, UNITS } from '../state';
import { type NewPhoto, type Units, unitsOf } from './state';

/** Photos of a unit that is being added: the phone keeps them until it is there, also when the app is closed. */

type OnPhone = Pick<NewPhoto, 'url' | 'key'>;

/** By the listing to which it is added. */
const phone = keptEach<OnPhone[]>('qzw-unit-photos');

/** Changes which photos there are. */
export function setPhotos(at: Units, photos: NewPhoto[]): void {
  for (const one of at.photos) if (!photos.includes(one)) letGo(one);
  at.photos = photos;
  keep(at);
}

function keep(at: Units): void {
  const { draft, photos } = at;
  phone.put(draft.id, photos.length ? photos.map(({ url, key }) => ({ url, key })) : undefined);
  drawPhotos(at);
}

/** The phone need not hold the file any more. */
function letGo(photo: NewPhoto): void {
  if (photo.key) void v310Put(photo.key, undefined);
  Object.assign(photo, { file: undefined, key: undefined });
}

/** What an earlier page has left goes on. */
export function findPhotos(at: Units): Promise<void> {
  const found = async ({ url, key }: OnPhone): Promise<NewPhoto> => ({
    url,
    key,
    file: key ? await v310Get<File>(key) : undefined,
  });
  const left = phone.of(at.draft.id) ?? [];
  at.found ??= Promise.all(left.map(found)).then(all => {
    const photos = all.filter(({ url, file }) => url || file);
    if (photos.length) void add(at, photos);
  });
  return at.found;
}

function drawPhotos(at: Units): void {
  if (shows(at.draft, UNITS)) draw($('unP'), newPhotos(at));
}

export const newPhotos = ({ photos }: Units): Html =>
  html`<div class="m-tiles">${photos.map(
    ({ small, url }, i) =>
      html`<div class="m-tile ${!url && 'way'}">${
        url ? thumb(url) : html`${small && html`<img src="${small}" alt="">`}<b>On its way…</b>`
      }${dropTile(photoNo(i), tap('unPhDel', i))}</div>`,
  )}${
    photos.length < MOST_PHOTOS &&
    filePicker('image', html`＋ Photos`, on('change', 'unPhAdd', self), { many: true, look: 'm-more' })
  }</div>`;

export async function unPhAdd(picker: HTMLInputElement): Promise<void> {
  const at = unitsOf(qzwSess!.it!);
  const chosen = filesOf(picker);
  const files = chosen.slice(0, MOST_PHOTOS - at.photos.length);
  const tooMany = files.length < chosen.length && html`${MOST_PHOTOS} photos at most — remove one first`;
  const photos = files.map(file => ({ file, key: `qzw-unit-${newKey()}` }));
  for (const { file, key } of photos) void v310Put(key, file);
  await add(at, photos, tooMany);
}

async function add(at: Units, photos: NewPhoto[], tooMany: Html | false = false): Promise<void> {
  const says = (text: Html, bad = false): void => {
    if (shows(at.draft, UNITS)) qzwStatus(text, bad);
  };
  if (at.photos.every(({ url }) => url)) at.coming = undefined;
  setPhotos(at, [...at.photos, ...photos]);
  const waiting = photos.filter(({ url }) => !url);
  const sent = sendEach(
    waiting.map(({ file }) => file!),
    (_, i) => send(at, waiting[i]!, () => says(noSignal())),
  );
  at.coming = Promise.all([at.coming, sent]).then(all => all.some(Boolean));
  const wrong = (await sent) || tooMany;
  says(wrong || nothing, wrong !== false);
}

/** One that is refused goes; whoever has taken it away meanwhile does without it. */
async function send(at: Units, photo: NewPhoto, waits: () => void): Promise<void> {
  if (!at.photos.includes(photo)) return;
  try {
    photo.url = await photoUp(photo.file!, waits, small => {
      photo.small = small;
      drawPhotos(at);
    });
    letGo(photo);
    keep(at);
  } catch (error) {
    setPhotos(
      at,
      at.photos.filter(one => one !== photo),
    );
    throw error;
  }
}

export function unPhDel(index: number): void {
  const at = unitsOf(qzwSess!.it!);
  setPhotos(at, at.photos.toSpliced(index, 1));
}
