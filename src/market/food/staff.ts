/*
 * Lists the team's members and lets a lead add or edit one in a sheet. Drawing the tab reads the
 * members and keeps them in a module variable; the form and the save look a person up there by id,
 * so the tab has to be drawn before an edit. An id of 0 stands for somebody new throughout, and
 * decides between creating and patching. Other screens can read the members without touching that
 * variable.
 */
import type { AgeBand, FoodStaff, TeamRole } from './types';
import './food.css';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, input, typed } from '../../shell/parts/form';
import { dial, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { stuLocal } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';

/** The people of the food and runner team, and the rules for the young ones among them. */

const V346_ROLE: Record<TeamRole, Word> = {
  runner: 'Runner',
  agent: 'Agent',
  kitchen: 'Kitchen',
  night: 'Night unit',
  lead: 'Team lead',
};

/**
 * The keys are the values that are sent, and their order here is the order of the options in the
 * form.
 */
export const AGE: Record<AgeBand, Word | Html> = {
  u16: 'Under 16 (trainee)',
  '16-17': html`16–17`,
  '18+': '18 and over',
};

/** Who was chosen and has no account hears of it only from whoever chose them. */
export function tellByHand(staff: readonly FoodStaff[], chosen?: number): Html | false {
  const one = staff.find(({ id }) => id === chosen);
  // Nothing is shown when no one is chosen, when the id is not in the list, or when the person has
  // an account.
  if (!one || one.user_id) return false;
  return html`<p class="bad">${one.name} has no account: tell them yourself. ${one.call && dial(`+${one.call}`)}</p>`;
}

/**
 * Filled by staffTab alone; readStaff called from elsewhere leaves it as it was.
 */
let all: FoodStaff[] = [];

export const readStaff = (): Promise<FoodStaff[]> => api<FoodStaff[]>('GET', 'team/staff');

export async function staffTab(): Promise<Html> {
  all = await readStaff();
  return html`<p class="mut">Under 18: 8:00 am to 6:30 pm only, never in school hours, with a parent's signature. Under 16 joins as a trainee, not a worker. After Isha only the night unit (adults) delivers. Everyone signs the phone and conduct policy before their first shift.</p><button class="btn wide" ${tap('v346StaffEdit', 0)}>＋ Add someone</button><ul class="ft-x">${all.map(row)}</ul>`;
}

/**
 * A filled now is the reason why the person cannot work at this moment, shown in the bad style; an
 * empty one means that they can.
 */
const row = ({ id, name, role, age_band, status, phone, now }: FoodStaff): Html =>
  html`<li class="x-box"><div><b>${name}</b><small>${label(V346_ROLE[role])} · ${label(AGE[age_band])}${status === 'left' && html` · ${html`left`}`}${
    phone && html` · ${html`phone ${phone.serial}`}`
  }</small><small class="${now ? 'bad' : 'good'}">${now ? serverText(now) : html`Can work now`}</small></div><button class="btn" aria-label="Edit ${name}" ${tap('v346StaffEdit', id)}>Edit</button></li>`;

type Sent = Pick<FoodStaff, 'name' | 'role' | 'age_band' | 'policy_signed' | 'parent_signed' | 'status'> & {
  login?: string;
};

/**
 * Names each field for saveShared, with a function where the raw value needs words: the status
 * left reads as Yes, others as No. The satisfies check makes a field added to Sent fail to compile
 * until it is named here too.
 */
const NAMES = {
  name: 'Name',
  role: ['Role', role => label(V346_ROLE[role])],
  age_band: ['Age', age => label(AGE[age])],
  policy_signed: 'Signed the phone and conduct policy',
  parent_signed: 'A parent signed (16–17)',
  status: [
    'Has left the team (their phone is asked back)',
    status => label(status === 'left' ? 'Yes' : 'No'),
  ],
  login: 'Their Marhalo Zandrel account (email or phone), for the runner’s list',
} satisfies Names<Required<Sent>>;

const choice = <K extends string>(
  name: string,
  title: Word,
  words: Record<K, Word | Html>,
  chosen: K,
): Html =>
  html`<label class="field">${label(title)}<select name="${name}">${Object.entries<Word | Html>(words).map(
    ([key, text]) => html`<option value="${key}" ${key === chosen && 'selected'}>${label(text)}</option>`,
  )}</select></label>`;

const check = (name: string, text: Word, on: boolean): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${on && 'checked'}>${label(text)}</label>`;

/**
 * Gives undefined for 0, which is how the form knows that it is for somebody new.
 */
const staffBy = (id: number): FoodStaff | undefined => all.find(one => one.id === id);

/** Opens a member's form; 0 for somebody new. */
export function v346StaffEdit(id: number): void {
  const known = staffBy(id);
  // A new person starts as a runner of 18 and over; the same defaults fill the selects below.
  const { name = '', role = 'runner', age_band = '18+', status, user_id, call: phone } = known ?? {};
  // The account field is left blank even for a linked member; its placeholder says Linked, or
  // shows the known phone number. The box for leaving is drawn only for an existing member.
  openSheet(
    html`${sheetHead(known ? html`Edit` : html`Add someone`)}<form novalidate ${on('submit', 'v346StaffSave', id, self)}>${field(
      'name',
      'name',
      'Name',
      { value: name, more: html`autocomplete="off"` },
    )}<div class="fo-2">${choice('role', 'Role', V346_ROLE, role)}${choice('age_band', 'Age', AGE, age_band)}</div>${check(
      'policy_signed',
      'Signed the phone and conduct policy',
      known?.policy_signed ?? false,
    )}${check('parent_signed', 'A parent signed (16–17)', known?.parent_signed ?? false)}${field(
      'text',
      'login',
      'Their Marhalo Zandrel account (email or phone), for the runner’s list',
      {
        placeholder: user_id ? html`Linked` : phone ? html`${stuLocal(phone)}` : html`email or phone`,
        more: html`maxlength="160"`,
      },
    )}${known && check('left', 'Has left the team (their phone is asked back)', status === 'left')}<button class="btn gold wide">Save</button></form>`,
  );
}

/**
 * A 404 is shown at the account field, other failures at the name.
 */
export const v346StaffSave = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(
    form,
    status => (status === 404 ? 'login' : 'name'),
    async () => {
      const ticked = (name: string): boolean => input(form, name).checked;
      const login = typed(form, 'login');
      // A blank account is left out of the body, so saving a linked member does not send an empty
      // login.
      const body = {
        name: typed(form, 'name'),
        role: typed(form, 'role') as TeamRole,
        age_band: typed(form, 'age_band') as AgeBand,
        policy_signed: ticked('policy_signed'),
        parent_signed: ticked('parent_signed'),
        ...(login && { login }),
      };
      // The id is tested first because a new person's form has no box named left to read.
      const status = id && ticked('left') ? 'left' : 'active';
      // An edit hands saveShared the member as last read, beside the new values and their names. A
      // new person is posted without a status.
      const saved = id
        ? await saveShared<Sent, FoodStaff>(staffBy(id)!, { ...body, status }, NAMES, sent =>
            api('PATCH', `team/staff/${id}`, sent),
          )
        : await api<FoodStaff>('POST', 'team/staff', body);
      // Without a saved record the sheet stays open, and neither the toast nor the reload follows.
      if (!saved) return;
      closeSheetOf(form);
      toast(html`Saved`);
      void run(call('teamLoad'));
    },
  );
