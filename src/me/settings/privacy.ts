/*
 * Shows the privacy sheet, with links to the policy and the terms for everybody and with export
 * and deletion for somebody who is signed in. The two pages open outside the app through openExt.
 * The export row hands its own button to careExport, which asks the server for a link and opens
 * that; deletion is left to careDelete.
 */
import './privacy.css';
import { openExt } from '../../server/link/outside';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, self } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { serverPage } from './server-pages';

/** What is kept about a person, and what they may do with it. */
export function carePrivacy(): void {
  // SV.user is read while the sheet is drawn, so a sheet opened by a guest does not gain the two
  // account rows on its own after a sign-in; carePrivacy has to run again.
  openSheet(
    html`${sheetHead(html`🔒 Privacy &amp; your data`, {
      sub: html`Your rights under Kenya's Data Protection Act: see what we hold, correct it, take it with you, or delete it.`,
    })}<div class="x-card">${xRow(
      '📄',
      'Privacy policy',
      call('openExt', serverPage('privacy')),
      'What we keep, why, and who sees it',
    )}${xRow(
      '📜',
      'Terms of use',
      call('openExt', serverPage('terms')),
      'Bookings, community rules, the map',
    )}${
      SV.user && [
        xRow('⬇', 'Download my data', call('careExport', self), 'Everything about your account, as a file'),
        html`<div class="me-red">${xRow(
          '🗑',
          'Delete my account',
          call('careDelete'),
          "Removes your posts, reviews and contacts — can't be undone",
        )}</div>`,
      ]
    }</div>`,
  );
}

/**
 * The file itself does not come with the answer: the server gives a link, and openExt fetches from
 * there. The button goes to sendOnce, which wraps the whole exchange.
 */
export async function careExport(button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    // When this request fails, the error leaves the callback here, so no page opens and the toast
    // does not claim a download.
    const { url } = await api<{ url: string }>('POST', 'me/export-link');
    openExt(img(url));
    toast(html`Your file is downloading`, 3000);
  });
}
