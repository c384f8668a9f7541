/*
 * Opens the menu of a post and deletes posts. cmMenu looks the post up by its id and shows own or
 * others, depending on its mine mark. The rows only name operations: Delete leads to cmDel below,
 * Edit to cmEdit in edit.ts. cmDel asks first, and loads the feed again once the post is gone.
 */
import { EDIT_HOURS } from '../../places/limits';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, self } from '../../shell/operations-table';
import { isSure } from '../../shell/parts/ask';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { loadPosts } from '../feed/load';
import { k30Find } from '../state';
import type { CommunityPost } from '../types';

/** What can be done with a post: its writer changes or deletes it, others report it. */
export const cmMenu = hookPoint(
  'cmMenu',
  (id: number): void => {
    const post = k30Find(id);
    // An id that k30Find does not know opens nothing.
    if (post) openSheet(post.mine ? own(post) : others(post));
  },
  ['team'],
);

/**
 * Only an explicit false takes editing away; a post without that field still offers it. Deleting
 * is offered in both cases.
 */
const own = ({ id, editable }: CommunityPost): Html =>
  html`${sheetHead(html`Your post`)}${
    editable === false &&
    html`<p class="mut">Posts can be edited for ${EDIT_HOURS} hours. You can still delete it.</p>`
  }<div class="x-card">${
    editable !== false &&
    xRow(
      '✏️',
      'Edit',
      call('cmEdit', id),
      html`Change the words, add or remove photos and videos — for ${EDIT_HOURS} hours after posting`,
    )
  }${xRow('🗑', 'Delete', call('cmDel', id, self), 'Remove it for everyone')}</div>`;

const others = ({ id, user }: CommunityPost): Html =>
  html`${sheetHead(html`Post by ${user.name}`)}<div class="x-card">${xRow(
    '⚑',
    'Report',
    [call('closeSheet'), call('svReport', 'post', id)],
    'Marhalo Zandrel will look at it',
  )}</div>`;

export async function cmDel(id: number, button: HTMLButtonElement): Promise<void> {
  // A disabled button stops here, before the question is asked.
  if (button.disabled || !(await isSure(html`Delete this post?`, { yes: html`Delete it` }))) return;
  // Without success the sheet stays open and the feed is not loaded again.
  if (!(await sendOnce(button, () => api('DELETE', `posts/${id}`)))) return;
  closeSheetOf(button);
  toast(html`Deleted`);
  loadPosts();
}
