import './licences.css';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { Checklist, LicenceChecklist } from './types';

/** Admins write the checklist as text: a line for each licence. */

const read = (): Promise<LicenceChecklist> => api<LicenceChecklist>('GET', 'licences/checklist');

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
    const [trade = '', name = '', office = '', fee = '', needs = ''] = line
      .split('|')
      .map(part => part.trim());
    if (!trade || !name) continue;
    const known = stored[trade]?.find(one => one.name === name);
    const { kes = 0, who = '', src = '' } = known ?? {};
    const tbc = known?.fee === fee ? known.tbc : 1;
    checklist[trade] ??= [];
    checklist[trade].push({ name, office, fee, needs, kes, who, src, tbc });
  }
  return checklist;
}

/** What could not be read is not edited: saving would delete it. */
export async function k25LicEdit(): Promise<void> {
  const still = staying();
  const list = await read().catch(tell);
  if (!list || !still()) return;
  openSheet(
    html`${sheetHead(html`Licence checklist`, {
      sub: html`One licence per line: trade | licence | office | fee | what to bring. Write only what the county or the authority has confirmed.`,
    })}<form class="lic-edit" novalidate ${on('submit', 'k25LicSave', self)}><div class="field"><textarea name="list" rows="10" aria-label="Licence checklist" spellcheck="false">\n${asText(
      list.checklist,
    )}</textarea></div><button class="btn wide">Save the checklist</button></form>`,
  );
}

export const k25LicSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'list', async () => {
    const { checklist: stored } = await read();
    const checklist = asChecklist(input(form, 'list').value, stored);
    const { trades } = await api<{ trades: number }>('PUT', 'admin/licences/checklist', { checklist });
    toast(html`Saved for ${trades} [trade|trades]`);
    closeSheetOf(form);
  });
