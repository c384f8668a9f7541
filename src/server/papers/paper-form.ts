import '../../shell/parts/file-picker.css';
import './paper-form.css';
import { qzwShrink } from '../../media/shrink';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { panelError, qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { field, typed } from '../../shell/parts/form';
import { tag } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import { api } from '../requests/api';
import { tell } from '../requests/send-form';
import type { SentPaper } from './types';

/** The one box in which people, businesses and boats show their papers to the team. */

const STATES: Record<SentPaper['status'], () => Html> = {
  ok: () => tag(html`Checked ✓`, 'good'),
  waiting: () => tag(html`Being checked`, 'gold'),
  rejected: () => tag(html`Fix needed`, 'bad'),
  expired: () => tag(html`Ran out — send the new one`, 'bad'),
};

export const paperState = (paper: SentPaper | null): Html =>
  paper ? STATES[paper.status]() : tag(html`Not sent`);

interface PaperFields extends Partial<Pick<SentPaper, 'number' | 'expires'>> {
  /** Whether such a paper has a last day. */
  ends: 'must' | 'may' | 'never';
  /** It can be sent without a photo: a new date alone, say. */
  bare?: boolean;
  /** Stands above the fields. */
  first?: Html | false;
}

/** `id` tells the form from others in the same panel; `sends` is what the form does. */
export const paperForm = (
  id: string,
  sends: Html,
  { ends, bare, number, expires, first }: PaperFields,
): Html =>
  html`<form id="${id}" novalidate ${sends}>${first}<div class="x-two">${field(
    'text',
    'number',
    'Number|paper',
    {
      value: number,
      more: html`id="${id}_n" maxlength="60" data-secret`,
    },
  )}${
    ends !== 'never' &&
    html`<label class="field">${ends === 'must' ? html`Expires *` : html`Expires`}<input id="${id}_e" type="date" name="expires" value="${expires}" ${
      ends === 'must' && 'required'
    }></label>`
  }</div><label class="btn file-p pp-pick"><input id="${id}_f" type="file" name="file" accept="image/*,application/pdf" ${!bare && 'required'} ${on(
    'change',
    'paperPicked',
    self,
  )}><span>${bare ? html`📷 Photo or PDF of the paper` : html`📷 Photo or PDF of the paper *`}</span></label><button class="btn gold wide">Send for checking</button></form>`;

export function paperPicked(picker: HTMLInputElement): void {
  const [file] = picker.files ?? [];
  draw(picker.nextElementSibling, file ? html`✓ ${file.name}` : html`📷 Choose again`);
}

/** Sends what a form holds, photos made small, and gives the answer; nothing when it could not be sent: then the panel says why. */
export async function sendPaper<T>(
  form: HTMLFormElement,
  path: string,
  kind: string,
): Promise<T | undefined> {
  const ends = form.elements.namedItem('expires') as HTMLInputElement | null;
  const picker = form.elements.namedItem('file') as HTMLInputElement;
  const [file] = picker.files ?? [];
  if (ends?.required && !ends.value) return void qzwFlag(ends.id, 'Choose the date it expires');
  if (!file && picker.required) return void qzwFlag(`${form.id}_f`, 'Add a photo or PDF of the paper');
  const button = form.querySelector('button')!;
  if (button.disabled) return undefined;
  button.disabled = true;
  qzwStatus('Sending…');
  try {
    const paper = new FormData();
    paper.append('kind', kind);
    paper.append('number', typed(form, 'number'));
    if (ends) paper.append('expires', ends.value);
    if (file) paper.append('file', file.type.startsWith('image/') ? (await qzwShrink(file)).file : file);
    const answer = await api<T>('POST', path, paper);
    if (form.isConnected) qzwStatus('Sent ✓ — the team will check it');
    return answer;
  } catch (error) {
    // Whoever went on meanwhile would take it for sent.
    tell(error, form.isConnected ? panelError : why => toast(html`A paper was not sent: ${why}`, 6000));
    return undefined;
  } finally {
    button.disabled = false;
  }
}
