/*
 * Draws the photos tab and carries out what is done in it, with three ways of saving. Changes to
 * the gallery alter STU.gal and stay on the device until a save sends them. A new logo or cover is
 * sent at once through stuSave. Videos have requests of their own, and the list in the answer
 * replaces the one in STU.p. stuPhotos returns empty boxes for the tiles, so stuPhotosWire has to
 * follow once they are on the page. Longer work remembers the slug it began with, because another
 * business may be open when it ends.
 */
import { isSure } from '../../shell/parts/ask';
import './photos.css';
import '../../shell/parts/media-tiles.css';
import type { SentMedia } from '../../media/editor/send';
import type { EditorOptions } from '../../media/editor/state';
import { GALLERY_PHOTOS, GALLERY_VIDEOS } from '../../places/limits';
import { ofBusiness } from '../../server/account/of-business';
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, join, nothing } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo, videoNo } from '../../shell/parts/media-tiles';
import { toast } from '../../shell/toast';
import type { ProviderProfile } from '../types';
import { saveButton } from './fields';
import { stuT } from './photo';
import { stuSave } from './save';
import { markUnsent, STU } from './state';

/** The pictures and films on the page of a business. */

/** How many it may have: the town's team can set that. */
const most = (): NonNullable<ProviderProfile['most']> =>
  STU.p!.most ?? { photos: GALLERY_PHOTOS, videos: GALLERY_VIDEOS };

export const stuPhotos = (p: ProviderProfile): Html =>
  html`<h3>Cover and logo</h3><div class="stu-cov">${p.cover && html`<img src="${img(p.cover)}" alt="">`}${
    p.logo
      ? html`<img class="stu-logo" src="${stuT(p.logo)}" alt="">`
      : html`<span class="stu-logo">${ki('shop')}</span>`
  }</div><div class="x-buttons">${filePicker(
    'image',
    p.logo ? html`Change logo` : html`Add logo`,
    on('change', 'stuPic', self, 'logo'),
  )}${filePicker(
    'image',
    p.cover ? html`Change cover` : html`Add cover`,
    on('change', 'stuPic', self, 'cover'),
  )}</div><h3>Gallery — up to ${most().photos}: your place, food, boat, team, view</h3><div id="stuGal" class="m-tiles"></div><p class="mut">Tip: daylight, landscape, no filters. The first gallery photo shows on the map card.</p><h3>Videos — up to ${most().videos} short clips (under a minute each)</h3><div id="stuVid" class="m-tiles"></div><p id="stuVidS" role="status"></p>${saveButton(tap('stuSaveAll', self), html`Save photos`)}`;

export function stuPhotosWire(): void {
  stuGalDraw();
  stuVidDraw();
}

/** What guests see at once, and what waits until the business is approved. */
const seenNow = (): boolean => STU.p!.status === 'live';

/**
 * The whole list goes out in its order, so moved and removed photos need no requests of their own.
 */
export const photoFields = (): Record<string, unknown> => ({ gallery: STU.gal });

export const photosSaved = (): Html => (seenNow() ? html`✅ Photos saved — live now` : html`✅ Photos saved`);

// ---- a picked picture ----

/** Takes the picked files out of their field, so that the same one can be picked again. */
function filesOf(field: HTMLInputElement): File[] {
  // The files are copied into an array first, because clearing the field empties its own list too.
  const files = [...(field.files ?? [])];
  field.value = '';
  return files;
}

/** What a picked picture became in the editor, sent; nothing when the person thinks better of it. */
async function edited(file: File, shape: EditorOptions): Promise<SentMedia | undefined> {
  // The editor is loaded only when a picture is picked. The import stands inside the try, so a
  // failure to load it is told like a failure to send. Callers get undefined either way, the same
  // as when the person backs out.
  try {
    const { editAndSend } = await import('../../media/editor/send');
    return await editAndSend(file, shape);
  } catch (error) {
    tell(error);
    return undefined;
  }
}

// ---- the gallery ----

function stuGalDraw(): void {
  // The first tile gets no "Earlier" button and the last no "Later", so a single photo has
  // neither. The taps carry positions, which go stale with any change of the list: whatever alters
  // STU.gal must draw again.
  const last = STU.gal.length - 1;
  const tile = (path: string, at: number): Html =>
    html`<div class="m-tile"><img src="${stuT(path)}" alt="">${dropTile(photoNo(at), tap('stuGalDel', at))}${
      at > 0 &&
      html`<button class="less" aria-label="Earlier: ${photoNo(at)}" ${tap('stuMv', at, -1)}>‹</button>`
    }${at < last && html`<button class="more" aria-label="Later: ${photoNo(at)}" ${tap('stuMv', at, 1)}>›</button>`}</div>`;
  const adding = filePicker('image', html`＋ Add photos`, on('change', 'stuGalAdd', self), {
    many: true,
    look: 'm-more',
  });
  // The tile for adding disappears once the gallery is full.
  draw($('stuGal'), join([...STU.gal.map(tile), STU.gal.length < most().photos && adding]));
  // Adding, moving and removing all end in this draw, so the mark is brought up to date in one
  // place. It also runs on the first draw, when nothing has changed yet.
  markUnsent();
}

/**
 * The photo is taken out first and put back into the shortened list. With a, b, c, moving b by 1
 * leaves a, c, and inserting at 2 gives a, c, b. Moving the first by -1 would insert at -1, which
 * counts from the end; the missing button keeps that from happening.
 */
export function stuMv(at: number, by: number): void {
  const [photo] = STU.gal.splice(at, 1);
  STU.gal.splice(at + by, 0, photo!);
  stuGalDraw();
}

