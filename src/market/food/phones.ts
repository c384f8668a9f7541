/*
 * Builds the phone register as markup and carries out what its buttons, selects and forms ask for.
 * A phone's status decides which actions its row offers, and each action posts to that phone's
 * address on the server. Nothing is kept here between calls: after a change teamLoad is run
 * instead of the row being patched. Reporting a loss takes a detour through a sheet, because it
 * needs a reference number and may bring a photo.
 */
import type { FoodStaff, WorkPhone } from './types';
import './food.css';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { v346Photo } from './moves';
import { readStaff } from './staff';

/** The register of the team's phones: who has which, and which are lost. */

const STATUS: Record<WorkPhone['status'], Word> = {
  store: 'In the store',
  issued: 'Issued',
  lost: 'Lost',
  returned: 'Returned',
  locked: 'Locked',
};

interface Register {
  phones: WorkPhone[];
  /** The address of the console that locks them. */
  console?: string | null;
}

export async function phonesTab(): Promise<Html> {
  const [register, staff] = await Promise.all([api<Register>('GET', 'team/phones'), readStaff()]);
  // Only active members of 16 and over are offered as holders. The list is worked out once and
  // shared by the rows.
  const holders = staff.filter(({ status, age_band }) => status === 'active' && age_band !== 'u16');
  const { phones, console: address } = register;
  // The link appears only for an address that starts with http: or https:, in small letters; null,
  // a missing address or another scheme leaves it out.
  return html`<p class="mut">Work phones belong to Marhalo Zandrel. Locking and wiping are done in the device-management console; this keeps the record: who has which phone, hand-overs, returns, and losses with the police abstract.</p>${
    address &&
    /^https?:/.test(address) &&
    html` <a href="${address}" target="_blank" rel="noopener">Open the console</a>`
  }<form class="fo-2" novalidate ${on('submit', 'v346PhoneAdd', self)}>${field(
    'text',
    'serial',
    'Serial or IMEI',
    {
      more: html`maxlength="40"`,
    },
  )}${field('text', 'model', 'Model', { more: html`maxlength="60"` })}<button class="btn">＋ Register a phone</button></form><ul class="fo-l">${phones.map(
    phone => row(phone, holders),
  )}</ul>`;
}

const row = (phone: WorkPhone, holders: FoodStaff[]): Html => {
  const { serial, model, status, staff, lock_asked, abstract_ref } = phone;
  return html`<li class="x-box x-lines fo ${status === 'lost' && 'late'}"><h3>${serial}</h3><p>${model} · ${label(STATUS[status])}${staff && ` · ${staff.name}`}${
    lock_asked && html` · ${html`lock it in the console`}`
  }${abstract_ref && html` · ${html`abstract ${abstract_ref}`}`}</p><div class="x-buttons">${actions(phone, holders)}</div></li>`;
};

/**
 * Buttons in different rows read the same, so the label adds the serial to tell them apart. The
 * trailing self hands the button to v346PhoneDo, which needs it for sendOnce.
 */
const act = ({ id, serial }: WorkPhone, action: string, name: Word): Html =>
  html`<button class="btn" aria-label="${label(name)}: ${serial}" ${tap('v346PhoneDo', id, action, self)}>${label(name)}</button>`;

/**
 * Issued phones can be returned, locked or lost; locked ones returned or unlocked; lost ones only
 * found. What falls through, store and returned, can be issued. A new status would land there too
 * unless it gets its own branch.
 */
function actions(phone: WorkPhone, holders: FoodStaff[]): Html {
  const { id, status, serial } = phone;
  if (status === 'issued')
    return html`${act(phone, 'return', 'Returned')}${act(phone, 'lock', 'Lock')}<button class="btn" aria-label="Lost: ${serial}" ${tap('v346Lost', id)}>Lost</button>`;
  if (status === 'locked') return html`${act(phone, 'return', 'Returned')}${act(phone, 'unlock', 'Unlock')}`;
  if (status === 'lost') return act(phone, 'found', 'Found');
  return html`<select aria-label="Issue ${serial} to" ${on('change', 'handOutPhone', id, self)}><option value="">Issue to…</option>${holders.map(
    one => html`<option value="${one.id}">${one.name}</option>`,
  )}</select>`;
}

const again = (): unknown => run(call('teamLoad'));

export const v346PhoneAdd = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'serial', async () => {
    await api('POST', 'team/phones', { serial: typed(form, 'serial'), model: typed(form, 'model') });
    toast(html`Registered`);
    again();
  });

/**
 * Does not catch a failed request: the error goes on to the sendOnce or sendForm around it, and
 * the toast is skipped.
 */
async function change(id: number, what: object): Promise<void> {
  await api('POST', `team/phones/${id}`, what);
  toast(html`Saved`);
}

export async function v346PhoneDo(id: number, action: string, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, () => change(id, { action }));
  again();
}

export async function handOutPhone(id: number, choice: HTMLSelectElement): Promise<void> {
  // The first option, "Issue to…", has an empty value, which Number turns into 0, so choosing it
  // sends nothing. Choosing the option with value 7 sends staff_id 7.
  const staff_id = Number(choice.value);
  if (!staff_id) return;
  // When sendOnce reports no success, the select goes back to "Issue to…", so it does not name a
  // holder who was never recorded.
  if (!(await sendOnce(choice, () => change(id, { action: 'issue', staff_id })))) choice.value = '';
  again();
}

/** A loss needs the number that the police gave it; a photo of their paper helps. */
export const v346Lost = (id: number): void =>
  openSheet(
    html`${sheetHead(html`Phone lost`)}<form novalidate ${on('submit', 'foodLostGo', id, self)}>${field(
      'text',
      'abstract',
      'The police abstract number (OB number)',
      { more: html`maxlength="60"` },
    )}<label class="check"><input type="checkbox" name="photo">Add a photo of the abstract</label><button class="btn gold wide">Report the loss</button></form>`,
    'sheet2',
  );

export async function foodLostGo(id: number, form: HTMLFormElement): Promise<void> {
  const abstract_ref = typed(form, 'abstract');
  // The number is checked before the camera step, so nobody takes a photo for a report that cannot
  // be sent.
  if (!abstract_ref) return fieldError(form, 'abstract', 'Write a few words first');
  const wanted = (form.elements.namedItem('photo') as HTMLInputElement).checked;
  const abstract_photo = wanted ? await v346Photo() : '';
  // A photo that was asked for but not delivered ends the attempt: nothing is posted, and the
  // sheet stays open with what was typed.
  if (wanted && !abstract_photo) return;
  await sendForm(form, 'abstract', async () => {
    // An empty string spreads to nothing, so without a photo the body has no abstract_photo key at
    // all.
    await change(id, { action: 'lost', abstract_ref, ...(abstract_photo && { abstract_photo }) });
    // Reached only after the server has accepted the loss; a failure leaves the sheet open.
    closeSheetOf(form);
    again();
  });
}
