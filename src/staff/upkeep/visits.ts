/*
 * Lists the businesses a field agent looks after and records what came of each visit or call.
 * v322Vendors fetches and draws the list; a row's note button opens the form of v322Call, and
 * v322CallGo sends it. After a saved note the list is fetched again if its view is still open, so
 * the row shows the server's account of the last contact. The outcomes table serves both the
 * form's choices and the text in the rows.
 */
import './upkeep.css';
import { categoryName } from '../../places/categories/business-categories';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { draw, redraw } from '../../shell/page';
import { choice, typed } from '../../shell/parts/form';
import { empty, notLoaded, sheetHead } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import type { VendorToVisit, VisitOutcome } from './types';

/** The businesses that a field agent goes to, one after the other. */

const OUTCOMES: Record<VisitOutcome, Word> = {
  called: 'Called — spoke',
  visit: 'Visited|business',
  no_answer: 'No answer',
  call_back: 'Call back',
  claimed: 'Claimed the profile',
  needs_photos: 'Needs photos',
  not_interested: 'Not interested',
  wrong_number: 'Wrong number',
};

/**
 * Splits “called|2027-01-31 08:30” at the bar into the outcome and its time. An outcome that the
 * table does not know is shown as it came.
 */
function last(call: string): Html {
  const [outcome = '', time = ''] = call.split('|');
  const known = OUTCOMES[outcome as VisitOutcome];
  return html`last: ${known ? label(known) : outcome}, ${moment(time)}`;
}

/**
 * The business's own kind is preferred, and the category's name stands in when it is empty. The
 * phone number holds digits alone, so the plus is added in the link; without a number there is no
 * call button.
 */
const row = ({ id, name, kind, category, area, claimed, phone, last_call }: VendorToVisit): Html =>
  html`<li class="x-box uk-v"><div><b>${name}</b><small class="mut">${dotted(
    kind ? serverText(kind) : categoryName(category),
    area,
    claimed === 1 && html`<b class="uk-ok">claimed</b>`,
  )}</small>${last_call && html`<small class="mut">${last(last_call)}</small>`}</div><span>${
    phone && html`<a class="btn" href="tel:+${phone}" aria-label="Call ${name}">${label('Call|phone')}</a>`
  }<button class="btn" aria-label="Note: ${name}" ${tap('v322Call', id, name)}>${label('Note|visit')}</button></span></li>`;

const list = (vendors: readonly VendorToVisit[]): Html =>
  vendors.length
    ? html`<p class="mut">${vendors.length} businesses · ${vendors.filter(({ claimed }) => claimed).length} claimed. Visit or call each one, note what happened, and help them claim and fill their profile.</p><ul class="uk-l">${vendors.map(row)}</ul>`
    : empty(html`No businesses on your list yet — the admin assigns them in Admin → Vendors.`, false);

/** The businesses that a field agent looks after. */
export async function v322Vendors(): Promise<void> {
  // This has to be read before v30View puts the view up, or a first visit could not be told from a
  // refresh.
  const again = S.tab === 'k322v';
  const body = v30View('k322v', 'My vendors');
  // A refresh leaves the old rows in place while it waits, so the list does not collapse and lose
  // its position.
  if (!again) draw(body, V38_SK);
  const answer = await api<{ vendors: VendorToVisit[] }>('GET', 'team/vendors').catch(
    (error: Error) => error,
  );
  // The single outer element gives the next refresh one node to compare with, whether it holds the
  // list or the failure message.
  const page = html`<div>${answer instanceof Error ? notLoaded(answer) : list(answer.vendors)}</div>`;
  // After a note its row stays under the thumb.
  if (again) redraw(body.firstElementChild, page);
  else draw(body, page);
}

/**
 * The business's id travels in the form's submit operation, so the form needs no field for it.
 */
export const v322Call = (id: number, name: string): void =>
  openSheet(
    html`${sheetHead(name)}<form novalidate ${on('submit', 'v322CallGo', id, self)}>${choice(
      'outcome',
      'What happened',
      Object.entries(OUTCOMES),
    )}<label class="field">${label('Note|visit')}<textarea name="note" rows="3" maxlength="300"></textarea></label><button class="btn gold wide">Save</button></form>`,
  );

/** Keeps what came of a visit or a call. */
export const v322CallGo = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'note', async () => {
    const call = { provider_id: id, outcome: typed(form, 'outcome'), note: typed(form, 'note') };
    const kept = await oneTap<{ warning?: string }>('team/calls', call);
    // Without an answer the sheet stays open and the typed note is not lost.
    if (!kept) return;
    closeSheetOf(form);
    // A warning comes with a note that has been kept, so it replaces “Saved” and the sheet closes
    // all the same.
    toast(kept.warning ? html`${serverText(kept.warning)}` : html`Saved`);
    // The agent may have moved to another view meanwhile, and a refresh would pull them back. It
    // is not awaited, so sending the form ends without waiting for the list.
    if (S.tab === 'k322v') void v322Vendors();
  });
