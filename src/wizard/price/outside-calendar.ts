import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { qzwSess, shows } from '../state';
import type { ListingDraft, OutsideCalendar } from '../types';

/** What is booked on other sites closes here, and the other way round. */

const EXAMPLE = 'https://…/calendar.ics';

export const outsideCalendar = (): Html =>
  html`<section id="qzwIc"><h3>📅 Calendar sync</h3><p class="mut">Also on other letting sites? Paste their calendar link (iCal) and those nights or days close here, checked every hour.</p><div class="qzw-ic"><input id="qzwIcUrl" type="url" aria-label="Calendar link" placeholder="${EXAMPLE}" autocomplete="off"><button class="btn plain" ${tap(
    'qzwIcSave',
    self,
  )}>Save &amp; sync</button></div><div id="qzwIcInfo">Loading…</div></section>`;

const pathOf = ({ id }: ListingDraft): string => `provider/items/${id}/calendar`;

const day = (date: string): string => date.slice(5);

const info = ({ error, checked, busy, export_url: link }: OutsideCalendar): Html =>
  html`${
    error
      ? html`<p class="bad">Last sync failed: ${error}</p>`
      : checked && html`<p>Synced ${checked.slice(0, 16)}</p>`
  }${
    busy.length > 0 && html`<p>Taken: ${busy.map(([from, to]) => `${day(from)}→${day(to)}`).join(', ')}</p>`
  }<p>Add this Marhalo Zandrel link to the other sites as an imported calendar, so they close too:</p><p><code>${link}</code></p><button class="link" ${tap(
    'qzwIcCopy',
    link,
    self,
  )}>Copy (.ics)</button>`;

export async function qzwIcLoad(draft: ListingDraft): Promise<void> {
  try {
    const answer = await api<OutsideCalendar>('GET', pathOf(draft));
    if (!shows(draft, 7)) return;
    const field = $<HTMLInputElement>('qzwIcUrl')!;
    // What is being typed stays.
    if (field !== document.activeElement) field.value = answer.import_url ?? '';
    draw($('qzwIcInfo'), info(answer));
  } catch (error) {
    if (shows(draft, 7)) draw($('qzwIcInfo'), html`<p class="bad">${(error as Error).message}</p>`);
  }
}

export async function qzwIcSave(button: HTMLButtonElement): Promise<void> {
  const draft = qzwSess!.it!;
  const import_url = $<HTMLInputElement>('qzwIcUrl')!.value.trim();
  const says = (text: Html, isError = false): void => {
    if (qzwSess?.it === draft) qzwStatus(text, isError);
  };
  button.disabled = true;
  try {
    const { busy } = await api<OutsideCalendar>('POST', pathOf(draft), { import_url });
    if (!busy.length) says(html`Saved ✓`);
    else says(html`Synced — ${busy.length} booked [period|periods]`);
    await qzwIcLoad(draft);
  } catch (error) {
    says(html`${(error as Error).message}`, true);
  }
  button.disabled = false;
}

export async function qzwIcCopy(link: string, button: HTMLElement): Promise<void> {
  await navigator.clipboard?.writeText(link);
  draw(button, html`Copied ✓`);
}