export function stuGalDel(at: number): void {
  STU.gal.splice(at, 1);
  stuGalDraw();
}

export async function stuGalAdd(field: HTMLInputElement): Promise<void> {
  const { slug } = STU.p!;
  let added = false;
  const picked = filesOf(field);
  const { photos } = most();
  // With room for 10 and 8 there, 5 picked files are cut to 2. The floor of 0 matters when the
  // gallery is over its limit: slice(0, -2) would keep all but the last two files instead of none.
  const files = picked.slice(0, Math.max(0, photos - STU.gal.length));
  // One file after another, since each goes through the editor and waits for the person.
  for (const file of files) {
    const media = await edited(file, { title: 'Gallery photo', ratio: '4:5' });
    // A photo that moves by now is a film.
    if (media?.kind === 'video') await addVideo(slug, media).catch(tell);
    // Another business may be open by now.
    if (STU.p?.slug !== slug) return;
    // Skips a film, which has been handled above, and a picture that was given up or failed. The
    // remaining files still get their turn.
    if (media?.kind !== 'image') continue;
    // Each photo is drawn as soon as it is sent, so it is on the page while the next one is being
    // edited.
    STU.gal.push(media.url);
    added = true;
    stuGalDraw();
  }
  // Speaks only of files that were cut for lack of room; a picture given up in the editor does not
  // count.
  const notAll = files.length < picked.length && html`${photos} photos at most — remove one first`;
  if (added || notAll) toast(dotted(added && html`Added — tap Save photos`, notAll), 4000);
}

// ---- logo and cover ----

const SHAPES: Record<'logo' | 'cover', EditorOptions> = {
  logo: { title: 'Logo', ratio: '1:1', long: 800 },
  cover: { title: 'Cover', ratio: '16:9', long: 1600 },
};

/** Saves a new logo or cover at once, and with it what was changed in the gallery. */
export async function stuPic(field: HTMLInputElement, which: 'logo' | 'cover'): Promise<void> {
  const { slug } = STU.p!;
  const [file] = filesOf(field);
  const media = file && (await edited(file, SHAPES[which]));
  // A picture that became a film gives its still image here. An empty poster falls through to the
  // url as well, which ?? would not allow.
  const path = media?.poster || media?.url;
  // Stops when nothing was picked, when the editor gave nothing, or when another business is open
  // by now: stuSave writes to the open one, so going on would put the picture on the wrong page.
  if (!path || STU.p?.slug !== slug) return;
  await stuSave(
    { [which]: path, gallery: STU.gal },
    null,
    which === 'logo' ? html`✅ Logo saved` : html`✅ Cover saved`,
  );
}

// ---- films ----

/** The businesses to which one is on its way. */
const sending = new Set<string>();

function stuVidDraw(): void {
  const { videos, slug } = STU.p!;
  const tile = ({ url, poster }: ProviderProfile['videos'][number], at: number): Html =>
    html`<div class="m-tile">${poster && html`<img src="${stuT(poster)}" alt="">`}${ki('play')}${dropTile(videoNo(at), tap('stuVidDel', url))}</div>`;
  const adding = filePicker('video', html`＋ Add video`, on('change', 'stuVidAdd', self), {
    look: 'm-more',
  });
  // While a film is on its way for this business the tile for adding is gone, so a second one
  // cannot be started from it. Another business is not held up by that.
  const takes = videos.length < most().videos && !sending.has(slug);
  draw($('stuVid'), join([...videos.map(tile), takes && adding]));
}

const says = (text: Html): void => draw($('stuVidS'), text);

/** A film takes minutes: it goes to the business that it was picked for, whichever is open then. */
export async function stuVidAdd(field: HTMLInputElement): Promise<void> {
  const [file] = filesOf(field);
  if (!file) return;
  const { slug } = STU.p!;
  // The share runs from 0 to 1: 0.256 is shown as 26%.
  const goes = (share: number): void => says(html`Uploading ${Math.round(share * 100)}%`);
  // Marked before the draw, which is what takes the adding tile away.
  sending.add(slug);
  stuVidDraw();
  goes(0);
  try {
    const { cmUploadVideo } = await import('../../media/upload-video');
    const { url, poster } = await cmUploadVideo(file, goes);
    await addVideo(slug, { url, poster });
  } catch (error) {
    tell(error);
  }
  // Reached after success and failure alike; otherwise this business could not add another film.
  // addVideo has drawn the tiles while the mark was still set, so a further draw is needed to
  // bring the adding tile back.
  sending.delete(slug);
  if (STU.p?.slug === slug) stuVidDraw();
  says(nothing);
}

/**
 * Failures are left to the caller, and both callers pass them to tell.
 */
async function addVideo(slug: string, { url, poster }: Pick<SentMedia, 'url' | 'poster'>): Promise<void> {
  showVideos(slug, await api('POST', ofBusiness(slug, 'provider/videos'), { url, poster }));
  toast(seenNow() ? html`🎬 Video added — live now` : html`🎬 Video added`);
}

export async function stuVidDel(url: string): Promise<void> {
  if (!(await isSure(html`Remove this video?`, { yes: html`Remove it` }))) return;
  try {
    const { slug } = STU.p!;
    showVideos(slug, await api('DELETE', ofBusiness(slug, 'provider/videos'), { url }));
  } catch (error) {
    tell(error);
  }
}

/**
 * The answer holds the full list, so it replaces the old one instead of being merged. When another
 * business is open it is dropped, as STU.p is then not the one it belongs to.
 */
function showVideos(slug: string, { videos }: Pick<ProviderProfile, 'videos'>): void {
  if (STU.p?.slug !== slug) return;
  STU.p.videos = videos;
  stuVidDraw();
}
