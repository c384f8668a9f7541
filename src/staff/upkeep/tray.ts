/*
 * Collects uploaded photos and films in a list stored on the phone and moves the ticked ones into
 * a business's profile. Uploads append to the stored list, and again draws the sheet from it.
 * Ticks are positions in that list, not identities, so code that takes entries out must clear the
 * ticks before it draws. Giving reads the business, sends back its extended lists and empties the
 * tray of those entries only after the server has accepted them. Dropping changes nothing but the
 * phone's list and can be undone.
 */
import './upkeep.css';
import '../../shell/parts/media-tiles.css';
import { sendEach, sendPhoto } from '../../media/upload';
import { cmUploadVideo } from '../../media/upload-video';
import { PV, readProviders } from '../../places/catalogue/providers';
import type { BusinessClip, Provider } from '../../places/types';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { empty, sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { k26Undo } from '../../shell/parts/undo-bar';
import { openSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { storedJson } from '../../shell/storage/stored';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { largePhoto } from '../large-photo';
import type { TrayItem } from './types';

/** Photos and films of businesses wait on this phone until somebody gives them to the business they show. */

const kept = storedJson<TrayItem[]>('qz36-tray', [], [{}]);

const V36 = {
  /** The places in the tray that are ticked. */
  sel: new Set<number>(),
};

const tile = ({ kind, url, poster }: TrayItem, at: number): Html => {
  // A film without a poster has an empty string here and shows just the play icon.
  const picture = kind === 'image' ? url : poster;
  return html`<button class="m-tile uk-t" aria-pressed="${String(V36.sel.has(at))}" aria-label="${
    kind === 'image' ? html`Photo ${at + 1}` : html`Video ${at + 1}`
  }" ${tap('v36TraySel', at, self)}>${
    picture && html`<img src="${smallPhoto(img(picture))}" alt="" loading="lazy" data-lost="remove">`
  }${kind === 'video' && ki('play')}</button>`;
};

/**
 * The tick state is read while the tiles are built, so the stored list and the ticks must both be
 * up to date before this runs.
 */
function inside(): Html {
  const tray = kept.get();
  if (!tray.length) return empty(html`The tray is empty.`, false);
  return html`<div class="m-tiles">${tray.map(tile)}</div><h3>Give the ticked ones to</h3>${searchField(
    'Name of the business',
    on('input', 'v36TrayFind', value),
    { id: 'trayName' },
  )}<div id="trayFound"></div><label class="check"><input type="checkbox" id="trayDrafts"> Add videos as drafts (publish later from the profile)</label><button class="btn wide" ${tap('v36TrayDrop')}>Remove the ticked ones from the tray</button>`;
}

/** Draws what is in the tray; without its sheet nothing happens. */
function again(): void {
  // The typed name is taken out first, because drawing replaces the search field.
  const name = $<HTMLInputElement>('trayName')?.value ?? '';
  draw($('trayIn'), inside());
  // This is the new field, not the one read above. It is missing when the tray is empty or the
  // sheet is closed, and then there is no search to restore.
  const field = $<HTMLInputElement>('trayName');
  if (!field || !name) return;
  field.value = name;
  v36TrayFind(name);
}

export function v36Tray(): void {
  // Ticks live in memory and outlast the sheet, so each opening starts without them.
  V36.sel.clear();
  openSheet(
    html`${sheetHead(html`Media tray`, {
      sub: html`Upload many photos and videos at once, then tick some and give them to a business. Upload only what the business gave you or made public for reuse. The tray is kept on this phone.`,
    })}${filePicker('image/*,video', html`Upload photos and videos`, on('change', 'v36TrayUp', self), {
      many: true,
      look: 'btn wide',
    })}<p class="mut" id="traySays" role="status"></p><div id="trayIn">${inside()}</div>`,
  );
}

/**
 * Turns one file into a tray entry by uploading it. A type that does not start with “video/” takes
 * the photo path, where largePhoto prepares the file before it is sent.
 */
async function sent(file: File): Promise<TrayItem> {
  if (file.type.startsWith('video/')) {
    const { url, poster = '' } = await cmUploadVideo(file);
    return { kind: 'video', url, poster };
  }
  return { kind: 'image', url: (await sendPhoto(await largePhoto(file))).url };
}

/** Sends one after the other; what arrived is in the tray, whatever happens to the next. */
export async function v36TrayUp(picked: HTMLInputElement): Promise<void> {
  // The files are copied into an array because emptying the input also empties its own list.
  // Emptying it lets the same files be picked again and still raise a change event.
  const files = [...(picked.files ?? [])];
  picked.value = '';
  const notAll = await sendEach(files, async (file, at) => {
    draw($('traySays'), html`Uploading ${at + 1} of ${files.length}…`);
    kept.set([...kept.get(), await sent(file)]);
  });
  // Ticks made before or during the upload are dropped, and the tiles are then drawn without them.
  V36.sel.clear();
  draw($('traySays'), html``);
  again();
  if (notAll) toast(notAll, 5000);
}

/**
 * Flips one tick and updates just the pressed tile, so the typed name and the found businesses
 * stay untouched.
 */
export function v36TraySel(at: number, button: HTMLElement): void {
  const on = !V36.sel.has(at);
  if (on) V36.sel.add(at);
  else V36.sel.delete(at);
  button.ariaPressed = String(on);
}

const FEW = 8;

const match = ({ slug, name, kind = '', area }: Provider): Html =>
  html`<button class="x-row" ${tap('v36TrayGive', slug, self)}><span class="x-row-t"><b>${name}</b><small>${dotted(serverText(kind), area)}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/**
 * Looks for the text anywhere in the name, ignoring case and outer spaces. “ Kikoi ” becomes
 * “kikoi” and finds “Kikoi Kona”. Fewer than two characters clear the results, and at most eight
 * businesses are shown.
 */
export function v36TrayFind(typed: string): void {
  const text = typed.trim().toLowerCase();
  const found = (PV.list ?? []).filter(({ name }) => name.toLowerCase().includes(text)).slice(0, FEW);
  draw(
    $('trayFound'),
    text.length < 2
      ? html``
      : found.length
        ? html`<div class="x-card">${found.map(match)}</div>`
        : empty(
            html`No business with that name — add it first (Quick → Super admin → Add a business).`,
            false,
          ),
  );
}

/** What the team's editor keeps of a business, as far as the tray adds to it. */
interface BusinessMedia {
  name: string;
  cover: string;
  gallery: string[];
  videos: BusinessClip[];
  /** Its photos are somebody else's. */
  photo_credit: string;
  /**
   * Read together with the business and returned unchanged when the additions are sent.
   */
  mark?: string;
}

/** The ticked ones go to a business: photos into its gallery, films among its films. */
export async function v36TrayGive(slug: string, button: HTMLButtonElement): Promise<void> {
  // The positions are resolved to entries right away, so later ticks do not change what is given.
  const tray = kept.get();
  const given = tray.filter((_, at) => V36.sel.has(at));
  if (!given.length) return toast(html`Tick some photos or videos first`);
  const photos = given.filter(({ kind }) => kind === 'image').map(({ url }) => url);
  // An unticked box gives undefined instead of false, so the films then carry no value for hidden.
  const hidden = $<HTMLInputElement>('trayDrafts')?.checked || undefined;
  const films = given
    .filter(({ kind }) => kind === 'video')
    .map(({ url, poster }) => ({ url, poster, hidden }));
  await sendOnce(button, async () => {
    // The lists are sent whole, so the present ones must be read first; sending just the additions
    // would leave out what the business already has.
    const was = await api<BusinessMedia>('GET', `admin/biz/${slug}`);
    // With no cover yet, or a credited one, the first given photo becomes the cover. If only films
    // are given there is no such photo, and the old value is sent again.
    await api('PATCH', `admin/biz/${slug}`, {
      mark: was.mark,
      gallery: [...was.gallery, ...photos],
      videos: [...was.videos, ...films],
      // Its own cover stays; one that somebody else took makes room.
      ...((!was.cover || was.photo_credit) && { cover: photos[0] ?? was.cover }),
    });
    // The tray is read again and matched by address, so entries that arrived during the request
    // stay. If the request fails, this is not reached and nothing leaves the tray.
    kept.set(kept.get().filter(({ url }) => !given.some(one => one.url === url)));
    V36.sel.clear();
    toast(html`✅ ${given.length} added to ${was.name}`);
    again();
    // The business has its media by now, so a failed refresh of the providers must not count as a
    // failed gift.
    await readProviders().catch(() => {});
  });
}

export function v36TrayDrop(): void {
  const before = kept.get();
  const gone = before.filter((_, at) => V36.sel.has(at));
  if (!gone.length) return;
  // Both lists come from the same reading, so comparing the objects themselves is enough.
  kept.set(before.filter(one => !gone.includes(one)));
  V36.sel.clear();
  again();
  k26Undo(html`Removed`, () => {
    // The removed entries return at the end, not in their old places. Appending moves no other
    // entry, so ticks made in the meantime still point at the right tiles.
    kept.set([...kept.get(), ...gone]);
    again();
  });
}
