/*
 * Shows a business a preview of its morning summary with one button that turns it on or off. The
 * page is read from the server, and the button carries the business and the opposite of the state
 * just read. A tap leads to v321MorningSet, which sends that state and then opens the page again.
 */
import './more-settings.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import type { MorningSummary } from '../types';

/** What a business gets to read before its day begins, and whether it wants to. */
export const v321Morning = (of = workedOn()): Promise<void> =>
  openPage<MorningSummary>(
    ofBusiness(of, 'provider/morning'),
    ({ preview, on }) =>
      html`${sheetHead(html`Morning summary`, {
        sub: dotted(
          whichBusiness(of),
          html`At 6 am on days with bookings: what is booked, who arrives and what waits for you — by WhatsApp, or SMS.`,
        ),
      })}<blockquote class="x-aside x-text">${preview}</blockquote><button class="btn gold wide" ${tap('v321MorningSet', of, !on, self)}>${
        on ? html`Switch it off` : html`Switch it on`
      }</button>`,
  );

/**
 * Takes the wanted state, not the present one: a page that read on = false sends true. The
 * business comes from the page that was drawn, so the change goes to the one whose preview was
 * shown.
 */
export async function v321MorningSet(of: string, on: boolean, button: HTMLButtonElement): Promise<void> {
  // Without a truthy result from sendOnce there is no toast and no second reading, and the button
  // keeps its old meaning.
  if (!(await sendOnce(button, () => api('PATCH', ofBusiness(of, 'provider/morning'), { on })))) return;
  toast(on ? html`On — every morning at 6` : html`Off`);
  // The button holds a fixed value from the last drawing. Without this new reading a second tap
  // would send the same state again instead of the opposite one.
  await v321Morning(of);
}
