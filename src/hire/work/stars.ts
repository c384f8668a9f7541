/*
 * Opens a sheet for rating finished work and posts the stars with an optional text. The code given
 * on opening passes through the submit handler into the address of the review.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { starChoice } from '../../shell/parts/star-choice';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { list as requestsAgain } from '../requests';

/** Stars for somebody whose work is done. */

export const v329Rate = (code: string, name: string): void =>
  openSheet(
    html`${sheetHead(html`Rate ${name}`)}<form novalidate ${on('submit', 'v329RateGo', code, self)}>${starChoice()}<label class="field">What went well? (optional)<textarea name="text" rows="2" maxlength="500" dir="auto"></textarea></label><button class="btn gold wide">Send</button></form>`,
    'sheet2',
  );

export async function v329RateGo(code: string, form: HTMLFormElement): Promise<void> {
  // With no star chosen the value of the radio group is empty, which Number turns into 0, and 0
  // stops the sending.
  const stars = Number((form.elements.namedItem('stars') as RadioNodeList).value);
  if (!stars) return toast(html`Tap the stars`);
  await sendForm(form, 'text', async () => {
    // Has to succeed first: if it fails, the sheet stays open with what was typed.
    await api('POST', `hire/${code}/review`, { stars, text: typed(form, 'text') });
    closeSheetOf(form);
    toast(html`Thank you — it shows on their profile`);
    await requestsAgain();
  });
}
