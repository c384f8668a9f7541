/*
 * Draws the form for registering or editing a person and sends it. The worker comes from OFFICE,
 * which the office sheet fills, so that has to be loaded before the form opens. A photo is
 * uploaded as soon as it is picked, but its address waits in a hidden field until the form is
 * saved. Saving patches a known person through saveShared, which gets the old values beside the
 * new ones, or creates a new one, and then returns to the People tab.
 */
import './office.css';
import { funPhoto } from '../../media/photo-field';
import { LETTERS } from '../../places/limits';
import { type Names, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, input, numberIn, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { asDialled, stuLocal } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { forgetServices, shortName } from '../services';
import type { HireCheck, HireService, OfficeWorker } from '../types';
import { OFFICE } from './state';

/** Registers somebody who has come to the office, and changes what is known of them. */

const CHECKS: Record<HireCheck, Word> = {
  id: 'ID card checked',
  photo: 'Photo taken',
  references: '2 references called',
  good_conduct: 'Police good-conduct certificate',
  first_aid: 'First aid',
  licence: 'Licence (boat / trade)',
  certificate: 'Certificate',
  portfolio: 'Portfolio seen',
};

const STATES: OfficeWorker['status'][] = ['waiting', 'live', 'paused', 'removed'];

export function hireReg(id?: number): void {
  // Without an id nobody is found, and the same form opens empty for a new person.
  const worker = OFFICE.workers.find(one => one.id === id);
  openSheet(
    html`${sheetHead(worker ? html`Edit ${worker.name}` : html`Register a person`, {
      sub: html`Only after they came to HQ in person. Babysitters need a police good-conduct certificate.`,
      back: tap('hireTeam', 'people'),
    })}${form(worker)}`,
  );
}

/**
 * A new person has the id 0 in the submit operation. hireRegSave relies on it being falsy to leave
 * out the status and to say Registered.
 */
const form = (worker?: OfficeWorker): Html =>
  html`<form novalidate ${on('submit', 'hireRegSave', worker?.id ?? 0, self)}>${text('name', 'Full name', worker?.name, 80)}<label class="field">Service<select name="service">${OFFICE.services.map(
    ({ id, emoji, name }) =>
      html`<option value="${id}" ${id === worker?.service && 'selected'}>${emoji} ${serverText(name)}</option>`,
  )}</select></label>${text('hq_no', 'HQ number', worker?.hq_no, 20, html`QZ-0001`)}${ticks(
    'Also does',
    'also',
    OFFICE.services.map(service => [service.id, serviceTick(service)]),
    worker?.also,
  )}<div class="x-two">${phone('phone', 'Phone', worker?.phone)}${phone('whatsapp', 'WhatsApp', worker?.whatsapp)}</div><div class="x-two">${field(
    'whole',
    'years',
    'Years of experience',
    { value: worker?.years?.toString(), enter: 'next', more: html`min="0" max="80"` },
  )}${text('area', 'Area', worker?.area, 80, html`Shela, Langoni…`)}</div>${text(
    'languages',
    'Languages',
    worker?.languages,
    120,
    html`Kiswahili, English, Italian`,
  )}<label class="field">About them (what guests read)<textarea name="bio" rows="3" maxlength="${LETTERS.worker}" dir="auto">${worker?.bio}</textarea></label>${photo(
    worker?.photo,
  )}${ticks(
    'Checks done at HQ',
    'checks',
    Object.entries(CHECKS).map(([key, name]) => [key, label(name)]),
    worker?.checks,
  )}${worker && status(worker)}<button class="btn gold wide">${worker ? html`Save` : html`Register — SMS them`}</button></form>`;

const text = (name: string, title: Word, value = '', longest = 200, placeholder?: Html): Html =>
  field('text', name, title, { value, placeholder, enter: 'next', more: html`maxlength="${longest}"` });

/**
 * The number is shown in its local form and turned back by asDialled when an edit is saved. The
 * two have to stay a pair, or a number would change by being opened and saved.
 */
const phone = (name: string, title: Word, value?: string): Html =>
  field('text', name, title, {
    value: stuLocal(value),
    enter: 'next',
    more: html`type="tel" inputmode="tel" maxlength="20" placeholder="07…"`,
  });

/** The first word of a service says enough beside its emoji. */
const serviceTick = (service: HireService): Html =>
  html`${emblem(service.emoji)} ${shortName(service).split(/[ ,/(]/)[0]}`;

/**
 * The boxes of one group share a name, by which ticked collects their values on saving. For a new
 * person nothing is chosen.
 */
const ticks = (title: Word, name: string, all: [key: string, text: Html][], chosen: string[] = []): Html =>
  html`<fieldset class="of-t"><legend>${label(title)}</legend>${all.map(
    ([key, words]) =>
      html`<label class="check"><input type="checkbox" name="${name}" value="${key}" ${chosen.includes(key) && 'checked'}>${words}</label>`,
  )}</fieldset>`;

const status = (worker: OfficeWorker): Html =>
  html`<label class="field">Status<select name="status">${STATES.map(
    state =>
      html`<option value="${state}" ${state === worker.status && 'selected'}>${serverText(state)}</option>`,
  )}</select></label>`;

// ---- the photo: it is sent at once and waits in the form ----

const photo = (path?: string | null): Html =>
  html`<div class="of-p"><input type="hidden" name="photo" value="${path}"><span class="of-f" id="hirePic">${picture(path)}</span>${filePicker(
    'image',
    html`Photo`,
    on('change', 'hireRegPhoto', self),
  )}<span class="mut" id="hirePicS" role="status"></span></div>`;

const picture = (path?: string | null): Html =>
  path ? html`<img src="${img(path)}" alt="" data-lost="remove">` : html`${emblem('🧑')}`;

export async function hireRegPhoto(picker: HTMLInputElement): Promise<void> {
  const form = picker.form!;
  const button = form.querySelector<HTMLButtonElement>('.btn.wide')!;
  // While the photo is on its way the form cannot be sent, neither by the button nor by Enter, as
  // a disabled submit button stops both. Otherwise the person could be saved without the new
  // photo.
  button.disabled = true;
  try {
    const url = await funPhoto(picker);
    // Without an address the earlier photo stays in the field and in the picture.
    if (!url) return;
    // This changes the form alone. The worker gets the photo when the form is saved.
    input(form, 'photo').value = url;
    draw($('hirePic'), picture(url));
    draw($('hirePicS'), html`Photo ready`);
  } catch (error) {
    tell(error);
  } finally {
    // Runs after success, after the early return and after an error, so the button does not stay
    // locked.
    button.disabled = false;
  }
}

// ---- saving ----

const ticked = (form: HTMLFormElement, name: string): string[] =>
  [...form.querySelectorAll<HTMLInputElement>(`[name="${name}"]:checked`)].map(({ value }) => value);

/**
 * These fields are read as plain text by their names, so each needs an element of that name in the
 * form. Sent is built from this list, and a field added here also wants its title in NAMES.
 */
const FIELDS = ['name', 'service', 'hq_no', 'phone', 'whatsapp', 'area', 'languages', 'bio'] as const;
type Sent = Partial<
  Pick<OfficeWorker, (typeof FIELDS)[number] | 'also' | 'checks' | 'years' | 'photo' | 'status'>
>;

/**
 * The names follow the order of the office's services, not that of the ids, and an id without a
 * service drops out.
 */
const servicesCalled = (ids: string[]): Html =>
  dotted(...OFFICE.services.filter(({ id }) => ids.includes(id)).map(({ name }) => serverText(name)));

/**
 * The titles by which saveShared can name a field. Where the stored value is an id or a key, a
 * function beside the title turns it into words, and its default covers a missing value.
 */
const NAMES: Names<Sent> = {
  name: 'Full name',
  hq_no: 'HQ number',
  phone: 'Phone',
  whatsapp: 'WhatsApp',
  area: 'Area',
  languages: 'Languages',
  years: 'Years of experience',
  bio: 'About them (what guests read)',
  photo: 'Photo',
  status: 'Status',
  service: ['Service', (id = '') => servicesCalled([id])],
  also: ['Also does', (ids = []) => servicesCalled(ids)],
  checks: ['Checks done at HQ', (keys = []) => dotted(...keys.map(key => label(CHECKS[key])))],
};

export const hireRegSave = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'name', async () => {
    // An empty photo field is left out of what is sent, so saving a form without a photo does not
    // ask for one to be removed.
    const picked = typed(form, 'photo');
    // An empty number of years becomes null, because undefined would vanish from JSON and could
    // not clear an old value. For a new person, id 0 adds no status.
    const person: Sent = {
      ...Object.fromEntries(FIELDS.map(name => [name, typed(form, name)])),
      also: ticked(form, 'also'),
      checks: ticked(form, 'checks') as HireCheck[],
      years: numberIn(input(form, 'years')) ?? null,
      ...(picked && { photo: picked }),
      ...(id && { status: typed(form, 'status') as OfficeWorker['status'] }),
    };
    const was = OFFICE.workers.find(one => one.id === id);
    // The form shows numbers as people dial them.
    const from = was && { ...was, phone: stuLocal(was.phone), whatsapp: stuLocal(was.whatsapp) };
    // The old values in from have their phones in the same local form as the fields, so an
    // untouched number compares as equal. The numbers are turned back just before the PATCH.
    // Somebody new has no old values to compare and goes through oneTap.
    const saved = from
      ? await saveShared(from, person, NAMES, body =>
          api<OfficeWorker>('PATCH', `team/workers/${id}`, {
            ...body,
            phone: asDialled(body.phone),
            whatsapp: asDialled(body.whatsapp),
          }),
        )
      : await oneTap<OfficeWorker>('team/workers', person);
    // When nothing was saved, the form stays open with what was typed, and the list is left alone.
    if (!saved) return;
    // Whoever is opened again before the list has come begins with what was just saved.
    OFFICE.workers = OFFICE.workers.map(one => (one.id === id ? { ...one, ...saved } : one));
    forgetServices();
    toast(id ? html`Saved` : html`✅ Registered`);
    // A newly registered person is not added to OFFICE by hand and comes in with this reload. If
    // the form has been closed meanwhile, the next opening of the office brings them.
    if (stillOpen(form)) await run(call('hireTeam', 'people'));
  });
