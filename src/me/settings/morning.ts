import './more-settings.css';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import type { MorningSummary } from '../types';

/** What a business gets to read before its day begins, and whether it wants to. */
export const v321Morning = (): Promise<void> =>
  openPage<MorningSummary>(
    'provider/morning',
    ({ preview, on }) =>
      html`${sheetHead(html`Morning summary`, {
        sub: html`At 6 am on days with bookings: what is booked, who arrives and what waits for you — by WhatsApp, or SMS.`,
      })}<blockquote class="set-box x-text">${preview}</blockquote><button class="btn wide" ${tap('v321MorningSet', !on, self)}>${
        on ? html`Switch it off` : html`Switch it on`
      }</button>`,
  );

export async function v321MorningSet(on: boolean, button: HTMLButtonElement): Promise<void> {
  if (!(await sendOnce(button, () => api('PATCH', 'provider/morning', { on })))) return;
  toast(on ? html`On — every morning at 6` : html`Off`);
  await v321Morning();
}
