/*
 * Lets an admin add or remove sample sails, and hide or show all samples with one switch. Each
 * change goes to the server first; only when that has worked is K23.td emptied, so that sails kept
 * from before the change are not used again.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce, tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { fact, facts, sheetHead } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import { K23 } from '../sails/state';
import type { SamplesShown } from '../sails/types';

/** Fills the pages of the next days with sample sails, or takes them all away. */
export async function k23Samples(action: 'add' | 'remove'): Promise<void> {
  try {
    // An answer without a number counts as none added.
    const { sails = 0 } = await api<{ sails?: number }>('POST', 'admin/sails/samples', { action });
    K23.td = undefined;
    if (action === 'remove') toast(html`Sample sails removed`);
    else toast(html`${sails} sample [sail|sails] added`);
  } catch (error) {
    tell(error);
  }
}

/** One switch for every sample sail and package. */
export const k26Samples = (): Promise<void> =>
  openPage(
    () => api<SamplesShown>('GET', 'admin/samples'),
    ({ sails, packages, hidden }) =>
      html`${sheetHead(html`Samples`, {
        sub: html`Sample sails and sample packages explain how things work before real ones exist. They are always marked SAMPLE.`,
      })}${facts(
        fact('Sample sails ahead', sails),
        fact('Sample packages', packages),
        fact('Guests see them', hidden ? html`No` : html`Yes`),
      )}<button class="btn gold wide" ${tap('k26SamplesSet', !hidden, self)}>${
        hidden ? html`Show the samples again` : html`Hide every sample from guests`
      }</button><p class="x-text mut">Hiding keeps them in the database, so you can show them again. Use the older buttons to add or remove them for good.</p>`,
  );

/**
 * The button carries the state that is wanted, the opposite of the one it was drawn with, so
 * sending it twice would not flip the samples back.
 */
export async function k26SamplesSet(hide: boolean, button: HTMLButtonElement): Promise<void> {
  if (!(await sendOnce(button, () => api('POST', 'admin/samples', { hide })))) return;
  K23.td = undefined;
  toast(hide ? html`Samples are hidden from guests` : html`Samples are showing again`);
  // Not waited for: the sheet is opened again at once with the new state and the opposite button.
  run(call('k25Load'));
  await k26Samples();
}
