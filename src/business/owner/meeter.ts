/*
 * Lets a business say who meets the guest of one booking, with a photo, a time and a sign.
 * v330Meeter reads the present plan and the staff together, remembers the plan in a variable of
 * the module and draws the form. v330MeeterGo hands that remembered plan and the typed one to
 * saveShared, so the form has to be drawn before it can be saved. In a plan, day and hour are
 * parted by a space; in the form and in the request, by a T.
 */
import { upload } from '../../media/upload';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { type Names, onePhoto, saveShared } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { MeetingPlan } from './extras-types';
import { ownerTool } from './tool';
import type { BizStaff } from './types';

/** Says who meets the guest of a booking, so that the guest knows whom to look for. */

/** The plan as it was read. */
let known: Partial<MeetingPlan> = {};

/**
 * The code is one segment of the path, so it is encoded: a slash in it would otherwise begin a new
 * segment.
 */
const path = (of: string, code: string): string =>
  ofBusiness(of, `provider/orders/${encodeURIComponent(code)}/meeter`);

/** Who meets the guests of a booking. */
export const v330Meeter = (code: string, of = workedOn()): Promise<void> | void =>
  ownerTool<[Partial<MeetingPlan>, BizStaff[]]>(
    call('v330Meeter', code),
    () =>
      Promise.all([
        api<Partial<MeetingPlan>>('GET', path(of, code)),
        // Who may not see the staff types the name.
        api<BizStaff[]>('GET', ofBusiness(of, 'provider/staff')).catch(() => []),
      ]),
    ([plan, staff]) => {
      // Set together with drawing the form, so that a save starts from the same plan that filled
      // the fields.
      known = plan;
      return form(of, code, plan, staff);
    },
  );

/**
 * A booking may have no plan yet, hence the empty defaults. A datetime-local input stays blank
 * unless its value has a T before the hour, so the space is replaced. The hidden field "kept"
 * carries the present photo, since a file input cannot be filled in beforehand.
 */
const form = (
  of: string,
  code: string,
  { name, photo = '', at = '', sign }: Partial<MeetingPlan>,
  staff: readonly BizStaff[],
): Html =>
  html`${sheetHead(html`👋 Who meets the guest`, {
    sub: html`The guest gets the name and photo 2 hours before, so they know who to look for.`,
  })}<form novalidate ${on('submit', 'v330MeeterGo', of, code, self)}>${field('name', 'name', 'Name', {
    value: name,
    enter: 'next',
    more: html`list="meStaff" autocomplete="off"`,
  })}<datalist id="meStaff">${staff.map(one => html`<option>${one.name}</option>`)}</datalist>${
    photo && html`<img class="x-cover" src="${img(photo)}" alt="" data-lost="remove">`
  }<input type="hidden" name="kept" value="${photo}"><label class="field">Photo<input type="file" name="photo" accept="image/*" capture="user"></label><label class="field">When<input type="datetime-local" name="at" value="${at.replace(' ', 'T')}"></label>${field(
    'text',
    'sign',
    'Sign they hold (optional)',
    { value: sign, more: html`maxlength="80"` },
  )}<button class="btn gold wide">Save</button></form>`;

/**
 * The form has no field for the mark, so it is left out here and in the plan that is saved.
 */
const NAMES: Names<Omit<MeetingPlan, 'mark'>> = {
  name: 'Name',
  photo: ['Photo', onePhoto],
  at: 'When',
  sign: 'Sign they hold (optional)',
};

export function v330MeeterGo(of: string, code: string, sent: HTMLFormElement): Promise<void> | void {
  const [name, at, sign, kept] = ['name', 'at', 'sign', 'kept'].map(one => typed(sent, one));
  if (!name) return fieldError(sent, 'name', 'Type their name');
  // With no file picked the list is empty, and "chosen" is undefined.
  const [chosen] = input(sent, 'photo').files ?? [];
  const save = async (): Promise<void> => {
    // A new file wins over the kept photo. Its upload must have ended before the plan is built,
    // because the plan holds the address of the photo.
    const photo = chosen ? (await upload(chosen)).url : kept!;
    // The time goes back to the form with a space, as in the plan that was read; with the T an
    // untouched time would look changed.
    const plan = { name, photo, at: at!.replace('T', ' '), sign: sign! };
    const saved = await saveShared(known, plan, NAMES, async body => {
      // The body is what saveShared passes in, which need not be the plan built above, so its own
      // time is turned into the form with a T.
      await api('POST', path(of, code), { ...body, at: body.at.replace(' ', 'T') });
      return true;
    });
    // Without a save the sheet stays open with what was typed.
    if (!saved) return;
    closeSheetOf(sent);
    toast(html`Saved — the guest is told 2 hours before`, 3500);
  };
  return sendForm(sent, 'at', save, async () => chosen && upload(chosen));
}
