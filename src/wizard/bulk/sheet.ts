/*
 * Adds products from a CSV file, with photos matched by file name. Photos go up first and their
 * addresses gather in the map of the shared Bulk; bkSheet then sends file, map and defaults
 * together, either as a check or to add. After adding, the product rows are fetched afresh for the
 * table, and the answer's own rows become the report under the buttons. Both the uploads and the
 * sending look again at which tool is open once they have waited.
 */
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { giveFile } from '../../shell/calendar/calendar-file';
import { type Html, html, nothing } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { choice } from '../../shell/parts/form';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { named, RETURNS } from '../goods';
import { filesOf } from '../media/adding';
import { notSentYet, photoUp } from '../media/uploads';
import { BK, type Bulk, shown } from './state';
import { kindOptions, showRows } from './table';
import type { BulkRow, SheetAnswer, SheetRow } from './types';

/** Products out of a sheet that a spreadsheet has saved. */

export const sheetTab = (at: Bulk): Html =>
  html`<h2>Add products from a sheet</h2><p class="mut">From Excel or Google Sheets, saved as CSV — one product per row. Columns: name (needed), price, stock, kind, brand, condition, size, colour, sku, expiry (YYYY-MM-DD), description, photos (the photo file names, separated by ;), options (e.g. Red / S: 3; Red / M: 2).</p><button class="btn wide" ${tap(
    'bkTpl',
  )}>⬇ Download the template</button><section class="x-box"><h3>1. The photos (optional)</h3><p class="mut">Choose all the photos named in the sheet; they are matched by file name.</p>${filePicker(
    'image',
    html`📷 Choose photos`,
    on('change', 'bkSheetPh', self),
    { many: true },
  )}<p id="bkMap" role="status">${photosReady(at.map)}</p></section><section class="x-box"><h3>2. The sheet</h3><label class="btn wide file-p"><input type="file" id="bkCsv" accept=".csv,text/csv" ${on(
    'change',
    'bkCsv',
    self,
  )}><span>Choose the CSV</span></label>${choice('pol_returns', 'Returns', [
    ['', 'Each one'],
    ...named(RETURNS),
  ])}<label class="field">What are they, where the sheet does not say it?<select name="kind"><option value="">—</option>${kindOptions(at)}</select></label><div class="x-two"><button class="btn" ${tap(
    'bkSheet',
    self,
    1,
  )}>Check it first</button><button class="btn" ${tap('bkSheet', self, 0)}>Add them</button></div></section><div id="bkRes" role="status"></div>`;

/**
 * Counts names, not files: two photos of the same name are one entry.
 */
const photosReady = (map: Bulk['map']): Html => {
  const { length } = Object.keys(map);
  return length ? html`${length} ready` : nothing;
};

export function bkCsv(picker: HTMLInputElement): void {
  const [file] = picker.files ?? [];
  // The text is the span right behind the input in sheetTab, so the two must stay neighbours. With
  // no file chosen the first wording comes back.
  draw(picker.nextElementSibling, file ? html`✓ ${file.name}` : html`Choose the CSV`);
}

// ---- the template ----

const TEMPLATE = [
  'name,price,stock,kind,brand,condition,size,colour,sku,expiry,description,photos,options',
  '"Oud attar, 12 ml",2500,10,Perfume,Zandrel Oud,New,12 ml,gold,OUD12,2027-06-30,Rich oud oil in a 12 ml glass bottle.,oud1.jpg;oud2.jpg,',
  'Linen kaftan dress,4500,,Clothes,,New,,,KAF01,,Hand-made linen kaftan.,kaftan.jpg,"White / M: 3; White / L: 2; Blue / M: 1"',
];

/** Spreadsheets know by its first sign that the letters are UTF-8. */
export const template = (): File =>
  new File([`\uFEFF${TEMPLATE.map(row => `${row}\n`).join('')}`], 'marhalo-zandrel-products.csv', {
    type: 'text/csv',
  });

export async function bkTpl(): Promise<void> {
  const file = template();
  // Other outcomes of giveFile pass without a message.
  if ((await giveFile(file, file.name)) === 'saved') toast(html`Downloaded`);
}

// ---- its photos ----

const MOST = 200;

