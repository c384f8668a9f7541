/*
 * Draws the team's row of buttons above the feed and handles the two that remove sample posts or
 * bring them back. The row is drawn first without a number, and the count of held posts is filled
 * into its badge when the server has answered. Both handlers load the posts again after their
 * change.
 */
import './team.css';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import { loadPosts } from '../feed/load';
import { K30 } from '../state';
import type { CommunityPost } from '../types';

/** The tools of the team above the feed. */
export const k30TeamBar = hookPoint('k30TeamBar', async (): Promise<void> => {
  // It stands at once, so that the posts do not move when the number has come.
  draw($('k30team'), bar());
  // A failed call counts as nothing held, so the row stays usable and its badge stays empty.
  const { held } = await api<{ held: CommunityPost[] }>('GET', 'team/community/held').catch(() => ({
    held: [],
  }));
  // With three posts held the badge reads 3; with none the expression is `false`, so that no 0 is
  // shown.
  draw($('k30hn'), html`${held.length > 0 && held.length}`);
}, ['team tools']);

/**
 * A date without a time is read as midnight UTC, so the weekday is asked in UTC as well. Local
 * time west of Greenwich would still say Sunday on a Monday.
 */
const isMonday = (): boolean => new Date(townDay()).getUTCDay() === 1;

/**
 * One loaded sample post is enough to offer the removal. The test sees the loaded list, not all
 * posts on the server.
 */
const bar = (): Html =>
  html`<div class="k30tb chip-row hscroll" role="group" aria-label="Team"><small>${label('Team')}</small><button ${tap('k30Held')}>Posts to read first<b id="k30hn"></b></button><button ${tap('k31Week')}>${
    isMonday() ? html`New: Zandrel this week` : html`Zandrel this week`
  }</button>${
    K30.list.some(({ demo }) => demo)
      ? html`<button ${tap('k30Samples', self)}>Remove the sample posts</button>`
      : html`<button ${tap('k30SamplesBack', self)}>Show sample posts</button>`
  }<button ${tap('k30AirTeam')}>Airlines</button><button ${tap('k30TilesTeam')}>Quick tiles</button></div>`;

export async function k30Samples(button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const { removed } = await api<{ removed: number }>('POST', 'team/community/samples', {});
    toast(html`${removed} sample posts removed`);
    loadPosts();
  });
}

export const k30SamplesBack = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // The path is the same as for removing; `seed` in the body makes the difference.
    await api('POST', 'team/community/samples', { seed: 1 });
    loadPosts();
  });
