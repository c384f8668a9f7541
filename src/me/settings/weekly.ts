/*
 * Shows a business a preview of its Monday summary with a checkbox for whether it wants it. The
 * page is read from the server and sets the box to the stored choice; there the answer's "on" is
 * renamed to "wanted", because "on" is already the helper that binds the submit. Saving sends the
 * box as it stands and closes the sheet.
 */
import './more-settings.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { dotted, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { WeeklySummary } from '../types';

/** What a business gets to read on Mondays, and whether it wants to. */
export const v37Weekly = (of = workedOn()): Promise<void> =>
  openPage<WeeklySummary>(
    ofBusiness(of, 'provider/weekly'),
    ({ preview, on: wanted }) =>
      html`${sheetHead(html`${ki('chart', 'e')} Weekly summary`, {
        sub: dotted(
          whichBusiness(of),
          html`Every Monday morning, by WhatsApp (or SMS) to your business number:`,
        ),
      })}<blockquote class="x-aside">${preview}</blockquote><form ${on('submit', 'saveWeekly', of, self)}><label class="check"
      ><input type="checkbox" name="on" ${wanted && html`checked`}> Send me the weekly summary</label><button class="btn gold wide">Save</button></form>`,
  );

/**
 * Unlike a switch, this sends the state of the box and not its opposite, so saving twice or
 * without a change does no harm.
 */
export const saveWeekly = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'on', async () => {
    // Read from the checkbox's "checked", which gives false for an empty box. A form leaves an
    // unticked box out of its data, so switching off would otherwise look like a missing field.
    await api('PATCH', ofBusiness(of, 'provider/weekly'), { on: input(form, 'on').checked });
    // The sheet closes and the toast appears only when the request has gone through; after an
    // error the form stays with the choice still in it.
    closeSheetOf(form);
    toast(html`✅ Saved`);
  });
