/*
 * Ties a listing to calendars elsewhere: one link is read in, another is handed out for the other
 * sites to read. What is typed goes into a store by listing and is held with the save queue under
 * NAME; the button passes the same way and then has the queue run that entry. save posts the link,
 * forgets the typed text and loads the section again. The section is redrawn only while step 7 of
 * the same listing is shown.
 */
import { keptEach } from '../../server/account/kept';
import { ofBusiness } from '../../server/account/of-business';
import { type Beginner, begunBy } from '../../server/account/person';
import { isRefused } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { holdBeside, saveBeside } from '../queue';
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

/**
 * Cuts off the year and its dash: '2026-12-15' becomes '12-15'.
 */
const day = (date: string): string => date.slice(5);

/**
 * An error takes the place of the sync time. That time is cut to 16 characters, so
 * '2026-12-15T09:30:00' ends at its minutes.
 */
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
  field.value ||= linksOf().of(draft.id) ?? '';
  try {
    const answer = await api<OutsideCalendar>('GET', pathOf(draft));
    if (!shows(draft, 7)) return;
    // Asks for undefined, not for empty: a link that its owner has cleared but not saved is kept
    // as '', and the saved one must not come back into the field.
    if (linksOf().of(draft.id) === undefined) field.value ||= answer.import_url ?? '';
    draw($('qzwIcInfo'), info(answer));
  } catch (error) {
    if (shows(draft, 7)) draw($('qzwIcInfo'), html`<p class="bad">${(error as Error).message}</p>`);
  }
}

/** Links that were typed and not saved yet, by their listings. */
const linksOf = (by?: Beginner) => keptEach<string>('qzw-links', by);

const NAME = 'Calendar sync';

/** One that an earlier page has left waits with the rest of its listing. */
export function holdLink(draft: ListingDraft): void {
  // The same store serves save and drop later on, so both work on the entry that words was read
  // from.
  const links = linksOf(begunBy());
  const words = links.of(draft.id);
  if (words === undefined) return;
  holdBeside(draft, NAME, { save: () => save(draft, links, words), drop: () => links.put(draft.id), words });
}

/** The button of the whole listing takes the link along. */
export function qzwIcType(link: string, draft = qzwSess!.it!): void {
  linksOf().put(draft.id, link);
  holdLink(draft);
}

export async function qzwIcSave(button: HTMLButtonElement): Promise<void> {
  const draft = qzwSess!.it!;
  button.disabled = true;
  // Holds the field once more though nobody may have typed: after a save its entry is gone, and a
  // second sync would find nothing to send.
  qzwIcType($<HTMLInputElement>('qzwIcUrl')!.value, draft);
  await saveBeside(draft, NAME);
  button.disabled = false;
}

/** Reads the days of the other site. */
async function save(draft: ListingDraft, links: ReturnType<typeof linksOf>, link: string): Promise<void> {
  const saysWhy = (why?: Html): void => {
    if (shows(draft, 7))
      draw($('qzwIcWhy'), html`${why && html`<p class="field-e" role="alert">${why}</p>`}`);
  };
  saysWhy();
  try {
    const { busy } = await api<OutsideCalendar>('POST', pathOf(draft), { import_url: link.trim() });
    // What was typed meanwhile is newer; another tab may have left it.
    if ((links.of(draft.id) ?? link) === link) {
      // Without a link, put removes the entry and holdBeside ends the waiting save. Text typed
      // during the request differs from link, so it stays held for the next save.
      links.put(draft.id);
      holdBeside(draft, NAME);
    }
    if (qzwSess?.it === draft)
      qzwStatus(busy.length ? html`Synced — ${busy.length} booked [period|periods]` : html`Saved ✓`);
    if (shows(draft, 7)) await qzwIcLoad(draft);
  } catch (error) {
    // Only a refusal is explained beside the field. Every error is thrown on, so that whoever runs
    // the held save learns that it failed.
    if (isRefused(error)) saysWhy(html`${error.message}`);
    throw error;
  }
}

export async function qzwIcCopy(link: string, button: HTMLElement): Promise<void> {
  await navigator.clipboard?.writeText(link);
  draw(button, html`Copied ✓`);
}
