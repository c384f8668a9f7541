/*
 * Lists the people who work for a business, with a form to add someone and a button to remove
 * each. v3Staff fetches and draws the sheet; its form leads to addStaff and its buttons to
 * removeStaff, and both open the sheet again after the server has answered. Someone added is only
 * asked at first, and their line says so until they answer. ROLES feeds both the choice in the
 * form and the names in the list.
 */
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import type { StaffRole } from '../../server/types';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ownerTool, toolHead } from './tool';
import type { BizStaff } from './types';

/** Who works for the business. */

const ROLES: [role: StaffRole, name: Word][] = [
  ['cashier', 'Cashier — till & stock only'],
  ['manager', 'Manager'],
  ['captain', 'Boat captain'],
  ['front desk', 'Front desk'],
  ['kitchen', 'Kitchen|staff'],
];

/**
 * The form has novalidate, so the browser's own checks stay out of the way and addStaff marks a
 * missing name itself. Manager is chosen beforehand although cashier stands first in ROLES.
 */
export const v3Staff = (of = workedOn()): Promise<void> | void =>
  ownerTool<BizStaff[]>(
    call('v3Staff'),
    ofBusiness(of, 'provider/staff'),
    staff =>
      html`${toolHead(
        of,
        '👥',
        'Staff',
        'Staff sign in with their own phone and can answer chats and confirm bookings. They never see your payout details or password.',
      )}${
        staff.length
          ? html`<ul class="bt-l">${staff.map(one => line(of, one))}</ul>`
          : empty(html`No staff yet.`, false)
      }<h3 class="bw-h">Add someone</h3><form class="bt-f" novalidate ${on('submit', 'addStaff', of, self)}>${field(
        'name',
        'name',
        'Name',
        { enter: 'next', more: html`autocomplete="off"` },
      )}${field('phone', 'phone', 'Phone', { more: html`autocomplete="off"` })}${choice(
        'role',
        'Role',
        ROLES,
        'manager',
      )}<p class="mut">Managers run the business but never see the statement, payouts or staff, and can’t delete. Cashiers use only the till and stock.</p><button class="btn gold wide">Add</button></form>`,
  );

/**
 * Each role that the server can send needs an entry in ROLES: the lookup counts on finding one,
 * and without it drawing the whole list would throw. The phone is kept as bare international
 * digits, so the plus is added here.
 */
const line = (of: string, { user_id, name, phone, role, asked }: BizStaff): Html =>
  html`<li><div><b>${name}</b><small>${label(ROLES.find(([key]) => key === role)![1])} · +${phone}${asked && html` · asked, no answer yet`}</small></div><button class="link" ${tap(
    'removeStaff',
    of,
    user_id,
    self,
  )}>Remove</button></li>`;

export function addStaff(of: string, form: HTMLFormElement): Promise<void> | void {
  // The values come back in the order of the names in the array, so both sides must be changed
  // together.
  const [name, phone, role] = ['name', 'phone', 'role'].map(one => typed(form, one));
  if (!name) return fieldError(form, 'name', 'Type their name');
  return sendForm(form, 'phone', async () => {
    // When oneTap gives nothing back, the function ends without a toast and without redrawing, so
    // the form keeps what was typed.
    if (!(await oneTap(ofBusiness(of, 'provider/staff'), { name, phone, role }))) return;
    toast(html`Asked — they sign in with this number and say yes`, 3500);
    await v3Staff(of);
  });
}

/**
 * The id is the person's user_id from the list. The sheet is fetched again after the delete
 * instead of taking the line out by hand.
 */
export async function removeStaff(of: string, id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    await api('DELETE', ofBusiness(of, `provider/staff/${id}`));
    await v3Staff(of);
  });
}
