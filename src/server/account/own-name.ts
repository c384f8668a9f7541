import { hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { type Action, on, run, self } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { rerender } from '../../shell/views/views';
import { api } from '../requests/api';
import { sendForm } from '../requests/send-form';
import { SV } from '../state';
import type { User } from '../types';

/** The name by which others know somebody: asked for when it is first shown to them. */

const sheet = (then: Action): Html =>
  html`${sheetHead(html`What is your name?`, {
    sub: html`Hosts, captains and others see it with what you book and write.`,
  })}<form novalidate ${on('submit', 'ownNameGo', then, self)}>${field('name', 'name', 'Your name')}<button class="btn gold wide">Go on</button></form>`;

/** What the person was about to do goes on after it. */
export const askOwnName = hookPoint('askOwnName', (then: Action): void => openSheet(sheet(then), 'sheet2'));

export const ownNameGo = (then: Action, form: HTMLFormElement): Promise<void> =>
  keepName(form, () => {
    closeSheetOf(form);
    void run(then);
  });

/** Saves the name that was typed, and goes on with it. */
export async function keepName(form: HTMLFormElement, then: (name: string) => void): Promise<void> {
  const name = typed(form, 'name');
  if (!name) return fieldError(form, 'name', 'Type your name');
  await sendForm(form, 'name', async () => {
    const { user } = await api<{ user: Pick<User, 'name'> }>('PATCH', 'me', { name });
    if (SV.user) Object.assign(SV.user, user);
    then(user.name);
    if (S.tab === 'mimi') rerender();
  });
}
