/*
 * Opens the menu behind a post's dots and carries out what the team picks there: a state, a
 * section, hiding or new words. Each change goes to the server first, and the loaded copy in
 * `K30.list` follows when that has succeeded. Most of them then meet in `changed`, which updates
 * the copy, closes the sheet and redraws the card. Hiding takes its own way, since no card is left
 * to redraw.
 */
import '../../shell/parts/steps.css';
import { LETTERS } from '../../places/limits';
import { saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { authorName, k30Redraw } from '../feed/card';
import { k30Draw } from '../feed/list';
import { forgetAsks } from '../feed/open-asks';
import { ASK_STATES, type AskState, SECTIONS, type Section } from '../kinds';
import { K30_SECS, K30_STATE } from '../sections';
import { K30, k30Find } from '../state';
import type { CommunityPost } from '../types';

/** What the dots of a post open: the team sorts it, its writer changes it, others report it. */
export function k30Menu(id: number): void {
  const post = k30Find(id);
  // The post may have left the loaded list since its card was drawn; then no menu opens.
  if (!post) return;
  if (K30.team) openSheet(teamMenu(post));
  else void run(call('cmMenu', id));
}

/**
 * `aria-pressed` needs the word `true` or `false`, so the boolean is turned into text.
 */
const choice = (chosen: boolean, name: Word, does: Html): Html =>
  html`<button type="button" aria-pressed="${String(chosen)}" ${does}>${label(name)}</button>`;

/**
 * The states appear for questions alone, and `open` is not among them: a question that is still
 * open shows no pressed button, and one that has moved on cannot be set back from here.
 */
function teamMenu({ id, user, sec, state, mine }: CommunityPost): Html {
  return html`${sheetHead(mine ? html`Your post` : html`Post by ${authorName(user)}`)}${
    sec === 'ask' &&
    html`<fieldset class="chooser"><legend>Mark this question</legend>${ASK_STATES.filter(
      key => key !== 'open',
    ).map(key => choice(key === state, K30_STATE[key], tap('k30State', id, key, self)))}</fieldset>`
  }<fieldset class="chooser"><legend>Section</legend>${SECTIONS.map(key =>
    choice(key === sec, K30_SECS[key], tap('movePost', id, key, self)),
  )}</fieldset><div class="x-card">${xRow('✏️', 'Edit the words', call('k30Edit', id))}${xRow(
    '🙈',
    'Hide this post',
    call('k30Hide', id, self),
  )}${xRow('🗑', 'Delete, with a reason', call('cmMenu', id))}</div>`;
}

/** Changes a loaded post as the server has changed it, and shows it so. */
function changed(button: HTMLElement, id: number, change: Partial<CommunityPost>): void {
  const post = k30Find(id);
  // The object is changed in place, so the list keeps its order and the redraw finds the new
  // values. A key whose value is `undefined` overwrites the old value too.
  if (post) Object.assign(post, change);
  forgetAsks();
  closeSheetOf(button);
  k30Redraw(id);
}

export const k30State = (id: number, state: AskState, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // A rejected call skips the line below, so the card goes on showing the state that the server
    // still has.
    await api('POST', `team/community/${id}/state`, { state });
    changed(button, id, { state });
  });

/** Moves a post to another section; its card stays where it is until the page is loaded again. */
export const movePost = (id: number, sec: Section, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `team/community/${id}/sec`, { sec });
    // A post that becomes a question needs a state: a moment without one gets `open`, while a post
    // that already carries `seen` keeps it. Moving out of `ask` leaves the state untouched, so it
    // is still there if the post returns.
    changed(button, id, { sec, state: sec === 'ask' ? (k30Find(id)?.state ?? 'open') : k30Find(id)?.state });
  });

export const k30Hide = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `team/community/${id}/hide`, {});
    forgetAsks();
    // List and card are taken away separately, as the card may not be on the page. The feed is
    // drawn anew just when the last loaded post has gone.
    K30.list = K30.list.filter(post => post.id !== id);
    closeSheetOf(button);
    $(`cmp${id}`)?.remove();
    if (!K30.list.length) void k30Draw();
    toast(html`Hidden from everyone`);
  });

/** The post as the form began with it. */
let edited: CommunityPost;

export function k30Edit(id: number): void {
  const post = k30Find(id);
  if (!post) return;
  // The submit binding carries the id and the form alone, so the post waits here for `k30EditGo`.
  // Each opening replaces it.
  edited = post;
  // The first line break after the tag is not part of the text.
  openSheet(
    html`${sheetHead(html`Edit the words`)}<form novalidate ${on('submit', 'k30EditGo', id, self)}><div class="field"><textarea id="k30eb" name="body" rows="5" maxlength="${LETTERS.post}" dir="auto" aria-label="Edit the words">\n${
      post.body
    }</textarea></div><button class="btn gold wide">Save</button></form>`,
  );
}

export const k30EditGo = (id: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'body', async () => {
    const body = input(form, 'body').value;
    const saved = await saveShared(edited, { body }, { body: 'Words' }, async sent => {
      const answer = await api<{ mark?: string } | undefined>('POST', `team/community/${id}/edit`, sent);
      // This becomes the change to the loaded post. An answer without a `mark`, or no answer body
      // at all, gives `undefined`, and `changed` then clears an older mark.
      return { body: sent.body, mark: answer?.mark };
    });
    // Without a saved result the loaded post is not touched and the sheet is not closed from here.
    if (saved) changed(form, id, saved);
  });
