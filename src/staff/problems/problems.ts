/*
 * Draws what people wrote above the errors of the app, and ends a note or empties the errors. The
 * answer of the server goes through problemParts, which returns the sections as a list for
 * v35Problems to set under the heading. The buttons carry the very object that problemDone posts,
 * and afterwards the whole sheet is loaded again, so the counts are fresh.
 */
import './problems.css';
import { modAdmin } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { hookPoint } from '../../shell/hooks';
import { dotted, type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { dial, empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import type { Word } from '../../words';
import type { AppError, PeopleNote, Problems } from '../types';

/** What people told the team, and what broke on their phones. */

const KINDS: Record<string, Word> = {
  idea: 'Idea',
  report: 'Map report',
  heritage: 'History',
  'day trip': 'Heritage day',
  elder: 'An elder’s story',
  creator: 'Creator',
  plan: 'A guest’s plan',
};

const note = ({
  id,
  kind,
  name,
  contact,
  created_at,
  view,
  ver,
  body,
  audio,
  plan,
  done,
}: PeopleNote): Html =>
  html`<li class="x-box ${done && 'done'}" data-code="${id}"><small class="mut">${dotted(
    label(KINDS[kind] ?? 'Problem'),
    name || html`a guest`,
    created_at.slice(0, 16),
    view,
    ver && html`app ${ver}`,
  )}</small><p class="x-text" dir="auto">${body}</p>${
    contact && html`<p class="mut">${/^\+?[\d\s-]{9,}$/.test(contact) ? dial(contact) : contact}</p>`
  }${audio && html`<audio controls preload="none" src="${img(audio)}"></audio>`}${
    plan && html`<button class="btn" ${tap('v30PlanOpen', plan)}>Open the plan</button>`
  }${!done && html`<button class="btn" ${tap('problemDone', { feedback: id }, self)}>${label('Done|button')}</button>`}</li>`;

/**
 * One entry stands for `n` occurrences of a message, so the number in the section's heading counts
 * entries and not occurrences. A missing screen or version shows as "?", while a missing browser
 * line or stack is left out.
 */
const fault = ({ n, msg, last_at, view, ver, ua, stack }: AppError): Html =>
  html`<details><summary>×<b>${n}</b> ${msg}</summary><small class="mut">${dotted(
    last_at.slice(0, 16),
    html`screen ${view || '?'}`,
    html`app ${ver || '?'}`,
  )}</small>${ua && html`<p class="mut">${ua}</p>`}${stack && html`<pre>${stack}</pre>`}</details>`;

/** The parts of the sheet, from top to bottom. */
export const problemParts = hookPoint(
  'problemParts',
  ({ feedback, errors }: Problems): Html[] => [
    html`<section><h3>From people (${feedback.filter(({ done }) => !done).length} open)</h3>${
      feedback.length ? html`<ul class="pb-n">${feedback.map(note)}</ul>` : empty(html`Nothing yet`, false)
    }</section>`,
    html`<section class="pb-e"><h3>From the app itself (${errors.length})</h3>${
      errors.length
        ? html`<p class="mut">Errors that happened on real phones, newest first. Send these to whoever maintains the app.</p>${errors.map(fault)}`
        : empty(html`No errors recorded. Good.`, false)
    }${
      errors.length > 0 &&
      modAdmin() &&
      html`<button class="btn wide" ${tap('problemDone', { what: 'errors' }, self)}>Clear the error list</button>`
    }</section>`,
  ],
  ['missing words'],
);

export const v35Problems = (): Promise<void> =>
  openPage<Problems>(
    'admin/problems',
    all => html`${sheetHead(html`Problems and ideas`)}${problemParts(all)}`,
  );

/** Ends one note, or the whole list of errors. */
export async function problemDone(
  which: { feedback: number } | { what: 'errors' },
  button: HTMLButtonElement,
): Promise<void> {
  // Emptying the errors takes a second tap, and until then nothing is sent. A single note, which
  // comes with `feedback`, is ended at the first.
  if ('what' in which && !sure(button, 'Tap again to delete')) return;
  await sendOnce(button, async () => {
    await api('POST', 'admin/problems/clear', which);
    await v35Problems();
  });
}
