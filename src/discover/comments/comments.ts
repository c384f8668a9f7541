/*
 * Shows the comments of one thing in a panel and lets visitors post, delete and report them. `key`
 * names the thing shown and is shared by all of it: opening sets it, and posting and deleting copy
 * it before they wait for the server. Another thing may be opened meanwhile, so late answers are
 * checked against it or counted under the copy.
 */
import './comments.css';
import { api } from '../../server/requests/api';
import { sayOnce } from '../../server/requests/one-tap';
import { SV } from '../../server/state';
import { type Html, html, join, label } from '../../shell/markup';
import { call, on, run, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { hidePanel, panel, panelHead, showPanel } from '../feed/panel';
import type { Comment } from '../types';
import { countsOf, setCounts, v31Paint } from './counts';
import { saidRow } from './said';

/** The comments under a thing. */

const EMOJI = ['❤️', '🙏', '👏', '🌅', '🔥', '😍', '🙌', '😮'];

let key = '';

const sheet = (): Html =>
  html`${panelHead('v31Cm', html`Comments`)}<div class="dp-l" id="v31Cl"></div><div class="dp-e">${EMOJI.map(
    emoji => html`<button type="button" ${tap('v31Emoji', emoji)}>${emoji}</button>`,
  )}</div><form class="dp-f" ${on('submit', 'v31CPost')}><input id="v31Ci" aria-label="Your comment" placeholder="Add a comment…" maxlength="800" autocomplete="off"><button class="btn">Post</button></form>`;

const field = (): HTMLInputElement => $<HTMLInputElement>('v31Ci')!;

const v31CRow = (comment: Comment): Html => saidRow(comment, 'c31-', call('v31CDel', comment.id));

/** Nobody is told that nothing was said when it only could not be read. */
const none = (read: boolean, title: string): Html =>
  read
    ? html`<div class="dp-none"><b>No comments yet</b><p>${
        title ? html`Start the conversation about ${title}.` : html`Start the conversation.`
      }</p></div>`
    : html`<div class="dp-none"><b>The comments did not arrive</b><p>They need a signal. Open them again in a moment.</p></div>`;

/**
 * The panel is made first, because field() relies on its input being there. The old text is
 * cleared and a wait mark drawn before the request goes out.
 */
export async function v31Comments(of: string, title = ''): Promise<void> {
  panel('v31Cm', 'Comments', sheet);
  key = of;
  field().value = '';
  draw($('v31Cl'), html`<p class="dp-wait">…</p>`);
  showPanel('v31Cm');
  // A failed request becomes null, which differs from an empty list: `none` then says that the
  // comments did not arrive.
  const comments = await api<Comment[]>('GET', `comments?k=${encodeURIComponent(of)}`).catch(() => null);
  // A slow answer for an earlier thing must not overwrite the list of the one now open.
  if (key !== of) return;
  draw($('v31Cl'), comments?.length ? join(comments.map(v31CRow)) : none(comments !== null, title));
}

export function v31Emoji(emoji: string): void {
  field().value += emoji;
  field().focus();
}

export const reason = (error: unknown, otherwise: Word): Html =>
  html`${(error as Error).message || label(otherwise)}`;

/** One more comment under the shown thing, or one less. */
export function countSaid(of: string, more: 1 | -1): void {
  // The count never falls below zero, even when a deletion meets a count that was not loaded.
  setCounts(of, { comments: Math.max(0, countsOf(of).comments + more) });
  v31Paint(of);
}

export async function v31CPost(): Promise<void> {
  const body = field().value.trim();
  if (!body) return;
  if (!SV.user) {
    toast(html`Sign in to comment`);
    hidePanel('v31Cm');
    return void run(call('openAccount', 'in'));
  }
  const of = key;
  try {
    const comment = await sayOnce<Comment>('comments', { k: of, body });
    // Without a comment in the answer nothing is counted or shown, and the text stays in the
    // field, as it does after an error.
    if (!comment) return;
    // Counted before the check of `key`: the comment exists even if its panel now shows something
    // else.
    countSaid(of, 1);
    if (key !== of) return;
    field().value = '';
    $('v31Cl')!.querySelector('.dp-none')?.remove();
    insert($('v31Cl')!, 'prepend', v31CRow(comment));
  } catch (error) {
    toast(reason(error, 'Could not post'));
  }
}

export async function v31CDel(id: number): Promise<void> {
  const of = key;
  try {
    await api('DELETE', `comments/${id}`);
    // The row goes only after the server has agreed; it may already be gone if another thing was
    // opened.
    $(`c31-${id}`)?.remove();
    countSaid(of, -1);
  } catch (error) {
    toast(reason(error, 'Could not delete'));
  }
}

export async function saidReport(id: number): Promise<void> {
  try {
    await api('POST', `comments/${id}/report`);
    toast(html`Thanks — our team will look`);
  } catch (error) {
    toast(reason(error, 'Could not report'));
  }
}
