/*
 * Draws the question of a post and sends a person's vote. An answer is known by its place in
 * `opts`, from 0. After a vote the server's new counts go into the post in memory and into its
 * section on the page, so both show the same.
 */
import './poll.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { k30Find } from '../state';
import type { PostPoll } from '../types';

/** The question of a post. How others have answered shows to who has answered too; nobody is held to an answer. */
export function k27PollHTML(post: number, { q, opts, mine }: PostPoll): Html {
  const people = opts.reduce((sum, { votes }) => sum + votes, 0);
  const answer = ({ text, votes }: PostPoll['opts'][number], at: number): Html => {
    // With no votes yet this divides by 1 and gives 0. Shares are rounded one by one and need not
    // add up to 100: three answers with one vote each show 33% three times.
    const share = Math.round((100 * votes) / Math.max(1, people));
    // The test is against null, not for truth: `mine` is 0 for whoever chose the first answer, and
    // they must see the shares too.
    return html`<button aria-pressed="${String(at === mine)}" ${tap('k27Vote', post, at, self)}>${
      mine != null && html`<i style="width:${share}%"></i>`
    }<span class="no-sw" dir="auto">${text}</span>${mine != null && html`<b>${share}%</b>`}</button>`;
  };
  return html`<section class="k27pl" id="k27pl${post}"><b class="no-sw" dir="auto">${q}</b>${opts.map(answer)}<small class="mut">${people} [person has|people have] answered</small></section>`;
}

export async function k27Vote(id: number, opt: number, button: HTMLButtonElement): Promise<void> {
  if (!needAccount(call('go', 'jamii'))) return;
  await sendOnce(button, async () => {
    const { poll } = await api<{ poll: PostPoll }>('POST', `posts/${id}/vote`, { opt });
    // The post may have left the list while the vote was on its way.
    const post = k30Find(id);
    if (post) post.poll = poll;
    redraw($(`k27pl${id}`), k27PollHTML(id, poll));
  });
}
