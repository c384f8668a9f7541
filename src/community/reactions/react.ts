import './react.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html, label, nothing } from '../../shell/markup';
import { k22Tick } from '../../shell/motion';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { k30Redraw } from '../feed/card';
import { REACTIONS, type Reaction } from '../kinds';
import { k30Find } from '../state';
import type { CommunityPost, Reacted } from '../types';
import { QZR } from './summary';

/** Reacting to a post. */

/** Opens the choice of reactions under a post, or closes it; only one is open at a time. */
export function k30Rx(id: number): void {
  const choice = $(`k30k${id}`);
  if (!choice || !needAccount(call('go', 'jamii'))) return;
  const opens = choice.hidden;
  for (const open of document.querySelectorAll<HTMLElement>('.k30pick:not([hidden])')) {
    open.hidden = true;
    draw(open, nothing);
  }
  if (!opens) return;
  const mine = k30Find(id)?.my_reaction;
  draw(
    choice,
    html`${REACTIONS.map(
      kind =>
        html`<button class="${kind === mine && 'on'}" aria-pressed="${String(kind === mine)}" ${tap('k30React', id, kind)}><i>${
          QZR[kind].emoji
        }</i><span>${label(QZR[kind].name)}</span></button>`,
    )}`,
  );
  choice.hidden = false;
}

/** The viewer's reaction becomes this one; the counts follow. */
function setReaction(post: CommunityPost, kind: Reaction | null): void {
  const before = post.my_reaction;
  const counts = { ...post.reactions };
  if (before) counts[before] = Math.max(0, (counts[before] ?? 1) - 1);
  if (kind) counts[kind] = (counts[kind] ?? 0) + 1;
  post.my_reaction = kind;
  post.reactions = counts;
  post.cheers = Object.values(counts).reduce((sum, many) => sum + many, 0);
}

/** The newest tap on each post: answers to older ones say nothing new. */
const newest = new Map<number, object>();

/** Reacts to a post; the same reaction again takes it back. It shows at once, also while it waits for a signal. */
export async function k30React(id: number, kind: Reaction): Promise<void> {
  const before = k30Find(id)?.my_reaction ?? null;
  const tapped = {};
  newest.set(id, tapped);
  const show = (reaction: Reaction | null): void => {
    const post = k30Find(id);
    if (!post || newest.get(id) !== tapped || post.my_reaction === reaction) return;
    setReaction(post, reaction);
    k30Redraw(id);
  };
  k22Tick();
  show(kind === before ? null : kind);
  try {
    const answer = await api<Partial<Reacted> & { queued?: true }>('POST', `posts/${id}/react`, { kind });
    if (!answer.queued) show(answer.my_reaction ?? null);
  } catch (error) {
    show(before);
    tell(error);
  }
}