export async function bkSheetPh(picker: HTMLInputElement): Promise<void> {
  const at = BK();
  // Photos beyond the first 200 of one choice are left out.
  const files = filesOf(picker).slice(0, MOST);
  // One upload at a time, so that the counter is true: with three files it reads 1 of 3, 2 of 3, 3
  // of 3.
  for (const [i, file] of files.entries()) {
    draw($('bkMap'), html`${i + 1} of ${files.length}…`);
    try {
      // A later photo with the same name replaces the earlier one. The map stays on the tool, so a
      // second choice of photos adds to the first.
      at.map[file.name] = await photoUp(file, () => draw($('bkMap'), notSentYet()));
    } catch {
      // The sheet then tells which product has no photo.
    }
    // Stops once the tool is closed or works for another business; #bkMap would then belong to
    // someone else's sheet. BK() can be undefined here despite its type, hence the question mark.
    if (BK()?.as !== at.as) return;
  }
  // Takes the place of the counter. It can be lower than the number chosen, as failed photos have
  // no entry.
  draw($('bkMap'), photosReady(at.map));
}

// ---- the sheet ----

/** Its products are there: another tap shows that, and makes none twice. */
let added: File | undefined;

const showResult = (): void => $('bkRes')?.scrollIntoView({ block: 'start', behavior: 'smooth' });

export async function bkSheet(button: HTMLButtonElement, check: 0 | 1): Promise<void> {
  const at = BK();
  const file = $<HTMLInputElement>('bkCsv')!.files?.[0];
  if (!file) return toast(html`Choose the CSV first`);
  // Compared as a File object, not by name or content. A check goes out in any case.
  if (!check && file === added) return showResult();
  const form = new FormData();
  form.append('file', file);
  // Gives the server the address for each file name that the sheet may mention.
  form.append('photos', JSON.stringify(at.map));
  for (const name of ['pol_returns', 'kind']) {
    // The photos form has fields with these same names, so the search has to stay inside #bkSheet.
    // An empty choice is not sent.
    const { value } = document.querySelector<HTMLSelectElement>(`#bkSheet [name="${name}"]`)!;
    if (value) form.append(name, value);
  }
  if (check) form.append('check', '1');
  await sendOnce(button, async () => {
    const answer = await api<SheetAnswer>('POST', ofBusiness(at.as, 'wiz/bulk/csv'), form);
    // Set before the rows are fetched: if that request fails, the products exist all the same, and
    // another tap must not add them again. With 0 added it stays as it was, and the file can be
    // sent once more.
    if (answer.added) added = file;
    // The answer describes lines of the sheet, while the table needs whole product rows.
    if (answer.added) at.rows = await api<BulkRow[]>('GET', ofBusiness(at.as, 'wiz/bulk'));
    // The rows are already stored on `at`; what follows draws on the page, which may show another
    // tool by now.
    if (shown(at) !== at) return;
    // Rows with an error sort as 0 and the rest as 1, and the sort is stable: if rows 3 and 5 of 2
    // to 5 are wrong, the order is 3, 5, 2, 4.
    draw($('bkRes'), result(answer, check === 1));
    if (answer.added) showRows(at);
    showResult();
  });
}

/** What has to be put right stands first: a sheet has hundreds of rows. */
const result = ({ added, errors, rows }: SheetAnswer, check: boolean): Html =>
  html`<h3>${check ? html`Checked — nothing saved yet` : html`${added} added as drafts`}${
    errors > 0 && html`<span class="bad"> · ${errors} with a problem</span>`
  }</h3>${
    added > 0 && html`<button class="btn gold wide" ${tap('bkTab', 'table')}>Check & publish</button>`
  }<ul class="bu-s">${rows.toSorted((a, b) => Number(!a.error) - Number(!b.error)).map(told)}</ul>`;

/**
 * An empty name or price shows as a dash. Options are tested against undefined, so a count of 0 is
 * still told.
 */
const told = ({ line, name, kind, price, photos, options, error }: SheetRow): Html =>
  html`<li>Row ${line}: <b>${name || '—'}</b> · ${kind ? serverText(kind) : html`kind not set`} · KES ${price || '—'} · ${html`${photos} [photo|photos]`}${options !== undefined && html` · ${options} options`}${error && html`<span class="bad"> · ${serverText(error)}</span>`}</li>`;
