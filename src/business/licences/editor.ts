/*
 * Lets the checklist of licences be edited as plain text, one line for each licence with its parts
 * divided by "|". Opening the form writes the stored list out as text and keeps the list itself in
 * the form's data. Saving turns the text back into a list, fills in what the text does not show
 * from the kept one, and passes both to saveRows as rows. Text and list must therefore stay
 * convertible both ways, with the parts in the same order.
 */
import './licences.css';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { dotted, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Checklist, LicenceChecklist, LicenceLine } from './types';

/** Admins write the checklist as text: a line for each licence. */

export const asText = (checklist: Checklist): string =>
  Object.entries(checklist)
    .flatMap(([trade, lines]) =>
      lines.map(({ name, office, fee, needs }) => [trade, name, office, fee, needs].join(' | ')),
    )
    .join('\n');

/** The list that a text means. What is known of a line stays; with another fee it has to be confirmed again. */
export function asChecklist(text: string, stored: Checklist): Checklist {
  const checklist: Checklist = {};
  for (const line of text.split('\n')) {
    // Missing parts become empty texts and parts after the fifth are ignored. "boat | Permit |
    // County" gives a trade, a name and an office, with fee and needs empty.
    const [trade = '', name = '', office = '', fee = '', needs = ''] = line
      .split('|')
      .map(part => part.trim());
    // Blank lines fall out here too, as do lines without a trade or a name, since those two
    // identify a licence.
    if (!trade || !name) continue;
    // Found again by trade and exact name. A renamed licence counts as new and starts without its
    // amount, its kind of office and its source.
    const known = stored[trade]?.find(one => one.name === name);
    const { kes = 0, who = '', src = '' } = known ?? {};
    // With the same fee the earlier mark stays. If "500" becomes "600", or the line is new, it is
    // set to 1 and the licence counts as unconfirmed.
    const tbc = known?.fee === fee ? known.tbc : 1;
    checklist[trade] ??= [];
    checklist[trade].push({ name, office, fee, needs, kes, who, src, tbc });
  }
  return checklist;
}

const PATH = 'licences/checklist';

/** The team's form for the licence checklist. What could not be read is not edited: saving would delete it. */
export const k25LicEdit = (): Promise<void> =>
  openPage<LicenceChecklist>(
    PATH,
    list =>
      html`${sheetHead(html`Licence checklist`, {
        sub: html`One licence per line: trade | licence | office | fee | what to bring. Write only what the county or the authority has confirmed.`,
      })}<form class="lic-edit" novalidate data-from="${JSON.stringify(list)}" ${on('submit', 'k25LicSave', self)}><div class="field"><textarea name="list" rows="10" aria-label="Licence checklist" spellcheck="false">\n${asText(
        list.checklist,
      )}</textarea></div><button class="btn gold wide">Save the checklist</button></form>`,
  );

/** A licence with its trade, as a row of the text. */
type Row = [trade: string, line: LicenceLine];

/**
 * The key of a row joins trade and name, so the same licence name may stand under two trades. Of
 * two lines with the same key the later one is kept.
 */
const rowsOf = ({ checklist }: Pick<LicenceChecklist, 'checklist'>): Rows<Row> =>
  Object.fromEntries(
    Object.entries(checklist).flatMap(([trade, lines]) =>
      lines.map(line => [`${trade} · ${line.name}`, [trade, line] satisfies Row]),
    ),
  );

/**
 * The way back from rows to a list: the lines are gathered again under their trade, in the order
 * in which the rows come.
 */
function checklistOf(rows: Rows<Row>): Checklist {
  const checklist: Checklist = {};
  for (const [trade, line] of Object.values(rows)) checklist[trade] = [...(checklist[trade] ?? []), line];
  return checklist;
}

export const k25LicSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'list', async () => {
    // The list as it was when the form was opened. It gives asChecklist the hidden values and
    // saveRows the state from which the editing began.
    const known: LicenceChecklist = JSON.parse(form.dataset.from!);
    const checklist = asChecklist(input(form, 'list').value, known.checklist);
    const saved = await saveRows(
      known,
      rowsOf({ checklist }),
      rowsOf,
      key => [html`${key}`, row => row && dotted(row[1].office, row[1].fee, row[1].needs)],
      (rows, mark) =>
        api<{ trades: number }>('PUT', 'admin/licences/checklist', { checklist: checklistOf(rows), mark }),
      () => api<LicenceChecklist>('GET', PATH, undefined, {}),
    );
    // When nothing was saved the sheet stays open, so the written text is not lost.
    if (!saved) return;
    toast(html`Saved for ${saved.trades} [trade|trades]`);
    closeSheetOf(form);
  });
