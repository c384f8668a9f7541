/*
 * Lets an owner save bookings, till sales or products as CSV files for a chosen span of days.
 * `v330Data` opens a sheet with two dates and a button for each table; the button runs
 * `v330DataGo`, which fetches the table, puts it through `tableInWords` and hands it over as a
 * file. The keys of `TABLES` matter beyond this sheet: they become part of the request path and of
 * the file name.
 */
import '../tools.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { RequestFailure } from '../../server/requests/failure';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { giveFile } from '../../shell/calendar/calendar-file';
import { townDay } from '../../shell/calendar/dates';
import { html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { betweenCells } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { tableInWords } from './table-words';

/** What a business has written down, as tables for Excel or Google Sheets. */

const TABLES = {
  bookings: 'Bookings & payouts',
  sales: 'Till sales',
  products: 'Products & stock',
} satisfies Record<string, Word>;

/** The owner's own records as files. */
export function v330Data(of = workedOn()): void {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v330Data'))) return;
  // The first four characters are the year, so "From" begins at its first of January. Neither date
  // can be picked later than today.
  const today = townDay();
  openSheet(
    html`${sheetHead(html`⬇ Download my data`, { sub: whichBusiness(of) })}<form novalidate data-keeps><div class="bt-2"><label class="field">From<input type="date" name="from" value="${`${today.slice(0, 4)}-01-01`}" max="${today}"></label><label class="field">To<input type="date" name="to" value="${today}" max="${today}"></label></div><div class="x-stack">${Object.entries(
      TABLES,
    ).map(
      ([kind, name]) =>
        html`<button type="button" class="btn wide" ${tap('v330DataGo', of, kind, self)}>${label(name)} (CSV)</button>`,
    )}</div></form><p class="mut">Opens in Excel or Google Sheets.</p>`,
  );
}

export async function v330DataGo(of: string, kind: string, button: HTMLButtonElement): Promise<void> {
  // The dates are read from the form at the tap, so the sheet need not be drawn again when they
  // change.
  const form = button.closest('form')!;
  await sendOnce(button, async () => {
    // The server and `tableInWords` are given the same separator; if they differed, the cells
    // would be cut in the wrong places. It is encoded because it may be a character with a meaning
    // in an address.
    const path = ofBusiness(
      of,
      `provider/export/${kind}?from=${typed(form, 'from')}&to=${typed(form, 'to')}&between=${encodeURIComponent(betweenCells())}`,
    );
    const headers = { 'X-QZ-Token': SV.token };
    // `fetch` rejects when no answer comes at all, which becomes undefined here. A refusal by the
    // server still counts as an answer and is told apart by `ok` below.
    const answer = await fetch(`${SV.base}/api/${path}`, { headers }).catch(() => undefined);
    if (!answer) throw new RequestFailure('no network', k29T('No connection'));
    if (!answer.ok) {
      // An error page that is not JSON becomes an empty object, and the message falls back to the
      // status, as in "Error 502".
      const said = await answer.json().catch(() => ({}));
      throw new RequestFailure('refused', said.error || k29T('Error {1}', answer.status), answer.status);
    }
    // Without this mark spreadsheets misread accents; reading the text takes it off.
    const table = `\uFEFF${tableInWords(await answer.text(), betweenCells())}`;
    const file = new File([table], `marhalo-zandrel-${kind}.csv`, { type: 'text/csv' });
    // The word "Downloaded" appears just for a file that was saved; any other outcome passes
    // without a message.
    if ((await giveFile(file, file.name)) === 'saved') toast(html`Downloaded`);
  });
}
