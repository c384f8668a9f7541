/*
 * Opens a sheet in which a place is written or changed, and sends the result to the server. One
 * module-wide draft holds the values being edited, and a second object holds the values they began
 * with; saving compares the two. The sheet is rebuilt from the draft when the person returns from
 * the map, so the fields have to be copied into the draft before the sheet is left. The basic
 * fields and the profile go to different addresses, the profile first. The server's answers go
 * into the team's kept list, and a finished save also refreshes the public places.
 */
import '../../shell/parts/media-tiles.css';
import './places.css';
import { showOnMap } from '../../map/moving/fly-to';
import { type Place, plPick, QZPICK } from '../../map/picker/picker';
import { llXY, M_PER_UNIT } from '../../map/units';
import { vb } from '../../map/view';
import { type PlaceDraft, pinHere, showSpot, spotLine, typeField } from '../../places/adding/place-fields';
import { PL_CAT, PL_EMO } from '../../places/catalogue/place-types';
import { plRefresh } from '../../places/catalogue/public-places';
import { MOST_PHOTOS } from '../../places/limits';
import type { PublicPlace } from '../../places/types';
import { xTeamOnly } from '../../server/account/team-only';
import { type Names, photosText, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { type Html, html, join, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, fieldError, typed } from '../../shell/parts/form';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { stuLocal } from '../../shell/text/phone';
import { hush, toast } from '../../shell/toast';
import { keepPlace, teamPlace } from './kept-list';

/** The team puts public places on the map and keeps them true: at once, for everybody. */

/** The place as it is being written, and as it was. */
let draft: PlaceDraft = {};
/**
 * The base that saveShared and profileChanged compare with. It moves on when the profile has been
 * saved, and keep() takes it back from the form's data-from.
 */
let was: PlaceDraft = {};

/** Opens a place, one that is only begun, or a new one; `at` is its new pin. */
export function xTeamPlace(place?: PlaceDraft | null, at?: Place): void {
  if (!xTeamOnly()) return;
  // The photos get an array of their own, so adding or dropping one in the draft leaves the kept
  // place alone. It also makes draft.photos an array for a place without photos, which v327PlDraw
  // relies on.
  draft = { ...place, photos: [...(place?.photos ?? [])] };
  // A deep copy, because the photos of the draft are changed in place. It is taken before the new
  // pin is set, so a pin passed in counts as a change: a place at latitude 1 opened with `at` at 2
  // has was.lat 1 and draft.lat 2.
  was = structuredClone(draft);
  if (at) [draft.lat, draft.lng] = at;
  form();
}

/** Shows the editor as it was left. */
function form(): void {
  const { id, name, cat, kind, phone, hours, note } = draft;
  // The form of a known place carries `was` as JSON, which keep() reads back. The profile part
  // needs an id because its address contains one, so a new place gets it after its first save.
  openSheet(
    html`${sheetHead(id ? html`📍 Edit place` : html`📍 Add a place to the map`, {
      sub: html`It is on the map for everyone as soon as you save — no app update.`,
    })}<form id="plEd" novalidate ${id && html`data-from="${JSON.stringify(was)}"`} ${on('submit', 'xTeamPlaceSave', self, id)}>${field(
      'text',
      'name',
      'Name',
      {
        value: name,
        enter: 'next',
        more: html`maxlength="100"`,
      },
    )}${typeField('Type', cat)}${field('text', 'kind', 'What it is (optional)', {
      value: kind,
      enter: 'next',
      placeholder: 'Pharmacy · ATM · Fish landing · Water point',
      more: html`maxlength="60"`,
    })}${field('text', 'phone', 'Phone (optional)', {
      value: stuLocal(phone),
      enter: 'next',
      placeholder: html`${'07…'}`,
      more: html`type="tel" inputmode="tel" maxlength="20"`,
    })}${field('text', 'hours', 'Opening hours (optional)', {
      value: hours,
      enter: 'next',
      placeholder: html`${'mon-sat 08:00-20:00'}`,
      more: html`maxlength="120"`,
    })}${field('text', 'note', 'Note (optional)', { value: note, more: html`maxlength="300"` })}<h3>Where</h3>${spotLine(
      draft,
    )}<div class="x-two"><button type="button" class="btn" ${tap(
      'xTeamPlaceGPS',
    )}>📡 Use my GPS</button><button type="button" class="btn" ${tap(
      'xTeamPlacePick',
    )}>👆 Tap on the map</button></div>${id && profile()}<button class="btn gold wide">${
      id ? html`Save changes` : html`Put it on the map`
    }</button></form>`,
  );
  // The tiles come last because #plPh is in the page only once the sheet is open.
  v327PlDraw();
}

const sheet = (): HTMLFormElement | null => $('plEd') as HTMLFormElement | null;

/**
 * These serve both as field names in the form and as keys of the draft, so a name added here needs
 * an input of the same name.
 */
const FIELDS = ['name', 'cat', 'kind', 'phone', 'hours', 'note'] as const;
const PROFILE = ['about', 'visit'] as const;

/** Takes over what stands in the fields. */
function keep(): void {
  // The form must still be in the page, so callers run this before they hand over to the map
  // picker.
  const open = sheet()!;
  // Words of another day come with what they began with.
  if (open.dataset.from) was = JSON.parse(open.dataset.from);
  for (const name of FIELDS) draft[name] = typed(open, name);
  // The two text areas exist only in the form of a place with an id.
  if (draft.id) for (const name of PROFILE) draft[name] = typed(open, name);
}

/**
 * pinHere gets the draft itself and not a copy, since saving takes lat and lng from there.
 */
export const xTeamPlaceGPS = (): void =>
  pinHere(sheet()!, draft, {
    without: html`No GPS on this device — tap on the map instead`,
    failed: html`Could not get GPS — tap on the map instead`,
    rough: 60,
  });

export function xTeamPlacePick(): void {
  keep();
  plPick(place => {
    // Without a place the old pin stays. The form comes back either way, with the typed words from
    // the draft.
    if (place) [draft.lat, draft.lng] = place;
    form();
    showSpot();
  });
}

/**
 * An entry is a title, a title with a function that turns the value into text, or false. The keys
 * match the body built in xTeamPlaceSave. The emoji follows from the type, and lat speaks for the
 * pair: -2.27 becomes “-2.27000”.
 */
const NAMES: Names<Pick<PlaceDraft, (typeof FIELDS)[number] | 'emoji' | 'lat' | 'lng'>> = {
  name: 'Name',
  cat: ['Type', cat => label(PL_CAT[cat!]!)],
  emoji: false,
  kind: 'What it is (optional)',
  phone: 'Phone (optional)',
  hours: 'Opening hours (optional)',
  note: 'Note (optional)',
  lat: ['Where', lat => lat?.toFixed(5)],
  lng: false,
};
const PROFILE_NAMES: Names<Pick<PlaceDraft, 'about' | 'visit' | 'photos'>> = {
  about: 'About',
  visit: 'Visitor notes (dress code, prayer times, entry fee, when to visit)',
  photos: ['Photos', photosText],
};

/**
 * 120 metres expressed in map units, the widest view shown after a save.
 */
const SAVED_W = 120 / M_PER_UNIT;

export function xTeamPlaceSave(sent: HTMLFormElement, id?: number): unknown {
  keep();
  const { name, cat, kind, phone, hours, note, lat, lng } = draft;
  if (!name) return fieldError(sent, 'name', 'Give it a name');
  // Only undefined means that there is no pin, so a latitude of 0 passes.
  if (lat === undefined) return toast(html`Pin it first — GPS or tap on the map`);
  return sendForm(sent, 'name', async () => {
    // The emoji is derived from the chosen type. A phone number left as the form showed it goes
    // back in its stored form: 39041123456 is shown as +39041123456, and that text counts as
    // unchanged.
    const body = { name, cat, emoji: PL_EMO[cat!], kind, phone, hours, note, lat, lng };
    // The form shows it as people here dial it.
    if (phone === stuLocal(was.phone)) body.phone = was.phone;
    // If the person goes back to the form during the profile step, the basic fields are not sent
    // either.
    if (id && profileChanged() && !(await sendProfile())) return;
    // A change is compared with the old values first; a new place has none, so its whole body is
    // sent.
    const saved = id
      ? await saveShared(was, body, NAMES, changes => api<PublicPlace>('PATCH', `team/places/${id}`, changes))
      : await oneTap<PublicPlace>('team/places', body);
    if (!saved) return;
    keepPlace(saved);
    const stays = closeSheetOf(sent);
    toast(html`✅ ${saved.name} is on the map`);
    void plRefresh(true);
    // Zooms in but not out. If SAVED_W were 60, a view 500 units wide would shrink to 60, and one
    // 40 wide would stay at 40.
    if (stays) showOnMap(llXY(saved.lat, saved.lng), Math.min(vb[2], SAVED_W), 600);
  });
}

// ---- the profile: its story, what visitors should know, photos ----

/** Opens the team's editor for a place of the map. */
export const v327PlEdit = (id: number): void => {
  // Before the team's list has been read, this looks among the public places, so the editor can
  // open from there too.
  const place = teamPlace(id);
  if (place) xTeamPlace(place);
  else toast(html`Open Edit the map first`);
};

/**
 * An HTML parser drops one line break right after the opening tag. The extra one is there for
 * that, so a text that itself begins with a line break keeps it.
 */
const area = (name: (typeof PROFILE)[number], title: Html, rows: number): Html =>
  html`<label class="field">${title}<textarea name="${name}" rows="${rows}" maxlength="1000">\n${draft[name]}</textarea></label>`;

const profile = (): Html =>
  html`<h3>The place’s profile</h3>${area('about', html`About (what it is, its story)`, 3)}${area(
    'visit',
    html`Visitor notes (dress code, prayer times, entry fee, when to visit)`,
    2,
  )}<h3>Photos (up to ${MOST_PHOTOS})</h3><div id="plPh" class="m-tiles"></div><div class="x-two"><button type="button" class="btn" ${tap(
    'v327PlPin',
  )}>🗺 Pick on the map</button><button type="button" class="btn" ${tap(
    'v327PlSave',
    self,
  )}>Save the profile</button></div>`;

function v327PlDraw(): void {
  // All tiles are drawn anew because their drop buttons carry an index: after dropping photo 0 of
  // three, the former 1 is 0.
  const photos = draft.photos!;
  draw(
    $('plPh'),
    html`${join(
      photos.map(
        (path, at) =>
          html`<div class="m-tile"><img src="${smallPhoto(img(path))}" alt="" data-lost="remove">${dropTile(photoNo(at), tap('dropPlacePhoto', at))}</div>`,
      ),
    )}${
      photos.length < MOST_PHOTOS &&
      filePicker('image', html`＋ Photos`, on('change', 'v327PlPh', self), { many: true, look: 'm-more' })
    }`,
  );
}

export function dropPlacePhoto(at: number): void {
  // This changes the draft alone; the server learns of it when the profile is saved.
  draft.photos!.splice(at, 1);
  v327PlDraw();
}

/** Sends the chosen photos one after the other, as many as there is room for. */
export async function v327PlPh(picked: HTMLInputElement): Promise<void> {
  // Holding on to this array keeps late uploads with the place they were chosen for, even when the
  // draft has been replaced meanwhile.
  const photos = draft.photos!;
  const chosen = [...(picked.files ?? [])];
  // The cut is made before anything is uploaded. If the limit were 6 and 4 photos were there, the
  // first 2 of 5 chosen files would go.
  const files = chosen.slice(0, MOST_PHOTOS - photos.length);
  const goesOn = html`Uploading…`;
  toast(goesOn, 60_000);
  const { sendEach, upload } = await import('../../media/upload');
  const notAll = await sendEach(files, async file => {
    photos.push((await upload(file)).url);
    // Another place may be open by now.
    if (draft.photos === photos) v327PlDraw();
  });
  // The message from sendEach comes before the one about the limit. With neither, the waiting
  // toast is taken away by the same object that showed it.
  if (notAll) toast(notAll, 4000);
  else if (files.length < chosen.length) toast(html`${MOST_PHOTOS} photos at most — remove one first`);
  else hush(goesOn);
}

/** Moves the place at once; the editor comes back as it was. */
export function v327PlPin(): void {
  keep();
  const { id, name, lat, lng } = draft;
  QZPICK({ lat, lng, title: name }, async place => {
    if (place) {
      [draft.lat, draft.lng] = place;
      // The form returns before the request goes out, so editing goes on while the pin is sent.
      // The move holds even if the form is then left unsaved.
      form();
      await movePlace(id!, place, html`📍 Moved — live on the map`);
    } else form();
  });
}

/**
 * Sends lat and lng alone, so other unsaved words stay out of it. A failure is told here and does
 * not reach the caller.
 */
export async function movePlace(id: number, [lat, lng]: Place, done: Html): Promise<void> {
  try {
    keepPlace(await api<PublicPlace>('PATCH', `team/places/${id}`, { lat, lng }));
    toast(done);
    await plRefresh(true);
  } catch (error) {
    tell(error);
  }
}

/**
 * A missing text equals an empty one. Photos are compared as JSON, so a different order counts as
 * a change.
 */
const profileChanged = (): boolean =>
  PROFILE.some(name => draft[name] !== (was[name] ?? '')) ||
  JSON.stringify(draft.photos) !== JSON.stringify(was.photos);

/** Nothing when its person went back to the form. */
async function sendProfile(): Promise<PublicPlace | undefined> {
  const { id, about, visit, photos } = draft;
  const saved = await saveShared(was, { about, visit, photos }, PROFILE_NAMES, body =>
    api<PublicPlace>('PATCH', `team/places/${id}/profile`, body),
  );
  if (!saved) return undefined;
  keepPlace(saved);
  // The mark stays the one of what the other fields show.
  was = { ...was, about: saved.about, visit: saved.visit, photos: [...(saved.photos ?? [])] };
  // Without this, the next keep() would bring back the profile from before the save. The form may
  // be closed by now, hence the question mark.
  sheet()?.setAttribute('data-from', JSON.stringify(was));
  return saved;
}

export async function v327PlSave(button: HTMLButtonElement): Promise<void> {
  keep();
  // Saves the profile alone and leaves the sheet open. It does not ask profileChanged first.
  await sendOnce(button, async () => {
    if (!(await sendProfile())) return;
    toast(html`Saved — live on the map`);
    await plRefresh(true);
  });
}
