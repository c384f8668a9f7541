/*
 * Shows the jobs that a business has posted with the people who applied, and lets its owner post
 * another or close an open one. v3MyJobs draws the whole sheet; its form leads to postJob and the
 * button of an open job to closeJob. Both draw v3MyJobs again once the server has answered, so the
 * list is read anew and not patched in the page. The business travels along as an argument, so an
 * action goes to the one whose list was drawn.
 */
import { LETTERS } from '../../places/limits';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { dial } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { ownerTool, toolHead } from './tool';
import type { JOB_KINDS, OwnJob } from './types';

/** Work for a few days or a season that the business has posted, and who would like it. */

const KINDS: Record<(typeof JOB_KINDS)[number], Word> = {
  househelp: 'Househelp',
  cook: 'Cook',
  captain: 'Captain',
  guide: 'Guide',
  porter: 'Porter',
  laundry: 'Laundry',
  builder: 'Builder',
  fundi: 'Fundi',
  gardener: 'Gardener',
  other: 'Other',
};

/**
 * The form is novalidate, so the browser does not stop a submit for an empty or wrong field;
 * postJob checks the title itself.
 */
export const v3MyJobs = (of = workedOn()): Promise<void> | void =>
  ownerTool<OwnJob[]>(
    call('v3MyJobs'),
    ofBusiness(of, 'provider/jobs'),
    jobs =>
      html`${toolHead(of, '💼', 'Jobs you posted')}<button class="btn wide" ${tap('qzwJobs', of)}>Shifts for checked people</button>${jobs.map(job => card(of, job))}<h3 class="bw-h">Post a job</h3><form class="bt-f" novalidate ${on('submit', 'postJob', of, self)}>${field(
        'text',
        'title',
        'Title',
        { placeholder: 'Housekeeper for December', enter: 'next', more: html`maxlength="100"` },
      )}<div class="bt-2">${choice('kind', 'Kind|job', Object.entries(KINDS))}${field(
        'text',
        'pay',
        'Pay|job',
        {
          placeholder: html`KES 800 a day`,
          enter: 'next',
          more: html`maxlength="60"`,
        },
      )}</div><div class="bt-2"><label class="field">From<input type="date" name="starts" min="${townDay()}"></label><label class="field">To<input type="date" name="ends" min="${townDay()}"></label></div><label class="field">Details<textarea name="note" rows="3" maxlength="${LETTERS.job}"></textarea></label><button class="btn gold wide">Post</button></form>`,
  );

/**
 * A status other than "open" reads as closed and has no button. The plus sign is put before the
 * phone here, so the number has to come without one; an applicant without a phone gets no button
 * to call.
 */
const card = (of: string, { id, title, status, apps }: OwnJob): Html =>
  html`<details class="x-box bt-c"><summary><b>${title}</b><small>${
    status === 'open' ? label('Open|state') : label('Closed|state')
  } · ${html`${apps.length} applied`}</small></summary>${
    apps.length
      ? html`<ul>${apps.map(
          ({ name, phone, note }) =>
            html`<li><span><b>${name}</b>${note && html` — ${note}`}</span>${phone && dial(`+${phone}`)}</li>`,
        )}</ul>`
      : html`<p class="mut">No one yet.</p>`
  }${
    status === 'open' &&
    html`<div class="x-buttons"><button class="btn" ${tap('closeJob', of, id, self)}>Close the job</button></div>`
  }</details>`;

export function postJob(of: string, form: HTMLFormElement): Promise<void> | void {
  // These are both the names of the form's fields and the keys of the body that is sent, so a
  // renamed field has to change in both places.
  const names = ['title', 'kind', 'pay', 'starts', 'ends', 'note'];
  const job = Object.fromEntries(names.map(name => [name, typed(form, name)]));
  // Only the title is checked here; the other fields go to the server as they were typed.
  if (!job.title) return fieldError(form, 'title', 'Say what the work is');
  return sendForm(form, 'title', async () => {
    // When oneTap gives nothing back, the form is left standing with what was typed, and nobody is
    // told that the job is posted.
    if (!(await oneTap(ofBusiness(of, 'provider/jobs'), job))) return;
    toast(html`Posted`);
    await v3MyJobs(of);
  });
}

export async function closeJob(of: string, id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    // If this request is rejected, the redraw below does not run and the job keeps its button.
    await api('POST', ofBusiness(of, `provider/jobs/${id}/close`));
    await v3MyJobs(of);
  });
}
