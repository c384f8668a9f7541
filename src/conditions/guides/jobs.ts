/*
 * Lists the short-term jobs that businesses offer and lets a guest apply with two taps. `v3Jobs`
 * draws each post with a button that carries the job's id and itself to `v3Apply`. A successful
 * application leads straight into the chat thread the server names in its answer.
 */
import './guides.css';
import { needAccount } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { toast } from '../../shell/toast';
import { v3Need } from './need';
import type { JobApplied, JobPost } from './types';

/** Work for a few days or a season. */

const job = ({ id, title, biz, pay, starts, note }: JobPost): Html =>
  html`<article class="x-box gd-card"><h3>${title}</h3><p class="mut">${biz}${pay && html` · ${pay}`}${
    starts && html` · ${html`from ${starts}`}`
  }</p>${note && html`<p>${note}</p>`}<button class="btn" ${tap('v3Apply', id, self)}>Apply</button></article>`;

/** Short-term jobs that businesses offer. */
export function v3Jobs(): Promise<void> | void {
  // `v3Need` has already told the guest what is missing, so this just stops before a page is
  // opened.
  if (!v3Need()) return;
  return openPage<JobPost[]>(
    'jobs',
    all =>
      html`${sheetHead(html`💼 Work in Zandrel`, {
        sub: html`Short-term and season jobs from Marhalo Zandrel businesses. Applying opens a chat with them.`,
      })}<button class="btn wide" ${tap(call('closeSheet'), call('v329Jobs'))}>Shifts &amp; jobs for checked profiles ›</button>${all.length ? all.map(job) : empty(html`No jobs posted right now.`, false)}<button class="btn wide" ${tap(
        call('closeSheet'),
        call('hireOpen'),
      )}>Offer your skills (be hired)</button>`,
  );
}

/** Applies for a job; the answer comes as a message. Whoever signs in first is back at the jobs. */
export async function v3Apply(job: number, button: HTMLButtonElement): Promise<void> {
  // The account is checked first, so nobody is asked to confirm something they cannot do yet.
  // `sure` then holds back the first tap, since applying sends a message to a stranger.
  if (!needAccount(call('v3Jobs')) || !sure(button, 'Tap again: they get a message from you')) return;
  await sendOnce(button, async () => {
    const applied = await oneTap<JobApplied>(`jobs/${job}/apply`, { note: '' });
    // No answer means there is no thread to open, so neither the toast nor the chat follows.
    if (!applied) return;
    toast(html`👋 Sent — they can reply in Messages`);
    await run(call('chatOpen', applied.thread));
  });
}
