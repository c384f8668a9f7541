/*
 * Opens a sheet with the captain's profile of the first boat in 'boats/mine' and sends the edited
 * form back with a PATCH. v316CaptEdit has to run first: it fills known and tags, on which the
 * saving and the names in NAMES rely. A picked photo is not read from the form but kept in module
 * state by v316Photo, until a save succeeds or the editor is opened again.
 */
import type { Captain, CaptainList, MyBoats } from './types';
import './choice.css';
import { upload } from '../../media/upload';
import { needAccount } from '../../server/account/need-account';
import { type Names, onePhoto, saveShared } from '../../server/changed/changed';
import { oldStands } from '../../server/changed/old-stands';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { chips } from '../../shell/parts/chips';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';

/** What a captain tells guests of themselves. */

/** The picture that was picked, until it is saved. */
let photo: File | undefined;
/** The profile as it was read, and what guests can be told to expect, by key. */
let known: Captain;
/**
 * Stays empty when the list cannot be read; the form then has no such choice.
 */
let tags: CaptainList['tags'] = {};

/** The form for a captain's own profile. */
export async function v316CaptEdit(): Promise<void> {
  if (!needAccount(call('v316CaptEdit'))) return;
  const boats = await api<MyBoats>('GET', 'boats/mine').catch(tell);
  if (!boats) return;
  const [boat] = boats.boats;
  // Without a boat there is no profile to edit, so the captain's tab opens instead.
  if (!boat) {
    toast(html`Register your boat first`, 3500);
    return void run(call('openBoat', undefined, undefined, { tab: 'captain' }));
  }
  // Started before the profile is asked for, so that both are read at the same time. A failure
  // here gives undefined and does not keep the form from opening.
  const reading = api<CaptainList>('GET', 'captains').catch(() => undefined);
  // Without what stands there now, saving would empty it.
  const captain = await api<Captain>('GET', `captains/${boat.id}`).catch(tell);
  if (!captain) return;
  // Otherwise a picture picked in an earlier sheet and never saved would go out with this form.
  photo = undefined;
  known = captain;
  tags = (await reading)?.tags ?? {};
  openSheet(editor(boat.id, captain));
}

/**
 * Years of 0 are shown as '0'; only null or undefined leaves the field empty.
 */
const editor = (boat: number, captain: Captain): Html =>
  html`${sheetHead(html`My captain profile`)}${oldStands(captain.changes)}<form ${on('submit', 'v316CaptSave', boat, self)}><label class="field">About you<textarea name="bio" rows="3" maxlength="500">${
    captain.bio
  }</textarea></label>${field('whole', 'years', 'Years at sea', {
    value: captain.years == null ? '' : String(captain.years),
    more: html`min="0" max="80"`,
  })}${field('text', 'languages', 'Languages', {
    value: captain.languages,
    placeholder: html`Kiswahili, English, Italian`,
    more: html`maxlength="120"`,
  })}${
    Object.keys(tags).length > 0 &&
    html`<fieldset class="chooser" aria-label="What guests can expect">${chips(
      'checkbox',
      'tags',
      Object.entries(tags).map(([key, text]) => [key, html`${serverText(text)}`]),
      captain.tags,
    )}</fieldset>`
  }<div class="x-stack"><label class="btn">Your photo<input class="cc-f" type="file" accept="image/*" ${on(
    'change',
    'v316Photo',
    self,
  )}></label><button class="btn gold">Save</button></div></form>`;

export function v316Photo(input: HTMLInputElement): void {
  // A picker that comes back with no file also drops the picture picked before.
  photo = input.files?.[0];
  if (photo) toast(html`Photo ready`);
}

/** What the owner of a boat and its captain may have changed at once. */
type Sent = Partial<Record<'bio' | 'years' | 'languages' | 'photo', string>> & { tags?: string[] };
/**
 * The tags are sent as keys, so they are turned into their texts here, which needs the list read
 * by v316CaptEdit.
 */
const NAMES: Names<Sent> = {
  bio: 'About you',
  years: 'Years at sea',
  languages: 'Languages',
  photo: ['Your photo', onePhoto],
  tags: ['What guests can expect', (keys = []) => dotted(...keys.map(key => serverText(tags[key]!)))],
};

/** Sends what the form says. What could not be shown, and a photo that was not picked, stay as they are. */
export function v316CaptSave(boat: number, form: HTMLFormElement): Promise<void> {
  const save = async (): Promise<void> => {
    const [bio, years, languages] = ['bio', 'years', 'languages'].map(name => typed(form, name));
    // The tags go along only if the form had boxes for them: with boxes and none ticked an empty
    // list is sent, without boxes the key is left out. In the same way photo is missing unless one
    // was picked.
    const sent: Sent = {
      bio,
      years,
      languages,
      ...(photo && { photo: (await upload(photo)).url }),
      ...(form.elements.namedItem('tags') && { tags: new FormData(form).getAll('tags').map(String) }),
    };
    const saved = await saveShared(known, sent, NAMES, async body => {
      await api('PATCH', `boats/${boat}/captain`, body);
      return true;
    });
    // Without a save the sheet stays open and the picked photo is kept for another try.
    if (!saved) return;
    // Worked out before photo is cleared on the next line, or it would be false each time.
    const waits = photo !== undefined && known.licence_seen;
    photo = undefined;
    closeSheet();
    if (waits) toast(html`Saved — guests see your new photo once our team has looked at it`);
    else toast(html`Saved — guests see it when they choose a captain`);
  };
  return sendForm(form, 'bio', save, async () => photo && upload(photo));
}
