import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { QZV } from '../../town/living/state';
import type { RunnerJobs } from '../errands/types';
import { foodAgain } from './follow';

/** A runner lets the guest see them come, from pick-up to hand-over. */

export function shownComing(): Html {
  if (QZV.me)
    return html`<p class="mut">${QZV.me.seen ? html`Your guest can see you coming.` : html`Looking for your position…`}</p>`;
  return html`<button class="btn gold wide" ${tap('foodShowMe')}>📍 Show the guest where I am</button><p class="mut">Only your guest and your friends see you, until you hand over.</p>`;
}

export async function foodShowMe(): Promise<void> {
  await run(call('goLive', 'friends', true));
  foodAgain();
}

/** Ends what was begun for the guests once nobody waits any more; who shared before goes on. */
export function endWithLast({ orders, errands }: Pick<RunnerJobs, 'orders' | 'errands'>): void {
  const waits =
    orders.some(({ stage }) => stage === 'onway') || errands.some(({ status }) => status === 'picked');
  if (QZV.me?.carrying && !waits) void run(call('stopLive'));
}

export async function handedOver(): Promise<void> {
  if (!QZV.me?.carrying) return;
  const jobs = await api<RunnerJobs>('GET', 'runner/jobs').catch(() => undefined);
  endWithLast(jobs ?? { orders: [], errands: [] });
}
