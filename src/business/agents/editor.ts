/*
 * Lets the team edit the page of a business, or add one and go straight on to editing it. ED holds
 * a single draft: `was` is the record as read, `now` the copy that is worked on. Pictures, films
 * and the pin change `now` directly, while typed text stays in the form until keep() collects it,
 * so keep() has to run before the form is drawn anew or saved. Saving compares `now` with `was`
 * and sends just the differing keys. Until then the record on the server stays as it was, though
 * picked files are uploaded at once.
 */
import '../../shell/parts/media-tiles.css';
import { QZPICK } from '../../map/picker/picker';
import { ctr, xyLL } from '../../map/units';
import { vb } from '../../map/view';
import { readProviders } from '../../places/catalogue/providers';
import { LETTERS } from '../../places/limits';
import type { BusinessClip } from '../../places/types';
import { xTeamOnly } from '../../server/account/team-only';
import { type Name, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, input, typed } from '../../shell/parts/form';
import { dropTile, photoNo, videoNo } from '../../shell/parts/media-tiles';
import { sheetHead } from '../../shell/parts/parts';
import { sheetAside } from '../../shell/sheets/sheet-stack';
import { closeSheet, closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { bizAgain } from '../page/page';
import { PROFILE_NAMES } from '../profile-names';
import type { BizEditRecord } from './types';

/** The team keeps the page of a business that has no owner here, or helps the one it has. */

type Target = 'logo' | 'cover' | 'gallery';

/** The business that is being edited: as it was read, and as it stands now. */
const ED = { slug: '', was: {} as BizEditRecord, now: {} as BizEditRecord, next: 'gallery' as Target };

/** The team's editor for the page of a business. */
export async function v34BizEdit(slug: string): Promise<void> {
  if (!xTeamOnly()) return;
  const was = await api<BizEditRecord>('GET', `admin/biz/${slug}`).catch(tell);
  // After a failed request, which tell has dealt with, there is no record and no editor.
  if (!was) return;
  if (!was.level) return toast(html`Your level cannot edit this profile — ask the super admin`);
  // The copy has to be deep: gallery, videos and socials are changed in place, and with a shared
  // array changes() would find no difference. The new `now` object also tells v34BizFiles that
  // another editor has been opened.
  Object.assign(ED, { slug, was, now: structuredClone(was), next: 'gallery' });
  editorAnew();
}

/**
 * Keys of `socials`. The form names its fields `socials.website` and so on, and keep() reads them
 * by the same list; an address under another key stays in the draft untouched.
 */
const NETWORKS = ['website', 'instagram', 'facebook', 'tiktok', 'youtube', 'tripadvisor', 'booking'];
/**
 * The one-line fields, which keep() copies by name. Each of them must be in the form; `bio` is a
 * textarea and is added there.
 */
const TEXTS = [
  'name',
  'kind',
  'tagline',
  'area',
  'hours',
  'phone',
  'whatsapp',
  'email',
  'photo_credit',
] as const;
/**
 * Drawn and read at level `full` alone, as the status is.
 */
const BADGES = ['payout_verified', 'women_owned', 'youth_owned'] as const;

const STATUS: Record<string, Word> = {
  live: 'Live — everyone sees it',
  pending: 'Hidden — waiting',
  suspended: 'Suspended',
};

/**
 * Puts one plus before the digits: "25470" and "+25470" both give "+25470". Empty stays empty, so
 * that the placeholder shows. keep() takes the plus off again.
 */
const plus = (digits: string): string => (digits ? `+${digits.replace('+', '')}` : '');

/** Shows the editor as it was left. */
function editorAnew(): void {
  const { now } = ED;
  const text = (name: (typeof TEXTS)[number], title: Word, placeholder?: Word | Html, more = html``): Html =>
    field('text', name, title, { value: now[name], placeholder, enter: 'next', more });
  const phone = (name: 'phone' | 'whatsapp', title: Word): Html =>
    field('text', name, title, {
      value: plus(now[name]),
      enter: 'next',
      placeholder: html`${'+254…'}`,
      more: html`type="tel" inputmode="tel" maxlength="20"`,
    });
  const tick = (name: (typeof BADGES)[number], words: Word): Html =>
    html`<label class="check"><input type="checkbox" name="${name}" ${now[name] && html`checked`}>${label(words)}</label>`;
  // The record as read travels in `data-from`, from which keep() restores ED.was, so the
  // comparison fits the form even if ED has changed. The line break before the bio is dropped by
  // the HTML parser; without it, a bio that begins with an empty line would lose that line. The
  // pin is tested against null and not for truth, since 0 is a valid coordinate.
  openSheet(
    html`${sheetHead(html`✏️ Edit ${now.name}`, {
      sub: html`${
        now.level === 'full'
          ? html`Admin: you can change everything.`
          : html`Agent: you can change the content. Status and badges are for admins.`
      } ${
        now.claimed
          ? html`The owner has claimed this profile — tell them what you change.`
          : html`Unclaimed — add only what the business has made public.`
      }`,
    })}<form id="bizEd" novalidate data-from="${JSON.stringify(ED.was)}" ${on('submit', 'v34BizSave', self, ED.slug)}><h3>The basics</h3>${text(
      'name',
      'Name',
      undefined,
      html`maxlength="100"`,
    )}${text('kind', 'What it is', 'Guest house, restaurant, dhow captain…', html`maxlength="60"`)}${text(
      'tagline',
      'One line',
      'Shown under the name',
      html`maxlength="140"`,
    )}<label class="field">About<textarea name="bio" rows="4" maxlength="${LETTERS.business}">\n${now.bio}</textarea></label>${text(
      'area',
      'Area',
      'Shela, Zandrel town, Manda…',
      html`maxlength="60"`,
    )}${text('hours', 'Opening hours', html`${'Daily 8:00–22:00' as string}`, html`maxlength="300"`)}<h3>Contacts</h3>${phone(
      'phone',
      'Phone',
    )}${phone('whatsapp', 'WhatsApp')}${text('email', 'Email', undefined, html`type="email" inputmode="email" maxlength="160"`)}<h3>Links</h3>${NETWORKS.map(
      network =>
        field('text', `socials.${network}`, html`${network[0]!.toUpperCase() + network.slice(1)}`, {
          value: now.socials[network] ?? '',
          enter: 'next',
          placeholder: html`${'https://…'}`,
          more: html`inputmode="url" autocapitalize="none" maxlength="200"`,
        }),
    )}<h3>Photos and reels</h3><p class="mut">Upload only photos and videos the business gave you or made public for reuse. Profile picture first, then the cover, then the gallery.</p><div id="beMed" class="m-tiles"></div><p id="beSays" role="status"></p>${text(
      'photo_credit',
      'Photo credit (if the photos are not the owner’s)',
      'Name · licence',
      html`maxlength="120"`,
    )}<h3>Place on the map</h3><p>${
      now.lat == null || now.lng == null
        ? html`No pin yet — this business is not on the map.`
        : html`Pin: ${now.lat.toFixed(5)}, ${now.lng.toFixed(5)}`
    }</p><button type="button" class="btn" ${tap('v34BizPin')}>📍 Set the pin on the map</button>${
      now.level === 'full' &&
      html`<h3>Admin</h3><label class="field">Status<select name="status">${Object.entries(STATUS).map(
        ([key, words]) =>
          html`<option value="${key}" ${key === now.status && html`selected`}>${label(words)}</option>`,
      )}</select></label>${tick('payout_verified', 'Vetted by Marhalo Zandrel')}${tick('women_owned', 'Women-owned')}${tick(
        'youth_owned',
        'Youth-owned',
      )}`
    }<div class="ct-f"><button class="btn gold wide">Save</button></div></form>`,
  );
  // The tiles go into #beMed, which exists once the sheet is open.
  v34BizMed();
}

/** Takes over what stands in the fields. */
function keep(): void {
  const form = $('bizEd') as HTMLFormElement | null;
  // With no form on the page the draft stays as it is.
  if (!form) return;
  // Words of another day come with what they began with.
  ED.was = JSON.parse(form.dataset.from!);
  const { now } = ED;
  for (const name of [...TEXTS, 'bio'] as const) now[name] = typed(form, name);
  // Undoes plus(), so that an untouched "25470", shown as "+25470", does not count as changed.
  for (const name of ['phone', 'whatsapp'] as const) now[name] = now[name].replace(/^\+/, '');
  for (const network of NETWORKS) {
    const address = typed(form, `socials.${network}`);
    // An empty field is written only over an address that was there. Otherwise untouched `{}`
    // would become `{ website: '', … }`, and changes() compares `socials` as a whole. Clearing an
    // existing address stores an empty string.
    if (address || now.socials[network]) now.socials[network] = address;
  }
  // Agents have no status or badge fields in their form, so there is nothing to read and the
  // values stay as they were.
  if (now.level !== 'full') return;
  now.status = typed(form, 'status');
  for (const name of BADGES) now[name] = input(form, name).checked;
}

/** The pin is set on the map; the editor comes back as it was. */
export function v34BizPin(): void {
  // The editor is drawn again from the draft afterwards, so what has been typed must be in it
  // first.
  keep();
  const { lat, lng, name } = ED.now;
  QZPICK({ lat, lng, title: name }, place => {
    // Without a place the old pin stays; the editor is drawn in both cases.
    if (place) Object.assign(ED.now, { lat: place[0], lng: place[1] });
    editorAnew();
  });
}

// ---- pictures and films ----

const NAMES: Record<'logo' | 'cover', Word> = { logo: 'Profile|picture', cover: 'Cover' };

/**
 * The target goes with the files to v34BizFiles. Several may be picked even for the logo or the
 * cover.
 */
const adding = (target: Target, text: Html): Html =>
  filePicker('image/*,video', text, on('change', 'v34BizFiles', self, target), {
    many: true,
    look: 'm-more',
  });

/**
 * An empty path means no picture, and the tile is then a file picker. The 0 passed on dropping is
 * a filler: dropBusinessPhoto uses the position for lists alone.
 */
const single = (which: 'logo' | 'cover'): Html => {
  const path = ED.now[which];
  return path
    ? html`<div class="m-tile"><img src="${smallPhoto(img(path))}" alt="" data-lost="remove"><small>${label(NAMES[which])}</small>${dropTile(label(NAMES[which]), tap('dropBusinessPhoto', which, 0))}</div>`
    : adding(which, html`＋ ${label(NAMES[which])}`);
};

/**
 * Draws the tiles and leaves the rest of the form alone, so typed text survives. Each tile carries
 * its position in the list, so this must run after every change of order or length, or a tap would
 * hit the wrong item.
 */
function v34BizMed(): void {
  const { gallery, videos } = ED.now;
  const photo = (path: string, at: number): Html =>
    html`<div class="m-tile"><img src="${smallPhoto(img(path))}" alt="" data-lost="remove">${dropTile(photoNo(at), tap('dropBusinessPhoto', 'gallery', at))}</div>`;
  const film = ({ poster, hidden }: BusinessClip, at: number): Html =>
    html`<div class="m-tile">${poster && html`<img src="${smallPhoto(img(poster))}" alt="" data-lost="remove">`}${ki('play')}<small>${
      hidden ? html`Draft` : html`Reel ${at + 1}`
    }</small>${dropTile(videoNo(at), tap('dropBusinessPhoto', 'videos', at))}<button type="button" class="more" aria-label="Edit ${videoNo(at)}" ${tap(
      'v36Vid',
      at,
    )}>✎</button></div>`;
  draw(
    $('beMed'),
    join([
      single('logo'),
      single('cover'),
      ...gallery.map(photo),
      ...videos.map(film),
      adding('gallery', html`＋ Photos · reels`),
    ]),
  );
}

export function dropBusinessPhoto(from: Target | 'videos', at: number): void {
  const { now } = ED;
  // A single picture is emptied, while a list closes the gap: dropping 1 from [a, b, c] leaves [a,
  // c], and c then answers to position 1.
  if (from === 'logo' || from === 'cover') now[from] = '';
  else (now[from] as unknown[]).splice(at, 1);
  v34BizMed();
}

/** Sends what was picked, one after the other; the first picture goes where it was asked for, the others into the gallery. */
export async function v34BizFiles(picked: HTMLInputElement, target: Target): Promise<void> {
  const files = [...(picked.files ?? [])];
  // Held for the whole run, as uploads take time: if another business is opened meanwhile, ED.now
  // is a different object and these files still go to the draft they were picked for.
  const { now } = ED;
  let next = target;
  for (const [i, file] of files.entries()) {
    draw($('beSays'), html`Uploading ${i + 1} of ${files.length}…`);
    // Each file has its own try, so one that fails is reported and the next is still sent. The
    // upload code is loaded inside it, and a failure to load counts as well.
    try {
      if (file.type.startsWith('video/')) {
        const { cmUploadVideo } = await import('../../media/upload-video');
        const { url, poster = '' } = await cmUploadVideo(file);
        now.videos.push({ url, poster });
        // Skips the change of `next`, so a film does not use up the place of the picture. With the
        // target `cover`, a film, a.jpg and b.jpg end up in videos, cover and gallery. A failed
        // picture leaves the place free too.
        continue;
      }
      const { upload } = await import('../../media/upload');
      const { url } = await upload(file);
      if (next === 'gallery') now.gallery.push(url);
      else now[next] = url;
      next = 'gallery';
    } catch (error) {
      tell(error);
    }
  }
  draw($('beSays'), html``);
  // Another business may be open by now.
  if (ED.now === now) v34BizMed();
}

export function v36Vid(at: number): void {
  const { caption, hidden } = ED.now.videos[at]!;
  // Opened as `sheet2`, which v36VidSave closes by that name; the editor's own form is needed
  // again for saving.
  openSheet(
    html`${sheetHead(html`Reel ${at + 1}`)}<form id="bizVid" novalidate ${on('submit', 'v36VidSave', at)}>${field(
      'text',
      'caption',
      'Caption (shown under the business name)',
      { value: caption, placeholder: 'Sunset from the roof terrace', more: html`maxlength="140"` },
    )}<label class="check"><input type="checkbox" name="hidden" ${hidden && html`checked`}>Keep as a draft (not shown to guests yet)</label><div class="x-two"><button type="button" class="btn" ${tap(
      'v36VidMove',
      at,
      -1,
    )}>Move earlier</button><button type="button" class="btn" ${tap(
      'v36VidMove',
      at,
      1,
    )}>Move later</button></div><button class="btn gold wide">Done</button><p class="mut">Remember to press Save on the profile afterwards.</p></form>`,
    'sheet2',
  );
}

export function v36VidSave(at: number): void {
  const form = $('bizVid') as HTMLFormElement;
  // An unticked box becomes undefined, which JSON leaves out, so a clip that was read without
  // `hidden` gains no key from it.
  Object.assign(ED.now.videos[at]!, {
    caption: typed(form, 'caption'),
    hidden: input(form, 'hidden').checked || undefined,
  });
  closeSheet('sheet2');
  v34BizMed();
}

export function v36VidMove(at: number, by: number): void {
  const { videos } = ED.now;
  // A position before the first or after the last gives undefined.
  const [one, other] = [videos[at], videos[at + by]];
  // At either end it stays where it is, and its sheet too.
  if (!one || !other) return;
  // Has to come before the swap: `at` still means this film, and afterwards its caption would land
  // on the neighbour. With [a, b, c], moving 1 by -1 gives [b, a, c].
  v36VidSave(at);
  videos[at + by] = one;
  videos[at] = other;
  // v36VidSave has drawn the old order, so the tiles need their new positions.
  v34BizMed();
}

// ---- saving ----

const CHANGED: Record<string, Name<never>> = {
  ...PROFILE_NAMES,
  videos: ['Videos', (all: unknown[]) => html`${all.length} [video|videos]`],
  photo_credit: 'Photo credit (if the photos are not the owner’s)',
  status: ['Status', (status: string) => label(STATUS[status]!)],
  payout_verified: 'Vetted by Marhalo Zandrel',
  women_owned: 'Women-owned',
  youth_owned: 'Youth-owned',
};

/** What was changed; all the rest may have been changed by its owner meanwhile. */
function changes(): Record<string, unknown> {
  const { was, now } = ED;
  // Compared as JSON, since lists and socials are objects. A changed key is sent with its full
  // value: one new photo sends the entire gallery.
  const keys = (Object.keys(now) as (keyof BizEditRecord)[]).filter(
    key => JSON.stringify(now[key]) !== JSON.stringify(was[key]),
  );
  return Object.fromEntries(keys.map(key => [key, now[key]]));
}

export async function v34BizSave(form: HTMLFormElement, slug: string): Promise<void> {
  // Also restores ED.was from the form, so it must run before changes() looks at either side.
  keep();
  await sendForm(form, 'name', async () => {
    const saved = await saveShared(ED.was, changes(), CHANGED, body =>
      api<BizEditRecord>('PATCH', `admin/biz/${slug}`, body),
    );
    // Without a saved record the form stays open with what was typed.
    if (!saved) return;
    closeSheetOf(form);
    toast(html`✅ Saved`);
    // The save has succeeded by now, so a failed reading of the catalogue is passed over and not
    // shown as a failed save.
    await readProviders().catch(() => {});
    await bizAgain(slug);
  });
}

/** The team's form for a business that nobody has claimed yet. */
export function v34BizNew(): void {
  if (!xTeamOnly()) return;
  openSheet(
    html`${sheetHead(html`Add a business`, {
      sub: html`It is listed as unclaimed, with public facts only, until the owner claims it. The pin goes where the map is centred now — you can move it after.`,
    })}<form novalidate ${on('submit', 'addBusiness', self)}>${field('text', 'name', 'Name', {
      enter: 'next',
      more: html`maxlength="100"`,
    })}${field('text', 'kind', 'What it is', {
      enter: 'next',
      placeholder: 'Restaurant, guest house, boat captain…',
      more: html`maxlength="60"`,
    })}${field('text', 'area', 'Area', {
      placeholder: 'Shela, Zandrel town, Manda…',
      more: html`maxlength="60"`,
    })}<button class="btn gold wide">Add and edit</button></form>`,
  );
}

export const addBusiness = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'name', async () => {
    // Read on submit, so the pin goes to the middle of the map view at that moment.
    const [lat, lng] = xyLL(ctr(vb));
    const facts = { name: typed(form, 'name'), kind: typed(form, 'kind'), area: typed(form, 'area') };
    const made = await oneTap<{ slug: string }>('admin/biz', { ...facts, lat, lng });
    if (!made) return;
    await readProviders().catch(() => {});
    // Back from the new page does not lead to this form.
    sheetAside();
    // The page comes first and the editor after it, so that the editor's sheet opens last.
    await run(call('v31Biz', made.slug));
    await v34BizEdit(made.slug);
  });
