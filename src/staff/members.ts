/*
 * Changes what somebody may do, found by their phone number. Two sheets, one for roles and one for
 * admins, end in the same function, which sends the form, closes the sheet and says who it was. If
 * the role really changed, the message comes with an undo that sets the earlier role again through
 * the server.
 */
import { api } from '../server/requests/api';
import { sendOnce, tell } from '../server/requests/send-form';
import type { UserRole } from '../server/types';
import { type Html, html } from '../shell/markup';
import { on, self, tap } from '../shell/operations-table';
import { field, filled, typed } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { k26Undo } from '../shell/parts/undo-bar';
import { closeSheetOf, openSheet } from '../shell/sheets/sheets';
import { toast } from '../shell/toast';

/** Who belongs to the team. */

interface Changed {
  name: string;
  role: UserRole;
  /** With it a slip can be taken back. */
  was?: UserRole;
}

const theirPhone = (): Html =>
  field('phone', 'phone', 'Their phone number', { more: html`autocomplete="off"` });

/** Makes somebody an agent, or takes that back. */
export const xTeamRole = (): void =>
  openSheet(
    html`${sheetHead(html`🎖 Make someone an agent`, {
      sub: html`Agents add people, shops and places, and approve listings — all from the app. They must have signed in once (an SMS code is enough).`,
    })}<form novalidate ${on('submit', 'xTeamRoleGo', self)}>${theirPhone()}<label class="field">Role<select name="role"><option value="agent">Agent (team)</option><option value="provider">Business</option><option value="client">Guest</option></select></label><button class="btn gold wide">Save</button></form>`,
  );

/**
 * The Record type asks for a sentence for every UserRole, so a new role won't compile until it has
 * one here.
 */
const NOW: Record<UserRole, (name: string) => Html> = {
  admin: name => html`✅ ${name} is now an admin`,
  agent: name => html`✅ ${name} is now an agent`,
  provider: name => html`✅ ${name} is now a business`,
  client: name => html`✅ ${name} is now a guest`,
};

async function change(form: HTMLFormElement, button: HTMLButtonElement, path: string, to: object) {
  // Nothing is sent while the form is not properly filled in.
  if (!filled(form)) return;
  const phone = typed(form, 'phone');
  await sendOnce(button, async () => {
    // Without was in the answer, it takes the value of role; that counts as unchanged, and no undo
    // is offered.
    const { name, role, was = role } = await api<Changed>('POST', path, { phone, ...to });
    closeSheetOf(form);
    if (was === role) return toast(NOW[role](name), 3500);
    // Only now it is known whose number that is.
    k26Undo(NOW[role](name), () => void backTo(phone, was, role).catch(tell));
  });
}

async function backTo(phone: string, was: UserRole, now: UserRole): Promise<void> {
  // Admin rights have a request of their own, needed when either role is admin. From agent to
  // admin and back, the first request takes admin away; if the answer is not agent, the second
  // sets agent. Back to admin, the first answer already fits and the second is skipped. Between
  // agent and client only the second is sent.
  const isAdmins = [was, now].includes('admin');
  const first = isAdmins && (await api<Changed>('POST', 'team/admins', { phone, admin: was === 'admin' }));
  const { name, role } =
    first && first.role === was ? first : await api<Changed>('POST', 'team/users/role', { phone, role: was });
  toast(NOW[role](name), 3500);
}

export const xTeamRoleGo = (form: HTMLFormElement): Promise<void> =>
  change(form, form.querySelector('button')!, 'team/users/role', { role: typed(form, 'role') });

/** The super admin makes and removes admins. */
export const xAdmins = (): void =>
  openSheet(
    html`${sheetHead(html`👑 Admins`, {
      sub: html`Admins approve, survey and manage everything. Only you (the super admin) can make or remove them. They must have signed in once.`,
    })}<form novalidate>${theirPhone()}<div class="x-two"><button type="button" class="btn gold" ${tap(
      'xAdminSet',
      1,
      self,
    )}>Make admin</button><button type="button" class="btn" ${tap('xAdminSet', 0, self)}>Remove admin</button></div></form>`,
  );

/**
 * The buttons in this sheet don't submit, so the form is reached through the button that was
 * tapped.
 */
export const xAdminSet = (make: 0 | 1, button: HTMLButtonElement): Promise<void> =>
  change(button.form!, button, 'team/admins', { admin: make === 1 });
