/*
 * Asks, for each business in `SV.asked`, whether the person works there, and sends the yes or no.
 */
import { readAccount } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';

/** Nobody belongs to a business without saying yes. */

export const workAsked = (): Html =>
  html`${SV.asked.map(
    ({ id, business }) =>
      html`<section class="x-box"><h3>Do you work for ${business}?</h3><p class="mut">They have added your number to their staff.</p><div class="me-in"><button class="btn" ${tap(
        'workAnswer',
        id,
        true,
        self,
      )}>Yes, I work there</button><button class="btn" ${tap('workAnswer', id, false, self)}>No</button></div></section>`,
  )}`;

export const workAnswer = (id: number, yes: boolean, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // When this fails, the steps below are skipped and the question stays.
    await api('POST', `me/work/${id}`, { yes });
    // Reading the account may fail silently on the next line, so the answered question is taken
    // out here too; otherwise it could be drawn again.
    SV.asked = SV.asked.filter(one => one.id !== id);
    await readAccount().catch(() => undefined);
    await run(call('renderMimi'));
  });
