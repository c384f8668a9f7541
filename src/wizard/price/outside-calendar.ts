import { keptEach } from '../../server/account/kept';
import { ofBusiness } from '../../server/account/of-business';
import { hasToWait } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html, nothing } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { toast } from '../../shell/toast';
import { holdBeside } from '../queue';
import { qzwSess, shows } from '../state';
import type { ListingDraft, OutsideCalendar } from '../types';

/** What is booked on other sites closes here, and the other way round. */

const EXAMPLE = 'https://…/calendar.ics';

export const outsideCalendar = (): Html =>
  html`<section id="qzwIc"><h3>📅 Calendar sync</h3><p class="mut">Also on other letting sites? Paste their calendar link (iCal) and those nights or days close here, checked every hour.</p><div class="qzw-ic"><input id="qzwIcUrl" type="url" aria-label="Calendar link" placeholder="${EXAMPLE}" autocomplete="off" ${on('input', 'qzwIcType', value)}><button class="btn" ${tap(
    'qzwIcSave',
    self,
  )}>Save &amp; sync</button></div><div id="qzwIcWhy"></div><div id="qzwIcInfo">Loading…</div></section>`;

const pathOf = ({ id, business }: ListingDraft): string =>
  ofBusiness(business.slug, `provider/items/${id}/calendar`);

const day = (date: string): string => date.slice(5);

const info = ({ error, asks, checked, busy, export_url: link }: OutsideCalendar): Html =>
  html`${
    error
      ? html`<p class="bad">Last sync failed: ${error}</p>`
      : checked && html`<p>Synced ${checked.slice(0, 16)}</p>`
  }${
    asks &&
    html`<p class="ck-e">What was taken there stays closed here. Until the link works again, guests ask you before they book: look there first.</p>`
  }${
    busy.length > 0 && html`<p>Taken: ${busy.map(([from, to]) => `${day(from)}→${day(to)}`).join(', ')}</p>`
  }<p>Add this Marhalo Zandrel link to the other sites as an imported calendar, so they close too:</p><p><code>${link}</code></p><button class="link" ${tap(
    'qzwIcCopy',
    link,
    self,
  )}>Copy (.ics)</button>`;

export async function qzwIcLoad(draft: ListingDraft): Promise<void> {
  const field = $<HTMLInputElement>('qzwIcUrl')!;
  // What was typed and not saved stays.
  field.value ||= links.of(draft.id) ?? '';
  try {
    const answer = await api<OutsideCalendar>('GET', pathOf(draft));
    if (!shows(draft, 7)) return;
    if (links.of(draft.id) === undefined) field.value ||= answer.import_url ?? '';
    draw($('qzwIcInfo'), info(answer));
  } catch (error) {
    if (shows(draft, 7)) draw($('qzwIcInfo'), html`<p class="bad">${(error as Error).message}</p>`);
  }
}

/** Links that were typed and not saved yet, by their listings. */
const links = keptEach<string>('qzw-links');

/** One that an earlier page has left waits with the rest of its listing. */
export function holdLink(draft: ListingDraft): void {
  if (links.of(draft.id) !== undefined) waits(draft);
}

/** The button of the whole listing takes the link along. */
export function qzwIcType(link: string, draft = qzwSess!.it!): void {
  links.put(draft.id, link);
  waits(draft);
}

const waits = (draft: ListingDraft, why?: string): void =>
  holdBeside(draft, 'Calendar sync', {
    save: () => save(draft),
    drop: () => links.put(draft.id),
    why,
    words: links.of(draft.id),
  });

export async function qzwIcSave(button: HTMLButtonElement): Promise<void> {
  const draft = qzwSess!.it!;
  button.disabled = true;
  links.put(draft.id, $<HTMLInputElement>('qzwIcUrl')!.value);
  await save(draft);
  button.disabled = false;
}

/** Reads the days of the other site, and tells whether that went well. */
async function save(draft: ListingDraft): Promise<boolean> {
  const link = links.of(draft.id);
  draw($('qzwIcWhy'), nothing);
  const says = (text: Html): void => {
    if (qzwSess?.it === draft) qzwStatus(text);
  };
  try {
    const { busy } = await api<OutsideCalendar>('POST', pathOf(draft), { import_url: link?.trim() });
    // What was typed meanwhile is newer.
    if (links.of(draft.id) === link) {
      links.put(draft.id);
      holdBeside(draft, 'Calendar sync');
    }
    if (!busy.length) says(html`Saved ✓`);
    else says(html`Synced — ${busy.length} booked [period|periods]`);
    if (shows(draft, 7)) await qzwIcLoad(draft);
    return true;
  } catch (error) {
    const isWaiting = hasToWait(error) !== undefined;
    waits(draft, isWaiting ? undefined : (error as Error).message);
    tell(error, why => {
      if (shows(draft, 7)) draw($('qzwIcWhy'), html`<p class="field-e" role="alert">${why}</p>`);
      // What was refused is told with the rest of the listing.
      else if (isWaiting) toast(why, 3500);
    });
    return false;
  }
}

export async function qzwIcCopy(link: string, button: HTMLElement): Promise<void> {
  await navigator.clipboard?.writeText(link);
  draw(button, html`Copied ✓`);
}
